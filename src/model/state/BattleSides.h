// The units of a battle by their side, and the heroes that a scene only borrows.
#pragma once
#include <vector>

class HistoryActor;

/// The units of a side's list, or with kAllSides of all three in turn. A copy, so that the lists may change.
inline constexpr int kAllSides = 3;
std::vector<HistoryActor*> unitsOfSide(int side);

/// Puts a unit at the end of a side's list and out of any other; one that is there already keeps its place.
/// False, and nothing changes, when the list is full.
bool moveToSide(HistoryActor& unit, int side);

/// Notes a hero of the player as it is, before a scene makes it a friend or an enemy. Others need no note.
void borrowHero(const HistoryActor& hero);
/// Takes a unit into the army for this battle, unless it is there.
void joinArmyAsGuest(const HistoryActor& unit);
/// A guest leaves the army, so that he can join it for good.
void endVisit(int heroIndex);
/// Puts the noted heroes back as they were, and sends the guests away.
void returnBorrowedHeroes();
