#include "ui/season/SeasonEntry.h"

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/wars/StandDetailsTool.h"
#include "ui/hub/HubRequests.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/season/SeasonData.h"
#include "ui/season/map/StandDetailsLayer.h"

namespace {

bool namesHeroes(const Json::Value& result) {
    const bool named = !listOf(memberOf(result, "hero")).empty();
    if (!named) refuseWith(LL("feifashuju"));
    return named;
}

void takeArmy(const Json::Value& result) {
    history->playerInfo->updateHeroGoodsConsumeChipJson(result);
    history->updateHeroGoodsConsumeChip();
}

}  // namespace

void enterSeason(const SeasonData& season, const Json::Value& result) {
    if (!namesHeroes(result)) return;
    addLoading();
    StandDetailsTool& details = *StandDetailsTool::getInstance();
    details.loadStandDetailsJson(season.seasonId, season.sSeasonId, result);
    details.loadMapJson(result);
    details.setSeasonName(season.strName);
    // The season's bans count from its first page on, so the heroes come after them.
    history->seasonBattle = true;
    history->BattleMode = BattleModes::Season;
    takeArmy(result);
    StandDetailsLayer::open(0);
}

void leaveSeason(const Json::Value& result) {
    if (!namesHeroes(result)) return;
    history->seasonBattle = false;
    history->BattleMode = BattleModes::None;  // whoever is equipped next gets nothing of the season's
    takeArmy(result);
    SceneHandler::getInstance()->removeFuncLayer();
    Net_HomePage::open(false);
    // The rest of a season's fund comes by mail.
    HubRequests::getInstance()->keepAsking(HubRequest::Letters);
}
