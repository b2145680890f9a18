// Heroes of the player whom a scene only borrows, and guests who fight for him until the battle ends.
#pragma once
#include <map>
#include <vector>

#include "model/unit/HistoryActor.h"

struct BorrowedHeroes {
    std::map<int, HistoryActor> borrowedHeroes;  // hero index → as the player's army had it
    std::vector<int> armyGuests;                 // hero indexes, also in the army
};

/// Notes a hero of the player as it is, before a scene makes it a friend or an enemy. Others need no note.
void borrowHero(const HistoryActor& hero);
/// Takes a unit into the army for this battle, unless it is there.
void joinArmyAsGuest(const HistoryActor& unit);
/// A guest leaves the army, so that he can join it for good.
void endVisit(int heroIndex);
/// Puts the noted heroes back as they were, and sends the guests away.
void returnBorrowedHeroes();
