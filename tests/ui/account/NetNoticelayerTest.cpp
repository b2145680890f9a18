/*
 * Fills the notice tables with numbered topics and texts, puts the list into the scene and drags
 * it, then compares where single labels lie in scene coordinates. Heights grow upwards, so
 * dragging from 100 to 300 lifts the text and brings later entries into view.
 */
#include "ui/account/NetNoticelayer.h"

#include <gtest/gtest.h>

#include "engine/draw/Label.h"
#include "support/LoadedTables.h"
#include "support/OnlineStage.h"
#include "support/PlainStage.h"

using namespace engine;

namespace {

/// The text shows between the heights 90 and 315.
class NetNoticelayerTest : public testing::Test {
protected:
    NetNoticelayerTest() {
        files().setPackagedRoot(sampleDirectory());
        tables->noticeHeader.emplace().kind = 1;
    }
    void open(int entries) {
        for (int i = 0; i < entries; ++i) {
            NetNoticeInfo& entry = tables->noticeEntries.emplace_back();
            entry.topic = "T" + std::to_string(i);
            entry.info = "I" + std::to_string(i);
        }
        stage.scene().addChild(NetNoticelayer::create());
        stage.frames();
    }
    /// Where a label lies, in the scene.
    static Rect place(const std::string& text) {
        // The first label with exactly this text counts, so every topic and info needs its own
        // wording.
        for (const Label* label : OnlineStage::shown<Label>())
            if (label->text() == text)
                return label->toWorld().apply(
                    {0, 0, label->contentSize().width, label->contentSize().height});
        ADD_FAILURE() << text;
        return {};
    }

    // Declared before the stage, so the tables outlive it.
    LoadedTables tables{};
    PlainStage stage;
};

TEST_F(NetNoticelayerTest, ALongListScrollsFromItsFirstLineToItsLast) {
    open(20);
    EXPECT_EQ(place("T0").top(), 315);
    EXPECT_EQ(place("T0").y - 5, place("I0").top());
    for (int i = 0; i < 10; ++i) stage.drag({300, 100}, {300, 300});
    // Ten drags ask for 2000, more than the list has; it stops with its last line ending at 105.
    EXPECT_EQ(place("I19").y - 15, 90);
    for (int i = 0; i < 10; ++i) stage.drag({300, 300}, {300, 100});
    EXPECT_EQ(place("T0").top(), 315);
}

TEST_F(NetNoticelayerTest, OnlyAFingerThatStaysOnTheTextScrollsIt) {
    open(20);
    // The height is within the text, but x = 120 lies beside it.
    stage.drag({120, 100}, {120, 300});
    EXPECT_EQ(place("T0").top(), 315);
    stage.press({300, 300});
    stage.move({300, 310});
    // 330 is above the edge at 315, which ends the scrolling. Only the step from 300 to 310
    // counts: 315 + 10 = 325.
    stage.move({300, 330});
    stage.move({300, 250});
    stage.move({300, 310});
    EXPECT_EQ(place("T0").top(), 325);
}

TEST_F(NetNoticelayerTest, AShortListStaysInItsPlace) {
    open(2);
    stage.drag({300, 100}, {300, 300});
    EXPECT_EQ(place("T0").top(), 315);
}

}  // namespace
