// One order, from the choice of a service to the notice. It covers the screen all that time.
#pragma once
#include <functional>
#include <map>
#include <optional>

#include "app/nodes/VxLayer.h"
#include "ui/payments/Purchase.h"
#include "ui/payments/order/HuaweiPurchase.h"
#include "ui/payments/order/PayMethod.h"
#include "ui/payments/order/PaymentNotice.h"

class Ask;
class HttpData;

/// It takes one result of the channel and gives one verdict, which is always the server's.
class PaymentLayer : public VxLayer {
public:
    /// An owner may be null. It does nothing until one of the next three is called.
    static PaymentLayer* create(const Purchase& purchase, EventDelegate* owner);
    void beginOrder();
    /// For a channel's result that no layer waits for.
    void beginReissue(PaymentType type, const std::string& payId);
    /// Has the receipt of an older order checked.
    void beginRestore(const std::string& payId);

    PaymentType getPayType() const { return payType_; }

    // Results of the channels. One that names no order is the open one's; another order's leaves it alone,
    // and if that may be paid, PaymentTools hears of it again when this layer closes.
    void payResult(PaymentType type, const std::string& order, bool ok, int code);
    void payGoogleResult(const std::string& order, const std::string& product, const std::string& token,
                         bool ok);
    void takeHuaweiPurchase(const HuaweiPurchase& purchase);

    /// The player has chosen a pay type.
    void callBackListClick(int payType) override;
    /// Closes it.
    void updateState() override;
    void onExit() override;

private:
    enum class State { Choosing, Ordering, Paying, Verifying, Cancelling, Notice, Closed };

    // --- The order (PaymentLayer.cpp)
    const NetJadeCharge* payItem() const;
    void setPayType(PaymentType type);
    Ask ask(const HttpData& request);
    void giveUp(const Json::Value& reply);
    void createOrder();
    void startPayment(const Json::Value& order);
    void leave();
    /// Whether this is what the open order waits for. That another one failed is told to the server.
    bool awaits(const std::string& order, bool mayBePaid, std::function<void()> reportAgain);
    void cancelOrder();
    void getOrderResult(bool channelSaysPaid);
    void sendIOSResult();
    void verifyHuaweiPurchase();
    void consumeHuaweiPurchase();
    void parseResult(const Json::Value& result, bool ok, const char* failure = "paymentnotice3");

    // --- What shows (PaymentLayerScreen.cpp)
    void addSpinner(bool withReminder);
    void addWayOut();
    /// The last word on the order; it closes the layer.
    PaymentNotice notice(const char* textKey, bool good);

    State state_ = State::Choosing;
    Purchase purchase_;
    DelegateRef owner_;
    PaymentType payType_ = PaymentType::Store;
    std::string payId_;
    bool isRestore_ = false;
    std::optional<HuaweiPurchase> huaweiPurchase_;
    std::map<std::string, std::function<void()>> waiting_;  // by order; they go with the layer at a logout
};
