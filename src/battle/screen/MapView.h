// Where the cells of the battle map are on the screen.
#pragma once
#include "base/DPoint.h"
#include "base/DRect.h"
#include "engine/scene/Geometry.h"
#include "model/state/BattleField.h"

class HistoryActor;

namespace mapview {

inline constexpr int kCell = BattleField::kCellPixels;

DPoint screenSize();
/// The top left corner of a cell on the canvas.
DPoint corner(DPoint cell);
/// The cell under a point of the canvas; it may lie outside the map.
DPoint cellAt(DPoint pixel);
/// Whether an area of the canvas lies over what shows of a cell.
bool isCovered(DPoint cell, const DRect& area);
/// A point of the canvas for nodes, whose y runs upward.
engine::Vec2 inScene(DPoint pixel);
engine::Vec2 middleInScene(DPoint cell);

}  // namespace mapview

// Scroll the map: put a cell in the middle, or just far enough to show it with a margin.
void CenterPos(int x, int y);
void CenterActor(const HistoryActor* unit);
void CheckPos(int x, int y);
void CheckPosActor(const HistoryActor* unit);
