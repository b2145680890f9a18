#include "net/ErrorNotices.h"

#include "base/JsonRead.h"
#include "engine/draw/Label.h"
#include "support/StartedGame.h"
#include "ui/account/LogoLayer.h"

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
        parseErrorMsg(json(reply));
        ASSERT_EQ(scene.children().size(), before + told.size()) << reply;
        if (told.empty()) continue;
        EXPECT_EQ(textsOf(*scene.children().back()), told) << reply;
        scene.children().back()->removeFromParent();
    }
}

TEST(ServerErrorTest, AClosedAccountEndsAtTheLoginScreen) {
    StartedGame game;
    parseErrorMsg(json(R"({"code": 5, "error": {"error": "closed", "isOpen": 1}})"));
    const auto layers = Director::instance().scene()->children();
    EXPECT_EQ(textsOf(*layers.back()), std::vector<std::string>{"closed"});
    const auto screens = layers[2]->children();
    ASSERT_EQ(screens.size(), 1u);
    EXPECT_TRUE(dynamic_cast<LogoLayer*>(screens[0].get()));
}
