/*
 * Turns calls about units and numbers into command objects and appends them to one list, so the
 * order of calls is the order of play. Nothing here changes a unit's HP or MP; that waits until
 * the commands run. Poses, turns and changes keep the unit's id, while animations and buff effects
 * are given pointers to it.
 */
#include "script/actions/CommandWriter.h"

#include "battle/screen/Pose.h"
#include "model/unit/HistoryActor.h"
#include "script/actions/ScriptChangeActorState.h"
#include "script/actions/ScriptRunBuffAction.h"
#include "script/commands/ScriptDelaySet.h"
#include "script/commands/UnitCommands.h"
#include "script/story/GeneratedCommands.h"

void CommandWriter::pose(const HistoryActor& unit, int pose, const PoseExtras& extras) {
    auto command = std::make_unique<ScriptBattleActorAction>();
    command->actorId = unit.actorId;
    command->pose = pose;
    command->extraFrames = extras.extraFrames;
    command->hpNumber = extras.hp;
    command->mpNumber = extras.mp;
    command->fourthNumber = extras.absorbed;
    command->critical = extras.critical;
    // Without a carrier the command keeps its default.
    if (extras.numberCarrier) command->numberCarrier = extras.numberCarrier->actorId;
    add(std::move(command));
}

void CommandWriter::turn(const HistoryActor& unit, const HistoryActor& toward, int extraFrames) {
    auto command = std::make_unique<ScriptBattleActorTurn>();
    command->actorId = unit.actorId;
    command->faceActorId = toward.actorId;
    command->extraFrames = extraFrames;
    add(std::move(command));
}

void CommandWriter::sound(int number) {
    add(generated::sound(number));
}

void CommandWriter::delay(int frames) {
    if (frames > 0) add(std::make_unique<ScriptDelaySet>(frames));
}

void CommandWriter::animation(ScriptRunAction::Animation animation) {
    add(std::make_unique<ScriptRunAction>(std::move(animation)));
}

void CommandWriter::effectOn(HistoryActor& unit, const std::string& name) {
    // Rows of jobs and skills may lack an effect name, so the callers pass theirs on unchecked.
    if (!name.empty()) animation({.target = &unit, .animationName = name});
}

void CommandWriter::change(const HistoryActor& unit, int hpLoss, int mpLoss, bool showMiss) {
    auto command = ScriptChangeActorState::ofLosses(unit.actorId, hpLoss, mpLoss);
    command->showMiss = showMiss;
    // Keeps late gains from raising a unit that an earlier command has killed. A real revival has
    // to build its command without this method, as comeBack does.
    command->healsOnlyLiving = true;
    add(std::move(command));
}

void CommandWriter::floatingChange(const HistoryActor& unit, int hpLoss, int mpLoss) {
    // The change goes before the pose, so the HP are already new when the numbers appear.
    change(unit, hpLoss, mpLoss);
    pose(unit, Pose::Standing, {.hp = hpLoss, .mp = mpLoss});
}

void CommandWriter::states(const HistoryActor& unit, int stateFlags) {
    add(ScriptChangeActorState::ofStates(unit.actorId, stateFlags));
}

void CommandWriter::buffEffects(HistoryActor& unit) {
    // Picks the buffs by their marks at the time of the call, so updates to buffs have to be made
    // before it.
    for (const auto& [buffId, buff] : unit.buffs)
        if (buff.changeMark != ActorBuff::kUnchanged)
            add(std::make_unique<ScriptRunBuffAction>(&unit, buffId));
}
