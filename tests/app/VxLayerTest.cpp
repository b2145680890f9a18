#include "app/nodes/VxLayer.h"

#include <gtest/gtest.h>

#include "app/ChessViewTool.h"
#include "app/nodes/VxSprite.h"
#include "data/FunctionConst.h"
#include "engine/services/Files.h"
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
        for (int i = 0; i < 3; ++i) stage.scene().addChild(VxLayer::create());
    }
    ~VxLayerTest() override {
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
        bool onTouchBegan(Touch&) override { return ++touches > 0; }
        int touches = 0;
    };
    auto* below = makeInit<Tile>();
    stage.scene().addChild(below, -1);
    auto* above = makeInit<Tile>();
    stage.scene().addChild(above);
    stage.tap({5, 5});
    EXPECT_EQ(above->touches, 1);
    EXPECT_EQ(below->touches, 0);
    for (const auto& child : stage.scene().children())
        if (auto* layer = dynamic_cast<VxLayer*>(child.get())) layer->setSwallow(false);
    stage.tap({5, 5});
    EXPECT_EQ(below->touches, 1);
}

TEST_F(VxLayerTest, TheBackKeyAsksOnceWhetherToQuit) {
    constexpr int kFramesToSee = 20;
    for (int i = 0; i < 2; ++i) {
        pressBack();
        pressBack();
        EXPECT_EQ(dialogs(), 1);
        PlainStage::frames(kFramesToSee);
        const Size panel = ExitGameLayer::getInstance()->children().back()->contentSize();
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
        PlainStage::frames(29);
        EXPECT_TRUE(ExitGameLayer::ms_bExitShow);
        PlainStage::frames(2);
        EXPECT_FALSE(ExitGameLayer::ms_bExitShow);
    }
}

}  // namespace
