// What one entry of an action brings about besides HP and MP.
#include "base/Dice.h"
#include "battle/rules/SharedRules.h"
#include "battle/rules/Summons.h"
#include "data/ChessData.h"
#include "model/state/BattleSides.h"
#include "model/state/History.h"
#include "model/unit/MoveList.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"
#include "script/actions/ActionLists.h"
#include "script/actions/ScriptChangeActorState.h"
#include "script/actions/ScriptRunBuffAction.h"
#include "script/commands/ScriptBattleActorRelive.h"
#include "script/story/GeneratedCommands.h"

namespace {

// Adds one entry to the three references of the action. The target is the unit aimed at; the
// entry's taker, who bears the loss, can be another one, and the steps below choose between them
// on purpose.
struct PlayedEntry : PlayedAction {
    ActionSingleGain& entry;
    HistoryActor& target;
};

// --- Buffs and auras

/// The marks of an entry, in the order in which they are applied.
struct MarkGroup {
    enum Way { kSingle, kPaired, kOnActor } way;
    // Thirteen is the length of the longest group. Shorter ones are filled with 0 and the loops
    // read those too, so the mark at 0 has to stay 0.
    int states[13];
};
// The same way returns in several groups because joining them would change the order. A state left
// out of this table is neither applied nor seen by hasMarks.
constexpr MarkGroup kMarkGroups[] = {
    {MarkGroup::kSingle,
     {States::Stunned, States::Asleep, States::Silenced, States::Exposed, States::Confused, States::Rooted,
      States::Burning, States::Poisoned, States::Regenerating}},
    {MarkGroup::kPaired,
     {States::Power, States::Intelligence, States::Defence, States::Explosion, States::Fortune,
      States::Speed}},
    {MarkGroup::kSingle,
     {States::Thorns, States::DefensiveStance, States::Linked, States::Protecting, States::MpGuard,
      States::Overdrive, States::Exhausted, States::Brittle, States::Enduring, States::Charging,
      States::Withered, States::MpBarrier}},
    {MarkGroup::kPaired,
     {States::Untouchable, 1519, 1528, 1529, 1522, 1523, 1524, 1525, 1527, States::Marked, States::Banished,
      States::Insight, States::Bloodlust}},
    {MarkGroup::kSingle, {States::Invisible, States::Petrified, States::Frenzy, States::Provoked}},
    {MarkGroup::kOnActor, {States::Provoking, States::Primed}},
    {MarkGroup::kSingle, {States::Fortified}},
    {MarkGroup::kOnActor, {States::Inscrutable, States::FrostArmour}},
    {MarkGroup::kSingle,
     {States::Frozen, States::Vigilant, States::Purified, States::PowerBlessing, States::IntelligenceBlessing,
      States::Trance, States::Rage, States::Inspired, States::Fortress, States::SoberTrance, States::Bulwark,
      States::Empowered}},
};

void applyMarks(const PlayedEntry& p) {
    for (const auto& [way, states] : kMarkGroups) {
        HistoryActor& unit = way == MarkGroup::kOnActor ? p.actor : p.target;
        for (const int state : states)
            if (const int change = p.entry.marks[state]; change != 0)
                unit.updateActorBuff(state, change, way == MarkGroup::kPaired, &p.action, &p.actor);
    }
}

void giveAura(const PlayedEntry& p, int buffId, int change, int aura, int rangeId) {
    // A unit that already has the buff keeps its aura as it is.
    if (change <= 0 || p.target.buffFlags[buffId]) return;
    p.target.updateActorBuff(buffId, change, false, &p.action, &p.actor);
    // An aura ends with its buff, so there is none without it.
    if (p.target.buffFlags[buffId])
        p.target.rangeEffects.add(aura, true, {rangeId, truncated(buffValue(p.target, buffId)), 100});
}

void giveAuras(const PlayedEntry& p) {
    constexpr int kAround = 2, kWide = 7;  // rows of the range table
    const SkillAttr* const skill = p.action.skill;
    // The trait counts skills from 1: a value of 12 means the skill with index 11. Only the first
    // of the two auras grows wider.
    const bool wide = skill && skill->skillIndex == p.actor.getSpecialInt(Traits::WiderAura) - 1;
    giveAura(p, States::HexAura, p.entry.roundsBuff500, Auras::Hex, wide ? kWide : kAround);
    giveAura(p, States::WardAura, p.entry.roundsBuff501, Auras::Ward, kAround);
}

void slayWoundedBySkill(const PlayedEntry& p) {
    constexpr int kSparingSkill = 97;
    HistoryActor& struck = *p.entry.taker();
    if (!p.action.skill || p.action.skill->skillIndex == kSparingSkill || p.entry.hitRate == 0) return;
    if (struck.isSameCamp(&p.actor) || !isCommonUnit(struck)) return;
    const int percent = p.actor.getSpecialInt(Traits::SkillSlaysWounded);
    const int baseHp = struck.getActorIdAttributeValue("BASE_HP");
    // With 200 base HP and 30 left the unit stands at 15 percent: a trait of 16 slays it, one of
    // 15 doesn't. The HP are those before this action's loss, and they drop to 0 at once, not by a
    // command.
    if (baseHp > 0 && scaled(currentHp(struck), 100, baseHp) < percent)
        struck.setActorIdAttribute("CUR_HP", 0);
}

// The mark's sign begins or ends the aura. The tests for an empty list keep a second entry from
// adding it twice, and the cover count always changes along with it.
void updateGuardAura(const PlayedEntry& p) {
    RangeEffects::List& aura = *p.target.rangeEffects.find(Auras::Guard, true);
    if (p.entry.seid731Mark < 0 && !aura.empty()) {
        aura.clear();
        p.target.coverCount = 0;
    } else if (p.entry.seid731Mark > 0 && aura.empty()) {
        const TraitParams& trait = p.target.getSpecialMap(Traits::GuardAura);
        aura.push_back({trait[1], 20, 100});
        p.target.coverCount = trait[2];
    }
}

/// Of an opponent even without damage.
void stripAllBuffs(const PlayedEntry& p) {
    const bool strikes = p.entry.hpChange < 0 || (p.entry.hpChange == 0 && !p.target.isSameCamp(&p.actor));
    if (!strikes || p.entry.hitRate == 0 || !p.actor.isHadSpecial(Traits::StripsAllBuffs)) return;
    // The loop walks the map while buffs are taken off, so takeOff has to leave their entries in
    // place.
    for (const auto& [buffId, buff] : p.target.buffs)
        if (buff.roundsLeft != 0) p.target.takeOff(buffId);
}

void showBuffChanges(const PlayedEntry& p) {
    // Needs the buff changes of the steps before it. A buff that a later step changes must queue
    // its own effect, as comeBack does.
    p.out.buffEffects(p.target);
    p.out.buffEffects(p.actor);
}

void lingerOnMiss(const PlayedEntry& p) {
    if (p.action.skill && p.entry.hitRate == 0 && p.entry.hpChange == 0 && !p.entry.blocked)
        p.out.states(p.target, ScriptChangeActorState::kNoState);
}

// --- The field and who is on it

void changeInvulnerability(const PlayedEntry& p) {
    // Below zero sets one turn, above zero ends it, and zero leaves it alone.
    if (p.entry.guardChange != 0) p.target.invulnerableTurns = p.entry.guardChange < 0 ? 1 : 0;
}

void changeWeather(const PlayedEntry& p) {
    // Entries number the weather from 0, with a negative number for no change; the history counts
    // from 1, so 0 becomes 1.
    if (p.entry.weatherChange >= 0) history->updateWeather(p.entry.weatherChange + 1);
}

void renewAction(const PlayedEntry& p) {
    if (p.entry.refreshAction) p.target.setActorIdAttribute("ACTION_FINISHED", 0);
}

void takeOverEnemy(const PlayedEntry& p) {
    const auto found =
        std::ranges::find(history->enemyList, p.entry.recruitUnitId - 1, &HistoryActor::actorId);
    if (found == history->enemyList.end()) return;
    // Refers to the unit itself, not to its slot in the list, so it stays valid when the unit
    // changes sides in the next line.
    HistoryActor& unit = **found;
    if (currentHp(unit) <= 0 || !moveToSide(unit, Sides::Own)) return;
    const SkillAttr* const skill = p.action.skill;
    unit.takenOver = 1;
    unit.controlRounds = skill ? skill->seidRound : 1;
    unit.controlBonusPercent = skill ? truncated(skill->getTotalSkillHurt(&p.actor, 3)) : 0;
}

std::unique_ptr<ScriptBattleActorRelive> arrivalOf(int unitId, int x, int y) {
    auto command = std::make_unique<ScriptBattleActorRelive>();
    command->actorId = unitId;
    command->x = x;
    command->y = y;
    return command;
}

void reviveUnit(const PlayedEntry& p) {
    HistoryActor* const unit = p.entry.reviveFlag ? history->FindActor(p.entry.reviveUnitId) : nullptr;
    if (!unit) return;
    // Off the field from now on, until the queued command brings the unit in.
    unit->hidden = 1;
    unit->withdrawn = 1;
    // A negative column means that the entry names no place, and the action's target cell is used.
    const bool placed = p.entry.placeX >= 0;
    p.out.add(arrivalOf(unit->actorId, placed ? p.entry.placeX : p.action.targetX,
                        placed ? p.entry.placeY : p.action.targetY));
}

using TowerMode = ScriptBattleActorRelive::TowerMode;

void summonUnit(const PlayedEntry& p, int unitId, TowerMode mode) {
    auto command = arrivalOf(unitId, p.action.targetX, p.action.targetY);
    command->towerMode = mode;
    command->summoner = &p.actor;
    command->facing = p.actor.direction;
    // The level is asked for by a number that counts from 1, while the index counts from 0.
    command->level = p.action.skill ? p.actor.GetCurSkillLevel(p.action.skill->skillIndex + 1) : 0;
    p.out.add(std::move(command));
}

void summonMachine(const PlayedEntry& p) {
    constexpr int kCombines = 4, kSplits = 5;
    const int effect = p.entry.scriptEffect;
    if (effect == kCombines || effect == kSplits)
        summonUnit(p, kMachines.last, effect == kCombines ? TowerMode::Combine : TowerMode::Split);
    else if (effect >= 1 && effect < kCombines)
        summonUnit(p, kMachines.first + effect - 1, TowerMode::Summon);
}

/// The first of its kind that isn't alive; when all are, any but the last.
void summonOfTerrain(const PlayedEntry& p) {
    const std::optional<TerrainSummon> summon =
        terrainSummon(p.entry.effectSeid, p.action.targetX, p.action.targetY);
    if (!summon) return;
    const auto isAlive = [](int id) {
        return std::ranges::any_of(history->ownList,
                                   [id](auto* unit) { return unit->actorId == id && currentHp(*unit) > 0; });
    };
    // The search may begin in the middle of the range, and the ids before that point aren't tried.
    int id = summon->firstId;
    while (isAlive(id)) ++id;
    const HeroRange& ids = summon->ids;
    // Past the end means that all are alive. With ids 10 to 14 the roll adds 0 to 3, so one of 10
    // to 13 comes.
    summonUnit(p, id <= ids.last ? id : ids.first + Dice::below(ids.last - ids.first), TowerMode::Summon);
}

void moveTarget(const PlayedEntry& p) {
    if (!p.entry.moveFlag || p.entry.moveToX < 0) return;
    MoveList::clearMoveList();
    p.out.add(generated::walk(p.target.actorId, p.entry.moveToX, p.entry.moveToY));
}

// --- Counters and falls

/// The second parameter of the trait is its limit.
void raiseCounter(HistoryActor& unit, int traitType) {
    // Tested before counting, so with a limit of 3 the counter stops at 3.
    if (valueAt(unit.seidCounters, traitType) < unit.getSpecialMap(traitType)[1])
        ++unit.seidCounters[traitType];
}

void raiseCounters(const PlayedEntry& p) {
    if (p.action.fells(p.entry)) raiseCounter(p.actor, Traits::KillStacks);
    const bool reflects = p.target.reflectPercent != 0 && !p.actor.isHadSpecial(Traits::IgnoresReflection);
    // An attacker that dies of reflected damage counts as the target's kill. This runs before
    // settleCast, so HP that a caster pays for its own skill aren't in the sum yet.
    if (reflects && fallsBy(p.actor, p.action.actorHpChange)) raiseCounter(p.target, Traits::KillStacks);
    if (p.action.isPlain()) raiseCounter(p.actor, Traits::DefencePerAttack);
    if (p.action.skill && p.action.skill->heroTimes != 0) ++p.target.skillHits[p.action.skill->skillIndex];
}

void dropSummoned(CommandWriter& out, HeroRange ids) {
    for (int id = ids.first; id <= ids.last; ++id)
        if (const HistoryActor* const unit = history->FindBattleActor(id); unit && unit->hidden == 0)
            out.change(*unit, currentHp(*unit));
}

void dropFollowers(const PlayedEntry& p) {
    if (!p.action.fells(p.entry)) return;
    const HistoryActor& fallen = *p.entry.taker();
    if (leadsMachines(fallen)) dropSummoned(p.out, kMachines);
    if (fallen.actorId == kShapeChanger && fallen.side == Sides::Own) dropSummoned(p.out, kShadows);
}

/// The heal plays after the fatal loss, and is the only one that raises the fallen.
void comeBack(const PlayedEntry& p) {
    HistoryActor& unit = *p.entry.taker();
    const TraitParams& trait = unit.getSpecialMap(Traits::Comeback);
    // The first parameter limits how often the unit may return, the second is the share of HP it
    // returns with.
    if (unit.revive844Count >= trait[0] || !p.action.fells(p.entry)) return;
    ++unit.revive844Count;
    const int healed = shareOf(totalHp(unit), trait[1]);
    unit.updateActorBuff(States::Risen, -1, false);
    // Queued by hand, because the buff effects of this entry have already been written.
    p.out.add(std::make_unique<ScriptRunBuffAction>(&unit, States::Risen));
    p.out.add(ScriptChangeActorState::ofLosses(unit.actorId, -healed, 0));
}

void passTarget(const PlayedEntry& p) {
    if (!p.entry.forcedWalk) return;
    MoveList::clearMoveList();
    p.out.add(generated::walk(p.actor.actorId, p.entry.walkTarget.x, p.entry.walkTarget.y));
    // The loss is already queued at this point. Clearing it here keeps the step for another action
    // and the automatic items from counting the entry.
    p.entry.hpChange = 0;
    p.entry.forcedWalk = false;
    p.entry.walkTarget = {};
}

void announceAnotherAction(const PlayedEntry& p) {
    const TraitParams& trait = p.actor.getSpecialMap(Traits::ActsAgainAfterKills);
    if (p.entry.hpChange == 0 || !countsKillsToActAgain(p.actor) ||
        p.actor.actAgainValue < std::max(trait[0], 1))
        return;
    if (const Seid* const named = qmData->dic_seid.row(trait[1]))
        p.out.add(generated::caption(named->name, false));
    // Reset inside the pass over the entries, so the ones that follow don't announce it again.
    p.actor.actAgainValue = 0;
    p.actor.actAgainMark = 1;
}

// Each entry goes through all of these in this order. Buffs change before their effects are
// queued, and followers fall before their leader may come back.
constexpr void (*kEntryResults[])(const PlayedEntry&) = {
    applyMarks,    giveAuras,       slayWoundedBySkill, updateGuardAura,
    stripAllBuffs, showBuffChanges, lingerOnMiss,       changeInvulnerability,
    changeWeather, renewAction,     takeOverEnemy,      reviveUnit,
    summonMachine, summonOfTerrain, moveTarget,         raiseCounters,
    dropFollowers, comeBack,        passTarget,         announceAnotherAction,
};

}  // namespace

void playEntryResults(const PlayedAction& p, ActionSingleGain& entry) {
    for (const auto result : kEntryResults) result({p, entry, *entry.actor});
}

// Reads the same table that applyMarks follows, so what counts as a mark and what gets applied
// can't drift apart.
bool hasMarks(const ActionSingleGain& entry) {
    return std::ranges::any_of(kMarkGroups, [&entry](const MarkGroup& group) {
        return std::ranges::any_of(group.states, [&entry](int state) { return entry.marks[state] != 0; });
    });
}

// For the acting unit's own change of HP; builders that fall as targets are handled by
// dropFollowers.
void dropMachinesOf(CommandWriter& out, const HistoryActor& builder, int hpChange) {
    if (leadsMachines(builder) && fallsBy(builder, hpChange)) dropSummoned(out, kMachines);
}
