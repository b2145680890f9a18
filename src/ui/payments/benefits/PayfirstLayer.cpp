/*
 * Shows the reward of the first payment and, at one spot, a button to buy jade, a button to claim
 * or a mark. The state of the reward picks which of the three is seen, and updateDisplay() applies
 * it and tells the owner. The reply to a claim may bring heroes; they are taken in and presented
 * before the state turns to Claimed and the pane is redrawn.
 */
#include "ui/payments/benefits/PayfirstLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/ActorJoinOwnDate.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/handbook/HeroInfoLayer.h"
#include "ui/heroes/ActorJoinOwnLayer.h"
#include "ui/payments/SellerParts.h"
#include "ui/payments/benefits/BenefitLayer.h"
#include "ui/payments/recharge/BuyJadeLayer.h"

using namespace engine;

namespace {

/// `items` are those of all heroes of the reply.
ActorJoinOwnDate rewardedHeroOf(const Json::Value& hero, const Json::Value& items) {
    ActorJoinOwnDate record = ActorJoinOwnDate::of(hero);
    for (const Json::Value& item : listOf(items)) {
        // The search starts from this hero's own id, so an item that names no hero is counted as
        // his.
        int wearer = record.ActorId;
        takeMember(wearer, item, "heroID");
        // With heroes 12 and 30 in the reply, an item whose heroID is 30 is added to the record of
        // 30 alone.
        if (wearer == record.ActorId) record.GoodsValue.append(item);
    }
    return record;
}

/// A hero with a "count" came as souls.
void welcomeRewardedHeroes(const Json::Value& result) {
    for (const Json::Value& hero : listOf(result["hero"])) {
        const ActorJoinOwnDate record = rewardedHeroOf(hero, result["addHeroGood"]);
        if (record.ActorId <= 0) continue;
        const int count = intMember(hero, "count");
        // Only a whole hero who isn't in the army yet joins it; souls and heroes already there are
        // just presented. inArmy() takes one less than the ActorId, so hero 12 is looked up as 11.
        if (count == 0 && !history->inArmy(record.ActorId - 1)) history->NewActorJoinOwn(record, true);
        if (auto* const presentation = ActorJoinOwnLayer::create(record.ActorId, ActorJoinOwnLayer::Joined))
            SceneHandler::getInstance()->addFuncLayer(presentation);
    }
}

}  // namespace

PayfirstLayer* PayfirstLayer::create(ActivityElem& benefit, EventDelegate* owner) {
    PayfirstLayer* const pane = makeInit<PayfirstLayer>();
    pane->benefit_ = &benefit;
    pane->owner_ = owner;
    pane->initControl();
    pane->updateDisplay();
    return pane;
}

void PayfirstLayer::initControl() {
    constexpr Vec2 kAction{364, 38};
    // The background is made here only to be measured. Half its width centres the pane, and the
    // reward's picture stands on the middle of its own bottom edge at that point.
    setPositionX(middleOf(*sharedPicture("img_ui/activity/activity_bg1.png")).x);
    Sprite* const picture = addTo(
        this, sharedPicture(formatText("img_ui/activity/sc_img%d.png", reward().imgId), {}, Anchors::Bottom));
    addGoodsTiles(picture, reward().goods, {52, 42}, kAction.x - 60, 68);
    Button* const hero =
        addTo(picture, pictureButton("img_ui/img_global/global_th.png", {}, [this] { showHero(); }));
    const Size whole = picture->contentSize(), button = hero->item().contentSize();
    // Leaves 8 free to the right and above: on a picture 500 wide, a button 60 wide gets an x of
    // 432.
    hero->setPosition(whole.width - button.width - 8, whole.height - button.height - 8);

    // The order must be that of RewardState, because updateDisplay() takes a view's index for its
    // state. The three can share one place since no more than one is visible.
    stateViews_ = {sellerButton(kAction, LL("chongzhi"), [this] { BuyJadeLayer::open(this); }),
                   sellerButton(kAction, LL("lingqu"), [this] { claim(); }),
                   sharedPicture("img_ui/img_global/ts_txt1.png", kAction)};
    for (Node* const view : stateViews_) picture->addChild(view);
}

void PayfirstLayer::showHero() const {
    // A heroId of 0 means that there is no hero to show, and the button does nothing.
    if (reward().heroId == 0) return;
    if (HeroInfoLayer* const page = HeroInfoLayer::create(reward().heroId, 1))
        SceneHandler::getInstance()->addFuncLayer(page);
}

void PayfirstLayer::updateDisplay() {
    // The views are compared with the states 0, 1 and 2 in turn. A state outside these would hide
    // all three.
    for (int state = 0; Node* const view : stateViews_)
        view->setVisible(RewardState{state++} == reward().state);
    owner_->updateShow(0, ActivityNews::Claimed);
}

void PayfirstLayer::paymentResult(bool ok) {
    // Nothing is booked here: the redraw shows the state that the benefit holds by now.
    if (ok) updateDisplay();
}

void PayfirstLayer::claim() {
    receiveBenefits(this, reward().giftId, 0, [this](const Json::Value& result) {
        welcomeRewardedHeroes(result);
        BeneLimitDaily::getInstance()->loadAloneJson(result);
        reward().state = RewardState::Claimed;
        updateDisplay();
    });
}
