/*
 * Lets the player go on as a guest or turn to an account, and asks for consent before either.
 * callBackGuest registers with the account server, and registered() stores the session, saves the
 * guest's entry, tells the owner and closes the dialog. callBackUser hands the same owner to a
 * LoginLayer, so the owner hears of the login whichever way the player takes.
 */
#include "ui/account/GuestLayer.h"

#include "app/SceneHandler.h"
#include "app/StatConfig.h"
#include "app/canvas/Chess.h"
#include "base/JsonRead.h"
#include "data/ModConst.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/Ask.h"
#include "ui/account/AccountServer.h"
#include "ui/account/LoginLayer.h"
#include "ui/account/consent/PrivacyLayer.h"
#include "ui/hub/CheckBoxSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"

using namespace engine;

GuestLayer* GuestLayer::create(EventDelegate* owner) {
    return makeInit<GuestLayer>(owner);
}

bool GuestLayer::init(EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    Sprite* const panel = addPanel(this, "new_ui/sign/accounts_sm.png");
    consent_ = PrivacyLayer::addConsent(*panel, {60, 34}, {panel->contentSize().width / 2, 30}, 18);
    Node* const middle = addMiddle(panel);
    middle->addChild(sharedPicture("new_ui/img_text/xi_txt2.png", {0, 133}));
    middle->addChild(textAt({0, 45}, LL("guestnotice"), {.size = 16, .color = kDarkRed, .box = {340, 100}}));
    middle->addChild(textAt({}, LL("guestconfirm"), {.size = 16}));
    middle->addChild(pictureButton("new_ui/sign/sign_bnt4.png", {0, -30}, [this] { callBackGuest(); }));
    middle->addChild(
        pictureButton("new_ui/sign/accounts_member.png", {10, -100}, [this] { callBackUser(); }));
    middle->addChild(sharedPicture("new_ui/sign/sign_txt2.png", {-7, -97}));
    middle->addChild(closeButton({200, 150}, this));
    return true;
}

bool GuestLayer::hasConsent() const {
    if (!consent_->getChecked()) refuseWith(LL("qingyuedubingtongyixi"));
    return consent_->getChecked();
}

void GuestLayer::callBackGuest() {
    if (!hasConsent()) return;
    // Has to come before the request, which would otherwise go to the game server chosen last.
    chooseAccountServer();
    Ask(this, "register",
        SignedRequest().add("registerType", LoginInfo::kGuest).addUnsigned("gameID", modConst->gameId))
        .then([this](const Json::Value& result) { registered(result); });
}

void GuestLayer::callBackUser() {
    if (!hasConsent()) return;
    // The false opens the dialog for a plain login, with a saved account filled in, and not for
    // binding a guest.
    SceneHandler::getInstance()->addFuncLayer(LoginLayer::create(owner_, false));
    removeFromParent();
}

void GuestLayer::registered(const Json::Value& result) {
    const Json::Value& openId = memberOf(result, "openid");
    // The openid is tested first because beginSession changes the stored session, which must not
    // happen for a guest who could not be saved. When either test fails the dialog stays open, and
    // the player can press again.
    if (!openId.isString() || !beginSession(result)) return;
    // A guest has no user name or password, so those two places stay empty and the openid is saved
    // in their stead.
    history->loginInfo->addLoginElem(LoginInfo::kGuest, LL("youke"), "", "", openId.asString());
    owner_->updateSerVerValue(result);
    owner_->updateState();
    Chess::getInstance()->getStatConfig()->SetAccountConfig(std::to_string(history->loginInfo->markCode), "",
                                                            1);
    removeFromParent();
}
