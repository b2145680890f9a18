// Where skill animations are shown, over the map.
#pragma once
#include <memory>
#include <string>

#include "engine/scene/Layer.h"

class HistoryActor;

class ActionLayer : public engine::Layer {
public:
    /// Plays an effect, by name or else by id and kind, over the target or the caster.
    void RunAction(int effectId, int kind, HistoryActor* caster, HistoryActor* target,
                   const std::string& name, bool onCaster);
    /// Plays an effect on a cell.
    void ScriptRunAction(int effectId, int kind, int column, int row);
    /// Presents a boss, and then sets `busy` to 0 if that is still there.
    void ScriptRunBossHideAction(int effectId, int kind, int heroId, std::weak_ptr<int> busy);
    /// Ends the effect that plays over a unit, if there is one.
    void stopSkillAction(const HistoryActor* unit);
    /// Lets the running animations follow the map view.
    void SetActionPosition() {}
};
