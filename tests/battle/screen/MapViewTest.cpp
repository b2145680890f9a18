/*
 * Checks where centring on a cell and scrolling to it put the view on a map of 40 by 5 cells, wide
 * enough to stop at both ends and too low to move up or down.
 */
#include "battle/screen/MapView.h"

#include "app/ChessViewTool.h"
#include "support/BattleFixture.h"

namespace {

using mapview::kCell;

class MapView : public BattleFixture {
protected:
    MapView() {
        state.mapWidth = 40;
        state.mapHeight = 5;  // lower than the screen
        state.mapGrid.assign(200, 0);
        width = static_cast<int>(ChessViewTool::getInstance()->getScreenSize().width);
    }
    int width;
};

TEST_F(MapView, CentresACellButStaysOnTheMap) {
    CenterPos(20, 2);
    EXPECT_EQ(state.viewX, 20 * kCell - width / 2 + kCell / 2);
    EXPECT_EQ(state.viewY, 0);
    CenterPos(1, 2);
    EXPECT_EQ(state.viewX, 0);
    CenterPos(39, 2);
    EXPECT_EQ(state.viewX, 40 * kCell - width);
}

TEST_F(MapView, ScrollsNoFurtherThanACellNeeds) {
    state.viewX = 10 * kCell;
    CheckPos(12, 2);
    EXPECT_EQ(state.viewX, 10 * kCell) << "shows already";
    CheckPos(10, 2);
    EXPECT_EQ(state.viewX, 9 * kCell) << "one cell of margin";
    CheckPos(30, 2);
    // Cell 30 and one cell of margin end where column 32 begins, which becomes the right rim of
    // the view.
    EXPECT_EQ(state.viewX, 32 * kCell - width) << "two cells, its own included";
}

}  // namespace
