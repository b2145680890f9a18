// Blows that push their target away.
#pragma once
#include <optional>

#include "base/DPoint.h"

class HistoryActor;
struct AssaultRequest;

/// Where a unit lands that is pushed so many cells; nothing when it resists or the pusher's job couldn't
/// stand there.
std::optional<DPoint> ActorAssault(const HistoryActor& pusher, const HistoryActor& pushed, int cells,
                                   bool noResist);
/// The push of a unit with the assault trait, which is noted in the request when it succeeds.
std::optional<DPoint> needAssault(const HistoryActor& attacker, const HistoryActor& target,
                                  AssaultRequest& request);
/// Whether the pushing-back trait applies to a blow.
bool pushesBack(const HistoryActor& attacker, const HistoryActor& target);
/// How far it then pushes: 2, 1 or no cells.
int cellsPushedBack(const HistoryActor& attacker, const HistoryActor& target);
/// Where a unit falls back to from another one.
std::optional<DPoint> fallBackCell(const HistoryActor& unit, const HistoryActor& from);
/// Where a unit lands that passes another one.
std::optional<DPoint> cellBehind(const HistoryActor& crossed, const HistoryActor& jumper);
