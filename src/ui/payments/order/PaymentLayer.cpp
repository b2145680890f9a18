/*
 * Drives one purchase through its states: the server creates an order, a payment channel is
 * started, its report comes back through PaymentTools, and the server is asked whether the money
 * has come. Paying is the state in which awaits() lets a report through; the handler moves on to
 * Verifying or Cancelling at once, so a repeat is not taken twice. parseResult() shows the verdict
 * and has the goods booked, and updateState() closes the layer. Reports on other orders that may
 * be paid are kept in waiting_ until then.
 */
#include "ui/payments/order/PaymentLayer.h"

#include "app/SceneHandler.h"
#include "app/phone/JavaCalls.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/UserDate.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/hub/PayRestoreLayer.h"
#include "ui/kit/Toast.h"
#include "ui/payments/Purchase.h"
#include "ui/payments/order/AndroidTools.h"
#include "ui/payments/order/OrderPoll.h"
#include "ui/payments/order/PaymentTools.h"
#include "ui/payments/order/SelectPayLayer.h"

/// Not every game has a text for money that may still arrive.
static const char* unsettledNotice() {
    return LL("paymentnotice5", false, true) ? "paymentnotice5" : "paymentnotice3";
}

PaymentLayer* PaymentLayer::create(const Purchase& purchase, EventDelegate* owner) {
    PaymentLayer* const layer = engine::makeInit<PaymentLayer>();
    layer->purchase_ = purchase;
    layer->owner_ = owner;
    return layer;
}

void PaymentLayer::beginOrder() {
    addSpinner(false);
    // startPayment() dereferences the row without testing it, so a charge id without one has to
    // end here.
    if (!payItem()) return parseResult({}, false);
    const PayMethod* const method = PayMethod::ofThisBuild();
    if (!method) return addChild(SelectPayLayer::create(*payItem(), this));
    setPayType(method->type);
    createOrder();
}

// The order exists already, so this skips createOrder() and enters Paying directly; in another
// state awaits() would turn away the result that PaymentTools passes on right after.
void PaymentLayer::beginReissue(PaymentType type, const std::string& payId) {
    addSpinner(true);
    payId_ = payId;
    setPayType(type);
    state_ = State::Paying;
}

void PaymentLayer::beginRestore(const std::string& payId) {
    addSpinner(false);
    payId_ = payId;
    isRestore_ = true;
    sendIOSResult();
}

const NetJadeCharge* PaymentLayer::payItem() const {
    return qmData->net_jade_charge.row(purchase_.chargeId);
}

void PaymentLayer::setPayType(PaymentType type) {
    payType_ = type;
    AndroidTools::getInstance()->publish();
}

// --- Ordering

void PaymentLayer::callBackListClick(int payType) {
    // The first click leaves Choosing, so a second one can't create another order for the same
    // purchase.
    if (state_ != State::Choosing) return;
    setPayType(static_cast<PaymentType>(payType));
    if (payType_ == PaymentType::WeChat &&
        statGetDeviceParams(kDevicePermission).view() == "FailNeedPermission")
        return notice("weihuoquxyqxqcxdlyxhqqxhzf", false).addTo(this);
    createOrder();
}

Ask PaymentLayer::ask(const HttpData& request) {
    return Ask(this, request).orElse(Ask::Take([this](const Json::Value& reply) { giveUp(reply); }));
}

/// Nothing is cancelled or consumed: the order may well be paid, and then arrives with the next login.
void PaymentLayer::giveUp(const Json::Value& reply) {
    // The reason for the refusal doesn't tell what becomes of the money.
    if (state_ == State::Verifying && isRunning()) return notice(unsettledNotice(), false).addTo(this);
    // A layer that is no longer running can't show a box to be confirmed, so the text goes out
    // through refuseWith() and the layer closes below.
    if (state_ == State::Verifying)
        refuseWith(LL(unsettledNotice()));
    else if (intMember(reply, "code") == 0 && !Ask::wasErrorPage(reply))
        refuseWith(LL("paymentnotice3"));
    updateState();
}

void PaymentLayer::createOrder() {
    state_ = State::Ordering;
    ask(HttpData::create("createOrder", purchase_.itemId, PayMethod::of(payType_).mark, purchase_.choiceId,
                         purchase_.fid, purchase_.sid))
        .then([this](const Json::Value& result) { startPayment(result); });
}

void PaymentLayer::startPayment(const Json::Value& order) {
    takeMember(payId_, order, "payID");
    if (payId_.empty()) return parseResult({}, false);
    PaymentTools& tools = *PaymentTools::getInstance();
    // The numbers and the state must be in place before the channel starts: the desktop branch
    // reports its result before this method returns, and awaits() accepts it only while Paying
    // with this payId_.
    tools.tradeNo = payId_;
    tools.orders.insert(payId_);
    state_ = State::Paying;
    // The channel may never answer.
    const auto offerToLeave = [this](float) {
        // Tested when the timer fires, not when it is set: by then a report may have moved the
        // order on, and leaving would no longer make sense.
        if (state_ == State::Paying) addWayOut();
    };
    scheduleOnce("wayOut", offerToLeave, OrderPoll::kPatience);
    if (payType_ == PaymentType::Store) return;
    // Desktop has no channel to start. It stores a fixed receipt and reports itself as a Store
    // payment, which leads to sendIOSResult(), so the server still gives the verdict.
    if (payType_ == PaymentType::Desktop) {
        tools.saveIOSReceipt("receipt", "10000");
        return payResult(PaymentType::Store, payId_, true, 1);
    }
    if (!AndroidTools::startPayment({payType_, *payItem(), payId_, order["data"]})) parseResult({}, false);
}

// The arrow stays on the screen when a report arrives after all, hence the test. The purchase is
// handed to PaymentTools so that a late result can reopen the order with its charge and choices.
void PaymentLayer::leave() {
    if (state_ != State::Paying) return;
    PaymentTools::getInstance()->leaveUnanswered(payId_, purchase_);
    refuseWith(LL(unsettledNotice()));
    updateState();
}

// --- What the channel says

bool PaymentLayer::awaits(const std::string& order, bool mayBePaid, std::function<void()> reportAgain) {
    // With "A" open and Verifying, a late failure of "A" is dropped, a failure of "B" is sent to
    // the server unless a possible payment of "B" is waiting, and a success of "B" waits. Of
    // several such reports on one order the first is kept.
    const bool isOpen = order.empty() || order == payId_;
    if (isOpen && state_ == State::Paying) return true;
    if (mayBePaid)
        waiting_.try_emplace(order, std::move(reportAgain));
    else if (!isOpen && !waiting_.contains(order))
        Ask(this, HttpData::create("setOrderStatus", order)).thenAny([](const Json::Value&) {});
    return false;
}

void PaymentLayer::payResult(PaymentType type, const std::string& order, bool ok, int code) {
    constexpr int kQuickCancelled = -1;
    // Quick is judged by its code alone: -1 is a cancel, while 0 comes with ok false and still has
    // the server asked, as the money may have gone through.
    const bool isQuick = type == PaymentType::Quick, mayBePaid = isQuick ? code != kQuickCancelled : ok;
    // Runs after this layer has been removed, so it holds copies of the values and goes through
    // PaymentTools instead of the layer.
    const auto reportAgain = [=] { PaymentTools::getInstance()->payResult(type, order, ok, code); };
    PaymentTools& tools = *PaymentTools::getInstance();
    if (!awaits(tools.isQuicksOwn(type, order) ? payId_ : order, mayBePaid, reportAgain)) return;
    if (!mayBePaid) return cancelOrder();
    tools.orders.insert(order);  // reported again, it isn't the next order's; cancels may share a text
    type == PaymentType::Store ? sendIOSResult() : getOrderResult(ok);
}

void PaymentLayer::payGoogleResult(const std::string& order, const std::string& product,
                                   const std::string& token, bool ok) {
    // Only a paid report is kept by awaits(), which is why the repeat can pass a plain true.
    const auto reportAgain = [=] {
        PaymentTools::getInstance()->payGoogleResult(order, product, token, true);
    };
    if (!awaits(order, ok, reportAgain)) return;
    if (!ok) return cancelOrder();
    state_ = State::Verifying;
    // The channel may have named no order, so the request carries payId_.
    ask(HttpData::create("googlePayIsTrue", payId_, product, token))
        .books()
        .then([this](const Json::Value& result) { parseResult(result, isPaid(result)); });
}

void PaymentLayer::takeHuaweiPurchase(const HuaweiPurchase& purchase) {
    // A repeat must not reach awaits(), which would keep it for later: once this layer closes, a
    // Huawei report opens a new one even for an order that nobody left.
    if (huaweiPurchase_ && huaweiPurchase_->order == purchase.order) return;
    const auto reportAgain = [purchase] { PaymentTools::getInstance()->onHuaWeiPayResult(purchase); };
    if (!awaits(purchase.order, true, reportAgain)) return;
    huaweiPurchase_ = purchase;
    verifyHuaweiPurchase();
}

// --- What the server says

void PaymentLayer::cancelOrder() {
    // The verdict is a failure whatever the server replies, so an unreachable server can't keep
    // the layer open.
    state_ = State::Cancelling;
    ask(HttpData::create("setOrderStatus", payId_)).thenAny([this](const Json::Value&) {
        parseResult({}, false);
    });
}

void PaymentLayer::getOrderResult(bool channelSaysPaid) {
    state_ = State::Verifying;
    OrderPoll{.asker = this,
              .payId = payId_,
              .patience = Deadline::in(OrderPoll::kPatience),
              .settled =
                  [this, channelSaysPaid](const Json::Value& result, bool paid) {
                      // If the channel claims a payment but the order is still open at the server,
                      // the player is told that the money may yet arrive instead of that it
                      // failed.
                      const bool mayStillCome = channelSaysPaid && isOpen(result);
                      parseResult(result, paid, mayStillCome ? unsettledNotice() : "paymentnotice3");
                  },
              .failed = [this](const Json::Value& reply) { giveUp(reply); }}
        .ask();
}

void PaymentLayer::sendIOSResult() {
    state_ = State::Verifying;
    const PaymentTools& tools = *PaymentTools::getInstance();
    // The receipt is read from PaymentTools, so it must have been stored there before the result
    // is reported.
    ask(HttpData::create("iosPayIsTrue", payId_, tools.receipt, tools.recNum))
        .books()
        .then([this](const Json::Value& result) {
            // The receipt goes once the server has answered, with yes or no. A request that fails
            // ends in giveUp() and leaves it stored.
            UserDate::getInstance()->deleteReceipt(payId_);
            const bool isTrue = flagMember(result, "isTrue");
            if (!isRestore_ || !isTrue) return parseResult(result, isTrue);
            // Unlike beginOrder(), a restore goes on without a charge row, so the subject may be
            // empty.
            SceneHandler::getInstance()->addFuncLayer(PayRestoreLayer::create(
                payItem() ? payItem()->subject : "", history->getRestoreNotice(result)));
        });
}

void PaymentLayer::verifyHuaweiPurchase() {
    constexpr int kDeliveredBefore = 2;
    state_ = State::Verifying;
    const HuaweiPurchase& purchase = *huaweiPurchase_;
    // Asked again, the server only says that it has delivered the goods, not which.
    ask(HttpData::create("huaweiPayIsTrue", payId_, purchase.token, purchase.product))
        .tag(payId_)  // another purchase of a closed layer may be under way
        .spends()
        .then([this](const Json::Value& result) {
            const int isTrue = intMember(result, "isTrue");
            // An answer of 2 brings no goods to book, so it bypasses parseResult(); the purchase
            // is still consumed, as it has been delivered.
            if (isTrue != kDeliveredBefore) return parseResult(result, isPaid(result));
            consumeHuaweiPurchase();
            notice("paymentnotice4", false).addTo(this);
        });
}

void PaymentLayer::consumeHuaweiPurchase() {
    if (huaweiPurchase_ && !huaweiPurchase_->data.empty()) toConsumHuaWeiPay(huaweiPurchase_->data);
}

// --- The end

void PaymentLayer::parseResult(const Json::Value& result, bool ok, const char* failure) {
    // A reopened order may have no charge row; a paid one then gets the general success text and
    // leaves the jade state alone.
    const bool boughtJade = ok && payItem() && payItem()->jade != 0;
    if (boughtJade) {
        history->playerInfo->setBuyJadeState(payItem()->rmb);
        VxActivity::getInstance()->updateFirstPayment();
    }
    notice(!ok          ? failure
           : boughtJade ? "paymentnotice1"
                        : "paymentnotice2",
           ok)
        .endOrder(this, result, owner_);
    if (!ok) return;
    // Comes after endOrder(), which books the goods first. For the other channels huaweiPurchase_
    // is empty and this does nothing.
    consumeHuaweiPurchase();
    if (!owner_) reloadPurchases();
}

void PaymentLayer::updateState() {
    state_ = State::Closed;
    // The reports are moved out first because removal may destroy this layer. They must run after
    // it, when PaymentTools has forgotten the layer: of two waiting Huawei purchases the first
    // then opens a new layer, and the second waits in that one.
    const auto waiting = std::move(waiting_);
    removeFromParent();
    for (const auto& [order, reportAgain] : waiting) reportAgain();
}

void PaymentLayer::onExit() {
    VxLayer::onExit();
    PaymentTools::getInstance()->forgetLayer(*this);
}
