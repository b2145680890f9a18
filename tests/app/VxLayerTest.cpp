/*
 * Checks how stacked screen layers share out touches, the mouse wheel and the back key. The
 * fixture sets the globals history and funConst to its own members and puts three layers into the
 * scene. Input goes in through the stage or its events, and the results are read from counters,
 * offsets, the dialogs in the scene and the static flag ExitGameLayer::ms_bExitShow.
 */
#include "app/nodes/VxLayer.h"

#include <gtest/gtest.h>

#include "app/ChessViewTool.h"
#include "app/nodes/VxSprite.h"
#include "data/FunctionConst.h"
#include "engine/services/Files.h"
#include "engine/widgets/ScrollView.h"
#include "model/state/History.h"
#include "support/Paths.h"
#include "support/PlainStage.h"
#include "ui/account/ExitGameLayer.h"

using namespace engine;

namespace {

class VxLayerTest : public testing::Test {
protected:
    VxLayerTest() {
        files().setPackagedRoot(sampleDirectory());
        files().purgeCache();
        ChessViewTool::getInstance()->computeFullSize(640, 400);
        state.settingFlags.fill(0);
        history = &state;
        funConst = &configuration;
        // With three layers in the scene, a back key that each of them answered for itself would
        // show as more than one dialog.
        for (int i = 0; i < 3; ++i) stage.scene().addChild(VxLayer::create());
    }
    ~VxLayerTest() override {
        // Both globals point at members of this fixture, so they must not outlast it.
        history = nullptr;
        funConst = nullptr;
    }

    static void pressBack() { PlainStage::events().keyReleased(Key::Back); }
    int dialogs() const {
        const auto children = stage.scene().children();
        return static_cast<int>(std::count_if(children.begin(), children.end(), [](const auto& child) {
            return dynamic_cast<ExitGameLayer*>(child.get());
        }));
    }

    PlainStage stage;
    History state;
    FunctionConst configuration;
};

TEST_F(VxLayerTest, AScreenHidesTouchesFromWhatLiesBelow) {
    struct Tile : VxSprite {
        // The count goes up before it is compared, so the tile claims each touch it is offered.
        bool onTouchBegan(Touch&) override { return ++touches > 0; }
        int touches = 0;
    };
    auto* below = makeInit<Tile>();
    stage.scene().addChild(below, -1);
    auto* above = makeInit<Tile>();
    stage.scene().addChild(above);
    stage.tap({5, 5});
    EXPECT_EQ(above->touches, 1);
    // The tile above claims the touch too, yet it is the layers between the two that keep it from
    // the one below: once they stop swallowing, the same tap arrives there.
    EXPECT_EQ(below->touches, 0);
    for (const auto& child : stage.scene().children())
        if (auto* layer = dynamic_cast<VxLayer*>(child.get())) layer->setSwallow(false);
    stage.tap({5, 5});
    EXPECT_EQ(below->touches, 1);
}

TEST_F(VxLayerTest, TheMouseWheelMovesWhatLiesInFront) {
    struct Map : VxLayer {
        void drag(Vec2 way) override { moved = moved + way; }
        Vec2 moved;
    };
    for (const auto& child : stage.scene().children()) child->removeFromParent();
    Map* const map = makeInit<Map>();
    stage.scene().addChild(map);
    ScrollView* const list = ScrollView::create({100, 100});
    // The content is 400 higher than the view, so the offset runs from -400 to 0 and a start at
    // -200 leaves room both ways.
    list->setContainerSize({100, 500});
    list->setDirection(ScrollDirection::Vertical);
    map->addChild(list);
    VxSprite* const button = makeInit<VxSprite>();  // a touch presses it
    list->addChild(button);
    // Both the map and the list are put back first, so each result is the effect of one turn
    // alone: the way the map was dragged and how far the list went from -200.
    const auto turn = [&](Vec2 point, Vec2 way) {
        map->moved = {};
        list->setOffset({0, -200});
        PlainStage::events().wheelTurned(PlainStage::inView(point), way);
        return std::pair(map->moved, list->offset().y + 200);
    };
    const Vec2 onList{50, 50}, beside{200, 50}, down{0, -50}, left{-50, 0}, none;
    EXPECT_EQ(turn(onList, down), std::pair(none, 50.f));
    // A turn of 500 would lead to an offset of 300, but the list stops at 0, which is 200 from its
    // start.
    EXPECT_EQ(turn(onList, {0, -500}), std::pair(none, 200.f)) << "up to its end";
    EXPECT_EQ(turn(onList, left), std::pair(left, 0.f)) << "the list doesn't move sideways";
    // The vertical way is turned round, -50 on the wheel being +50 for the map, while the sideways
    // way above arrives with its sign unchanged.
    EXPECT_EQ(turn(beside, down), std::pair(Vec2{0, 50}, 0.f));

    VxLayer* const dialog = VxLayer::create();
    stage.scene().addChild(dialog);
    EXPECT_EQ(turn(onList, down), std::pair(none, 0.f));
    dialog->setSwallow(false);
    EXPECT_EQ(turn(onList, down), std::pair(none, 50.f));
}

TEST_F(VxLayerTest, TheBackKeyAsksOnceWhetherToQuit) {
    // The dialog gets these frames before its button is tapped.
    constexpr int kFramesToSee = 20;
    for (int i = 0; i < 2; ++i) {
        pressBack();
        pressBack();
        EXPECT_EQ(dialogs(), 1);
        PlainStage::frames(kFramesToSee);
        const Size panel = ExitGameLayer::getInstance()->children().back()->contentSize();
        // The panel is centred on (320, 200). The button lies 70 to the left and 47 in from the
        // panel's edge, so a panel 200 high is tapped at (250, 147). The button 70 to the right
        // quits.
        stage.tap({320 - 70, 200 - panel.height / 2 + 47});
        EXPECT_EQ(dialogs(), 0);
        PlainStage::frames();
    }
    EXPECT_FALSE(Director::instance().hasEnded());
    pressBack();
    const Size panel = ExitGameLayer::getInstance()->children().back()->contentSize();
    stage.tap({320 + 70, 200 - panel.height / 2 + 47});
    EXPECT_TRUE(Director::instance().hasEnded());
}

TEST_F(VxLayerTest, AChannelWithItsOwnQuitDialogIsAskedAtMostTwiceASecond) {
    for (const char* channel : {"quick", "x7sy"}) {
        configuration.SDKChannelId = channel;
        pressBack();
        EXPECT_TRUE(ExitGameLayer::ms_bExitShow);
        EXPECT_EQ(dialogs(), 0);
        // The flag still stands after 29 frames and is down after 31, which frees the next channel
        // in the loop to be asked.
        PlainStage::frames(29);
        EXPECT_TRUE(ExitGameLayer::ms_bExitShow);
        PlainStage::frames(2);
        EXPECT_FALSE(ExitGameLayer::ms_bExitShow);
    }
}

TEST_F(VxLayerTest, ANewStartKnowsNothingOfTheLastQuestionWhetherToQuit) {
    configuration.SDKChannelId = "quick";
    pressBack();
    // The scene is replaced while the static flag is still up. The press on the new scene's layer
    // has to start afresh, or the flag would not be down 31 frames later.
    Director::instance().runScene(Scene::create());
    stage.scene().addChild(VxLayer::create());
    pressBack();
    PlainStage::frames(31);
    EXPECT_FALSE(ExitGameLayer::ms_bExitShow) << "the channel wasn't asked";
}

}  // namespace
