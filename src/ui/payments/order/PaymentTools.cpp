/*
 * Keeps a weak reference to the open PaymentLayer and passes channel reports to it. Orders the
 * player stopped waiting for stay in unanswered_ with their purchase; a report on one of them, or
 * any Huawei report while somebody plays, opens a layer again when none is open. The last order
 * number, the known numbers and the store's receipt live here because they must outlast a single
 * layer.
 */
#include "ui/payments/order/PaymentTools.h"

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/UserDate.h"
#include "ui/account/LogoLayer.h"
#include "ui/payments/order/AndroidTools.h"
#include "ui/payments/order/OrderPoll.h"
#include "ui/payments/order/PaymentLayer.h"

namespace {

/// The token outlasts a logout, and the scene, too.
bool isSomebodyPlaying() {
    return engine::Director::instance().scene() && history && history->loginInfo &&
           !history->loginInfo->gameToken.empty() && !LogoLayer::current();
}

}  // namespace

PaymentTools* PaymentTools::getInstance() {
    // Allocated once and never deleted, so it stays valid while other static objects are destroyed
    // at exit.
    static PaymentTools& instance = *new PaymentTools;
    return &instance;
}

PaymentLayer& PaymentTools::openLayer(const Purchase& purchase, EventDelegate* owner) {
    PaymentLayer* const layer = PaymentLayer::create(purchase, owner);
    // Set before a begin method runs, as getPayType() looks up the layer's type through it.
    layer_ = layer;
    SceneHandler::getInstance()->addFuncLayer(layer);
    return *layer;
}

void PaymentTools::forgetLayer(const PaymentLayer& layer) {
    // A layer that exits after a newer one has opened must not clear the newer one's reference.
    if (layer_.get() != &layer) return;
    layer_ = {};
    AndroidTools::getInstance()->publish();
}

void PaymentTools::startPayment(const Purchase& purchase, EventDelegate* owner) {
    openLayer(purchase, owner).beginOrder();
}

void PaymentTools::startRestore(const std::string& payId, int chargeId, EventDelegate* owner) {
    tradeNo = payId;
    openLayer({.chargeId = chargeId}, owner).beginRestore(payId);
}

PaymentType PaymentTools::getPayType() const {
    return layer_ ? layer_->getPayType() : PaymentType::Huawei;
}

void PaymentTools::leaveUnanswered(const std::string& order, const Purchase& purchase) {
    unanswered_[order] = purchase;
}

void PaymentTools::forgetPaid(const std::function<void()>& then) {
    // No reply would ever come to run the callback, so it runs at once.
    if (unanswered_.empty()) return then();
    // The count is shared by the replies: with three orders left it goes 3, 2, 1, 0, and the last
    // reply, in whatever order they come, runs the callback. Failures count as well, or one lost
    // request would block it for good.
    const auto open = std::make_shared<size_t>(unanswered_.size());
    for (const auto& [left, purchase] : unanswered_) {
        const auto answered = [this, order = left, open, then](const Json::Value& result) {
            if (isPaid(result)) unanswered_.erase(order);
            if (--*open == 0) then();
        };
        Ask(engine::Director::instance().scene(), HttpData::create("getOrderStatus", left))
            .quietly()
            .orElse(answered)
            .then(answered);
    }
}

void PaymentTools::reopen(PaymentType type, const std::string& order) {
    // Taking the entry out keeps a repeated report from reopening the order through layerFor(). A
    // Huawei purchase of an earlier run has no entry and gets an empty Purchase.
    const auto left = unanswered_.extract(order);
    openLayer(left ? left.mapped() : Purchase(), nullptr).beginReissue(type, order);
}

PaymentLayer* PaymentTools::layerFor(PaymentType type, const std::string& order) {
    // With "A" as the last order, a report without a number, or one from Quick under an unknown
    // "77", is looked up as "A". An open layer gets the report in any case and sorts it out in
    // awaits().
    const std::string& named = order.empty() || isQuicksOwn(type, order) ? tradeNo : order;
    if (!layer_ && isSomebodyPlaying() && unanswered_.contains(named)) reopen(type, named);
    return layer_.get();
}

void PaymentTools::payResult(PaymentType type, const std::string& order, bool ok, int code) {
    if (PaymentLayer* const layer = layerFor(type, order)) layer->payResult(type, order, ok, code);
}

void PaymentTools::paymentResult(const std::string& json) {
    Json::Value result;
    if (!readJson(json, result)) return;
    int type = 0, code = 0;
    std::string order;
    takeMember(type, result, "type");
    takeMember(code, result, "succeed");
    takeMember(order, result, "order");
    nativeXiaoMipayResult(order, type, code);
}

void PaymentTools::nativeXiaoMipayResult(const std::string& order, int payType, int code) {
    // A code of -1 also becomes ok here; the layer looks at the code itself for Quick, where that
    // means a cancel.
    payResult(static_cast<PaymentType>(payType), order, code != 0, code);
}

void PaymentTools::payGoogleResult(const std::string& order, const std::string& product,
                                   const std::string& token, bool ok) {
    if (PaymentLayer* const layer = layerFor(PaymentType::Google, order))
        layer->payGoogleResult(order, product, token, ok);
}

PaymentLayer* PaymentTools::layerForHuawei(const std::string& order) {
    // Needs no entry in unanswered_, because the purchase may stem from an earlier run.
    if (!layer_ && isSomebodyPlaying()) reopen(PaymentType::Huawei, order);
    return layer_.get();
}

void PaymentTools::onHuaWeiPayResult(const HuaweiPurchase& purchase) {
    if (PaymentLayer* const layer = layerForHuawei(purchase.order)) layer->takeHuaweiPurchase(purchase);
}

void PaymentTools::onPayResult(const std::string& order) {
    if (PaymentLayer* const layer = layerForHuawei(order))
        layer->payResult(PaymentType::Huawei, order, false, 0);
}

void PaymentTools::saveIOSReceipt(std::string newReceipt, std::string newRecNum) {
    receipt = std::move(newReceipt);
    recNum = std::move(newRecNum);
}

void buyItemResultMain(const std::string& orderId, const std::string& receipt, const std::string& tid,
                       bool succeeded, bool restoring) {
    PaymentTools& tools = *PaymentTools::getInstance();
    UserDate& pending = *UserDate::getInstance();
    // Only a success borrows the last number. A failure without one stays unnamed, so that no
    // receipt is deleted under a guessed order.
    const std::string order = succeeded && orderId.empty() ? tools.tradeNo : orderId;
    if (!succeeded) {
        pending.deleteReceipt(order);
    } else if (const ReceiptInfo* const older = pending.getPayInfo(); older && order.empty()) {
        // No order was made in this run, so the receipt is filed under the older pending order,
        // and no layer is told.
        return pending.addReceipt(older->orderId, receipt, tid);
    } else {
        // Stored before the report below, since the layer reads receipt and recNum as soon as it
        // gets the result.
        pending.addReceipt(order, receipt, tid);
        tools.saveIOSReceipt(receipt, tid);
    }
    if (!restoring && history->loginInfo) tools.payResult(PaymentType::Store, order, succeeded, 1);
}
