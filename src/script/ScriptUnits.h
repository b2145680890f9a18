// How commands name units, and what several of them do to units.
#pragma once
#include <map>
#include <vector>

#include "script/ParamReader.h"

class HistoryActor;
class HistoryGoods;

/// Numbers that stand for more than one hero.
struct UnitGroups {
    enum : int { Any = 1024, Allies = 1025, Enemies = 1026, Selected = 1027 };
};

/// Both corners belong to it.
struct CellRect {
    int x1 = 0, y1 = 0, x2 = 0, y2 = 0;

    static CellRect read(ParamReader& in) { return {in.cell(), in.cell(), in.cell(), in.cell()}; }
    /// From any two opposite corners that don't count the border.
    static CellRect between(int xA, int yA, int xB, int yB);
    /// The same from the first two pairs of a list.
    static CellRect between(const std::map<int, std::map<int, int>>& corners);
    bool contains(int x, int y) const { return x >= x1 && x <= x2 && y >= y1 && y <= y2; }
    /// The part that lies on the battle map.
    CellRect onMap() const;
};

/// A number of −2 or less names the script value that holds the hero.
int resolveUnit(int reference);
/// The same from −3 down, and only while the scene has switched that on; a value of "nobody" keeps the
/// number.
int resolveUnitIfSwitched(int reference);

/// The units of a side's list, or with kAllSides of all three in turn. A copy, so that the lists may change.
inline constexpr int kAllSides = 3;
std::vector<HistoryActor*> unitsOfSide(int side);
/// The units of a group, on the field or not.
std::vector<HistoryActor*> unitsOfGroup(int group);
/// Row by row. Sides: 0 own, 1 friendly, 2 and 5 enemy, 4 own or friendly, 6 any.
std::vector<HistoryActor*> unitsInRect(const CellRect& rect, int areaSide);
/// Null for a place that is empty.
HistoryActor* ownUnitAt(int place);

/// Puts a unit at the end of a side's list and out of any other; one that is there already keeps its place.
/// False, and nothing changes, when the list is full.
bool moveToSide(HistoryActor& unit, int side);
/// Notes a hero of the player as it is, before a scene makes it a friend or an enemy. Others need no note.
void borrowHero(const HistoryActor& hero);
/// Takes a unit into the army for this battle, unless it is there.
void joinArmyAsGuest(const HistoryActor& unit);
/// Puts the noted heroes back as they were, and sends the guests away.
void returnBorrowedHeroes();
/// Gives a unit that comes after the battle's entry its figure on the map.
void showLateUnit(HistoryActor& unit);
/// The same for one whose cell may be taken by now.
void placeLateUnit(HistoryActor& unit);
/// Shows a hidden unit on the free cell that is nearest to its own.
void bringOntoField(HistoryActor& unit);
/// Puts a copy of an item into the slot of its kind, if that is `firstSlot` or a later one.
void equipByKind(HistoryActor& unit, const HistoryGoods& item, size_t firstSlot);
