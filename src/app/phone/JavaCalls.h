// What the game asks of the application's Java side; which class answers depends on the build's channel.
// Results of logins and payments come back through JavaReports.
#pragma once
#include <string>

#include "base/DString.h"

enum StatDeviceParamType {
    kDevicePlatform = 1,
    kDevicePackage = 2,
    kDeviceVersion = 3,
    kDeviceChannel = 4,
    kDevicePermission = 5,  // "FailNeedPermission" without the permission that a payment needs
};

/// Empty when nobody answers.
DString statGetDeviceParams(int type);
inline std::string deviceText(int type) {
    return statGetDeviceParams(type).getChar();
}
bool qmToGetPermission();

// Channel
void startGameLogin(int unused);
/// Has the channel show its own quit dialog.
void quickGameQuit();
void sdkGameLogout();
/// Any command of the aggregator channel, as JSON.
void qmPlatformCall(const std::string& command);
void quickSavePlayerInfo(const std::string& command);
void x7sySavePlayerInfo(const std::string& text);
bool huaweiLoginActorInfo(const std::string& a, const std::string& b, const std::string& c);
void hwFuncConnect();
void hwSavePlayerInfo(const std::string& text);

// Payments
/// These two answer whether the Java side took the order.
bool startFinalPayment(const std::string& order);
bool quickPayInfo(const std::string& command);
void toConsumHuaWeiPay(const std::string& purchase);
/// Looks for purchases that were never finished.
void huaweiCheckPay();
void huaweiGetAllPayReq(const std::string& text);
void hwgetOrderDetail(const std::string& text);
int payStartwxpay(const std::string& a, const std::string& b, const std::string& c, const std::string& d,
                  const std::string& e);
int payStartAlipay(const std::string& a, const std::string& b, const std::string& c, const std::string& d,
                   const std::string& e);
/// Types: 2 and 3; 0 for any other.
int startPurchase(int type, const std::string& a, const std::string& b, const std::string& c,
                  const std::string& d);
