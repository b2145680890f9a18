/*
 * These are the shared questions and small steps about units, cells and skills from which battle
 * code is built. The strike and cast tests form a chain, canStrike, canCast, castsFreely, in which
 * each adds one condition to the one before. Cell tests and table lookups read the global history
 * and qmData, so both must be filled before a call. The skill lookups answer null for what they
 * cannot find, and callers have to check that.
 */
#include "battle/flow/Terms.h"

#include <algorithm>

#include "base/Dice.h"
#include "battle/rules/Aims.h"
#include "data/ChessData.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/wars/WarLevels.h"
#include "ui/battle/ModeRules.h"

bool isArenaFight() {
    return ModeRules::current().leadsItself;
}

bool isDisabled(const HistoryActor& unit) {
    return unit.buffFlags[States::Stunned] || isOutOfAction(unit);
}

bool canStrike(const HistoryActor* unit) {
    return isAlive(unit) && !isDisabled(*unit);
}

// canStrike has ruled out null before the flag is read.
bool canCast(const HistoryActor* unit) {
    return canStrike(unit) && !unit->buffFlags[States::Silenced];
}

bool castsFreely(const HistoryActor& unit) {
    return canCast(&unit) && !unit.buffFlags[States::Provoked];
}

bool isOutOfSight(const HistoryActor& unit) {
    return unit.get775SeidEffect() || unit.getShadowBrakeInvisible();
}

bool areAdjacent(const HistoryActor& a, const HistoryActor& b) {
    return std::abs(a.cell_x - b.cell_x) <= 1 && std::abs(a.cell_y - b.cell_y) <= 1;
}

bool mayOnlyMove(const HistoryActor& unit) {
    return unit.getActorIdAttributeValue("ACTOR_ONLY_MOVE") == OnlyMove::UnderWay;
}

bool mayAct(const HistoryActor& unit) {
    return unit.side == Sides::Own && unit.isActive() && !mayOnlyMove(unit);
}

// The trait is tested first, so no chance is rolled for a unit without it.
bool rollsTrait(const HistoryActor& unit, int trait) {
    return unit.isHadSpecial(trait) && Dice::chance(unit.getSpecialInt(trait));
}

// The map test comes first, so the search never gets a cell outside the map.
bool isFreeCell(DPoint cell) {
    return isOnMap(cell) && !history->FindActorPosition(cell.x, cell.y);
}

bool isImpassableFor(const HistoryActor& unit, DPoint cell) {
    return qmData->dic_jobWalk.at(unit.getActorIdAttributeValue("ACTOR_JOBID"),
                                  history->terrainAt(cell.x, cell.y)) == kImpassable;
}

// The casts would turn −1 into 65535, so the cell must already be known to lie on the map;
// moveIfFree sees to that through isFreeCell.
void putOnCell(HistoryActor& unit, DPoint cell) {
    unit.cell_x = static_cast<uint16_t>(cell.x);
    unit.cell_y = static_cast<uint16_t>(cell.y);
}

// Rows count downwards, so a smaller y is up. From (3,5) toward (4,9) the unit faces right, and
// its own cell leaves the direction unchanged.
void turnToward(HistoryActor& unit, DPoint cell) {
    enum { kUp, kRight, kDown, kLeft };
    if (cell.x != unit.cell_x)
        unit.direction = cell.x > unit.cell_x ? kRight : kLeft;
    else if (cell.y != unit.cell_y)
        unit.direction = cell.y < unit.cell_y ? kUp : kDown;
}

bool moveIfFree(HistoryActor& unit, std::optional<DPoint> cell) {
    if (!cell || !isFreeCell(*cell)) return false;
    putOnCell(unit, *cell);
    return true;
}

HistoryActor* livingOpponentAt(const HistoryActor& unit, DPoint offset) {
    HistoryActor* const found =
        history->FindOppoActorPosition(&unit, unit.cell_x + offset.x, unit.cell_y + offset.y);
    return isAlive(found) ? found : nullptr;
}

std::vector<HistoryActor*> livingOpponentsInReach(HistoryActor& unit) {
    std::vector<HistoryActor*> opponents;
    for (const DPoint offset : unit.getAttackAreaPoint(0))
        if (HistoryActor* const opponent = livingOpponentAt(unit, offset)) opponents.push_back(opponent);
    return opponents;
}

// Number 1 is row 0 of the table; 0 and below mean no skill.
SkillAttr* skillOfNumber(int number) {
    return number >= 1 ? qmData->dic_skill.row(number - 1) : nullptr;
}

SkillAttr* skillOfTrait(int traitId) {
    const Seid* const trait = traitId != 0 ? qmData->dic_seid.row(traitId) : nullptr;
    return trait && !trait->params.empty() ? skillOfNumber(trait->params.front()) : nullptr;
}

int rangeCountOf(const SkillAttr& skill, const HistoryActor& caster) {
    const RangeRow* const range = rangeOf(skill, caster);
    return range ? range->count : 0;
}

// A count of 0 or less lists no cells, so such a row reaches nothing here. With origin (4,4) and
// cell (5,3) the offset looked for is (1,−1).
bool rowReaches(const RangeRow* row, DPoint origin, DPoint cell) {
    return row && row->count > 0 &&
           std::ranges::count(row->offsets, RangeRow::Offset{cell.x - origin.x, cell.y - origin.y}) > 0;
}

bool skillReaches(const SkillAttr& skill, const HistoryActor& caster, DPoint cell) {
    return rowReaches(rangeOf(skill, caster), standingCell(caster), cell);
}

bool canAfford(const SkillAttr& skill, HistoryActor& caster) {
    return skill.BeingAbleToCastSpells(&caster) && currentMp(caster) >= skill.GetMpConsume(&caster, 0);
}

// The first trait found decides, even if its skill number leads to null. The number is the second
// parameter here, while skillOfTrait reads the first.
SkillAttr* supportSkillOf(const HistoryActor& unit) {
    for (const int trait : {Traits::SupportCast, Traits::FollowingCast})
        if (unit.isHadSpecial(trait)) return skillOfNumber(unit.getSpecialMap(trait)[1]);
    return skillOfTrait(unit.kind8Seid);
}
