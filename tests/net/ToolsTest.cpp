/*
 * Checks what the shared tools put on a scene: touch locks, spinners, number pictures, toasts,
 * loading screens and currency bars. The tests call the tools, let PlainStage run frames where
 * time matters, and then look at the scene's children, the returned sprites or the registered
 * bars. The tools are one shared instance, so a test has to undo the locks it sets.
 */
#include <gmock/gmock.h>

#include "engine/draw/Sprite.h"
#include "net/ITools.h"
#include "support/LoadedTables.h"
#include "support/Paths.h"
#include "support/PlainStage.h"
#include "support/TempDirectory.h"
#include "ui/kit/overlays/GlobalPrompt.h"
#include "ui/kit/overlays/TouchSetLayer.h"

using namespace engine;

namespace {

class ToolsTest : public testing::Test {
protected:
    ToolsTest() { files().setPackagedRoot(sampleDirectory()); }
    static std::vector<Ref<Node>> layers() { return PlainStage::scene().children(); }

    const TempDirectory directory;
    PlainStage stage;
    ITools& tools = *ITools::getInstance();
};

TEST_F(ToolsTest, AnOverlayStaysUntilItsLastUserIsDone) {
    // A release without a hold counts for nothing. If it led to -1, the two holds below would make
    // 1, and the single release after them would already remove the layer.
    tools.setTouchEnabled(true);
    tools.setTouchEnabled(false);
    tools.setTouchEnabled(false);
    ASSERT_EQ(layers().size(), 1u);
    EXPECT_TRUE(dynamic_cast<TouchSetLayer*>(layers()[0].get()));
    EXPECT_EQ(layers()[0]->z(), 98);
    tools.setTouchEnabled(true);
    EXPECT_EQ(layers().size(), 1u);
    tools.setTouchEnabled(true);
    tools.setTouchEnabled(true);
    EXPECT_TRUE(layers().empty());
    tools.setTouchEnabled(false);
    EXPECT_EQ(layers().size(), 1u);
    tools.setTouchEnabled(true);
}

TEST_F(ToolsTest, TheSpinnerShowsAfterASecondAndHoldsTouchesBackAtOnce) {
    tools.addWaitLayer(true);
    tools.addWaitLayer(false);
    // After 59 frames the layer exists but is still empty; by frame 61 the spinner has come.
    PlainStage::frames(59);
    EXPECT_TRUE(layers().at(0)->children().empty());
    PlainStage::frames(2);
    EXPECT_FALSE(layers().at(0)->children().empty());
    tools.removeWaitLayer();
    tools.removeWaitLayer();
    EXPECT_TRUE(layers().empty());
}

TEST_F(ToolsTest, ANumberIsARowOfDigitsThatHangOnItsRoot) {
    // Digits are nested, each the first child of the one before, so the walk measures world
    // positions against the root instead of local offsets.
    const auto offsets = [](Sprite* number) {
        std::vector<float> result;
        for (Node* digit = number; digit; digit = digit->children().empty() ? nullptr : digit->children()[0])
            result.push_back(digit->nodeToWorld({}).x - number->nodeToWorld({}).x);
        return result;
    };
    const float width = tools.getNumSprite(0, true, 1)->contentSize().width;
    ASSERT_GT(width, 0);
    EXPECT_THAT(offsets(tools.getNumSprite(0, true, 1)), testing::ElementsAre(0));
    // With true the row grows to the left of its root, with false to the right.
    EXPECT_THAT(offsets(tools.getNumSprite(305, true, 1)), testing::ElementsAre(0, -width, -2 * width));
    EXPECT_THAT(offsets(tools.getNumSprite(305, false, 1)), testing::ElementsAre(0, width, 2 * width));
    EXPECT_EQ(tools.getNumSprite(12, true, 99)->contentSize().width, 0) << "pictures are missing";
}

TEST_F(ToolsTest, AToastGoesByItself) {
    tools.createGlobalPrompt("烽原", true);
    tools.createGlobalPrompt("烽原", false);
    EXPECT_EQ(layers().size(), 2u);
    PlainStage::frames(80);
    EXPECT_TRUE(layers().empty());
}

TEST_F(ToolsTest, TheLoadingScreenBearsMissingPictures) {
    // An empty table, a row of blank names and a row that names pictures: the layer must appear in
    // each case.
    for (const char* row : {R"([])", R"([{"id":1,"img_bg":"","img_hero":"","info":""}])",
                            R"([{"id":1,"img_bg":"77","img_hero":"77","info":"x"}])"}) {
        const LoadedTables tables({{"net_load", row}});
        tools.addLoading();
        PlainStage::frames(20);
        EXPECT_EQ(layers().size(), 1u);
        tools.removeLoading();
    }
}

TEST_F(ToolsTest, TheCurrencyBarsOfOpenScreensAreRedrawn) {
    struct Bar : EventDelegate {
        virtual ~Bar() = default;
        void updateShow(int) override { ++redrawn; }
        int redrawn = 0;
    } hub, tavern;
    tools.addTitleBar(0, &hub);
    tools.addTitleBar(1, &tavern);
    {
        // This bar dies while still registered, so the redraw that follows must pass over it
        // rather than call a dead object.
        Bar closed;
        tools.addTitleBar(3, &closed);
    }
    tools.updateTitleBar();
    tools.removeTitleBar(1);
    tools.updateTitleBar();
    EXPECT_EQ(hub.redrawn, 2);
    EXPECT_EQ(tavern.redrawn, 1);
    EXPECT_EQ(tools.getTitleBar(0), &hub);
    EXPECT_EQ(tools.getTitleBar(1), nullptr);
}

}  // namespace
