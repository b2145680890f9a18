// Appends commands to a generated list.
#pragma once
#include <string>

#include "script/Script.h"
#include "script/actions/ScriptRunAction.h"

class HistoryActor;

/// What goes with a pose. The numbers float over the unit; they are losses.
struct PoseExtras {
    int extraFrames = 0;
    int hp = 0, mp = 0;
    int absorbed = 0;  // by a barrier
    bool critical = false;
    const HistoryActor* numberCarrier = nullptr;  // shows the numbers instead
};

class CommandWriter {
public:
    explicit CommandWriter(ScriptList& list) : list_(list) {}

    void add(std::unique_ptr<Script> command) { list_.push_back(std::move(command)); }
    void pose(const HistoryActor& unit, int pose, const PoseExtras& extras = {});
    /// With extra frames the view centres on the unit.
    void turn(const HistoryActor& unit, const HistoryActor& toward, int extraFrames = 0);
    void sound(int number);
    /// Nothing without frames.
    void delay(int frames);
    void animation(ScriptRunAction::Animation animation);
    /// An animation by name over a unit; nothing without a name.
    void effectOn(HistoryActor& unit, const std::string& name);

    /// A gain is a negative loss. The dead gain no HP.
    void change(const HistoryActor& unit, int hpLoss, int mpLoss = 0, bool showMiss = false);
    /// The same, and the numbers float over the unit.
    void floatingChange(const HistoryActor& unit, int hpLoss, int mpLoss = 0);
    /// By the bits of ScriptChangeActorState.
    void states(const HistoryActor& unit, int stateFlags);
    /// Plays every buff of the unit that has begun or ended unseen.
    void buffEffects(HistoryActor& unit);

private:
    ScriptList& list_;
};
