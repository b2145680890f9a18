// The army, the battle's unit lists and every look-up over them.
#include <functional>
#include <queue>

#include "model/state/History.h"
#include "model/unit/Camps.h"
#include "model/unit/States.h"
#include "model/unit/Vitals.h"

namespace {

using Units = History::Units;

bool isPresent(const HistoryActor* unit) {
    return unit->hidden != 1;
}

/// The first unit of several lists that a test accepts; null when there is none.
template <class Lists, class Test>
HistoryActor* firstIn(const Lists& lists, Test test) {
    // Lists are searched in the order given, so an earlier list wins. The spans only borrow the
    // lists and must not be kept once these change.
    for (const std::span<HistoryActor* const> units : lists)
        if (const auto found = std::ranges::find_if(units, test); found != units.end()) return *found;
    return nullptr;
}

auto allUnits(const History& game) {
    // Own units first, then friends, then enemies; every search over all units inherits this
    // order.
    return std::array{std::span(game.ownList), std::span(game.friendList), std::span(game.enemyList)};
}

auto hasId(int id) {
    // Hidden units match too, unlike in isPresentWithId.
    return [id](const HistoryActor* unit) { return unit->actorId == id; };
}

auto isPresentWithId(int id) {
    return [id](const HistoryActor* unit) { return isPresent(unit) && unit->actorId == id; };
}

auto standsOn(int x, int y) {
    return [x, y](const HistoryActor* unit) {
        return isPresent(unit) && unit->cell_x == x && unit->cell_y == y;
    };
}

/// The place of a present unit, −1 when it isn't there.
int placeOf(const Units& units, int id) {
    const auto found = std::ranges::find_if(units, isPresentWithId(id));
    return found == units.end() ? -1 : static_cast<int>(found - units.begin());
}

int placeOf(const Units& units, const HistoryActor* unit) {
    // No unit gives -1, which the walks below take as a start before the first place.
    return unit ? placeOf(units, unit->actorId) : -1;
}

/// Walks once around the list, from behind a place to the place itself. Place −1 walks from the start.
template <class Test>
HistoryActor* nextBehind(const Units& units, int place, Test test) {
    const int count = static_cast<int>(units.size());
    // From place 2 of 4 the order is 3, 0, 1, 2, so the reference itself can be the answer when no
    // other fits. An empty list skips the loop and with it the division by 0.
    for (int i = 1; i <= count; ++i)
        if (HistoryActor* unit = units[static_cast<size_t>((place + i) % count)]; test(unit)) return unit;
    return nullptr;
}

HistoryActor* next(const Units& units, const HistoryActor* reference) {
    return nextBehind(units, placeOf(units, reference), isPresent);
}

HistoryActor* nextActive(const Units& units, int place) {
    // Tests isActive alone and doesn't ask isPresent.
    return nextBehind(units, place, std::mem_fn(&HistoryActor::isActive));
}

/// Walks back around the list and never answers the reference.
HistoryActor* previous(const Units& units, const HistoryActor* reference) {
    const int place = placeOf(units, reference), count = static_cast<int>(units.size());
    // A reference that is null, hidden or from another list has no place; the first present unit
    // is the answer then.
    if (place < 0) return nextBehind(units, place, isPresent);
    for (int i = 1; i < count; ++i)
        if (HistoryActor* unit = units[static_cast<size_t>((place - i + count) % count)]; isPresent(unit))
            return unit;
    return nullptr;
}

struct Rect {
    int x1, y1, x2, y2;
    bool contains(const HistoryActor& unit) const {
        // All four edges belong to the rectangle. The first corner must hold the smaller values,
        // or nothing lies inside.
        return unit.cell_x >= x1 && unit.cell_x <= x2 && unit.cell_y >= y1 && unit.cell_y <= y2;
    }
};

template <class Test>
int countPresent(const Units& units, int inRect, const Rect& rect, Test test) {
    return static_cast<int>(std::ranges::count_if(units, [&](const HistoryActor* unit) {
        // With inRect 0 the rectangle is ignored, so getActiveOwnNum can pass an empty one.
        return isPresent(unit) && test(*unit) && (!inRect || rect.contains(*unit));
    }));
}

bool anyUnit(const HistoryActor&) {
    return true;
}

/// The free cell that the unit may stand on and that is the fewest steps away, diagonal ones included.
void searchFreeCell(const History& game, const HistoryActor& unit, uint16_t& x, uint16_t& y) {
    constexpr DPoint kSteps[] = {{1, 0}, {-1, 0}, {0, -1}, {0, 1}, {1, 1}, {-1, -1}, {1, -1}, {-1, 1}};
    std::vector<uint8_t> visited(game.mapGrid.size());
    const auto isNew = [&](const DPoint& cell) {
        // isOnMap must come first, because the index is only used for cells on the map. The
        // exchange answers and marks in one step.
        return game.isOnMap(cell) && !std::exchange(visited[game.cellIndex(cell)], true);
    };
    std::queue<DPoint> open;
    open.push({x, y});
    // The start is marked but never offered as a result, since only its neighbours are tested.
    for (isNew(open.front()); !open.empty(); open.pop())
        for (const DPoint& step : kSteps) {
            const DPoint cell{open.front().x + step.x, open.front().y + step.y};
            if (!isNew(cell)) continue;
            if (!game.FindActorPosition(cell.x, cell.y) && unit.MapisMoveable(cell.x, cell.y)) {
                x = static_cast<uint16_t>(cell.x);
                y = static_cast<uint16_t>(cell.y);
                return;
            }
            // Queued even if it can't be stood on, which lets the search spread past units and
            // obstacles. First in, first out keeps it ordered by steps.
            open.push(cell);
        }
}

}  // namespace

// --- Finding units

HistoryActor* History::FindActor(int id) const {
    if (sceneMode == SceneModes::Story) return FindRedeActor(id);
    if (sceneMode == SceneModes::Battle) return FindBattleActor(id);
    return heroes.find(id);
}

// Also finds hidden units, so a caller that needs one on the field has to check that.
HistoryActor* History::FindBattleActor(int id) const {
    return firstIn(allUnits(*this), hasId(id));
}

HistoryActor* History::FindRedeActor(int id) const {
    if (sceneMode != SceneModes::Story) return nullptr;
    return firstIn(std::array{std::span(storyActors)}, hasId(id));
}

// A present unit without hit points still holds its cell until it is hidden.
HistoryActor* History::FindActorPosition(int x, int y) const {
    return firstIn(allUnits(*this), standsOn(x, y));
}

// The unit must not be null: its camp decides which lists are searched.
HistoryActor* History::FindOppoActorPosition(const HistoryActor* unit, int x, int y) const {
    return firstIn(campOf(*unit, false), standsOn(x, y));
}

HistoryActor* History::FindOwnActorPosition(const HistoryActor* unit, int x, int y) const {
    return firstIn(campOf(*unit, true), standsOn(x, y));
}

HistoryActor* History::FindBattleRelationActor(const HistoryActor* unit, int id) const {
    return firstIn(campOf(*unit, true), isPresentWithId(id));
}

// --- Free cells

void History::FindNearestBlackPos(const HistoryActor* unit, uint16_t& x, uint16_t& y) const {
    // Leaves x and y alone when the cell is free or no battle is on. The unit is only used once a
    // search is needed.
    if (sceneMode == SceneModes::Battle && FindActorPosition(x, y)) searchFreeCell(*this, *unit, x, y);
}

void History::FindNearestBlackPosInit(const HistoryActor* unit, uint16_t& x, uint16_t& y) const {
    const HistoryActor* there = FindActorPosition(x, y);
    // The unit's own cell is acceptable here, and the scene mode isn't asked.
    if (there && there != unit) searchFreeCell(*this, *unit, x, y);
}

// --- Counting

int History::getActiveOwnNum() const {
    return countPresent(ownList, 0, {},
                        [](const HistoryActor& unit) { return unit.isActive() && !unit.isHeld(); });
}

int History::getBattleOwnNum(int inRect, int x1, int y1, int x2, int y2) const {
    return countPresent(ownList, inRect, {x1, y1, x2, y2}, anyUnit);
}

int History::getBattleFriendNum(int inRect, int x1, int y1, int x2, int y2) const {
    return countPresent(friendList, inRect, {x1, y1, x2, y2}, anyUnit);
}

// enemyList also holds units with assist set. This counts the others, and getBattleAssistNum
// counts those, so the two together give all present units of the list.
int History::getBattleEnemyNum(int inRect, int x1, int y1, int x2, int y2) const {
    return countPresent(enemyList, inRect, {x1, y1, x2, y2},
                        [](const HistoryActor& unit) { return unit.assist == 0; });
}

int History::getBattleAssistNum(int inRect, int x1, int y1, int x2, int y2) const {
    return countPresent(enemyList, inRect, {x1, y1, x2, y2},
                        [](const HistoryActor& unit) { return unit.assist != 0; });
}

int History::getActorOwnIndex(int heroIndex) const {
    // In the story the index is a place in the army, otherwise one in ownList, where a hidden unit
    // has none and gives -1.
    if (sceneMode != SceneModes::Story) return placeOf(ownList, heroIndex);
    const auto found = std::ranges::find(army, heroIndex);
    return found == army.end() ? -1 : static_cast<int>(found - army.begin());
}

int History::getActorFriendIndex(int heroIndex) const {
    return placeOf(friendList, heroIndex);
}

int History::getActorEnemyIndex(int heroIndex) const {
    return placeOf(enemyList, heroIndex);
}

// --- Turn order

HistoryActor* History::getNextOwn(const HistoryActor* unit) const {
    if (sceneMode != SceneModes::Story) return next(ownList, unit);
    if (army.empty()) return nullptr;
    // No unit, or one outside the army, starts at place 0. The remainder wraps round: after place
    // 4 of 5 comes 5 % 5 = 0.
    const auto place = static_cast<size_t>(unit ? getActorOwnIndex(unit->actorId) + 1 : 0);
    return heroes.find(army[place % army.size()]);
}

HistoryActor* History::getPreOwn(const HistoryActor* unit) const {
    if (sceneMode != SceneModes::Story) return previous(ownList, unit);
    if (army.empty()) return nullptr;
    const int place = unit ? getActorOwnIndex(unit->actorId) : -1;
    // The first member, a missing unit and one outside the army all lead to the last member. In an
    // army of one the same hero is the answer, whereas previous never gives the reference.
    return heroes.find(place > 0 ? army[static_cast<size_t>(place - 1)] : army.back());
}

HistoryActor* History::getNextFriend(const HistoryActor* unit) const {
    return next(friendList, unit);
}

HistoryActor* History::getNextEnemy(const HistoryActor* unit) const {
    return next(enemyList, unit);
}

HistoryActor* History::getPreFriend(const HistoryActor* unit) const {
    return previous(friendList, unit);
}

HistoryActor* History::getPreEnemy(const HistoryActor* unit) const {
    return previous(enemyList, unit);
}

HistoryActor* History::getNextActiveOwn() const {
    // Starts behind the current unit, so it comes last and is chosen again only if no other is
    // active.
    return nextActive(ownList, curActor ? getActorOwnIndex(curActor->actorId) : -1);
}

HistoryActor* History::getNextActiveFriend() const {
    // If the current unit belongs to another list it has no place here, and the walk starts with
    // the first friend.
    return nextActive(friendList, placeOf(friendList, curActor));
}

HistoryActor* History::getNextActiveEnemy() const {
    return nextActive(enemyList, placeOf(enemyList, curActor));
}

// Gives the same unit again while it is present with no hit points, so it has to be hidden or
// healed before the next call.
HistoryActor* History::getNextDeadActor() const {
    return firstIn(allUnits(*this),
                   [](const HistoryActor* unit) { return isPresent(unit) && currentHp(*unit) <= 0; });
}

HistoryActor* History::getNextTauntActor() const {
    return firstIn(std::array{std::span(ownList)}, [](const HistoryActor* unit) {
        // Only own units are searched. One that has finished acting is passed over even while the
        // state lasts.
        return unit->isActive() && unit->buffFlags[States::Provoked];
    });
}
