/*
 * Leads the player from a finished battle to the screen that fits its mode. openReturnScreen()
 * looks the mode up in kWaysBack, puts up the loading overlay, opens the home page where the row
 * asks for it, and then calls the row's function. The functions read the war and its mode from
 * history and currentWar(), so these must still describe the battle that has ended.
 */
#include "battle/flow/ReturnScreens.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/wars/GuideTool.h"
#include "model/wars/WarLevels.h"
#include "net/ITools.h"
#include "net/screens/GetNetDateTool.h"
#include "net/screens/HttpReqTools.h"
#include "net/screens/PVPData.h"
#include "ui/activities/NoticeActOpenLayer.h"
#include "ui/campaign/DestroySixCountriesLayer.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/challenges/expedition/LadderLayer.h"
#include "ui/clans/ClanHomePageLayer.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/modes/BigMapSelectLayer.h"
#include "ui/modes/BloodyBattleSelectLayer.h"
#include "ui/modes/daily/DailySceneLayer.h"
#include "ui/scenarios/story/RomanceDetailsLayer.h"
#include "ui/season/map/StandDetailsLayer.h"

namespace {

// For ways that open no further screen to take the overlay down.
void toNothingMore() {
    ITools::getInstance()->removeLoading();
}

/// The first guided battle leads to the lord's page, the second into the city as after a login.
void toEndOfGuidedBattle() {
    constexpr int kFirstWar = 500;
    const bool isFirst = history->battleWarId == kFirstWar;
    // The guide stays open after the first war alone, which is what sends the next campaign battle
    // through this function again.
    GuideTool::getInstance()->setIsOpenGuide(isFirst);
    Net_HomePage::open(!isFirst);
    if (isFirst) ActorInfoLayer::openLord();
    toNothingMore();
}

void toCampaign() {
    GuideTool::getInstance()->getIsOpenGuide() ? toEndOfGuidedBattle()
                                               : DestroySixCountriesLayer::open(-1, currentWar().stageKind);
}
void toScenario() {
    RomanceDetailsLayer::open(currentWar().mapId, RomanceDetailsLayer::From::Battle);
}
void toExpedition() {
    history->battleMapA.clear();
    history->opponentNames.clear();
    LadderLayer::open();
}
void toClan() {
    ClanHomePageLayer::ms_bOpenBattle = true;
    GetNetDateTool::getInstance()->SendClanInfoData();
}
void toArena() {
    PVPData::getInstance()->startPVP();
}
void toCountryMap() {
    HttpReqTools::getInstance()->onHttpRequest(0, "", nullptr);
}
void toRegions() {
    // The war id is passed on for city conquest only; the other modes that come here get 0.
    BigMapSelectLayer::open(history->BattleMode,
                            history->BattleMode == BattleModes::CityConquest ? history->battleWarId : 0);
}
void toSeasonMap() {
    StandDetailsLayer::open(history->battleWarId);
}
void toChallenges() {
    BloodyBattleSelectLayer::open(history->BattleMode);
}

/// The screen takes the loading overlay down when it is ready.
struct WayBack {
    int mode;
    void (*open)();
    bool overHome = true;
};

// The rows with false do without the home page underneath; a guided campaign battle opens it by
// itself. A mode without a row goes to the challenges.
constexpr WayBack kWaysBack[] = {
    {BattleModes::Campaign, toCampaign, false},
    {BattleModes::Activity, toNothingMore},
    {BattleModes::Scenario, toScenario, false},
    {BattleModes::Daily, DailySceneLayer::open},
    {BattleModes::Expedition, toExpedition},
    {BattleModes::ClanBoss, toClan},
    {BattleModes::ClanSeason, toClan},
    {BattleModes::Arena, toArena},
    {BattleModes::CityWarStronghold, toCountryMap},
    {BattleModes::CityArena, toCountryMap},
    {BattleModes::EliteArmy, toRegions},
    {BattleModes::RandomWar, toRegions},
    {BattleModes::CityConquest, toRegions},
    {BattleModes::Season, toSeasonMap, false},
};

}  // namespace

void openReturnScreen() {
    const WayBack* const found = std::ranges::find(kWaysBack, history->BattleMode, &WayBack::mode);
    const WayBack way = found != std::end(kWaysBack) ? *found : WayBack{.open = toChallenges};
    // Has to come before way.open(), since toNothingMore() removes the overlay within that call;
    // added later, it would stay up.
    ITools::getInstance()->addLoading();
    if (way.overHome) Net_HomePage::open(false);
    way.open();
}

void openPendingNotice() {
    // The exchange empties the field before the layer opens, so a notice is shown once, and 0
    // opens nothing.
    if (const int notice = std::exchange(history->pendingOpenNotice, 0)) NoticeActOpenLayer::open({notice});
}
