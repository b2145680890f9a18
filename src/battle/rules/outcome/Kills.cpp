// What a kill calls for, the records of damage, and the last changes to it, which neither of them sees.
#include "base/Dice.h"
#include "battle/rules/outcome/Resolution.h"
#include "model/state/History.h"

namespace outcome {
namespace {

// Empties the HP directly and leaves b.hp as it is. A set flag makes the roll unnecessary.
void killAtOnce(Blow& b) {
    if (b.lands() && b.hurts() && b.hitsOther() &&
        (b.actor.instantKillFlag != 0 || Dice::chance(b.actor.instantKillChance)))
        b.taker().setActorIdAttribute("CUR_HP", 0);
}

void callForExecution(Blow& b) {
    constexpr int kNeverAfter[] = {AttackKinds::Execution, AttackKinds::Chain, AttackKinds::AfterKill,
                                   AttackKinds::Sweep};
    if (b.kills() && b.action.isPlain() && b.actor.isHadSpecial(Traits::Execution) &&
        !b.actor.inFollowUpAttack &&
        std::ranges::count(kNeverAfter, b.ai.actionKind & ~AttackKinds::Critical) == 0)
        b.ai.killFollowUp = 1;
}

void actAgainInArena(Blow& b) {
    if (b.kills() && history->BattleMode == BattleModes::Arena && b.actor.isHadSpecial(Traits::ArenaRampage))
        b.actor.setActorIdAttribute("ACTION_FINISHED", 0);
}

void callForDeathCast(Blow& b) {
    // Kills by items don't count.
    if (b.kills() && !b.action.goods && b.taker().isHadSpecial(Traits::DeathCast))
        b.ai.seid745Marks.insert(b.taker().actorId);
}

void callForRevenge(Blow& b) {
    // A taker whose HP are already 0, as after killAtOnce, calls for no revenge. If several blows
    // qualify, the last attacker is the one remembered.
    if (b.kills() && currentHp(b.taker()) != 0 && b.taker().isHadSpecial(Traits::Revenge))
        b.ai.seid838Marks[b.taker().actorId] = b.actor.actorId;
}

void hideAfterKill(Blow& b) {
    // Just the unit whose turn it is hides, so a kill by a unit that strikes back doesn't count.
    if (b.kills() && &b.actor == history->curActor && b.actor.isHadSpecial(Traits::HidesAfterKill))
        b.actor.concealStage = 1;
}

// The first target alone decides. If the blow at it doesn't kill, the record is dropped, and with
// it what was to follow; blows at other targets leave it alone.
void endFormationBreakWithoutKill(Blow& b) {
    constexpr int kNeedsKills = 1;
    std::optional<FormationBreak>& record = b.ai.record795;
    if (record && record->firstTargetId == b.target.actorId && !b.kills() && !b.actor.inFollowUpAttack &&
        b.actor.getSpecialInt(Traits::FormationBreak) == kNeedsKills)
        record.reset();
}

void spreadState(Blow& b) {
    enum { kOnEveryHit, kOnKill };
    if (!b.actor.isHadSpecial(Traits::SpreadsState)) return;
    // Entries from plannedEntries on were added while the action was being worked out. They don't
    // spread the state any further.
    if (!b.wounds() || !b.lands() || !b.hitsOther() || b.index >= b.whole.plannedEntries) return;
    const TraitParams& spread = b.actor.getSpecialMap(Traits::SpreadsState);
    // The trait holds when to spread, the range and the state, in that order. The range is laid
    // around the target, not around the attacker.
    if (spread[0] == kOnEveryHit || (spread[0] == kOnKill && b.kills()))
        BattleAI::MatchBuff(
            &b.action, b.target.getAroundActor(true, rangeRow(Traits::SpreadsState, spread[1])), spread[2]);
}

// Clears a gain of MP as well as a loss.
void spareEnergy(Blow& b) {
    if (b.target.getHadEnergy() || b.target.getRaiseShield()) b.mp = 0;
}

void recordDamage(Blow& b) {
    // There is no test for damage here, so a heal lowers damageTaken. The boss record below takes
    // damage alone.
    if (HistoryActor* unit = history->FindBattleActor(b.target.actorId))
        unit->damageTaken = boundedSum(unit->damageTaken, -b.hp);
    // bossUnits holds numbers one above actorId.
    if (b.hurts() && b.hitsOther() && b.target.side == Sides::Enemy &&
        history->bossUnits.contains(b.target.actorId + 1))
        b.target.enemyDamageTaken = boundedSum(b.target.enemyDamageTaken, -b.hp);
}

/// Pairs of an amount, 0 for a sure kill, and the type of skill that it goes with; attacks count as martial.
/// A blow that was absorbed still brings it.
void addTrueDamage(Blow& b) {
    constexpr int kOverkill = 100;
    if (!b.lands() || b.hp > 0 || b.entry.onlyCarriesStates || b.target.isSameCamp(&b.actor)) return;
    const int type = b.action.skill ? b.action.skill->type : SkillTypes::Martial;
    const bool typed = type == SkillTypes::Martial || type == SkillTypes::Magic;
    const TraitParams& pairs = b.actor.getSpecialMap(Traits::TrueDamage);
    // Pairs work in order. An amount of 30 turns -120 into -150. A 0 replaces what has gathered so
    // far with 100 more than the current HP, so -600 for a unit with 500, and later pairs still
    // add to that.
    for (int i = 0; i < pairs.size(); i += 2)
        if (pairs[i + 1] == SkillTypes::kAny || (typed && pairs[i + 1] == type))
            b.hp = pairs[i] == 0 ? boundedSum(-kOverkill, -currentHp(b.target)) : boundedSum(b.hp, -pairs[i]);
}

void multiplyAgainstState(Blow& b) {
    const TraitParams& factor = b.actor.getSpecialMap(Traits::StateMultiplier);
    // The trait holds a state and a percentage of the blow: at 150, -200 becomes -300.
    if (b.hurts() && factor.size() > 0 && b.target.isBuff(factor[0])) b.hp = shareOf(b.hp, factor[1]);
}

// multiplyAgainstState follows addTrueDamage, so true damage is multiplied too.
constexpr BlowStep kKills[] = {killAtOnce,
                               callForExecution,
                               actAgainInArena,
                               callForDeathCast,
                               callForRevenge,
                               hideAfterKill,
                               endFormationBreakWithoutKill,
                               spreadState,
                               spareEnergy,
                               recordDamage,
                               addTrueDamage,
                               multiplyAgainstState};

}  // namespace

void applyKills(Blow& blow) {
    for (const BlowStep step : kKills) step(blow);
}

}  // namespace outcome
