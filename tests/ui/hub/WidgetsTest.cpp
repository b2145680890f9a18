/*
 * Tests two small widgets on a plain stage without a server: a check box through taps and a moving
 * finger, and a scroll bar through the position of its thumb.
 */
#include <gtest/gtest.h>

#include "support/Paths.h"
#include "support/PlainStage.h"
#include "support/TempDirectory.h"
#include "ui/hub/CheckBoxSprite.h"
#include "ui/kit/lists/ScrollBarSprite.h"

using namespace engine;

namespace {

class WidgetsTest : public testing::Test {
protected:
    WidgetsTest() { files().setPackagedRoot(sampleDirectory()); }

    const TempDirectory directory;
    PlainStage stage;
};

TEST_F(WidgetsTest, ACheckBoxIsToggledByAFingerThatNeverLeavesIt) {
    int calls = 0;
    CheckBoxSprite* const box = CheckBoxSprite::create(nullptr, [&](CheckBoxSprite*) { ++calls; });
    box->setPosition(100, 100);
    stage.scene().addChild(box);
    stage.tap({105, 95});
    EXPECT_TRUE(box->getChecked());
    stage.press({100, 100});
    // Leaving the box ends the press for good, even though the finger returns before it is lifted.
    stage.move({150, 100});
    stage.move({100, 100});
    stage.lift();
    box->setVisible(false);
    stage.tap({100, 100});
    EXPECT_TRUE(box->getChecked());
    // Two unwanted toggles would cancel out and leave the box checked, so only the count proves
    // that neither happened.
    EXPECT_EQ(calls, 1);
}

TEST_F(WidgetsTest, TheThumbOfAScrollBarCoversThePartInView) {
    ScrollBarSprite* const bar = ScrollBarSprite::create(320, 640);
    const auto thumb = [&] {  // from its lower end to its upper end
        // The thumb is found by the order of adding: its upper part is the bar's last child, and
        // its lower part the last child of that.
        const Ref<Node> top = bar->children().back(), bottom = top->children().back();
        return std::pair{top->position().y - top->contentSize().height + bottom->boundingBox().y,
                         top->position().y};
    };
    // Half of 640 is in view, so the thumb covers half of the 320 high bar, from 0 to 160.
    // Scrolled to the end, it covers -160 to 0.
    EXPECT_EQ(thumb(), (std::pair{0.f, 160.f}));
    bar->updateScroll(320);
    EXPECT_EQ(thumb(), (std::pair{-160.f, 0.f}));
    // Now everything fits into the view, and the bar hides.
    bar->updateTotalH(320);
    EXPECT_FALSE(bar->isVisible());
}

}  // namespace
