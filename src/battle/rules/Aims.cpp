/*
 * Answers who can be aimed at and who can strike back, from a unit's states and the skill tables.
 */
#include "battle/rules/Aims.h"

#include "battle/rules/Facts.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"

bool isOutOfAction(const HistoryActor& unit) {
    const BuffFlags& flags = unit.buffFlags;
    return flags[States::Asleep] || flags[States::Petrified] || flags[States::Frozen] ||
           flags[States::Trance];
}

bool canBeAimedAt(const HistoryActor& unit) {
    return !unit.ethereal && !unit.get775SeidEffect() && !unit.getShadowBrakeInvisible();
}

HistoryActor* visibleOpponentAt(const HistoryActor& unit, DPoint cell) {
    HistoryActor* opponent = facts::opponentAt(unit, cell);
    return opponent && canBeAimedAt(*opponent) ? opponent : nullptr;
}

// The reach tested is the target's own, toward the cell the blow comes from. A counterImmunity of
// exactly 100 rules out an answer.
bool canCounterAttack(HistoryActor& target, const HistoryActor& attacker, DPoint from) {
    return !target.buffFlags[States::Stunned] && !isOutOfAction(target) && attacker.counterImmunity != 100 &&
           target.isAttackArea(from.x, from.y, true);
}

const RangeRow* rangeOf(const SkillAttr& skill, const HistoryActor& caster) {
    return qmData->dic_atk_se.row(skill.getSkillAtkId(&caster));
}

// Martial skills are never for the own camp, whatever their object says.
bool reachesOwnCamp(const SkillAttr& skill) {
    return skill.type != SkillTypes::Martial && skill.object != SkillTargets::Opponents;
}
