// The battle map: its grid, what lies on it, free cells and the part that the screen shows.
#include <queue>

#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"
#include "base/ChessFile.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/wars/MapInfo.h"
#include "ui/battle/overlays/ActionLayer.h"

namespace {

// In the job's walking table this cost means that the terrain can't be crossed; it is never to be
// added up as a real cost.
constexpr int kImpassable = 255;
constexpr int kCell = 48;  // pixels

int crossingCost(int job, const MapElem& elem) {
    return qmData->dic_jobWalk.at(job, elem.terrain);
}

DPoint screenSize() {
    const auto [width, height] = ChessViewTool::getInstance()->getScreenSize();
    return {static_cast<int>(width), static_cast<int>(height)};
}

/// Keeps a view on the map; a map smaller than the screen starts at its edge.
int heldOnMap(int view, int screen, int cells) {
    // The upper bound is applied first. With 40 cells (1920 pixels) and a screen of 800, view 1500
    // becomes 1120. With 10 cells the bound is -320, and the outer max lifts it to 0.
    return std::max(std::min(view, kCell * cells - screen), 0);
}

/// Scrolls along one axis until a cell shows with a margin.
int scrolledTo(int cell, int view, int screen) {
    // The margin is one cell on either side. Cell 20 on a screen of 800 needs a view of at least
    // 48 * 22 - 800 = 256 and at most 48 * 19 = 912; a view between the two stays. Cell 0 gives
    // -48, which heldOnMap corrects.
    view = std::max(view, kCell * (cell + 2) - screen);
    return std::min(view, kCell * (cell - 1));
}

/// The free cell that the unit may stand on and that is the fewest steps away, diagonal ones included.
void searchFreeCell(const History& game, const HistoryActor& unit, uint16_t& x, uint16_t& y) {
    // The order settles ties between cells that are equally near: straight steps come before
    // diagonal ones.
    constexpr DPoint kSteps[] = {{1, 0}, {-1, 0}, {0, -1}, {0, 1}, {1, 1}, {-1, -1}, {1, -1}, {-1, 1}};
    std::vector<uint8_t> visited(game.mapGrid.size());
    const auto isNew = [&](const DPoint& cell) {
        if (cell.x < 0 || cell.y < 0 || cell.x >= game.mapWidth || cell.y >= game.mapHeight) return false;
        // Marks the cell while asking, so no cell is queued twice. The bounds are checked first
        // because the index is only valid on the map.
        return !std::exchange(visited[static_cast<size_t>(cell.y * game.mapWidth + cell.x)], true);
    };
    std::queue<DPoint> open;
    open.push({x, y});
    for (isNew(open.front()); !open.empty(); open.pop())
        for (const DPoint& step : kSteps) {
            const DPoint cell{open.front().x + step.x, open.front().y + step.y};
            if (!isNew(cell)) continue;
            if (!game.FindActorPosition(cell.x, cell.y) && unit.MapisMoveable(cell.x, cell.y)) {
                x = static_cast<uint16_t>(cell.x);
                y = static_cast<uint16_t>(cell.y);
                return;
            }
            // Cells that are taken or impassable are searched through as well, so the result may
            // lie behind an obstacle. If nothing is free, x and y keep their values.
            open.push(cell);
        }
}

}  // namespace

// --- Grid

void History::GenerateMapArray(int index) {
    // After this the index can't equal the -1 that FreeMapArray leaves, so a freed map is loaded
    // again.
    index = std::max(index, 0);
    if (index == loadedMapIndex) return;
    std::optional<MapInfo> map = MapGenerate::getMapInfo(index);
    if (!map) map = MapGenerate::readPack(ChessFile::read("Hexzmap.e5", 0, 0), index);
    // Nothing has been changed yet, so when neither source has the map the former one stays in
    // place.
    if (!map) return;
    loadedMapIndex = index;
    mapWidth = map->width();
    mapHeight = map->height();
    mapGrid.clear();
    // Row by row: cell (x, y) lies at y * mapWidth + x, as searchFreeCell expects.
    for (int y = 0; y < mapHeight; ++y)
        for (int x = 0; x < mapWidth; ++x) mapGrid.push_back(static_cast<int8_t>(map->cell(x, y)));
}

void History::FreeMapArray() {
    mapGrid.clear();
    mapWidth = mapHeight = 0;
    loadedMapIndex = -1;
}

// --- Things on cells

bool History::HasElem(int x, int y, int job) const {
    return std::ranges::any_of(mapElems, [&](const MapElem& elem) {
        return elem.x == x && elem.y == y && crossingCost(job, elem) == kImpassable;
    });
}

// The cost of the first thing on the cell that the job can cross. Impassable things are passed
// over, so 0 doesn't mean that the way is free; HasElem answers that.
int History::getBarrierMoveSpend(int job, int x, int y) const {
    for (const MapElem& elem : mapElems)
        if (elem.x == x && elem.y == y && crossingCost(job, elem) != kImpassable)
            return crossingCost(job, elem);
    return 0;
}

void History::FindNearestBlackPos(const HistoryActor* unit, uint16_t& x, uint16_t& y) const {
    // x and y are both the wish and the answer. The unit itself counts as an occupant here, unlike
    // in FindNearestBlackPosInit.
    if (sceneMode == SceneModes::Battle && FindActorPosition(x, y)) searchFreeCell(*this, *unit, x, y);
}

void History::FindNearestBlackPosInit(const HistoryActor* unit, uint16_t& x, uint16_t& y) const {
    const HistoryActor* there = FindActorPosition(x, y);
    if (there && there != unit) searchFreeCell(*this, *unit, x, y);
}

// --- View

void History::CenterPos(int x, int y) {
    const DPoint screen = screenSize();
    // Puts the middle of the cell at the middle of the screen: for x = 20 and a width of 800, 960
    // - 400 + 24 = 584.
    viewX = heldOnMap(kCell * x - screen.x / 2 + kCell / 2, screen.x, mapWidth);
    viewY = heldOnMap(kCell * y - screen.y / 2 + kCell / 2, screen.y, mapHeight);
}

void History::CheckPos(int x, int y) {
    const DPoint screen = screenSize();
    viewX = heldOnMap(scrolledTo(x, viewX, screen.x), screen.x, mapWidth);
    viewY = heldOnMap(scrolledTo(y, viewY, screen.y), screen.y, mapHeight);
    // A running skill animation is placed again only now, after the view has its new values.
    if (!skillAnimRunning) return;
    if (ActionLayer* animations = SceneHandler::getInstance()->getActionLayer())
        animations->SetActionPosition();
}
