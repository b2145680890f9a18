// The talk of the start screen with the game server.
#include "app/JavaCalls.h"
#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "data/FunctionConst.h"
#include "data/ModConst.h"
#include "data/TextLookup.h"
#include "data/rows/Cell.h"
#include "engine/services/Base64.h"
#include "engine/widgets/Menu.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/ITools.h"
#include "net/LoginInfo.h"
#include "net/ServerReply.h"
#include "ui/account/AccountServer.h"
#include "ui/account/LogoLayer.h"
#include "ui/account/PrivacyLayer.h"
#include "ui/account/ReferCardTimeLayer.h"

using namespace engine;

static std::string deviceText(int type) {
    return statGetDeviceParams(type).getChar();
}

void LogoLayer::send(const char* name, const char* tag, const std::string& body) {
    ITools::getInstance()->connectingNetwork(name, this, &LogoLayer::onHttpRequestCompleted, body, tag);
    ITools::getInstance()->addWaitLayer(true);
}

void LogoLayer::onHttpRequestCompleted(const HttpResponse& response) {
    ITools::getInstance()->removeWaitLayer();
    const Json::Value reply = readReply(response.body);
    if (reply.isNull()) return;
    const Json::Value& result = memberOf(reply, "result");

    if (response.tag == "REQ_SERVER") return serverAnswered();
    if (response.tag == "REQ_GET_NOTICE") return showNotice(result);
    if (response.tag == "POST_SERVICELIST") return updateSerVerList(result);
    if (response.tag == "REQ_SENDLOGIN") return channelLoggedIn(result);
    if (response.tag == "POST_GETINFO") {
        history->playerInfo->loadJson(memberOf(result, "playerInfo"));
        return updateState();
    }
    if (beginSession(result)) updateSerVerValue(result);
}

// --- Greeting

void LogoLayer::getServerState() {
    send("hello", "REQ_SERVER",
         SignedRequest()
             .add("version", deviceText(kDeviceVersion))
             .addUnsigned("gameID", modConst->gameId)
             .body());
}

void LogoLayer::serverAnswered() {
    ITools* const tools = ITools::getInstance();
    if (funConst->isOfficial()) {
        updateLoginState();
    } else if (funConst->isGoogleChannel()) {
        tools->addWaitLayer(true);
        updateShow(0);
    } else if (funConst->isQuickChannel() || funConst->isX7syChannel() || funConst->isNewHaweiChannel()) {
        // The channel's answer takes the overlay away.
        tools->addWaitLayer(true);
        if (secondConsent_ || funConst->isNewHaweiChannel())
            loginCover_->setVisible(true);
        else
            startGameLogin(-1);
    } else {
        return;
    }
    getNetNotice();
}

void LogoLayer::getNetNotice() {
    send("getNotice", "REQ_GET_NOTICE", JsonText().add("gameID", modConst->gameId).text());
}

void LogoLayer::showNotice(const Json::Value& notice) {
    const auto text = [&notice](const char* key) {
        const Json::Value& value = memberOf(notice, key);
        return value.isConvertibleTo(Json::stringValue) ? value.asString() : "";
    };
    NetNoticeInfo header;
    header.title = text("title");
    header.kind = Cell(notice, "type").number();
    if (header.kind == 0) header.content = text("content");
    if (header.kind == 1) {
        qmData->noticeEntries.clear();
        for (const Json::Value& row : listOf(memberOf(notice, "content"))) {
            NetNoticeInfo entry;
            takeMember(entry.topic, row, "title");
            takeMember(entry.info, row, "info");
            qmData->noticeEntries.push_back(entry);
        }
    }
    qmData->noticeHeader = header;
    openNotice();

    if (deviceText(kDeviceChannel) == "vivo" && history->loginInfo->lookUp == 0) {
        PrivacyLayer::open();
        history->loginInfo->setIsLookUp(1);
    }
}

// --- Logins

void LogoLayer::updateLoginState() {
    chooseAccountServer();
    const LoginElem* const saved = history->loginInfo->getLoginElem(history->loginInfo->loginId);
    if (!saved) return;
    if (saved->typeId == LoginInfo::kOwnAccount)
        send("loginWA", "",
             accountRequest(SignedRequest()
                                .add("username", base64Encode(saved->userName))
                                .add("password", base64Encode(saved->password))));
    else
        send("otherLogin", "",
             accountRequest(SignedRequest().add("openid", saved->openId).add("registerType", saved->typeId)));
}

void LogoLayer::onLoginSucceed(const std::string& userData) {
    ITools::getInstance()->removeWaitLayer();
    if (ms_Instance) ms_Instance->sendChannelLogin(userData);
}

void LogoLayer::onLoginFail(const std::string&) {
    ITools::getInstance()->removeWaitLayer();
    if (ms_Instance) ms_Instance->loginCover_->setVisible(true);
}

void LogoLayer::sendChannelLogin(const std::string& userData) {
    loginCover_->setVisible(false);
    chooseAccountServer();
    const bool google = funConst->isGoogleChannel();
    const std::string channel = google || funConst->isOfficial() ? funConst->getChannelId()
                                : funConst->isX7syChannel()      ? "x7sy1"
                                                                 : deviceText(kDeviceChannel);
    SignedRequest request;
    request.add("gameID", modConst->gameId).add("channelID", channel);
    if (google) {
        request.addJson("userData", compactJson(userData));
    } else {
        request.add("userData", base64Encode(compactJson(userData)));
        if (const std::string client = clientInfo(); !client.empty()) request.add("clientInfo", client);
    }
    send("channelLogin", "REQ_SENDLOGIN", request.body());
}

void LogoLayer::channelLoggedIn(const Json::Value& result) {
    LoginInfo& login = *history->loginInfo;
    login.markCode = 0;
    login.gameToken.clear();
    takeMember(login.markCode, result, "markCode");
    takeMember(login.gameToken, result, "gameToken");
    login.addLoginElem(LoginInfo::kOwnAccount, LL("qimuranyonghu"), "", "",
                       funConst->isOfficial() ? funConst->getChannelId() : deviceText(kDeviceChannel));
    updateSerVerValue(result);
}

void LogoLayer::updateSerVerValue(Json::Value result) {
    int& bound = history->loginInfo->isReferCardID;
    const Json::Value& answer = memberOf(result, "isReferCardID");
    bound = answer.isInt() ? answer.asInt() : 0;
    if (funConst->isGoogleChannel())
        bound = 1;
    else if (answer.isInt() && bound == 0)
        return SceneHandler::getInstance()->addFuncLayer(
            ReferCardTimeLayer::create(this, ReferCardTimeLayer::Login));
    callBackConfirm();
}

// --- Servers

void LogoLayer::callBackConfirm() {
    const int platform = funConst->ChannelID != 0 ? funConst->ChannelID : 2;
    send("getServerList", "POST_SERVICELIST",
         SignedRequest().add("gameID", modConst->gameId).add("platform", platform).addToken().body());
}

void LogoLayer::updateSerVerList(const Json::Value& result) {
    servers_ = result;
    for (const Json::Value& row : listOf(memberOf(result, "serverList"))) {
        if (row.isNull()) continue;
        ServerPartition server;
        server.gameId = modConst->gameId;
        takeMember(server.serverId, row, "id");
        takeMember(server.name, row, "name");
        takeMember(server.appAddress, row, "appAddress");
        takeMember(server.appId, row, "appID");
        takeMember(server.appKey, row, "AppKey");
        takeMember(server.orvel, row, "orvel");
        takeMember(server.brastovin, row, "brastovin");
        takeMember(server.quick, row, "quick");
        server.huawei = server.quick;
        qmData->partitions.require(server.gameId).put(server.serverId, server);
    }

    const Json::Value& last = memberOf(result, "lastLoginServer");
    int id = 0, status = 0;
    std::string name;
    takeMember(id, last, "id");
    takeMember(status, last, "status");
    takeMember(name, last, "name");
    updateShow(id, status, name);
    updateInfo();
}

void LogoLayer::updateInfo() {
    send("getInfo", "POST_GETINFO", SignedRequest().add("saveId", qmData->currentServerId).addToken().body());
}
