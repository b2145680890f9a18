/*
 * Works out, from the war table and the player's progress, which cities of the entered season are
 * cleared, open or merely visible, and derives the size of the map and the city to centre on from
 * that. citiesOfSeason builds a fresh snapshot, so later progress shows only in a new call. The
 * other map functions read such a snapshot, while the condition checks ask the live records.
 */
#include "ui/season/map/SeasonCities.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/state/WarCodes.h"
#include "model/wars/StandDetailsTool.h"

namespace {

enum CityConditionType { kCityCleared = 1, kCodeReached };

// One unmet condition of a known type is enough to lock. A city without a row of conditions is
// unlocked, and unknown types are passed over here because isSeasonConditionMet would call them
// unmet.
bool isCityLocked(int warId) {
    const auto* const conditions = qmData->net_seasonnew_condition.row(warId);
    return conditions && std::ranges::any_of(*conditions, [](const auto& entry) {
               const SeasonCondition& condition = entry.second;
               return (condition.type == kCityCleared || condition.type == kCodeReached) &&
                      !isSeasonConditionMet(condition);
           });
}

}  // namespace

bool isSeasonConditionMet(const SeasonCondition& condition) {
    if (condition.type == kCityCleared) return StandDetailsTool::getInstance()->isFirstPass(condition.gk);
    return condition.type == kCodeReached && isCodeRecorded(condition.gk, condition.variable);
}

void forgetSeasonCodes(int sSeasonId) {
    for (const auto& [warId, row] : qmData->warMap) {
        const auto* const conditions = qmData->net_seasonnew_condition.row(warId);
        if (row->battleMode != BattleModes::Season || row->season != sSeasonId || !conditions) continue;
        for (const auto& [variable, condition] : *conditions)
            if (condition.type == kCodeReached)
                for (const int keeper : {condition.gk, kEveryWar}) history->warFlags[keeper].erase(variable);
    }
}

bool isBossCity(const NetWarInfo& row) {
    return !row.warInfo.empty() && row.warInfo.rbegin()->second == 999;
}

bool StandDetailsElem::getIsOpenShow() const {
    // bIsPass is true until the city is cleared, so this asks for a first entry other than 0 and
    // then for a cleared city, or a boss city that is at least open.
    return valueAt(row->warInfo, 0) != 0 && ((isBossCity(*row) && bIsOpen) || !bIsPass);
}

SeasonCities citiesOfSeason() {
    const StandDetailsTool& season = *StandDetailsTool::getInstance();
    SeasonCities cities;
    for (const auto& [warId, row] : qmData->warMap) {
        if (row->battleMode != BattleModes::Season || row->season != season.getSSeasonId()) continue;
        StandDetailsElem& city = cities[warId];
        city.row = row;
        city.bIsPass = !season.isFirstPass(warId);
        city.bIsOpen = !city.bIsPass || !isCityLocked(warId);
    }
    // Needs a second pass, as a neighbour's bIsOpen is known only once every city has been judged.
    // A closed city still shows when it reaches an open one.
    for (auto& [warId, city] : cities) {
        for (const auto& [position, neighbour] : city.row->reach)
            if (const auto other = cities.find(neighbour); other != cities.end() && other->second.bIsOpen)
                city.openNeighbours.push_back(neighbour);
        city.bIsShow = city.bIsOpen || !city.openNeighbours.empty();
    }
    return cities;
}

engine::Size seasonMapExtent(const SeasonCities& cities, float tileHeight, float screenHeight) {
    constexpr int kMargin = 180;
    const auto whole = static_cast<int>(tileHeight);
    int right = 0, highest = 0;  // from the lower left corner
    for (const auto& [warId, city] : cities) {
        if (!city.bIsShow) continue;
        right = std::max(right, city.row->x);
        highest = std::max(highest, whole - city.row->y);
    }
    // Rows count y from the top, hence the flip above. With a tile of 1000 and a screen of 640 the
    // limit is 360: a highest city at 300 gives a height of 640 + 150 = 790, one at 400 gives the
    // full 1000.
    const bool allLieLow = highest < static_cast<int>(tileHeight - screenHeight);
    return {static_cast<float>(right + kMargin),
            allLieLow ? screenHeight + static_cast<float>(highest / 2) : tileHeight};
}

const StandDetailsElem* focusedCity(const SeasonCities& cities, int wantedWarId) {
    const StandDetailsTool& season = *StandDetailsTool::getInstance();
    int warId = cities.contains(wantedWarId) ? wantedWarId : season.getFirstMaxPass();
    // A 0 from getFirstMaxPass stands for no cleared city, so the first of the season's list is
    // taken.
    if (warId == 0 && !season.warList.empty()) warId = season.warList.begin()->first;
    const auto city = cities.find(warId);
    return city == cities.end() ? nullptr : &city->second;
}
