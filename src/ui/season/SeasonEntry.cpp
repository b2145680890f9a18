#include "ui/season/SeasonEntry.h"

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/wars/StandDetailsTool.h"
#include "net/ITools.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/Toast.h"
#include "ui/season/SeasonData.h"
#include "ui/season/map/StandDetailsLayer.h"

namespace {

bool takeArmy(const Json::Value& result, bool ofSeason) {
    if (listOf(memberOf(result, "hero")).empty()) {
        refuseWith(LL("feifashuju"));
        return false;
    }
    history->playerInfo->updateHeroGoodsConsumeChipJson(result);
    history->updateHeroGoodsConsumeChip();
    history->seasonBattle = ofSeason;
    return true;
}

}  // namespace

void enterSeason(const SeasonData& season, const Json::Value& result) {
    if (!takeArmy(result, true)) return;
    ITools::getInstance()->addLoading();
    StandDetailsTool& details = *StandDetailsTool::getInstance();
    details.loadStandDetailsJson(season.seasonId, season.sSeasonId, result);
    details.loadMapJson(result);
    details.setSeasonName(season.strName);
    StandDetailsLayer::open(0);
}

void leaveSeason(const Json::Value& result) {
    if (!takeArmy(result, false)) return;
    SceneHandler::getInstance()->removeFuncLayer();
    Net_HomePage::open(false);
}
