/*
 * Loads the country maps with their cities, paths and animations, then the world wars and the
 * cloud positions. Each map row names further tables by its id, and each line between two cities
 * becomes two paths.
 */
#include <algorithm>

#include "data/loaders/TableReader.h"

namespace {

void addPath(CountryMap& map, int from, int to, std::string_view explain,
             std::span<const engine::Vec2> points) {
    CityPath path{std::to_string(from) + "to" + std::to_string(to), from, to, std::string(explain), {}};
    // The current size serves as the key, so the points are numbered 0, 1, 2 in travel order.
    for (const engine::Vec2& point : points) path.points.emplace(static_cast<int>(path.points.size()), point);
    // The name is copied first because the path that holds it is moved away in the next call.
    const std::string name = path.pathName;
    map.paths.put(name, std::move(path));
}

/// Every line between two cities is a path in both directions.
void readLine(CountryMap& map, const Json::Value& cells) {
    std::vector<engine::Vec2> points;
    for (const auto& [index, numbers] : cells::groups(Cell(cells, "xys")))
        points.push_back({static_cast<float>(valueAt(numbers, 0)), static_cast<float>(valueAt(numbers, 1))});
    // A line without points makes no path in either direction.
    if (points.empty()) return;
    const int from = Cell(cells, "id").number(), to = Cell(cells, "idto").number();
    const std::string_view explain = Cell(cells, "explain").text();
    addPath(map, from, to, explain, points);
    // The way back needs the points in reverse. A line from 3 to 7 gives "3to7" and then "7to3".
    std::reverse(points.begin(), points.end());
    addPath(map, to, from, explain, points);
}

}  // namespace

void ChessData::getCountryMaps() {
    fill(dic_map, readTable("dic_map"), &CountryMap::id);
    for (auto& [id, map] : dic_map) {
        // Map 4 reads "dic_city4", "dic_city4_line" and "dic_city4_ani".
        const std::string name = "dic_city" + std::to_string(id);
        fill(map.cities, readTable(name), &CityElem::id);
        for (const Json::Value& cells : readTable(name + "_line")) readLine(map, cells);
        fill(map.animations, readTable(name + "_ani"), &CityAnimation::id);
    }
}

void ChessData::getWorldWars() {
    // Marks where the new wars begin, so that those of earlier tables stay out of net_world_war.
    const size_t first = wars_.size();
    getWars("net_world_war");
    for (size_t i = first; i < wars_.size(); ++i)
        net_world_war[wars_[i].worldId][wars_[i].mapId][wars_[i].warId] = 1;
}

void ChessData::getNetCloudXy() {
    for (const Json::Value& cells : readTable("net_cloud_xy")) {
        auto& row = net_cloud_xy.emplace_back();
        // The columns are named from "1", the array counts from 0.
        for (size_t i = 0; i < row.size(); ++i) row[i] = Cell(cells, std::to_string(i + 1)).number();
    }
}
