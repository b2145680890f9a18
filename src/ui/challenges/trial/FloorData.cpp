/*
 * Joins the configured floor groups of a country with the server's reply. listOf() makes one entry
 * for each configured group, and loadJson() then adds the chest and the first killer where the
 * reply names that group. The state is not stored but worked out from the floors cleared in the
 * whole country.
 */
#include "ui/challenges/trial/FloorData.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"

void GJSLKiller::loadJson(const Json::Value& man) {
    player = RankEntry::of(man);
    takeMember(quality, man, "quality");
    if (memberOf(man, "hasGuild") == true) takeMember(guildName, man, "guildName");
}

std::vector<FloorData> FloorData::listOf(int countryId, const Json::Value& result) {
    const int cleared = intMember(result, "floor");
    std::vector<FloorData> groups;
    for (const auto& [groupId, wars] : valueAt(qmData->provingWars, countryId))
        groups.push_back({qmData->net_proving_list.row(groupId), cleared});

    for (const Json::Value& entry : ::listOf(memberOf(result, "listInfo"))) {
        const int groupId = intMember(entry, "listId");
        const auto group =
            std::ranges::find(groups, groupId, [](const FloorData& one) { return one.row->id; });
        // A listId that is not among the country's groups is passed over.
        if (group != groups.end()) group->loadJson(entry);
    }
    return groups;
}

int FloorData::firstFloor() const {
    return valueAt(row->includeWar, 0);
}

int FloorData::lastFloor() const {
    return valueAt(row->includeWar, 1);
}

FloorData::State FloorData::state() const {
    // For floors 6 to 10, 4 cleared floors give Locked, 5 to 9 give Current and 10 give Cleared.
    if (floorsCleared < firstFloor() - 1) return State::Locked;
    return floorsCleared < lastFloor() ? State::Current : State::Cleared;
}

void FloorData::loadJson(const Json::Value& group) {
    int status = box;
    takeMember(status, group, "boxStatus");
    // Clamping keeps a status outside 0 to 2 within the values of Box.
    box = static_cast<Box>(std::clamp<int>(status, Closed, Opened));
    if (memberOf(group, "hasFirstKill") == true) {
        killer = GJSLKiller{};
        killer->loadJson(memberOf(group, "firstKillMan"));
    }
    // The chest is for the first killer alone, recognised by name. For anyone else a Ready chest
    // is turned into Opened, so it can't be claimed.
    const bool isOwn = killer && killer->player.name == history->playerInfo->Name;
    if (box == Ready && !isOwn) box = Opened;
}
