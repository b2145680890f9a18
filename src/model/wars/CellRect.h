// Cells of the battle map, from one corner to the other.
#pragma once
#include <map>

/// The cells of scene files, tables and replies don't count the map's border.
inline constexpr int kMapBorder = 2;
inline constexpr int kBorderTerrain = 30;

/// Both corners belong to it.
struct CellRect {
    int x1 = 0, y1 = 0, x2 = 0, y2 = 0;

    /// From any two opposite corners that don't count the border.
    static CellRect between(int xA, int yA, int xB, int yB);
    /// The same from the first two pairs of a list.
    static CellRect between(const std::map<int, std::map<int, int>>& corners);
    bool contains(int x, int y) const { return x >= x1 && x <= x2 && y >= y1 && y <= y2; }
    /// The part that lies on the battle map.
    CellRect onMap() const;
};
