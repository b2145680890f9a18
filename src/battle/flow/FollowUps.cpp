/*
 * Decides what happens after an action has played. next() goes down a fixed table of conditions
 * and handlers, runs the first handler whose condition holds and returns, so one call starts at
 * most one follow-up. The conditions read marks kept in the BattleAI, and a handler has to clear
 * or count down its own mark, or its entry would take the following calls too. Most handlers
 * resolve a new action into mostGain through strike() or cast(), and play() turns that into a
 * script list. When no entry is armed, endAction() drops leftover marks, gives auto_run back and
 * lets the controller finish.
 */
#include "battle/flow/FollowUps.h"

#include "battle/flow/BattleControler.h"
#include "battle/flow/Terms.h"
#include "model/unit/MoveList.h"

// Nested in the class so that the table can name its private handlers. isArmed also gets the
// FollowUps because the strike-back entry has to ask canSkillBack(); the other conditions need
// only the BattleAI.
struct FollowUps::Entry {
    bool (*isArmed)(FollowUps&, const BattleAI&);
    void (FollowUps::*run)();
};

namespace {

// Takes the field as a member pointer, so one template serves marks of different types.
template <auto trigger>
bool whenSet(FollowUps&, const BattleAI& ai) {
    // A container is armed while it holds something. Whatever lacks empty() is converted to bool,
    // so a std::optional is armed when it has a value and a number when it is not 0, negative ones
    // included.
    if constexpr (requires { (ai.*trigger).empty(); })
        return !(ai.*trigger).empty();
    else
        return static_cast<bool>(ai.*trigger);
}

bool whenStrikingAgain(FollowUps&, const BattleAI& ai) {
    return ai.attackTwice || ai.value428;
}
// At rest the streak is 0 and its target -1; either one being different arms the reset, so both
// must be back before the entry falls silent.
bool whenInStreak(FollowUps&, const BattleAI& ai) {
    return ai.actor && (ai.actor->sameTargetStreak != 0 || ai.actor->streakTargetId != -1);
}
bool whenAssaulting(FollowUps&, const BattleAI& ai) {
    return ai.assaultRequest.kind != 0;
}
bool whenCountered(FollowUps&, const BattleAI& ai) {
    return ai.mostGain && ai.mostGain->canCounter;
}
// A step of 0 still arms the entry while opponents are noted as crossed: that is the call in which
// breakThrough() looks for the next one.
bool whenCrossing(FollowUps&, const BattleAI& ai) {
    return ai.crossStep != 0 || !ai.crossedUnits.empty();
}

}  // namespace

// The order is part of the rules.
const FollowUps::Entry FollowUps::kEntries[] = {
    {whenSet<&BattleAI::repeatStrike>, &FollowUps::repeatStrike},
    {whenSet<&BattleAI::seid796TargetId>, &FollowUps::BounceAttack},
    {[](FollowUps& self, const BattleAI&) { return self.canSkillBack(); }, &FollowUps::processSkillBack},
    {whenStrikingAgain, &FollowUps::extraStrike},
    {whenInStreak, &FollowUps::resetStreak},
    {whenAssaulting, &FollowUps::assault},
    {whenSet<&BattleAI::stepBackState>, &FollowUps::stepBack},
    {whenSet<&BattleAI::assaultCount>, &FollowUps::pushBack},
    {whenSet<&BattleAI::firstAssault2>, &FollowUps::leap},
    {whenSet<&BattleAI::instantKill>, &FollowUps::takeCell},
    {whenSet<&BattleAI::firstAssault3>, &FollowUps::takePlace},
    {whenSet<&BattleAI::firstDrag>, &FollowUps::pull},
    {whenSet<&BattleAI::proc784>, &FollowUps::secondCast},
    {whenSet<&BattleAI::proc815>, &FollowUps::repeatedCast},
    {whenSet<&BattleAI::randomTargetSkill>, &FollowUps::randomTargetCast},
    {whenSet<&BattleAI::surroundCount>, &FollowUps::surround},
    {whenSet<&BattleAI::killFollowUp>, &FollowUps::execute},
    {whenSet<&BattleAI::seid745Marks>, &FollowUps::deathCast},
    {whenSet<&BattleAI::seid838Marks>, &FollowUps::revenge},
    {whenSet<&BattleAI::kind158Value>, &FollowUps::zoneStrike},
    {whenSet<&BattleAI::value892>, &FollowUps::chainStrike},
    {whenSet<&BattleAI::effectSeventeen>, &FollowUps::bouncingCast},
    {whenCountered, &FollowUps::counterAttack},
    {whenSet<&BattleAI::counterAgain>, &FollowUps::secondCounter},
    {whenSet<&BattleAI::counterSeid848>, &FollowUps::extraCounter},
    {whenSet<&BattleAI::extraAttack>, &FollowUps::riposte},
    {whenSet<&BattleAI::chainSkill>, &FollowUps::chainCast},
    {whenSet<&BattleAI::seid785Request>, &FollowUps::sideSweep},
    {whenSet<&BattleAI::sweepHit>, &FollowUps::sweep},
    {whenSet<&BattleAI::seid108Pending>, &FollowUps::attackAfterKill},
    {whenCrossing, &FollowUps::breakThrough},
    {whenSet<&BattleAI::record795>, &FollowUps::breakFormation},
    {whenSet<&BattleAI::energyFullSkill>, &FollowUps::energyCast},
    {whenSet<&BattleAI::guardStrikeCount>, &FollowUps::guardStrike},
    {whenSet<&BattleAI::supportCastCount>, &FollowUps::supportCast},
    {whenSet<&BattleAI::markedTargetId>, &FollowUps::markedSweep},
    {whenSet<&BattleAI::recruitTargetId>, &FollowUps::dispatchMove},
    {whenSet<&BattleAI::actAgainCount>, &FollowUps::actAgain},
    {whenSet<&BattleAI::seid851Flag>, &FollowUps::flee},
};

// Without a current unit or an acting one the table is not asked, so handlers may dereference
// both. A handler may also play nothing and only clear its mark; a later call then gets further
// down the table.
void FollowUps::next() {
    if (history->curActor && ai().actor)
        for (const Entry& entry : kEntries)
            if (entry.isArmed(*this, ai())) return (this->*entry.run)();
    endAction();
}

// Stops as soon as a script list is waiting, so the blows play one by one. Both loops end:
// deathCast() ticks off one mark or clears them all, and revenge() erases one. Revenge starts only
// when no death cast is left.
void FollowUps::playLastBlows() {
    while (!controler.scripts.curList && !ai().seid745Marks.empty()) deathCast();
    while (!controler.scripts.curList && !ai().seid838Marks.empty()) revenge();
}

// --- Terms

BattleAI& FollowUps::ai() const {
    return controler.ai;
}

HistoryActor* FollowUps::firstTarget() const {
    return ai().mostGain ? ai().mostGain->firstUnit() : nullptr;
}

SkillAttr* FollowUps::playedSkill() const {
    return ai().mostGain ? ai().mostGain->skill : nullptr;
}

// The reference points into mostGain and holds only until the next action replaces it.
ActionGain& FollowUps::strike(HistoryActor& unit, const HistoryActor& target, int kind, Playback playback) {
    ai().GenerateGain_AttackType(&unit, target.cell_x, target.cell_y, kind);
    return play(playback);
}

ActionGain& FollowUps::cast(SkillAttr& skill, HistoryActor& caster, DPoint cell, int kind,
                            Playback playback) {
    ai().GenerateGain_SkillType(&skill, &caster, cell.x, cell.y, kind);
    return play(playback);
}

ActionGain& FollowUps::play(Playback playback) {
    // If nothing was resolved, an empty action is put in place. Callers therefore get a valid
    // reference and recognise a failed blow by its empty targets.
    ActionGain& action = ai().mostGain ? *ai().mostGain : ai().mostGain.emplace();
    if (playback != Playback::Whole) {
        action.followUpMark = true;
        action.isCounterAttack = playback == Playback::WithoutOpening;
    }
    // The script list is built from the BattleAI, so the marks above have to be set before this
    // call.
    controler.scripts.GenerateScriptListFromAI(ai(), true);
    return action;
}

// --- The end

/// The player moves the unit that the skill controls; the computer makes no use of that.
void FollowUps::dispatchMove() {
    // The mark holds the id plus one, with 0 for none: unit 7 is stored as 8. It is cleared before
    // the checks, so an early return disarms the entry as well.
    HistoryActor* const unit = history->FindBattleActor(std::exchange(ai().recruitTargetId, 0) - 1);
    if (!isAlive(unit) || BattleControler::auto_run) return;
    // The ending comes first, so that the state and the current unit set below are what remains.
    endAction();
    controler.state = ControlerState::DispatchDestination;
    history->curActor = unit;
    ai().GenerateDispatchMoveList(unit);
}

void FollowUps::actAgain() {
    HistoryActor& unit = *history->curActor;
    // The count before this call. A count of 3 lets the player choose a target at 3 and at 2; at 1
    // it drops to 0 and the unit is finished here if no action was resolved.
    const int left = ai().actAgainCount--;
    if (BattleControler::auto_run || !isAlive(&unit)) {
        ai().actAgainCount = 0;
    } else if (left >= 2) {
        controler.selectedSkill = nullptr;
        controler.selectedGoods = nullptr;
        controler.state = ControlerState::ChooseTarget;
        ai().actor = &unit;
        controler.listAttacks();
    } else if (!ai().mostGain) {
        unit.setActorIdAttribute("ACTION_FINISHED", 1);
        controler.clearChoice();
        controler.checkEvents();
    }
}

void FollowUps::endAction() {
    // What was never answered must not reach into the next unit's action.
    ai().targetType308 = ai().followUpLock = 0;
    // The player's auto_run has to be back before the controller ends the action. Without a ride
    // this changes nothing.
    endRide();
    controler.endAction();
}
