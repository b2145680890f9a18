/*
 * Passes what Java reports on to the parts of the game that deal with it: logins to LogoLayer,
 * payments to PaymentTools, questions to AndroidTools. One default object does this through
 * JavaReports::current, and as its methods are virtual, another object can be put in its place.
 */
#include "app/start/JavaReports.h"

#include "model/state/History.h"
#include "net/AndroidChannelTool.h"
#include "net/DoneAbove.h"
#include "net/ThinkingAnalyTool.h"
#include "ui/account/LogoLayer.h"
#include "ui/payments/order/AndroidTools.h"
#include "ui/payments/order/PaymentTools.h"

namespace {
JavaReports game;
}

// The object is static, so the pointer is good for the whole run.
JavaReports* JavaReports::current = &game;

void JavaReports::loginSucceeded(const std::string& userData) {
    LogoLayer::onLoginSucceed(userData);
}

void JavaReports::loginFailed(const std::string& reason) {
    LogoLayer::onLoginFail(reason);
}

void JavaReports::loggedOut() {
    // Before the game data is loaded there is no account to leave, and closing the update would lead nowhere.
    if (history->loginInfo) returnToLogin();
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

void JavaReports::huaweiPaymentFailed(const std::string& order, int, const std::string&) {
    // Only the order goes on; the code and the message end here.
    PaymentTools::getInstance()->onPayResult(order);
}

void JavaReports::huaweiPaymentSucceeded(const HuaweiPurchase& purchase) {
    PaymentTools::getInstance()->onHuaWeiPayResult(purchase);
}

void JavaReports::huaweiPayInfoKnown(const std::string& key, const std::string& value) {
    // A key reported again replaces its earlier value.
    PaymentTools::getInstance()->huaweiPayInfo[key] = value;
}

std::string JavaReports::notifyUrl() {
    // Runs on the thread that asks, so it must not touch what only the main thread may.
    return AndroidTools::getInstance()->getNotifyUrl();
}

std::string JavaReports::huaweiData(int number) {
    return AndroidTools::getInstance()->getHuaweiData(number);
}
