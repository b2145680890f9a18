// The one thing that units tell the battle screen.
#pragma once

class HistoryActor;

/// Plays how a unit's buff begins or ends; nothing while no battle is open.
void showBuffChange(HistoryActor& unit, int buffId);
