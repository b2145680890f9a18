// Enemies drawn from a range of heroes onto cells drawn from an area.
#include <algorithm>

#include "base/Dice.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/wars/CellRect.h"
#include "script/dispatch/ScriptDispatchEnemy.h"
#include "script/messages/ScriptMsgTransmit.h"

namespace {

// One digit of this kind leads both the line of cells and the line of heroes, so the two lines
// choose their way of drawing independently.
enum DrawSelector { kFromRange = 1, kFromList };

/// A line of one digit, a separator and a list.
struct Selection {
    // The selector is the first character alone, so it can't pass 9, and the second character is
    // skipped whatever it is. A line of two characters or fewer leaves the list empty.
    explicit Selection(const std::string& line)
        : selector(leadingNumber(line.substr(0, 1))), list(line.size() > 2 ? line.substr(2) : "") {}
    int selector;
    std::string list;
};

std::vector<DPoint> candidateCells(const Selection& line) {
    const IntGroups pairs = ChessData::getMapJsonData(line.list);
    std::vector<DPoint> cells;
    // Listed pairs become one cell apiece. Giving CellRect::between the same pair for both corners
    // puts a single cell through the conversion that the corners of an area get.
    if (line.selector != kFromRange) {
        for (const auto& [position, pair] : pairs) {
            const CellRect cell = CellRect::between({{0, pair}, {1, pair}});
            cells.push_back({cell.x1, cell.y1});
        }
    } else if (valueAt(pairs, 0) != valueAt(pairs, 1)) {
        // Both corners belong to the area, so the loops run up to and including x2 and y2. Two
        // equal pairs don't come here and leave no cells at all.
        const CellRect area = CellRect::between(pairs).onMap();
        for (int x = area.x1; x <= area.x2; ++x)
            for (int y = area.y1; y <= area.y2; ++y) cells.push_back({x, y});
    }
    return cells;
}

template <class T>
T takeAtRandom(std::vector<T>& pool) {
    // The pool must not be empty, as there would be no element to read; the callers test that
    // first. The value is copied out before erase makes the iterator invalid.
    const auto place = pool.begin() + Dice::below(static_cast<int>(pool.size()));
    const T drawn = *place;
    pool.erase(place);
    return drawn;
}

/// Hero indexes, each once and none of an enemy; fewer than asked for when they run out.
std::vector<int> pickHeroes(int selector, const std::vector<int>& ids, size_t count) {
    std::vector<int> picked, pool;
    const auto canCome = [&](int hero) {
        return history->heroes.find(hero) && history->getActorEnemyIndex(hero) < 0 &&
               std::ranges::count(picked, hero) == 0;
    };
    // The list is cut to its first `count` ids before they are tested, so a hero who can't come
    // uses up a place. With a count of 2 and the first id already an enemy, at most the second one
    // is picked.
    if (selector == kFromList)
        for (const int id : std::span(ids).first(std::min(count, ids.size())))
            if (canCome(heroIndexOf(id))) picked.push_back(heroIndexOf(id));
    if (selector == kFromRange && ids.size() >= 2) {
        // The ends may come in either order and both belong to the range. They count from 1 and
        // hero indexes from 0, so 5 and 3 give the indexes 2, 3 and 4.
        const auto [low, high] = std::minmax(ids[0], ids[1]);
        for (int hero = std::max(low, 1) - 1; hero < std::min(high, history->heroes.size()); ++hero)
            if (canCome(hero)) pool.push_back(hero);
        while (picked.size() < count && !pool.empty()) picked.push_back(takeAtRandom(pool));
    }
    return picked;
}

bool canStandOn(int heroIndex, const DPoint& cell) {
    const int job = history->heroes[heroIndex].getActorIdAttributeValue("ACTOR_JOBID");
    return !history->FindActorPosition(cell.x, cell.y) && !history->HasElem(cell.x, cell.y, job) &&
           qmData->dic_jobWalk.at(job, history->terrainAt(cell.x, cell.y)) != kImpassable;
}

}  // namespace

void ScriptMsgTransmit::DispatchRandEnemy(const MessageLines& lines) {
    const Selection cellLine(lines[1]), heroLine(lines[2]);
    const std::vector<int> ids = numberList(heroLine.list);
    // Listed cells are alternatives for a single enemy, and a single hero id can't fill more than
    // one entry either.
    const int most =
        cellLine.selector == kFromList || ids.size() == 1 ? 1 : int{ScriptDispatchEnemy::kMostEntries};
    const int count = std::clamp(leadingNumber(lines[0]), 0, most);
    const int facing = lines.size() > 4 ? leadingNumber(lines[4]) : 0;
    // The entry is a pattern for the whole message. A facing of 1 to 4 is stored as 0 to 3;
    // otherwise it is drawn here once, before the loop, so the enemies of one message share it.
    DispatchEntry entry{
        .hidden = static_cast<int16_t>(std::max(leadingNumber(lines[3]), 0)),
        .facing = static_cast<int16_t>(facing >= 1 && facing <= 4 ? facing - 1 : Dice::below(4)),
        .aiMode = AiModes::Wait,
        .extraLevel = lines.size() > 5 ? leadingNumber(lines[5]) : 0};

    std::vector<DPoint> cells = candidateCells(cellLine);
    ScriptDispatchEnemy dispatch;
    for (const int hero : pickHeroes(heroLine.selector, ids, static_cast<size_t>(count))) {
        // The cells are sifted again for every hero, since the job decides which terrain can be
        // walked on. A hero without a usable cell is passed over and not replaced.
        std::vector<DPoint> usable;
        std::ranges::copy_if(cells, std::back_inserter(usable),
                             [hero](const DPoint& cell) { return canStandOn(hero, cell); });
        if (usable.empty()) continue;
        const DPoint cell = takeAtRandom(usable);
        // The enemies reach the map after the loop, so canStandOn can't see those already placed.
        // Taking the cell out by value, with its duplicates, keeps two of them from sharing it.
        std::erase(cells, cell);
        entry.heroIndex = hero;
        entry.cellX = static_cast<int16_t>(cell.x);
        entry.cellY = static_cast<int16_t>(cell.y);
        dispatch.entries.push_back(entry);
    }
    if (!dispatch.entries.empty()) dispatch.HandleScript();
}
