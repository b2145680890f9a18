/*
 * Builds rectangles of battle-map cells that count the border out of corners that don't, and cuts
 * them to the map.
 */
#include "model/wars/CellRect.h"

#include <algorithm>

#include "model/state/History.h"

CellRect CellRect::between(int xA, int yA, int xB, int yB) {
    static constexpr int kFarOffAnyMap = 30000;
    const auto cell = [](int number) {
        // Clamping comes first so that adding the border can't overflow: 40000 becomes 30002.
        return std::clamp(number, -kFarOffAnyMap, kFarOffAnyMap) + kMapBorder;
    };
    return {cell(std::min(xA, xB)), cell(std::min(yA, yB)), cell(std::max(xA, xB)), cell(std::max(yA, yB))};
}

CellRect CellRect::between(const IntGroups& corners) {
    const IntMap &a = valueAt(corners, 0), &b = valueAt(corners, 1);
    return between(valueAt(a, 0), valueAt(a, 1), valueAt(b, 0), valueAt(b, 1));
}

CellRect CellRect::onMap() const {
    // A rectangle wholly off the map comes back with its corners crossed, and contains then
    // refuses every cell.
    return {std::max(x1, 0), std::max(y1, 0), std::min(x2, history->mapWidth - 1),
            std::min(y2, history->mapHeight - 1)};
}
