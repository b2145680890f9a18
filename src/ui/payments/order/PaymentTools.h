// Opens orders, and leads what the payment services report to the order that is open.
#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>

#include "engine/scene/Object.h"
#include "ui/payments/Purchase.h"
#include "ui/payments/order/HuaweiPurchase.h"
#include "ui/payments/order/PayMethod.h"

class PaymentLayer;

class PaymentTools {
public:
    static PaymentTools* getInstance();

    /// Screens call beginPurchase(), which minds the real name.
    void startPayment(const Purchase& purchase, EventDelegate* owner);
    /// Has the stored receipt checked for an older order.
    void startRestore(const std::string& payId, int chargeId, EventDelegate* owner);
    /// That of the open order, else Huawei's.
    PaymentType getPayType() const;
    void forgetLayer(const PaymentLayer& layer);
    /// The player no longer waits for the channel. A later result opens the order again.
    void leaveUnanswered(const std::string& order, const Purchase& purchase);
    /// Asks the server for the orders that were left, and forgets the paid ones: the player is about to be
    /// loaded anew, with their goods. Some are only delivered when asked for.
    void forgetPaid(const std::function<void()>& then);
    /// The next account gets nothing of them.
    void forgetUnanswered() { unanswered_.clear(); }

    // Without an order that waits for them these do nothing.
    void payResult(PaymentType type, const std::string& order, bool ok, int code);
    /// From a JSON text with "type", "succeed" and "order".
    void paymentResult(const std::string& json);
    void nativeXiaoMipayResult(const std::string& order, int payType, int code);
    void payGoogleResult(const std::string& order, const std::string& product, const std::string& token,
                         bool ok);

    // Huawei also reports purchases of earlier runs. While nobody plays these do nothing: it is asked for
    // them again after the login.
    void onHuaWeiPayResult(const HuaweiPurchase& purchase);
    /// A purchase has failed.
    void onPayResult(const std::string& order);

    void saveIOSReceipt(std::string newReceipt, std::string newRecNum);

    /// Quick may name the last order by a number of its own.
    bool isQuicksOwn(PaymentType type, const std::string& order) const {
        return type == PaymentType::Quick && !orders.contains(order);
    }

    std::string tradeNo;           // of the last order
    std::set<std::string> orders;  // the numbers of all in this run, Quick's own included
    std::string receipt, recNum;   // of the store; secret: never logged
    std::map<std::string, std::string> huaweiPayInfo;

private:
    PaymentTools() = default;
    PaymentLayer& openLayer(const Purchase& purchase, EventDelegate* owner);
    /// For a result that comes when no layer waits for it.
    void reopen(PaymentType type, const std::string& order);
    /// Null when neither the open order nor one that was left can be meant.
    PaymentLayer* layerFor(PaymentType type, const std::string& order);
    PaymentLayer* layerForHuawei(const std::string& order);

    engine::WeakRef<PaymentLayer> layer_;
    std::map<std::string, Purchase> unanswered_;  // by order
};

/// The entry for a store's report of a purchase.
void buyItemResultMain(const std::string& orderId, const std::string& receipt, const std::string& tid,
                       bool succeeded, bool restoring);
