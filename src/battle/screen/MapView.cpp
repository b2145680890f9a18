/*
 * Converts between cells, canvas pixels and scene points, and scrolls the battle map. The scroll
 * position is history->viewX and viewY, in map pixels; the conversions read it, and CenterPos and
 * CheckPos write it. A converted place therefore holds only until the next scroll.
 */
#include "battle/screen/MapView.h"

#include <algorithm>

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "model/state/History.h"
#include "ui/battle/overlays/ActionLayer.h"

namespace mapview {

DPoint screenSize() {
    const auto [width, height] = ChessViewTool::getInstance()->getScreenSize();
    return {static_cast<int>(width), static_cast<int>(height)};
}

DPoint corner(DPoint cell) {
    return {cell.x * kCell - history->viewX, cell.y * kCell - history->viewY};
}

DPoint cellAt(DPoint pixel) {
    return {(pixel.x + history->viewX) / kCell, (pixel.y + history->viewY) / kCell};
}

bool isCovered(DPoint cell, const DRect& area) {
    const auto [left, top] = corner(cell);
    // Edges that merely touch don't count. The cell is cut at the screen's right edge, so an area
    // parked just beyond that edge covers nothing.
    return top + kCell > area.y && top < area.y + area.height && left < area.x + area.width &&
           std::min(left + kCell, screenSize().x) > area.x;
}

engine::Vec2 inScene(DPoint pixel) {
    return {static_cast<float>(pixel.x),
            ChessViewTool::getInstance()->getScreenSize().height - static_cast<float>(pixel.y)};
}

engine::Vec2 middleInScene(DPoint cell) {
    const auto [left, top] = corner(cell);
    return inScene({left + kCell / 2, top + kCell / 2});
}

}  // namespace mapview

/// Keeps a view on the map; a map smaller than the screen starts at its edge.
static int heldOnMap(int view, int screen, int cells) {
    // The 0 has to be applied last: on a map smaller than the screen the inner limit is negative.
    return std::max(std::min(view, mapview::kCell * cells - screen), 0);
}

/// Scrolls along one axis until a cell shows with a margin.
static int scrolledTo(int cell, int view, int screen) {
    // One more cell shows on either side. On a screen ten cells long, cell 20 needs a view from 12
    // to 19 cells, so a view at 0 moves to 12 and one at 15 stays. The second limit wins if the
    // screen is too short for both.
    view = std::max(view, mapview::kCell * (cell + 2) - screen);
    return std::min(view, mapview::kCell * (cell - 1));
}

void CenterPos(int x, int y) {
    using mapview::kCell;
    const DPoint screen = mapview::screenSize();
    history->viewX = heldOnMap(kCell * x - screen.x / 2 + kCell / 2, screen.x, history->mapWidth);
    history->viewY = heldOnMap(kCell * y - screen.y / 2 + kCell / 2, screen.y, history->mapHeight);
}

void CenterActor(const HistoryActor* unit) {
    CenterPos(unit->cell_x, unit->cell_y);
}

void CheckPos(int x, int y) {
    const DPoint screen = mapview::screenSize();
    history->viewX = heldOnMap(scrolledTo(x, history->viewX, screen.x), screen.x, history->mapWidth);
    history->viewY = heldOnMap(scrolledTo(y, history->viewY, screen.y), screen.y, history->mapHeight);
    // A running skill animation is placed anew only after both coordinates of the view are set.
    if (!history->skillAnimRunning) return;
    if (ActionLayer* const animations = SceneHandler::getInstance()->getActionLayer())
        animations->SetActionPosition();
}

void CheckPosActor(const HistoryActor* unit) {
    CheckPos(unit->cell_x, unit->cell_y);
}
