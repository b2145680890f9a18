/*
 * Holds the building blocks from which attacks and skills work out an entry. A Prediction ties the
 * acting unit, the target and the action's totals to one entry, and its hp is a reference into
 * that entry, so a step that changes hp changes the result at once. The damage terms only read and
 * return an amount to be summed, while the steps write marks, changes and notes. Several of both
 * take a share of hp as it stands, so the order in which a caller runs them affects the numbers.
 */
#include "battle/rules/effects/Prediction.h"

#include "base/Dice.h"
#include "battle/rules/Aims.h"
#include "battle/rules/Facts.h"
#include "battle/rules/effects/Predictions.h"
#include "model/unit/MoveList.h"
#include "model/unit/TraitGroups.h"

// The rows count classes from 1, hence the added 1; an element is compared as it is. Without a
// matching row a factor stays 100, and of several matching rows the last one counts. Both factors
// multiply: 120 for the class and 150 for any attacker give 180.
int GetJobPKHartnum(int attackerClass, int defenderClass, bool withAny) {
    constexpr int kAnyAttacker = 999;
    const int attacker = withAny ? attackerClass : attackerClass + 1;
    int ofClass = 100, ofAny = 100;
    for (const JobPk& row : qmData->dic_job_pk) {
        if (row.defenderClass != defenderClass + 1) continue;
        if (row.attackerClass == attacker)
            ofClass = row.percent;
        else if (withAny && row.attackerClass == kAnyAttacker)
            ofAny = row.percent;
    }
    return shareOf(ofClass, ofAny);
}

namespace effects {

// Keeps references only, so the units, the action and the entry must outlive the prediction.
Prediction::Prediction(HistoryActor& acting, HistoryActor& aimedAt, ActionGain& gain,
                       ActionSingleGain& result)
    : actor(acting), target(aimedAt), action(gain), entry(result), hp(result.hpChange) {
    entry.actor = &target;
    entry.notes.source = &actor;
}

int Prediction::actorAbility(int ability) const {
    return facts::ability(actor, ability);
}

// Looks for the path that ends where the actor stands. A cell that no path ends at also gives 0.
int Prediction::stepsWalked() const {
    const auto path = std::ranges::find(MoveList::moveList, standingCell(actor), &MovePath::end);
    return path == MoveList::moveList.end() ? 0 : static_cast<int>(path->points.size());
}

// The check for an empty list is needed because stepsWalked answers 0 for that as well.
bool Prediction::actsAtOnce() const {
    return !MoveList::moveList.empty() && stepsWalked() == 0;
}

bool Prediction::pushes() const {
    return target.needAssault(actor.cell_x, actor.cell_y, &actor);
}

bool isBeast(const HistoryActor& unit) {
    const ActorAttr* hero = unit.heroRow();
    return hero && (hero->jobId == 19 || hero->jobId == 20);
}

// Two ranges of ids count: up to Untouchable, and those after Transformed up to Banished.
bool hasNameableState(const HistoryActor& unit, int stateId) {
    const bool nameable =
        stateId <= States::Untouchable || (stateId > States::Transformed && stateId <= States::Banished);
    return nameable && unit.buffFlags[stateId] != 0;
}

void lowerAbility(const Prediction& p, int ability) {
    if (!namesAbility(p.target.weakenImmunity, ability)) p.mark(abilityState(ability), kLower);
}

// Draws without repeats at one roll per ability. The roll picks among those still left, and the
// inner loop steps over drawn ones without counting them: with ability 0 drawn out of three, a
// roll of 1 skips ability 1 and takes 2. A count above `among` draws them all.
std::bitset<6> drawAbilities(int count, int among) {
    std::bitset<6> drawn;
    for (int left = among; left > 0 && among - left < count; --left) {
        size_t ability = 0;
        for (int skip = Dice::below(left); drawn[ability] || skip-- > 0;) ++ability;
        drawn.set(ability);
    }
    return drawn;
}

// --- Terms

int killStackDamage(const Prediction& p) {
    // The trait's percent is multiplied by the stacks: 5 percent with 3 stacks adds 15 percent of
    // the change.
    const int stacks = valueAt(p.actor.seidCounters, Traits::KillStacks);
    return stacks > 0 ? shareOf(p.hp, int64_t{p.actor.getSpecialInt(Traits::KillStacks)} * stacks) : 0;
}

int finisherDamage(const Prediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::Finisher);
    // The first parameter is the limit in percent of the maximum HP, the second the extra damage
    // in percent.
    const bool low = trait.size() > 0 && currentHp(p.target) < shareOf(totalHp(p.target), trait[0]);
    return low ? shareOf(p.hp, trait[1]) : 0;
}

int ownMpDamage(const Prediction& p) {
    const int percent = p.actor.getSpecialInt(Traits::MpAsDamage);
    return percent != 0 ? -shareOf(totalMp(p.actor), percent) : 0;
}

int buffCountDamage(const Prediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::BuffCountBonus);
    if (trait.size() == 0) return 0;
    const int64_t running =
        std::ranges::count_if(p.target.buffs, [](const auto& buff) { return buff.second.roundsLeft > 0; });
    return running > 0 ? shareOf(p.hp, trait[0] + running * trait[1]) : 0;
}

// The second factor is the dodge for each trait[0] percent of HP lost, counted in proportion and
// not in whole steps. With half the HP gone, trait[0] 10 and an amount of 2, it is 0.5 * 2 * 100 /
// 10 = 10. Frenzy reads another amount. The early returns also keep both divisors from being zero.
int woundedDodge(const HistoryActor& target) {
    const TraitParams& trait = target.getSpecialMap(Traits::WoundedDodge);
    if (trait[0] == 0) return 0;
    const int hp = currentHp(target), most = totalHp(target);
    if (hp >= most || most == 0) return 0;
    const auto lost = static_cast<float>(1.0 - static_cast<double>(hp) / most);
    const int amount = trait[target.buffFlags[States::Frenzy] ? 4 : 2];
    return boundedWhole(lost * static_cast<float>(amount) * 100.0f / static_cast<float>(trait[0]));
}

// --- Steps

void rollLull(const Prediction& p, int traitType) {
    // The roll comes first, so it is made even for an ally or a sleeper; moving it would shift the
    // later rolls.
    if (Dice::chance(p.actor.getSpecialInt(traitType)) && !p.actor.isSameCamp(&p.target) &&
        !p.target.buffFlags[States::Asleep])
        p.mark(States::Asleep, kPutOn);
}

void stealLife(const Prediction& p) {
    if (p.onItself() || !p.isDamage()) return;
    const int stolen = shareOf(-p.hp, p.actor.getSpecialInt(Traits::LifeSteal));
    // Added and not assigned, because the action sums what is stolen from several targets.
    p.action.actorHpChange = boundedSum(p.action.actorHpChange, stolen);
}

// All or nothing: the MP left after the entry's own MP change must pay the cost, and the damage
// must be at least the amount absorbed. With 200 maximum MP and parameters 10 and 300 the cost is
// 20 and 60 damage is absorbed. Healing falls short of that amount and passes untouched.
void absorbWithMp(const Prediction& p) {
    const TraitParams& trait = p.target.getSpecialMap(Traits::MpShield);
    if (trait.size() == 0) return;
    const int cost = shareOf(totalMp(p.target), trait[0]);
    const int absorbed = scaled(totalMp(p.target), int64_t{trait[0]} * trait[1], 10000);
    if (boundedSum(currentMp(p.target), p.entry.mpChange) < cost || -p.hp < absorbed) return;
    p.hp = boundedSum(p.hp, absorbed);
    p.entry.mpChange = boundedSum(p.entry.mpChange, -cost);
}

void resistWhenAlone(const Prediction& p) {
    const TraitParams& trait = p.target.getSpecialMap(Traits::LoneResistance);
    if (p.isDamage() && trait.size() > 0 && p.target.SeparateState(trait[0]))
        p.hp = reducedBy(p.hp, trait[1]);
}

void cutByBuff(const Prediction& p, int buffId) {
    // The cap of 100 keeps a strong buff from turning damage into healing.
    if (p.target.buffFlags[buffId])
        p.hp = raisedByFloat(p.hp, -std::min(buffValue(p.target, buffId), 100.0f));
}

void noteReactionBuff(const Prediction& p, int traitType, int subject) {
    for (const TraitGroup group : TraitGroups(p.target, traitType))
        if (group[0] == subject && !hasNameableState(p.target, group[1])) {
            p.entry.notes.reactionBuff = group[1];
            return;
        }
}

}  // namespace effects
