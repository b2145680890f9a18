// How commands name units.
#pragma once
#include <vector>

#include "model/wars/CellRect.h"
#include "script/ParamReader.h"

class HistoryActor;

/// Numbers that stand for more than one hero.
struct UnitGroups {
    enum : int { Any = 1024, Allies = 1025, Enemies = 1026, Selected = 1027 };
};

/// Reads the columns and rows of two corners.
inline CellRect readRect(ParamReader& in) {
    return {in.cell(), in.cell(), in.cell(), in.cell()};
}

/// A number of −2 or less names the script value that holds the hero.
int resolveUnit(int reference);
/// The same from −3 down, and only while the scene has switched that on; a value of "nobody" keeps the
/// number.
int resolveUnitIfSwitched(int reference);

/// The units of a group, on the field or not.
std::vector<HistoryActor*> unitsOfGroup(int group);
/// Row by row. Sides: 0 own, 1 friendly, 2 and 5 enemy, 4 own or friendly, 6 any.
std::vector<HistoryActor*> unitsInRect(const CellRect& rect, int areaSide);
/// Null for a place that is empty.
HistoryActor* ownUnitAt(int place);
/// Whether the unit is hidden or just leaving.
bool isOffField(const HistoryActor& unit);
