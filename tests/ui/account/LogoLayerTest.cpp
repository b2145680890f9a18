// The way from the start screen into the game, against the stand-in server.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/phone/JavaSide.h"
#include "base/JsonRead.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/services/Base64.h"
#include "engine/widgets/EditBox.h"
#include "model/goods/ChipSoulDate.h"
#include "model/state/PlayerInfo.h"
#include "net/AndroidChannelTool.h"
#include "net/Ask.h"
#include "net/DoneAbove.h"
#include "net/ErrorNotices.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "net/ThinkingAnalyTool.h"
#include "support/OnlineStage.h"
#include "ui/account/LoginLayer.h"
#include "ui/account/LogoLayer.h"
#include "ui/account/NetNoticelayer.h"
#include "ui/account/RoleCreateLayer.h"
#include "ui/account/ServerPartitionLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/overlays/GlobalPrompt.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

// The centre of the 640 × 400 design area. Offsets count from here with y upwards, so {0, -152}
// touches (320, 48).
constexpr Vec2 kMiddle{320, 200};

class StartScreenTest : public testing::Test {
protected:
    StartScreenTest() {
        configuration.SDKChannelId = "official";
        // The LoadedTables inside stage has set funConst to a configuration of its own. This runs
        // after it and puts the fixture's in place, so a test can still change SDKChannelId before
        // it opens a screen.
        funConst = &configuration;
        stage.state.chipSouls = std::make_shared<ChipSoulDate>();
    }
    ~StartScreenTest() override { funConst = nullptr; }

    // With afterLogout set, the screen does not log in by itself with a saved account.
    static void open(bool afterLogout = false) {
        SceneHandler::getInstance()->addFuncLayer(LogoLayer::create(afterLogout));
    }
    static void tap(Vec2 fromMiddle) { OnlineStage::tap(kMiddle + fromMiddle); }
    // Labels that are in the tree but hidden don't count, and the text must match as a whole.
    static bool shows(const std::string& text) {
        const auto labels = OnlineStage::shown<Label>();
        return std::ranges::any_of(
            labels, [&](const Label* label) { return label->isShown() && label->text() == text; });
    }
    /// What the newest toast says.
    static std::string toast() {
        // The labels come in tree order, later siblings after earlier ones, so the last belongs to
        // what was added on top. Without a GlobalPrompt it would be some other text, hence the
        // empty result.
        const auto labels = OnlineStage::shown<Label>();
        return OnlineStage::shown<GlobalPrompt>().empty() ? "" : labels.back()->text();
    }
    static void fill(const std::string& userName, const std::string& password) {
        const auto boxes = OnlineStage::shown<EditBox>();
        // Leaves before the indexing below when no dialog, or more than one, is open. The user
        // name's box comes first in the tree.
        ASSERT_EQ(boxes.size(), 2u);
        boxes[0]->setText(userName);
        boxes[1]->setText(password);
    }

    FunctionConst configuration;
    OnlineStage stage;
    // Refers into stage, which therefore has to be declared before it.
    LoginInfo& login = *stage.state.loginInfo;
};

// Offsets from kMiddle. kRegister switches the account dialog to registering, and kConfirm then
// sends what was filled in; kCreate belongs to RoleCreateLayer.
const Vec2 kStart{0, -152}, kConsent{-182, -118}, kLogin{45, -29}, kRegister{-105, -29}, kConfirm{5, -29},
    kCreate{206, -156};

// Nothing is tapped before the role and the server show, so the saved login has to run by itself.
// Consent is withdrawn first, to show that it is needed for entering and not for logging in.
TEST_F(StartScreenTest, ASavedLoginLeadsToTheRoleAndConsentOpensTheGame) {
    login.addLoginElem(LoginInfo::kOwnAccount, "", "fengyuan", "fengyuan", "");
    login.saveAgreeLogin(false);
    open();
    ASSERT_TRUE(OnlineStage::stepUntil([] { return shows("沈砚  11") && shows("烽原一区"); }));
    EXPECT_EQ(qmData->currentPartition().appAddress, stage.server.address());
    ASSERT_TRUE(OnlineStage::stepUntil([] { return !OnlineStage::shown<NetNoticelayer>().empty(); }));
    // The notice opens by itself over the start screen and has to go before the taps.
    OnlineStage::shown<NetNoticelayer>().back()->removeFromParent();

    tap(kStart);
    EXPECT_EQ(toast(), LL("noagree"));
    tap(kConsent);
    EXPECT_TRUE(login.loadMiAgreeLogin());
    tap(kStart);
    // The first heartbeat serves as the sign that the game was entered.
    EXPECT_TRUE(OnlineStage::stepUntil([&] { return stage.server.received("heartbeatWA") == 1; }));
}

TEST_F(StartScreenTest, AGuestComesBackWithTheSavedId) {
    const Ref<Receiver> screen = make<Receiver>();
    // Registers directly, without a screen, so that the server knows the guest before the start
    // screen opens with nothing but the saved openid.
    ITools::getInstance()->connectingNetwork("register", screen.get(), &Receiver::onHttpRequestCompleted,
                                             SignedRequest().add("registerType", LoginInfo::kGuest).body());
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return !screen->replies.empty(); }));
    const Json::Value guest = readReply(screen->replies[0].body)["result"];
    login.addLoginElem(LoginInfo::kGuest, "", "", "", guest["openid"].asString());
    open();
    EXPECT_TRUE(OnlineStage::stepUntil([] { return shows("烽原一区"); }));
    // The same markCode as in the reply to register shows that the old account came back and no
    // new one was made.
    EXPECT_EQ(login.markCode, guest["markCode"].asInt());
}

TEST_F(StartScreenTest, ALastServerThatIsGoneOpensTheList) {
    // Replaces the server's own answer. The table knows servers 0 and 1, so 77 can't be found
    // there.
    stage.server.handle("getServerList", {"gameID platform gameToken", [](const Call&) {
                                              Json::Value result;
                                              result["lastLoginServer"]["id"] = 77;
                                              return result;
                                          }});
    login.addLoginElem(LoginInfo::kOwnAccount, "", "fengyuan", "fengyuan", "");
    open();
    ASSERT_TRUE(OnlineStage::stepUntil([] { return !OnlineStage::shown<ServerPartitionLayer>().empty(); }));
    // No role may be asked for before a server is chosen.
    EXPECT_EQ(stage.server.received("getInfo"), 0);
}

TEST_F(StartScreenTest, AReplyWithoutTheRoleLeadsNobodyIntoCreatingOne) {
    // The account does have a role, but the reply says nothing of it. That must count as bad data
    // and not as an account without a role, or start would offer to create a second one.
    stage.server.misbehave("getInfo", Fault::Empty);
    login.addLoginElem(LoginInfo::kOwnAccount, "", "fengyuan", "fengyuan", "");
    open();
    ASSERT_TRUE(OnlineStage::stepUntil([] { return !OnlineStage::shown<NetNoticelayer>().empty(); }));
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return !OnlineStage::shown<GlobalPrompt>().empty(); }));
    EXPECT_EQ(toast(), LL("feifashuju"));
    OnlineStage::shown<NetNoticelayer>().back()->removeFromParent();
    tap(kStart);
    EXPECT_TRUE(OnlineStage::shown<RoleCreateLayer>().empty());
}

TEST_F(StartScreenTest, ASavedLoginOfAnUnknownTypeIsNotSent) {
    login.addLoginElem(5, "", "", "", "somebody");
    open();
    // The notice shows that the screen has got through its opening; before that, a count of 0
    // would prove little.
    ASSERT_TRUE(OnlineStage::stepUntil([] { return !OnlineStage::shown<NetNoticelayer>().empty(); }));
    EXPECT_EQ(stage.server.received("otherLogin"), 0);
}

TEST_F(StartScreenTest, NobodyIsLoggedInAgainAfterALogout) {
    login.addLoginElem(LoginInfo::kOwnAccount, "", "fengyuan", "fengyuan", "");
    open(true);
    // The absence of a login gives no signal to wait for, so frames run for 400 ms of real time,
    // in which an automatic one could start.
    const auto end = std::chrono::steady_clock::now() + std::chrono::milliseconds(400);
    OnlineStage::stepUntil([&] { return std::chrono::steady_clock::now() > end; });
    EXPECT_EQ(stage.server.received("hello"), 0);
    tap({0, -115});
    EXPECT_EQ(OnlineStage::shown<LoginLayer>().size(), 1u);
}

TEST_F(StartScreenTest, AChannelLoginIsSignedWithTheAnalyticsId) {
    configuration.SDKChannelId = "quick";
    // The spaces here and in the login report below are deliberate: both texts are expected at the
    // server without them, so they must have been parsed and written anew.
    ThinkingAnalyTool::getInstance()->setStrThinkingAnaly("{ \"id\": 7 }");
    std::string userData, client;
    stage.server.handle("channelLogin", {"gameID channelID userData clientInfo", [&](const Call& call) {
                                             userData = base64Decode(call.text("userData"));
                                             client = base64Decode(call.text("clientInfo"));
                                             Json::Value result;
                                             result["gameToken"] = call.world.accounts.begin()->second.token =
                                                 "channel's";
                                             result["markCode"] = 10001;
                                             return result;
                                         }});
    open(true);
    LogoLayer::onLoginSucceed("{ \"uid\": \"a\" }");
    EXPECT_TRUE(OnlineStage::stepUntil([] { return shows("沈砚  11"); }));
    EXPECT_EQ(userData, R"({"uid":"a"})");
    EXPECT_EQ(client, R"({"id":7})");
    // A channel's login is filed under the same type as an account of the game's own.
    EXPECT_EQ(login.loginId, LoginInfo::kOwnAccount);
    // The tool is a singleton that outlives this test, so the id must not stay in it.
    ThinkingAnalyTool::getInstance()->setStrThinkingAnaly("");
}

// The phone reports success from within the "Login" call itself, so the screen must be ready to
// receive a report before it makes that call.
TEST_F(StartScreenTest, AChannelMayAnswerBeforeItsLoginCallReturns) {
    struct HastyPhone : JavaSide {
        std::optional<Value> call(const char*, const char* method, const char*,
                                  std::span<const Value>) override {
            if (std::string_view(method) != "Login") return std::nullopt;
            LogoLayer::onLoginSucceed(R"({"userName":"fengyuan"})");
            return 0;
        }
    } phone;
    configuration.SDKChannelId = "google";
    // Keeps the former phone to put it back at the end, because this one is a local object and the
    // pointer would outlive it.
    JavaSide* const before = std::exchange(JavaSide::current, &phone);
    open(true);
    EXPECT_TRUE(OnlineStage::stepUntil([] { return shows("沈砚  11"); }));
    JavaSide::current = before;
}

TEST_F(StartScreenTest, TheChannelKnowsTheScreenThatShows) {
    const auto known = [] { return AndroidChannelTool::getInstance()->getLayLogo(); };
    open(true);
    returnToLogin();
    // Two screens exist until this frame. When the first one goes, it must not clear the pointer
    // that the second has registered.
    Director::instance().frame();  // the first one goes
    ASSERT_TRUE(known());
    EXPECT_EQ(known(), LogoLayer::current());
    SceneHandler::getInstance()->removeFuncLayer();
    Director::instance().frame();
    // With no successor the pointer has to become null, or the channel would go on using a
    // destroyed screen.
    EXPECT_FALSE(known());
}

// Covers two orders of events: a report after the screen closed but before it is destroyed, and a
// report to a screen that was created while the former was still open.
TEST_F(StartScreenTest, AClosedOneHearsNoLoginButTheNextDoes) {
    const auto report = [] { LogoLayer::onLoginSucceed(R"({"userName":"fengyuan"})"); };
    configuration.SDKChannelId = "quick";
    open(true);
    LogoLayer::current()->closeLayer();
    report();
    // No frame has run since closeLayer, so the object still exists and must ignore the report by
    // itself.
    EXPECT_FALSE(Ask::isUnderWay("channelLogin")) << "it lives on until the frame ends";

    open(true);
    // The next screen is created before the last one closes, so that closing must not take the
    // login reports away from it.
    LogoLayer *const last = LogoLayer::current(), *const next = LogoLayer::create(true);
    last->closeLayer();
    SceneHandler::getInstance()->addFuncLayer(next);
    report();
    EXPECT_TRUE(OnlineStage::stepUntil([] { return shows("沈砚  11"); }));
}

// Opening the start screen on this channel normally calls the phone's "Login" at once. Under a
// notice that would log the player in again before the notice was read, so the call has to wait
// for returnToLogin.
TEST_F(StartScreenTest, UnderANoticeNoChannelLogsInByItself) {
    struct Phone : JavaSide {
        std::optional<Value> call(const char*, const char* method, const char*,
                                  std::span<const Value>) override {
            // The comparison adds 1 for "Login" and 0 for other methods.
            logins += std::string_view(method) == "Login";
            return std::nullopt;
        }
        int logins = 0;
    } phone;
    configuration.SDKChannelId = "google";
    JavaSide* const before = std::exchange(JavaSide::current, &phone);
    closeAccount(PopType::SystemNotice, "on another device");
    EXPECT_EQ(phone.logins, 0);
    EXPECT_TRUE(shows("on another device"));
    stage.server.control("displace fengyuan");
    reloadPlayer();
    // Waits until the request has been both received and finished on the client's side, as it is
    // the reply that could set off a login.
    ASSERT_TRUE(OnlineStage::stepUntil(
        [&] { return stage.server.received("getInfo") == 1 && !Ask::isUnderWay("getInfo"); }));
    EXPECT_EQ(phone.logins, 0);
    returnToLogin();
    EXPECT_EQ(phone.logins, 1);
    JavaSide::current = before;
}

TEST_F(StartScreenTest, TheAccountDialogSendsOnlyWhatCanBeAnAccount) {
    login.saveAgreeLogin(false);
    open(true);
    tap({0, -115});
    fill("", "");
    tap(kLogin);
    // Both fields are empty, yet the complaint is about consent, so consent is checked first.
    EXPECT_EQ(toast(), LL("qingyuedubingtongyixi"));
    login.saveAgreeLogin(true);
    OnlineStage::shown<LoginLayer>().back()->removeFromParent();

    tap({0, -115});
    // The first case has two bad fields and complains of the name, so the name is checked before
    // the password. The last has a valid name, so that its password alone is at fault.
    const struct {
        const char *userName, *password, *complaint;
    } cases[] = {
        {"", "", "zhanghaocuowu"},
        {"user1", "password", "zhanghaocuowu"},
        {"user-01", "password", "zhanghaocuowu"},
        {"烽原烽原", "password", "zhanghaocuowu"},
        {"user_01", "pass 01", "mimacuowu"},
    };
    // The stage's constructor has already sent a loginWA, so the count is compared with this value
    // and not with 0.
    const int before = stage.server.received("loginWA");
    for (const auto& one : cases) {
        fill(one.userName, one.password);
        tap(kLogin);
        EXPECT_EQ(toast(), LL(one.complaint)) << one.userName << ' ' << one.password;
    }
    fill("user_01", "pass01");
    tap(kLogin);
    EXPECT_TRUE(OnlineStage::stepUntil([&] { return stage.server.received("loginWA") > before; }));
    // Exactly one more request means that none of the five refused cases was sent.
    EXPECT_EQ(stage.server.received("loginWA"), before + 1);
}

TEST_F(StartScreenTest, ANewAccountIsRememberedAndLeadsToANewRole) {
    login.saveAgreeLogin(true);
    open(true);
    tap({0, -115});
    // Another account is typed in before switching to registering, so that text left over from the
    // login form would show up in what is saved.
    fill("fengyuan", "fengyuan");
    tap(kRegister);
    fill("newcomer", "secret1");
    tap(kConfirm);
    ASSERT_TRUE(OnlineStage::stepUntil([] { return shows("烽原一区"); }));
    EXPECT_TRUE(OnlineStage::shown<LoginLayer>().empty());
    const LoginElem* const saved = login.getLoginElem(LoginInfo::kOwnAccount);
    ASSERT_TRUE(saved);
    EXPECT_EQ(saved->userName, "newcomer");
    EXPECT_EQ(saved->password, "secret1");
    // An empty heroMap means that the new account has no role yet, so start leads to creating one.
    EXPECT_TRUE(stage.state.playerInfo->heroMap.empty());

    tap(kStart);
    ASSERT_EQ(OnlineStage::shown<RoleCreateLayer>().size(), 1u);
    OnlineStage::shown<EditBox>().at(0)->setText("晏如晦");
    tap(kCreate);
    // Creating the role leads on without another tap: the war id is set, and both the start screen
    // and the creation layer have closed.
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return stage.state.battleWarId == 500; }));
    EXPECT_TRUE(OnlineStage::shown<LogoLayer>().empty());
    EXPECT_TRUE(OnlineStage::shown<RoleCreateLayer>().empty());
    EXPECT_TRUE(OnlineStage::stepUntil([&] { return stage.server.received("heartbeatWA") == 1; }));
}

TEST_F(StartScreenTest, ABoundGuestLogsInWithTheAccountFromThenOn) {
    login.saveAgreeLogin(true);
    login.addLoginElem(LoginInfo::kGuest, "", "", "", "guest10003");
    // Answers that the binding succeeded, so the test is about what the client then stores.
    stage.server.handle("bindingUserWA", {"gameToken username password", [](const Call&) {
                                              Json::Value result;
                                              result["isTrue"] = 1;
                                              return result;
                                          }});
    // Opened with true, the dialog is in its binding form, where kConfirm works without a tap on
    // kRegister.
    SceneHandler::getInstance()->addFuncLayer(LoginLayer::create(nullptr, true));
    fill("newcomer", "secret1");
    tap(kConfirm);
    ASSERT_TRUE(OnlineStage::stepUntil([] { return OnlineStage::shown<LoginLayer>().empty(); }));
    EXPECT_EQ(login.loginId, LoginInfo::kOwnAccount);
    // The guest's entry has to go as well, or two saved logins would stand for one player.
    EXPECT_FALSE(login.getLoginElem(LoginInfo::kGuest));
}

// Enters twice as the same player and then as a new one. What was gathered must survive the second
// entry and be gone after the third.
TEST_F(StartScreenTest, ANewcomerTakesNothingOverFromWhoPlayedBefore) {
    struct Phone : JavaSide {
        std::optional<Value> call(const char*, const char* method, const char*,
                                  std::span<const Value> arguments) override {
            Json::Value report;
            // Takes the balance from a platform report that can be read as JSON, so jade holds
            // what the channel was last told.
            if (std::string_view(method) == "qmPlatformCall" &&
                readJson(std::get<std::string>(arguments[0]), report))
                takeMember(jade, report, "gameRoleBalance");
            return std::nullopt;
        }
        std::string jade;
    } phone;
    configuration.SDKChannelId = "quick";
    login.saveAgreeLogin(true);
    JavaSide* const before = std::exchange(JavaSide::current, &phone);
    const auto enter = [](const std::string& user) {
        returnToLogin();
        // For "newcomer" this builds {"userName":"newcomer"}.
        LogoLayer::onLoginSucceed(R"({"userName":")" + user + "\"}");
        EXPECT_TRUE(OnlineStage::stepUntil([] { return shows("烽原一区"); }));
        tap(kStart);
    };
    const auto strongest = [] { return ThinkingAnalyTool::getInstance()->getMVPActoAttack().heroId; };

    enter("fengyuan");
    stage.state.jade = 700;
    ThinkingAnalyTool::getInstance()->addHeroAttack(7, 900);
    // The same player returns, so the jade and the strongest hero must still be there.
    enter("fengyuan");
    EXPECT_EQ(phone.jade, "700");
    EXPECT_EQ(strongest(), 7);

    HistoryActor fighter;
    // Leaves traces in the fighters, the jade and the home page's offset before somebody else
    // enters.
    stage.state.ownList = {&fighter};
    stage.state.jade = 700;
    Net_HomePage::ms_fOffsetX = 90;
    enter("newcomer");
    EXPECT_EQ(OnlineStage::shown<RoleCreateLayer>().size(), 1u);
    // The channel must be told the newcomer's own balance of 0 and not the 700 left in the state.
    EXPECT_EQ(phone.jade, "0");
    EXPECT_EQ(strongest(), 0);
    EXPECT_EQ(Net_HomePage::ms_fOffsetX, 0);
    JavaSide::current = before;
}

}  // namespace
