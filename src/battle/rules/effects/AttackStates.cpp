// The states that a plain attack puts on or ends.
#include "base/Dice.h"
#include "battle/rules/effects/AttackPrediction.h"
#include "data/rows/HeroRows.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/state/ServerRecords.h"

namespace effects {
namespace {

// Without the trait no dice are rolled.
bool rollsTrait(const AttackPrediction& p, int traitType) {
    const int percent = p.actor.getSpecialInt(traitType);
    return percent > 0 && Dice::chance(percent);
}

void lullOrWake(const AttackPrediction& p) {
    rollLull(p, Traits::LongLull);
    rollLull(p, Traits::LullsAlways);
    // A blow wakes a target that is already asleep, so Lulls is tried only on one that is awake.
    // It needs its own roll, a target that isn't immune, and a failed Steadfast roll, which is
    // made last.
    if (p.target.buffFlags[States::Asleep])
        p.mark(States::Asleep, kTakeOff);
    else if (rollsTrait(p, Traits::Lulls) && !isImmuneToState(p.target, States::Asleep) &&
             !Dice::chance(p.target.getSpecialInt(Traits::Steadfast)))
        p.mark(States::Asleep, kPutOn);
}

// An attacker with Petrifier leaves the stone intact, while ice breaks under any attacker.
void breakStoneAndIce(const AttackPrediction& p) {
    if (p.target.buffFlags[States::Petrified] && !p.actor.isHadSpecial(Traits::Petrifier))
        p.mark(States::Petrified, kTakeOff);
    if (p.target.buffFlags[States::Frozen]) p.mark(States::Frozen, kTakeOff);
}

/// The target gives a buff to an attacker who is under one of the states that its trait lists.
void noteRevengeBuff(const AttackPrediction& p) {
    // The first value is the buff to give and the rest are states. Only the four states below
    // count, even if the trait lists others. The buff is just noted here, and carryOutNotes gives
    // it to the attacker.
    const TraitParams& trait = p.target.getSpecialMap(Traits::Petrifier);
    for (int i = 1; i < trait.size(); ++i) {
        const int state = trait[i];
        const bool counts = state == States::Marked || state == States::Banished ||
                            state == States::Stunned || state == States::Asleep;
        if (counts && p.actor.buffFlags[state]) p.entry.notes.revengeBuff = trait[0];
    }
}

void rollAilments(const AttackPrediction& p) {
    struct Ailment {
        int trait, state;
        int immunity;  // the state whose immunity stops it, 0 none
        // A state that renews is put on again even if the target already has it; the others skip
        // such a target.
        bool renews = false;
    };
    static constexpr Ailment kAilments[] = {{Traits::Confuses, States::Confused, States::Confused},
                                            {Traits::ExtraSilence, States::Silenced, 0},
                                            {Traits::Stuns, States::Stunned, States::Stunned},
                                            {Traits::Poisons, States::Poisoned, States::Poisoned},
                                            {Traits::Roots, States::Rooted, States::Rooted},
                                            {Traits::Silences, States::Silenced, States::Silenced},
                                            {Traits::Burns, States::Burning, States::Silenced, true}};
    // Every ailment has its own roll, so one blow can bring several. The roll comes before the
    // checks on the target, so dice are used even when the target turns out to be immune.
    for (const auto& [trait, state, immunity, renews] : kAilments)
        if (rollsTrait(p, trait) && (renews || !p.target.buffFlags[state]) &&
            !isImmuneToState(p.target, immunity))
            p.mark(state, kPutOn);
}

void rollLowerings(const AttackPrediction& p) {
    // Relies on the lowering traits being numbered one after another in the order of the
    // abilities, from Power to Speed.
    for (int ability = Ability::Power; ability <= Ability::Speed; ++ability)
        if (rollsTrait(p, Traits::LowersPower + ability)) lowerAbility(p, ability);
}

void drawAilment(const AttackPrediction& p) {
    static constexpr int kDrawn[] = {States::Stunned, States::Poisoned, States::Rooted, States::Silenced};
    // The trait value is the number of states in the draw, not a chance: 2 draws between Stunned
    // and Poisoned. The minimum keeps the index inside the table.
    const int among = std::min<int>(p.actor.getSpecialInt(Traits::RandomAilment), std::size(kDrawn));
    if (among < 1) return;
    // If the target is immune to the drawn state nothing happens, as there is no second draw.
    if (const int state = kDrawn[Dice::below(among)]; !isImmuneToState(p.target, state))
        p.mark(state, kPutOn);
}

// The first trait value says how many abilities are drawn and the second is the chance that each
// drawn one is lowered. Two drawn at 50 percent can thus lower none, one or both. Speed is never
// lowered here, unlike in rollLowerings.
void drawLowerings(const AttackPrediction& p, int traitType) {
    const TraitParams& trait = p.actor.getSpecialMap(traitType);
    if (trait[0] < 1) return;
    const auto drawn = drawAbilities(trait[0], Ability::Speed);
    for (int ability = Ability::Power; ability < Ability::Speed; ++ability)
        if (drawn[static_cast<size_t>(ability)] && Dice::chance(trait[1])) lowerAbility(p, ability);
}

// Needs no roll and asks for no immunity.
void poisonToxicArmour(const AttackPrediction& p) {
    if (p.target.isHadSpecial(Traits::ToxicArmour) && !p.target.buffFlags[States::Poisoned])
        p.mark(States::Poisoned, kPutOn);
}

/// The main hero, and heroes without one, have the gender that the player chose.
std::optional<int> genderOf(const HistoryActor& unit) {
    const ActorAttr* row = unit.heroRow();
    if (unit.actorId != 0 && row && row->gender != 0) return row->gender;
    // Without player data or a main hero the gender stays unknown, and charm then does nothing.
    const auto mainHero = history->playerInfo ? history->playerInfo->getMainHero() : nullptr;
    return mainHero ? std::optional(mainHero->Gender) : std::nullopt;
}

void charm(const AttackPrediction& p) {
    if (!p.actor.isHadSpecial(Traits::Charm)) return;
    const auto own = genderOf(p.actor), other = genderOf(p.target);
    if (!own || !other) return;
    // The same gender lowers Intelligence, a different one Defence. A target whose flag for that
    // ability is already set, raised or lowered, is left alone.
    const int state = own == other ? States::Intelligence : States::Defence;
    if (!p.target.buffFlags[state]) p.mark(state, kLower);
}

void exposeByAttack(const AttackPrediction& p) {
    if (p.actor.buff4Inflict == 0) return;
    p.mark(States::Exposed, kPutOn);
    // The percentage travels in the notes because it belongs on the target, where carryOutNotes
    // writes it.
    p.entry.notes.exposedPercent = p.actor.buff4Inflict;
}

}  // namespace

// Runs before the drains and works from the states the target had when the blow fell. The two
// random lowering traits draw separately, so the same ability can come up in both.
void rollAttackStates(AttackPrediction& p) {
    noteReactionBuff(p, Traits::BuffWhenAttacked, p.actorJobType);
    lullOrWake(p);
    breakStoneAndIce(p);
    noteRevengeBuff(p);
    rollAilments(p);
    rollLowerings(p);
    drawAilment(p);
    drawLowerings(p, Traits::LowersAtRandom);
    drawLowerings(p, Traits::LowersMoreAtRandom);
    poisonToxicArmour(p);
    charm(p);
    exposeByAttack(p);
}

}  // namespace effects
