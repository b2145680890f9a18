/*
 * Drives ListView and TextPage with taps, drags and flicks on a scene whose heights grow upwards.
 * `grid` builds a list whose tiles, buttons and icons report under different names, so `heard`
 * tells what a touch reached. Places follow from the layout: the first row in view spans the
 * heights 150 to 200 and the second 100 to 150. Touches on a moving list depend on how many frames
 * have passed, so the order of touches and frames matters.
 */
#include "ui/kit/lists/ListView.h"

#include "KitStage.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/lists/ScrollBarSprite.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;
using testing::ElementsAre;

namespace {

/// Three tiles of 100 × 50 a row and two rows in view, whose top left corner is (100, 200).
class ListViewTest : public KitStage {
protected:
    ListView* grid(int count) {
        ListView* const list = put(ListView::create(
            {.view = {100, 100, 300, 100}, .tile = {100, 50}, .across = 3}, count,
            [this](Node& tile, int index) {
                const std::string number = std::to_string(index);
                tile.addChild(textAt({}, number));
                tile.addChild(Button::create(box({}, {20, 20}), nullptr, nullptr, {90, 25},
                                             [this, number] { heard.push_back("button " + number); }));
                onTap(addTo(&tile, box({0, 15}, {20, 20})),
                      [this, number] { heard.push_back("icon " + number); });
            }));
        list->onTap = [this](int index) { heard.push_back("tile " + std::to_string(index)); };
        return list;
    }

    /// Leaves the list gliding.
    void flick() {
        // The lift follows the last move with no pause, so the finger still has speed when it lets
        // go.
        press({150, 110});
        dragTo({150, 190}, 4);
        lift();
    }

    std::vector<std::string> heard;
};

TEST_F(ListViewTest, ATapGoesToTheInnermostThingAndToNoEmptyPlace) {
    grid(5);
    EXPECT_THAT(texts(), ElementsAre("0", "1", "2", "3", "4"));
    // In order: tile 2 in the upper row, the button of tile 4, the icon of tile 3, the free middle
    // of tile 4, and the sixth place, which is empty with five tiles and reports nothing.
    for (const Vec2 point : {Vec2{350, 175}, {290, 125}, {110, 125}, {250, 125}, {350, 125}}) tap(point);
    EXPECT_THAT(heard, ElementsAre("tile 2", "button 4", "icon 3", "tile 4"));
}

TEST_F(ListViewTest, ADragFromAButtonScrollsAndPressesNothing) {
    const ListView* const list = grid(30);
    drag({190, 125}, {190, 185});
    // Less than the 60 of the drag, as a part may go by before the list begins to follow.
    EXPECT_GT(list->scrolled(), 40);
    drag({110, 125}, {110, 140});
    EXPECT_TRUE(heard.empty());
}

TEST_F(ListViewTest, ATouchThatStopsAQuickGlidePressesNothing) {
    const ListView* const list = grid(600);
    // Lets time pass and returns how far the list moved meanwhile, so calling it also advances the
    // glide.
    const auto glide = [&] {
        const float before = list->scrolled();
        frames();
        return list->scrolled() - before;
    };
    for (const Vec2 place : {Vec2{50, 40}, {90, 25}, {10, 25}}) {  // a tile, its button and its icon
        flick();
        ASSERT_GT(glide(), 5);
        // The row after the topmost one is wholly in view. Scrolled by 130, the view covers 130 to
        // 230, and row 130 / 50 + 1 = 3 lies at 150 to 200.
        const int row = static_cast<int>(list->scrolled() / 50) + 1;
        const Vec2 point = list->tileAt(3 * row)->nodeToWorld(place);
        // No frame may pass between finding the point and the tap, or the tile would have moved
        // on. This tap only stops the glide; the same tap on the resting list then counts.
        tap(point);
        EXPECT_EQ(glide(), 0);
        // The message is evaluated only when the check fails, so `back` is not called on an empty
        // list.
        EXPECT_TRUE(heard.empty()) << heard.back();
        tap(point);
        EXPECT_EQ(heard.size(), 1u);
        heard.clear();
    }

    ListView* const other = grid(30);
    // Pulls the first row down beyond the start, which makes `scrolled` negative until the list
    // has sprung back.
    press({150, 190});
    dragTo({150, 120});
    lift();
    frames(7);
    EXPECT_LT(other->scrolled(), -20);
    tap({150, 150});
    EXPECT_TRUE(heard.empty()) << "it springs back";
    // It lies over the first list and would take the touches that follow.
    other->removeFromParent();

    flick();
    // The condition does the work: each call lets the list slow down further, until it moves too
    // little to count as a quick glide.
    while (glide() > 1.5f) {
    }
    tap({150, 150});
    EXPECT_EQ(heard.size(), 1u) << "who sees what he touches means it";
}

TEST_F(ListViewTest, MayGoUnderTheFingerThatHasJustStoppedIt) {
    ListView* const list = grid(600);
    flick();
    frames();
    press({150, 150});
    // The list goes while it still holds the touch, so the lift must not reach it any more.
    list->removeFromParent();
    frames();
    lift();
    EXPECT_TRUE(heard.empty());
}

TEST_F(ListViewTest, ARefreshKeepsThePlaceAsFarAsTheListReaches) {
    ListView* const list = grid(30);
    // Tile 13 is in row 4, at 4 × 50 = 200. The top row in view then starts with tile 12.
    list->scrollTo(13);
    list->refresh(60);
    EXPECT_EQ(list->scrolled(), 200);
    tap({190, 175});
    EXPECT_THAT(heard, ElementsAre("button 12"));
    // Eight tiles fill 3 rows, 150 high, so the list can scroll by 50 at most and shows rows 1 and
    // 2. After it has shrunk to two tiles it stands at 0, and growing again does not bring back
    // the old place.
    list->refresh(8);
    EXPECT_THAT(texts(), testing::UnorderedElementsAre("3", "4", "5", "6", "7"));
    list->refresh(2);
    list->refresh(30);
    EXPECT_EQ(list->scrolled(), 0);
}

TEST_F(ListViewTest, AStripKeepsItsNodesAndShowsArrowsWhileThereIsMore) {
    int made = 0;
    // With `sideways` the tiles fill columns of two: tile 3 is the lower one in column 1. Two
    // columns are in view, so 4 nodes are enough for 20 tiles and are only given new numbers as
    // the strip moves.
    ListView* const strip = put(ListView::create(
        {.view = {0, 0, 200, 100}, .tile = {100, 50}, .across = 2, .sideways = true}, 20,
        [&made] { return ++made, textAt({}, ""); },
        [](Label& label, int index) { label.setText(std::to_string(index)); }));
    Node *const before = put(Node::create()), *const after = put(Node::create());
    strip->setArrows(before, after);
    const auto arrows = [&] { return std::pair(before->isVisible(), after->isVisible()); };
    EXPECT_EQ(arrows(), std::pair(false, true));
    EXPECT_EQ(strip->tileAt(3)->nodeToWorld({}), (Vec2{100, 0}));
    strip->scrollTo(6);
    EXPECT_EQ(arrows(), std::pair(true, true));
    // The last of 10 columns cannot move to the left edge; the strip stops with the last two in
    // view.
    strip->scrollTo(19);
    EXPECT_EQ(arrows(), std::pair(true, false));
    EXPECT_THAT(texts(), testing::UnorderedElementsAre("16", "17", "18", "19"));
    EXPECT_EQ(made, 4);
    strip->refresh(3);
    EXPECT_EQ(arrows(), std::pair(false, false));
}

TEST_F(ListViewTest, ABarShowsWhatGoesOnBelowUnlessArrowsDo) {
    const auto bars = [] {
        // A bar may exist but be hidden, so the visible ones are counted and not the nodes.
        return std::ranges::count_if(OnlineStage::shown<ScrollBarSprite>(), &Node::isShown);
    };
    ListView* const list = grid(6);
    TextPage* const page = put(TextPage::create({0, 0, 100, 50}));
    page->addRow(50);
    EXPECT_EQ(bars(), 0);
    // The seventh tile begins a third row, one more than fits.
    list->refresh(7);
    EXPECT_EQ(bars(), 1);
    page->addGap(10);
    EXPECT_EQ(bars(), 1) << "nothing but a gap goes on";
    page->addRow(1);
    EXPECT_EQ(bars(), 2);
    list->setArrows(put(Node::create()), put(Node::create()));
    // Placing the bar must not bring it back once the list has arrows. The one left belongs to the
    // page.
    list->placeBar(5);
    EXPECT_EQ(bars(), 1);
}

TEST_F(ListViewTest, APageStopsAtItsEndOrDropsTheMoveThatWouldPassIt) {
    for (const auto& [kind, expected] :
         {std::pair(TextPage::Drag::Clamped, 50.f), {TextPage::Drag::Dropped, 40.f}}) {
        TextPage* const page = put(TextPage::create({0, 0, 200, 100}, kind));
        // A row of 150 in a view of 100 leaves 50 to scroll. The first move uses 40; the second
        // would reach 80 and is either cut to 50 or ignored, which leaves 40.
        page->addRow(150);
        press({50, 10});
        move({50, 50});
        move({50, 90});
        lift();
        EXPECT_EQ(page->scrolled(), expected);
        page->clear();
        EXPECT_EQ(page->scrolled(), 0);
    }
}

TEST_F(ListViewTest, WhatIsOutOfAPagesViewTakesNoTaps) {
    TextPage* const page = put(TextPage::create({0, 100, 200, 100}));
    // The gap fills the view, so the row lies below it at 50 to 100, just where the first tap
    // goes. The drag moves the page by the 50 it has, and the row comes up to 100 to 150.
    page->addGap(100);
    onTap(page->addRow(50), [this] { heard.push_back("row"); });
    tap({50, 75});
    EXPECT_TRUE(heard.empty());
    drag({50, 110}, {50, 195});
    tap({50, 125});
    EXPECT_THAT(heard, ElementsAre("row"));
}

}  // namespace
