/*
 * Shows one pack with its goods, price and time, and either sells it or gives it away. The static
 * functions of the two dialog classes call build() for the common parts, and then fill in the time
 * line their own way. The button leads to buy(), where a priced pack goes to beginPurchase(),
 * while a free one passes a confirmation, createOrder() and a poll of the order before
 * parseResult() shows the outcome. Whoever is given as the listener lowers the pack's count after
 * a purchase: the owner if there is one, else the dialog.
 */
#include "ui/payments/packs/PackDialog.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/scene/Layer.h"
#include "ui/activities/data/BenefitRecords.h"
#include "ui/payments/Purchase.h"
#include "ui/payments/SellerParts.h"
#include "ui/payments/order/OrderPoll.h"
#include "ui/payments/order/PayMethod.h"
#include "ui/payments/order/PaymentNotice.h"
#include "ui/payments/packs/BeneGiftSprite.h"

using namespace engine;

void PackDialog::build(std::shared_ptr<BeneGift> pack, EventDelegate* owner) {
    static constexpr Color kOutline{96, 74, 60};
    pack_ = std::move(pack);
    owner_ = owner;
    // The panel comes before the texts, since addText() puts its labels on panel_.
    panel_ = addOfferPanel(this, "img_ui/activity/activity_bg20.png", pack_->goods, 78, "goumai",
                           [this] { buy(); });
    panel_->addChild(textAt({middleOf(*panel_).x, 340}, pack_->title,
                            {.size = 20, .color = Colors::Yellow, .outline = kOutline}));
    panel_->addChild(sharedPicture(packIcon(*pack_), {100, 268}));

    const auto addText = [this](Vec2 position, const std::string& text, Color color) {
        return addTo(panel_,
                     textAt(position, text,
                            {.size = 16, .color = color, .anchor = Anchors::Left, .outline = kOutline}));
    };
    const auto addLine = [&](float y, const char* key, const std::string& value, Color color) {
        const Label* const caption = addText({156, y}, formatText("%s: ", LL(key)), Colors::White);
        // The value starts where the caption ends, so captions of any length fit.
        return addText({156 + caption->contentSize().width, y}, value, color);
    };
    addText({156, 295}, formatText("%s%d%s", LL("xiangou"), pack_->maxNum, LL("ci")), Colors::White);
    addLine(271, "jiage", priceText(pack_->price), Colors::Green);
    // Left empty here: the derived dialogs write the time after build(), which must therefore run
    // before their updateRetime().
    time_ = addLine(247, pack_->hasPeriod != 0 ? "shengyushijian" : "daoqishijian", "", Colors::LightRed);
}

void PackDialog::buy() {
    if (pack_->isFree == 0) {
        EventDelegate* const owner = owner_;
        // The purchase is begun in either case. If that succeeds and an owner listens, the dialog
        // closes at once; without an owner it must stay, as it is then the listener itself. If it
        // fails, the dialog stays open.
        if (beginPurchase({pack_->giftId, pack_->chargeId}, owner ? owner : this) && owner)
            removeFromParent();
    } else if (passRealNameGate()) {
        PaymentNotice{"shifoumianfeilqlb", true, [this] { createOrder(); }, true}.addTo(this);
    }
}

// Serves a purchase made without an owner. A failure leaves the dialog open, so the player can try
// again.
void PackDialog::paymentResult(bool ok) {
    if (!ok) return;
    pack_->buyNum -= pack_->buyNum > 0;
    removeFromParent();
}

/// A free pack is an order that no service has to collect.
void PackDialog::createOrder() {
    Ask(this,
        HttpData::create("createOrder", pack_->giftId, PayMethod::of(PaymentType::Desktop).mark, 0, 0, 0))
        .spends()
        .then([this](const Json::Value& order) {
            const std::string payId = textMember(order, "payID");
            // Without an order id there is nothing to poll, and the dialog stays as it is.
            if (payId.empty()) return;
            // Asks after the order until the deadline set by kPatience; the outcome comes to
            // parseResult() with a flag for paid.
            OrderPoll{this, payId, Deadline::in(OrderPoll::kPatience),
                      [this](const Json::Value& result, bool paid) { parseResult(result, paid); }}
                .ask();
        });
}

void PackDialog::parseResult(const Json::Value& result, bool ok) {
    // Success and failure show different notices, but both carry the callback that removes the
    // dialog.
    PaymentNotice{ok ? "paymentnotice2" : "paymentnotice3", ok, [this] { removeFromParent(); }}.endOrder(
        this, result, owner_);
}

BeneGiftLayer* BeneGiftLayer::create(const BeneDaily& period, int giftId, EventDelegate* owner) {
    BeneGiftLayer* const dialog = makeInit<BeneGiftLayer>();
    dialog->build(period.packs.at(giftId), owner);
    dialog->updateRetime(period);
    return dialog;
}

void BeneGiftLayer::updateRetime(const BeneDaily& period) {
    // Tests hasPeriod just as build() did for the caption, so caption and value match: the
    // period's countdown if it is set, else the pack's fixed end time.
    time_->setText(pack_->hasPeriod != 0 ? period.getTimeString() : pack_->endTime);
}

void BeneGiftLayer::onTouchEnded(Touch& touch) {
    closeBesidePanel(this, *panel_, touch);
}

void BeneLimitGiftLayer::open(std::shared_ptr<BeneGift> pack, EventDelegate* owner) {
    BeneLimitGiftLayer* const dialog = makeInit<BeneLimitGiftLayer>();
    // Has to be read before the next line moves the pointer away. The dialog counts down its own
    // copy and leaves the pack's remainTime alone.
    dialog->secondsLeft_ = pack->remainTime;
    dialog->build(std::move(pack), owner);
    dialog->updateRetime();
    dialog->schedule(
        "LimitGiftRemainTime", [dialog](float) { dialog->updateRetime(); }, 1, Clock::Real);
    SceneHandler::getInstance()->addFuncLayer(dialog);
}

void BeneLimitGiftLayer::updateRetime() {
    // Falls by one a call and stops at -1. The first call comes straight from open(), so a pack
    // with 60 seconds left starts at 59.
    secondsLeft_ -= secondsLeft_ >= 0;
    time_->setText(clockText(secondsLeft_));
}
