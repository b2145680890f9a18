/*
 * Turns the numbers by which commands name units, groups, sides and places into what history holds
 * at that moment. Nothing is cached, so the same number can mean another unit after a variable or
 * a position has changed. Lists come back as vectors of the caller's own, filled with plain
 * pointers to the units.
 */
#include "script/ScriptUnits.h"

#include <algorithm>

#include "battle/screen/Pose.h"
#include "model/state/BattleSides.h"
#include "model/state/History.h"
#include "script/ScriptValues.h"

namespace {

bool isOfAreaSide(const HistoryActor& unit, int areaSide) {
    constexpr int kAllies = 4, kEnemies = 5, kAny = 6;
    if (areaSide == kAllies) return unit.side != Sides::Enemy;
    if (areaSide == kEnemies) return unit.side == Sides::Enemy;
    return areaSide == kAny || areaSide == unit.side;
}

}  // namespace

int resolveUnit(int reference) {
    // -2 names variable 0 and -5 variable 3; -1 and above are returned unchanged.
    return reference <= -2 ? history->scriptVars[-2 - reference] : reference;
}

int resolveUnitIfSwitched(int reference) {
    constexpr int kNobody = 5011;
    // Here -2 is left alone too, unlike in resolveUnit.
    if (reference > -3 || history->scriptVars[ScriptValues::HeroesByValue] != 1) return reference;
    const int hero = resolveUnit(reference);
    return hero == kNobody ? reference : hero;
}

std::vector<HistoryActor*> unitsOfGroup(int group) {
    switch (group) {
        case UnitGroups::Any:
            return unitsOfSide(kAllSides);
        case UnitGroups::Allies: {
            History::Units units = history->ownList;
            units.insert(units.end(), history->friendList.begin(), history->friendList.end());
            return units;
        }
        case UnitGroups::Enemies:
            return history->enemyList;
        case UnitGroups::Selected:
            // Without a selected unit the case falls out of the switch to the empty list.
            if (history->curActor) return {history->curActor};
    }
    return {};
}

std::vector<HistoryActor*> unitsInRect(const CellRect& rect, int areaSide) {
    // The search goes row by row from the top, so beyond 100 matches the lowest rows are left out.
    constexpr size_t kMost = 100;
    const CellRect cells = rect.onMap();
    std::vector<HistoryActor*> units;
    for (int y = cells.y1; y <= cells.y2; ++y)
        for (int x = cells.x1; x <= cells.x2 && units.size() < kMost; ++x)
            if (HistoryActor* unit = history->FindActorPosition(x, y); unit && isOfAreaSide(*unit, areaSide))
                units.push_back(unit);
    return units;
}

HistoryActor* ownUnitAt(int place) {
    return place >= 0 && place < std::ssize(history->ownList) ? history->ownList[static_cast<size_t>(place)]
                                                              : nullptr;
}

bool isOffField(const HistoryActor& unit) {
    return unit.hidden != 0 || Pose::isLeaving(unit.anim_state);
}
