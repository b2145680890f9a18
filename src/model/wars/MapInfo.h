// Battle map files.
#pragma once
#include <json/json.h>

#include <optional>
#include <span>
#include <vector>

/// One grid of terrain codes.
class MapInfo {
public:
    MapInfo() = default;
    MapInfo(int columns, int rows);

    int width() const { return width_; }
    int height() const { return static_cast<int>(rows_.size()); }
    /// Cells outside the grid read 0.
    int cell(int column, int row) const;
    void set(int column, int row, int terrain);

    /// Reads either form of the file; a broken one leaves no cells. False: it was the older one, now with its
    /// border, and should be written back.
    bool loadJson(const Json::Value& document, int mapNumber);
    /// Surrounds the grid with the map's border.
    void addBoundLine();
    bool saveJson(int index, bool toMapFolder) const;

private:
    void readRows(const Json::Value& document);

    int width_ = 0;
    std::vector<std::vector<int>> rows_;
};

class MapGenerate {
public:
    /// The map of an index from 0; none when its file is missing or broken.
    static std::optional<MapInfo> getMapInfo(int index);
    /// A map of the binary pack; none when the pack doesn't hold it whole.
    static std::optional<MapInfo> readPack(std::span<const char> pack, int index);
    /// Writes a map of the pack as a file of its own.
    static void GenerateMap(std::span<const char> pack, int index);
};
