// Who is pushed, pulled or runs on after a blow.
#include <algorithm>

#include "battle/flow/BattleControler.h"
#include "battle/flow/Pushes.h"
#include "battle/flow/Terms.h"
#include "battle/rules/Aims.h"
#include "battle/rules/AttackKinds.h"
#include "battle/screen/MapView.h"
#include "model/unit/MoveList.h"
#include "model/unit/Traits.h"

// The request is taken out at once, so every early return leaves the entry disarmed.
void FollowUps::assault() {
    AssaultRequest request = std::exchange(ai().assaultRequest, {});
    const HistoryActor* const attacker = history->FindBattleActor(request.attackerId);
    HistoryActor* const target = history->FindBattleActor(request.targetId);
    if (!attacker || !target || !firstTarget()) return;
    // The target turns toward the attacker even when there is no cell to move to.
    const auto push = [&](std::optional<DPoint> cell) {
        turnToward(*target, standingCell(*attacker));
        moveIfFree(*target, cell);
    };
    const std::vector<ActionSingleGain>& entries = ai().mostGain->targets;
    if (request.kind == AssaultRequest::kPending) {
        // The cell is worked out anew for each entry that hit and carries the flag, so a second
        // push starts from where the first one left the target.
        for (const ActionSingleGain& entry : entries)
            if (entry.hitRate != 0 && entry.assaultFlag == 1) push(fallBackCell(*target, *attacker));
    } else if (request.kind == AssaultRequest::kByTrait && entries.front().hitRate != 0) {
        // needAssault() gets the local copy of the request; what it writes there cannot arm this
        // entry again.
        push(needAssault(*attacker, *target, request));
    }
}

/// It gives way, and the target follows into its cell.
void FollowUps::stepBack() {
    HistoryActor &unit = *ai().actor, *const target = firstTarget();
    // Remembered before the unit moves, since this is the cell the target takes. If the unit
    // cannot give way, the target stays where it is.
    const DPoint left = standingCell(unit);
    // Only a state of 1 moves anybody. The exchange stands first in the condition, so other values
    // are cleared as well.
    if (std::exchange(ai().stepBackState, 0) == 1 && target &&
        moveIfFree(unit, ActorAssault(*target, unit, 1, false)))
        putOnCell(*target, left);
}

void FollowUps::pushBack() {
    const int cells = std::exchange(ai().assaultCount, 0);
    if (HistoryActor* const target = firstTarget())
        moveIfFree(*target, ActorAssault(*ai().actor, *target, cells, true));
}

void FollowUps::leap() {
    // The cell asked for is the one the target would fall back to, yet it is the actor who moves
    // there.
    if (const HistoryActor* const target = firstTarget())
        moveIfFree(*ai().actor, fallBackCell(*target, *ai().actor));
    ai().firstAssault2 = 0;
}

void FollowUps::takeCell() {
    if (HistoryActor* const target = firstTarget()) {
        // A fallen target is hidden before its cell is asked for. A living one is left in place.
        if (!isAlive(target)) target->hidden = 1;
        moveIfFree(*ai().actor, standingCell(*target));
    }
    ai().instantKill = 0;
}

/// The target gives up its cell, and the unit takes it.
void FollowUps::takePlace() {
    // The counterpart of stepBack(): here the target moves first and the unit follows only if that
    // worked. After a skill the target goes to its fall-back cell, after a plain blow it is pushed
    // by one.
    HistoryActor &unit = *ai().actor, *const target = firstTarget();
    ai().firstAssault3 = 0;
    if (!target) return;
    const DPoint taken = standingCell(*target);
    if (moveIfFree(*target,
                   playedSkill() ? fallBackCell(*target, unit) : ActorAssault(*target, unit, 1, false)))
        putOnCell(unit, taken);
}

void FollowUps::pull() {
    const HistoryActor& unit = *ai().actor;
    ai().firstDrag = 0;
    HistoryActor* const target = firstTarget();
    if (!target) return;
    // The target ends next to the unit in the direction in which it stands. With the unit at (5,
    // 5), the target at (8, 5) and a step of (1, 0) that is (6, 5). A step along x goes first, and
    // the other coordinate stays the target's own.
    const DPoint step = stepToward(standingCell(unit), standingCell(*target));
    moveIfFree(*target, step.x != 0 ? DPoint{unit.cell_x + step.x, target->cell_y}
                                    : DPoint{target->cell_x, unit.cell_y + step.y});
}

/// It strikes and passes one opponent after the other, and then returns to where it stood.
void FollowUps::breakThrough() {
    // Runs over several calls, steered by crossStep: 0 picks and strikes an opponent, a positive
    // value passes the one with that id less one, and -1 goes back. The map's keys are the
    // opponents dealt with; its values are the id of the crossing unit.
    constexpr int kReturns = -1;
    BattleAI& rolls = ai();
    std::map<int, int>& crossed = rolls.crossedUnits;
    // Reset at once. After a pass, or one that failed, the step is 0 with opponents still noted,
    // so the next call looks for another.
    const int step = std::exchange(rolls.crossStep, 0);
    HistoryActor* const unit = crossed.empty() ? nullptr : history->FindBattleActor(crossed.begin()->second);
    if (!unit) return crossed.clear();

    if (step == kReturns) {
        moveIfFree(*unit, DPoint{controler.lastX, controler.lastY});
        unit->direction = static_cast<int16_t>(controler.lastDirection);
        unit->inFollowUpAttack = false;
        crossed.clear();
    } else if (step > 0) {
        crossed[step - 1] = unit->actorId;
        // Only the first pass finds a single opponent in the map, so the starting place is not
        // overwritten by later ones. It has to be saved before the move below.
        if (crossed.size() == 1) controler.rememberPlaceOf(*unit);
        const HistoryActor* const opponent = history->FindBattleActor(step - 1);
        if (!opponent || !moveIfFree(*unit, cellBehind(*opponent, *unit))) return;
        unit->inFollowUpAttack = true;
        // A unit that has broken through gives up breakFormation(), which stands further down in
        // the table.
        rolls.record795.reset();
    } else {
        // Set in advance, so every way out that finds nobody to pass leads to the return in the
        // next call.
        rolls.crossStep = kReturns;
        // The limit counts opponents already noted: with a trait value of 3 and three in the map
        // the unit turns back.
        if (std::ssize(crossed) >= unit->getSpecialInt(Traits::Breakthrough) || !isAlive(unit)) return;
        History::Units opponents = livingOpponentsInReach(*unit);
        std::erase_if(opponents, [&](const HistoryActor* other) { return crossed.contains(other->actorId); });
        const auto passable = std::ranges::find_if(
            opponents, [&](const HistoryActor* other) { return cellBehind(*other, *unit).has_value(); });
        if (passable != opponents.end()) {
            // The id plus one keeps opponent 0 apart from the step that means choosing: opponent
            // 12 gives 13.
            rolls.crossStep = (*passable)->actorId + 1;
            // No counter here, as the pass still has to follow. The closing strike below, when
            // nobody can be passed, keeps whatever counter it allows.
            strike(*unit, **passable, AttackKinds::Plain).canCounter = false;
        } else if (!opponents.empty()) {
            strike(*unit, *opponents.back(), AttackKinds::Plain);
        }
    }
}

/// The computer rides it on to one new target after the other, also for the player.
void FollowUps::breakFormation() {
    BattleAI& rolls = ai();
    FormationBreak& ride = *rolls.record795;
    HistoryActor* const unit = history->FindBattleActor(ride.unitId);
    // A limit of 0 means no limit. A missing unit also yields 0, but the check for life stops it.
    const int limit = unit ? unit->getSpecialMap(Traits::FormationBreak)[1] : 0;
    if (isAlive(unit) && !ride.stopped && (limit == 0 || ride.strikes < limit)) {
        unit->inFollowUpAttack = true;
        // Saved on the first leg only. A later leg would save the 1 set just below, and the
        // player's own setting would be lost.
        if (!autoRunBeforeRide_) autoRunBeforeRide_ = BattleControler::auto_run;
        BattleControler::auto_run = 1;
        history->curActor = unit;
        ride.struckIds.insert(ride.firstTargetId);
        // The move list comes first, because moveIndex names a path in it.
        rolls.GenerateMoveList(unit);
        rolls.GeneratePoZhenAttackMostGain(ride.struckIds);
        if (const HistoryActor* const target = firstTarget();
            target && rolls.mostGain->moveIndex != ActionGain::kNone) {
            const int path = rolls.mostGain->moveIndex;
            ride.struckIds.insert(target->actorId);
            // With this trait value the ride ends at the first target that survives: 30 health and
            // a change of -29 leave 1 and stop it, -30 leaves 0 and lets it go on. It is judged
            // before the gain becomes real, and this strike still takes place.
            ride.stopped = unit->getSpecialInt(Traits::FormationBreak) == 1 &&
                           int64_t{currentHp(*target)} + rolls.mostGain->targets.front().hpChange >= 1;
            ++ride.strikes;
            rolls.GenerateRealGain();
            CheckPosActor(unit);
            // The ride's record stays, so the next call tries another leg. The clearing below is
            // for a ride that is over or finds no new target.
            return controler.startWalk(path, ControlerState::FollowUpDelay);
        }
    }
    if (unit) unit->inFollowUpAttack = false;
    rolls.record795.reset();
    endRide();
}

void FollowUps::endRide() {
    // Taking the saved value also empties it, so a second call, or one without a ride, leaves
    // auto_run as it is.
    BattleControler::auto_run = std::exchange(autoRunBeforeRide_, {}).value_or(BattleControler::auto_run);
}

/// As far from the attacker as it gets; of equal cells the last.
void FollowUps::flee() {
    BattleAI& rolls = ai();
    HistoryActor* const unit = rolls.seid851Target;
    const HistoryActor* const attacker = rolls.seid851Actor;
    if (std::exchange(rolls.seid851Flag, 0) != 1 || !isAlive(unit) || !attacker) return;

    // The larger of the two offsets counts: from (5, 5) the cell (8, 6) is 3 away.
    const auto distance = [attacker](DPoint cell) {
        return std::max(std::abs(cell.x - attacker->cell_x), std::abs(cell.y - attacker->cell_y));
    };
    // Starting from its own cell, the unit never runs to a place nearer the attacker than where it
    // stands.
    DPoint refuge = standingCell(*unit);
    rolls.GenerateMoveList(unit);
    for (int index = 0; const MovePath* const path = MoveList::movePath(index); ++index)
        if (isFreeCell(path->end()) && distance(path->end()) >= distance(refuge)) {
            // Cell and path index must change together, since the walk target and the chosen path
            // describe the same flight.
            refuge = path->end();
            MoveList::move_index = index;
        }
    // A new action: the one who flees must not get the attacker's drain, cost or item.
    const int kills = rolls.mostGain ? rolls.mostGain->playbackKills : 0;
    rolls.mostGain = ActionGain{.targets = {{.actor = unit, .forcedWalk = true, .walkTarget = refuge}},
                                .isCounterAttack = true,
                                .playbackKills = kills};
    play();
}
