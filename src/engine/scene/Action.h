// What a node does over time: moving, scaling, fading, waiting, calling.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/scene/Object.h"

namespace engine {

class Animation;
class Node;

/// The node that an action runs on. `stopped` becomes true when a callback stops the action or removes the
/// node.
struct ActionRun {
    Node& node;
    const bool& stopped;
};

/// One run of an action on one node. Made by the functions below, started by `Node::runAction`.
class Action : public Object {
public:
    int tag() const { return tag_; }
    Action* setTag(int tag) {
        tag_ = tag;
        return this;
    }
    /// The seconds one run takes; 0 for instant ones.
    virtual float duration() const { return 0; }
    virtual void start(ActionRun& run) = 0;
    /// Advances by `seconds` and returns what is left over when it ended in this step, else a negative
    /// number.
    virtual float advance(ActionRun& run, float seconds) = 0;
    /// A fresh action of the same kind, and one that undoes it exactly; null where undoing has no meaning.
    virtual Action* clone() const = 0;
    virtual Action* reversed() const { return nullptr; }

private:
    friend class ActionManager;
    int tag_ = -1;
    Node* node_ = nullptr;  ///< while it runs
};

// Relative moves and scales that overlap add up exactly; steps of length 0 finish exactly.
Action* moveTo(float seconds, Vec2 position);
Action* moveBy(float seconds, Vec2 distance);
Action* scaleTo(float seconds, float scale);
Action* scaleTo(float seconds, float x, float y);
Action* scaleBy(float seconds, float factor);
Action* scaleBy(float seconds, float x, float y);
Action* rotateBy(float seconds, float degrees);
Action* fadeIn(float seconds);
Action* fadeOut(float seconds);
Action* delay(float seconds);
Action* show();
Action* hide();
Action* removeSelf();
Action* call(std::function<void()> function);
Action* animate(Animation* animation);
Action* sequence(std::vector<Action*> actions);
Action* together(std::vector<Action*> actions);
Action* repeat(Action* action, int times);
Action* repeatForever(Action* action);

/// Runs the actions of all nodes; the director's part of `Node::runAction`.
class ActionManager {
public:
    ActionManager();
    ~ActionManager();
    /// Begins in the next step. An action that runs already is copied. Returns the one that runs.
    Action* run(Node* node, Action* action, bool paused);
    void stop(Action* action);
    void stopByTag(Node* node, int tag);
    void stopAll(Node* node);
    void pause(Node* node);
    void resume(Node* node);
    int count(const Node* node) const;
    void clear();
    void step(float seconds);

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace engine
