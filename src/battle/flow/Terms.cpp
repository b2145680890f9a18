#include "battle/flow/Terms.h"

#include <algorithm>

#include "battle/rules/Aims.h"
#include "battle/rules/States.h"
#include "battle/rules/Traits.h"
#include "data/ChessData.h"
#include "script/dispatch/WarLevels.h"

bool isArenaFight() {
    return history->BattleMode == BattleModes::Arena || history->BattleMode == BattleModes::CityArena ||
           currentWar().model == 1;
}

bool isDisabled(const HistoryActor& unit) {
    return unit.buffFlags[States::Stunned] || isOutOfAction(unit);
}

bool canStrike(const HistoryActor* unit) {
    return isAlive(unit) && !isDisabled(*unit);
}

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

bool isFreeCell(DPoint cell) {
    return isOnMap(cell) && !history->FindActorPosition(cell.x, cell.y);
}

void putOnCell(HistoryActor& unit, DPoint cell) {
    unit.cell_x = static_cast<uint16_t>(cell.x);
    unit.cell_y = static_cast<uint16_t>(cell.y);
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

bool skillReaches(const SkillAttr& skill, const HistoryActor& caster, DPoint cell) {
    const RangeRow::Offset offset{cell.x - caster.cell_x, cell.y - caster.cell_y};
    return rangeCountOf(skill, caster) >= 1 &&
           std::ranges::count(rangeOf(skill, caster)->offsets, offset) > 0;
}

bool canAfford(const SkillAttr& skill, HistoryActor& caster) {
    return skill.BeingAbleToCastSpells(&caster) &&
           caster.getActorIdAttributeValue("CUR_MP") >= skill.GetMpConsume(&caster, 0);
}

SkillAttr* supportSkillOf(const HistoryActor& unit) {
    for (const int trait : {Traits::SupportCast, Traits::FollowingCast})
        if (unit.isHadSpecial(trait)) return skillOfNumber(unit.getSpecialMap(trait)[1]);
    return skillOfTrait(unit.kind8Seid);
}
