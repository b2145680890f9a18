/*
 * Puts up what the player sees during an order: shade and spinner, later an arrow to leave by, and
 * finally the notice.
 */
#include "ui/kit/Button.h"
#include "ui/kit/overlays/WaitingLayer.h"
#include "ui/payments/order/PaymentLayer.h"
#include "ui/payments/order/PaymentNotice.h"

void PaymentLayer::addSpinner(bool withReminder) {
    addShade(this, 153);
    if (withReminder) addChild(reminderBox("diaodanbufawuping", true));
    WaitingLayer::addSpinner(this);
}

void PaymentLayer::addWayOut() {
    addChild(backArrow([this] { leave(); }, engine::TouchListener::Cover::Screen));
}

// Leaving Paying here also disarms the way out. The box adds no shade, as addSpinner() has laid
// one.
PaymentNotice PaymentLayer::notice(const char* textKey, bool good) {
    state_ = State::Notice;
    return {.textKey = textKey,
            .good = good,
            .confirmed = [this] { updateState(); },
            .plate = "img_ui/img_global/ban2_1.png",
            .buttonY = 50,
            .shades = false};
}
