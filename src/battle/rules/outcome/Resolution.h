// The real outcome of an action: what its stages work on, and the stages.
#pragma once
#include <map>

#include "battle/rules/AttackKinds.h"
#include "battle/rules/BattleAI.h"
#include "battle/rules/SharedRules.h"
#include "model/unit/SkillAttr.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace outcome {

/// The parameters of a row of the trait table; empty when there is no such row.
TraitParams traitRow(int traitId);

/// The action that is being resolved.
struct Resolution {
    BattleAI& ai;
    ActionGain& action;
    HistoryActor& actor;

    int kind = AttackKinds::Plain;  // of a repeat, that of the strike it repeats; without the critical bit
    bool repeats = false;
    bool mergesStrikes = false;  // its second strike goes into the first
    size_t plannedEntries = 0;   // those before the walk appends any
    int reflectedDamage = 0;
    std::map<size_t, size_t> passedFrom{};  // entry of a protector → the entry whose blow it takes

    bool casts(int skillKind) const { return action.skill && action.skill->seid == skillKind; }
    bool isCritical() const { return (ai.actionKind & AttackKinds::Critical) != 0; }
};

/// One entry on its way through the stages. They append to the action's list, so this is a copy.
struct Blow {
    Blow(Resolution& resolution, size_t position)
        : whole(resolution),
          ai(resolution.ai),
          action(resolution.action),
          actor(resolution.actor),
          index(position),
          entry(action.targets[position]),
          target(*entry.actor) {}
    Blow(const Blow&) = delete;

    Resolution& whole;
    BattleAI& ai;
    ActionGain& action;
    HistoryActor& actor;
    const size_t index;
    ActionSingleGain entry;
    HistoryActor& target;
    int& hp = entry.hpChange;
    int& mp = entry.mpChange;

    bool mpShieldBroke = false;
    int linkShare = 0;  // of the damage, for the unit it is linked to
    HistoryActor* divertedTo = nullptr;
    int undivertedHp = 0;

    bool hurts() const { return hp < 0; }
    /// Damage of an attack or a skill, which is all that most traits care about.
    bool wounds() const { return hp < 0 && !action.goods; }
    bool woundsPlainly() const { return hp < 0 && action.isPlain(); }
    bool lands() const { return entry.hitRate != 0; }
    /// Help for a comrade or itself, which is neither evaded nor answered. A miss has cleared the entry's
    /// numbers, so those of the prediction tell.
    bool helps() const {
        const bool costsHp = action.targets[index].hpChange < 0 && hitsOther();
        return target.isSameCamp(&actor) && !costsHp && !entry.onlyCarriesStates;
    }
    /// Whoever takes the blow, a guard or the target.
    HistoryActor& taker() const { return *entry.taker(); }
    bool kills() const { return diesOf(taker(), entry.takersHpChange()); }
    /// Its taker loses no more HP than he has.
    void stopAtNoHp() { hp = std::max(hp, bounded(-int64_t{currentHp(taker())} * entry.bearers())); }
    bool hitsOther() const { return &target != &actor; }
    void miss() { entry.hitRate = 0; }

    /// Appends an entry that lands and is only reduced and capped. Valid until the next one is appended.
    ActionSingleGain& passOn(HistoryActor& unit, int hpChange) {
        action.targets.push_back(
            {.actor = &unit, .hpChange = hpChange, .hitRate = 100, .isExtraEntry = true});
        return action.targets.back();
    }
};

using ActionStep = void (*)(Resolution&);
using BlowStep = void (*)(Blow&);

// The stages, each in the file of its name. Every step truncates, so their order is part of the rules.

void drawRandomTarget(Resolution& whole);
/// False when the action has nothing more to resolve.
bool openAction(Resolution& whole);

void applyContact(Blow& blow);
void applyStrength(Blow& blow);
void applyDiversions(Blow& blow);
void applyHitRoll(Blow& blow);
void applyReductions(Blow& blow);
void applyExchanges(Blow& blow);
void applyEvasions(Blow& blow);
void applyShields(Blow& blow);
void applyImpact(Blow& blow);
void applyReactions(Blow& blow);
void applyKills(Blow& blow);
/// Instead of all stages after the contact, for an extra entry (Reductions.cpp).
void reduceExtraEntry(Blow& blow);

void applyAftermath(Resolution& whole);
void closeAction(Resolution& whole);

/// Marks a state that a trait inflicts; traits can't inflict all of them (StateEntries.cpp).
void markInflicted(ActionSingleGain& entry, int state);

}  // namespace outcome
