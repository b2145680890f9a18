/*
 * Writes the command list that plays one resolved action, after choosing between item, skill and
 * attack. The acting unit's own show comes first, then a reaction per target entry, and then
 * GenerateScriptState adds the HP and MP changes. Attacks and skills go on to
 * GenerateScriptUseGood, so potions play after the losses they answer. Because those changes are
 * only queued, the HP read here are still the ones from before the action. Dice are rolled and
 * ties between protector and ward are cut while the list is being written, not when it plays.
 */
#include "script/actions/ActionLists.h"

#include <utility>

#include "base/Dice.h"
#include "battle/rules/Aims.h"
#include "battle/rules/BattleAI.h"
#include "battle/rules/HpArithmetic.h"
#include "battle/screen/BattleActor.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"
#include "model/wars/BattleGoods.h"
#include "model/wars/WinConditionTool.h"
#include "script/ScriptHandler.h"
#include "script/story/GeneratedCommands.h"

void ScriptHandler::GenerateScriptListFromAI(BattleAI& ai, bool fresh) {
    // Fetched before the check for a result, so generatedList gets the fresh flag even when there
    // is nothing to play.
    CommandWriter out(generatedList(fresh));
    if (!ai.mostGain || !ai.actor) return;
    const PlayedAction played{out, *ai.mostGain, *ai.actor};
    // Goods are asked for before the skill, so an action that carries both plays as an item. One
    // with neither is a plain attack.
    if (played.action.goods)
        GenerateScriptGood(played);
    else if (played.action.skill)
        GenerateScriptSkill(played);
    else
        GenerateScriptAttack(played);
}

namespace {

enum BlowSound { kAtTheFallen = 7, kMiss = 30, kCriticalMiss = 31, kHit = 35, kCriticalHit = 36 };
constexpr int kReactionFrames = 5;

// --- Attacks and skills alike

void healByActing(const PlayedAction& p) {
    // Losses below zero are gains: with 200 HP in all and a trait value of 10, the unit is given a
    // loss of −20. A unit at 0 HP gets nothing.
    if (p.actor.isHadSpecial(Traits::HealsByActing) && currentHp(p.actor) > 0)
        p.out.floatingChange(p.actor,
                             -shareOf(totalHp(p.actor), p.actor.getSpecialInt(Traits::HealsByActing)));
}

bool survivesLoss(const ActionSingleGain& entry) {
    // A loss equal to the HP is fatal: with 30 HP a unit survives 29 but not 30. The taker may be
    // another unit than the one aimed at, so its own part of the change counts.
    return entry.hpChange < 0 && currentHp(*entry.taker()) > -entry.takersHpChange();
}

/// The second parameter of the trait is the share of the loss that comes back.
void recoverShare(CommandWriter& out, const ActionSingleGain& entry, int traitType) {
    const HistoryActor& unit = *entry.taker();
    // The change is negative here, so its share is a gain without turning the sign: −80 at 25
    // percent gives a loss of −20.
    out.floatingChange(unit, shareOf(entry.hpChange, unit.getSpecialMap(traitType)[1]));
}

void showBarrier(CommandWriter& out, const HistoryActor* unit) {
    // The callers pass the last unit they played, which is null when no entry had one.
    if (!unit || unit->barrierChanged == 0) return;
    out.pose(*unit, Pose::Standing, {.absorbed = unit->barrierAbsorbed});
    out.change(*unit, 0);
}

// The limit is the percentage of its total HP that a protector may lose. With 200 HP and a limit
// of 30 the border is 140: it holds at 140 and gives up at 139.
bool fallsBelowItsLimit(const HistoryActor& protector, int hpChange) {
    return boundedSum(currentHp(protector), hpChange) <
           shareOf(totalHp(protector), 100LL - protector.protectLimit);
}

// Both ends of the tie are cleared together, because the checks below act only when protector and
// ward name each other.
void untie(HistoryActor& protector, HistoryActor& ward) {
    protector.updateActorBuff(States::Protecting, 1, false);
    ward.protectorId = protector.protectedId = -1;
    protector.protectLimit = 0;
}

/// What a protector takes for the target is in the action's second entry.
void checkProtectorOf(const ActionGain& action, HistoryActor& target) {
    HistoryActor* const protector = history->FindActor(target.protectorId);
    // The size is tested before the second entry is read. An action with a single entry leaves the
    // tie as it is.
    if (protector && protector->protectedId == target.actorId && action.targets.size() >= 2 &&
        fallsBelowItsLimit(*protector, action.targets[1].hpChange))
        untie(*protector, target);
}

void checkAsProtector(const ActionGain& action, HistoryActor& target) {
    HistoryActor* const ward = history->FindActor(target.protectedId);
    if (!ward || ward->protectorId != target.actorId) return;
    const int change = action.targets.front().hpChange;
    // The test for a fatal loss isn't covered by the limit. With a limit of 100 the border is 0,
    // and a protector that falls from 50 to exactly 0 isn't below it.
    if (fallsBelowItsLimit(target, change) || change <= -currentHp(target)) untie(target, *ward);
}

// --- Plain attacks

/// Notes whether the unit strikes as part of a hero combination.
void findCombination(HistoryActor& unit) {
    const int sound = unit.GetDoubleSeid(1, false, -1, -1);
    // A negative number means that there is no combination, and the unit's pair fields stay
    // untouched.
    if (sound < 0) return;
    unit.pairActive = 1;
    unit.pairSound = static_cast<int16_t>(sound);
}

std::string battleCry(const HistoryActor& unit) {
    const ActorAttr* const hero = unit.heroRow();
    // The hero's own line comes up in half of the calls. As the caller has already rolled 50
    // percent, that makes a quarter of the deadly blows. The text "null" in the data counts as no
    // line, and an empty result means that nothing is said.
    if (Dice::chance(50) && hero && !hero->kill.empty() && hero->kill != "null") return hero->kill;
    const KillText* const lines = qmData->killText(unit.actorId);
    return lines ? lines->texts[Dice::below(3)] : "";
}

void windUpAndStrike(const PlayedAction& p, const HistoryActor& target) {
    findCombination(p.actor);
    if (p.actor.pairActive == 1) {
        p.out.sound(p.actor.pairSound);
        p.out.delay(38);
    }
    p.out.turn(p.actor, target);
    if (p.action.deadlyBlow && Dice::chance(50))
        if (const std::string cry = battleCry(p.actor); !cry.empty())
            p.out.add(generated::speech(p.actor.actorId, cry));
    p.out.pose(p.actor, p.action.deadlyBlow ? Pose::CriticalWindUp : Pose::WindUp);
    p.out.pose(p.actor, Pose::Strike, {.extraFrames = 4});
}

void showWeaponOn(const PlayedAction& p, HistoryActor& target) {
    if (const JobAttr* const job = p.actor.jobRow()) p.out.effectOn(target, job->effect);
}

/// Whether the blow continues one that has been shown.
bool followsOn(const PlayedAction& p, const ActionSingleGain& entry) {
    // Such a blow gets no new wind-up, and its reaction isn't held for the extra frames.
    return p.action.isCounterAttack || entry.repeatMark;
}

void takeBlow(const PlayedAction& p, const ActionSingleGain& entry) {
    HistoryActor& target = *entry.actor;
    // A blow that changes nothing still counts as hurting. One that gives HP or MP leaves the
    // target standing, without weapon effect or cry.
    const bool hurts = entry.hpChange <= 0 && entry.mpChange <= 0;
    p.out.sound(p.action.deadlyBlow ? kCriticalHit : kHit);
    // A shared loss shows no numbers here; they come with the state commands, over each unit that
    // shares it.
    if (!entry.sharesLosses())
        p.out.pose(target, hurts ? Pose::Hurt : Pose::Standing,
                   {.extraFrames = followsOn(p, entry) ? 0 : kReactionFrames,
                    .hp = -entry.hpChange,
                    .mp = -entry.mpChange,
                    .critical = p.action.deadlyBlow && entry.hpChange < 0,
                    .numberCarrier = entry.guardUnit});
    if (hurts) {
        showWeaponOn(p, target);
        if (const ActorAttr* const hero = target.heroRow(); hero && hero->mp3 != 0)
            p.out.add(generated::hurtVoice(hero->mp3));
    }
    checkProtectorOf(p.action, target);
}

void reactToBlow(const PlayedAction& p, const ActionSingleGain& entry) {
    HistoryActor& target = *entry.actor;
    // No change of this action has run yet, so 0 HP means that the target was down before the
    // blow. It gets the sound and the weapon effect but no pose.
    if (currentHp(target) == 0) {
        p.out.sound(kAtTheFallen);
        p.out.delay(kReactionFrames);
        showWeaponOn(p, target);
    } else if (entry.hitRate != 0) {
        takeBlow(p, entry);
    } else {
        p.out.sound(p.action.deadlyBlow ? kCriticalMiss : kMiss);
        p.out.turn(target, p.actor);
        p.out.pose(target, Pose::Dodge, {.extraFrames = kReactionFrames});
    }
    checkAsProtector(p.action, target);

    if (!survivesLoss(entry)) return;
    const HistoryActor& hurt = *entry.taker();
    if (hurt.isHadSpecial(Traits::RecoversLoss)) recoverShare(p.out, entry, Traits::RecoversLoss);
    // The first parameter is the chance in percent, the second the share. The two traits are
    // settled separately, so a unit with both can recover twice from one blow.
    if (Dice::chance(hurt.getSpecialInt(Traits::MayRecoverLoss)))
        recoverShare(p.out, entry, Traits::MayRecoverLoss);
}

// --- Skills

void playCasting(const PlayedAction& p, const SkillAttr& skill) {
    const auto animation = [&skill](size_t at) {
        // The list in the skill's row may be short; a missing number reads as 0, which plays no
        // animation.
        return at < skill.animation.size() ? skill.animation[at] : 0;
    };
    const int onCaster = animation(0), onTarget = animation(1), variant = animation(2);
    // Without a unit in the action the caster stands in as its own target, so the steps below need
    // no null check.
    HistoryActor* const target = p.action.firstUnit() ? p.action.firstUnit() : &p.actor;

    p.out.turn(p.actor, *target, 2);
    p.out.pose(p.actor, Pose::Casting);
    if (onCaster != 0) p.out.animation({onCaster, variant, &p.actor, target, true});
    if (!p.action.followUpMark) p.out.add(generated::caption(skill.name, onCaster != 0));
    if (onTarget == 0) return;
    const RangeRow* const range = rangeOf(skill, p.actor);
    // A skill for the whole camp is centred on the caster, not on whichever unit happens to be
    // first.
    HistoryActor* const centre = range && range->count == RangeCodes::WholeCamp ? &p.actor : target;
    // The skill's sound goes along with this animation, so the return above skips it as well.
    p.out.animation({onTarget, variant, &p.actor, centre, false, "", skill.mp3});
}

void playCharge(const PlayedAction& p) {
    // Only the first entry tells whether the caster charges.
    if (p.action.targets.empty() || !p.action.targets.front().casterMoves) return;
    const ActionSingleGain& entry = p.action.targets.front();
    MoveList::clearMoveList();
    // The unit in the way is pushed before the caster walks. Both walks belong to the same cleared
    // move list, so it isn't cleared between them.
    if (entry.stoppedUnitId >= 0)
        p.out.add(generated::walk(entry.stoppedUnitId, entry.pushToX, entry.pushToY));
    p.out.add(generated::walk(p.actor.actorId, entry.casterToX, entry.casterToY));
}

int poseUnderSkill(const SkillAttr& skill, const ActionSingleGain& entry, bool shownBefore) {
    if (skill.object != SkillTargets::Opponents) return Pose::ReceiveSkill;
    // A first entry with no HP change and +5 MP leaves the unit standing; a later entry for the
    // same unit shows it hurt.
    const bool onlyGainsMp = entry.hpChange == 0 && entry.mpChange > 0 && !shownBefore;
    return onlyGainsMp ? Pose::Standing : Pose::Hurt;
}

void reactToSkill(const PlayedAction& p, ActionSingleGain& entry, std::set<const HistoryActor*>& shown) {
    const SkillAttr& skill = *p.action.skill;
    HistoryActor& target = *entry.actor;
    // Marks alone make a skill count as landed, even at a hit rate of 0.
    if (entry.hitRate != 0 || hasMarks(entry)) {
        // The insertion fails when an earlier entry has already shown this unit.
        const bool shownBefore = !shown.insert(&target).second;
        if (!entry.sharesLosses())
            p.out.pose(target, poseUnderSkill(skill, entry, shownBefore),
                       {.hp = -entry.hpChange, .mp = -entry.mpChange, .numberCarrier = entry.guardUnit});
        p.out.effectOn(target, skill.effect);
        checkProtectorOf(p.action, target);
    } else {
        // Written back into the entry, so that the state commands and the check for recovery below
        // find no change after a miss.
        entry.hpChange = entry.mpChange = 0;
        p.out.pose(target, Pose::Dodge);
    }
    checkAsProtector(p.action, target);

    const HistoryActor& hurt = *entry.taker();
    if (survivesLoss(entry) && hurt.isHadSpecial(Traits::RecoversLoss) &&
        hurt.getSpecialInt(Traits::RecoversLoss) == skill.type)
        recoverShare(p.out, entry, Traits::RecoversLoss);
}

void exchangePlaces(CommandWriter& out) {
    // Taking the set also empties it, so a choice can't reach the next action. It holds distinct
    // ids: one unit chosen twice counts once, and nothing is exchanged.
    const std::set<int> chosen = std::exchange(ActionGain::msSwapActorId, {});
    if (chosen.size() == 2) out.add(generated::swapPlaces(*chosen.begin(), *chosen.rbegin()));
}

}  // namespace

void GenerateScriptAttack(const PlayedAction& p) {
    healByActing(p);
    const HistoryActor* last = nullptr;
    for (const ActionSingleGain& entry : p.action.targets) {
        const bool first = !last;
        last = entry.actor;
        // The first entry without a unit ends the attack; a skill skips such entries and goes on.
        if (!last) break;
        if (first && !followsOn(p, entry)) windUpAndStrike(p, *entry.actor);
        reactToBlow(p, entry);
    }
    showBarrier(p.out, last);
    GenerateScriptState(p);
    GenerateScriptUseGood(p);
}

void GenerateScriptSkill(const PlayedAction& p) {
    const SkillAttr& skill = *p.action.skill;
    healByActing(p);
    // A counterattack goes straight to the reactions, with no casting and no charge.
    if (!p.action.isCounterAttack) {
        playCasting(p, skill);
        playCharge(p);
    }
    p.out.delay(skill.delay1);
    std::set<const HistoryActor*> shown;
    const HistoryActor* last = nullptr;
    for (ActionSingleGain& entry : p.action.targets) {
        if (entry.blocked || !entry.actor) continue;
        reactToSkill(p, entry, shown);
        last = entry.actor;
    }
    p.out.delay(skill.delay2);
    // Places change after the reactions have played but before any HP do.
    if (skill.seid == SkillKinds::ExchangePlaces) exchangePlaces(p.out);
    showBarrier(p.out, last);
    GenerateScriptState(p);
    GenerateScriptUseGood(p);
}

void GenerateScriptGood(const PlayedAction& p) {
    const int goodsId = p.action.goods->goodId;
    BattleActor::SetGoodImage(goodsId);
    p.out.pose(p.actor, Pose::RaiseItem);
    for (const ActionSingleGain& entry : p.action.targets) {
        // One piece is used up per unit: three entries, one of them extra, cost two pieces.
        if (!entry.actor) continue;
        // The share that comes back to the user is no second item.
        if (!entry.isExtraEntry) {
            WinConditionTool::getInstance()->AddBattleConsumes(goodsId, 1);
            --battleGoods()[goodsId];
        }
        p.out.pose(*entry.actor, Pose::ReceiveItem);
    }
    GenerateScriptState(p);
}
