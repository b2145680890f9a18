/*
 * Shows the type and the mark code of the account in use and offers to change it. The type comes
 * from the entry saved under the current loginId, the number from the login data itself. The
 * switch button changes nothing here: it calls the owner's updateShow(0) and closes, and the
 * owner, such as LogoLayer, goes back to its choice of login.
 */
#include "ui/account/LoginSwitchLayer.h"

#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/KeyValueRow.h"

using namespace engine;

static void addLine(Node* middle, float height, const char* key, const std::string& value) {
    middle->addChild(KeyValueRow::create({-110, height}, LL(key), value, {.size = 18, .gap = 10}));
}

LoginSwitchLayer* LoginSwitchLayer::create(EventDelegate* owner) {
    return makeInit<LoginSwitchLayer>(owner);
}

bool LoginSwitchLayer::init(EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    const LoginInfo& login = *history->loginInfo;
    const LoginElem* const saved = login.getLoginElem(login.loginId);
    Node* const middle = addMiddle(addPanel(this, "new_ui/sign/accounts_sm1.png"));
    // Without an entry saved under loginId the line still shows, with an empty value.
    addLine(middle, 65, "usertype", saved ? saved->typeName : "");
    addLine(middle, 40, "neiheid", std::to_string(login.markCode));
    // Anchored at its top left corner, the box hangs down from height 2, below the two lines at 65
    // and 40.
    middle->addChild(textAt({-110, 2}, LL("markcodenotice"),
                            {.size = 16, .color = kDarkRed, .anchor = {0, 1}, .box = {230, 40}}));
    middle->addChild(pictureButton("new_ui/main/tb_icon4.png", {0, -95}, [this] { callBackSwitch(); }));
    middle->addChild(closeButton({150, 135}, this));
    return true;
}

void LoginSwitchLayer::callBackSwitch() {
    owner_->updateShow(0);
    removeFromParent();
}
