// The ground of a battle, its rounds and its weather.
#pragma once
#include <cstddef>
#include <cstdint>
#include <map>
#include <vector>

#include "base/DPoint.h"
#include "model/state/MapElem.h"

struct BattleField {
    static constexpr int kCellPixels = 48;

    std::vector<int8_t> mapGrid;  // terrain codes row by row
    int mapWidth = 0, mapHeight = 0;
    int loadedMapIndex = -1;
    std::vector<MapElem> mapElems;
    int curRound = 0, maxRound = 0;
    int extraRounds = 0;
    int curWeather = 0, climate = 0;
    std::map<int, int> weatherByRound;   // first round → weather
    std::map<int, int> weatherSchedule;  // 0 → start, else length → weather
    /// What a climate starts with.
    static constexpr int weatherTable[5][6] = {
        {0, 0, 1, 1, 3, 3}, {0, 0, 0, 0, 1, 3}, {0, 2, 2, 1, 1, 3}, {0, 3, 3, 2, 1, 1}, {4, 4, 2, 2, 4, 3}};

    void GenerateMapArray(int index);
    bool isOnMap(DPoint cell) const {
        return cell.x >= 0 && cell.y >= 0 && cell.x < mapWidth && cell.y < mapHeight;
    }
    /// The place of a map cell in a grid that runs row by row.
    size_t cellIndex(DPoint cell) const { return static_cast<size_t>(cell.y * mapWidth + cell.x); }
    /// The terrain code of a cell; 255, which nobody can enter, outside the map.
    int terrainAt(int x, int y) const {
        return isOnMap({x, y}) ? static_cast<uint8_t>(mapGrid[cellIndex({x, y})]) : 255;
    }
    /// Whether something on the cell blocks a job.
    bool HasElem(int x, int y, int job) const;
    /// What crossing the first passable thing on the cell costs a job, 0 when there is none.
    int getBarrierMoveSpend(int job, int x, int y) const;

    /// Set the round, or change it by `delta` when `value` is negative.
    void SetCurRound(int value, int delta) { curRound = value < 0 ? curRound + delta : value; }
    void SetMaxRound(int value, int delta) { maxRound = value < 0 ? maxRound + delta : value; }
    int GetCurRound() const { return curRound; }
    int GetMaxRound() const { return maxRound; }

    void updateWeather(int weather) { curWeather = weather; }
    /// The scripted weather of the current round, 0 when there is none.
    int GetCurWeather();
    /// Chooses the weather of a new round; −1 draws it, 0 to 4 is what a unit forces.
    void changeAir(int forced);
};
