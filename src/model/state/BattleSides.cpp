/*
 * Keeps the units of a battle in three lists of pointers, one for each side, and reads them back
 * by side number. The order of listsBySide is that number, and kRoomOfSide has to follow it.
 */
#include "model/state/BattleSides.h"

#include <algorithm>

#include "model/state/History.h"

namespace {

constexpr size_t kRoomOfSide[] = {100, 20, 200};

std::array<History::Units*, 3> listsBySide() {
    return {&history->ownList, &history->friendList, &history->enemyList};
}

}  // namespace

std::vector<HistoryActor*> unitsOfSide(int side) {
    std::vector<HistoryActor*> units;
    // Side 1 matches at the second list and copies the friends; a number such as -1 matches
    // nothing and gives an empty result.
    for (int each = 0; const History::Units* list : listsBySide())
        if (each++ == side || side == kAllSides) units.insert(units.end(), list->begin(), list->end());
    return units;
}

bool moveToSide(HistoryActor& unit, int side) {
    if (side < 0 || side >= kAllSides) return false;
    const auto lists = listsBySide();
    History::Units& target = *lists[static_cast<size_t>(side)];
    // A full list refuses before anything has changed, so the unit stays where it was.
    if (std::ranges::find(target, &unit) == target.end()) {
        if (target.size() >= kRoomOfSide[side]) return false;
        target.push_back(&unit);
    }
    for (History::Units* list : lists)
        if (list != &target) std::erase(*list, &unit);
    unit.side = static_cast<int8_t>(side);
    return true;
}
