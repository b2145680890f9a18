/*
 * Runs actions on nodes, one step at a time. `entries` owns every running action in the order
 * added, and `nodes` points into it to find those of one node. Stopping takes an entry off `nodes`
 * at once but only marks it in `entries`; `sweep` frees it when no step is running. So an action
 * may start, stop or clear actions, its own included, while `step` is walking the list.
 */
#include <algorithm>
#include <unordered_map>

#include "engine/Action.h"
#include "engine/Node.h"

namespace engine {
namespace {

struct Entry {
    // A plain pointer that doesn't keep the node alive, so a node's actions have to be stopped
    // before it goes.
    Node* node;
    Ref<Action> action;
    bool paused;
    unsigned firstStep = 0;
    bool started = false, stopped = false;
};

}  // namespace

struct ActionManager::State {
    std::vector<std::unique_ptr<Entry>> entries;
    std::unordered_map<const Node*, std::vector<Entry*>> nodes;
    unsigned stepNumber = 0;
    int running = 0;

    std::vector<Entry*>* of(const Node* node) {
        const auto found = nodes.find(node);
        return found == nodes.end() ? nullptr : &found->second;
    }

    static void end(Entry& entry) {
        entry.stopped = true;
        // Marks the action as free, so that `run` can take it again without cloning it.
        entry.action->node_ = nullptr;
    }

    template <class Test>
    void stop(const Node* node, Test test) {
        std::vector<Entry*>* entriesOfNode = of(node);
        if (!entriesOfNode) return;
        const auto found = std::find_if(entriesOfNode->begin(), entriesOfNode->end(), test);
        if (found == entriesOfNode->end()) return;
        end(**found);
        entriesOfNode->erase(found);
        if (entriesOfNode->empty()) nodes.erase(node);
    }

    void sweep() {
        const auto firstStopped = std::stable_partition(entries.begin(), entries.end(),
                                                        [](const auto& entry) { return !entry->stopped; });
        // Actions own references, so freeing them can come back here.
        std::vector<std::unique_ptr<Entry>> stopped(std::make_move_iterator(firstStopped),
                                                    std::make_move_iterator(entries.end()));
        entries.erase(firstStopped, entries.end());
    }

    // During step 5 this gives 6, so an entry resumed then is passed over wherever it lies in the
    // list; between steps it gives the number of the step to come.
    unsigned nextStep() const { return running ? stepNumber + 1 : stepNumber; }
};

ActionManager::ActionManager() : state_(std::make_unique<State>()) {}
ActionManager::~ActionManager() {
    // Frees the actions while `state_` still exists, since their destructors may call back.
    clear();
}

void ActionManager::clear() {
    for (const auto& entry : state_->entries)
        if (!entry->stopped) State::end(*entry);
    state_->nodes.clear();
    if (!state_->running) state_->sweep();
}

Action* ActionManager::run(Node* node, Action* action, bool paused) {
    // An action serves one node at a time, so a busy one is cloned. Callers must go on with the
    // returned pointer, which may not be the one they passed.
    if (action->node_) action = action->clone()->setTag(action->tag());
    action->node_ = node;
    auto entry = std::make_unique<Entry>(Entry{node, action, paused, state_->nextStep()});
    state_->nodes[node].push_back(entry.get());
    state_->entries.push_back(std::move(entry));
    return action;
}

void ActionManager::stop(Action* action) {
    if (action->node_)
        state_->stop(action->node_, [&](const Entry* entry) { return entry->action == action; });
}

void ActionManager::stopByTag(Node* node, int tag) {
    state_->stop(node, [tag](const Entry* entry) { return entry->action->tag() == tag; });
}

void ActionManager::stopAll(Node* node) {
    std::vector<Entry*>* entries = state_->of(node);
    if (!entries) return;
    for (Entry* entry : *entries) State::end(*entry);
    state_->nodes.erase(node);
}

void ActionManager::pause(Node* node) {
    if (std::vector<Entry*>* entries = state_->of(node))
        for (Entry* entry : *entries) entry->paused = true;
}

void ActionManager::resume(Node* node) {
    std::vector<Entry*>* entries = state_->of(node);
    if (!entries) return;
    for (Entry* entry : *entries) {
        // An entry that wasn't paused keeps its `firstStep`; a new one would cost it its turn in
        // the current step.
        if (!entry->paused) continue;
        entry->paused = false;
        entry->firstStep = state_->nextStep();
    }
}

Action* ActionManager::byTag(const Node* node, int tag) const {
    if (const std::vector<Entry*>* entries = state_->of(node))
        for (const Entry* entry : *entries)
            if (entry->action->tag() == tag) return entry->action;
    return nullptr;
}

int ActionManager::count(const Node* node) const {
    const std::vector<Entry*>* entries = state_->of(node);
    return entries ? static_cast<int>(entries->size()) : 0;
}

void ActionManager::step(float seconds) {
    State& state = *state_;
    ++state.running;
    // Actions added from here on wait for the next step.
    const size_t count = state.entries.size();
    for (size_t i = 0; i < count; ++i) {
        Entry& entry = *state.entries[i];
        if (entry.stopped || entry.paused || entry.firstStep > state.stepNumber) continue;
        // Keeps the node alive until its turn ends, even if the action drops the last other
        // reference.
        const Ref<Node> node = entry.node;
        ActionRun run{*node, entry.stopped};
        if (!std::exchange(entry.started, true)) entry.action->start(run);
        // A result of 0 or more means finished; a negative one keeps the action for the next step.
        if (entry.action->advance(run, seconds) >= 0 && !entry.stopped)
            state.stop(node, [&](const Entry* other) { return other == &entry; });
    }
    ++state.stepNumber;
    // Steps can nest, and only the outermost may free entries, as the outer loops still use
    // theirs.
    if (--state.running == 0) state.sweep();
}

}  // namespace engine
