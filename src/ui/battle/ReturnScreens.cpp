/*
 * Takes the player from a finished battle to the screen that its mode chooses. openReturnScreen
 * puts up the loading overlay, opens the home hub where the mode wants it below, and then calls
 * the mode's way back. The campaign's way branches off while the guide is open.
 */
#include "ui/battle/ReturnScreens.h"

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/GuideTool.h"
#include "model/wars/WarLevels.h"
#include "net/screens/GetNetDateTool.h"
#include "net/screens/HttpReqTools.h"
#include "net/screens/PVPData.h"
#include "ui/activities/NoticeActOpenLayer.h"
#include "ui/battle/ModeRules.h"
#include "ui/campaign/DestroySixCountriesLayer.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/challenges/expedition/LadderLayer.h"
#include "ui/clans/ClanHomePageLayer.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/hub/GuideLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/modes/BigMapSelectLayer.h"
#include "ui/modes/BloodyBattleSelectLayer.h"
#include "ui/modes/daily/DailySceneLayer.h"
#include "ui/scenarios/story/RomanceDetailsLayer.h"
#include "ui/season/map/StandDetailsLayer.h"

namespace {

/// The first guided battle leads to the lord's page, the second into the city as after a login, with its
/// guide.
void toEndOfGuidedBattle() {
    const bool isFirst = history->battleWarId == GuideTool::kFirstWar;
    if (isFirst && !history->mapProgress->isPassed(GuideTool::kFirstWar)) {
        // The page asks for a weapon, which only the victory brings.
        backto::home();
        // After a defeat the first guided battle is set up again. The return keeps the steps for a
        // victory below from running.
        return GuideTool::getInstance()->initBattle(GuideTool::kFirstWar);
    }
    // The guide stays open after the first battle only; the second closes it before the hub opens.
    GuideTool::getInstance()->setIsOpenGuide(isFirst);
    Net_HomePage::open(!isFirst);
    isFirst ? ActorInfoLayer::openLord() : GuideLayer::start();
    // Only takes the overlay down here, as the hub was opened above.
    backto::home();
}

}  // namespace

void backto::home() {
    removeLoading();
}

void backto::campaign() {
    GuideTool::getInstance()->getIsOpenGuide() ? toEndOfGuidedBattle()
                                               : DestroySixCountriesLayer::open(-1, currentWar().stageKind);
}
void backto::scenario() {
    RomanceDetailsLayer::open(currentWar().mapId, RomanceDetailsLayer::From::Elsewhere);
}
void backto::daily() {
    DailySceneLayer::open();
}
void backto::expedition() {
    // Emptied before the ladder opens, so that nothing of the battle just fought is left in them.
    history->lineupLeads.clear();
    history->opponentNames.clear();
    LadderLayer::open();
}
void backto::clan() {
    // Set before the request, so that the flag stands whenever the answer arrives.
    ClanHomePageLayer::ms_bOpenBattle = true;
    GetNetDateTool::getInstance()->SendClanInfoData();
}
void backto::arena() {
    PVPData::getInstance()->startPVP();
}
void backto::countryMap() {
    HttpReqTools::getInstance()->onHttpRequest(HttpReqTools::MyPosition, "", nullptr);
}
void backto::regions() {
    // Only the city conquest hands on its war; the other modes open the map with 0.
    BigMapSelectLayer::open(history->BattleMode,
                            history->BattleMode == BattleModes::CityConquest ? history->battleWarId : 0);
}
void backto::seasonMap() {
    StandDetailsLayer::open(history->battleWarId);
}
void backto::challenges() {
    BloodyBattleSelectLayer::open(history->BattleMode);
}

void openReturnScreen() {
    const ModeRules& mode = ModeRules::current();
    addLoading();
    // The hub has to open first, or it would come after the mode's own screen instead of below it.
    if (mode.backOverHome) Net_HomePage::open(false);
    mode.back();
}

void openPendingNotice() {
    if (history->guideRunning) return;
    // Reading the notice also sets it to 0, so it opens once. While the guide runs, the return
    // above leaves it pending for a later call.
    if (const int notice = std::exchange(history->pendingOpenNotice, 0)) NoticeActOpenLayer::open({notice});
}
