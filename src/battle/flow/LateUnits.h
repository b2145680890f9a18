// Units that come onto the field after the battle's entry.
#pragma once

class HistoryActor;

/// Standing on a cell, and yet to act.
void standReady(HistoryActor& unit, int x, int y, int facing, int hidden);
/// Gives a unit its figure on the map, once the others have theirs.
void showLateUnit(HistoryActor& unit);
/// Moves a unit whose cell another one holds to the nearest free one.
void leaveTakenCell(HistoryActor& unit);
/// Shows a late unit, on a cell that nobody holds by now.
void placeLateUnit(HistoryActor& unit);
/// Shows a hidden unit on the free cell that is nearest to its own.
void bringOntoField(HistoryActor& unit);
