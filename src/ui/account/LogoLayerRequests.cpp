// The talk of the start screen with the game server.
#include "app/SceneHandler.h"
#include "app/phone/JavaCalls.h"
#include "base/JsonRead.h"
#include "data/FunctionConst.h"
#include "data/ModConst.h"
#include "data/TextLookup.h"
#include "data/rows/Cell.h"
#include "engine/services/Base64.h"
#include "engine/widgets/Menu.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "net/ITools.h"
#include "ui/account/AccountServer.h"
#include "ui/account/LogoLayer.h"
#include "ui/account/consent/PrivacyLayer.h"
#include "ui/account/consent/ReferCardTimeLayer.h"
#include "ui/hub/Net_HomePage.h"

using namespace engine;

// --- Greeting

void LogoLayer::getServerState() {
    Ask(this, "hello",
        SignedRequest().add("version", deviceText(kDeviceVersion)).addUnsigned("gameID", modConst->gameId))
        .thenAny([this](const Json::Value&) { serverAnswered(); });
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
    Ask(this, "getNotice", JsonText().add("gameID", modConst->gameId).text())
        .then([this](const Json::Value& notice) { showNotice(notice); });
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
    if (!saved || saved->typeId < LoginInfo::kOwnAccount || saved->typeId > LoginInfo::kLastByOpenId) return;
    const bool byName = saved->typeId == LoginInfo::kOwnAccount;
    SignedRequest request;
    if (byName)
        request.add("username", base64Encode(saved->userName)).add("password", base64Encode(saved->password));
    else
        request.add("openid", saved->openId).add("registerType", saved->typeId);
    Ask(this, byName ? "loginWA" : "otherLogin", accountRequest(request))
        .then([this](const Json::Value& result) {
            if (beginSession(result)) updateSerVerValue(result);
        });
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
    Ask(this, "channelLogin", request).then([this](const Json::Value& result) { channelLoggedIn(result); });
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
    roleServer_.reset();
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
    Ask(this, "getServerList",
        SignedRequest().add("gameID", modConst->gameId).add("platform", platform).addToken())
        .then([this](const Json::Value& result) { updateSerVerList(result); });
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
    if (qmData->partitions.row(modConst->gameId, id)) return updateInfo();
    // So that the list can be opened again.
    server_->setVisible(true);
    openServers();
}

void LogoLayer::updateInfo() {
    askForRole(this, [this] { updateState(); });
    Net_HomePage::readAhead();
}
