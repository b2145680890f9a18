// What the start of a side's turn does to the units. Buffs and counters change at once; HP, MP and the states
// of auras change when the list plays.
#include "base/Dice.h"
#include "base/Format.h"
#include "battle/rules/SharedRules.h"
#include "model/unit/Camps.h"
#include "model/unit/States.h"
#include "model/unit/TraitGroups.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"
#include "script/ScriptHandler.h"
#include "script/ScriptUnits.h"
#include "script/actions/ActionLists.h"
#include "script/actions/ScriptChangeActorState.h"

namespace {

using StateBit = ScriptChangeActorState::StateBit;

// What each step works on. hpLeft refers to one count shared by all steps of the unit, since
// currentHp doesn't yet show losses that are only queued.
struct StartingUnit {
    CommandWriter& out;
    HistoryActor& unit;
    int& hpLeft;  // after its losses so far, which are still to play

    /// The first parameters of the traits of a type that the ground under it has.
    std::vector<int> groundValues(int traitType) const {
        // An empty result means ground without the trait. A trait without parameters still adds a
        // 0, which shakesOff counts as present.
        std::vector<int> values;
        if (const LandAttr* const ground =
                qmData->map_terrain.row(history->terrainAt(unit.cell_x, unit.cell_y)))
            for (const int id : ground->seids)
                if (const Seid* const trait = qmData->dic_seid.row(id); trait && trait->type == traitType)
                    values.push_back(trait->params.empty() ? 0 : trait->params.front());
        return values;
    }
    /// The parts of a gain that it has room for. The dead gain no HP.
    int fittingHp(int64_t gain) const {
        // Tests hpLeft, not the current HP, so a unit that countDownDoom has just let die is not
        // healed.
        return hpLeft < 1 ? 0 : bounded(std::min(gain, int64_t{totalHp(unit)} - currentHp(unit)));
    }
    int fittingMp(int64_t gain) const {
        return bounded(std::min(gain, int64_t{totalMp(unit)} - currentMp(unit)));
    }
    /// The part of a loss that leaves it alive.
    int bearable(int loss) const { return std::min(loss, std::max(hpLeft - 1, 0)); }
    void lose(int loss) const {
        if (loss == 0) return;
        hpLeft -= loss;
        out.floatingChange(unit, loss);
    }
    /// It was left with 1 HP, can't be hurt, and dies unless it is healed in time.
    bool isDoomed() const { return unit.invulnerableTurns != 0; }
};

void playEntrance(const StartingUnit& s) {
    const TraitParams& trait = s.unit.getSpecialMap(Traits::Entrance);
    if (trait.size() == 0 || history->GetCurRound() != 1) return;
    s.out.effectOn(s.unit, formatText("reward_%d", trait[0]));
    s.out.delay(trait[1]);
}

// --- Buffs and states

void cleanseByPartner(const StartingUnit& s) {
    const HistoryActor* const partner =
        s.unit.getHeroType() == HeroTypes::Main ? history->heroes.find(s.unit.partnerIndex) : nullptr;
    if (!partner || !partner->isHadSpecial(Traits::CleansesPartner) || currentHp(s.unit) == 0) return;
    for (const int state : {States::Asleep, States::Confused, States::Stunned, States::Poisoned,
                            States::Rooted, States::Silenced})
        if (s.unit.buffFlags[state]) s.unit.updateActorBuff(state, 1, false);
}

void cleanseItself(const StartingUnit& s) {
    if (s.unit.isHadSpecial(Traits::SelfCleanse) && currentHp(s.unit) != 0)
        s.unit.cleanseCount += s.unit.endHarmfulStates();
}

void countDownDoom(const StartingUnit& s) {
    constexpr int kLastTurn = 3;
    // A count of 1 is raised to 2 and then to 3; the turn after that finds 3 and lets the unit
    // die.
    if (!s.isDoomed() || s.unit.invulnerableTurns++ < kLastTurn) return;
    s.unit.invulnerableTurns = 0;
    // Setting hpLeft to 0 right away keeps the later steps from healing or hurting the unit,
    // though the death itself is only queued.
    s.out.change(s.unit, std::exchange(s.hpLeft, 0));
}

void renewReactions(const StartingUnit& s) {
    // endTurnOf compares mpBreakCount with a limit, and this reset is what renews that allowance
    // for the turn.
    s.unit.mpBreakCount = s.unit.interceptCount = s.unit.guardCount = 0;
}

// A listed trait or cleansing ground is enough, and chance is rolled only if neither applies.
// Buffs with an effectType other than 0 can't be shaken off.
bool shakesOff(const StartingUnit& s, int buffId) {
    if (qmData->buff(buffId).effectType != 0) return false;
    for (const TraitGroup group : TraitGroups(s.unit, Traits::ListedCleanse))
        if (isAbout(Traits::ListedCleanse, group[0], buffId)) return true;
    return !s.groundValues(Traits::CleansingGround).empty() ||
           Dice::chance(s.unit.getSpecialInt(Traits::ShakeOff));
}

void countDownBuffs(const StartingUnit& s) {
    for (auto& [buffId, buff] : s.unit.buffs) {
        if (buff.roundsLeft <= 0) continue;
        // Normally 2 becomes 1 and 1 becomes 0. Shaking off jumps to 0 from any count, so both
        // kinds of end take the same path below.
        buff.roundsLeft = shakesOff(s, buffId) ? 0 : buff.roundsLeft - 1;
        if (buff.roundsLeft == 0)
            buff.changeMark = ActorBuff::kEnded;
        else if (qmData->buff(buffId).isPlay == 1)
            buff.changeMark = ActorBuff::kBegun;
        s.unit.updateActorState(buffId);
    }
}

void dropMpBarrier(const StartingUnit& s) {
    HistoryActor& unit = s.unit;
    if (!unit.isHadSpecial(Traits::MpBarrier) || !unit.buffFlags[States::MpBarrier]) return;
    // The barrier stays only while the unit has MP and is transformed. This runs before topUpMp,
    // so MP granted there can't save it this turn.
    if (currentMp(unit) >= 1 && unit.buffFlags[States::Transformed]) return;
    unit.buffs[States::MpBarrier].roundsLeft = 0;
    unit.updateActorState(States::MpBarrier);
}

void primeAgain(const StartingUnit& s) {
    const TraitParams& trait = s.unit.getSpecialMap(Traits::PrimedStrike);
    // If it ended in round 4 and trait[1] is 2, it comes back from round 6 on.
    if (trait.size() > 0 && history->GetCurRound() >= s.unit.round513Ended + trait[1])
        s.unit.updateActorBuff(States::Primed, -1, false);
}

void topUpMp(const StartingUnit& s) {
    // With 80 MP at most and a share of 25 percent, 12 is raised to 20 and 30 stays. The change is
    // immediate, so fittingMp later counts from it.
    const int least = shareOf(totalMp(s.unit), s.unit.getSpecialInt(Traits::LeastMp));
    if (currentMp(s.unit) < least) s.unit.setActorIdAttribute("CUR_MP", least);
}

void raiseAbilitiesByTraits(const StartingUnit& s) {
    const HistoryActor& unit = s.unit;
    // Indexed by Ability below, so the entries must keep the order of that enum, from 0 on. Any
    // roll is made before the first of these buffs changes.
    const bool raised[] = {unit.raisesPower != 0,
                           unit.raisesIntelligence != 0,
                           unit.raisesDefence != 0 || Dice::chance(unit.defenceRaiseChance),
                           unit.raisesExplosion != 0,
                           unit.raisesFortune != 0,
                           unit.raisesSpeed != 0 || Dice::chance(unit.speedRaiseChance)};
    for (int ability = Ability::Power; ability <= Ability::Speed; ++ability)
        if (raised[ability]) s.unit.updateActorBuff(abilityState(ability), 1, true);
}

void showBuffsOfTurn(const StartingUnit& s) {
    // Comes after the steps that change buffs at once; the states of auras are shown when their
    // commands play.
    s.out.buffEffects(s.unit);
}

void takeStatesOfAuras(const StartingUnit& s) {
    // Row i belongs to entry i of StateRangeEffects, so the two orders must match.
    static constexpr std::pair<int, StateBit> kByAura[] = {
        {States::Confused, StateBit::kConfused}, {States::Stunned, StateBit::kStunned},
        {States::Poisoned, StateBit::kPoisoned}, {States::Rooted, StateBit::kRooted},
        {States::Silenced, StateBit::kSilenced}, {States::Asleep, StateBit::kAsleep}};
    HistoryActor::StateRangeEffects sums{};
    for (const bool ownCamp : {false, true})
        for (const auto& units : campOf(s.unit, ownCamp))
            for (const HistoryActor* const owner : units)
                owner->accumulateTotalStateRangeEffects(&sums, !ownCamp, s.unit.cell_x, s.unit.cell_y);

    for (size_t i = 0; i < sums.size(); ++i) {
        const auto [state, bit] = kByAura[i];
        const bool has = s.unit.buffFlags[state] != 0;
        // A positive sum brings the state, a negative one takes it off, and 0 leaves it alone. A
        // doomed unit keeps its poison here, since liftDoomByHeal ends both together.
        if (!has && sums[i] > 0)
            s.out.states(s.unit, bit);
        else if (has && sums[i] < 0 && !(state == States::Poisoned && s.isDoomed()))
            s.out.states(s.unit, bit | StateBit::kRemove);
    }
}

// --- HP and MP

void liftDoomByHeal(const StartingUnit& s, int healed) {
    if (healed == 0 || !s.isDoomed()) return;
    // The doom ends at once but the poison only when the list plays, so after a heal by auras
    // sufferPoison still sees the poison this turn.
    s.unit.invulnerableTurns = 0;
    s.out.states(s.unit, StateBit::kPoisoned | StateBit::kRemove);
}

void regenerateByAuras(const StartingUnit& s) {
    const int hp =
        s.fittingHp(shareOf(totalHp(s.unit), s.unit.GetRangeBuffEffect(Auras::HpRegen, true, true)));
    const int mp =
        s.fittingMp(shareOf(totalMp(s.unit), s.unit.GetRangeBuffEffect(Auras::MpRegen, true, true)));
    liftDoomByHeal(s, hp);
    s.out.change(s.unit, -hp, -mp);
}

/// The buff's value, in percent, of the unit's HP.
int hpShareOfBuff(const HistoryActor& unit, int buffId) {
    return unit.buffFlags[buffId]
               ? boundedWhole(static_cast<float>(totalHp(unit)) * buffValue(unit, buffId) / 100)
               : 0;
}

int lossByState(const StartingUnit& s, int stateId) {
    const int loss = s.isDoomed() ? 0 : hpShareOfBuff(s.unit, stateId);
    const float endured = s.unit.buffFlags[States::Enduring] ? buffValue(s.unit, States::Enduring) : 0;
    // Limited last, after Enduring has been taken into account: with 30 HP left, a loss of 50
    // becomes 29.
    return s.bearable(raisedByFloat(loss, -endured));
}

void sufferPoison(const StartingUnit& s) {
    s.lose(lossByState(s, States::Poisoned));
}

// Nets three effects into one floating number. Burning for 10 against mending of 30 gives -20, a
// gain, if there is room for it; 15 from Berserk then makes it -5. The sum is limited again, since
// two bearable losses together could kill.
void burnAndMend(const StartingUnit& s) {
    int loss = lossByState(s, States::Burning);
    if (s.unit.buffFlags[States::Regenerating])
        loss = -s.fittingHp(int64_t{hpShareOfBuff(s.unit, States::Regenerating)} - loss);
    if (s.unit.isHadSpecial(Traits::Berserk))
        loss = s.bearable(boundedSum(loss, shareOf(totalHp(s.unit), s.unit.getSpecialInt(Traits::Berserk))));
    s.lose(loss);
}

/// What the ground and the unit's own trait of the type give of a maximum.
int64_t regeneration(const StartingUnit& s, int traitType, int most) {
    // Of a maximum of 200, an own trait of 5 percent and ground of 10 percent give 10 + 20. The
    // sum is kept in 64 bits until fittingHp or fittingMp limits it.
    int64_t gain = shareOf(most, s.unit.getSpecialInt(traitType));
    for (const int percent : s.groundValues(traitType)) gain += shareOf(most, percent);
    return gain;
}

void regenerate(const StartingUnit& s) {
    const HistoryActor& unit = s.unit;
    const int shared = unit.getSpecialInt(Traits::SharedRegen);
    if (unit.isHadSpecial(Traits::SharedRegen))
        for (const HistoryActor* const other : linkedUnitsOf(unit))
            s.out.change(*other, -shareOf(totalHp(*other), shared));

    const int hp =
        s.fittingHp(regeneration(s, Traits::HpRegen, totalHp(unit)) + shareOf(totalHp(unit), shared));
    const int mp = s.fittingMp(regeneration(s, Traits::MpRegen, totalMp(unit)) +
                               unit.getSpecialInt(Traits::FlatMpRegen));
    liftDoomByHeal(s, hp);
    if (hp >= 1 || mp >= 1) s.out.floatingChange(unit, -hp, -mp);
}

// The order matters. Buffs run down before primeAgain and raiseAbilitiesByTraits give new ones,
// which so don't lose a round at once. Doom is counted before any healing, so a heal in the last
// turn comes too late. Effects are shown once the immediate buff changes are done.
constexpr void (*kTurnStartSteps[])(const StartingUnit&) = {
    playEntrance,      cleanseByPartner,       cleanseItself,   countDownDoom,
    renewReactions,    countDownBuffs,         dropMpBarrier,   primeAgain,
    topUpMp,           raiseAbilitiesByTraits, showBuffsOfTurn, takeStatesOfAuras,
    regenerateByAuras, sufferPoison,           burnAndMend,     regenerate,
};

void ChangeActorState(CommandWriter& out, HistoryActor& unit) {
    int hpLeft = currentHp(unit);
    for (const auto step : kTurnStartSteps) step({out, unit, hpLeft});
}

// --- Whole sides

/// An aura of a strength takes the turn of so many units.
void holdByAura(HistoryActor& unit, int& held) {
    constexpr int kLastHeldId = 999;
    // `held` runs on through the whole camp: at a strength of 2, two units lose their turn and the
    // third keeps it. Units that have already finished use up nothing.
    if (held >= unit.getEnemyRangeEffect(Auras::Hold, false) || unit.actorId > kLastHeldId ||
        unit.getActorIdAttributeValue("ACTION_FINISHED") == 1)
        return;
    unit.setActorIdAttribute("ACTION_FINISHED", 1);
    ++held;
}

void endTurnOf(CommandWriter& out, HistoryActor& unit) {
    // HP must exceed the maximum MP because that is the price: 120 HP and a maximum of 80 MP leave
    // 40 HP, and equal values would leave none.
    if (currentMp(unit) <= 0 && unit.mpBreakCount < unit.mpBreakLimit && currentHp(unit) > totalMp(unit)) {
        ++unit.mpBreakCount;
        out.change(unit, totalMp(unit), -1);
    }
    if (unit.side == Sides::Own && unit.controlRounds != 0 && ++unit.controlCount >= unit.controlRounds)
        unit.delete_controlled_by_enemy();
    unit.seid383Stacks = unit.nullifiedHits = 0;
    unit.setActorIdAttribute("ACTOR_ONLY_MOVE", 0);
}

/// A copy, since a unit may change sides on the way.
std::vector<HistoryActor*> campOnField(bool enemies) {
    std::vector<HistoryActor*> units = unitsOfGroup(enemies ? UnitGroups::Enemies : UnitGroups::Allies);
    std::erase_if(units, [](const HistoryActor* unit) { return unit->hidden != 0; });
    return units;
}

}  // namespace

void ScriptHandler::GenerateScriptListActorState(int side, History*, bool fresh) {
    CommandWriter out(generatedList(fresh));
    // Any side but Own counts as the enemies' turn. One camp starts its turn in the first loop,
    // and the other ends its own in the second.
    const bool roundStarts = side == Sides::Own;
    int held = 0;
    for (HistoryActor* const unit : campOnField(!roundStarts)) {
        ChangeActorState(out, *unit);
        holdByAura(*unit, held);
        // Both camps get this, but only on the turn of Own.
        if (roundStarts) unit->updata774SeidEffect();
    }
    for (HistoryActor* const unit : campOnField(roundStarts)) {
        endTurnOf(out, *unit);
        if (roundStarts) unit->updata774SeidEffect();
    }
}
