// The stages of a plain attack's prediction. Every step truncates, so their order is part of the rules.
#pragma once
#include "battle/rules/effects/Prediction.h"

namespace effects {

struct AttackPrediction : Prediction {
    AttackPrediction(HistoryActor& attacker, HistoryActor& target, ActionGain& action,
                     ActionSingleGain& entry, int opponentsInLine);

    int opponentsInLine;
    int actorClass, targetClass;  // from 0
    int actorJobType, targetJobType;
    int actorLand, targetLand;  // terrain gains in percent
    bool charged;               // a streak's charge goes into this blow
    int fatigue = 0;            // percent of the damage that a long approach costs
    int percent = 0;            // of the base damage
};

void findDamagePercent(AttackPrediction& p);
void findAttackDamage(AttackPrediction& p);
void findAttackHitChance(AttackPrediction& p);
void rollAttackStates(AttackPrediction& p);
void drainByAttack(AttackPrediction& p);
void finishAttackDamage(AttackPrediction& p);
/// What the preview doesn't give away.
void addHiddenAttackEffects(AttackPrediction& p);

}  // namespace effects
