/*
 * Draws one map of the wolf city, its stages and its chests, from the data that history shares
 * with the other pages. Nothing of that state is copied into fields: updateShow throws away the
 * drawn nodes and builds them again from the current data. So a change must be in the shared data
 * before the redraw is called. A tap on a won stage leads to its guards and a tap on an open one
 * to the deployment, which later reports back through ChildCloseLayer to start the battle.
 */
#include "ui/scenarios/wolf/WolfCityScrollviewLayer.h"

#include "app/SceneHandler.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/challenges/guards/GuardLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"
#include "ui/scenarios/StageChest.h"

using namespace engine;

namespace {

// Other stage states than these two count as locked: the icon turns grey and a tap is refused.
enum WolfStageState { kStageOpen = 1, kStageLacksGuards = 3 };
enum WolfChestState { kChestLocked, kChestReady, kChestOpened };

BattleWolfCity& wolfCity() {
    return *history->mapProgress->GetBattleWolfData();
}

int wolfStageState(int warId) {
    return valueAt(wolfCity().WolfIsOpen(warId), 0);
}

}  // namespace

WolfCityScrollviewLayer* WolfCityScrollviewLayer::create(int mapId) {
    return makeInit<WolfCityScrollviewLayer>(mapId);
}

bool WolfCityScrollviewLayer::init(int mapId) {
    if (!VxLayer::init()) return false;
    // Set before updateShow, which picks the stages and chests of this map by it.
    mapId_ = mapId;
    // The stages count their places from the corner of the backdrop.
    stages_ = addTo(this, sharedPicture("new_ui/glc_war/glc_bg1.jpg", screenMiddle()));
    // Only the size of this picture is needed, as the frame for the stage places. WolfCityLayer
    // already shows the same picture behind the pages.
    stages_->setOpacity(0);
    // Chests have a parent of their own, so they can be hidden during a slide while the stages
    // stay.
    chests_ = addTo(this, Node::create(), 1);
    updateShow(0);
    return true;
}

// The argument is ignored. Callers pass 0 or a war id, and the whole page is redrawn either way.
void WolfCityScrollviewLayer::updateShow(int) {
    stages_->removeAllChildren();
    // The clearing above removes this picture too. It goes back first so that the stages lie over
    // it.
    stages_->addChild(sharedPicture("new_ui/glc_war/glc_line1.png", middleOf(*stages_)));
    // The list isn't limited to this page, so wars of other maps are passed over, as are those
    // without a row in warMap.
    for (const auto& [warId, one] : wolfCity().GetWolfMapWarList())
        if (const NetWarInfo* const war = qmData->warMap.row(warId); war && war->subMapId == mapId_)
            addStage(*war);
    chests_->removeAllChildren();
    addChests();
}

void WolfCityScrollviewLayer::addStage(const NetWarInfo& war) {
    const int warId = war.warId;
    const bool won = wolfCity().GetWolfBattleState(warId) != 0;
    Sprite* const icon =
        addTo(stages_, sharedPicture(formatText("new_ui/glc_war/glc_icon%d_%d.png", war.img, won ? 2 : 1)));
    const Vec2 half = middleOf(*icon);
    // The table gives the icon's upper left corner, counted down from the top, while the node is
    // placed by its middle, counted up. On a backdrop 640 high, an icon of 80 by 60 at (100, 50)
    // gets its middle at (140, 640 - 50 - 30 = 560).
    icon->setPosition(static_cast<float>(war.x) + half.x,
                      stages_->contentSize().height - static_cast<float>(war.y) - half.y);
    if (won) {
        // A won stage has one of two captions, depending on whether any guard data is there for
        // it.
        const bool guarded = !wolfCity().GetWolfGuardData(warId).empty();
        icon->addChild(sharedPicture(guarded ? "new_ui/glc_war/glc_txt4.png" : "new_ui/glc_war/glc_txt3.png",
                                     {half.x, 0}, Anchors::Bottom));
    } else if (const int state = wolfStageState(warId); state != kStageOpen && state != kStageLacksGuards) {
        addSpriteGray(icon);
    }
    // Grey stages answer too, since tapStage tells the player why they are closed.
    onStageTap(icon, [this, warId] { tapStage(warId); });
}

void WolfCityScrollviewLayer::addChests() {
    constexpr float kStep = 75;
    const auto* const rows = qmData->net_chest.row(mapId_);
    // A map without a row in net_chest simply has no chests.
    if (!rows) return;
    const std::map<int, int> states = wolfCity().GetWolfTreasures(mapId_);
    // Centres the row of chests. Four of them around a middle of 480 start at 480 - 75 * 3 / 2 =
    // 367.5 and end at 592.5.
    float x = screenMiddle().x - kStep * static_cast<float>(rows->size() - 1) / 2;
    for (const auto& [number, chest] : *rows) {
        addTo(chests_, chestPicture(chest, valueAt(states, number)))->setPosition(x, 0);
        x += kStep;
    }
}

Sprite* WolfCityScrollviewLayer::chestPicture(const NetMapChest& chest, int state) {
    // An opened chest returns here, before the caption and the tap handler, so it is a mere
    // picture.
    if (state == kChestOpened) return sharedPicture("new_ui/glc_war/glc_xz99.png", {}, Anchors::Bottom);
    const bool ready = state == kChestReady;
    Sprite* const picture =
        sharedPicture(formatText("new_ui/glc_war/glc_xz%d.png", chest.img), {}, Anchors::Bottom);
    if (!ready) addSpriteGray(picture);
    picture->addChild(textAt({middleOf(*picture).x, picture->contentSize().height},
                             formatText(LL("didguan"), chest.star),
                             {.size = 16, .outline = ready ? Colors::DarkRed : Colors::Black}));
    // Locked chests can be tapped as well; showStageChest is told by ready which kind it is.
    onStageTap(picture, [this, ready, number = chest.star] {
        showStageChest(this, mapId_, number, ready, [this, number] {
            wolfCity().SetWolfTreasures(mapId_, number, 1);
            updateShow(0);
        });
    });
    return picture;
}

void WolfCityScrollviewLayer::tapStage(int warId) {
    if (wolfCity().GetWolfBattleState(warId) != 0) {
        if (GuardLayer* const guards = GuardLayer::create(warId, this))
            SceneHandler::getInstance()->addFuncLayer(guards);
        // Leaves even when no guard layer could be made, so a won stage never goes on to the
        // deployment below.
        return;
    }
    // Read again at the tap rather than taken from the drawing, so the answer follows the current
    // data.
    const int state = wolfStageState(warId);
    if (state == kStageOpen) return openDeployment(BattleModes::WolfCity, warId, 0, this);
    refuseWith(LL(state == kStageLacksGuards ? "qpqwjzsqyg" : "gqwkq"));
}

void WolfCityScrollviewLayer::ChildCloseLayer(int) {
    enterBattle();
}
