/*
 * Sends requests that several screens need and gives each reply to its handler: some fill the
 * progress in history, some open a ranking board or clan screen, and some go back to the delegate
 * with a kind. The two progress requests go through askUntilTold with a retry time. The clan
 * request is a chain, in which a reply that reports no membership leads to a second request for
 * the list.
 */
#include "net/screens/GetNetDateTool.h"

#include <functional>
#include <utility>

#include "base/JsonRead.h"
#include "model/state/History.h"
#include "net/AskUntilTold.h"
#include "net/BlankResult.h"
#include "ui/challenges/ranking/RankingBoard.h"
#include "ui/clans/ClanHomePageLayer.h"
#include "ui/clans/list/ClanApplyListLayer.h"
#include "ui/hub/GuidedStart.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/overlays/Overlays.h"

namespace {

/// Without these the buildings stay closed.
constexpr int kRetrySeconds = 10;

void loadProgress(const Json::Value& result) {
    // A reply without the array leaves the known progress, but the steps below run all the same.
    if (const Json::Value& wars = memberOf(result, "MapInfo"); wars.isArray())
        history->mapProgress->loadJson(wars);
    updateTitleBar();
    if (auto* const hub = dynamic_cast<EventDelegate*>(history->homePage.get())) hub->previousItem();
    resumeGuidedStart();
}

void loadScenarios(const Json::Value& result) {
    const Json::Value& scenarios = memberOf(result, "maps");
    if (!scenarios.isObject()) return;
    // Cleared only once the reply is known to be an object, so a bad one doesn't cost the old
    // progress.
    history->scenarioProgress.clear();
    eachNumbered(scenarios, [](int scenario, const Json::Value& wars) {
        // The list [5, 8] under scenario 3 marks its wars 5 and 8; entries that aren't integers
        // are passed over.
        for (const Json::Value& war : listOf(wars))
            if (war.isInt()) history->scenarioProgress[scenario][war.asInt()] = 1;
    });
}

// The board is a template argument, so that each instance takes just the reply, as then() needs
// it.
template <RankingBoard board>
void openRankingOf(const Json::Value& result) {
    openRankingBoard(result, board);
}

void openClan(bool afterBattle, const Json::Value& result) {
    const Json::Value& isMember = memberOf(result, "isTrue");
    // A nonzero integer opens the clan, 0 asks for the list of clans below, and anything else
    // opens nothing.
    if (isMember.isInt() && isMember != 0) {
        // SendClanInfoData cleared the flag, so it is set again before the page opens.
        ClanHomePageLayer::ms_bOpenBattle = afterBattle;
        return ClanHomePageLayer::open(result);
    }
    if (afterBattle) removeLoading();
    if (isMember.isInt()) GetNetDateTool::getInstance()->SendClanHomePageData();
}

void openClans(const Json::Value& result) {
    if (memberOf(result, "guildList").isArray()) ClanApplyListLayer::open(result);
}

Ask::Take reportTo(DelegateRef asker, int kind) {
    return [asker, kind](const Json::Value& result) { asker->SendNetDateResult(true, result, kind); };
}

/// What was paid is booked by the screen, which is kept for it when it closes.
Ask::Take bookedBy(EventDelegate* screen, int kind) {
    // kept is not read: its reference keeps the screen alive as long as the callback exists. It is
    // null for a delegate that is no Object.
    return [kept = engine::Ref(dynamic_cast<engine::Object*>(screen)),
            report = reportTo(screen, kind)](const Json::Value& result) { report(result); };
}

}  // namespace

GetNetDateTool* GetNetDateTool::getInstance() {
    static GetNetDateTool& instance = *new GetNetDateTool;
    return &instance;
}

void GetNetDateTool::GetMapStarInfo() {
    askUntilTold(Ask(this, "getMapInfo"), loadProgress, kRetrySeconds);
}

void GetNetDateTool::SendRomanceOpenData() {
    askUntilTold(Ask(this, "getUserPlotScript"), loadScenarios, kRetrySeconds);
}

void GetNetDateTool::SendSweepDate(int warId, int type, EventDelegate* delegate) {
    Ask(this, "warSweep", SignedRequest().add("warID", warId).add("type", type).addToken())
        .spends()
        .then(unlessBlank(bookedBy(delegate, Sweep)));
}

void GetNetDateTool::SendRefWarCount(int warId, EventDelegate* delegate) {
    Ask(this, "refreshWarCount", SignedRequest().add("warID", warId).addToken())
        .spends()
        .then(bookedBy(delegate, MoreEntries));
}

void GetNetDateTool::SendUpdataWarRefNum(int warId, EventDelegate* delegate) {
    Ask(this, "getWarRefCount", SignedRequest().addToken().add("warID", warId))
        .then(reportTo(delegate, EntriesBought));
}

void GetNetDateTool::SendEliteArmy(int warId) {
    Ask(this, "getEliteWarRank", SignedRequest().add("warID", warId).addToken())
        .then(openRankingOf<RankingBoard::EliteWar>);
}

void GetNetDateTool::SendLadderRankData() {
    Ask(this, "getExpeditionRank").then(openRankingOf<RankingBoard::Expedition>);
}

void GetNetDateTool::SendWorldRankData() {
    Ask(this, "getCPRank").then(openRankingOf<RankingBoard::World>);
}

void GetNetDateTool::SendChongZhiRankData() {
    Ask(this, "getTempNumRank").then(openRankingOf<RankingBoard::Recharge>);
}

void GetNetDateTool::SendClanInfoData() {
    // The flag travels with the request, so a way back that fails leaves none for a later visit.
    const bool afterBattle = std::exchange(ClanHomePageLayer::ms_bOpenBattle, false);
    // Binds the flag as the first argument, and the reply becomes the second.
    Ask(this, "selectGuildByUser").then(std::bind_front(openClan, afterBattle));
}

void GetNetDateTool::SendClanHomePageData() {
    Ask(this, "selectGuildList",
        SignedRequest().add("curPage", 1).add("pageSize", ClanStore::kPageSize).addToken())
        .then(openClans);
}
