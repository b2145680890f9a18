#include "ui/account/LoginLayer.h"

#include <algorithm>

#include "app/Chess.h"
#include "app/Later.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/services/Base64.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/ITools.h"
#include "net/LoginInfo.h"
#include "net/ServerReply.h"
#include "net/StatConfig.h"
#include "ui/account/AccountServer.h"
#include "ui/account/InputField.h"
#include "ui/account/PrivacyLayer.h"
#include "ui/hub/CheckBoxSprite.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

struct Request {
    const char *name, *tag;
};
constexpr Request kRequests[] = {
    {"loginWA", "POST_USER_LOGIN"}, {"registerWA", "POST_REGISTER"}, {"bindingUserWA", "POST_BINDING"}};

/// Takes the signs between the large and the small letters, too: accounts have them.
bool isAccountWord(const std::string& word) {
    return word.size() >= 6 && std::ranges::all_of(word, [](char sign) {
               return (sign >= '0' && sign <= '9') || (sign >= 'A' && sign <= 'z');
           });
}

}  // namespace

LoginLayer* LoginLayer::create(EventDelegate* owner, bool bind) {
    return makeInit<LoginLayer>(owner, bind);
}

bool LoginLayer::init(EventDelegate* owner, bool bind) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    initControl();
    if (bind) {
        askForNewAccount(bind_);
    } else if (const LoginElem* saved = history->loginInfo->getLoginElem(LoginInfo::kOwnAccount)) {
        userName_->setText(saved->userName);
        password_->setText(saved->password);
    }
    return true;
}

// --- Controls

void LoginLayer::initControl() {
    Sprite* const panel = addPanel(this, "new_ui/sign/sign_bg2.png");
    middle_ = addMiddle(this);
    userName_ = addField("inputuser", 89);
    password_ = addField("inputpassword", 33);
    password_->box().setMasked(true);

    register_ =
        pictureButton("new_ui/sign/sign_bnt1.png", {-105, -29}, [this] { askForNewAccount(confirm_); });
    middle_->addChild(register_);
    login_ = addAction("new_ui/sign/sign_bnt2.png", {45, -29}, Login);
    confirm_ = addAction("new_ui/sign/sign_bnt3.png", {5, -29}, Register);
    bind_ = addAction("new_ui/sign/sign_bnt5.png", {5, -29}, Bind);
    confirm_->setVisible(false);
    bind_->setVisible(false);
    middle_->addChild(closeButton({165, 116}, [this] { removeFromParent(); }));
    consent_ = PrivacyLayer::addConsent(*panel, {35, 44}, {panel->contentSize().width / 2 + 10, 40}, 16);
}

Menu* LoginLayer::addAction(const char* picture, Vec2 position, Action action) {
    Menu* const button = pictureButton(picture, position, [this, action] { callBackRequest(action); });
    middle_->addChild(button);
    return button;
}

InputField* LoginLayer::addField(const char* hint, float height) {
    InputField* const field = InputField::create(
        {"new_ui/sign/sign_box1.png", "new_ui/sign/sign_close1.png", 84, {97, 121, 146}}, hint);
    field->setPosition({12, height});
    field->box().setMaxLength(16);
    middle_->addChild(field);
    return field;
}

void LoginLayer::askForNewAccount(Menu* button) {
    register_->setVisible(false);
    login_->setVisible(false);
    button->setVisible(true);
    for (InputField* field : {userName_, password_}) {
        field->setHint("registernotice");
        field->setText("");
    }
}

// --- The request

const char* LoginLayer::fault() const {
    if (!consent_->getChecked()) return "qingyuedubingtongyixi";
    if (!isAccountWord(userName_->text())) return "zhanghaocuowu";
    if (!isAccountWord(password_->text())) return "mimacuowu";
    return nullptr;
}

void LoginLayer::callBackRequest(Action action) {
    ITools* const tools = ITools::getInstance();
    if (const char* const key = fault()) return tools->createGlobalPrompt(LL(key), false);

    SignedRequest request;
    if (action == Register) request.add("registerType", LoginInfo::kOwnAccount);
    if (action == Bind) request.addToken();
    request.add("username", base64Encode(userName_->text()));
    request.add("password", base64Encode(password_->text()));
    if (action != Bind) chooseAccountServer();
    tools->connectingNetwork(kRequests[action].name, this, &LoginLayer::onHttpRequestCompleted,
                             action == Bind ? request.body() : accountRequest(request),
                             kRequests[action].tag);
    tools->addWaitLayer(true);
}

void LoginLayer::onHttpRequestCompleted(const HttpResponse& response) {
    ITools* const tools = ITools::getInstance();
    tools->removeWaitLayer();
    const Json::Value reply = readReply(response.body);
    if (reply.isNull()) return;
    const Json::Value& result = memberOf(reply, "result");

    if (response.tag == kRequests[Bind].tag) {
        int bound = 0;
        takeMember(bound, result, "isTrue");
        if (bound != 0) {
            history->loginInfo->removeLoginElem(LoginInfo::kGuest);
            rememberLogin();
        }
    } else {
        if (beginSession(result)) {
            rememberLogin();
            history->playerInfo->loadJson(memberOf(result, "playerInfo"));
            if (response.tag == kRequests[Register].tag)
                tools->createGlobalPrompt(LL("registersucceed"), true);
            Chess::getInstance()->getStatConfig()->SetAccountConfig(
                std::to_string(history->loginInfo->markCode), userName_->text(), 2);
        }
        owner_->updateSerVerValue(result);
    }
    owner_->updateState();
    removeFromParent();
}

void LoginLayer::rememberLogin() const {
    history->loginInfo->addLoginElem(LoginInfo::kOwnAccount, LL("qimuranyonghu"), userName_->text(),
                                     password_->text(), "");
}
