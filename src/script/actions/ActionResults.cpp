// The end of every action's list: HP and MP of the targets, what else their entries bring, and the acting
// unit's own part.
#include "battle/rules/SharedRules.h"
#include "battle/screen/Pose.h"
#include "model/state/History.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"
#include "model/wars/WinConditionTool.h"
#include "net/ThinkingAnalyTool.h"
#include "script/actions/ActionLists.h"

namespace {

/// Opponents nearby may grow by a unit's fall.
void feedOnTheFallen(const HistoryActor& fallen) {
    for (HistoryActor* const unit : fallen.getAroundActor2(1, false)) {
        const TraitParams& trait = unit->getSpecialMap(Traits::FeedsOnDeaths);
        // The fourth parameter caps the stacks, and the test comes before the increment, so the
        // count stops exactly there.
        if (valueAt(unit->seidStacks, Traits::FeedsOnDeaths) >= trait[3]) continue;
        const int64_t stacks = ++unit->seidStacks[Traits::FeedsOnDeaths];
        // The bonus is set anew from the count, not added to the old one: at 5 percent per stack,
        // the third death makes it 15 percent of the total HP.
        unit->bonusHp902 = shareOf(totalHp(*unit), stacks * trait[1]);
    }
}

/// A strike at the fallen is no other death. But when it is the last, it tells that the unit has killed.
void countKill(const PlayedAction& p, const ActionSingleGain& entry) {
    const HistoryActor& fallen = *entry.taker();
    // Compares addresses, so a unit struck by several entries is counted once. The entry must
    // therefore be the one inside the action, not a copy.
    if (p.action.fatalEntryOf(fallen) != &entry) return;
    ++p.action.playbackKills;
    if (entry.hitsFallen) return;
    // Counted at once, because announceAnotherAction reads the value after the HP changes of all
    // entries have been queued.
    if (entry.hpChange != 0 && countsKillsToActAgain(p.actor)) ++p.actor.actAgainValue;
    feedOnTheFallen(fallen);
    if (fallen.isHadSpecial(Traits::WarnedStrike)) history->unitPositions.clear();
}

/// The change of MP goes to each in full.
void shareLoss(CommandWriter& out, const ActionSingleGain& entry, bool missed) {
    std::vector<HistoryActor*> sharers = linkedUnitsOf(*entry.actor);
    // The struck unit goes first. Each sharer then takes the full value of takersHpChange, so
    // nothing is divided here.
    sharers.insert(sharers.begin(), entry.actor);
    const int loss = -entry.takersHpChange();
    for (const HistoryActor* const unit : sharers) {
        out.change(*unit, loss, -entry.mpChange, missed);
        out.pose(*unit, Pose::Standing, {.hp = loss});
    }
}

void changeHpAndMp(const PlayedAction& p, const ActionSingleGain& entry) {
    HistoryActor& target = *entry.actor;
    // Only skills report a miss this way. The command is then sent even with zeros, as it carries
    // the sign of the miss.
    const bool missed = p.action.skill && entry.hitRate == 0;
    // A target already at 0 HP shares nothing; its loss takes the ordinary way below.
    if (entry.hpChange < 0 && currentHp(target) >= 1 && entry.sharesLosses())
        shareLoss(p.out, entry, missed);
    else if (entry.hpChange != 0 || entry.mpChange != 0 || missed)
        p.out.change(*entry.taker(), -entry.hpChange, -entry.mpChange, missed);
    // Reaching the total is enough: 180 of 200 HP and a gain of 20 set the mark, and so does a
    // unit that was full and lost nothing.
    if (boundedSum(currentHp(target), entry.hpChange) >= totalHp(target)) target.fullHpMark = true;
}

void reportBlow(HistoryActor& actor, const ActionSingleGain& entry) {
    if (actor.side != Sides::Own || entry.actor->side != Sides::Enemy || entry.hpChange >= 0) return;
    ThinkingAnalyTool* const statistics = ThinkingAnalyTool::getInstance();
    // The statistics count heroes from 1, the units from 0.
    const int heroId = actor.actorId + 1;
    statistics->addHeroHarm(heroId, -entry.hpChange);
    statistics->addHeroAttack(heroId, actor.getRealAbility(Ability::Power, false, -1, -1, true));
    statistics->addHeroSpirit(heroId, actor.getRealAbility(Ability::Intelligence, false, -1, -1, true));
}

// --- What a skill means for its caster

bool givesMpBack(const SkillAttr& skill) {
    constexpr std::pair<int, int> kOfStance[] = {
        {129, SkillKinds::SummonByTerrain}, {130, SkillKinds::PackStrike}, {135, SkillKinds::HeavyDrag}};
    return skill.seid == SkillKinds::ChangeStance ||
           std::ranges::count(kOfStance, std::pair(skill.skillIndex, skill.seid)) > 0;
}

// Changes the caster's part of the action, so it has to run before GenerateScriptState turns that
// part into a command.
void settleCast(const PlayedAction& p, const SkillAttr& skill) {
    ActionGain& action = p.action;
    if (skill.seid == SkillKinds::Endure || (skill.times != 0 && skill.seid != SkillKinds::RandomTarget))
        ++p.actor.skillUses[skill.skillIndex];
    if (skill.seid == SkillKinds::BorrowMp || skill.seid == SkillKinds::Explode)
        action.actorHpChange = boundedSum(action.actorHpChange, -currentHp(p.actor));
    if (skill.seid == SkillKinds::PackStrike && p.actor.side == Sides::Own)
        for (HistoryActor* const unit : history->ownList)
            if (isPackMember(*unit)) unit->hidden = 1;
    if (givesMpBack(skill))
        action.actorMpChange = std::min(boundedSum(action.actorMpChange, skill.propPer), totalMp(p.actor));
}

}  // namespace

bool countsKillsToActAgain(const HistoryActor& unit) {
    return unit.isHadSpecial(Traits::ActsAgainAfterKills) && unit.firstActionUsed == 0 &&
           history->actionSide != Sides::Enemy;
}

void GenerateScriptState(const PlayedAction& p) {
    std::vector<ActionSingleGain>& entries = p.action.targets;
    if (p.actor.barrierChanged != 0) p.out.change(p.actor, 0);
    // All units leave their reaction poses before the first change is queued.
    for (const ActionSingleGain& entry : entries)
        if (entry.actor) p.out.pose(*entry.actor, Pose::Standing);
    p.out.pose(p.actor, Pose::Standing);

    // Two passes: kills and HP of all entries come first, so that revivals, summons and the count
    // for another action in the second pass find them settled.
    for (const ActionSingleGain& entry : entries) {
        if (!entry.actor) continue;
        countKill(p, entry);
        changeHpAndMp(p, entry);
        reportBlow(p.actor, entry);
    }
    for (ActionSingleGain& entry : entries)
        if (entry.actor) playEntryResults(p, entry);

    if (p.action.skill) settleCast(p, *p.action.skill);
    // Follows settleCast, which may have made the action fatal for its own caster.
    dropMachinesOf(p.out, p.actor, p.action.actorHpChange);
    if (p.action.actorHpChange != 0 || p.action.actorMpChange != 0)
        p.out.change(p.actor, -p.action.actorHpChange, -p.action.actorMpChange);
    // Comes last, when the kills and the caster's changes in the action are final.
    WinConditionTool::getInstance()->BattleSetCondition(&p.action, &p.actor);
}
