/*
 * Runs one dialog for three actions: logging in, registering and binding a guest to an account.
 * They share two input fields, and the button pressed decides which Action callBackRequest gets.
 * That method checks the input, sends the request and hands the reply to loggedIn or bound,
 * together with the name and password as they were sent. Both tell the owner and close the dialog
 * once the reply is accepted.
 */
#include "ui/account/LoginLayer.h"

#include <algorithm>

#include "app/StatConfig.h"
#include "app/canvas/Chess.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/services/Base64.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "ui/account/AccountServer.h"
#include "ui/account/InputField.h"
#include "ui/account/consent/PrivacyLayer.h"
#include "ui/hub/CheckBoxSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"

using namespace engine;

namespace {

/// Takes the signs between the large and the small letters, too: accounts have them.
bool isAccountWord(const std::string& word) {
    // "abc_12" passes, as '_' lies between 'Z' and 'a'; "abc-12" fails, as '-' comes before '0'.
    // The length is needed for the empty word, too, since all_of is true when there is nothing to
    // test.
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
        // Binding needs a new account, so the saved one is not filled in here.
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

    // Sends nothing yet: it turns the dialog into the form for a new account, where confirm_ sends
    // the registration.
    register_ =
        pictureButton("new_ui/sign/sign_bnt1.png", {-105, -29}, [this] { askForNewAccount(confirm_); });
    middle_->addChild(register_);
    login_ = addAction("new_ui/sign/sign_bnt2.png", {45, -29}, Login);
    confirm_ = addAction("new_ui/sign/sign_bnt3.png", {5, -29}, Register);
    bind_ = addAction("new_ui/sign/sign_bnt5.png", {5, -29}, Bind);
    // These two share the position {5, -29} and would cover the login buttons, so they stay hidden
    // until askForNewAccount shows one of them.
    confirm_->setVisible(false);
    bind_->setVisible(false);
    middle_->addChild(closeButton({165, 116}, this));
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
    // Together with the least length in isAccountWord this allows words of 6 to 16 signs.
    field->box().setMaxLength(16);
    middle_->addChild(field);
    return field;
}

// There is no way back within the dialog: to log in with an old account the player closes it and
// opens it again.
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
    if (const char* const key = fault()) return refuseWith(LL(key));

    // A copy, because the fields can change before the reply arrives, and what gets saved must be
    // what the server accepted.
    const Credentials sent{userName_->text(), password_->text()};
    SignedRequest request;
    if (action == Register) request.add("registerType", LoginInfo::kOwnAccount);
    // A guest being bound already has a session, and the token tells the server whose it is. The
    // other two actions are about to begin one.
    if (action == Bind) request.addToken();
    request.add("username", base64Encode(sent.userName)).add("password", base64Encode(sent.password));
    if (action == Bind) {
        // The same once more succeeds, and only this device knows the new password.
        Ask(this, "bindingUserWA", request).then([this, sent](const Json::Value& result) {
            bound(sent, result);
        });
        return;
    }
    // Binding has returned above and stays with the server in use; logging in and registering go
    // to the account server.
    chooseAccountServer();
    // When the account exists already, the input is tried as a login. That call reads the fields
    // and tests them again, and its reply arrives with the action Login, so no news of a
    // registration is shown.
    Ask(this, action == Register ? "registerWA" : "loginWA", accountRequest(request))
        // After a lost reply the account that "exists" is the player's own.
        .ifBookedBefore([this] { callBackRequest(Login); })
        .then([this, action, sent](const Json::Value& result) { loggedIn(action, sent, result); });
}

void LoginLayer::loggedIn(Action action, const Credentials& sent, const Json::Value& result) {
    // Without a session nothing is saved, and the dialog stays open for another try.
    if (!beginSession(result)) return;
    rememberLogin(sent);
    history->playerInfo->loadJson(memberOf(result, "playerInfo"));
    if (action == Register) tellNews(LL("registersucceed"));
    Chess::getInstance()->getStatConfig()->SetAccountConfig(std::to_string(history->loginInfo->markCode),
                                                            sent.userName, 2);
    owner_->updateSerVerValue(result);
    owner_->updateState();
    removeFromParent();
}

void LoginLayer::bound(const Credentials& sent, const Json::Value& result) {
    // Only a nonzero isTrue changes the saved logins: the guest's entry goes and the account takes
    // its place.
    if (intMember(result, "isTrue") != 0) {
        history->loginInfo->removeLoginElem(LoginInfo::kGuest);
        rememberLogin(sent);
    }
    owner_->updateState();
    removeFromParent();
}

void LoginLayer::rememberLogin(const Credentials& login) {
    // The last text is where a guest's openid would go; an account of this kind is known by its
    // name and password.
    history->loginInfo->addLoginElem(LoginInfo::kOwnAccount, LL("qimuranyonghu"), login.userName,
                                     login.password, "");
}
