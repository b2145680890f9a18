/*
 * Turns an order into JSON for the Java side, and keeps texts which that side asks for. publish()
 * writes them and the getters copy them out under the same mutex, so another thread gets a whole
 * text and never one that is half replaced. startPayment() uses none of them and takes no lock.
 */
#include "ui/payments/order/AndroidTools.h"

#include "app/phone/JavaCalls.h"
#include "data/rows/RowTables.h"
#include "engine/services/Log.h"
#include "net/DoneAbove.h"
#include "ui/payments/order/PayMethod.h"
#include "ui/payments/order/PaymentTools.h"

AndroidTools* AndroidTools::getInstance() {
    // The instance is never destroyed, so a late call from a Java thread still finds it while the
    // process ends.
    static AndroidTools& instance = *new AndroidTools;
    return &instance;
}

bool AndroidTools::startPayment(const ChannelOrder& order) {
    engine::log("startPayment");
    const PayMethod& method = PayMethod::of(order.type);
    // Store and Desktop have no request builder, so their orders end here.
    if (!method.request) return false;
    const std::string request = method.request(order).toStyledString();
    return order.type == PaymentType::Quick ? quickPayInfo(request) : startFinalPayment(request);
}

std::string AndroidTools::getNotifyUrl() {
    const std::lock_guard lock(mutex_);
    return notifyUrl_;
}

std::string AndroidTools::getHuaweiData(int number) {
    const std::lock_guard lock(mutex_);
    return valueAt(huaweiData_, number, "null");
}

void AndroidTools::publish() {
    const std::lock_guard lock(mutex_);
    notifyUrl_ = PayMethod::of(PaymentTools::getInstance()->getPayType()).notifyUrl();
    // The numbers start at 1 and follow this list: "hwAppId" is 1 and "hwGamePublicKey" is 6.
    // getHuaweiData() is asked by number, so the order must stay.
    for (int number = 0; const char* const key : {"hwAppId", "hwMerchantId", "hwPayPublicKey", "hwPrivateKey",
                                                  "hwPlaceholder", "hwGamePublicKey"})
        huaweiData_[++number] = configuredText(key);
}

void publishPaymentData() {
    AndroidTools::getInstance()->publish();
}
