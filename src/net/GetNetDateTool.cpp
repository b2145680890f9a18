/*
 * Sends requests for war progress, sweeps, rankings and clans, and hands each reply to the
 * function that its tag selects. All of them go through send, which puts up the wait layer, and
 * come back to onHttpRequestCompleted, which takes it down and looks the tag up in kReplies. Some
 * replies update the shared history, some open a screen, and those about a single war go to the
 * delegate stored with the request. A new request therefore needs both a sending method and a row
 * in the table.
 */
#include "net/GetNetDateTool.h"

#include "app/Later.h"
#include "base/JsonRead.h"
#include "model/state/History.h"
#include "net/ITools.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"

using namespace engine;

GetNetDateTool* GetNetDateTool::getInstance() {
    static GetNetDateTool& instance = *new GetNetDateTool;
    return &instance;
}

void GetNetDateTool::send(const char* name, const SignedRequest& request, const char* tag) {
    ITools* const tools = ITools::getInstance();
    tools->connectingNetwork(name, this, &GetNetDateTool::onHttpRequestCompleted, request.body(), tag);
    tools->addWaitLayer(true);
}

void GetNetDateTool::GetMapStarInfo() {
    send("getMapInfo", SignedRequest().addToken(), "Post_GetMapStarInfo");
}

void GetNetDateTool::SendRomanceOpenData() {
    send("getUserPlotScript", SignedRequest().addToken(), "Post_SendRomanceOpenData");
}

// The three requests that take a delegate share one field, so a reply goes to the delegate stored
// last, and the kind passed to it tells which request was answered.
void GetNetDateTool::SendSweepDate(int warId, int type, EventDelegate* delegate) {
    delegate_ = delegate;
    send("warSweep", SignedRequest().add("warID", warId).add("type", type).addToken(), "Post_SendSweepDate");
}

void GetNetDateTool::SendRefWarCount(int warId, EventDelegate* delegate) {
    delegate_ = delegate;
    send("refreshWarCount", SignedRequest().add("warID", warId).addToken(), "Post_SendRefWarCount");
}

void GetNetDateTool::SendUpdataWarRefNum(int warId, EventDelegate* delegate) {
    delegate_ = delegate;
    send("getWarRefCount", SignedRequest().addToken().add("warID", warId), "Post_SendUpdataWarRefNum");
}

void GetNetDateTool::SendEliteArmy(int warId) {
    send("getEliteWarRank", SignedRequest().add("warID", warId).addToken(), "Post_SendEliteWarRank");
}

void GetNetDateTool::SendLadderRankData() {
    send("getExpeditionRank", SignedRequest().addToken(), "Post_SendLadderRankData");
}

void GetNetDateTool::SendWorldRankData() {
    send("getCPRank", SignedRequest().addToken(), "Post_SendWorldRankData");
}

void GetNetDateTool::SendChongZhiRankData() {
    send("getTempNumRank", SignedRequest().addToken(), "Post_SendChongZhiRankData");
}

void GetNetDateTool::SendClanInfoData() {
    send("selectGuildByUser", SignedRequest().addToken(), "Post_SendClanInfoData");
}

void GetNetDateTool::SendClanHomePageData() {
    send("selectGuildList", SignedRequest().add("curPage", 1).add("pageSize", 10).addToken(),
         "Post_SendClanHomePageData");
}

// --- Replies

namespace {

void loadProgress(EventDelegate&, const Json::Value& result) {
    const Json::Value& wars = memberOf(result, "MapInfo");
    if (!wars.isArray()) return;
    // The progress is loaded before the home page is told, so what that page reads from history is
    // already new.
    history->mapProgress->loadJson(wars);
    if (auto* const hub = dynamic_cast<EventDelegate*>(history->homePage.get())) hub->previousItem();
}

void loadScenarios(EventDelegate&, const Json::Value& result) {
    const Json::Value& scenarios = memberOf(result, "maps");
    if (!scenarios.isObject()) return;
    // Old entries go only once the reply has proved usable, so an unfit one leaves them alone. A
    // scenario 3 with the wars [101, 102] then gives scenarioProgress[3][101] = 1 and
    // scenarioProgress[3][102] = 1.
    history->scenarioProgress.clear();
    eachNumbered(scenarios, [](int scenario, const Json::Value& wars) {
        for (const Json::Value& war : listOf(wars))
            if (war.isInt()) history->scenarioProgress[scenario][war.asInt()] = 1;
    });
}

// The kind is a template argument so that every version has the plain signature that the table
// stores; 0 is a sweep, 1 a refreshed count and 2 a count that was only asked for.
template <int kind>
void report(EventDelegate& asker, const Json::Value& result) {
    if (result.isObject()) asker.SendNetDateResult(true, result, kind);
}

template <int board>
void openRanking(EventDelegate&, const Json::Value& result) {
    openRankingBoard(result, board);
}

// A nonzero "isTrue" opens the clan's home from this same result. Zero sends a second request for
// the list, whose reply ends in openClans.
void openClan(EventDelegate&, const Json::Value& result) {
    const Json::Value& isMember = memberOf(result, "isTrue");
    if (!isMember.isInt()) return;
    if (isMember.asInt() != 0)
        openClanHome(result);
    else
        GetNetDateTool::getInstance()->SendClanHomePageData();
}

void openClans(EventDelegate&, const Json::Value& result) {
    if (memberOf(result, "guildList").isArray()) openClanList(result);
}

// The tags must match those given to send letter for letter, since a reply whose tag has no row is
// dropped without a word.
constexpr struct {
    std::string_view tag;
    void (*take)(EventDelegate& asker, const Json::Value& result);
} kReplies[] = {
    {"Post_GetMapStarInfo", loadProgress},
    {"Post_SendRomanceOpenData", loadScenarios},
    {"Post_SendSweepDate", report<0>},
    {"Post_SendRefWarCount", report<1>},
    {"Post_SendUpdataWarRefNum", report<2>},
    {"Post_SendLadderRankData", openRanking<0>},
    {"Post_SendWorldRankData", openRanking<1>},
    {"Post_SendEliteWarRank", openRanking<2>},
    {"Post_SendChongZhiRankData", openRanking<3>},
    {"Post_SendClanInfoData", openClan},
    {"Post_SendClanHomePageData", openClans},
};

}  // namespace

void GetNetDateTool::onHttpRequestCompleted(const HttpResponse& response) {
    // The wait layer goes before the reply is checked, so an unreadable one doesn't leave it
    // standing.
    ITools::getInstance()->removeWaitLayer();
    // The result handed on belongs to this local value, so a function must copy what it wants to
    // keep.
    const Json::Value reply = readReply(response.body);
    if (reply.isNull()) return;
    for (const auto& [tag, take] : kReplies)
        if (tag == response.tag) take(*delegate_.operator->(), memberOf(reply, "result"));
}
