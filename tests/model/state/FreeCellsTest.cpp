/*
 * Checks the search for a free cell near a wished one. The caller passes x and y by reference, and
 * they are changed when another cell is found and left alone otherwise. The two methods differ in
 * whether a unit's own cell counts as free and in whether they work outside a battle.
 */
#include "support/BattleFixture.h"

namespace {

using FreeCells = BattleFixture;

TEST_F(FreeCells, ATakenCellGivesWayToTheNearestFreeOne) {
    // Water to the right of the hero, the comrade beyond: the left cell comes next.
    state.mapGrid[5 * 8 + 3] = kWater;
    comrade.cell_x = 4;
    // The hero stands here, and grid cells are numbered y * 8 + x.
    uint16_t x = 2, y = 5;
    state.FindNearestBlackPos(&foe, x, y);
    EXPECT_EQ((std::pair{x, y}), (std::pair<uint16_t, uint16_t>(1, 5)));

    x = 2;
    state.FindNearestBlackPosInit(&hero, x, y);
    EXPECT_EQ(x, 2) << "its own cell";
    state.FindNearestBlackPos(&hero, x, y);
    EXPECT_EQ(x, 1) << "even its own cell is taken";

    x = 2;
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

    hero.cell_x = 60000;  // scripts may place units anywhere
    // Close to the top of uint16_t and far off the map of eight columns, so the search must cope
    // with cells outside the grid.
    x = 60000;
    state.FindNearestBlackPos(&foe, x, y);
    EXPECT_EQ(x, 60000);
}

}  // namespace
