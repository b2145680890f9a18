/*
 * Checks how a host channel answers the game's questions about its device, and how a play script
 * hands login and payment results to the game. Both go through globals, so the tests set funConst
 * or JavaReports::current first and reset it before the local object it points to is gone.
 */
#include "host/Channel.h"

#include <gtest/gtest.h>

#include <sstream>

#include "app/phone/JavaCalls.h"
#include "app/start/JavaReports.h"
#include "data/FunctionConst.h"
#include "host/play/PlayScript.h"
#include "support/Stage.h"

TEST(Channel, AnswersFromItsSettings) {
    FunctionConst configuration;
    funConst = &configuration;
    {
        // The channel answers only while it exists, so the inner block ends its life before the
        // last two questions are asked.
        const host::Channel channel({"org.test", "2.3", "shop"});
        EXPECT_EQ(statGetDeviceParams(kDevicePackage), "org.test");
        EXPECT_EQ(statGetDeviceParams(kDeviceVersion), "2.3");
        EXPECT_EQ(statGetDeviceParams(kDeviceChannel), "shop");
        EXPECT_EQ(statGetDeviceParams(kDevicePermission), "");
        EXPECT_FALSE(qmToGetPermission());
    }
    EXPECT_EQ(statGetDeviceParams(kDevicePackage), "") << "nobody is there";
    EXPECT_EQ(statGetDeviceParams(kDevicePlatform), "android");
    funConst = nullptr;
}

TEST(Channel, AScriptReportsLoginsAndPayments) {
    struct Recorder : JavaReports {
        void loginSucceeded(const std::string& userData) override { noted += "login " + userData + "|"; }
        void loginFailed(const std::string& reason) override { noted += "no login " + reason + "|"; }
        void paymentEnded(const std::string& result) override { noted += "payment " + result + "|"; }
        std::string noted;
    } recorder;
    JavaReports* const before = std::exchange(JavaReports::current, &recorder);
    // What follows the command word is passed on as it stands, so the braces, the quotes and the
    // space after the colon arrive unchanged.
    std::istringstream text("login {\"uid\": 7}\nloginfail cancel\npayment {\"succeed\": 1}\n");
    Stage stage({64, 40});
    host::Session session;
    session.begin(stage.window());
    host::PlayScript(text, "test.play").play(session);
    EXPECT_EQ(recorder.noted, "login {\"uid\": 7}|no login cancel|payment {\"succeed\": 1}|");
    JavaReports::current = before;
}
