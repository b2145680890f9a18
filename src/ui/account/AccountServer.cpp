/*
 * Holds the steps that login screens share: choosing where requests go, building their signed
 * bodies and moving replies into the global history. A login reply goes through beginSession,
 * which stores the token and the mark code. The reply about the role goes through takeRole, which
 * first clears what belonged to the previous player, judged by that mark code. So beginSession has
 * to come before takeRole.
 */
#include "ui/account/AccountServer.h"

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/ModConst.h"
#include "data/TextLookup.h"
#include "engine/services/Base64.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "net/ITools.h"
#include "net/ThinkingAnalyTool.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/Toast.h"

void chooseServer(int gameId, int serverId) {
    qmData->currentGameId = gameId;
    qmData->currentServerId = serverId;
    ITools::getInstance()->updateSerViceP();
}

std::string compactJson(const std::string& text) {
    Json::Value document;
    return readJson(text, document) ? oneLineJson(document) : text;
}

std::string clientInfo() {
    return engine::base64Encode(compactJson(ThinkingAnalyTool::getInstance()->getStrThinkingAnaly()));
}

std::string accountRequest(SignedRequest request) {
    request.addUnsigned("gameID", modConst->gameId);
    if (const std::string client = clientInfo(); !client.empty()) request.addUnsigned("clientInfo", client);
    return request.body();
}

SignedRequest roleRequest() {
    return SignedRequest().add("saveId", qmData->currentServerId).addToken();
}

/// What the way into the game doesn't fill anew, or too late for the channel. It stays with a player who
/// comes back.
static void forgetLastPlayer() {
    LoginInfo& login = *history->loginInfo;
    // Stores the present mark code and compares the former one: with lastPlayer 7 and markCode 9
    // the figures are cleared and lastPlayer becomes 9; the next call finds 9 on both sides and
    // returns.
    if (std::exchange(login.lastPlayer, login.markCode) == login.markCode) return;
    history->jade = 0;
    history->ownList.clear();  // whose strength the figures begin with
    ThinkingAnalyTool::getInstance()->clearThinkingAnaly();
    Net_HomePage::ms_fOffsetX = 0;
}

bool takeRole(const Json::Value& result) {
    forgetLastPlayer();
    // Taken for a new player, he would be led to create a role in place of his own.
    const Json::Value& role = memberOf(result, "playerInfo");
    if (role.isObject())
        history->playerInfo->loadJson(role);
    else
        refuseWith(LL("feifashuju"));
    return role.isObject();
}

void askForRole(engine::Object* screen, std::function<void()> arrived) {
    const int server = qmData->currentServerId;
    Ask(screen, "getInfo", roleRequest())
        .then([server, arrived = std::move(arrived)](const Json::Value& result) {
            // The server is compared first because takeRole changes the history: a late reply has
            // to be dropped before it gets that far.
            if (server == qmData->currentServerId && takeRole(result)) arrived();
        });
}

bool beginSession(const Json::Value& result) {
    const Json::Value &token = memberOf(result, "gameToken"), &markCode = memberOf(result, "markCode");
    // Both fields are tested before either is stored, so a bad reply leaves the former session
    // whole.
    if (!token.isString() || !markCode.isInt()) return false;
    history->loginInfo->gameToken = token.asString();
    history->loginInfo->markCode = markCode.asInt();
    return true;
}
