/*
 * Lists the floor groups of one country, starts battles on the next uncleared floor and hands out
 * first-kill chests. init() builds the groups from the reply and scrolls to the current one; if a
 * line-up was kept from the last battle, it goes on to the next floor by the same path as a tap.
 * That path, callBackListClick(), notes the group in ms_iFloorList, which the country screen reads
 * to find its way back. Each exit from this automatic route has to call endWayBack(), which drops
 * the line-up and the loading overlay.
 */
#include "ui/challenges/trial/GJSLFloorLayer.h"

#include <algorithm>

#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "net/BlankResult.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/challenges/trial/GJSLFloorCell.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

// The sound and the action wait for the callback of the bounce. The outer lambda owns the function
// and hands a copy to each bounce, so the picture can be tapped repeatedly.
static void onBouncingTap(Node* picture, std::function<void()> tapped) {
    onTap(picture, [picture, tapped = std::move(tapped)] {
        pressBounce(picture, [tapped] {
            playSound(Button::kClick);
            tapped();
        });
    });
}

GJSLFloorLayer* GJSLFloorLayer::create(int countryId, const Json::Value& result) {
    return makeInit<GJSLFloorLayer>(countryId, result);
}

bool GJSLFloorLayer::init(int countryId, const Json::Value& result) {
    if (!VxLayer::init()) return false;
    countryId_ = countryId;
    groups_ = FloorData::listOf(countryId, result);
    addHeading();

    const Vec2 middle = screenMiddle();
    list_ = addTo(
        this,
        ListView::create(
            {.view = {middle.x - 310, middle.y - 200, 620, 350}, .tile = {124, 350}, .sideways = true},
            static_cast<int>(groups_.size()), [this](Node& cell, int index) { fillCell(cell, index); }));
    list_->addArrows();
    addBackButton([this] {
        // Leaving by hand forgets the group, so that a country screen opened later does not go on
        // to these floors.
        ms_iFloorList = 0;
        removeFromParent();
    });

    const auto current = std::ranges::find(groups_, FloorData::State::Current, &FloorData::state);
    const int index = static_cast<int>(current - groups_.begin());
    // Leaves two earlier groups in front of the current one: index 5 scrolls to 3, while 0 and 1
    // stay at the start.
    if (current != groups_.end()) list_->scrollTo(std::max(index - 2, 0));
    if (current == groups_.end() || history->dispatchMap.empty())
        endWayBack();
    else  // once this is in the scene, so that the deployment lies above it
        scheduleOnce(
            "nextFloor", [this, index](float) { callBackListClick(index); }, 0);
    return true;
}

void GJSLFloorLayer::endWayBack() {
    history->dispatchMap.clear();
    removeLoading();
}

void GJSLFloorLayer::addHeading() {
    const GJSLMap* const country = qmData->net_proving.row(countryId_);
    if (!country) return;
    const Vec2 middle = screenMiddle();
    addChild(sharedPicture(formatText("new_ui/zmzy/gjsl_bg%d.jpg", country->type), middle));
    Sprite* const title = addTo(this,
                                sharedPicture(formatText("new_ui/zmzy/gjb_txt%d.png", country->img),
                                              {0, middle.y * 2 - 10}, Anchors::TopLeft),
                                1);
    // Each group carries the count of the whole country, so the first will do. The count is 64
    // bits wide to keep the product with 100 from overflowing, and the percentage is rounded down:
    // 37 of 80 floors give 46.
    const int64_t cleared = groups_.empty() ? 0 : groups_.front().floorsCleared;
    title->addChild(textAt(
        {130, 8}, formatText(LL("gjslfloorreach"), country->floor > 0 ? cleared * 100 / country->floor : 0),
        {.size = 16, .color = Colors::Yellow, .anchor = Anchors::BottomLeft}));
}

void GJSLFloorLayer::fillCell(Node& cell, int index) {
    constexpr Vec2 kFoot{62, 50};
    // The chest's callbacks hold on to this reference, so groups_ must not be resized or assigned
    // again once cells exist.
    FloorData& group = groups_[static_cast<size_t>(index)];
    Sprite* const picture = addTo(&cell, floorGroupPicture(group, {62, 196}));
    // A locked group takes taps as well, and callBackListClick() answers them with the refusal; a
    // cleared one does not react.
    if (group.state() != FloorData::State::Cleared)
        onBouncingTap(picture, [this, index] { callBackListClick(index); });
    if (group.killer) cell.addChild(firstKillerPicture(*group.killer, kFoot));
    // A group with firstKill 0 has neither a chest nor the text that nobody has cleared it yet.
    if (group.row->firstKill == 0) return;

    onBouncingTap(
        addTo(&cell, sharedPicture(formatText("new_ui/zmzy/gj_box%d.png", group.box + 1), {62, 320})),
        [this, &group] { showChest(group); });
    if (!group.killer)
        cell.addChild(textAt(kFoot, LL("gjslkillnobody"),
                             {.size = 16, .color = {153, 153, 153}, .outline = Colors::Black}));
}

// --- Battles

void GJSLFloorLayer::callBackListClick(int index) {
    const FloorData& group = groups_[static_cast<size_t>(index)];
    const IntMap& wars = valueAt(valueAt(qmData->provingWars, countryId_), group.row->id);
    // Only the current group has a floor to fight on: after 7 cleared floors, the war under key 8.
    // An id of 0 is refused, which covers locked and cleared groups.
    const int warId = group.state() == FloorData::State::Current ? valueAt(wars, group.floorsCleared + 1) : 0;
    if (warId == 0) {
        // The automatic step after a battle comes through here too, so a refusal must also drop
        // the line-up and the loading overlay.
        endWayBack();
        return refuseWith(LL("gjslfloorislock"));
    }
    ms_iFloorList = group.row->id;
    openDeployment(BattleModes::TrialTower, warId, 0, this);
}

void GJSLFloorLayer::ChildCloseLayer(int) {
    removeLoading();
    enterBattle();
}

// --- Chests

void GJSLFloorLayer::showChest(FloorData& group) {
    const auto fill = [&reward = group.row->reward](Sprite* panel) {
        constexpr float kStep = 72;
        // Centres the row of goods: three of them start at -72 * 2 / 2 = 72 left of the middle,
        // and each further one is 72 to the right.
        Vec2 place = middleOf(*panel) + Vec2{-kStep * static_cast<float>(std::ssize(reward) - 1) / 2, 20};
        for (const auto& [goodsId, count] : reward) {
            addTo(panel, GoodsSprite::create(goodsId, count, 1))->setPosition(place);
            place.x += kStep;
        }
    };
    PopLayer::open(PopType::FloorChest, this,
                   {.value = group.box, .fill = fill, .confirmed = [this, &group] { openChest(group); }});
}

void GJSLFloorLayer::openChest(FloorData& group) {
    // The dialog opens for a chest in any state, so that its goods can be seen, but only a Ready
    // one sends the request.
    if (group.box != FloorData::Ready) return;
    Ask(this, "openFirstKillBox", SignedRequest().add("listId", group.row->id).addToken())
        .spends()
        .then(unlessBlank([this, &group](const Json::Value& result) {
            applyGains(this, result);
            // The list is not asked for again after the claim, so the group is marked here and the
            // refresh then shows the opened chest.
            group.box = FloorData::Opened;
            list_->refresh();
        }));
}
