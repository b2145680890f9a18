// How a unit moves, and how it stands to terrain and to its attackers.
#include <queue>

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/unit/Camps.h"
#include "model/unit/MoveList.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/TraitGroups.h"
#include "model/unit/Traits.h"

namespace {

// Tells what a unit can reach and at what cost, how its speed changes, and what terrain and the
// direction of an attack mean for it. Step costs start from the job table dic_jobWalk:
// MapisMoveable turns blocked cells into 0 for the search in GenerateDefaultMove, while
// getMoveSpeedUsed prices one cell with barriers and terrain traits included. A search clears the
// shared MoveList before it starts and leaves its path there, so a path has to be read before the
// next search.
constexpr int kNoPath = 65535;

// The values of a unit's direction, with y growing downwards. isBackAttack switches on them, so
// the order can't change without changing the directions units already hold.
enum Facing { kUp, kRight, kDown, kLeft };

int terrainType(int terrain) {
    const LandAttr* row = qmData->map_terrain.row(terrain);
    return row ? row->type : 0;
}

const ActorBuff* runningBuff(const HistoryActor& unit, int buffId) {
    const auto found = unit.buffs.find(buffId);
    return found != unit.buffs.end() && found->second.roundsLeft > 0 ? &found->second : nullptr;
}

int speedChange(const HistoryActor& unit, int base) {
    const int level = unit.buffFlags[States::Speed];
    const ActorBuff* buff =
        level == 0 ? nullptr : runningBuff(unit, level > 0 ? States::Speed : States::SpeedDown);
    // Without a buff that still has rounds left, a level is worth a flat 2 points, upwards or
    // downwards.
    if (!buff) return 2 * level;
    // Base 6 and value1 50 give 3 at level 1 and −3 at level −1.
    if (level < 0 || !unit.buffFlags[States::Frenzy])
        return truncated(static_cast<float>(level * base) * buff->value1 / 100.0f);
    // A gain under Frenzy takes its percentage from the first skill of that kind instead of from
    // the buff.
    const auto skill = std::ranges::find(qmData->dic_skill, SkillKinds::Frenzy, &SkillAttr::seid);
    return skill == qmData->dic_skill.end() ? 2 * level : percentOf(level * base, skill->power);
}

struct SearchedCell {
    DPoint cell;
    size_t parent;
    int cost;
};

/// From the first of the searched cells.
MovePath pathToLast(const std::vector<SearchedCell>& cells) {
    const auto [end, parent, cost] = cells.back();
    MovePath path{.x = end.x, .y = end.y, .moveCost = cost};
    // Follows the parents back to node 0, the start, which is left out itself. The points come
    // goal first and are turned round afterwards.
    for (size_t at = cells.size() - 1; at != 0; at = cells[at].parent) path.points.push_back(cells[at].cell);
    std::ranges::reverse(path.points);
    return path;
}

}  // namespace

// --- Cells and costs

int HistoryActor::MapisMoveable(int x, int y) const {
    const int job = getActorIdAttributeValue("ACTOR_JOBID");
    const int cost = qmData->dic_jobWalk.at(job, history->terrainAt(x, y));
    // A blocked cell costs 0 here, not kImpassable, and GenerateDefaultMove passes over cells that
    // cost 0.
    return cost == kImpassable || history->HasElem(x, y, job) ? 0 : cost;
}

bool HistoryActor::HasEnemyAside(int x, int y) const {
    const auto standsAside = [x, y](const HistoryActor* unit) {
        // A sum of 1 leaves just the four direct neighbours; a diagonal one gives 2.
        return unit->hidden != 1 && !unit->ethereal &&
               std::abs(unit->cell_x - x) + std::abs(unit->cell_y - y) == 1;
    };
    const auto opponents = campOf(*this, false);
    return std::ranges::any_of(opponents,
                               [&](const auto& units) { return std::ranges::any_of(units, standsAside); });
}

int HistoryActor::GetActorSpeed(int mode) const {
    const JobAttr* job = jobRow();
    // While Provoking is set, job and goods don't count, and the change is worked out from a base
    // of 1.
    const int base =
        buffFlags[States::Provoking] ? 1 : (job ? job->spe : 0) + getActorIdAttributeValue("GOODS_ADD_SPEED");
    // Mode 1 gives the whole speed, other modes the change alone: base 6 with a change of −3 gives
    // 3 or −3.
    return speedChange(*this, base) + (mode == 1 ? base : 0);
}

int HistoryActor::getMoveSpeedUsed(int x, int y, int cellState) const {
    constexpr int kAnyTerrain = 979;
    enum { kTaken, kBesideOpponent, kFree };
    const int job = getActorIdAttributeValue("ACTOR_JOBID");
    const int terrain = history->terrainAt(x, y);
    int cost = qmData->dic_jobWalk.at(job, terrain);
    // The price of crossing a barrier counts only where the job can't enter the terrain itself;
    // elsewhere the table's cost stays.
    if (const int crossing = history->getBarrierMoveSpend(job, x, y); crossing != 0 && cost == kImpassable)
        cost = crossing;
    if (isHadSpecial(Traits::SureFooted) && cellState != kTaken && cost != kImpassable) return 1;

    const int type = terrainType(terrain);
    const Seid* walk = terrainWalkSeid != 0 ? qmData->dic_seid.row(terrainWalkSeid) : nullptr;
    // The fixed cost has to be set before the reductions below, which are taken off it too.
    if (walk && walk->params.size() >= 2 && (walk->params[0] == kAnyTerrain || walk->params[0] == type))
        cost = walk->params[1];
    for (const TraitGroup group : TraitGroups(*this, Traits::EasyTerrain))
        if (isAbout(Traits::EasyTerrain, group[0], type)) cost -= group[1];
    // Reductions add up but never make a step free: cost 2 less 3 still gives 1.
    return std::max(cost, 1);
}

// What a step costs depends on its end alone, so a cell is first met on its cheapest path.
int HistoryActor::GenerateDefaultMove(int fromX, int fromY, int toX, int toY, int ignoreTerrain) const {
    if (fromX == toX && fromY == toY) return 0;
    MoveList::clearMoveList();
    MoveList::is_default_move = 1;

    std::vector<SearchedCell> nodes{{{fromX, fromY}, 0, 0}};
    std::vector<bool> met(history->mapGrid.size());
    using Open = std::pair<int, size_t>;  // cost, node: of equal costs the older first
    std::priority_queue<Open, std::vector<Open>, std::greater<>> open;
    open.push({0, 0});
    while (!open.empty()) {
        const size_t current = open.top().second;
        open.pop();
        constexpr DPoint kSteps[] = {{1, 0}, {-1, 0}, {0, -1}, {0, 1}};
        for (const DPoint& step : kSteps) {
            const DPoint cell{nodes[current].cell.x + step.x, nodes[current].cell.y + step.y};
            if (!history->isOnMap(cell) || met[history->cellIndex(cell)]) continue;
            // Marked before the cost is known, so a blocked cell is priced once and then skipped
            // from its other sides.
            met[history->cellIndex(cell)] = true;
            const int cost = ignoreTerrain ? 1 : MapisMoveable(cell.x, cell.y);
            if (cost == 0) continue;
            nodes.push_back({cell, current, nodes[current].cost + cost});
            open.push({nodes.back().cost, nodes.size() - 1});
            // Stops when the goal is first added, not when it leaves the queue. That is right only
            // as long as a step costs the same from whichever side it is taken.
            if (cell != DPoint{toX, toY}) continue;
            MoveList::moveList.push_back(pathToLast(nodes));
            return nodes.back().cost;
        }
    }
    // The goal can't be reached, and no path was added to MoveList.
    return kNoPath;
}

bool HistoryActor::inArea(int x1, int y1, int x2, int y2) const {
    const auto between = [](int value, int a, int b) {
        // The corners may come in either order, and the cells on the border belong to the area.
        return value >= std::min(a, b) && value <= std::max(a, b);
    };
    return between(cell_x, x1, x2) && between(cell_y, y1, y2);
}

int HistoryActor::getDistance(const HistoryActor* other) const {
    // A diagonal step counts as one: offsets of 3 and 1 give 3, where HasEnemyAside would add them
    // up to 4.
    return std::max(std::abs(other->cell_x - cell_x), std::abs(other->cell_y - cell_y));
}

// --- Terrain and facing

int HistoryActor::getLandAbilityGain(int terrain) const {
    const int type = terrainType(terrain);
    int gain = qmData->dic_jobTerrain.at(getActorIdAttributeValue("ACTOR_JOBID"), terrain);
    for (const TraitGroup group : TraitGroups(*this, Traits::TerrainBonus))
        if (isAbout(Traits::TerrainBonus, group[0], type)) gain += group[1];
    // Mastery is a floor and not a bonus, so it comes after the sums: 90 from the table plus 10
    // becomes 120 with a mastery of 120. The ground aura below works the same way.
    for (const TraitGroup group : TraitGroups(*this, Traits::TerrainMastery))
        if (isAbout(Traits::TerrainMastery, group[0], type)) gain = std::max(gain, group[1]);
    return std::max(gain, GetRangeBuffEffect(Auras::Ground, true, false));
}

int HistoryActor::getActionDirect(int x, int y) const {
    const int dx = x - cell_x, dy = y - cell_y;
    if (dx == 0 && dy == 0) return direction;
    // On an exact diagonal the horizontal wins: dx 2 and dy −2 face right.
    if (std::abs(dy) > std::abs(dx)) return dy < 0 ? kUp : kDown;
    return dx > 0 ? kRight : kLeft;
}

bool HistoryActor::isBackAttack(const HistoryActor* target) const {
    if (getSpecialInt(Traits::AlwaysBehind) != 0) return true;
    switch (target->direction) {
        case kUp:
            // Being level counts as behind: for a target at y 5 that faces up, every attacker with
            // y 5 or more is at its back, those right beside it included.
            return cell_y >= target->cell_y;
        case kRight:
            return cell_x <= target->cell_x;
        case kDown:
            return cell_y <= target->cell_y;
        case kLeft:
            return cell_x >= target->cell_x;
        default:
            return false;
    }
}

int HistoryActor::getAttackedType(const HistoryActor* attacker) const {
    enum { kFront, kInLine, kBehind };
    // Tested before isBackAttack, which would also accept an attacker level with the unit. One
    // straight ahead or straight behind is therefore in line.
    const bool inLine = attacker->cell_x == cell_x || attacker->cell_y == cell_y;
    return getSpecialMap(Traits::FacingResistance)[inLine                         ? kInLine
                                                   : attacker->isBackAttack(this) ? kBehind
                                                                                  : kFront];
}
