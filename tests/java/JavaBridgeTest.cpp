// The game inside a real Java virtual machine, with small classes where a phone has the channels' own.
#include <gtest/gtest.h>
#include <jni.h>

#include <thread>

#include "app/phone/JavaCalls.h"
#include "app/phone/JavaSide.h"
#include "app/start/JavaReports.h"
#include "data/FunctionConst.h"
#include "engine/services/Tasks.h"

namespace {

using Value = JavaSide::Value;

/// Notes what Java reports.
class Recorder : public JavaReports {
public:
    void loginSucceeded(const std::string& userData) override { add("login", userData); }
    void loginFailed(const std::string& reason) override { add("no login", reason); }
    void loggedOut() override { add("logout"); }
    void certified(int adult, int certified) override { add("certified", adult, certified); }
    void analyticsIdKnown(const std::string& id) override { add("analytics", id); }
    void paymentEnded(const std::string& result) override { add("payment", result); }
    void xiaomiPaymentEnded(const std::string& order, int payType, int code) override {
        add("xiaomi", order, payType, code);
    }
    void huaweiPaymentFailed(const std::string& order, int code, const std::string& message) override {
        add("huawei failed", order, code, message);
    }
    void huaweiPaymentSucceeded(const HuaweiPurchase& p) override {
        add("huawei", p.data, p.token, p.product, p.order, p.first, p.second, p.message);
    }
    void huaweiPayInfoKnown(const std::string& key, const std::string& value) override {
        add("huawei info", key, value);
    }
    std::string notifyUrl() override { return "http://通知"; }
    std::string huaweiData(int number) override { return "data " + std::to_string(number); }

    // Empties the record while handing it over, so the next check sees just what was reported
    // since.
    std::string take() { return std::exchange(noted_, {}); }

private:
    template <class... Arguments>
    void add(const char* kind, const Arguments&... arguments) {
        // Writes the kind and then each argument behind a bar: certified(1, 0) becomes
        // certified|1|0. Nothing parts two reports, so a row of them reads payment|{}no
        // login|false and shows the order of arrival.
        std::ostringstream text;
        text << kind;
        ((text << '|' << arguments), ...);
        noted_ += text.str();
    }
    std::string noted_;
};

// Runs one Java machine for the whole suite and gives each test its own configuration and
// recorder. A test either calls the game's functions and reads from the Java class Calls what
// reached it, or calls Java methods and reads from the recorder what came back.
class JavaBridge : public testing::Test {
protected:
    // A process can't create a second Java machine after the first, so this is done once for the
    // suite and the machine isn't destroyed.
    static void SetUpTestSuite() {
        // JavaVMOption takes a char* that isn't const, so the options are kept in strings, which
        // must live until JNI_CreateJavaVM returns.
        std::string classPath = "-Djava.class.path=" JAVA_DIR "/launcher";
        std::string library = "-Dgame.library=" GAME_LIBRARY;
        // Interprets the bytecode without compiling it, which spares work for such short calls.
        std::string quickStart = "-Xint";
        JavaVMOption options[] = {
            {classPath.data(), nullptr}, {library.data(), nullptr}, {quickStart.data(), nullptr}};
        // JNI_FALSE lets the creation fail on an option the machine doesn't know instead of
        // passing over it.
        JavaVMInitArgs arguments{JNI_VERSION_1_6, std::size(options), options, JNI_FALSE};
        JavaVM* machine = nullptr;
        void* place = nullptr;
        ASSERT_EQ(JNI_CreateJavaVM(&machine, &place, &arguments), JNI_OK);
        auto* const env = static_cast<JNIEnv*>(place);
        const jclass launcher = env->FindClass("Launcher");
        const jmethodID start = env->GetStaticMethodID(launcher, "start", "(Ljava/lang/String;)V");
        env->CallStaticVoidMethod(launcher, start, env->NewStringUTF(JAVA_DIR "/game"));
        // Prints the Java stack trace and clears the exception, so a launcher that failed leaves
        // its reason in the log before the check below ends the set-up.
        if (env->ExceptionCheck()) env->ExceptionDescribe();
        // The helper call() uses this pointer without a check, so the launcher must have led to
        // its being set by now.
        ASSERT_NE(JavaSide::current, nullptr);
    }

    // before_ is initialised before this body runs, so it keeps the pointer that was set earlier
    // and not &reports_.
    JavaBridge() {
        funConst = &configuration_;
        JavaReports::current = &reports_;
        engine::runMainThreadTasks();  // this is the main thread
    }
    ~JavaBridge() override {
        // The body of a destructor runs before the members are destroyed, so neither global is
        // left pointing at a dead configuration_ or reports_.
        funConst = nullptr;
        JavaReports::current = before_;
    }

    // An empty optional means that the call failed; a void method that ran gives a filled one,
    // which is why the tests can check either with EXPECT_TRUE or EXPECT_FALSE.
    static std::optional<Value> call(const char* classPath, const char* method, const char* signature,
                                     std::initializer_list<Value> arguments = {}) {
        return JavaSide::current->call(classPath, method, signature, {arguments.begin(), arguments.size()});
    }
    /// What the game called since the last time, without white space.
    static std::string called() {
        // A failed call reads as "nothing", which equals none of the expected texts, while an
        // empty text means that Java noted no call.
        auto calls = std::get<std::string>(
            call("com/velmo/qmgame/Calls", "take", "()Ljava/lang/String;").value_or(std::string("nothing")));
        // JSON may arrive with spaces and line breaks, and without them the expected texts don't
        // depend on its layout.
        std::erase_if(calls, [](char c) { return c == ' ' || c == '\n' || c == '\t'; });
        return calls;
    }

    FunctionConst configuration_;
    Recorder reports_;

private:
    JavaReports* const before_ = JavaReports::current;
};

constexpr const char* kGame = "com/velmo/qmgame/QmGame";
constexpr const char* kGoogleGame = "com/mivo/kd/QmGame";
constexpr const char* kHuaweiApi = "com/velmo/qmgame/HuaweiAPI";
constexpr const char* kHuaweiTool = "com/huawei/android/hms/agent/HuaWeiSdkTool";
// The JNI signature of a method that takes one String and returns nothing.
constexpr const char* kText = "(Ljava/lang/String;)V";

}  // namespace

TEST_F(JavaBridge, EachChannelHasItsOwnMethods) {
    // The quick channel sends login and quit as the name inside a JSON text for qmPlatformCall. An
    // empty text in the table below means that nothing reaches Java, as when huawei quits.
    const auto command = [](const std::string& name) {
        return "qmPlatformCall[{\"name\":\"" + name + "\"}]";
    };
    const struct {
        const char* channel;
        std::string login, quit, logout, payment, version;
    } cases[] = {
        {"quick", command("loginQuGame"), command("startSDKQuitGame"), "sdkGameLogout[]", "startPayment[买]",
         "参数😀3"},
        {"huawei", "hwGameLogin[]", "", "sdkGameLogout[]", "startPayment[买]", "参数😀3"},
        {"x7sy", "x7syLogin[]", "x7syQuit[]", "sdkGameLogout[]", "startPayment[买]", "参数😀3"},
        {"google", "kd.Login[]", "", "kd.Logout[]", "kd.startPayment[买]", "kd3"},
        {"official", "", "", "sdkGameLogout[]", "startPayment[买]", "参数😀3"},
    };
    for (const auto& one : cases) {
        // Changing the field between rows is enough to send the same function elsewhere:
        // startGameLogin ends in hwGameLogin for huawei and in kd.Login for google.
        configuration_.SDKChannelId = one.channel;
        startGameLogin(0);
        EXPECT_EQ(called(), one.login) << one.channel;
        quickGameQuit();
        EXPECT_EQ(called(), one.quit) << one.channel;
        sdkGameLogout();
        EXPECT_EQ(called(), one.logout) << one.channel;
        startFinalPayment("买");
        EXPECT_EQ(called(), one.payment) << one.channel;
        // The emoji in most rows takes two UTF-16 units, which JNI's modified UTF-8 writes
        // differently from standard UTF-8, so the conversion is tested too.
        EXPECT_EQ(statGetDeviceParams(kDeviceVersion), one.version.c_str()) << one.channel;
        EXPECT_EQ(statGetDeviceParams(kDevicePlatform), "android");
    }
}

TEST_F(JavaBridge, TheOtherCallsReachTheirClasses) {
    // The checks inside the lambdas run with make() and test what comes back, while the text
    // beside them tells what reached Java. startPurchase with 2 gives startwxpay and 22, with 3
    // startAlipay and 33, and with 4 it calls nothing and gives 0.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[] { qmPlatformCall("{}"); }, "qmPlatformCall[{}]"},
        {[] { quickSavePlayerInfo("{}"); }, "qmPlatformCall[{}]"},
        {[] { quickPayInfo("{}"); }, "qmPlatformCall[{}]"},
        {[] { x7sySavePlayerInfo("a"); }, "x7sySavePlayerInfo[a]"},
        {[] { hwSavePlayerInfo("a"); }, "hwSavePlayerInfo[a]"},
        {[] { hwgetOrderDetail("a"); }, "hwgetOrderDetail[a]"},
        {[] { toConsumHuaWeiPay("a"); }, "toConsumHuaWeiPay[a]"},
        {[] { huaweiCheckPay(); }, "checkPay[]"},
        {[] { huaweiGetAllPayReq("a"); }, "getAllPayReq[a]"},
        {[] { EXPECT_TRUE(huaweiLoginActorInfo("一", "", "三")); }, "huaweiLoginActorInfo[一,,三]"},
        {[] { EXPECT_EQ(startPurchase(2, "a", "b", "c", "d"), 22); }, "startwxpay[Oj472124,a,b,c,d]"},
        {[] { EXPECT_EQ(startPurchase(3, "a", "b", "c", "d"), 33); }, "startAlipay[Oj472124,a,b,c,d]"},
        {[] { EXPECT_EQ(startPurchase(4, "a", "b", "c", "d"), 0); }, ""},
        {[] { EXPECT_TRUE(qmToGetPermission()); }, ""},
    };
    for (const auto& [make, expected] : cases) {
        make();
        EXPECT_EQ(called(), expected);
    }
}

TEST_F(JavaBridge, AMissingOrFailingMethodDoesNotHurtTheNextCall) {
    EXPECT_FALSE(call("com/velmo/qmgame/None", "any", "()V"));
    hwFuncConnect();
    // A Java exception stays pending until it is cleared, and most JNI functions mustn't be called
    // meanwhile. The last check, which gets a real answer, would suffer if one were left behind.
    EXPECT_EQ(statGetDeviceParams(9), "") << "it throws";
    EXPECT_EQ(statGetDeviceParams(kDevicePermission), "") << "it answers null";
    EXPECT_EQ(statGetDeviceParams(kDevicePackage), "参数😀2");
}

TEST_F(JavaBridge, ReportsReachTheGame) {
    // Each row calls a Java method whose report should come back into reports_. Several classes
    // lead to the same report, as login does from kGame, kGoogleGame and both Huawei classes.
    // nativeGameLoginOut arrives as a failed login with the reason false. Rows with an empty text
    // must still run, but report nothing.
    const struct {
        const char *classPath, *method, *signature;
        std::vector<Value> arguments;
        std::string expected;
    } cases[] = {
        {kGame, "nativePlatformLoginSucceed", kText, {"{\"名\":\"😀\"}"}, "login|{\"名\":\"😀\"}"},
        {kGame, "logInWithoutData", "()V", {}, "login|"},
        {kGame, "nativeSetPlatformLoginInfo", kText, {"a"}, "login|a"},
        {kGoogleGame, "nativeSetPlatformLoginInfo", kText, {"a"}, "login|a"},
        {kHuaweiApi, "nativeHWLoginSucceed", kText, {"a"}, "login|a"},
        {kHuaweiTool, "nativeHWLoginSucceed", kText, {"a"}, "login|a"},
        {kGame, "nativePlatformLoginFail", kText, {"a"}, "no login|a"},
        {kHuaweiApi, "nativeHWLoginFail", kText, {"a"}, "no login|a"},
        {kHuaweiTool, "nativeHWLoginFail", kText, {"a"}, "no login|a"},
        {kGame, "nativeGameLoginOut", "()V", {}, "no login|false"},
        {kGame, "nativePlatformLogoutSucceed", "()V", {}, "logout"},
        {kGame, "nativeSetPlatformLogoutInfo", "()V", {}, "logout"},
        {kHuaweiApi, "nativeHWSwitchAccount", "()V", {}, "logout"},
        {kGame, "setCertificationInfo", "(II)V", {1, 0}, "certified|1|0"},
        {kGame, "nativeThinkingAnaly", kText, {"id"}, "analytics|id"},
        {kGoogleGame, "nativeThinkingAnaly", kText, {"id"}, "analytics|id"},
        {kGame, "nativePaymentResult", kText, {"{}"}, "payment|{}"},
        {kGoogleGame, "nativePaymentResult", kText, {"{}"}, "payment|{}"},
        {kGame, "nativeSDKPayResult", kText, {"{}"}, "payment|{}"},
        {kGame, "nativeXiaoMipayResult", "(Ljava/lang/String;II)V", {"o", 1, 2}, "xiaomi|o|1|2"},
        {kHuaweiTool,
         "nativehuaweipayResult",
         "(Ljava/lang/String;ILjava/lang/String;)V",
         {"o", 7, "m"},
         "huawei failed|o|7|m"},
        {kHuaweiTool,
         "nativenewhuaweipayResult",
         "(Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;Ljava/lang/String;IILjava/lang/String;)V",
         {"data", "token", "product", "order", 1, 2, "message"},
         "huawei|data|token|product|order|1|2|message"},
        {kHuaweiTool,
         "nativeSetHwPayInfo",
         "(Ljava/lang/String;Ljava/lang/String;)V",
         {"k", "v"},
         "huawei info|k|v"},
        {kGame, "nativewxpayResult", "(Ljava/lang/String;ILjava/lang/String;)V", {"a", 1, "b"}, ""},
        {kGame, "nativeAlipayResult", "(Ljava/lang/String;ILjava/lang/String;)V", {"a", 1, "b"}, ""},
        {kGame, "nativeGetOrderDetail", kText, {"a"}, ""},
        {kGame, "nativeJavaCallCppBridge", kText, {"a"}, ""},
        {kHuaweiApi, "nativeHWConnectSucceed", "()V", {}, ""},
        {kGame, "nativeGameAgreeIn", "()V", {}, ""},
        {kGoogleGame, "nativeGameAgreeIn", "()V", {}, ""},
    };
    for (const auto& one : cases) {
        EXPECT_TRUE(JavaSide::current->call(one.classPath, one.method, one.signature, one.arguments))
            << one.method;
        // Called on the main thread, the report has arrived by the time the call returns, so no
        // tasks have to be run first.
        EXPECT_EQ(reports_.take(), one.expected) << one.classPath << '.' << one.method;
    }
}

TEST_F(JavaBridge, OtherThreadsHandReportsOverAndGetAnswersAtOnce) {
    std::string answers;
    // A JNIEnv belongs to one thread, so call() has to work on a thread that Java hasn't met
    // before. The join() follows at once, so the test doesn't touch answers or reports_ while the
    // thread runs.
    std::thread([&] {
        call(kGame, "nativePaymentResult", kText, {"{}"});
        call(kGame, "nativeGameLoginOut", "()V");
        // Java needs these values as results, so unlike the two reports above they can't wait for
        // the main thread. A failed call would show up as "none".
        for (const auto& answer : {call(kGame, "nativeGetNotifyUrl", "()Ljava/lang/String;"),
                                   call(kHuaweiTool, "nativeGetNotifyUrl", "()Ljava/lang/String;"),
                                   call(kHuaweiTool, "nativeGetHuaWeiData", "(I)Ljava/lang/String;", {3})})
            answers += std::get<std::string>(answer.value_or("none")) + "|";
    }).join();
    EXPECT_EQ(answers, "http://通知|http://通知|data 3|");
    EXPECT_EQ(reports_.take(), "");
    // Delivers the waiting reports in the order in which they were made, the payment before the
    // login.
    engine::runMainThreadTasks();
    EXPECT_EQ(reports_.take(), "payment|{}no login|false");
}
