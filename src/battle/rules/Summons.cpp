// Where a skill may summon a unit.
#include "battle/rules/Summons.h"

#include "base/JsonRead.h"
#include "battle/rules/Aims.h"
#include "battle/rules/BattleAI.h"
#include "model/unit/SkillKinds.h"

namespace {

/// Units whose number the terrain limits. They take the ids from the first on.
struct SummonKind {
    int power;
    RowMap<HeroCallData> ChessData::*table;
    HeroRange ids;
};
// A new kind needs a row here and nothing else: terrainSummon and canZhaohuan both look it up by
// the skill's power.
constexpr SummonKind kSummonKinds[] = {{805, &ChessData::hero_BQ, {804, 808}},
                                       {800, &ChessData::hero_BQ1, kShadows}};

// Counts ids without a gap, hidden units included. With 804, 805 and 807 in the list, counting
// from 804 stops at 806 and answers 2.
int ownUnitsInRowFrom(int firstId) {
    int id = firstId;
    while (std::ranges::count(history->ownList, id, &HistoryActor::actorId) > 0) ++id;
    return id - firstId;
}

// The range's offsets are relative to the caster's cell, so the unit's cell is turned into such an
// offset before the search. Null when the skill has no range row, or when the unit is absent,
// hidden or out of range.
const HistoryActor* ownUnitInRange(int id, const SkillAttr& skill, DPoint caster) {
    const RangeRow* range = qmData->dic_atk_se.row(skill.getSkillAtkId());
    if (!range) return nullptr;
    for (const HistoryActor* unit : history->ownList)
        if (unit->actorId == id && unit->hidden == 0 &&
            std::ranges::count(range->offsets,
                               RangeRow::Offset{unit->cell_x - caster.x, unit->cell_y - caster.y}))
            return unit;
    return nullptr;
}

bool partsLieReady(const SkillAttr& skill, DPoint caster) {
    const HistoryActor* first = ownUnitInRange(kFirstPart, skill, caster);
    const HistoryActor* second = ownUnitInRange(kSecondPart, skill, caster);
    // Both parts must be in range and also within a distance of 1 of each other.
    return first && second && first->getDistance(second) <= 1;
}

bool hasRoomToComeApart(const SkillAttr& skill, DPoint caster) {
    const HistoryActor* machine = ownUnitInRange(kGreatMachine, skill, caster);
    const HistoryActor* part = history->heroes.find(kFirstPart);
    if (!machine || !part) return false;
    // The search starts from the machine's cell and changes x and y to the cell it finds. If they
    // stay as they are, the distance below is 0 and the answer is no.
    uint16_t x = machine->cell_x, y = machine->cell_y;
    history->FindNearestBlackPosInit(part, x, y);
    // The larger of the two differences is taken, so a diagonal neighbour counts as adjacent,
    // while a cell two columns away is too far.
    return std::max(std::abs(x - machine->cell_x), std::abs(y - machine->cell_y)) == 1;
}

}  // namespace

std::optional<TerrainSummon> terrainSummon(int power, int x, int y) {
    const auto kind = std::ranges::find(kSummonKinds, power, &SummonKind::power);
    if (kind == std::end(kSummonKinds)) return {};
    // The rows lie one above the terrain's number: terrain 0 reads row 1.
    const HeroCallData* rule = (qmData->*kind->table).row(history->terrainAt(x, y) + 1);
    if (!rule) return {};

    // The limit starts at 0, so a rule with an empty list allows no unit at all, and canZhaohuan
    // then reports the limit as reached.
    TerrainSummon summon{kind->ids, kind->ids.first, 0};
    for (const Json::Value& entry : listOf(rule->heroList)) {
        takeMember(summon.firstId, entry, "hero");
        takeMember(summon.limit, entry, "Count");
    }
    return summon;
}

// True means that the summon is refused: the terrain has no rule, or the limit is reached. With a
// limit of 2 and two ids in a row already taken, the answer is true. Skills that don't summon by
// terrain get false, so summonOn doesn't block them here.
bool canZhaohuan(int skillIndex, int x, int y) {
    const SkillAttr* skill = qmData->dic_skill.row(skillIndex);
    if (!skill || skill->seid != SkillKinds::SummonByTerrain ||
        std::ranges::count(kSummonKinds, skill->power, &SummonKind::power) == 0)
        return false;
    const std::optional<TerrainSummon> summon = terrainSummon(skill->power, x, y);
    return !summon || ownUnitsInRowFrom(summon->firstId) >= summon->limit;
}

bool BattleAI::GetTowerEnable(int skillIndex, int x, int y, int casterX, int casterY) {
    constexpr int kSummonsAnywhere = 128;
    if (skillIndex == kSummonsAnywhere) return true;
    const SkillAttr* skill = qmData->dic_skill.row(skillIndex);
    // The skill's power is the unit's id plus 1. An unknown skill or unit ends in false.
    const HistoryActor* summoned = skill ? history->heroes.find(skill->power - 1) : nullptr;
    if (!summoned || summoned->MapisMoveable(x, y) == 0) return false;
    if (skill->power - 1 != kGreatMachine) return true;
    // Only the great machine asks for more than walkable ground. A Summon skill needs both parts
    // lying ready, an Assemble skill needs the machine in range with room beside it, and other
    // kinds pass.
    if (skill->seid == SkillKinds::Summon) return partsLieReady(*skill, {casterX, casterY});
    return skill->seid != SkillKinds::Assemble || hasRoomToComeApart(*skill, {casterX, casterY});
}

bool leadsMachines(const HistoryActor& unit) {
    constexpr int kBuilder = 2;
    return unit.side == Sides::Own && unit.jobRow() && unit.jobRow()->isRobot == kBuilder;
}
