// Panels about a cell stand beside it, toward the middle of the screen.
#pragma once
#include "battle/screen/MapView.h"

/// The lower left corner for a panel. With `level` it shares the cell's row, else it touches only a corner.
inline engine::Vec2 placeBeside(DPoint cell, engine::Size panel, bool level) {
    const DPoint corner = mapview::corner(cell), screen = mapview::screenSize();
    const auto cellSize = static_cast<float>(mapview::kCell);
    const float gap = level ? 0 : cellSize;
    return mapview::inScene(corner) +
           engine::Vec2{corner.x > screen.x / 2 ? -panel.width : cellSize,
                        corner.y > screen.y / 2 ? gap - cellSize : -gap - panel.height};
}
