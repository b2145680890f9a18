// What Java calls. It finds the functions by their names, and each channel's classes have names of their own
// for the same report.
#include <jni.h>

#include <utility>

#include "app/start/JavaReports.h"
#include "app/start/jni/JavaText.h"
#include "app/start/jni/JniSide.h"
#include "engine/services/Tasks.h"

namespace {

/// Runs at once on the main thread; other threads hand the report over and go on.
template <class Report>
void report(Report run) {
    // On the main thread the report is done before Java goes on; from other threads it runs later.
    // The closure must therefore own all it uses, because the JNIEnv belongs to its thread and a
    // jstring argument is valid only during the call. JavaReports::current is read when the report
    // runs, not when it is handed over.
    if (engine::isMainThread())
        run(*JavaReports::current);
    else
        engine::runOnMainThread([run = std::move(run)] { run(*JavaReports::current); });
}

void reportText(JNIEnv* env, jstring text, void (JavaReports::*kind)(const std::string&)) {
    // The text is converted while the capture is built, when env and the jstring are still valid,
    // and only a std::string travels on. Calling through the member pointer still respects
    // overrides.
    report([kind, words = fromJava(env, text)](JavaReports& reports) { (reports.*kind)(words); });
}

}  // namespace

extern "C" {

// Java calls this when it loads the library. The side is static because JavaSide::current keeps
// pointing to it afterwards.
JNIEXPORT jint JNI_OnLoad(JavaVM* machine, void*) {
    static JniSide side;
    void* env = nullptr;
    // Takes both an environment of this version and a main class that connect can find; otherwise
    // JavaSide::current stays as it was.
    if (machine->GetEnv(&env, JNI_VERSION_1_6) == JNI_OK && side.connect(machine, static_cast<JNIEnv*>(env)))
        JavaSide::current = &side;
    // Returned even when connecting failed, so that the library loads all the same.
    return JNI_VERSION_1_6;
}

// The arguments that matter; further ones stay unread.
using Report = void(JNIEnv*, jobject);
using TextReport = void(JNIEnv*, jobject, jstring);
using Question = jstring(JNIEnv*, jobject);

// Inside extern "C" the plain name is also the symbol's name, which the aliases below refer to as
// text. Renaming the function means changing those strings too.
void loginSucceeded(JNIEnv* env, jobject, jstring userData) {
    reportText(env, userData, &JavaReports::loginSucceeded);
}
// Java looks for "Java_" followed by package, class and method joined with underscores, so
// nativePlatformLoginSucceed of com.velmo.qmgame.QmGame ends up here. The alias gives that name
// the address of loginSucceeded, without a second body. If the Java class or method is renamed,
// this name must follow.
JNIEXPORT TextReport Java_com_velmo_qmgame_QmGame_nativePlatformLoginSucceed [[gnu::alias("loginSucceeded")]];
JNIEXPORT TextReport Java_com_velmo_qmgame_QmGame_nativeSetPlatformLoginInfo [[gnu::alias("loginSucceeded")]];
JNIEXPORT TextReport Java_com_mivo_kd_QmGame_nativeSetPlatformLoginInfo [[gnu::alias("loginSucceeded")]];
JNIEXPORT TextReport Java_com_velmo_qmgame_HuaweiAPI_nativeHWLoginSucceed [[gnu::alias("loginSucceeded")]];
JNIEXPORT TextReport Java_com_huawei_android_hms_agent_HuaWeiSdkTool_nativeHWLoginSucceed
    [[gnu::alias("loginSucceeded")]];

// Built like loginSucceeded: one body, with an alias for each Java class that reports a failure.
void loginFailed(JNIEnv* env, jobject, jstring reason) {
    reportText(env, reason, &JavaReports::loginFailed);
}
JNIEXPORT TextReport Java_com_velmo_qmgame_QmGame_nativePlatformLoginFail [[gnu::alias("loginFailed")]];
JNIEXPORT TextReport Java_com_velmo_qmgame_HuaweiAPI_nativeHWLoginFail [[gnu::alias("loginFailed")]];
JNIEXPORT TextReport Java_com_huawei_android_hms_agent_HuaWeiSdkTool_nativeHWLoginFail
    [[gnu::alias("loginFailed")]];

JNIEXPORT void Java_com_velmo_qmgame_QmGame_nativeGameLoginOut(JNIEnv*, jobject) {
    // Goes in as a failed login with the text "false", not as a logout, so JavaReports::loggedOut
    // isn't run.
    report([](JavaReports& reports) { reports.loginFailed("false"); });
}

void loggedOut(JNIEnv*, jobject) {
    // Carries no data, so nothing has to be converted before the report changes threads.
    report([](JavaReports& reports) { reports.loggedOut(); });
}
JNIEXPORT Report Java_com_velmo_qmgame_QmGame_nativePlatformLogoutSucceed [[gnu::alias("loggedOut")]];
JNIEXPORT Report Java_com_velmo_qmgame_QmGame_nativeSetPlatformLogoutInfo [[gnu::alias("loggedOut")]];
// Switching the account counts as leaving it: the game goes back to the login, where another
// account can be chosen.
JNIEXPORT Report Java_com_velmo_qmgame_HuaweiAPI_nativeHWSwitchAccount [[gnu::alias("loggedOut")]];

JNIEXPORT void Java_com_velmo_qmgame_QmGame_setCertificationInfo(JNIEnv*, jobject, jint adult,
                                                                 jint certified) {
    // Plain numbers can be copied into the closure as they are.
    report([=](JavaReports& reports) { reports.certified(adult, certified); });
}

void analyticsIdKnown(JNIEnv* env, jobject, jstring id) {
    reportText(env, id, &JavaReports::analyticsIdKnown);
}
JNIEXPORT TextReport Java_com_velmo_qmgame_QmGame_nativeThinkingAnaly [[gnu::alias("analyticsIdKnown")]];
JNIEXPORT TextReport Java_com_mivo_kd_QmGame_nativeThinkingAnaly [[gnu::alias("analyticsIdKnown")]];

// Payments

void paymentEnded(JNIEnv* env, jobject, jstring result) {
    // Three Java methods lead here, and the text is passed on without being looked into.
    reportText(env, result, &JavaReports::paymentEnded);
}
JNIEXPORT TextReport Java_com_velmo_qmgame_QmGame_nativePaymentResult [[gnu::alias("paymentEnded")]];
JNIEXPORT TextReport Java_com_mivo_kd_QmGame_nativePaymentResult [[gnu::alias("paymentEnded")]];
JNIEXPORT TextReport Java_com_velmo_qmgame_QmGame_nativeSDKPayResult [[gnu::alias("paymentEnded")]];

JNIEXPORT void Java_com_velmo_qmgame_QmGame_nativeXiaoMipayResult(JNIEnv* env, jobject, jstring order,
                                                                  jint payType, jint code) {
    // The = copies payType and code, while order is captured anew as a std::string of the same
    // name. Capturing the parameter itself would carry a jstring past the end of this call.
    report([=, order = fromJava(env, order)](JavaReports& reports) {
        reports.xiaomiPaymentEnded(order, payType, code);
    });
}

JNIEXPORT void Java_com_huawei_android_hms_agent_HuaWeiSdkTool_nativehuaweipayResult(JNIEnv* env, jobject,
                                                                                     jstring order, jint code,
                                                                                     jstring message) {
    // Both texts are made into strings of the closure's own, for the same reason as in the Xiaomi
    // report.
    report([=, order = fromJava(env, order), message = fromJava(env, message)](JavaReports& reports) {
        reports.huaweiPaymentFailed(order, code, message);
    });
}

JNIEXPORT void Java_com_huawei_android_hms_agent_HuaWeiSdkTool_nativenewhuaweipayResult(
    JNIEnv* env, jobject, jstring data, jstring token, jstring product, jstring order, jint first,
    jint second, jstring message) {
    // The fields are filled by position: data, token, product, order, message and then the two
    // numbers. Java passes the message last, so the order here differs from the parameters and has
    // to follow the struct.
    report([purchase = HuaweiPurchase{fromJava(env, data), fromJava(env, token), fromJava(env, product),
                                      fromJava(env, order), fromJava(env, message), first, second}](
               JavaReports& reports) { reports.huaweiPaymentSucceeded(purchase); });
}

JNIEXPORT void Java_com_huawei_android_hms_agent_HuaWeiSdkTool_nativeSetHwPayInfo(JNIEnv* env, jobject,
                                                                                  jstring key,
                                                                                  jstring value) {
    // Going through report keeps this change of PaymentTools::huaweiPayInfo on the main thread,
    // whichever thread Java calls from.
    report([key = fromJava(env, key), value = fromJava(env, value)](JavaReports& reports) {
        reports.huaweiPayInfoKnown(key, value);
    });
}

// Questions, answered on the thread that asks.

jstring notifyUrl(JNIEnv* env, jobject) {
    // Java waits for the returned text, so the question can't be put off to the main thread as a
    // report can. The jstring is a local reference, which passes to Java with the return.
    return toJava(env, JavaReports::current->notifyUrl());
}
JNIEXPORT Question Java_com_velmo_qmgame_QmGame_nativeGetNotifyUrl [[gnu::alias("notifyUrl")]];
JNIEXPORT Question Java_com_huawei_android_hms_agent_HuaWeiSdkTool_nativeGetNotifyUrl
    [[gnu::alias("notifyUrl")]];

JNIEXPORT jstring Java_com_huawei_android_hms_agent_HuaWeiSdkTool_nativeGetHuaWeiData(JNIEnv* env, jobject,
                                                                                      jint number) {
    // The number goes to the game as it came, and the answer is made on the asking thread as well.
    return toJava(env, JavaReports::current->huaweiData(number));
}

// What the channels report and the game has no use for.

void ignored(JNIEnv*, jobject) {}
// A native method that Java calls must have a function behind it, or the call throws
// UnsatisfiedLinkError. These names therefore share an empty one.
JNIEXPORT Report Java_com_velmo_qmgame_QmGame_nativewxpayResult [[gnu::alias("ignored")]];
JNIEXPORT Report Java_com_velmo_qmgame_QmGame_nativeAlipayResult [[gnu::alias("ignored")]];
JNIEXPORT Report Java_com_velmo_qmgame_QmGame_nativeGetOrderDetail [[gnu::alias("ignored")]];
JNIEXPORT Report Java_com_velmo_qmgame_QmGame_nativeJavaCallCppBridge [[gnu::alias("ignored")]];
JNIEXPORT Report Java_com_velmo_qmgame_HuaweiAPI_nativeHWConnectSucceed [[gnu::alias("ignored")]];
JNIEXPORT Report Java_com_velmo_qmgame_QmGame_nativeGameAgreeIn [[gnu::alias("ignored")]];
JNIEXPORT Report Java_com_mivo_kd_QmGame_nativeGameAgreeIn [[gnu::alias("ignored")]];
}
