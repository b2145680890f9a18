#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "net/LoginInfo.h"
#include "support/BattleFixture.h"
#include "support/StartedGame.h"
#include "ui/account/LogoLayer.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

Json::Value json(std::string_view text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value)) << text;
    return value;
}

/// All texts below a node.
std::vector<std::string> textsOf(const Node& node) {
    std::vector<std::string> texts;
    if (const auto* label = dynamic_cast<const Label*>(&node)) texts.push_back(label->text());
    for (const auto& child : node.children())
        for (std::string& text : textsOf(*child)) texts.push_back(std::move(text));
    return texts;
}

}  // namespace

TEST(ServerErrorTest, ErrorsAreToldInTheWordsOfTheTableWhenItHasThem) {
    StartedGame game;
    game.tables.net_error_msg = {{7, "seven"}};
    const struct {
        const char* reply;
        std::vector<std::string> told;
    } cases[] = {
        {R"({"code": 7, "error": "x"})", {"seven"}},
        {R"({"code": 8, "error": "x"})", {"x"}},
        {R"({"code": 8, "error": {"error": "closing", "isOpen": 0}})", {"closing"}},
        {R"({"code": 8, "error": {"code": 7, "message": "m"}})", {"seven"}},
        {R"({"code": 8, "error": {"code": 99999, "message": "m"}})", {"code=99999, m"}},
        {R"({"code": 8, "error": {"code": -1, "message": "m"}})", {}},
        {R"({"code": 7, "error": 5})", {}},
        {R"({"code": "7", "error": "x"})", {}},
        {R"(["code"])", {}},
    };
    Scene& scene = *Director::instance().scene();
    for (const auto& [reply, told] : cases) {
        const auto before = scene.children().size();
        game.state.parseErrorMsg(json(reply), "");
        ASSERT_EQ(scene.children().size(), before + told.size()) << reply;
        if (told.empty()) continue;
        EXPECT_EQ(textsOf(*scene.children().back()), told) << reply;
        scene.children().back()->removeFromParent();
    }
    game.state.parseErrorMsg(json(R"({"code": 124})"), "getInfo");
    EXPECT_TRUE(dynamic_cast<PopLayer*>(scene.children().back().get()));
}

TEST(ServerErrorTest, AClosedAccountEndsAtTheLoginScreen) {
    StartedGame game;
    game.state.parseErrorMsg(json(R"({"code": 5, "error": {"error": "closed", "isOpen": 1}})"), "");
    const auto layers = Director::instance().scene()->children();
    EXPECT_EQ(textsOf(*layers.back()), std::vector<std::string>{"closed"});
    const auto screens = layers[2]->children();
    ASSERT_EQ(screens.size(), 1u);
    EXPECT_TRUE(dynamic_cast<LogoLayer*>(screens[0].get()));
}

class GateTest : public BattleFixture {};

TEST_F(GateTest, AFeatureOpensWithEnoughHeroesOfALevel) {
    hero.setActorIdAttribute("ACTOR_LEVEL", 30, false);
    EXPECT_TRUE(state.isReachCondition(1, 30, false));
    EXPECT_TRUE(state.isReachCondition(2, 10, false));
    EXPECT_FALSE(state.isReachCondition(2, 11, false));
    EXPECT_FALSE(state.isReachCondition(3, 1, false)) << "only the army counts";
}

TEST_F(GateTest, TheNoticeOfAnOpenedFeatureIsDueOnce) {
    const TempDirectory saved;
    state.loginInfo = std::make_shared<LoginInfo>();
    for (const int id : {1, 500}) tables.net_prompt.require(id);
    state.popOpenNotice(1);
    state.popOpenNotice(501);
    EXPECT_EQ(state.pendingOpenNotice, 0) << "two heroes are too few, and 501 opens nothing";
    state.army = {0, 1, 2, 3};
    for (const int id : {1, 500}) {
        state.popOpenNotice(id);
        EXPECT_EQ(state.pendingOpenNotice, id);
        state.pendingOpenNotice = 0;
        state.popOpenNotice(id);
        EXPECT_EQ(state.pendingOpenNotice, 0);
    }
}

TEST_F(GateTest, OnlyARowClosesASystem) {
    tables.system_open_control.require(1).open = 0;
    tables.system_open_control.require(2).open = 1;
    EXPECT_FALSE(state.isSystemOpen(1));
    EXPECT_TRUE(state.isSystemOpen(2));
    EXPECT_TRUE(state.isSystemOpen(3));
}

TEST_F(GateTest, WhatAReplyGaveBackIsNamed) {
    state.jade = 10;
    state.jadeSeal = 4;
    const std::string comma = LL("dunhao");
    EXPECT_EQ(
        state.getRestoreNotice(json(R"({"goods": [{"goodID": 1, "count": 2}, {"goodID": 3, "count": 1}]})")),
        "swordx2" + comma + "ringx1");
    EXPECT_EQ(state.getRestoreNotice(json(R"({"jade": 15, "jadeSeal": 5})")),
              formatText("%sx5%s%sx1", LL("gouyu"), comma, LL("yuxi")));
    EXPECT_EQ(state.getRestoreNotice(json(R"({"goods": 3, "jade": 9, "jadeSeal": "5"})")), "");
    EXPECT_EQ(state.jade, 10);
}
