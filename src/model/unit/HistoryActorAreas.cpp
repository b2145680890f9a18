// Where a unit can strike and use items, and who stands around it.
#include <bitset>

#include "data/ChessData.h"
#include "model/unit/Neighbours.h"
#include "model/unit/States.h"
#include "model/unit/TraitGroups.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace {

using RowSet = std::bitset<100>;  // of the range table

// Marks a row that stands for the whole map. The loops over offsets skip negative counts, so
// callers must test for this value before they read a row's offsets.
constexpr int kWholeMap = -1;

/// Every map cell, column by column.
void listWholeMap(HistoryActor::Offsets& cells, const HistoryActor& unit, bool withOwnCell) {
    // getGoodsUsedPoint passes a list that already holds {0, 0}; without clearing it, the unit's
    // own cell would appear twice.
    cells.clear();
    cells.reserve(history->mapGrid.size());
    // Cells are stored relative to the unit: seen from (3, 2), map cell (0, 0) becomes {-3, -2}.
    for (int x = 0; x < history->mapWidth; ++x)
        for (int y = 0; y < history->mapHeight; ++y)
            if (withOwnCell || x != unit.cell_x || y != unit.cell_y)
                cells.push_back({x - unit.cell_x, y - unit.cell_y});
}

// Adds nothing for a null row or a negative count, and doesn't look for duplicates.
void appendCells(HistoryActor::Offsets& cells, const RangeRow* row) {
    if (!row || row->count < 0) return;
    for (const auto& [x, y] : row->offsets) cells.push_back({x, y});
}

/// Whether the partner whom a trait names is in the unit's list, dead or alive.
bool hasWeaponPartner(const HistoryActor& unit) {
    if (!unit.isHadSpecial(Traits::JobTypeBonus) || unit.side == Sides::Friendly) return false;
    // The parameter holds the partner's id plus one, so 8 names actor 7 and 0 gives -1.
    const int partnerId = unit.getSpecialMap(Traits::JobTypeBonus)[2] - 1;
    return std::ranges::any_of(unit.side == Sides::Enemy ? history->enemyList : history->ownList,
                               [partnerId](const auto* other) { return other->actorId == partnerId; });
}

// Answers -1 for a unit without a job row; attackRows drops that value.
int jobAttackRow(const HistoryActor& unit, int moveIndex) {
    // The standing reach needs a first move index and no intercept check so far. The Vigilant
    // state grants it regardless of both.
    const bool standing = moveIndex == 0 && !unit.interceptChecked;
    if (unit.isHadSpecial(Traits::StandingReach) && (standing || unit.buffFlags[States::Vigilant]))
        return rangeRow(Traits::StandingReach, unit.getSpecialInt(Traits::StandingReach));
    const JobAttr* job = unit.jobRow();
    return job ? job->atkId : -1;
}

/// The rows that a plain attack reaches. With such a partner its blows also hit another area.
RowSet attackRows(HistoryActor& unit, int moveIndex) {
    RowSet rows;
    const auto add = [&rows](int row) {
        // std::bitset::set throws for a position past its end, so only 0 to 99 get in. A row named
        // twice is simply set once.
        if (row >= 0 && row < static_cast<int>(rows.size())) rows.set(static_cast<size_t>(row));
    };
    // This trait replaces all the other sources, including the job's row, and returns before the
    // partner is looked for.
    if (unit.isHadSpecial(Traits::PatronShield)) {
        add(rangeRow(Traits::PatronShield, unit.getSpecialInt(Traits::PatronShield)));
        return rows;
    }
    const TraitParams& extra = unit.getSpecialMap(Traits::ExtraReach);
    const bool paired = hasWeaponPartner(unit);
    if (paired) {
        const TraitParams& params = unit.getSpecialMap(Traits::JobTypeBonus);
        add(rangeRow(Traits::JobTypeBonus, params[4]));
        // The one change made to the unit here, and why it isn't const. Even a mere question such
        // as isAttackArea can therefore set the override.
        unit.hitAreaOverride = static_cast<uint8_t>(rangeRow(Traits::JobTypeBonus, params[3]));
    }
    // `paired` counts as 0 or 1, so a partner makes the loop skip the first parameter: of {5, 9}
    // only 9 is added.
    for (int i = paired; i < extra.size(); ++i) add(rangeRow(Traits::ExtraReach, extra[i]));
    // Extra reach alone adds to the job's row. The job's row is left out only if the unit also has
    // JobTypeBonus and either its partner or some extra parameter is there.
    const bool jobReplaced = unit.isHadSpecial(Traits::JobTypeBonus) && (paired || extra.size() > 0);
    if (!jobReplaced) add(jobAttackRow(unit, moveIndex));
    return rows;
}

template <class Visit>
void eachRow(const RowSet& rows, Visit visit) {
    // Rows are visited in ascending order. Bits beyond the end of the table are passed over,
    // because the row is dereferenced without a null test.
    for (int i = 0; i < qmData->dic_atk_se.size() && i < static_cast<int>(rows.size()); ++i)
        if (rows[static_cast<size_t>(i)]) visit(*qmData->dic_atk_se.row(i));
}

// Has to be asked before the offsets are gathered, since a whole-map row would add no cells there
// and its reach would be lost.
bool coversMap(const RowSet& rows) {
    bool found = false;
    eachRow(rows, [&found](const RangeRow& row) { found |= row.count == kWholeMap; });
    return found;
}

HistoryActor::UnitList unitsThatReach(const HistoryActor& unit, int row, bool allies, RowTrait trait) {
    HistoryActor::UnitList found;
    eachThatReaches(unit, allies, row, trait, [&found](HistoryActor* other) { found.push_back(other); });
    return found;
}

}  // namespace

// --- Cells

HistoryActor::Offsets HistoryActor::getAttackAreaPoint(int moveIndex) {
    Offsets cells;
    getAttackAreaPoint(moveIndex, cells);
    return cells;
}

void HistoryActor::getAttackAreaPoint(int moveIndex, Offsets& cells) {
    const RowSet rows = attackRows(*this, moveIndex);
    // One whole-map row makes the others irrelevant. The unit's own cell is left out, as it can't
    // strike itself.
    if (coversMap(rows)) return listWholeMap(cells, *this, false);
    cells.clear();
    eachRow(rows, [&cells](const RangeRow& row) {
        if (row.count < 0) return;
        // Areas of different rows may overlap. The search keeps the first copy of each cell, so
        // that callers don't meet the same unit twice.
        for (const auto& [x, y] : row.offsets)
            if (const DPoint cell{x, y}; std::ranges::find(cells, cell) == cells.end()) cells.push_back(cell);
    });
}

// Takes a map cell, not an offset. With `anyCell`, a unit that counters anywhere accepts all
// coordinates without a look at the map.
bool HistoryActor::isAttackArea(int x, int y, bool anyCell) {
    if (anyCell && isHadSpecial(Traits::CountersAnywhere)) return true;
    const RowSet rows = attackRows(*this, 0);
    if (coversMap(rows)) return history->isOnMap({x, y}) && (x != cell_x || y != cell_y);
    // Rows hold offsets, so for a unit at (4, 4) the cell (5, 4) is looked up as {1, 0}.
    const RangeRow::Offset wanted{x - cell_x, y - cell_y};
    bool found = false;
    eachRow(rows, [&](const RangeRow& row) {
        // eachRow can't be stopped early; testing `found` first at least spares the search in the
        // remaining rows.
        found = found || (row.count >= 0 && std::ranges::find(row.offsets, wanted) != row.offsets.end());
    });
    return found;
}

bool HistoryActor::inAttackArea_PK(int x, int y) {
    DPoint least, most;
    // Compares with the rectangle around the area, not with its cells: offsets {2, 0} and {0, 2}
    // also let {2, 2} pass.
    for (const DPoint& cell : getAttackAreaPoint(0)) {
        least = {std::min(least.x, cell.x), std::min(least.y, cell.y)};
        most = {std::max(most.x, cell.x), std::max(most.y, cell.y)};
    }
    const int dx = x - cell_x, dy = y - cell_y;
    return dx >= least.x && dx <= most.x && dy >= least.y && dy <= most.y;
}

bool HistoryActor::isSkillBackEnable(int x, int y, const SkillAttr* skill) {
    // The null test must stay in front, as the later conditions read the skill. Passing true to
    // isAttackArea lets CountersAnywhere answer for the distance.
    return skill && skill->object == 0 && isHadSpecial(Traits::CountersSkills) &&
           isAbout(Traits::CountersSkills, getSpecialInt(Traits::CountersSkills), skill->type) &&
           isAttackArea(x, y, true);
}

HistoryActor::Offsets HistoryActor::getGoodsUsedPoint() const {
    constexpr int kUsual = 1;
    // ItemArea takes precedence over ItemReach if a unit has both.
    const int index =
        isHadSpecial(Traits::ItemArea)    ? rangeRow(Traits::ItemArea, getSpecialInt(Traits::ItemArea))
        : isHadSpecial(Traits::ItemReach) ? rangeRow(Traits::ItemReach, getSpecialInt(Traits::ItemReach))
                                          : kUsual;
    const RangeRow* row = qmData->dic_atk_se.row(index);
    // The own cell is put in first, so an item can be used there even if the row is missing or
    // doesn't list it.
    Offsets cells{{0, 0}};
    if (row && row->count == kWholeMap) listWholeMap(cells, *this, true);
    appendCells(cells, row);
    return cells;
}

HistoryActor::Offsets HistoryActor::getGoodsEffectPoint() const {
    Offsets cells;
    // Reads another table than getGoodsUsedPoint, and takes the row from the parameter at index 1.
    // Without the trait it is row 0.
    appendCells(cells,
                qmData->dic_mp_se.row(isHadSpecial(Traits::ItemArea)
                                          ? rangeRow(Traits::ItemArea, getSpecialMap(Traits::ItemArea)[1])
                                          : 0));
    return cells;
}

// --- Units

HistoryActor::UnitList HistoryActor::getAroundActor() const {
    UnitList found;
    for (const auto& [x, y] : kCellsAround)
        if (HistoryActor* unit = history->FindActorPosition(cell_x + x, cell_y + y)) found.push_back(unit);
    return found;
}

// Counts the same cells as getAroundActor() without building a list; neither looks at camp or HP.
int HistoryActor::RangeOfNumbers() const {
    return static_cast<int>(std::ranges::count_if(kCellsAround, [this](const DPoint& cell) {
        return history->FindActorPosition(cell_x + cell.x, cell_y + cell.y) != nullptr;
    }));
}

bool HistoryActor::SeparateState(int rangeId) const {
    const auto comradeAt = [this](int x, int y) {
        const HistoryActor* unit = history->FindActorPosition(cell_x + x, cell_y + y);
        return unit && isSameCamp(unit);
    };
    // A negative id means the neighbouring cells. Other ids count from one, so 3 reads row 2 of
    // the table.
    if (rangeId < 0)
        return std::ranges::none_of(kCellsAround,
                                    [&](const DPoint& cell) { return comradeAt(cell.x, cell.y); });
    const RangeRow* row = qmData->dic_atk_se.row(rangeId - 1);
    // Without a row there are no cells to search, so the unit counts as separate; a row with a
    // negative count gives the opposite answer.
    if (!row) return true;
    // A row may contain the unit's own cell, where it would be found as its own comrade.
    return row->count >= 0 && std::ranges::none_of(row->offsets, [&](const RangeRow::Offset& cell) {
               return (cell.x != 0 || cell.y != 0) && comradeAt(cell.x, cell.y);
           });
}

// The camp comes before the row here, but after it in the three-parameter overload. bool and int
// convert silently, so swapped arguments still compile.
HistoryActor::UnitList HistoryActor::getAroundActor(bool allies, int row) const {
    UnitList found;
    eachInRangeOf(*this, allies, row, [&found](HistoryActor* other) { found.push_back(other); });
    return found;
}

// Differs from the overload below only in the RowTrait that it hands to unitsThatReach.
HistoryActor::UnitList HistoryActor::getAroundActor2(int row, bool allies) const {
    return unitsThatReach(*this, row, allies, {Traits::FeedsOnDeaths, 0});
}

HistoryActor::UnitList HistoryActor::getAroundActor(int row, bool allies, bool ownAreas) const {
    return unitsThatReach(*this, row, allies, ownAreas ? kBodyguardRow : RowTrait{});
}

HistoryActor* HistoryActor::getActorByType(int kind) const {
    HistoryActor* weakest = nullptr;
    if (kind != Traits::SplashWeakest) return weakest;
    for (const auto& [x, y] : kCellsAround) {
        HistoryActor* unit = history->FindActorPosition(cell_x + x, cell_y + y);
        if (!unit || currentHp(*unit) <= 0 || !isSameCamp(unit)) continue;
        // The strict comparison keeps the first of equals: with 30, 12 and 12 HP, the first unit
        // with 12 is chosen.
        if (!weakest || currentHp(*unit) < currentHp(*weakest)) weakest = unit;
    }
    return weakest;
}

HistoryActor* HistoryActor::RangeOfEnemy(int excludeId) const {
    constexpr int kRow = 2;
    const auto canStrike = [this, excludeId](HistoryActor* unit) {
        const int jobType = unit->getActorJobType();
        // isAttackArea stands last because it builds a whole set of rows and can set the
        // candidate's hitAreaOverride; the cheaper tests spare most of that.
        return unit->actorId != excludeId && !isSameCamp(unit) && currentHp(*unit) >= 1 &&
               unit->getActorIdAttributeValue("ACTION_FINISHED") == 0 &&
               unit->getActorIdAttributeValue("ACTOR_ONLY_MOVE") == 0 &&
               (jobType == JobTypes::Fighter || jobType == JobTypes::AllRounder) &&
               !unit->buffFlags[States::Stunned] && unit->isAttackArea(cell_x, cell_y, false);
    };
    const RangeRow* row = qmData->dic_atk_se.row(kRow);
    if (!row || row->count < 0) return nullptr;
    // Takes the first match in the row's order, not the weakest. An enemy outside this row isn't
    // considered, however far it can strike.
    for (const auto& [x, y] : row->offsets)
        if (HistoryActor* unit = history->FindActorPosition(cell_x + x, cell_y + y); unit && canStrike(unit))
            return unit;
    return nullptr;
}

HistoryActor* HistoryActor::RangeOfHPMinEnemy(int excludeId) {
    HistoryActor* weakest = nullptr;
    // Searches the unit's own attack area, unlike RangeOfEnemy, which asks whether the other can
    // strike here. Equal HP again keeps the first found.
    for (const auto& [x, y] : getAttackAreaPoint(0)) {
        HistoryActor* unit = history->FindActorPosition(cell_x + x, cell_y + y);
        if (!unit || currentHp(*unit) <= 0 || unit->actorId == excludeId || isSameCamp(unit)) continue;
        if (!weakest || currentHp(*unit) < currentHp(*weakest)) weakest = unit;
    }
    return weakest;
}
