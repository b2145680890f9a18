/*
 * Keeps an entry for each running action and moves them all on in `step`. `run` ties an action to
 * its node and adds the entry; the next step starts it, and steps advance it until it reports its
 * end or a stop method ends the entry. A set `node_` marks an action as taken.
 */
#include "engine/scene/Action.h"
#include "engine/scene/Node.h"
#include "engine/scene/StepList.h"

namespace engine {

struct ActionManager::State {
    struct Entry : StepEntry<Node> {
        Ref<Action> action;
        bool started = false;

        void onEnd() { action->node_ = nullptr; }
    };
    StepList<Entry> actions;

    Entry* find(const Node* node, int tag) const {
        return actions.find(node, [tag](const Entry* entry) { return entry->action->tag() == tag; });
    }
};

ActionManager::ActionManager() : state_(std::make_unique<State>()) {}
ActionManager::~ActionManager() = default;

Action* ActionManager::run(Node* node, Action* action, bool paused) {
    // An action holds the state of one run, so a taken one is cloned and given the same tag;
    // callers must go on with the returned pointer.
    if (action->node_) action = action->clone()->setTag(action->tag());
    action->node_ = node;
    state_->actions.add({{node, paused}, action});
    return action;
}

void ActionManager::stop(Action* action) {
    // Compares by identity, so the original's pointer doesn't stop a copy made by `run`.
    state_->actions.end(state_->actions.find(
        action->node_, [action](const State::Entry* entry) { return entry->action == action; }));
}
// Ends one match; others with the same tag run on.
void ActionManager::stopByTag(Node* node, int tag) {
    state_->actions.end(state_->find(node, tag));
}
void ActionManager::stopAll(Node* node) {
    state_->actions.endAll(node);
}
void ActionManager::pause(Node* node) {
    state_->actions.pause(node);
}
void ActionManager::resume(Node* node) {
    state_->actions.resume(node);
}
void ActionManager::clear() {
    state_->actions.clear();
}

int ActionManager::count(const Node* node) const {
    return static_cast<int>(state_->actions.of(node).size());
}

void ActionManager::step(float seconds) {
    state_->actions.step([&](State::Entry& entry) {
        ActionRun run{*entry.owner, entry.ended};
        if (!std::exchange(entry.started, true)) entry.action->start(run);
        // Zero or more is time left over, which is dropped here since nothing follows a top-level
        // action.
        if (entry.action->advance(run, seconds) >= 0) state_->actions.end(&entry);
    });
}

}  // namespace engine
