// What the application's Java side tells the game and asks of it.
#pragma once
#include <string>

#include "ui/payments/order/HuaweiPurchase.h"

/// The game's answers. Everything but the questions comes in on the main thread.
class JavaReports {
public:
    virtual ~JavaReports() = default;

    /// `userData` is what the channel knows about the player, mostly JSON.
    virtual void loginSucceeded(const std::string& userData);
    virtual void loginFailed(const std::string& reason);
    /// The player left the account, in the game or in a dialog of the channel.
    virtual void loggedOut();
    virtual void certified(int adult, int certified);
    virtual void analyticsIdKnown(const std::string& id);

    virtual void paymentEnded(const std::string& result);
    virtual void xiaomiPaymentEnded(const std::string& order, int payType, int code);
    virtual void huaweiPaymentFailed(const std::string& order, int code, const std::string& message);
    virtual void huaweiPaymentSucceeded(const HuaweiPurchase& purchase);
    virtual void huaweiPayInfoKnown(const std::string& key, const std::string& value);

    // Asked from any thread.
    virtual std::string notifyUrl();
    virtual std::string huaweiData(int number);

    static JavaReports* current;
};
