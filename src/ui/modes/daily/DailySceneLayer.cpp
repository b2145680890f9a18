/*
 * Shows the daily dungeons as a strip of tiles. init asks the server about the first war of every
 * dungeon, and the strip is built from the answer. A tap on an open dungeon hands its shared state
 * to DailySelectLayer.
 */
#include "ui/modes/daily/DailySceneLayer.h"

#include "app/SceneHandler.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "data/rows/ModeRows.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/TileStrip.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/modes/OpenGroup.h"
#include "ui/modes/daily/DailySelectLayer.h"

using namespace engine;

DailySceneLayer* DailySceneLayer::create() {
    return makeInit<DailySceneLayer>();
}

void DailySceneLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(create());
}

bool DailySceneLayer::init() {
    if (!VxLayer::init()) return false;
    removeLoading();
    addBackdrop("new_ui/main/xc_bg1.jpg");
    addExchangeButton("new_ui/img_global/global_ph_icon6.png", ExchangeEntry::Tokens)
        ->setVisible(history->playerInfo->bIsOpenScrpitShop);
    addBackButton();
    TitleBarLayer::install(this, BarSlot::Daily);
    atDayEnd(this);

    // These ids come from the same table and the same warId() by which DailyDate::today later
    // matches the answers.
    std::vector<int> warIds;
    for (const DailyDate& dungeon : DailyDate::all()) warIds.push_back(dungeon.warId());
    askOpenGroup(this, warIds).thenList("arr", [this](const Json::Value& states) { onDailySucceed(states); });
    return true;
}

void DailySceneLayer::onDailySucceed(const Json::Value& states) {
    // Filled before the strip is made, as both lambdas index it. The pop-up gets the same object,
    // so tries used up there are still gone when the dungeon is opened again.
    for (const DailyDate& dungeon : DailyDate::today(states))
        dungeons_.push_back(std::make_shared<DailyDate>(dungeon));
    const auto picture = [this](int index) {
        const DailyDate& today = *dungeons_[static_cast<size_t>(index)];
        Sprite* const tile = sharedPicture(formatText("new_ui/daily/daily_gk%d.png", today.dungeon->mapImg));
        // Grey is only the look: the tile still takes taps, and `choose` answers them with a
        // toast.
        if (!today.isOpen) addSpriteGray(tile);
        return tile;
    };
    const auto choose = [this](int index) {
        const auto& today = dungeons_[static_cast<size_t>(index)];
        if (!today->isOpen) return refuseWith(LL("dailynotopen"));
        SceneHandler::getInstance()->addFuncLayer(DailySelectLayer::create(today));
    };
    addChild(tileStrip(static_cast<int>(dungeons_.size()), picture, choose));
}
