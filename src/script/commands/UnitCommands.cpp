/*
 * Shows, leads, turns, poses and re-trains units that are looked up in history or, for poses,
 * among the figures of the battle screen. Showing and posing translate the script's id through
 * resolveUnit first. Turning and posing are spread over several steps: runCount is compared with
 * delay to find the step that acts, and waitUntil sets how long the command lasts. Giving orders
 * and changing a job finish in a single call. A unit that can't be found is passed over, and the
 * script goes on.
 */
#include "script/commands/UnitCommands.h"

#include <algorithm>

#include "app/Sound.h"
#include "battle/flow/BattleControler.h"
#include "battle/flow/LateUnits.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/MapView.h"
#include "data/ChessData.h"
#include "model/state/BattleSides.h"
#include "model/state/History.h"
#include "script/ScriptUnits.h"
#include "script/ScriptValues.h"

/// Scene files count some waits in fives.
static int readFrames(ParamReader& in) {
    // A 3 in the file becomes 15 frames.
    return in.value() * 5;
}

void ScriptSetActorVisible::initPara(ParamReader& in) {
    selectMode = in.value();
    actorId = in.value();
    ownListIndex = in.low();
}

int ScriptSetActorVisible::HandleScript() {
    return actThenWait(4, [this] {
        // A selectMode above 0 takes the unit by its index in the own list, otherwise by its id.
        // The sound below plays even when neither finds a unit.
        if (HistoryActor* const unit =
                selectMode > 0 ? ownUnitAt(ownListIndex) : history->heroes.find(resolveUnit(actorId))) {
            bringOntoField(*unit);
            unit->InitAbilityForRevive();
        }
        playSound(15);
    });
}

void ScriptChangeActorAI::initPara(ParamReader& in) {
    selectMode = in.value();
    actorId = in.value();
    area = readRect(in);
    areaSide = in.value();
    aiMode = in.value();
    aiTargetId = in.value();
    aiPointX = in.cell();
    aiPointY = in.cell();
}

// Overwrites all four orders together, so a target or point left from the earlier mode doesn't
// survive.
void ScriptChangeActorAI::lead(HistoryActor& unit) const {
    unit.aiMode = aiMode;
    unit.followUnitId = aiTargetId;
    unit.aiPointX = aiPointX;
    unit.aiPointY = aiPointY;
}

/// Unlike the other rectangles this one goes by the lists, and tells enemies from their assistants.
static History::Units unitsToLead(int areaSide) {
    // The order of these names is the file's numbering, 0 for own up to 6 for all, so they can't
    // be rearranged.
    enum { kOwn, kFriends, kEnemies, kAssistants, kAllies, kEnemyList, kAll };
    if (areaSide == kOwn || areaSide == kFriends) return unitsOfSide(areaSide);
    if (areaSide == kAllies) return unitsOfGroup(UnitGroups::Allies);
    if (areaSide == kAll) return unitsOfSide(kAllSides);
    // Works on a copy, so the pruning below leaves history's enemy list whole. A side number that
    // matches no name, such as 9, removes every unit and gives an empty list.
    History::Units units = history->enemyList;
    std::erase_if(units, [areaSide](const HistoryActor* unit) {
        return areaSide != kEnemyList && areaSide != (unit->assist != 0 ? kAssistants : kEnemies);
    });
    return units;
}

int ScriptChangeActorAI::HandleScript() {
    // An areaSide of −1 falls back to the single unit even when selectMode asks for an area.
    if (selectMode >= 1 && areaSide != -1) {
        for (HistoryActor* const unit : unitsToLead(areaSide))
            if (unit->inArea(area.x1, area.y1, area.x2, area.y2)) lead(*unit);
    } else if (HistoryActor* const unit = history->heroes.find(actorId)) {
        lead(*unit);
    }
    return kDone;
}

void ScriptBattleActorTurn::initPara(ParamReader& in) {
    actorId = in.value();
    faceActorId = in.value();
    direction = in.value();
    delay = readFrames(in.skip(4));
    extraFrames = readFrames(in);
}

int ScriptBattleActorTurn::HandleScript() {
    // File values 2 and 4 give a delay of 10 and 20 extra frames: the unit turns at runCount 10
    // and waitUntil is 30.
    if (isFirstStep()) waitUntil = delay + extraFrames;
    HistoryActor* const unit = history->heroes.find(actorId);
    if (unit && runCount == delay) {
        // An existing other unit takes precedence over direction, which then isn't used. A unit
        // told to face itself keeps its direction, as there is no way to turn toward its own cell.
        if (const HistoryActor* const other = history->heroes.find(faceActorId)) {
            if (other != unit)
                unit->direction = static_cast<int16_t>(unit->getActionDirect(other->cell_x, other->cell_y));
        } else if (direction >= 0 && direction <= 3) {
            unit->direction = static_cast<int16_t>(direction);
        }
        // Without extra frames the turn happens quietly, with neither centering nor sound.
        if (extraFrames != 0) {
            CenterActor(unit);
            playSound(6);
        }
    }
    return framesLeft();
}

void ScriptBattleActorAction::initPara(ParamReader& in) {
    actorId = in.value();
    pose = in.value();
    delay = readFrames(in);
    extraFrames = readFrames(in);
}

void ScriptBattleActorAction::strikePose() {
    // The Selected id means the current actor while there is one; otherwise the id goes through
    // resolveUnit like the rest.
    const bool selected = actorId == UnitGroups::Selected && history->curActor;
    BattleActor* const figure =
        BattleControler::getBattleActor(selected ? history->curActor->actorId : resolveUnit(actorId));
    // Returning here leaves waitUntil as HandleScript set it, and the numbers are not shown
    // either.
    if (!figure || figure->actor->withdrawn != 0 || figure->actor->hidden != 0) return;
    // setState gives the length of the pose, so the full wait is known only once the pose has
    // begun. A delay of 10, a pose of 24 and 5 extra frames make 39.
    waitUntil = delay + figure->setState(pose, 0) + extraFrames;

    BattleActor* const carrier = BattleControler::getBattleActor(numberCarrier);
    BattleActor& shown = carrier ? *carrier : *figure;
    // A zero leaves the figure's present number alone, whereas the critical mark below is
    // overwritten each time.
    if (hpNumber != 0) shown.gain_hp = hpNumber;
    if (mpNumber != 0) shown.gain_mp = mpNumber;
    if (thirdNumber != 0) shown.gain_lead = thirdNumber;
    if (fourthNumber != 0) shown.gain_extra = fourthNumber;
    shown.gain_critical = critical;
}

int ScriptBattleActorAction::HandleScript() {
    if (isFirstStep() && delay != 0) waitUntil = delay + 1;
    if (runCount == delay) {
        strikePose();
        // With no delay and no figure to pose, waitUntil would still be 0; this gives the command
        // one frame.
        if (waitUntil == 0) waitUntil = 1;
    }
    return framesLeft();
}

void ScriptChangeActorOccu::initPara(ParamReader& in) {
    actorId = in.value();
    jobId = in.value();
}

int ScriptChangeActorOccu::HandleScript() {
    HistoryActor* const unit = history->heroes.find(actorId);
    // Checks the job row before anything is written, so an unknown job leaves the unit unchanged.
    if (!unit || !qmData->dic_job.row(jobId)) return kDone;
    // A unit whose job is fixed changes its looks all the same.
    const int oldJob = unit->getActorIdAttributeValue("ACTOR_JOBID");
    unit->setActorIdAttribute("ACTOR_JOBID", jobId);
    unit->takeJobPicture();
    // Puts the old job back only after the picture was taken from the new one. The initial job
    // below is then worked out from the job the unit really keeps.
    if (unit->jobLock != 0) unit->setActorIdAttribute("ACTOR_JOBID", oldJob);
    unit->initialJobId = static_cast<int16_t>(unit->GetActorInitialJob());
    if (history->scriptVars[ScriptValues::JobRecomputes] != 0) unit->dropWrittenAbilities(false);
    unit->UpdataGoodEffect();
    history->LoadBattleActorImage(actorId);
    return kDone;
}
