/*
 * Drives the heartbeat that fetches news and notices, and the queue that shows them. The fixture's
 * server answers each heartbeat with whatever text the test has put into the answer by then, and
 * notes who reported. Replies can bring lines for the news bar, a message, or a status that stops
 * the player; the player's own deeds join the lines through AddNetPrompt(). Time passes only by
 * frames, so the tests choose when the next minute comes and when a line ends. Notices and
 * covering screens hold the lines back, which is why several tests close them before reading the
 * news.
 */
#include "net/screens/NetPromptTool.h"

#include <gmock/gmock.h>

#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/services/Tasks.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/Menu.h"
#include "model/state/PlayerInfo.h"
#include "net/screens/NoticePromptLayer.h"
#include "support/OnlineStage.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::MatchesRegex;
using testing::Not;

namespace {

class NetPromptToolTest : public testing::Test {
protected:
    NetPromptToolTest() {
        LL("", true);
        stage.state.playerInfo->Name = "Mu";
        // The answer is parsed when a call arrives, not here, so a test has to change it before
        // the heartbeat that should receive it.
        stage.server.handle("heartbeatWA",
                            {"username isFirst gamePackage gameToken", [this](const Call& call) {
                                 reports.push_back(call.text("username") + call.fields["isFirst"].asString());
                                 Json::Value result;
                                 readJson(answer, result);
                                 return result;
                             }});
    }

    static bool wait(const std::function<bool()>& done) { return OnlineStage::stepUntil(done); }
    /// Lets a minute pass, and another frame.
    static void nextMinute() {
        Director::instance().frame(60);
        Director::instance().frame();
    }
    /// What the bar shows once the line has come to rest.
    static std::string news() {
        // Only labels inside the clipping area count, so a line that is still outside the bar or
        // has left it reads as "".
        for (int i = 0; i < 36; ++i) Director::instance().frame();
        std::string text;
        for (Label* label : OnlineStage::shown<Label>())
            if (label->isShown() && label->isInsideClips(label->nodeToWorld({1, 1}))) text += label->text();
        return text;
    }
    static std::string nextNews() {
        // One long frame ends the line on show, and news() then lets the next one come to rest.
        Director::instance().frame(3.5f);
        return news();
    }
    static bool newsCome() {
        return wait([] { return !OnlineStage::shown<Label>().empty(); });
    }

    // The names that deeds refer to: item 5 is the Axe, hero 2 is Jo and map 7 is Ford. Number 99,
    // used below, is in none of the tables.
    OnlineStage stage{{{"dic_item", R"([{"good_id": 5, "name": "Axe"}])"},
                       {"dic_hero", R"([{"hid": 1, "name": "a"}, {"hid": 2, "name": "Jo"}])"},
                       {"net_story", R"([{"mapid": 7, "name": "Ford"}])"}}};
    NetPromptTool& tool = *NetPromptTool::getInstance();
    std::string answer;
    std::vector<std::string> reports;
};

// A line is known by its index. Index 1 comes with all three replies and is shown for the first
// and the third, but skipped for the second. The line "new" gets another index each time, 3, 4 and
// 5, and so counts as a new line. What Mu said is left out, because that is the player's own name.
TEST_F(NetPromptToolTest, ALineOfThreeRepliesRunningIsShownTwice) {
    stage.state.loginInfo->loginId = LoginInfo::kOwnAccount;
    stage.state.loginInfo->logins[LoginInfo::kOwnAccount].userName = "user";
    const auto replyWith = [](int index) {
        return R"({"status": 1, "sysMes": "hello", "barrageArr": [
            {"index": 1, "playerName": "Jo", "content": "old Q", "info": {"Q1": "line"}},
            {"index": 2, "playerName": "Mu", "content": "own"},
            {"index": )" +
               std::to_string(index) + R"(, "playerName": "Jo", "content": "new"}]})";
    };
    answer = replyWith(3);
    tool.StartGetNetPrompt(true);
    ASSERT_TRUE(wait([] { return !OnlineStage::shown<NoticePromptLayer>().empty(); }));
    // The notice holds the news back, so it has to go before the lines can be read.
    OnlineStage::shown<NoticePromptLayer>()[0]->removeFromParent();
    EXPECT_EQ(news(), "old line");
    EXPECT_EQ(nextNews(), "new");
    EXPECT_EQ(nextNews(), "");

    answer = replyWith(4);
    nextMinute();
    ASSERT_TRUE(newsCome());
    EXPECT_EQ(news(), "new");
    EXPECT_EQ(nextNews(), "");
    EXPECT_TRUE(OnlineStage::shown<NoticePromptLayer>().empty()) << "once a login";

    answer = replyWith(5);
    nextMinute();
    ASSERT_TRUE(newsCome());
    EXPECT_EQ(news(), "old line");
    // Each report ends in isFirst, which is 1 for the heartbeat that starts the series and 0 for
    // those of the following minutes.
    EXPECT_THAT(reports, ElementsAre("dXNlcg==1", "dXNlcg==0", "dXNlcg==0"));
}

TEST_F(NetPromptToolTest, AnEmptyMessageIsNone) {
    answer = R"({"sysMes": "", "barrageArr": [{"index": 1, "playerName": "Jo", "content": "new"}]})";
    tool.StartGetNetPrompt(true);
    // The line came with the same reply, so once it shows, a notice would have had its chance to
    // appear.
    ASSERT_TRUE(newsCome());
    EXPECT_TRUE(OnlineStage::shown<NoticePromptLayer>().empty());
}

// With status 2 the confirmation ends the game, whereas status 0 in the next test offers a second
// button.
TEST_F(NetPromptToolTest, AnAccountThatMustStopCanOnlyLeave) {
    answer = R"({"status": 2, "msg": "closed"})";
    tool.StartGetNetPrompt(false);
    ASSERT_TRUE(wait([] { return !OnlineStage::shown<MenuItem>().empty(); }));
    OnlineStage::confirm(*Director::instance().scene());
    EXPECT_TRUE(Director::instance().hasEnded());
}

TEST_F(NetPromptToolTest, AnAccountWithoutANameMayBindItAndGoOn) {
    answer = R"({"status": 0, "msg": "who are you?"})";
    tool.StartGetNetPrompt(false);
    ASSERT_TRUE(wait([] { return !OnlineStage::shown<MenuItem>().empty(); }));
    const auto buttons = OnlineStage::shown<MenuItem>();
    ASSERT_EQ(buttons.size(), 2u);
    // This minute passes with the notice open and must send no heartbeat. The count of 2 at the
    // end is the first one and the one after the form was sent.
    nextMinute();
    buttons[1]->activate();
    // The form has to survive the removal of the current screen, or the two fields below would be
    // missing.
    SceneHandler::getInstance()->removeFuncLayer();  // a battle ends meanwhile
    const auto fields = OnlineStage::shown<EditBox>();
    ASSERT_EQ(fields.size(), 2u);
    fields[0]->setText("Mu");
    fields[1]->setText("12345678901234567X");

    // Set before the form is sent, since the heartbeat that follows would otherwise bring the old
    // status again.
    answer = R"({"barrageArr": [{"index": 1, "playerName": "Jo", "content": "new"}]})";
    OnlineStage::shown<MenuItem>().back()->activate();
    ASSERT_TRUE(wait([] { return OnlineStage::shown<EditBox>().empty(); }));
    ASSERT_TRUE(newsCome());
    EXPECT_EQ(reports.size(), 2u) << "silent while the notice was open";
}

// Each of the three answers opens something that counts as telling. A deed added meanwhile has to
// wait, and forgetNews() both closes what is open and drops that deed. This also clears the way
// for the next round.
TEST_F(NetPromptToolTest, WhatItTellsGoesWithThePlayerAndHoldsTheNewsBack) {
    const char* const answers[] = {R"({"status": 2, "msg": "closed"})", R"({"status": 0, "msg": "who?"})",
                                   R"({"sysMes": "hello"})"};
    for (const char* const told : answers) {
        answer = told;
        tool.StartGetNetPrompt(true);
        ASSERT_TRUE(wait([this] { return tool.isTelling(); })) << told;
        tool.AddNetPrompt(Deeds::Crafted, 5);
        EXPECT_THAT(news(), Not(HasSubstr("Axe"))) << told;
        tool.forgetNews();
        EXPECT_FALSE(tool.isTelling()) << told;
        EXPECT_EQ(news(), "") << told;
    }
}

// The first loop names things that are in no table, and type 6, which isn't among the deeds
// listed; none of them may leave a line in the queue. The real deeds are then added all at once
// and must appear one by one in that order. For hero 2 the value 5 adds 金 to the line, while 6
// adds nothing and must not leave a bare Q behind.
TEST_F(NetPromptToolTest, DeedsOfThePlayerAreAnnounced) {
    const struct {
        int type, value1, value2;
        const char* text;
    } deeds[] = {
        {1, 5, 10, ".*Mu.*Axe.*10.*"}, {2, 2, 5, ".*Mu.*Jo.*金.*"}, {2, 2, 6, ".*Mu.*Jo[^Q]*"},
        {3, 2, -1, ".*Jo.*Mu.*"},      {4, 5, -1, ".*Mu.*Axe.*"},   {5, 7, -1, ".*Mu.*Ford.*"},
    };
    for (const int type : {1, 2, 3, 4, 5, 6}) tool.AddNetPrompt(type, 99, 1);
    EXPECT_EQ(news(), "") << "of things that don't exist";
    for (const auto& deed : deeds) tool.AddNetPrompt(deed.type, deed.value1, deed.value2);
    std::string shown = news();
    for (const auto& deed : deeds) {
        EXPECT_THAT(shown, MatchesRegex(deed.text));
        shown = nextNews();
    }
    EXPECT_EQ(shown, "");
}

TEST_F(NetPromptToolTest, NewsWaitUnderAScreenThatTheyWouldCover) {
    SceneHandler& screens = *SceneHandler::getInstance();
    Layer* const place = Layer::create();
    screens.addFuncLayer(place);
    tool.showNewsOver(*place);
    tool.AddNetPrompt(Deeds::Crafted, 5);
    EXPECT_THAT(news(), MatchesRegex(".*Axe.*"));

    Layer* const page = Layer::create();
    screens.addFuncLayer(page);
    tool.AddNetPrompt(Deeds::Recruited, 2);
    EXPECT_EQ(news(), "") << "at once";
    // Time under the covering page doesn't use up a line: the Axe is still first when the page has
    // gone, and the recruit added meanwhile follows it.
    EXPECT_EQ(nextNews(), "");
    page->removeFromParent();
    EXPECT_THAT(news(), MatchesRegex(".*Axe.*")) << "begins again";
    EXPECT_THAT(nextNews(), MatchesRegex(".*Jo.*"));
    EXPECT_EQ(nextNews(), "");
}

// The player's own deed keeps its place in the queue, but a waiting line from others gives way to
// a later one. So the Axe is followed by "second", and "first" is never seen.
TEST_F(NetPromptToolTest, OfWhatOthersDidOnlyTheLatestWaits) {
    SceneHandler::getInstance()->addFuncLayer(Layer::create());
    tool.AddNetPrompt(Deeds::Crafted, 5);
    answer = R"({"barrageArr": [{"index": 1, "playerName": "Jo", "content": "first"}]})";
    tool.StartGetNetPrompt(false);
    // The report only shows that the request arrived. The pending work must be done too, so that
    // "first" is already waiting when the next reply comes.
    ASSERT_TRUE(wait([&] { return reports.size() == 1 && !isWorkPending(); }));
    answer = R"({"sysMes": "hello", "barrageArr": [{"index": 2, "playerName": "Jo", "content": "second"}]})";
    nextMinute();
    // The line itself can't be seen under the layer, so the message sent along with it serves as
    // the sign that the reply was handled.
    ASSERT_TRUE(wait([] { return !OnlineStage::shown<NoticePromptLayer>().empty(); }));
    SceneHandler::getInstance()->removeFuncLayer();
    EXPECT_THAT(news(), MatchesRegex(".*Axe.*"));
    EXPECT_EQ(nextNews(), "second");
    EXPECT_EQ(nextNews(), "");
}

TEST_F(NetPromptToolTest, OnlyATouchBesideTheNoticeClosesIt) {
    SceneHandler::getInstance()->addFuncLayer(NoticePromptLayer::create("hello"));
    EventDispatcher& events = Director::instance().events();
    Director::instance().frame();
    // The first point lies on the notice and the second below it. The check at the start of the
    // second round is what proves that the first touch left the notice open.
    for (const Vec2 point : {Vec2{320, 200}, Vec2{320, 20}}) {
        EXPECT_EQ(OnlineStage::shown<NoticePromptLayer>().size(), 1u);
        events.touchBegan(0, point);
        events.touchEnded(0, point);
    }
    EXPECT_TRUE(OnlineStage::shown<NoticePromptLayer>().empty());
}

}  // namespace
