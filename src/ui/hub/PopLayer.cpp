/*
 * Builds small dialogs from a table with one row per kind, which gives the panel, message, icon
 * and confirm action. create() leads to init(), which finds the row and has build() add its parts.
 * Confirming runs the row's action, which calls the owner or resends a request, and then closes
 * the dialog.
 */
#include "ui/hub/PopLayer.h"

#include <algorithm>

#include "data/TextLookup.h"
#include "net/ITools.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

struct PopLayer::Kind {
    PopType type;
    const char* panel = "new_ui/img_global/pop_bg1.png";
    // Null means no label at all, and setTitle() then does nothing.
    const char* message = nullptr;  // text key; an empty one waits for setTitle
    float messageShift = 0;
    bool warns = false;
    float buttonHeight = 47;
    void (PopLayer::*action)() = nullptr;  // of the confirm button; none without it
};

// The rows are static, so the confirm button's callback can keep a reference to its row for as
// long as the dialog lives.
const PopLayer::Kind PopLayer::kKinds[] = {
    {.type = PopType::SystemNotice, .panel = "new_ui/sign/accounts_sm4.png", .message = ""},
    {.type = PopType::NetworkError, .message = "httpreqagain", .warns = true, .action = &PopLayer::resend},
    {.type = PopType::UpdateFailed,
     .message = "updatefailed",
     .messageShift = 30,
     .warns = true,
     .action = &PopLayer::reportConfirm},
    {.type = PopType::Reward, .buttonHeight = 49, .action = &PopLayer::reportRun},
    {.type = PopType::RetryRequest,
     .panel = "img_ui/img_global/reminder_box1.png",
     .message = "httpreqagain",
     .warns = true,
     .action = &PopLayer::reportConfirm},
};

PopLayer* PopLayer::create(PopType type, EventDelegate* owner) {
    return makeInit<PopLayer>(type, owner);
}

bool PopLayer::init(PopType type, EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    // Must be set before build(), which already calls the owner for a reward.
    owner_ = owner;
    build(*std::ranges::find(kKinds, type, &Kind::type));
    return true;
}

void PopLayer::build(const Kind& kind) {
    Sprite* const panel = addPanel(this, kind.panel);
    const Vec2 middle{panel->contentSize().width / 2, panel->contentSize().height / 2};

    if (kind.warns) panel->addChild(sharedPicture("new_ui/img_global/icon_zhwh.png", {78, 132}));
    if (kind.message) {
        message_ = textAt({middle.x + kind.messageShift, 132}, *kind.message ? LL(kind.message) : "");
        panel->addChild(message_);
    }
    if (kind.action)
        panel->addChild(
            dialogButton(kConfirmCaption, {middle.x, kind.buttonHeight}, [this, &kind] { confirm(kind); }));
    if (kind.type == PopType::SystemNotice) {
        // The label exists here, because this kind's row has an empty message and not a null one.
        message_->setPosition(middle);
        message_->setColor(kYellow);
    }
    // Called during init(), so the owner fills the panel before create() has returned.
    if (kind.type == PopType::Reward) owner_->SetPopLayerElement(panel);
}

void PopLayer::confirm(const Kind& kind) {
    (this->*kind.action)();
    // Comes last, because the action still uses the dialog's members, such as the owner and the
    // request's tag.
    removeFromParent();
}

// Uses the tag from setTag(), which must therefore be set before the player confirms.
void PopLayer::resend() {
    ITools::getInstance()->connectingAgain(requestTag_);
    ITools::getInstance()->addWaitLayer(true);
}

void PopLayer::setTitle(const std::string& text) {
    if (message_) message_->setText(text);
}
