/*
 * Checks how the news bar builds a line out of coloured pieces and moves it. A line goes in
 * through UpdataTxtLab(), frames are then run by hand, and the tests read the labels found below
 * the ticker: their texts and colours in the one test, their position relative to the bar in the
 * others. StopPlay() ends a line before the next is given.
 */
#include "net/screens/NetPromptLayer.h"

#include <gtest/gtest.h>

#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/services/Files.h"
#include "support/Paths.h"
#include "support/PlainStage.h"

using namespace engine;

namespace {

class NetPromptLayerTest : public testing::Test {
protected:
    NetPromptLayerTest() {
        files().setPackagedRoot(sampleDirectory());
        ticker = NetPromptLayer::create();
        PlainStage::scene().addChild(ticker);
        bar = ticker->children().at(0);
    }
    // The packaged root is shared by the whole process and would otherwise stay set for the tests
    // that follow.
    ~NetPromptLayerTest() override { files().setPackagedRoot(""); }

    // Goes depth first in the order of the children, which lets the callers take the labels as the
    // pieces of the line from left to right.
    static void collect(const Node& node, std::vector<Label*>& labels) {
        for (const auto& child : node.children()) {
            if (auto* const label = dynamic_cast<Label*>(child.get())) labels.push_back(label);
            collect(*child, labels);
        }
    }
    std::vector<Label*> labels() const {
        std::vector<Label*> found;
        collect(*ticker, found);
        return found;
    }
    /// The pieces of the line, each with the first letter of its colour.
    std::string pieces() const {
        std::string text;
        for (const Label* label : labels()) {
            const Color color = label->color();
            // Red is asked about first, because a pure green has no blue either and would pass for
            // yellow.
            text += label->text() + (color.r == 0 ? ":g " : color.b == 0 ? ":y " : ":w ");
        }
        return text;
    }
    /// Left and right end of the line on the bar, 0 to 1.
    std::pair<float, float> ends() const {
        // Needs at least one label, so it can't be used for an empty line.
        const Label *first = labels().front(), *last = labels().back();
        const auto onBar = [&](const Label* label, float x) {
            // Through world coordinates, because the labels needn't be direct children of the bar.
            // A centred line has ends that add up to 1, such as 0.3 and 0.7.
            return bar->worldToNode(label->nodeToWorld({x, 0})).x / bar->contentSize().width;
        };
        return {onBar(first, 0), onBar(last, last->contentSize().width)};
    }
    static NetPromptElem plain(int letters) {
        NetPromptElem line;
        line.eCONTENTS = std::string(static_cast<size_t>(letters), 'm');
        return line;
    }

    PlainStage stage;
    NetPromptLayer* ticker;
    Ref<Node> bar;
};

// Each Q takes the value of its own number: the first Q1, the second Q2. Type 1 colours these two
// yellow and green, type 3 the other way round. In "QaQbQcQ" the third Q finds no Q3 and vanishes,
// while the fourth still gets Q4, in white. A system line keeps its Q as a plain letter.
TEST_F(NetPromptLayerTest, ValuesStandInTheTextInTheirColours) {
    const struct {
        const char* text;
        int type;
        bool system;
        const char* pieces;
    } cases[] = {
        {"aQbQc", 1, false, "a:w x:y b:w y:g c:w "},
        {"aQbQc", 3, false, "a:w x:g b:w y:y c:w "},
        {"QQ", 1, false, "x:y y:g "},
        {"QaQbQcQ", 1, false, "x:y a:w y:g b:w c:w z:w "},
        {"aQb", 1, true, "aQb:w "},
        {"", 1, false, ""},
    };
    for (const auto& one : cases) {
        NetPromptElem line;
        line.eCONTENTS = one.text;
        line.eTYPE = one.type;
        line.eISSYS = one.system;
        line.values = {{"Q1", "x"}, {"Q2", "y"}, {"Q4", "z"}};
        ticker->UpdataTxtLab(line);
        EXPECT_EQ(pieces(), one.pieces) << one.text;
        ticker->StopPlay();
    }
}

TEST_F(NetPromptLayerTest, AShortLineIsCentredAndALongOneMovesOnToItsEnd) {
    ticker->UpdataTxtLab(plain(5));
    stage.frames(100);
    EXPECT_TRUE(bar->isVisible());
    EXPECT_NEAR(ends().first + ends().second, 1, 0.01);

    ticker->StopPlay();
    ticker->UpdataTxtLab(plain(50));
    stage.frames(50);
    // After 50 frames the long line still rests at the left edge with its end outside; by frame
    // 100 it has moved until its right end meets that of the bar.
    EXPECT_EQ(ends().first, 0);
    EXPECT_GT(ends().second, 1);
    stage.frames(50);
    EXPECT_LT(ends().first, 0);
    EXPECT_NEAR(ends().second, 1, 0.03);
}

TEST_F(NetPromptLayerTest, ALineGoneBeforeItMovesOnLeavesTheNextAlone) {
    ticker->UpdataTxtLab(plain(50));
    // Stops the line while it still rests, before its movement is due. Were that movement to
    // outlive the line, it would push the next one off centre.
    stage.frames(30);
    ticker->StopPlay();
    stage.frames(10);
    EXPECT_FALSE(bar->isVisible());
    ticker->UpdataTxtLab(plain(5));
    stage.frames(100);
    EXPECT_NEAR(ends().first + ends().second, 1, 0.01);
}

}  // namespace
