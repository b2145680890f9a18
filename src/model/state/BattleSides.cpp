#include "model/state/BattleSides.h"

#include <algorithm>

#include "model/state/History.h"

namespace {

constexpr size_t kRoomOfSide[] = {100, 20, 200};

std::array<History::Units*, 3> listsBySide() {
    return {&history->ownList, &history->friendList, &history->enemyList};
}

std::map<int, HistoryActor>& borrowedHeroes() {
    static std::map<int, HistoryActor> heroes;
    return heroes;
}

std::vector<int>& guestsOfArmy() {
    static std::vector<int> guests;
    return guests;
}

}  // namespace

std::vector<HistoryActor*> unitsOfSide(int side) {
    std::vector<HistoryActor*> units;
    for (int each = 0; const History::Units* list : listsBySide())
        if (each++ == side || side == kAllSides) units.insert(units.end(), list->begin(), list->end());
    return units;
}

bool moveToSide(HistoryActor& unit, int side) {
    if (side < 0 || side >= kAllSides) return false;
    const auto lists = listsBySide();
    History::Units& target = *lists[static_cast<size_t>(side)];
    if (std::ranges::find(target, &unit) == target.end()) {
        if (target.size() >= kRoomOfSide[side]) return false;
        target.push_back(&unit);
    }
    for (History::Units* list : lists)
        if (list != &target) std::erase(*list, &unit);
    unit.side = static_cast<int8_t>(side);
    return true;
}

void borrowHero(const HistoryActor& hero) {
    if (history->inArmy(hero.actorId)) borrowedHeroes().try_emplace(hero.actorId, hero);
}

void joinArmyAsGuest(const HistoryActor& unit) {
    if (history->inArmy(unit.actorId)) return;
    history->army.push_back(unit.actorId);
    if (!borrowedHeroes().contains(unit.actorId)) guestsOfArmy().push_back(unit.actorId);
}

void endVisit(int heroIndex) {
    if (std::erase(guestsOfArmy(), heroIndex) > 0) std::erase(history->army, heroIndex);
}

void returnBorrowedHeroes() {
    for (auto& [index, saved] : std::exchange(borrowedHeroes(), {}))
        if (HistoryActor* const hero = history->heroes.find(index)) {
            *hero = std::move(saved);
            hero->recoverState();  // it may have fought before it was borrowed
            hero->side = 0;
            if (!history->inArmy(index)) history->army.push_back(index);
        }
    for (const int guest : std::exchange(guestsOfArmy(), {})) std::erase(history->army, guest);
}
