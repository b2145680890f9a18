/*
 * Units are taken off the field one at a time: ScriptLeave collects them on its first step, then
 * hands the next one to the subclass's letGo whenever the frames of the last one have run out. The
 * subclasses choose the pose and the side effects, and the result of letGo is the time to wait.
 */
#include "script/commands/LeaveCommands.h"

#include <algorithm>

#include "battle/flow/BattleControler.h"
#include "battle/rules/Summons.h"
#include "battle/screen/BattleActor.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "model/wars/WinConditionTool.h"

void ScriptLeave::initPara(ParamReader& in) {
    selectMode = in.value();
    actorId = in.value();
    area = readRect(in);
    areaSide = in.value();
}

History::Units ScriptLeave::getActorList() const {
    if (selectMode > 0) return unitsInRect(area, areaSide);
    if (HistoryActor* const unit = history->heroes.find(namedHero())) return {unit};
    return {};
}

int ScriptLeave::HandleScript() {
    if (isFirstStep()) {
        waiting_ = getActorList();
        // Reversed so that pop_back takes them in their original order.
        std::ranges::reverse(waiting_);
        waitUntil = 0;
    }
    // One that is gone already takes no time, and mustn't end the command for those after it.
    for (; runCount == waitUntil && !waiting_.empty(); waiting_.pop_back()) {
        // The count restarts for each unit. When letGo answers 0 the loop condition still holds,
        // and the next unit goes in the same step.
        runCount = 0;
        waitUntil = letGo(*waiting_.back());
    }
    return framesLeft();
}

void ScriptBattleActorLeave::initPara(ParamReader& in) {
    ScriptLeave::initPara(in);
    leaveKind = in.value();
}

int ScriptBattleActorLeave::letGo(const HistoryActor& unit) const {
    // A unit with no HP left isn't reported as a retreat.
    if (currentHp(unit) > 0) WinConditionTool::getInstance()->ActorRetreatCondition(unit.actorId);
    const int leaving = selectMode > 0 ? Pose::Sink : leaveKind != 0 ? Pose::Fall : Pose::BlinkOut;
    BattleActor* const figure = BattleControler::getBattleActor(unit.actorId);
    return figure ? figure->setState(leaving, 0) : waitUntil;
}

int ScriptActorDisappear::letGo(const HistoryActor& unit) const {
    BattleActor* const figure = BattleControler::getBattleActor(unit.actorId);
    if (!figure) return 0;
    // The machines sink along with the unit that leads them, but only that unit's own frames are
    // waited for.
    if (leadsMachines(unit))
        for (int id = kMachines.first; id <= kMachines.last; ++id)
            if (BattleActor* const machine = BattleControler::getBattleActor(id))
                machine->setState(Pose::Sink, 0);
    return unit.hidden == 0 ? figure->setState(Pose::Sink, 0) : 0;
}

int ScriptActorDisappear::HandleRScript(RedeScreen*) {
    std::erase(history->storyActors, history->heroes.find(namedHero()));
    return kDone;
}
