/*
 * Trains six abilities of a hero, each attempt spending souls or a pill. The table kPractised ties
 * the parts together: an entry gives a row of the list, the id that is sent and the member of the
 * reply with the new value. A tap goes through a check of the stock and a question to the request.
 * The answer books the cost first, then the gains if the attempt succeeded, and at last redraws
 * the layer and tells the opener.
 */
#include "ui/heroes/ActorPracticeLayer.h"

#include <algorithm>

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/heroes/AbilityNames.h"
#include "ui/heroes/HeroParts.h"
#include "ui/items/ItemUse.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

struct PractisedAbility {
    // requestId follows neither the order of the rows nor the ability's own number: Hp stands
    // first in the list but is asked for as 5.
    int ability, requestId;
    const char* member;  // of the reply
};

namespace {

// The buttons, the question and the request keep references to these entries, so the table has to
// live as long as the program.
constexpr PractisedAbility kPractised[] = {
    {Ability::Hp, 5, "hp"},      {Ability::Power, 0, "wl"},     {Ability::Intelligence, 1, "zl"},
    {Ability::Defence, 2, "ts"}, {Ability::Explosion, 3, "mj"}, {Ability::Fortune, 4, "yq"},
};
// The ten souls serve the check and the wording of the question; what is really deducted comes
// from the reply.
constexpr int kSoulsPerAttempt = 10, kPracticePill = 2119;
constexpr double kMostPractice = 10, kPracticeStep = 0.1;
constexpr Color kPracticeOutline{102, 50, 0};

int practicePillsHeld() {
    return HistoryGoods(kPracticePill).getStoreNum();
}

}  // namespace

ActorPracticeLayer* ActorPracticeLayer::create(HistoryActor* hero, EventDelegate* opener) {
    return makeInit<ActorPracticeLayer>(hero, opener);
}

bool ActorPracticeLayer::init(HistoryActor* hero, EventDelegate* opener) {
    if (!VxLayer::init()) return false;
    hero_ = hero;
    opener_ = opener;
    // This table is keyed by actorId + 1. The id read here serves the check of the souls, their
    // deduction and both kinds of request.
    if (const NetHeroList* const row = qmData->net_hero_list.row(hero->actorId + 1))
        soulGoodsId_ = row->goodsId;

    addShade(this);
    Node* const middle = addMiddle(this);
    middle->addChild(sharedPicture("new_ui/hero/hero_xl_bg1.png", {0, -8}));
    middle->addChild(sharedPicture("new_ui/hero/hero_xl_txt1.png", {0, 168}));
    middle->addChild(textAt({0, -168}, formatText(LL("practicenotice1"), kMostPractice),
                            {.size = 15, .outline = kPracticeOutline}));
    // The view is 250 high and a tile 50, so five of the six rows fit and the last is reached by
    // scrolling.
    list_ =
        addTo(middle, ListView::create({.view = {-184, -150, 368, 250}, .tile = {368, 50}},
                                       static_cast<int>(std::size(kPractised)),
                                       [this](Node& cell, int row) { updateCell(cell, kPractised[row]); }));
    addTitlePlate(middle);
    list_->setArrows(addTo(middle, sharedPicture("new_ui/activity/activity_jt1.png", {0, 100})),
                     addTo(middle, sharedPicture("new_ui/activity/activity_jt2.png", {0, -150})));
    middle->addChild(closeButton({222, 168}, this));
    return true;
}

void ActorPracticeLayer::addTitlePlate(Node* middle) {
    constexpr TextLook kCount{.anchor = Anchors::Left, .outline = Colors::Black};
    Sprite* const plate = addTo(middle, heroTitlePlate("new_ui/hero/hero_xl_txt3.png", {0, 120}, *hero_));
    addTo(plate, sharedPicture("new_ui/hero/icon_soul.png", {156, 18}))->setScale(0.8f);
    addTo(plate, sharedPicture("new_ui/hero/hero_add2.png", {260, 18}))->setScale(0.8f);
    souls_ = addTo(plate, textAt({168, 18}, "", kCount));
    items_ = addTo(plate, textAt({280, 18}, "", kCount));
    // Fills the two labels that were just created empty, so it must stay behind both.
    updateSoul();
}

// The count shown is looked up by the hero's id, whereas the check in callBackPractice() goes by
// soulGoodsId_.
void ActorPracticeLayer::updateSoul() {
    souls_->setText(std::to_string(history->chipSouls->GetActorChipNumByActorId(hero_->actorId + 1)));
    items_->setText(std::to_string(practicePillsHeld()));
}

void ActorPracticeLayer::updateCell(Node& cell, const PractisedAbility& practised) {
    Sprite* const row = addTo(&cell, sharedPicture("new_ui/hero/hero_xl_bg2.png", middleOf(cell)));
    const float y = middleOf(*row).y;
    const auto write = [row, y](float x, const std::string& text, Color color, Vec2 anchor = Anchors::Left) {
        row->addChild(textAt({x, y}, text, {.color = color, .anchor = anchor, .outline = kPracticeOutline}));
    };
    const int ability = practised.ability;
    const bool isHp = ability == Ability::Hp;
    // Hp is read as a total and has no growth value of its own here, so its bracket shows zero.
    const int value =
        isHp ? hero_->getTotalAbility(ability) : hero_->getRealAbility(ability, false, -1, -1, true);
    const float practice = hero_->getPracGrown(ability);
    write(24, LL(kCombatValueNames[ability]), Colors::White);
    write(72, std::to_string(value), Colors::White);
    write(148, formatText("(%.1f)", isHp ? 0 : hero_->getGrownValue(ability, false)), Colors::Yellow);
    write(218, formatText("+ %.1f", practice), Colors::Green);
    // A full ability ends here without buttons, so no attempt can be started for it. At 9.9 both
    // buttons are still there, at 10 neither.
    if (practice >= kMostPractice)
        return write(325, formatText("(%s)", LL("alreadyfull")), Colors::Yellow, Anchors::Middle);
    row->addChild(pictureButton("new_ui/hero/hero_add.png", {305, y},
                                [this, &practised] { callBackPractice(practised, Means::Souls); }));
    row->addChild(pictureButton("new_ui/hero/hero_add2.png", {345, y},
                                [this, &practised] { callBackPractice(practised, Means::Item); }));
}

// Refuses before asking when the stock is too small: nine souls are refused, ten are enough. The
// stock is not looked at again after the question is confirmed.
void ActorPracticeLayer::callBackPractice(const PractisedAbility& practised, Means means) {
    const bool withSouls = means == Means::Souls;
    if (withSouls && history->chipSouls->GetActorSoulNumByGoodsId(soulGoodsId_) < kSoulsPerAttempt)
        return refuseWith(LL("soulnotenough"));
    if (!withSouls && practicePillsHeld() < 1) return refuseWith(LL("wupingbuzu"));

    const char* const name = LL(kCombatValueNames[practised.ability]);
    // Captures plain values instead of references to locals, because the panel may be filled after
    // this method has returned.
    const auto fill = [withSouls, name](Sprite* panel) {
        const float x = middleOf(*panel).x;
        panel->addChild(textAt({x, 137}, withSouls ? formatText(LL("practicenotice2"), kSoulsPerAttempt, name)
                                                   : formatText(LL("practicenoticeUsegood2"), name)));
        panel->addChild(textAt(
            {x, 114},
            withSouls ? formatText(LL("practicenotice3"), kPracticeStep) : LL("practicenoticeUsegood3"),
            {.size = 16, .color = Colors::Yellow}));
    };
    PopLayer::open(
        withSouls ? PopType::PracticeWithSouls : PopType::PracticeWithItem, this,
        {.fill = fill, .confirmed = [this, &practised, means] { onHttpRequest(practised, means); }});
}

/// Answers whether the attempt succeeded.
static bool takePracticeGains(HistoryActor& hero, const Json::Value& result) {
    if (intMember(result, "isTrue") == 0) return false;
    // The reply carries new totals, not increments. They are held between 0 and the most that
    // practice can give, so 12 is stored as 10 and -1 as 0. A member that is absent or not a
    // number leaves its ability as it was.
    for (const PractisedAbility& practised : kPractised)
        if (const Json::Value& growth = memberOf(result, practised.member); growth.isNumeric())
            hero.setPracGrown(practised.ability,
                              static_cast<float>(std::clamp(growth.asDouble(), 0.0, kMostPractice)), false);
    // Runs once after the loop, so the hero's effects are worked out with all the new values in
    // place.
    hero.UpdataGoodEffect();
    return true;
}

void ActorPracticeLayer::onHttpRequest(const PractisedAbility& practised, Means means) {
    const bool withSouls = means == Means::Souls;
    const auto take = [this, withSouls](const Json::Value& result) {
        // The cost is taken before the outcome is looked at, so a failed attempt is paid for too.
        // Souls go down by the amount in the reply, pills by exactly one.
        const int spent = intMember(result, "minus");
        if (withSouls)
            history->chipSouls->ReduceActorSoulNumByGoodsId(soulGoodsId_, spent);
        else
            takeFromStack(kPracticePill, 1);
        const bool succeeded = takePracticeGains(*hero_, result);
        showToast(LL(succeeded ? "practicesucceed" : "practicefailed"), succeeded);
        // The booking and the message do not depend on the layer still running; only the redraw
        // does.
        if (isRunning()) updateState();
    };
    // Both kinds of request send the same members, the soul's goods id included even when a pill
    // is used; the request name is what tells them apart.
    Ask(this, withSouls ? "practice" : "practiceUseGood",
        SignedRequest().add("goodID", soulGoodsId_).add("id", practised.requestId).addToken())
        .tag(withSouls ? "REQ_PRACTICE" : "REQ_PRACTICEUseGood")
        .spends()
        .then(unlessBlank(take));
}

// The opener comes last. When it is the hero's page, its updateShow() rebuilds the card and marks
// the hero as changed.
void ActorPracticeLayer::updateState() {
    updateSoul();
    list_->refresh();
    opener_->updateShow(0);
}
