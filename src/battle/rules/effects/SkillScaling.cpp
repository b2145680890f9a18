// How jobs, auras, the caster's traits, weather and terrain scale a skill.
#include "battle/rules/Facts.h"
#include "battle/rules/effects/Predictions.h"
#include "battle/rules/effects/SkillPrediction.h"
#include "model/state/History.h"
#include "model/unit/TraitGroups.h"

namespace effects {
namespace {

void wakeOtherSide(const SkillPrediction& p) {
    if (p.actor.side == p.target.side) return;
    for (const int state : {States::Asleep, States::Petrified, States::Frozen}) {
        // A state that an earlier step has marked to be put on stays, or the skill would undo its
        // own effect.
        if (!p.target.buffFlags[state] || p.entry.marks[state] == kPutOn) continue;
        // A caster with the petrifying trait hits petrified targets without freeing them.
        if (state != States::Petrified || !p.actor.isHadSpecial(Traits::Petrifier)) p.mark(state, kTakeOff);
    }
}

void scaleByClass(const SkillPrediction& p) {
    int percent = facts::elementPercent(p.target, p.skill.skillType);
    // Damage has had the caster's potency already.
    if (p.hp > 0 || p.entry.mpChange != 0) percent += p.actor.getSpecialInt(Traits::Potency);
    // One percentage serves HP and MP alike. With 120 for the element and 15 for potency, a heal
    // of 40 becomes 54.
    p.hp = shareOf(p.hp, percent);
    p.entry.mpChange = shareOf(p.entry.mpChange, percent);
}

int auraAndBuffExtra(const SkillPrediction& p) {
    int extra = 0;
    if (!p.actor.isSameCamp(&p.target))
        extra = boundedSum(shareOf(p.hp, facts::auraSum(p.target, Auras::Hex, false)),
                           -shareOf(p.hp, facts::auraSum(p.target, Auras::Ward, true)));
    if (!p.actor.buffFlags[States::Thorns]) return extra;
    return boundedWhole(static_cast<float>(extra) +
                        static_cast<float>(p.hp) * buffValue(p.actor, States::Thorns) / 100);
}

int releaseStoredDamage(const SkillPrediction& p) {
    const int stored = valueAt(p.actor.seidCounters, Traits::StoresSkillDamage);
    if (stored <= 0 || !p.isDamage() || !p.actor.isHadSpecial(Traits::StoresSkillDamage)) return 0;
    // The entry records what was released; the caster's counter itself is not touched here.
    p.entry.valueMap.released = stored;
    return -stored;
}

/// Martial skills grow as the caster's MP runs out, all others shrink with it.
int percentByMp(const SkillPrediction& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::MissingMpBonus);
    const double most = trait.size() > 0 ? totalMp(p.actor) : 0;
    // A caster without the trait or without any MP leaves here, before the divisions by the
    // maximum.
    if (most == 0) return 0;
    const double missing = most - currentMp(p.actor);
    // Say the trait gives 30 and 60 of 100 MP are missing. A martial skill gets 60 / 5 + 10 = 22
    // percent, another 30 − 60 / 2.5 = 6. At full MP they get 10 and 30.
    const double percent =
        p.isMartial() ? missing / (most * 0.05) + (trait[1] - 20) : trait[1] + missing / (most * -0.025);
    return std::max(truncated(static_cast<float>(percent)), 0);
}

void addSkillExtras(const SkillPrediction& p) {
    // Taken before the MP bonus of martial skills raises the amount, so that bonus does not
    // multiply these extras.
    int64_t extra = int64_t{auraAndBuffExtra(p)} + releaseStoredDamage(p) + killStackDamage(p);
    if (p.isMartial()) {
        p.hp = raisedBy(p.hp, percentByMp(p));
        if (p.isDamage()) extra += sumOf<ownMpDamage, buffCountDamage>(p);
    } else {
        extra += shareOf(p.hp, percentByMp(p));
    }
    p.hp = boundedSum(p.hp, extra + finisherDamage(p));
}

/// A caster who masters the element lifts a poor percentage and adds to a good one. −1 stands for none.
int masteredPercent(const SkillPrediction& p, int percent) {
    int least = 0, bonus = 0;
    for (const TraitGroup group : TraitGroups(p.actor, Traits::WeatherMastery)) {
        if (!isAbout(Traits::WeatherMastery, group[0], p.skill.skillType)) continue;
        least = std::max(least, group[1]);
        bonus += std::max(group[2], 0);
    }
    // With a least of 80 and a bonus of 15, 60 becomes 80 and 120 becomes 135. A least of 100 or
    // more lifts a poor percentage far enough to earn the bonus too. −1 passes through both lines
    // unchanged.
    if (percent >= 0 && percent < 100) percent = std::max(percent, least);
    return percent >= 100 ? boundedSum(percent, bonus) : percent;
}

void scaleByWeatherAndTerrain(const SkillPrediction& p) {
    const int element = p.skill.skillType;
    // Weathers count from 1 and the columns from 0; a gap in the table yields −1.
    const int weather = valueAt(valueAt(qmData->map_weather, element), history->curWeather - 1, -1);
    const int terrain = p.targetTerrain ? valueAt(p.targetTerrain->atkUp, element, -1) : -1;
    for (const int given : {weather, terrain})
        if (const int percent = masteredPercent(p, given); percent > 0) p.hp = shareOf(p.hp, percent);
}

}  // namespace

void scaleSkill(SkillPrediction& p) {
    rollLull(p, Traits::LullsAlways);
    wakeOtherSide(p);
    scaleByClass(p);
    addSkillExtras(p);
    scaleByWeatherAndTerrain(p);
    // A fixed damage replaces all the scaling above, yet the resistances still cut it, since they
    // run in the next stage. The marks set above stay.
    if (const auto fixed = fixedSkillDamage(p.skill, p.actor)) p.hp = -*fixed;
}

}  // namespace effects
