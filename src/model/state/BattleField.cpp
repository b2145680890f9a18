/*
 * Loads the battle grid, answers what lies on a cell and sets the weather. GenerateMapArray fills
 * mapGrid row by row and does nothing for the map already loaded. Unless a weather is forced,
 * changeAir asks GetCurWeather for a scripted one first and draws by climate only when nothing is
 * scripted. GetCurWeather is more than a look-up, as it may empty weatherSchedule.
 */
#include "model/state/BattleField.h"

#include <algorithm>
#include <optional>

#include "base/ChessFile.h"
#include "base/Dice.h"
#include "data/ChessData.h"
#include "model/wars/MapInfo.h"

namespace {

int crossingCost(int job, const MapElem& elem) {
    return qmData->dic_jobWalk.at(job, elem.terrain);
}

/// The numbers below which a draw from 0 to 99 gives the weathers 1 to 5, by climate.
constexpr int kDraws[][5] = {{34, 67, 90, 100, 100},
                             {70, 90, 100, 100, 100},
                             {10, 35, 75, 100, 100},
                             {15, 50, 50, 50, 100},
                             {5, 30, 30, 30, 100}};

int drawnWeather(int climate) {
    const int number = Dice::below(100);
    if (climate < 0 || climate >= std::ssize(kDraws)) return 1;
    const auto& draw = kDraws[climate];
    // In climate 0 a draw of 50 is past 34 but below 67, which gives weather 2. Equal neighbours
    // leave a weather out: 15, 50, 50, 50, 100 never gives 3 or 4.
    return 1 + static_cast<int>(std::ranges::upper_bound(draw, number) - draw);
}

}  // namespace

// --- Grid

void BattleField::GenerateMapArray(int index) {
    index = std::max(index, 0);
    if (index == loadedMapIndex) return;
    std::optional<MapInfo> map = MapGenerate::getMapInfo(index);
    if (!map) map = MapGenerate::readPack(ChessFile::read("Hexzmap.e5", 0, 0), index);
    // On failure the old grid and loadedMapIndex stay, so a later call tries again.
    if (!map) return;
    loadedMapIndex = index;
    mapWidth = map->width();
    mapHeight = map->height();
    mapGrid.clear();
    for (int y = 0; y < mapHeight; ++y)
        for (int x = 0; x < mapWidth; ++x) mapGrid.push_back(static_cast<int8_t>(map->cell(x, y)));
}

// --- Things on cells

bool BattleField::HasElem(int x, int y, int job) const {
    return std::ranges::any_of(mapElems, [&](const MapElem& elem) {
        return elem.x == x && elem.y == y && crossingCost(job, elem) == kImpassable;
    });
}

int BattleField::getBarrierMoveSpend(int job, int x, int y) const {
    for (const MapElem& elem : mapElems)
        if (elem.x == x && elem.y == y && crossingCost(job, elem) != kImpassable)
            return crossingCost(job, elem);
    return 0;
}

// --- Weather

int BattleField::GetCurWeather() {
    const int round = std::max(curRound, 1);
    if (!weatherSchedule.empty()) {
        // Key 0 holds the first round and the other keys are lengths: start 3 with lengths 2 and 5
        // covers rounds 3 to 4 and 5 to 9.
        int64_t start = valueAt(weatherSchedule, 0);
        for (const auto& [length, weather] : weatherSchedule) {
            if (length == 0) continue;
            if (start <= round && round < start + length) return weather;
            start += length;
        }
        weatherSchedule.clear();
    }
    // The latest entry at or before the round applies: with entries at 1 and 5, round 4 takes the
    // one at 1.
    const auto next = weatherByRound.upper_bound(round);
    if (next == weatherByRound.begin() || (next == weatherByRound.end() && round > maxRound)) return 0;
    return std::prev(next)->second;
}

void BattleField::changeAir(int forced) {
    if (forced < 0) {
        if (const int scripted = GetCurWeather(); scripted > 0) {
            curWeather = scripted;
            return;
        }
        // A scripted battle keeps its weather in rounds for which the script gives none.
        if (!weatherByRound.empty() || !weatherSchedule.empty()) return;
    }
    // Half of the calls that get here change nothing, even with a forced weather. Forced values
    // count from 0, so 2 gives weather 3.
    if (Dice::chance(50)) return;
    curWeather = forced >= 0 ? forced + 1 : drawnWeather(climate);
}
