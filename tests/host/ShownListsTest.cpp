/*
 * Records the texts of a screen once and checks how later states compare with that record. The
 * fixture's constructor writes the list for hero.png; each later call of lists() looks at the
 * stage again and returns a report, empty when nothing differs.
 */
#include "host/play/ShownLists.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "app/nodes/VxLayer.h"
#include "engine/draw/Label.h"
#include "host/play/Sight.h"
#include "support/Stage.h"

using namespace engine;
using testing::HasSubstr;

namespace {

/// Two headings, a text under each, and three stars.
class ShownListsTest : public testing::Test {
protected:
    ShownListsTest() {
        stage.scene().addChild(screen);
        std::filesystem::create_directories(folder + "/shown");
        put("Heroes", {100, 300});
        put("Items", {400, 303});
        put("none", {100, 200});
        put("none", {400, 200});
        for (float x : {100.f, 130.f, 160.f}) put("star", {x, 100});
        EXPECT_EQ(lists(true), "");
    }
    ~ShownListsTest() override { std::filesystem::remove_all(folder); }

    Label* put(const std::string& text, Vec2 position) {
        Label* const label = Label::create(text, 20);
        label->setPosition(position);
        screen->addChild(label);
        return label;
    }
    Node& child(size_t index) { return *screen->children()[index]; }

    /// What a script reports whose only shot shows the screen as it is.
    std::string lists(bool writes = false) {
        host::ShownLists lists(folder + "/hero.play", writes, false);
        lists.compare("hero.png", "hero.play:7", host::Sight());
        return lists.report();
    }

    // The process number keeps test programs that run at the same time out of each other's folder.
    const std::string folder = testing::TempDir() + "lists" + std::to_string(getpid());
    Stage stage;
    VxLayer* const screen = VxLayer::create();
};

}  // namespace

TEST_F(ShownListsTest, NameWhatIsMissingNewOrExchanged) {
    // A shift of 2 across and 1 down still counts as the same place.
    child(0).setPosition(102, 299);
    EXPECT_EQ(lists(), "");

    // The headings trade places, so the texts are the same and only their order differs.
    child(0).setPosition(400, 303);
    child(1).setPosition(100, 300);
    EXPECT_EQ(lists(),
              "hero.play:7: hero.png shows something else:\n  other order; before:\n    "
              "\"Heroes\"\t\"Items\"\n  now:\n    \"Items\"\t\"Heroes\"\n");
    child(0).setPosition(100, 300);
    child(1).setPosition(400, 303);

    // One of three equal stars goes, so equal texts have to be counted, not just looked up.
    child(5).setVisible(false);
    put("dot", {600, 20});
    EXPECT_THAT(lists(), HasSubstr("\n  missing:  \"star\"\n  new:  \"dot\"\n"));
}

TEST_F(ShownListsTest, AreWantedOnlyWhereTheyAreKept) {
    const auto report = [](const std::string& script) {
        host::ShownLists lists(script, false, false);
        lists.compare("other.png", "here", host::Sight());
        return lists.report();
    };
    // The first script has a folder named shown beside it, so a shot without a list is reported.
    // The second lies inside that folder and has none beside it, so no list is wanted.
    EXPECT_THAT(report(folder + "/hero.play"), HasSubstr("here: other.png has no list"));
    EXPECT_EQ(report(folder + "/shown/hero.play"), "");
}
