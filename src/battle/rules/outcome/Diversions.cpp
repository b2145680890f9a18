// Where the damage goes instead of the target's HP: into its MP, or to other units.
#include "battle/rules/effects/Predictions.h"
#include "battle/rules/outcome/Resolution.h"
#include "model/state/History.h"

namespace outcome {
namespace {

// The whole change moves from HP to MP, uncut even if the target holds less MP. keepMpInBounds in
// Exchanges does the capping.
void mpTakesTheBlow(Blow& b) {
    if (b.target.mpTakesDamage == 0 || currentMp(b.target) == 0 || !b.action.isPlain()) return;
    b.mp = b.hp;
    b.hp = 0;
}

/// The last MP stop a blow of any size.
void mpShieldTakesTheBlow(Blow& b) {
    const int left = currentMp(b.target);
    if (b.target.mpShieldRatio == 0 || left < 1 || !b.action.isPlain()) return;
    const int change = scaled(b.hp, 100, b.target.mpShieldRatio);
    // The flag asks for more than the MP left, not for as much. With 20 MP left, a change of -50
    // sets it and takes 20, while a change of -20 empties the MP without setting it.
    // keepMpInBounds reads the flag.
    b.mpShieldBroke = change < -left;
    b.mp = std::max(change, -left);
    b.hp = 0;
}

// Sets the linked unit's part aside in linkShare. hurtLinked in Reactions turns it into an entry
// of its own.
void shareWithLinked(Blow& b) {
    const auto link = b.target.buffs.find(States::Linked);
    if (!b.wounds() || !b.target.buffFlags[States::Linked] || link == b.target.buffs.end()) return;
    if (!history->FindBattleRelationActor(&b.target, link->second.casterId - 1)) return;
    // The cap of 100 keeps the subtraction from turning damage into a heal. A blow of -200 with
    // value1 at 30 gives a share of -60 and leaves -140.
    b.linkShare = shareOf(b.hp, std::min(truncated(link->second.value1), 100));
    b.hp = boundedSum(b.hp, -b.linkShare);
}

/// Whether the blow has come to the target by way of a unit. Units may protect each other.
bool cameThrough(const Blow& b, const HistoryActor& unit) {
    // Follows passedFrom back from this entry to the one that began the chain. It ends because an
    // entry passed on is appended, so it has a higher index than its source. If A and B protect
    // each other, a blow on A goes to B as a new entry, and there A is found at the source, so B
    // keeps it.
    for (size_t index = b.index;;) {
        if (b.action.targets[index].actor == &unit) return true;
        const auto earlier = b.whole.passedFrom.find(index);
        if (earlier == b.whole.passedFrom.end()) return false;
        index = earlier->second;
    }
}

// Undoes the bond on both sides, since passToProtector needs both ids to agree.
void giveUpProtecting(Blow& b, HistoryActor& protector) {
    protector.updateActorBuff(States::Protecting, 1, false, &b.action, &protector);
    b.target.protectorId = protector.protectedId = -1;
    protector.protectLimit = 0;
}

void passToProtector(Blow& b) {
    HistoryActor* protector =
        b.wounds() && b.target.protectorId >= 0 ? history->FindActor(b.target.protectorId) : nullptr;
    // The protector must name this target in return. A bond known to one side alone passes nothing
    // on.
    if (!protector || protector->protectedId != b.target.actorId) return;
    // protectLimit is the percentage of its full HP that the protector may lose. At 30 of 1000 HP
    // it gives up once it has 700 or less, and this blow stays with the target.
    if (currentHp(*protector) <= shareOf(totalHp(*protector), 100 - int64_t{protector->protectLimit}))
        return giveUpProtecting(b, *protector);
    if (cameThrough(b, *protector)) return;

    ActionGain spare = b.action;  // what the attacker drains was booked with its prediction
    // The damage is predicted afresh against the protector instead of taken over from b.hp, so it
    // follows the protector's own values.
    const int change = spare.skill ? CalcSkillSingleGain(&b.actor, protector, spare.skill, &spare).hpChange
                                   : CalcAttackSingleGain(&b.actor, protector, &spare).hpChange;
    b.hp = 0;
    // Must come before the push, while size() is still the index that the new entry will get.
    b.whole.passedFrom[b.action.targets.size()] = b.index;
    // A predicted change of 0 becomes -1, so that the passed blow still costs HP.
    b.action.targets.push_back({.actor = protector, .hpChange = change != 0 ? change : -1, .hitRate = 100});
}

/// Each MP takes `ratio` damage; what they can't take goes through.
template <typename Number>
void guardWithMp(Blow& b, Number ratio) {
    // With ratio 5 and 40 MP left, a blow of -300 would need 60 MP. The 40 stop 200 damage and
    // -100 goes through. With 60 MP or more nothing goes through, and a ratio of 0 stops the blow
    // for free.
    const int left = currentMp(b.target);
    if (b.entry.guardUnit || !b.hurts() || left < 1) return;
    const auto damage = static_cast<Number>(b.hp);
    const int change = ratio == 0 ? 0 : boundedWhole(static_cast<double>(damage / ratio));
    b.mp = std::max(change, -left);
    b.hp =
        change >= -left ? 0 : boundedWhole(static_cast<double>(damage + static_cast<Number>(left) * ratio));
}

void mpGuardOfBuff(Blow& b) {
    if (b.target.buffFlags[States::MpGuard] && b.target.mpGuardRatio > 0)
        guardWithMp(b, b.target.mpGuardRatio);
}

void mpGuardOfTrait(Blow& b) {
    // The int64_t makes this a whole-number division that drops the remainder, so at ratio 2 a
    // blow of -7 costs 3 MP.
    if (b.target.buffFlags[States::MpBarrier] && b.target.isHadSpecial(Traits::MpBarrier))
        guardWithMp(b, int64_t{b.target.getSpecialInt(Traits::MpBarrier)});
}

// Changes no amount of the blow. The flag set here makes strikesOfItsOwn in HitRoll refuse the
// unit's strikes, which are then neither split nor counted.
void recordRoundOfCast(Blow& b) {
    if (!b.whole.casts(SkillKinds::RoundRecord)) return;
    b.actor.special159Round = history->GetCurRound();
    b.actor.special159Active = true;
}

void divertToWeakest(Blow& b) {
    if (b.target.divertPercent == 0 || !b.woundsPlainly()) return;
    b.divertedTo = b.target.RangeOfHPMinEnemy(b.actor.actorId);
    if (!b.divertedTo) return;
    // Kept before the cut, since hurtDiverted takes its percentage from the full blow. At 25
    // percent, -200 becomes -150 here and -50 for the other unit.
    b.undivertedHp = b.hp;
    b.hp = reducedBy(b.hp, b.target.divertPercent);
}

// divertToWeakest stands last, so it splits what the MP, the link and the protector have left
// over.
constexpr BlowStep kDiversions[] = {mpTakesTheBlow, mpShieldTakesTheBlow, shareWithLinked,   passToProtector,
                                    mpGuardOfBuff,  mpGuardOfTrait,       recordRoundOfCast, divertToWeakest};

}  // namespace

void applyDiversions(Blow& blow) {
    for (const BlowStep step : kDiversions) step(blow);
}

}  // namespace outcome
