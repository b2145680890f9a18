/*
 * Drives a scrolling table against a recording source and checks which cells exist, where they sit
 * and which taps reach the owner. The tests adjust the shared list, open a table on the stage,
 * move it by offset or by touch, then read back the log. Coordinates have y pointing up, so row 0
 * has the highest position and a vertical offset is lowest when the top of the list shows. With
 * 500 rows of 50 the content is 25000 high and that lowest offset is 200 - 25000 = -24800.
 */
#include "engine/widgets/TableView.h"

#include <gmock/gmock.h>

#include "support/PlainStage.h"

using namespace engine;
using testing::ElementsAre;

namespace {

/// A list that writes down what it is told.
class List final : public TableSource, public TableDelegate {
public:
    int rows = 500;
    Size size{200, 50};
    std::vector<std::string> told;
    int scrolls = 0, made = 0;
    // Takes a spare cell from the table before making one, so made counts real creations only and
    // shows how well cells are used again. Some tests replace this function to hand out a cell of
    // their own.
    std::function<TableCell*(TableView*, int)> cell = [this](TableView* table, int) {
        if (TableCell* free = table->freeCell()) return free;
        ++made;
        return TableCell::create();
    };

    int numberOfCellsInTableView(TableView*) override { return rows; }
    Size tableCellSizeForIndex(TableView*, int) override { return size; }
    TableCell* tableCellAtIndex(TableView* table, int index) override { return cell(table, index); }
    void tableCellTouched(TableView*, TableCell* touched) override {
        told.push_back("row " + std::to_string(touched->index()));
    }
    void scrollViewDidScroll(ScrollView*) override { ++scrolls; }
};

class TableViewTest : public testing::Test {
protected:
    /// The list fills 200 × 200 at (100, 100).
    TableView* open(List& rows, ScrollDirection direction = ScrollDirection::Vertical,
                    Node* parent = nullptr) {
        TableView* table = TableView::create(&rows, {200, 200}, direction);
        table->setDelegate(&rows);
        if (!parent) table->setPosition(100, 100);
        (parent ? parent : &stage.scene())->addChild(table);
        return table;
    }
    static std::vector<int> built(const TableView* table) {
        std::vector<int> rows;
        // 600 exceeds the largest row count used here, 500, so the scan would also find cells left
        // beyond the end of a list.
        for (int i = 0; i < 600; ++i)
            if (table->cellAtIndex(i)) rows.push_back(i);
        return rows;
    }
    /// A tile as the screens have them: it sees every touch and hides none.
    static void addTile(Node* cell, std::function<void()> onReleased) {
        auto* listener = make<TouchListener>();
        listener->onBegan = [](Touch&) { return true; };
        listener->onEnded = [onReleased](Touch&) { onReleased(); };
        Node* tile = Node::create();
        cell->addChild(tile);
        PlainStage::events().add(listener, tile);
    }

    PlainStage stage;
    List list;
};

TEST_F(TableViewTest, StartsWithRowZeroAtTheTopOrLeft) {
    // Ten rows of 50 make 500, so the offset is 200 - 500 = -300 and row 0, at 450, appears at
    // 150. One row is shorter than the view, and the offset 200 - 50 = 150 turns positive to keep
    // it at the top. A horizontal list starts at offset 0, where one cell of 200 fills the view.
    const struct {
        ScrollDirection direction;
        int rows;
        Vec2 offset, firstCell;
        std::vector<int> built;
    } cases[] = {
        {ScrollDirection::Vertical, 10, {0, -300}, {0, 150}, {0, 1, 2, 3}},
        {ScrollDirection::Vertical, 1, {0, 150}, {0, 150}, {0}},
        {ScrollDirection::Vertical, 0, {0, 200}, {}, {}},
        {ScrollDirection::Horizontal, 10, {0, 0}, {0, 150}, {0}},
        {ScrollDirection::Horizontal, 0, {0, 0}, {}, {}},
    };
    for (const auto& expected : cases) {
        list.rows = expected.rows;
        TableView* table = TableView::create(&list, {200, 200}, expected.direction);
        EXPECT_EQ(table->offset(), expected.offset);
        EXPECT_EQ(built(table), expected.built);
        if (const TableCell* cell = table->cellAtIndex(0)) {
            EXPECT_EQ(cell->position() + table->offset(), expected.firstCell);
        }
    }
}

TEST_F(TableViewTest, BuildsWhatIsInSightAndUsesItsCellsAgain) {
    TableView* table = open(list);
    EXPECT_EQ(list.scrolls, 0);
    // The view now covers 120 to 320 from the top. Row 2 spans 100 to 150 and row 6 spans 300 to
    // 350, so both are cut but still needed.
    table->setOffset({0, table->leastOffset().y + 120});
    EXPECT_EQ(built(table), (std::vector{2, 3, 4, 5, 6}));
    table->setOffset({0, 0});
    EXPECT_EQ(built(table), (std::vector{496, 497, 498, 499}));
    EXPECT_EQ(list.scrolls, 2);
    // The view can touch five rows of 50 at once, so a long scroll in uneven steps may need those
    // and one spare, no more.
    for (float y = 0; y > -5000; y -= 37) table->setOffset({0, y});
    EXPECT_LE(list.made, 6);

    list.rows = 6;
    table->reload();
    EXPECT_EQ(table->offset(), (Vec2{0, -100}));
    // Six rows make 300, so the least offset is 200 - 300 = -100 and anything lower is held there.
    table->setOffset({0, -5000});  // remembered from the longer list
    EXPECT_EQ(table->offset(), (Vec2{0, -100}));
}

TEST_F(TableViewTest, ARowMayKnowItsHeightOnlyOnceItIsBuilt) {
    list.rows = 1;
    list.size = {200, 0};
    const Ref<TableCell> sheet = TableCell::create();
    // The height is 0 until the row is built, so the table has to take the size into account again
    // afterwards: 200 - 320 = -120.
    list.cell = [&](TableView*, int) {
        list.size.height = 320;
        return sheet.get();  // the same object every time
    };
    TableView* table = open(list);
    EXPECT_EQ(table->offset(), (Vec2{0, -120}));
    EXPECT_EQ(table->cellAtIndex(0), sheet);
    list.size.height = 100;
    // This version leaves the height alone; the first one would put it back to 320 during the
    // reload.
    list.cell = [&](TableView*, int) { return sheet.get(); };
    table->reload();
    EXPECT_EQ(table->offset(), (Vec2{0, 100}));
    EXPECT_EQ(table->cellAtIndex(0), sheet);
    EXPECT_EQ(sheet->parent(), table->container());
}

TEST_F(TableViewTest, ATapEndsInsideTheCellThenOnTheRowThenTimersRun) {
    // The way of most lists: a row's button only notes itself, and the touched row acts on the note.
    int noted = 0;
    TableView* table = open(list);
    addTile(table->cellAtIndex(1), [&] {
        noted = 7;
        list.told.push_back("tile");
        table->scheduleOnce(
            "reset", [&](float) { noted = 0; }, 0);
    });
    // 225 is 75 below the table's top edge at 300, which is in row 1. The tile's handler must run
    // before the row's, and the timer with delay 0 only in a later frame, or the row would find
    // the note already reset.
    stage.tap({150, 225});
    EXPECT_THAT(list.told, ElementsAre("tile", "row 1"));
    EXPECT_EQ(noted, 7);
    PlainStage::frames();
    EXPECT_EQ(noted, 0);
}

TEST_F(TableViewTest, ATouchThatScrolledOrStrayedTapsNothing) {
    // A finger may stray 10 and still tap. At 11 a drag begins, but those first 11 are not
    // applied: going on to 41 scrolls 41 - 11 = 30, and returning to 0 scrolls -11. Sideways
    // movement scrolls nothing yet spoils the tap, and (8, 8) is about 11.3 along the diagonal.
    const struct {
        std::vector<Vec2> way;
        bool tapped;
        float scrolled;
    } cases[] = {
        {{{0, 10}}, true, 0},
        {{{0, 11}, {0, 0}}, false, -11},
        {{{0, 11}, {0, 41}}, false, 30},
        {{{11, 0}, {0, 0}}, false, 0},
        {{{8, 8}}, false, 0},
    };
    for (const auto& [way, tapped, scrolled] : cases) {
        list.told.clear();
        TableView* table = open(list);
        table->setOffset({0, -1000});
        const Vec2 start{150, 150};
        stage.press(start);
        for (const Vec2 step : way) stage.move(start + step);
        EXPECT_EQ(table->offset().y, -1000 + scrolled);
        PlainStage::frames(20);
        stage.lift();
        EXPECT_EQ(!list.told.empty(), tapped) << way.front().x << ", " << way.front().y;
        // The next round opens a table in the same place, so this one must not stay to take its
        // touches.
        table->removeFromParent();
    }
    TableView* table = open(list);
    list.told.clear();
    stage.press({150, 150});
    // Moving the table from code under a resting finger spoils the tap too.
    table->setOffset({0, -500});
    stage.lift();
    EXPECT_THAT(list.told, ElementsAre());
}

TEST_F(TableViewTest, TheRowIsFoundAlongTheScrollAxisOnly) {
    list.size = {60, 30};  // tiles lie below and beside such small cells
    open(list);
    // 290 is far to the right of the cells, which are 60 wide, yet 1 below the top gives row 0.
    // The next tap is 199 below it, and 199 / 30 gives row 6.
    stage.tap({290, 299});
    stage.tap({290, 101});
    TableView* strip = open(list, ScrollDirection::Horizontal);
    // 70 from the left edge is in the second cell of 60, whatever the height. The table behind
    // lies under the same point but reports nothing.
    stage.tap({170, 110});
    strip->removeFromParent();
    EXPECT_THAT(list.told, ElementsAre("row 0", "row 6", "row 1"));
    list.rows = 1;
    open(list);
    stage.tap({110, 110});  // below the only row
    EXPECT_EQ(list.told.size(), 3u);
}

TEST_F(TableViewTest, ACellMayReloadOrRemoveTheTableInItsOwnHandler) {
    TableView* table = open(list);
    addTile(table->cellAtIndex(2), [&] {
        list.rows = 3;
        table->reload();
    });
    // Row 2 spans 150 to 200 on the stage. The reload comes after the press and before the row
    // would be told, so the pending row tap has to be dropped.
    stage.tap({150, 175});
    EXPECT_THAT(list.told, ElementsAre()) << "the rows have changed under the finger";
    EXPECT_EQ(built(table), (std::vector{0, 1, 2}));

    addTile(table->cellAtIndex(0), [&] { table->removeFromParent(); });
    stage.tap({150, 275});
    EXPECT_THAT(list.told, ElementsAre());
    PlainStage::frames();
}

TEST_F(TableViewTest, AReloadNeverPutsAnotherRowUnderTheFinger) {
    TableView* table = open(list);
    const auto refresh = [&] {
        const Vec2 offset = table->offset();
        table->reload();
        table->setOffset(offset);
    };
    table->setOffset({0, -1000});
    TableCell* cell = table->cellAtIndex(478);
    addTile(cell, [&] { list.told.push_back("tile"); });
    // At offset -1000 this point is 1075 above the bottom of the content and so 23925 below its
    // top, which is in row 478.
    stage.press({150, 175});
    refresh();
    EXPECT_EQ(table->cellAtIndex(478), cell);
    stage.lift();
    EXPECT_THAT(list.told, ElementsAre("tile", "row 478"));

    stage.press({150, 175});
    // One row fewer makes the content 24950 high, and the same point now falls in row 477. The
    // lift must then reach neither the row nor the tile.
    list.rows = 499;  // any row may have gone
    refresh();
    stage.lift();
    EXPECT_EQ(list.told.size(), 2u);
    refresh();
    EXPECT_LE(list.made, 6);
}

TEST_F(TableViewTest, NodesOfTheOwnerLieAboveTheCellsAndScrollWithThem) {
    TableView* table = open(list);
    Node* mark = Node::create();
    table->addChild(mark, 0, 7);
    table->reload();
    EXPECT_EQ(table->childByTag(7), mark);
    // Four cells of 50 fill the view and the mark makes five. It has to stay last even though the
    // reload puts the cells in place again.
    const auto content = table->container()->children();
    EXPECT_EQ(content.size(), 5u);
    EXPECT_EQ(content.back(), mark);
}

TEST_F(TableViewTest, AStripInsideAListLeavesDragsAcrossItToTheList) {
    List goods;
    goods.size = {50, 50};
    TableView* table = open(list);
    TableView* strip = open(goods, ScrollDirection::Horizontal, table->cellAtIndex(1));
    const float top = table->offset().y;

    stage.tap({160, 225});
    EXPECT_THAT(goods.told, ElementsAre("row 1"));
    // Mainly sideways, so the strip takes it. The bound is below the full 50 because the start of
    // a drag is not applied.
    stage.drag({200, 225}, {150, 228});
    EXPECT_LT(strip->offset().x, -30);
    EXPECT_EQ(table->offset().y, top);
    const Vec2 before = strip->offset();
    // 20 up and 3 across runs along the outer list, so only that one moves.
    stage.drag({200, 225}, {203, 245});
    EXPECT_GT(table->offset().y, top);
    EXPECT_EQ(strip->offset(), before);
    EXPECT_EQ(goods.told.size(), 1u);
    EXPECT_THAT(list.told, ElementsAre());
}

}  // namespace
