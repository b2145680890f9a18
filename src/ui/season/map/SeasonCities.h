// Which cities of the entered season are open and show, and how far their map reaches.
#pragma once
#include <map>
#include <vector>

#include "engine/scene/Geometry.h"

struct NetStoryCondition;
struct NetWarInfo;

/// A condition of an unknown type is never met, yet locks nothing.
bool isSeasonConditionMet(const NetStoryCondition& condition);

/// One city.
struct StandDetailsElem {
    const NetWarInfo* row = nullptr;
    bool bIsOpen = false;
    bool bIsPass = true;  // while it is NOT cleared
    bool bIsShow = false;
    std::vector<int> openNeighbours;  // war ids; a road leads to each

    /// Whether its intelligence can be read.
    bool getIsOpenShow() const;
};
/// Its intelligence tells of the boss, and not of the heroes used.
bool isBossCity(const NetWarInfo& row);

/// Forgets the script codes for which the cities of a season wait.
void forgetSeasonCodes(int sSeasonId);

/// By war id.
using SeasonCities = std::map<int, StandDetailsElem>;
SeasonCities citiesOfSeason();

/// What can be dragged into view: a little more than the cities that show.
engine::Size seasonMapExtent(const SeasonCities& cities, float tileHeight, float screenHeight);
/// The wanted city, else the last one cleared, else the first; null when that is none of these.
const StandDetailsElem* focusedCity(const SeasonCities& cities, int wantedWarId);
