/*
 * Turns the game's requests into calls of static Java methods: a function picks class and method,
 * often by the build's channel, and hands them to JavaSide::current with a JNI signature and
 * matching arguments. All calls funnel through ask, which answers nothing when there is no Java
 * side or the call fails. askNumber flattens that to 0, and the tell helpers serve void methods,
 * where the only news is whether the call went through.
 */
#include "app/phone/JavaCalls.h"

#include <json/json.h>

#include "app/phone/JavaSide.h"
#include "data/FunctionConst.h"

// While this is null, ask answers nothing, so callers need no check of their own.
JavaSide* JavaSide::current = nullptr;

namespace {

// Written with slashes, as JNI wants class paths; JniSide turns them into dots for the class
// loader.
constexpr const char* kGame = "com/velmo/qmgame/QmGame";
constexpr const char* kGoogleGame = "com/mivo/kd/QmGame";
constexpr const char* kUtils = "com/velmo/qmgame/QmUtils";
constexpr const char* kHuaweiApi = "com/velmo/qmgame/HuaweiAPI";
constexpr const char* kHuaweiTool = "com/huawei/android/hms/agent/HuaWeiSdkTool";

using Value = JavaSide::Value;

// The arguments must fit the signature in number, order and kind, as nothing here compares the
// two.
std::optional<Value> ask(const char* classPath, const char* method, const char* signature,
                         std::initializer_list<Value> arguments = {}) {
    if (!JavaSide::current) return std::nullopt;
    // The span only borrows the list, which lives until the call has returned.
    return JavaSide::current->call(classPath, method, signature, {arguments.begin(), arguments.size()});
}

int askNumber(const char* classPath, const char* method, const char* signature,
              std::initializer_list<Value> arguments = {}) {
    const std::optional<Value> answer = ask(classPath, method, signature, arguments);
    // get_if gives null for a text, so a missing side, a failed call and an answer of the wrong
    // kind all end as 0. Truth values arrive as 0 or 1, which lets "()Z" methods be asked here
    // too.
    const int* const number = answer ? std::get_if<int>(&*answer) : nullptr;
    return number ? *number : 0;
}

void tell(const char* classPath, const char* method) {
    ask(classPath, method, "()V");
}
bool tell(const char* classPath, const char* method, const std::string& text) {
    // A void method that ran answers 0, so it is the presence of a value that means success, not
    // the value itself.
    return ask(classPath, method, "(Ljava/lang/String;)V", {text}).has_value();
}

const char* mainClass() {
    return funConst->isGoogleChannel() ? kGoogleGame : kGame;
}

// Sends a JSON object whose only member is the name, such as "name" with "loginQuGame".
void platformCommand(const char* name) {
    Json::Value command;
    command["name"] = name;
    qmPlatformCall(command.toStyledString());
}

// The signature has five texts, so exactly five must come in. A 0 from Java looks the same as a
// call that failed.
int startPay(const char* method, std::initializer_list<Value> arguments) {
    return askNumber(
        kGame, method,
        "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)I",
        arguments);
}

}  // namespace

DString statGetDeviceParams(int type) {
    // The platform is known without asking Java; the other types go to Java as they are.
    if (type == kDevicePlatform) return "android";
    const auto answer = ask(mainClass(), "getDeviceParams", "(I)Ljava/lang/String;", {type});
    const std::string* const text = answer ? std::get_if<std::string>(&*answer) : nullptr;
    return text ? text->c_str() : "";
}

bool qmToGetPermission() {
    return askNumber(kGame, "qmToGetPermission", "()Z") != 0;
}

void startGameLogin(int) {
    // The first matching channel wins, and a build with none of these channels does nothing.
    if (funConst->isQuickChannel()) return platformCommand("loginQuGame");
    if (funConst->isNewHaweiChannel()) return tell(kGame, "hwGameLogin");
    if (funConst->isX7syChannel()) return tell(kGame, "x7syLogin");
    if (funConst->isGoogleChannel()) return tell(kGoogleGame, "Login");
}

void quickGameQuit() {
    if (funConst->isQuickChannel()) return platformCommand("startSDKQuitGame");
    if (funConst->isX7syChannel()) return tell(kGame, "x7syQuit");
}

void sdkGameLogout() {
    funConst->isGoogleChannel() ? tell(kGoogleGame, "Logout") : tell(kGame, "sdkGameLogout");
}

void qmPlatformCall(const std::string& command) {
    tell(kUtils, "qmPlatformCall", command);
}

void quickSavePlayerInfo(const std::string& command) {
    qmPlatformCall(command);
}

void x7sySavePlayerInfo(const std::string& text) {
    tell(kGame, "x7sySavePlayerInfo", text);
}

bool huaweiLoginActorInfo(const std::string& a, const std::string& b, const std::string& c) {
    // True says that the Java method ran without throwing, not that it achieved anything.
    return ask(kHuaweiTool, "huaweiLoginActorInfo",
               "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;)V", {a, b, c})
        .has_value();
}

void hwFuncConnect() {
    tell(kHuaweiApi, "hwFuncConnect");
}

void hwSavePlayerInfo(const std::string& text) {
    tell(kHuaweiApi, "hwSavePlayerInfo", text);
}

bool startFinalPayment(const std::string& order) {
    return tell(mainClass(), "startPayment", order);
}

bool quickPayInfo(const std::string& command) {
    // The same Java method as in qmPlatformCall, but here the caller learns whether it went
    // through.
    return tell(kUtils, "qmPlatformCall", command);
}

void toConsumHuaWeiPay(const std::string& purchase) {
    tell(kHuaweiTool, "toConsumHuaWeiPay", purchase);
}

void huaweiCheckPay() {
    tell(kHuaweiTool, "checkPay");
}

void huaweiGetAllPayReq(const std::string& text) {
    tell(kHuaweiTool, "getAllPayReq", text);
}

void hwgetOrderDetail(const std::string& text) {
    tell(kHuaweiApi, "hwgetOrderDetail", text);
}

int payStartwxpay(const std::string& a, const std::string& b, const std::string& c, const std::string& d,
                  const std::string& e) {
    return startPay("startwxpay", {a, b, c, d, e});
}

int payStartAlipay(const std::string& a, const std::string& b, const std::string& c, const std::string& d,
                   const std::string& e) {
    return startPay("startAlipay", {a, b, c, d, e});
}

int startPurchase(int type, const std::string& a, const std::string& b, const std::string& c,
                  const std::string& d) {
    // The id takes the first of the five places, so type 2 with a, b, c, d calls startwxpay with
    // kGameId, a, b, c, d.
    constexpr const char* kGameId = "Oj472124";
    if (type == 2) return payStartwxpay(kGameId, a, b, c, d);
    if (type == 3) return payStartAlipay(kGameId, a, b, c, d);
    return 0;
}
