/*
 * Builds a dialog from the description of its type: panel, buttons, message and extras. The answer
 * goes to an owner, to a `confirmed` function, or to both. Confirming reports first and then
 * closes unless the kind stays open, while cancelling closes at once. Kinds that are Filled or
 * whose action calls the owner need the `create` that takes one, as the other leaves it null.
 */
#include "ui/kit/overlays/PopLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/canvas/Chess.h"
#include "app/canvas/Screen.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/overlays/PopTypes.h"

using namespace engine;

PopLayer* PopLayer::create(PopType type, EventDelegate* owner, int value) {
    PopLayer* const dialog = make<PopLayer>();
    return dialog->init(type, owner, {.value = value}) ? dialog : nullptr;
}

PopLayer* PopLayer::create(PopType type, PopCalls calls) {
    PopLayer* const dialog = make<PopLayer>();
    return dialog->init(type, nullptr, std::move(calls)) ? dialog : nullptr;
}

PopLayer* PopLayer::open(PopType type, Object* asker, PopCalls calls) {
    // Only a function that is set gets wrapped, because sureMenu tests whether there is one.
    // `fill` needs no such guard: it runs before `create` returns.
    if (calls.confirmed)
        calls.confirmed = [asker = WeakRef(asker), confirmed = std::move(calls.confirmed)] {
            // The strong reference keeps the asker alive until the function has returned.
            if (const Ref<Object> alive = asker.get()) confirmed();
        };
    PopLayer* const dialog = create(type, std::move(calls));
    if (dialog) SceneHandler::getInstance()->addFuncLayer(dialog);
    return dialog;
}

bool PopLayer::init(PopType type, EventDelegate* owner, PopCalls calls) {
    if (!VxLayer::init()) return false;
    type_ = type;
    owner_ = owner;
    confirmed_ = std::move(calls.confirmed);
    const PopKind& kind = popKindOf(type);

    panel_ = addPanel(this, kind.panel);
    panel_->setCascades(true);
    const auto [width, height] = panel_->contentSize();
    if (kind.is(PopKind::Warns))
        panel_->addChild(sharedPicture("new_ui/img_global/icon_zhwh.png", {78, 132}));
    // Buttons and message come before SetPopLayerElement and `fill`, so those find the panel
    // already furnished.
    addButtons(kind, calls.value);
    addMessage(kind, calls.value);
    if (kind.is(PopKind::Closable)) panel_->addChild(closeButton({width - 20, height - 20}, this), 1);
    if (kind.is(PopKind::PopsIn)) popIn(panel_);
    if (kind.is(PopKind::Filled)) owner_->SetPopLayerElement(panel_);
    if (calls.fill) calls.fill(panel_);
    if (kind.is(PopKind::Priced)) atDayEnd(this);  // the price is today's
    return true;
}

void PopLayer::addButtons(const PopKind& kind, int value) {
    // A Claimable kind with the value 1 shows the claim caption; any other value leaves the kind's
    // own.
    const bool claims = kind.is(PopKind::Claimable) && value == 1;
    const auto addButton = [&](Caption caption, Vec2 position, Pressed pressed) {
        caption.wide = kind.buttons == PopKind::WidePair;
        return addTo(panel_, dialogButton(caption, position, std::move(pressed)));
    };
    const auto cancelAt = [&](Vec2 position, const Caption& caption = kCancelCaption) {
        addButton(caption, position, [this] { cancelMenu(); });
    };
    const auto confirmAt = [&](Vec2 position) {
        // The button holds the kind by reference until it is pressed, so the description must
        // outlive the dialog.
        confirm_ =
            addButton(claims ? kClaimCaption : kind.caption, position, [this, &kind] { sureMenu(kind); });
    };
    const auto pairAt = [&](Vec2 left, Vec2 right) {
        cancelAt(left);
        confirmAt(right);
    };

    const float middle = middleOf(*panel_).x;
    // With nothing to claim there is one button, which reads like a confirmation but only cancels.
    // No confirm button exists then, and nothing is reported.
    if (kind.is(PopKind::NeedsClaim) && !claims) return cancelAt({middle, 49}, kConfirmCaption);
    switch (kind.buttons) {
        case PopKind::Pair:
            return pairAt({middle - 70, 47}, {middle + 70, 47});
        case PopKind::FixedPair:
            // These places are fixed, whatever the panel's width; the other pairs are set out from
            // its middle.
            return pairAt({124, 49}, {275, 49});
        case PopKind::WidePair:
            return pairAt({middle - 93, 47}, {middle + 93, 47});
        case PopKind::ConfirmLow:
            return confirmAt({middle, 47});
        case PopKind::ConfirmHigh:
            return confirmAt({middle, 49});
        case PopKind::CancelOnly:
            return cancelAt({middle, 49});
        case PopKind::NoButtons:
            return;
    }
}

void PopLayer::addMessage(const PopKind& kind, int value) {
    // A Retitled kind goes on without a text, as setTitle needs a label to write to.
    if (!kind.text && !kind.is(PopKind::Retitled)) return;
    const Vec2 middle = middleOf(*panel_), usual{middle.x, 132};
    // Returns before message_ is set, so setTitle has no effect on a priced dialog.
    if (kind.is(PopKind::Priced))
        return panel_->addChild(textRun(
            usual,
            {{LL(kind.text)}, {formatText(LL("refreshprice"), value), Colors::Cyan}, {LL(kind.secondText)}}));

    // Indexed by kind.place, so the order must match that enum's values.
    const Vec2 places[] = {usual, usual + Vec2{30, 0}, middle, middle + Vec2{0, 20}, {45, 160}};
    TextLook look{.size = kind.textSize, .color = kind.textColor};
    if (look.color == kYellow) look.outline = Colors::Brown;  // it stands on a light card
    if (kind.place == PopKind::Paragraph) {
        look.anchor = Anchors::TopLeft;
        look.box = {320, 0};
    }
    Label* const message = addTo(panel_, textAt(places[kind.place], kind.text ? LL(kind.text) : "", look));
    if (kind.is(PopKind::Retitled)) message_ = message;
    if (!kind.secondText) return;
    Label* const second = addTo(panel_, textAt(usual, LL(kind.secondText), look));
    // Placed only once its height is known: a text 20 high goes to 132 - 20 - 3 = 109.
    second->setPositionY(usual.y - second->contentSize().height - 3);
}

void PopLayer::setTitle(const std::string& text) {
    if (!message_) return;
    // Clears the box of an earlier long text, so that the width measured below is that of the
    // unwrapped line. On a panel 400 wide the room is 340: a text of 300 stays on one line, and
    // one of 500 is wrapped and centred.
    message_->setBox({});
    message_->setText(text);
    // The server's messages may be of any length.
    if (const float room = panel_->contentSize().width - 60; message_->contentSize().width > room) {
        message_->setBox({room, 0});
        message_->setAlign(Align::Center);
    }
}

// --- Buttons

void PopLayer::sureMenu(const PopKind& kind) {
    // Disabled first, so a second press can't report twice. Nothing here enables it again, even
    // where the dialog stays open.
    confirm_->setEnabled(false);
    report(kind);
    // Runs after the owner has been told and before the dialog is removed.
    if (confirmed_) confirmed_();
    if (!kind.is(PopKind::StaysOpen)) removeFromParent();
}

void PopLayer::report(const PopKind& kind) {
    switch (kind.action) {
        case PopKind::Confirm:
            return owner_->callBackConfirm();
        case PopKind::RunZero:
            return owner_->RunFunction(0);
        case PopKind::RunOne:
            return owner_->RunFunction(1);
        case PopKind::RunType:
            return owner_->RunFunction(static_cast<int>(type_));
        case PopKind::ChildClose:
            return owner_->ChildCloseLayer(static_cast<int>(type_));
        case PopKind::AnswerYes: {
            const int screen = history->sceneMode == SceneModes::Story ? ScreenIds::Story : ScreenIds::Battle;
            // The answer is set only while the screen that belongs to the current mode exists.
            if (Chess::getInstance()->getScreenByID(screen)) Chess::getInstance()->askAnswer = 1;
            return;
        }
        case PopKind::Nothing:
            return;
    }
}

void PopLayer::cancelMenu() {
    // This type tells its owner about a refusal too, with 0 in place of the type number that a
    // ChildClose confirmation sends.
    if (type_ == PopType::Recruit) owner_->ChildCloseLayer(0);
    removeFromParent();
}

void PopLayer::OnlyRemoveThis() {
    playSound(Button::kClick);
    // Goes through cancelMenu, so that closing a Recruit dialog this way reaches its owner as
    // well.
    cancelMenu();
}
