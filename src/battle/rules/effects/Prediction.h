// What the predictions of plain attacks and of skills have in common.
#pragma once
#include <bitset>

#include "battle/rules/ActionGain.h"
#include "battle/rules/SharedRules.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace effects {

inline constexpr int kPutOn = -1, kTakeOff = 1;  // marks of harmful states
inline constexpr int kLower = -1, kRaise = 1;    // of abilities
inline constexpr int kGrant = 1;                 // of beneficial buffs

/// One unit's action on another, while its entry is worked out.
struct Prediction {
    Prediction(HistoryActor& actor, HistoryActor& target, ActionGain& action, ActionSingleGain& entry);

    HistoryActor& actor;
    HistoryActor& target;
    ActionGain& action;
    ActionSingleGain& entry;
    int& hp;  // the entry's change; damage is negative

    bool onItself() const { return &actor == &target; }
    bool isDamage() const { return hp < 0; }
    void mark(int stateId, int change) const { entry.marks.set(stateId, change); }
    int actorAbility(int ability) const;
    /// The cells that the actor has walked to where it stands; 0 without a move list.
    int stepsWalked() const;
    /// Whether it acts before it walks.
    bool actsAtOnce() const;
    /// Whether the blow would push the target back.
    bool pushes() const;
};

/// The sum of what each of the terms answers.
template <auto... terms>
int sumOf(const auto& prediction) {
    return bounded((int64_t{0} + ... + terms(prediction)));
}

/// 0 for a unit without a maximum.
inline int hpPercentOf(const HistoryActor& unit) {
    return scaled(currentHp(unit), 100, totalHp(unit));
}
/// Whether its hero has one of the two jobs of animals.
bool isBeast(const HistoryActor& unit);

/// Whether it has a state that traits can name. Other states count as absent.
bool hasNameableState(const HistoryActor& unit, int stateId);
/// Marks an Ability as lowered unless the target is immune to that.
void lowerAbility(const Prediction& p, int ability);
/// So many different ones of the first `among` abilities.
std::bitset<6> drawAbilities(int count, int among);

// --- Traits that work alike on attacks and skills. Terms of damage have its sign.

int killStackDamage(const Prediction& p);
int finisherDamage(const Prediction& p);
int ownMpDamage(const Prediction& p);
int buffCountDamage(const Prediction& p);
/// What the target's wounds take off the hit chance.
int woundedDodge(const HistoryActor& target);

/// Rolls the chance of a trait of the actor to put a waking opponent to sleep.
void rollLull(const Prediction& p, int traitType);
void stealLife(const Prediction& p);
void absorbWithMp(const Prediction& p);
void resistWhenAlone(const Prediction& p);
/// Takes the value of one of the target's buffs, in percent, off the change.
void cutByBuff(const Prediction& p, int buffId);
/// Notes the first buff that a trait of the target has for the subject and that it still lacks.
void noteReactionBuff(const Prediction& p, int traitType, int subject);

}  // namespace effects
