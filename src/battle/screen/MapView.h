// Where the cells of the battle map are on the screen.
#pragma once
#include "base/DPoint.h"
#include "engine/scene/Geometry.h"

namespace mapview {

inline constexpr int kCell = 48;  // pixels

DPoint screenSize();
/// The top left corner of a cell on the canvas.
DPoint corner(DPoint cell);
/// The cell under a point of the canvas; it may lie outside the map.
DPoint cellAt(DPoint pixel);
/// A point of the canvas for nodes, whose y runs upward.
engine::Vec2 inScene(DPoint pixel);
engine::Vec2 middleInScene(DPoint cell);

}  // namespace mapview
