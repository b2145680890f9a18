// What a blow sets off: entries for other units, answers of the target, and damage that nothing reduces.
#include "battle/rules/outcome/Resolution.h"
#include "model/state/History.h"
#include "model/unit/Camps.h"

namespace outcome {
namespace {

void hurtDiverted(Blow& b) {
    if (b.divertedTo && b.hurts()) b.passOn(*b.divertedTo, shareOf(b.undivertedHp, b.target.divertPercent));
}

/// Unlike a bodyguard's, its resistance can't be pierced.
void hurtLinked(Blow& b) {
    if (b.linkShare >= 0 || !b.hurts() || !b.target.buffFlags[States::Linked]) return;
    HistoryActor* linked = history->heroes.find(b.target.buffs.at(States::Linked).casterId - 1);
    if (!linked) return;
    const int resisted = b.action.skill
                             ? sumOfGroupsAbout(*linked, Traits::SkillResistance, b.action.skill->type)
                             : sumOfGroupsAbout(*linked, Traits::JobResistance, b.actor.getActorJobType());
    b.passOn(*linked, shareOf(b.linkShare, std::max(100 - resisted, 0)));
}

void feedMpAura(Blow& b) {
    if (!b.lands() || (b.hp >= 0 && b.mp >= 0) || b.target.isSameCamp(&b.actor)) return;
    const IntMap aura = b.target.getRangeBuffActorAndNum(Auras::MpOnHit, true);
    HistoryActor* owner = history->heroes.find(valueAt(aura, 0) - 1);
    if (!owner) return;
    b.passOn(*owner, 0).mpChange = valueAt(aura, 1);
    b.mp = std::min(b.mp, boundedSum(totalMp(b.target), -currentMp(b.target)));
}

/// Whether the target has a trait that answers this sort of action of another unit.
bool answersWith(const Blow& b, int traitType) {
    enum { kSkills = 1, kAttacks, kEverything };
    const int what = b.target.getSpecialInt(traitType);
    return b.hitsOther() && (what == kEverything || (what == kSkills && b.action.skill) ||
                             (what == kAttacks && b.action.isPlain()));
}

void sendStatesBack(Blow& b) {
    if ((b.target.bounceStates != 0 && b.woundsPlainly()) ||
        (b.lands() && answersWith(b, Traits::BouncesStates)))
        BattleAI::BounceAbnormalAttack(&b.action, &b.actor, &b.entry);
}

void callForRetaliation(Blow& b) {
    if (!b.helps() && (!b.lands() || b.hurts()) && answersWith(b, Traits::Retaliation))
        b.ai.seid796TargetId = b.target.actorId + 1;
}

/// Of the first target, and not from magic.
void callForFlight(Blow& b) {
    if (b.index != 0 || !b.hitsOther() || b.helps() || !b.target.isHadSpecial(Traits::Flight)) return;
    b.ai.seid851Flag = !b.action.skill || b.action.skill->type != SkillTypes::Magic;
    if (b.ai.seid851Flag == 0) return;
    b.ai.seid851Target = &b.target;
    b.ai.seid851Actor = &b.actor;
}

void bearGrudge(Blow& b) {
    if (!b.target.isHadSpecial(Traits::Grudge) || b.action.goods) return;
    if (b.target.isSameCamp(&b.actor) || !isOnActingSide(b.actor)) return;
    const int most = b.target.getSpecialInt(Traits::Grudge);
    if (most == 0 || b.target.seid383Stacks < most) ++b.target.seid383Stacks;
}

/// A unit that has dealt its stronger blow waits for a weaker one against it, and the other way round.
void turnDamagePercent(Blow& b) {
    if (!b.wounds()) return;
    const auto turn = [](HistoryActor& unit) {
        unit.damagePercent = static_cast<int16_t>(-unit.damagePercent);
    };
    if (b.actor.damagePercent > 0 && b.lands()) turn(b.actor);
    if (b.target.damagePercent < 0) turn(b.target);
}

void skillOfFixedDamage(Blow& b) {
    if (!b.action.skill || !b.lands() || b.entry.onlyCarriesStates) return;
    if (const std::optional<int> damage = fixedSkillDamage(*b.action.skill, b.actor)) b.hp = -*damage;
}

/// Its last MP cost the unit as many HP as it can hold MP, but never its life.
void breakOnEmptyMp(Blow& b) {
    HistoryActor& unit = b.target;
    if (b.mp >= 0 || boundedSum(currentMp(unit), b.mp) >= 1 || isOnActingSide(unit)) return;
    if (unit.mpBreakCount >= unit.mpBreakLimit || boundedSum(currentHp(unit), b.hp) <= totalMp(unit)) return;
    ++unit.mpBreakCount;
    ActionSingleGain& broken = b.passOn(unit, -totalMp(unit));
    broken.mpChange = 1;
    broken.hitRate = 0;
}

void leaveOneHp(Blow& b) {
    if (b.entry.guardChange != 0 && b.lands() && b.action.isPlain()) b.hp = 1 - currentHp(b.target);
}

/// A heal ends the invulnerability and the poison that came with it.
void spareInvulnerable(Blow& b) {
    if (b.target.invulnerableTurns == 0) return;
    b.hp = std::max(b.hp, 0);
    if (b.hp == 0) return;
    b.entry.marks.set(States::Poisoned, 1);
    b.entry.guardChange = 1;
}

void storeSkillDamage(Blow& b) {
    constexpr int kStore = Traits::StoresSkillDamage;
    if (!b.action.skill) return;
    HistoryActor* keeper = b.target.isHadSpecial(kStore) ? &b.target : b.entry.guardUnit;
    if (b.entry.valueMap.absorbed >= 1 && keeper && keeper->isHadSpecial(kStore))
        keeper->seidCounters[kStore] = b.entry.valueMap.absorbed;
    if (b.entry.valueMap.released >= 1 && b.actor.isHadSpecial(kStore)) b.actor.seidCounters.erase(kStore);
}

void addShareOfOwnHp(Blow& b) {
    if (b.wounds())
        b.hp = boundedSum(b.hp, -shareOf(totalHp(b.actor), sumOfGroupHeads(b.actor, Traits::OwnHpAsDamage)));
}

constexpr BlowStep kReactions[] = {hurtDiverted,       hurtLinked,     feedMpAura, sendStatesBack,
                                   callForRetaliation, callForFlight,  bearGrudge, turnDamagePercent,
                                   skillOfFixedDamage, breakOnEmptyMp, leaveOneHp, spareInvulnerable,
                                   storeSkillDamage,   addShareOfOwnHp};

}  // namespace

void applyReactions(Blow& blow) {
    for (const BlowStep step : kReactions) step(blow);
}

}  // namespace outcome
