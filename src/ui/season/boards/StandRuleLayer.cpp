/*
 * Shows rule texts from the tables, without any request. The general rules fill the page once,
 * while a season's board gets two tabs that refill the same page. updateLayer empties the page and
 * builds it anew for the text type it is given.
 */
#include "ui/season/boards/StandRuleLayer.h"

#include "app/SceneHandler.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

namespace {

// The values are the second key of the rule texts and, for a season, the numbers in the tabs'
// captions, so their order matters.
enum RuleText { kGeneralRules, kSeasonRules, kSeasonRewards };

void addRewardTable(TextPage& page, const char* heading, const RowMap<SeasonScoreRench>* rows) {
    // A season without such rewards shows no heading either.
    if (!rows || rows->empty()) return;
    addBoardText(page, LL(heading), 18, Colors::DarkRed);
    for (const auto& [id, row] : *rows) {
        addBoardText(page, row.name, 16);
        addBoardGoods(page, goodsPairs(row.rewardPairs));
    }
}

}  // namespace

void StandRuleLayer::openGeneral() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<StandRuleLayer>(0, false));
}

void StandRuleLayer::openOfSeason(int sSeasonId) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<StandRuleLayer>(sSeasonId, true));
}

bool StandRuleLayer::init(int sSeasonId, bool withTabs) {
    if (!VxLayer::init()) return false;
    // Set before the page is first filled, because updateLayer looks up its rows with it; 0 is the
    // key of the general rules.
    season_ = sSeasonId;
    addBoard(kPageBoard, LL(withTabs ? "stantseasonInfotxt" : "stantseasonInfo"));
    page_ = addPage();
    if (withTabs)
        addSideTabs({kSeasonRules, kSeasonRewards}, kSeasonRewards, [this](int tab) { updateLayer(tab); });
    else
        updateLayer(kGeneralRules);
    return true;
}

void StandRuleLayer::updateLayer(int textType) {
    page_->clear();
    // A missing text is skipped, and the reward tables below it still appear.
    if (const SeasonScoreTxt* const rules = qmData->net_seasonnew_txt.row(season_, textType))
        addBoardText(*page_, rules->txt, 16);
    if (textType != kSeasonRewards) return;
    addRewardTable(*page_, "paimingjiangli", qmData->net_seasonnew_score_ranking.row(season_));
    addRewardTable(*page_, "jifenjiangli", qmData->net_seasonnew_score_reach.row(season_));
}
