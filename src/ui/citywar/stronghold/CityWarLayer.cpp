/*
 * Shows a city with the holders of its strongholds, the clan's gift box and a notice bar. A tap on
 * a holder selects it and asks for its formation; the reply goes into the shared CityData and
 * redraws the holder. Then either the notice bar counts down, when somebody else is fighting or
 * setting the guard, or CityAdminLayer opens with this layer as owner. Its updateState comes back
 * here and repeats the request without opening anything.
 */
#include "ui/citywar/stronghold/CityWarLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "model/Arithmetic.h"
#include "net/Ask.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/stronghold/CityAdminLayer.h"
#include "ui/citywar/stronghold/NPCSprite.h"
#include "ui/citywar/stronghold/RewardAndRuleLayer.h"
#include "ui/citywar/stronghold/StrongholdParts.h"
#include "ui/kit/AtRandom.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/Toast.h"

using namespace engine;

void CityWarLayer::open(const Json::Value& result) {
    std::map<int, CityWarData> strongholds;
    for (const Json::Value& record : listOf(memberOf(result, "stronghold"))) {
        CityWarData stronghold;
        stronghold.loadJson(record, false);
        // Both tables must know the stronghold, because init dereferences their rows without a
        // check. Unknown ones are dropped.
        if (cityOfStronghold(stronghold.WarId) && qmData->warMap.row(stronghold.WarId))
            strongholds[stronghold.WarId] = stronghold;
    }
    if (strongholds.empty()) return refuseWith(LL("citywarcurcitynotopen"));
    // The city is that of the lowest war id, as the map is sorted. The test for an empty map above
    // makes begin() valid.
    SceneHandler::getInstance()->addFuncLayer(makeInit<CityWarLayer>(
        *cityOfStronghold(strongholds.begin()->first), strongholds, memberOf(result, "reward")));
}

bool CityWarLayer::init(const CityElem& city, const std::map<int, CityWarData>& strongholds,
                        const Json::Value& gift) {
    if (!VxLayer::init()) return false;
    Node* const ground =
        addTo(this, sharedPicture(formatText("img_ui/city/map_jd%d.jpg", city.shdImg), screenMiddle()));
    ground->addChild(
        sharedPicture(formatText("img_ui/city/map_txt%d.png", city.id), middleOf(*ground) + Vec2{0, 6}));
    for (const auto& [warId, stronghold] : strongholds) {
        const NetWarInfo& war = *qmData->warMap.row(warId);
        const CityWarInfo& row = *qmData->dic_stronghold_war.row(warId);
        // The table counts y from the top and nodes count it from the bottom: on a ground 640
        // high, y 100 becomes 540.
        const Vec2 place{static_cast<float>(war.x), ground->contentSize().height - static_cast<float>(war.y)};
        holders_[warId] = NPCSprite::add(ground, place, row, [this, id = warId] { select(id); });
        // Also stores the hero id that the test for the gift box reads below.
        holders_[warId]->updateSprite(stronghold);
        if (row.type == CityWarData::kMainType) gift_.WarId = warId;
    }
    // loadJson leaves WarId alone, so the id found in the loop survives.
    gift_.loadJson(gift);
    // WarId must be tested before the lookup: holders_[0] would insert a null pointer and then use
    // it. No box shows for a state above Taken, or when the main stronghold's hero id is 0.
    if (gift_.CurState <= GuildReward::Taken && gift_.WarId != 0 && holders_[gift_.WarId]->heroId() != 0)
        showGiftBox();

    noticeBar_ = addTo(this, sharedPicture("img_ui/city/jd_bg3.png", {screenMiddle().x, 5}, Anchors::Bottom));
    notice_ = addTo(noticeBar_, textAt(middleOf(*noticeBar_), "", {.size = 16, .outline = Colors::Black}));
    noticeBar_->setVisible(false);
    atDayEnd(this);
    addButtons();
    // One round of speech starts at once, since the schedule brings its first only after ten
    // seconds.
    addRandDialog();
    schedule(
        "addRandDialog", [this](float) { addRandDialog(); }, 10);
    return true;
}

void CityWarLayer::addButtons() {
    addChild(pictureButton("img_ui/city/map_icon50.png", {34, 34}, RewardAndRuleLayer::open));
    addChild(pictureButton("img_ui/city/map_icon51.png", {fullSize().width - 34, 34},
                           [this] { removeFromParent(); }));
}

// Runs again after a claim to swap the picture. The tap handler reads gift_ when tapped, so a
// reopened dialog gets the new state and count.
void CityWarLayer::showGiftBox() {
    const auto taken = [this] {
        gift_.CurState = GuildReward::Taken;
        // The sum is formed in 64 bits, where adding one to the largest int cannot overflow.
        gift_.ReceiveNum = saturated(int64_t{gift_.ReceiveNum} + 1);
        showGiftBox();
    };
    if (giftBox_) giftBox_->removeFromParent();
    giftBox_ = addTo(
        this,
        pictureButton(formatText("img_ui/city/sz_box%d.png", gift_.CurState == GuildReward::Taken ? 2 : 1),
                      screenMiddle() + Vec2{-60, 72},
                      [this, taken] { addChild(CityGuildRewardLayer::create(gift_, taken), 1); }));
}

// Lets one random holder of type 1 and one of the other types speak. An empty group is skipped, as
// it has nobody to pick.
void CityWarLayer::addRandDialog() {
    std::vector<NPCSprite*> small, great;
    for (const auto& [warId, holder] : holders_) (holder->row().type == 1 ? small : great).push_back(holder);
    for (const auto* group : {&small, &great})
        if (!group->empty()) anyOneOf(*group)->showDialog();
}

// selected_ must be set before askFormation, which takes the war id from it.
void CityWarLayer::select(int warId) {
    selected_ = warId;
    for (const auto& [id, holder] : holders_) holder->setSelected(id == warId);
    askFormation(true);
}

void CityWarLayer::askFormation(bool toShow) {
    if (selected_ == 0) return;
    // The war id is captured with the request, because the player may tap another holder before
    // the reply arrives.
    Ask(this, "getFormation", SignedRequest().add("warID", selected_).addToken())
        .then([this, toShow, warId = selected_](const Json::Value& result) {
            CityData& cities = *CityData::getInstance();
            cities.CurWarData.loadJson(result, true);
            // A reply for another id than the one asked for stops here, before it can redraw the
            // wrong holder.
            if (cities.CurWarData.WarId != warId) return refuseWith(LL("citywarstatechanged"));
            holders_[warId]->updateSprite(cities.CurWarData);
            // updateSprite has just cleared the selection, so it is put back if this holder is
            // still the selected one.
            holders_[warId]->setSelected(selected_ == warId);
            if (!toShow) return;
            // Cleared before reading, so that the time of the stronghold viewed before does not
            // linger.
            cities.RemainTime = {};
            takeTimeLeft(cities.RemainTime, result, "time");
            if (!updateNotice()) CityAdminLayer::open(holders_[warId]->row(), this);
        });
}

bool CityWarLayer::updateNotice() {
    static constexpr const char* kTimer = "ScheduleReduceTime";
    const CityWarData& stronghold = CityData::getInstance()->CurWarData;
    const bool attacked = stronghold.CurState == CityWarData::UnderAttack;
    const bool contested =
        (attacked || stronghold.CurState == CityWarData::BeingGuarded) && !stronghold.isOwn();
    // Stops the countdown of the stronghold selected before; it shares the timer's name and would
    // go on writing to the same bar.
    unschedule(kTimer);
    noticeBar_->setVisible(contested);
    if (!contested) return false;

    notice_->setColor(attacked ? Colors::Red : Colors::Green);
    notice_->setText(strongholdStateText());
    // Once a second the text is built anew from the shared data. When the time has passed, the bar
    // hides and the timer ends itself.
    schedule(
        kTimer,
        [this](float) {
            notice_->setText(strongholdStateText());
            if (!CityData::getInstance()->RemainTime.hasPassed()) return;
            noticeBar_->setVisible(false);
            unschedule(kTimer);
        },
        1);
    return true;
}
