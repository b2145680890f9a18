/*
 * Passes what the platform's Java side reports on to the part of the game concerned: logins to the
 * logo layer, certification to the channel tool, the analytics id to its tool, and payments to the
 * payment tools. Two methods go the other way and return texts. Apart from the check when logging
 * out, the values are handed on without being examined.
 */
#include "app/JavaReports.h"

#include "app/AndroidChannelTool.h"
#include "app/Later.h"
#include "model/state/History.h"
#include "net/ThinkingAnalyTool.h"
#include "ui/account/LogoLayer.h"

namespace {
JavaReports game;
}

// An address of a static object is a constant, so this pointer is set before any dynamic
// initialisation runs.
JavaReports* JavaReports::current = &game;

void JavaReports::loginSucceeded(const std::string& userData) {
    LogoLayer::onLoginSucceed(userData);
}

void JavaReports::loginFailed(const std::string& reason) {
    LogoLayer::onLoginFail(reason);
}

void JavaReports::loggedOut() {
    // Before the game data is loaded there is no account to leave, and closing the update would lead nowhere.
    if (history->loginInfo) history->returnToLogin();
}

void JavaReports::certified(int adult, int certified) {
    AndroidChannelTool::getInstance()->ChannelCertInfo(adult, certified);
}

void JavaReports::analyticsIdKnown(const std::string& id) {
    ThinkingAnalyTool::getInstance()->setStrThinkingAnaly(id);
}

void JavaReports::paymentEnded(const std::string& result) {
    PaymentTools::getInstance()->paymentResult(result);
}

void JavaReports::xiaomiPaymentEnded(const std::string& order, int payType, int code) {
    PaymentTools::getInstance()->nativeXiaoMipayResult(order, payType, code);
}

void JavaReports::huaweiPaymentFailed(const std::string& order, int code, const std::string& message) {
    // The same first argument, 4, goes with both Huawei results. The character pointers belong to
    // the caller's strings and last no longer than those do.
    PaymentTools::getInstance()->onPayResult(4, order.c_str(), code, message.c_str(), false);
}

void JavaReports::huaweiPaymentSucceeded(const HuaweiPurchase& p) {
    // The arguments don't follow the names: `second` goes in ahead of the texts, and `first`
    // between the product and the order.
    PaymentTools::getInstance()->onHuaWeiPayResult(4, p.second, p.data.c_str(), p.token.c_str(),
                                                   p.product.c_str(), p.first, p.order.c_str(),
                                                   p.message.c_str());
}

void JavaReports::huaweiPayInfoKnown(const std::string& key, const std::string& value) {
    PaymentTools::getInstance()->setHuaWeiPayInfo(key.c_str(), value.c_str());
}

std::string JavaReports::notifyUrl() {
    return AndroidTools::getInstance()->getNotifyUrl();
}

std::string JavaReports::huaweiData(int number) {
    return PaymentTools::getInstance()->getHuaweiData(number);
}
