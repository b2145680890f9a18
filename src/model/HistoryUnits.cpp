// The army, the battle's unit lists and every look-up over them.
#include "model/History.h"

namespace {

HistoryActor* withId(const History::Units& units, int id) {
    for (HistoryActor* unit : units)
        if (unit->actorId == id) return unit;
    return nullptr;
}

// Skips units whose hidden is 1, so a cell with only such a unit reads as empty, while withId
// still finds that unit.
HistoryActor* onCell(const History::Units& units, int x, int y) {
    for (HistoryActor* unit : units)
        if (unit->hidden != 1 && unit->cell_x == x && unit->cell_y == y) return unit;
    return nullptr;
}

}  // namespace

// The scene mode picks the list, so one id can give another object, or null, after the mode
// changes.
HistoryActor* History::FindActor(int id) const {
    if (sceneMode == SceneModes::Story) return withId(storyActors, id);
    if (sceneMode == SceneModes::Battle) return FindBattleActor(id);
    return heroes.find(id);
}

// Searches own units, then friends, then enemies; the first match wins.
HistoryActor* History::FindBattleActor(int id) const {
    for (const Units* units : {&ownList, &friendList, &enemyList})
        if (HistoryActor* unit = withId(*units, id)) return unit;
    return nullptr;
}

HistoryActor* History::FindActorPosition(int x, int y) const {
    for (const Units* units : {&ownList, &friendList, &enemyList})
        if (HistoryActor* unit = onCell(*units, x, y)) return unit;
    return nullptr;
}
