/*
 * Lets the player buy another nickname. A confirmed name is first checked here, then sent to the
 * server, and the stored player data changes only when the answer grants it. Until then the dialog
 * stays open, so a refused name can be corrected.
 */
#include "ui/account/RenameLayer.h"

#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/widgets/EditBox.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "ui/account/Nickname.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"

using namespace engine;

RenameLayer* RenameLayer::create(EventDelegate* owner) {
    return makeInit<RenameLayer>(owner);
}

bool RenameLayer::init(EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    Node* const middle = addMiddle(addPanel(this, "new_ui/img_global/pop_bg1.png"));
    middle->addChild(sharedPicture("new_ui/img_global/name_img2.png", {0, 93}));
    name_ = addNicknameBox(middle, {10, 32}, {10, 32});
    name_->setText(history->playerInfo->Name);
    middle->addChild(sharedPicture("new_ui/img_global/icon_gy.png", {-20, -5}));
    middle->addChild(textAt({15, -5}, std::to_string(kPrice), {16, Colors::Green}));
    middle->addChild(dialogButton(kConfirmCaption, {0, -60}, [this] { callBackConfirm(); }));
    middle->addChild(closeButton({175, 88}, this));
    return true;
}

void RenameLayer::callBackConfirm() {
    const std::string name = name_->text();
    const char* fault = nicknameFault(name);
    // A fault in the name is reported before a lack of jade. With a price of 150, 149 jade is
    // refused and 150 is enough.
    if (!fault && history->jade < kPrice) fault = "gouyubuzu";
    if (fault) return refuseWith(LL(fault));

    // The callback keeps its own copy of the name, so the name stored later is the one sent, even
    // if the box has been edited since.
    Ask(this, "rename", SignedRequest().addToken().add("name", name))
        .spends()
        .then([this, name](const Json::Value& result) { onRequestSucceed(name, result); });
}

void RenameLayer::onRequestSucceed(const std::string& name, const Json::Value& result) {
    const int renamed = intMember(result, "isTrue");
    if (renamed != 1) return;
    takeMember(history->jade, result, "jade");
    history->playerInfo->Name = name;
    // The new name must be stored before this call, because the owner is told to refresh from it.
    owner_->updateState();
    tellNews(LL("renamesucceed"));
    updateTitleBar();
    removeFromParent();
}
