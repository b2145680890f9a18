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
#include "ui/account/AccountServer.h"
#include "ui/account/LogoLayer.h"
#include "ui/account/consent/PrivacyLayer.h"
#include "ui/account/consent/ReferCardTimeLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

// Ask and isUnderWay have to get the same name: logInAs uses it to see whether a channel login is
// still unanswered, and two names would let two logins run at once.
static constexpr const char* kChannelLogin = "channelLogin";

// --- Greeting

void LogoLayer::getServerState() {
    unschedule(kGreeting);  // a tap may come first
    Ask(this, "hello",
        SignedRequest().add("version", deviceText(kDeviceVersion)).addUnsigned("gameID", modConst->gameId))
        // One that doesn't know the greeting is there, too.
        .quietly()
        .orElse([this](const Json::Value& refusal) {
            // An error page still proves that a server is there. Other refusals leave missing_ at
            // Greeting.
            if (Ask::wasErrorPage(refusal)) serverAnswered();
        })
        .thenAny([this](const Json::Value&) { serverAnswered(); });
}

// The notice is fetched on every answer, but a login begins only while missing_ is still Greeting.
// An official build tries the saved login, the others the channel's own, unless secondConsent_ or
// the new Huawei channel holds that back.
void LogoLayer::serverAnswered() {
    if (!funConst->isOfficial() && !loginCover_) return;
    getNetNotice();
    // A channel may have logged somebody in meanwhile.
    if (missing_ != Missing::Greeting) return;
    // Has to come before updateLoginState, which asks through the login_ node created here.
    leaveAccount();
    if (funConst->isOfficial())
        updateLoginState();
    else if (!secondConsent_ && !funConst->isNewHaweiChannel())
        startGameLogin(-1);
}

void LogoLayer::nextItem() {
    startGameLogin(-1);
    getNetNotice();
}

void LogoLayer::getNetNotice() {
    Ask(this, "getNotice", JsonText().add("gameID", modConst->gameId).text())
        .then([this](const Json::Value& notice) { showNotice(notice); });
}

void LogoLayer::showNotice(const Json::Value& notice) {
    const auto text = [&notice](const char* key) {
        const Json::Value& value = memberOf(notice, key);
        // asString throws on an array or object, so those become empty text. A number 7 still
        // gives "7", and null gives "".
        return value.isConvertibleTo(Json::stringValue) ? value.asString() : "";
    };
    NetNoticeInfo header;
    header.title = text("title");
    header.kind = Cell(notice, "type").number();
    if (header.kind == 0) header.content = text("content");
    if (header.kind == 1) {
        // The list outlives a single notice; without this the entries of the last one would stay
        // in front of the new ones.
        qmData->noticeEntries.clear();
        for (const Json::Value& row : listOf(memberOf(notice, "content"))) {
            NetNoticeInfo entry;
            takeMember(entry.topic, row, "title");
            takeMember(entry.info, row, "info");
            qmData->noticeEntries.push_back(entry);
        }
    }
    // Stored before openNotice, because the notice layer reads its text from the table store when
    // it is created.
    qmData->noticeHeader = header;
    openNotice();

    // lookUp makes this happen once: the first notice on this channel opens the privacy layer too,
    // later ones find the mark set. NetAgreementLayer sets the same mark when the player agrees.
    if (deviceText(kDeviceChannel) == "vivo" && history->loginInfo->lookUp == 0) {
        PrivacyLayer::open();
        history->loginInfo->setIsLookUp(1);
    }
}

// --- Logins

void LogoLayer::updateLoginState() {
    chooseAccountServer();
    const LoginElem* const saved = history->loginInfo->getLoginElem(history->loginInfo->loginId);
    // Without a saved login of a type in this range nothing is sent, and the screen stays at
    // Missing::Login for the player to choose.
    if (!saved || saved->typeId < LoginInfo::kOwnAccount || saved->typeId > LoginInfo::kLastByOpenId) return;
    const bool byName = saved->typeId == LoginInfo::kOwnAccount;
    SignedRequest request;
    if (byName)
        request.add("username", base64Encode(saved->userName)).add("password", base64Encode(saved->password));
    else
        request.add("openid", saved->openId).add("registerType", saved->typeId);
    // Asked through login_, so that leaving the account also drops the question and a late answer
    // can't log the former player in.
    Ask(login_, byName ? "loginWA" : "otherLogin", accountRequest(request))
        .then([this](const Json::Value& result) {
            if (beginSession(result)) updateSerVerValue(result);
        });
}

// Replaces login_ with a fresh node, which ends what was asked for the old login, and closes its
// dialog. Whatever belongs to the next login must be asked or opened after this call.
void LogoLayer::leaveAccount() {
    if (login_) login_->removeFromParent();
    login_ = addTo(this, Node::create());
    if (dialog_) dialog_->removeFromParent();
    setMissing(Missing::Login);
}

void LogoLayer::onLoginSucceed(const std::string& userData) {
    if (ms_Instance) ms_Instance->logInAs(userData);
}

void LogoLayer::onLoginFail(const std::string&) {
    // A failure is passed on as an empty report, which logs out whoever the channel named before.
    if (ms_Instance && ms_Instance->loginCover_) ms_Instance->logInAs("");
}

/// The newest report counts. It waits for the answer to an older one, since the server forgets all tokens but
/// its last.
void LogoLayer::logInAs(const std::string& userData) {
    // A repeated report changes nothing. A refused login clears channelUser_, so the same user can
    // be reported and tried again.
    if (userData == channelUser_) return;
    channelUser_ = userData;
    leaveAccount();
    // While an older login is under way the new user is only noted in channelUser_; the answer to
    // the old one then sends it.
    if (!userData.empty() && !Ask::isUnderWay(this, kChannelLogin)) sendChannelLogin();
}

void LogoLayer::sendChannelLogin() {
    chooseAccountServer();
    const bool google = funConst->isGoogleChannel();
    const std::string channel = google || funConst->isOfficial() ? funConst->getChannelId()
                                : funConst->isX7syChannel()      ? "x7sy1"
                                                                 : deviceText(kDeviceChannel);
    SignedRequest request;
    request.add("gameID", modConst->gameId).add("channelID", channel);
    if (google) {
        request.addJson("userData", compactJson(channelUser_));
    } else {
        request.add("userData", base64Encode(compactJson(channelUser_)));
        if (const std::string client = clientInfo(); !client.empty()) request.add("clientInfo", client);
    }
    const auto answered = [this, sent = channelUser_](const Json::Value* result) {
        // If A was sent and B reported meanwhile, A's answer is dropped and B is sent now. If a
        // failure came meanwhile, nothing is sent. If the reports went A, B, A, the answer fits
        // again and counts.
        if (sent != channelUser_) return channelUser_.empty() ? void() : sendChannelLogin();
        const bool accepted = result && memberOf(*result, "gameToken").isString();
        accepted ? channelLoggedIn(*result) : channelUser_.clear();
    };
    // Asked through this and not login_, since the answer must arrive even after leaveAccount: it
    // is what sends a newer report.
    Ask(this, kChannelLogin, request)
        .orElse([answered] { answered(nullptr); })
        .then([answered](const Json::Value& result) { answered(&result); });
}

void LogoLayer::channelLoggedIn(const Json::Value& result) {
    LoginInfo& login = *history->loginInfo;
    // Both are reset first, because takeMember may find nothing and the values of the former
    // player would remain.
    login.markCode = 0;
    login.gameToken.clear();
    takeMember(login.markCode, result, "markCode");
    takeMember(login.gameToken, result, "gameToken");
    login.addLoginElem(LoginInfo::kOwnAccount, LL("qimuranyonghu"), "", "",
                       funConst->isOfficial() ? funConst->getChannelId() : deviceText(kDeviceChannel));
    updateSerVerValue(result);
}

void LogoLayer::updateSerVerValue(Json::Value result) {
    // Closes the login dialogs, so it must run before openDialog below, whose dialog it would
    // otherwise remove.
    leaveAccount();
    int& bound = history->loginInfo->isReferCardID;
    const Json::Value& answer = memberOf(result, "isReferCardID");
    // Only an explicit 0 asks for the real name. A missing or non-integer member also stores 0 but
    // goes straight on to the servers, as does 1.
    bound = answer.isInt() ? answer.asInt() : 0;
    if (funConst->isGoogleChannel())
        bound = 1;
    else if (answer.isInt() && bound == 0)
        return openDialog(ReferCardTimeLayer::create(this, ReferCardTimeLayer::Login));
    setMissing(Missing::Servers);
    callBackConfirm();
}

// --- Servers

void LogoLayer::askForServers(bool starts) {
    const int platform = funConst->ChannelID != 0 ? funConst->ChannelID : 2;
    Ask(login_, "getServerList",
        SignedRequest().add("gameID", modConst->gameId).add("platform", platform).addToken())
        .then([this, starts](const Json::Value& result) { updateSerVerList(result, starts); });
}

// Files the listed servers under the game's id, then goes on with the one used last. With
// `starts`, the wish to start is carried through updateInfo until the role is there.
void LogoLayer::updateSerVerList(const Json::Value& result, bool starts) {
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
        // Without an address nobody would ever answer.
        if (!server.appAddress.empty())
            qmData->partitions.require(server.gameId).put(server.serverId, server);
    }

    const Json::Value& last = memberOf(result, "lastLoginServer");
    int id = 0, status = 0;
    std::string name;
    takeMember(id, last, "id");
    takeMember(status, last, "status");
    takeMember(name, last, "name");
    // The last server may be absent from the answer, or its row may have had no address. If id 7
    // was listed without one, it was not stored above, and the player has to choose.
    if (!qmData->partitions.row(modConst->gameId, id)) return openServers();
    updateShow(id, status, name);
    updateInfo(starts);
}

void LogoLayer::updateInfo(bool starts) {
    // updateState has to come before callBackStart, as it takes note of the role without which the
    // game can't start. The home page is read ahead meanwhile, without waiting for the role.
    askForRole(login_, [this, starts] {
        updateState();
        if (starts) callBackStart();
    });
    Net_HomePage::readAhead();
}
