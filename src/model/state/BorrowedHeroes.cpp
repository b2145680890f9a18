/*
 * Lets scenes change the player's heroes and army for one battle and then undoes it. The copies in
 * borrowedHeroes and the indexes in armyGuests pile up until returnBorrowedHeroes takes both and
 * leaves them empty.
 */
#include "model/state/BorrowedHeroes.h"

#include <algorithm>

#include "model/state/History.h"

void borrowHero(const HistoryActor& hero) {
    const bool isGuest = std::ranges::count(history->armyGuests, hero.actorId) > 0;
    // try_emplace keeps the first copy, so borrowing a hero again can't replace it with his
    // changed state.
    if (history->inArmy(hero.actorId) && !isGuest) history->borrowedHeroes.try_emplace(hero.actorId, hero);
}

void joinArmyAsGuest(const HistoryActor& unit) {
    if (history->inArmy(unit.actorId)) return;
    history->army.push_back(unit.actorId);
    // A borrowed hero isn't a guest, or he would be sent away at the end.
    if (!history->borrowedHeroes.contains(unit.actorId)) history->armyGuests.push_back(unit.actorId);
}

void endVisit(int heroIndex) {
    if (std::erase(history->armyGuests, heroIndex) > 0) std::erase(history->army, heroIndex);
}

void returnBorrowedHeroes() {
    for (auto& [index, saved] : std::exchange(history->borrowedHeroes, {}))
        if (HistoryActor* const hero = history->heroes.find(index)) {
            *hero = std::move(saved);
            hero->recoverState();  // it may have fought before it was borrowed
            hero->side = Sides::Own;
            if (!history->inArmy(index)) history->army.push_back(index);
        }
    for (const int guest : std::exchange(history->armyGuests, {})) std::erase(history->army, guest);
}
