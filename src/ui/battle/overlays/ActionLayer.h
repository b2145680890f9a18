// Where skill animations are shown, over the map.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Layer.h"

class HistoryActor;

class ActionLayer : public engine::Layer {
public:
    /// The kinds of an effect.
    enum { kPlain = 1, kAimed, kFacing };

    /// How an effect is played.
    struct Playing {
        std::string movement;
        bool mirror = false;
        int direction = 0;  // eighths of a turn, clockwise
    };
    /// No movement for an unknown kind. Without a caster nothing is turned.
    static Playing getAnimationPlayId(const HistoryActor* caster, const HistoryActor* target, int effectId,
                                      int kind);
    /// Whether the caster has just switched its own frenzy off, which is neither seen nor heard.
    static bool calmsDown(const HistoryActor* caster, const HistoryActor* target);

    /// Plays an effect, by name or else by id and kind, over the target or the caster. A caster has one at a
    /// time.
    void RunAction(int effectId, int kind, HistoryActor* caster, HistoryActor* target,
                   const std::string& name, bool onCaster);
    /// Plays an effect on a cell.
    void ScriptRunAction(int effectId, int kind, int column, int row);
    /// Presents a boss, and then sets `busy` to 0 if that is still there.
    void ScriptRunBossHideAction(int effectId, int kind, int heroId, std::weak_ptr<int> busy);
    /// Ends the effect that a unit has cast, if there is one.
    void stopSkillAction(const HistoryActor* unit);
    /// Lets the running animations follow the map view.
    void SetActionPosition();
    /// Keeps nothing of a battle.
    void clear();

private:
    struct ActionElem {
        engine::Ref<engine::Node> armature;
        const HistoryActor* unit;    // over which it plays
        const HistoryActor* caster;  // may be null
    };

    const ActionElem* effectOf(const HistoryActor* caster) const;
    void end(engine::Node* armature);
    void endPresentation();

    std::vector<ActionElem> effects_;  // that run over units
    engine::WeakRef<engine::Node> presentation_;
    std::weak_ptr<int> bossBusy_;
};
