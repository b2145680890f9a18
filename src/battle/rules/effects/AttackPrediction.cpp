/*
 * Predicts one plain attack on one target by passing a single AttackPrediction through fixed
 * stages that write into the same entry. The constructor settles land, classes, charge and
 * fatigue, which the stages then read. The percentage must precede the damage, the damage the hit
 * chance that may halve it, and both the drains. The action is changed too, since it collects the
 * attacker's own costs and gains.
 */
#include "battle/rules/effects/AttackPrediction.h"

#include "battle/rules/Facts.h"
#include "battle/rules/effects/Predictions.h"
#include "data/ChessData.h"

ActionSingleGain CalcAttackSingleGain(HistoryActor* attacker, HistoryActor* target, ActionGain* action,
                                      int opponentsInLine) {
    ActionSingleGain entry;
    effects::AttackPrediction p(*attacker, *target, *action, entry, opponentsInLine);
    findDamagePercent(p);
    findAttackDamage(p);
    findAttackHitChance(p);
    rollAttackStates(p);
    drainByAttack(p);
    finishAttackDamage(p);
    // Freezes what the player may see before the hidden effects alter the entry.
    entry.preview = {entry.hpChange, entry.mpChange, entry.hitRate};
    addHiddenAttackEffects(p);
    return entry;
}

namespace effects {

AttackPrediction::AttackPrediction(HistoryActor& attacker, HistoryActor& aimedAt, ActionGain& gain,
                                   ActionSingleGain& result, int inLine)
    : Prediction(attacker, aimedAt, gain, result),
      opponentsInLine(inLine),
      actorLand(facts::terrainGain(actor)),
      targetLand(facts::terrainGain(target)),
      charged(actor.seid857Charge != 0 && action.targets.empty() &&
              actor.isHadSpecial(Traits::StreakCharge)) {
    // A unit without a job class row gets class and job type 0.
    const JobClass *own = actor.jobClassRow(), *other = target.jobClassRow();
    actorClass = own ? own->classId : 0;
    targetClass = other ? other->classId : 0;
    actorJobType = own ? own->jobType : 0;
    targetJobType = other ? other->jobType : 0;

    // The attacker's cap can only lower the target's land gain, never raise it.
    if (actor.terrainCap != 0) targetLand = std::min<int>(targetLand, actor.terrainCap);
    // Fatigue starts at two steps and then counts all of them: three steps at 5 cost 15 percent.
    if (const int perStep = actor.getSpecialMap(Traits::TiringApproach)[1]; perStep != 0)
        if (const int steps = stepsWalked(); steps >= 2) fatigue = bounded(int64_t{steps} * perStep);
}

}  // namespace effects
