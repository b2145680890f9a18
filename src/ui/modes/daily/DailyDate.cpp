/*
 * Builds the daily dungeons from the table and lays the server's state over them. all() gives the
 * plain list, and today() matches each state to a dungeon by its first war, skipping unknown ones.
 */
#include "ui/modes/daily/DailyDate.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/state/History.h"

std::vector<DailyDate> DailyDate::all() {
    std::vector<DailyDate> dungeons;
    for (const auto& [mapId, row] : qmData->net_daily)
        dungeons.push_back({.dungeon = &row, .maxNum = row.numberBattle});
    std::ranges::sort(dungeons, {}, [](const DailyDate& one) { return one.dungeon->id; });
    return dungeons;
}

std::vector<DailyDate> DailyDate::today(const Json::Value& states) {
    std::vector<DailyDate> dungeons = all();
    for (const Json::Value& state : listOf(states)) {
        const int warId = intMember(state, "warID"), used = intMember(state, "num"),
                  allowed = intMember(state, "maxNum");
        const auto found = std::ranges::find(dungeons, warId, &DailyDate::warId);
        if (found == dungeons.end()) continue;
        // Without a positive limit from the server the table's number holds. With a limit of 3 and
        // 2 used, 1 try is left; with 5 used the result stops at 0.
        found->maxNum = allowed > 0 ? allowed : found->dungeon->numberBattle;
        found->curNum = std::max(found->maxNum - std::max(used, 0), 0);
        found->isOpen = flagMember(state, "isOpen");
    }
    // The stable form keeps the order by id within the open and the closed dungeons.
    std::ranges::stable_partition(dungeons, &DailyDate::isOpen);
    return dungeons;
}

int DailyDate::warId() const {
    return valueAt(dungeon->wars, 0);
}

int DailyDate::highestWonWar() const {
    int highest = -1;
    for (const auto& [position, id] : dungeon->wars)
        if (history->mapProgress->isPassed(id)) highest = std::max(highest, id);
    return highest;
}
