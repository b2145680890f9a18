/*
 * Checks two kinds of positioning on the map. The view is moved in pixels, either to centre a cell
 * or just far enough to show it, and is kept within the map. The search for a free cell takes x
 * and y by reference and overwrites them when it finds one, so the tests set x again before a new
 * search.
 */
#include "app/ChessViewTool.h"
#include "support/BattleFixture.h"

namespace {

constexpr int kCell = 48;

class MapView : public BattleFixture {
protected:
    MapView() {
        state.mapWidth = 40;
        state.mapHeight = 5;  // lower than the screen
        // 40 x 5 cells.
        state.mapGrid.assign(200, 0);
        width = static_cast<int>(ChessViewTool::getInstance()->getScreenSize().width);
    }
    int width;
};

TEST_F(MapView, CentresACellButStaysOnTheMap) {
    state.CenterPos(20, 2);
    // The middle of cell 20 is at 20 * 48 + 24 = 984, and half a screen to its left is the view's
    // edge.
    EXPECT_EQ(state.viewX, 20 * kCell - width / 2 + kCell / 2);
    EXPECT_EQ(state.viewY, 0);
    state.CenterPos(1, 2);
    EXPECT_EQ(state.viewX, 0);
    state.CenterPos(39, 2);
    // The map ends at 1920, so the view stops one screen width before that.
    EXPECT_EQ(state.viewX, 40 * kCell - width);
}

TEST_F(MapView, ScrollsNoFurtherThanACellNeeds) {
    state.viewX = 10 * kCell;
    state.CheckPos(12, 2);
    EXPECT_EQ(state.viewX, 10 * kCell) << "shows already";
    state.CheckPos(10, 2);
    EXPECT_EQ(state.viewX, 9 * kCell) << "one cell of margin";
    state.CheckPos(30, 2);
    // Cells 30 and 31 have to fit, so the right edge of the view lies at 32 * 48 = 1536.
    EXPECT_EQ(state.viewX, 32 * kCell - width) << "two cells, its own included";
}

using FreeCells = BattleFixture;

TEST_F(FreeCells, ATakenCellGivesWayToTheNearestFreeOne) {
    // Water to the right of the hero, the comrade beyond: the left cell comes next.
    state.mapGrid[5 * 8 + 3] = kWater;
    comrade.cell_x = 4;
    uint16_t x = 2, y = 5;
    state.FindNearestBlackPos(&foe, x, y);
    EXPECT_EQ((std::pair{x, y}), (std::pair<uint16_t, uint16_t>(1, 5)));

    x = 2;
    state.FindNearestBlackPosInit(&hero, x, y);
    EXPECT_EQ(x, 2) << "its own cell";
    state.FindNearestBlackPos(&hero, x, y);
    EXPECT_EQ(x, 1) << "even its own cell is taken";

    x = 2;
    // Outside a battle the plain search leaves the position alone, while the Init one still moves
    // it.
    state.sceneMode = SceneModes::Story;
    state.FindNearestBlackPos(&foe, x, y);
    EXPECT_EQ(x, 2) << "no battle";
    state.FindNearestBlackPosInit(&foe, x, y);
    EXPECT_EQ(x, 1);
}

TEST_F(FreeCells, WithoutAFreeCellNothingMoves) {
    std::ranges::fill(state.mapGrid, kWater);
    uint16_t x = 2, y = 5;
    state.FindNearestBlackPos(&foe, x, y);
    EXPECT_EQ((std::pair{x, y}), (std::pair<uint16_t, uint16_t>(2, 5)));

    // The hero makes this cell count as taken, so the search starts far outside the grid and must
    // still end without a result.
    hero.cell_x = 60000;  // scripts may place units anywhere
    x = 60000;
    state.FindNearestBlackPos(&foe, x, y);
    EXPECT_EQ(x, 60000);
}

}  // namespace
