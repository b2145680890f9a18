/*
 * Turns the server's JSON about a city's arena into records, and line-ups into the text of a
 * request or a list of hero ids. The seat's own record leans on the same line-up helpers to find
 * its chief hero.
 */
#include "ui/cityarena/CityPVPRecords.h"

#include <algorithm>

#include "base/Format.h"
#include "base/JsonRead.h"

// A share that isn't a number counts as 0; asFloat would throw on a string or an array.
static float shareIn(const Json::Value& record) {
    const Json::Value& share = memberOf(record, "occupyNumber");
    return share.isNumeric() ? share.asFloat() : 0;
}

std::string shareText(float percent) {
    return formatText("%.1f%%", double{percent});
}

// Works on a copy, so the caller's line-up keeps its gaps.
std::string cityLineUpText(CityPVPAttackDefense lineUp) {
    std::erase_if(lineUp.items, [](const auto& entry) { return entry.second.ActorID < 1; });
    return lineUp.text();
}

// Gaps are skipped, so an index here isn't a position: ids 0, 12, 7 give 12, 7.
std::vector<int> heroesOf(const CityPVPAttackDefense& lineUp) {
    std::vector<int> heroes;
    for (const auto& [position, item] : lineUp.items)
        if (item.ActorID > 0) heroes.push_back(item.ActorID);
    return heroes;
}

void CityPVPRank::loadJson(const Json::Value& value) {
    takeMember(RANK, value, "rank");
    takeMember(GuildName, value, "guildName");
    takeMember(StrName, value, "patriarch");
    takeMember(GuildLV, value, "guildLV");
    takeMember(PeopleNum, value, "peopleNum");
    takeMember(Fashion1, value, "fashion1");
    takeMember(Fashion2, value, "fashion2");
    FSCORE = shareIn(value);
    Gender = genderIn(value);
}

void CityPVPPlayer::loadJson(const Json::Value& value) {
    *this = {};
    PVPActorData::loadJson(value);
    takeMember(mLocation, value, "location");
    // The comparison includes the JSON type: only a true counts, the number 1 doesn't.
    IsNPC = memberOf(value, "isNpc") == true;
}

void CityPlayerDefense::loadJson(const Json::Value& value) {
    *this = {};
    takeMember(mWarID, value, "warID");
    takeMember(mLocation, value, "location");
    takeMember(mRankID, value, "index");
    mFscore = shareIn(value);
    mDefLineup.loadJson(memberOf(value, "defLineup"));
}

int CityPlayerDefense::getChiefHeroId() const {
    const std::vector<int> heroes = heroesOf(mDefLineup);
    return heroes.empty() ? 0 : heroes.front();
}
