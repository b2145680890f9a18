/*
 * Draws the monthly cards side by side and handles their sale and their daily claim.
 * updateDisplay() throws the cards away and builds them from benefit_, so a change goes into the
 * data first and is then redrawn. A tap on a card opens MonthlyRewardLayer with this pane as the
 * owner, and the result of a purchase there comes back to paymentResult(). A claimable card also
 * has a box, which asks for confirmation and then claims.
 */
#include "ui/payments/benefits/MonthlyCardLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/payments/SellerParts.h"
#include "ui/payments/benefits/BenefitLayer.h"
#include "ui/payments/benefits/MonthlyRewardLayer.h"

using namespace engine;

MonthlyCardLayer* MonthlyCardLayer::create(ActivityElem& benefit, EventDelegate* owner) {
    MonthlyCardLayer* const pane = makeInit<MonthlyCardLayer>();
    pane->benefit_ = &benefit;
    pane->owner_ = owner;
    const float height = sharedPicture("img_ui/activity/activity_bg1.png")->contentSize().height;
    constexpr Size kAboveTheCards{370, 56};
    pane->addChild(textAt({40, height - 28}, benefit.content,
                          {.size = 16,
                           .color = {227, 205, 176},
                           .anchor = Anchors::TopLeft,
                           .box = kAboveTheCards,
                           .lineHeight = 22}));
    // The cards have a node of their own, so that a redraw can remove them all and leave the text
    // above them.
    pane->cards_ = addTo(pane, Node::create());
    pane->updateDisplay();
    return pane;
}

void MonthlyCardLayer::updateDisplay() {
    cards_->removeAllChildren();
    // exchange() hands out the old x and moves it on by 200, so the cards stand at 125, 325, 525
    // and so on.
    for (float x = 125; const auto& [giftId, card] : benefit_->monthlyCards)
        addCard(card, std::exchange(x, x + 200));
    owner_->updateShow(0, ActivityNews::Claimed);
}

void MonthlyCardLayer::addCard(const MonthlyCard& card, float x) {
    Sprite* const face =
        addTo(cards_, sharedPicture(formatText("img_ui/activity/yk_kp%d.png", card.imgId), {x, 140}));
    // The handler keeps a reference to the card, so the card must stay in its place in
    // monthlyCards for as long as this face can be tapped.
    onTap(face, [this, &card] {
        playSound(Button::kClick);
        SceneHandler::getInstance()->addFuncLayer(MonthlyRewardLayer::create(card, this));
    });
    const float middle = middleOf(*face).x;
    face->addChild(textAt({middle, 53}, formatText(LL("goumailjhdzs"), card.diamonds),
                          {.size = 14, .color = {51, 0, 0}, .outline = {231, 211, 172}}));
    face->addChild(
        textAt({middle, 20}, priceText(card.price), {.color = {153, 0, 0}, .outline = {234, 218, 61}}));
    if (card.buyStatus != 0) addStanding(card, *face);
}

void MonthlyCardLayer::addStanding(const MonthlyCard& card, Node& face) {
    const Vec2 middle = middleOf(face);
    face.addChild(textAt(middle + Vec2{0, 8}, validityText(card),
                         {.size = 14, .color = Colors::Yellow, .outline = {147, 96, 75}}));
    // A card that can't be claimed gets a mark and no box, so there is nothing on it that leads to
    // claim().
    if (!card.isClaimable())
        return face.addChild(sharedPicture("img_ui/activity/yk_kp_icon1.png", middle - Vec2{0, 25}));
    addTo(&face, screenEffect("icon_eff", "war_tx1", middle - Vec2{0, 20}))->setScale(0.65f);
    // Only the id is kept for the time the question is open; claim() looks the card up again when
    // the reply comes.
    const auto ask = [this, giftId = card.giftId] {
        PopLayer::open(PopType::MonthlyCard, this, {.confirmed = [this, giftId] { claim(giftId); }});
    };
    // The box hangs in cards_ and not on the face, so it takes over the face's x. Its order of 2
    // keeps it above the faces, and a redraw removes it with them.
    cards_->addChild(
        pictureButton(formatText("img_ui/activity/yk_box%d.png", card.imgId), {face.position().x, 114}, ask),
        2);
}

void MonthlyCardLayer::claim(int giftId) {
    receiveBenefits(this, giftId, 0, [this, giftId](const Json::Value& result) {
        takeMember(benefit_->monthlyCards.at(giftId).receStatus, result, "receiveStatus");
        updateDisplay();
    });
}

void MonthlyCardLayer::paymentResult(bool ok) {
    if (!ok) return;
    Ask(this, HttpData::create("getBenefitsPacksRefTime")).then([this](const Json::Value& result) {
        const int told = intMember(result, "VIP");
        // A reply of 0 never takes a flag away. Told 3, the flag becomes 3; told 0, a flag of 0
        // becomes 1, while a flag of 2 stays 2.
        if (told != 0 || history->vipFlag == 0) history->vipFlag = told != 0 ? told : 1;
        // The load has to come before the redraw, which reads the cards' status and dates from the
        // benefit.
        benefit_->loadRefMonthJson(result);
        updateDisplay();
        updateTitleBar();
    });
}
