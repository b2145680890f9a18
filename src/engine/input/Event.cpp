/*
 * Turns touches, wheel turns and keys from the host into calls on listeners, and drops the second
 * of two quick taps when it would press something that has only just appeared. A new touch goes
 * through the scene's listeners from front to back; those whose onBegan returns true become the
 * claimers, and its moves and its end go to them alone. Accepted taps are numbered, and listeners
 * carry the number of the last tap they were in sight for: touchBegan and frameShown write it,
 * isStray reads it. Handlers may change listeners and nodes meanwhile, so dispatching runs over
 * copies or ids and checks again before a call.
 */
#include "engine/input/Event.h"

#include <algorithm>
#include <ranges>
#include <unordered_map>
#include <vector>

#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

namespace engine {

/// Two taps this close are meant for the same thing.
constexpr float kSamePlace = 30;

// Converted when asked, so the result follows the director's present mapping, not the one at the
// time of the touch.
Vec2 Touch::start() const {
    return Director::instance().viewToScene(startInView);
}
Vec2 Touch::previous() const {
    return Director::instance().viewToScene(previousInView);
}
Vec2 Touch::location() const {
    return Director::instance().viewToScene(inView);
}
Vec2 Touch::locationIn(const Node& node) const {
    return node.worldToNode(location());
}
bool Touch::isOn(const Node& node) const {
    return node.content().contains(locationIn(node));
}

struct EventDispatcher::State {
    /// A listener with its node, null for those that come before all nodes. Holds both.
    struct Target {
        Ref<TouchListener> listener;
        Ref<Node> node;

        // Asked right before a call, because an earlier listener may have removed this one, given
        // it another node or taken the node out of the scene. Visibility is asked of the parent
        // only, which is why a hidden node still gets touches itself.
        bool isReachableAt(Vec2 point) const {
            return !node || (listener->node_ == node && node->isRunning() &&
                             (!node->parent() || node->parent()->isShown()) && node->isInsideClips(point));
        }
    };
    struct KeyEntry {
        Ref<KeyListener> listener;
        int priority;
    };
    struct CustomEntry {
        int id;
        std::string name;
        CustomHandler handler;
    };

    // A touch listener is either here or under one node in `ofNode`, never in both: adding removes
    // it first.
    std::vector<Ref<TouchListener>> first;
    std::unordered_map<const Node*, std::vector<Ref<TouchListener>>> ofNode;
    std::vector<KeyEntry> keys;
    std::vector<CustomEntry> custom;
    // Counts up and is never set back, so the id of a removed handler finds nothing later.
    int lastCustomId = 0;

    // Kept after the finger is gone, since isStray measures the next tap from its start.
    Touch touch;  // the last one
    bool fingerDown = false;
    // From front to back, in the order in which they claimed the touch.
    std::vector<Target> claimers;
    // Stamps for `lastTap_` and `lastFrame_` of the listeners; a stray tap doesn't count in
    // `taps`.
    int taps = 0, frames = 0;
    bool stayed = false;  ///< the finger, in its place: else it made no tap
    bool tookExit = false;

    template <class Found>
    bool findInSight(const Node& node, const Found& found) const;
    static bool liesAt(const Node& node, Vec2 point);
    const TouchListener* meantAt(Vec2 point) const;
    template <class Seen>
    void look(const Seen& seen) const;

    void collect(Node* node, std::vector<Target>& backToFront) const;
    std::vector<Target> targets() const;
    void follow(const std::vector<Target>& targets, std::function<void(Touch&)> TouchListener::*handler);
    void dispatchKey(Key key, std::function<void(Key)> KeyListener::*handler);
};

// Appends in drawing order: children with negative z, the node's own listeners, the other
// children, then the own ones that want to come before children. `targets` turns the whole list
// round, so what is appended last is offered the touch first.
void EventDispatcher::State::collect(Node* node, std::vector<Target>& backToFront) const {
    const auto own = ofNode.find(node);
    const auto addOwn = [&](bool beforeChildren) {
        if (own == ofNode.end()) return;
        for (const auto& listener : own->second)
            if (listener->beforeChildren_ == beforeChildren) backToFront.push_back({listener, node});
    };
    const auto& children = node->children();
    auto child = children.begin();
    // A hidden node loses only its children here; its own listeners are still added.
    if (node->isVisible())
        for (; child != children.end() && (*child)->z() < 0; ++child) collect(child->get(), backToFront);
    addOwn(false);
    if (node->isVisible())
        for (; child != children.end(); ++child) collect(child->get(), backToFront);
    addOwn(true);
}

std::vector<EventDispatcher::State::Target> EventDispatcher::State::targets() const {
    std::vector<Target> all;
    if (Scene* scene = Director::instance().scene()) collect(scene, all);
    // Appended after the scene, so that turning the list round puts them before all nodes, the
    // latest added in front.
    for (const auto& listener : first) all.push_back({listener, nullptr});
    std::reverse(all.begin(), all.end());
    return all;
}

/// Goes from front to back through the listeners that hide touches from those behind, until one is found.
template <class Found>
bool EventDispatcher::State::findInSight(const Node& node, const Found& found) const {
    // Unlike `collect`, this skips the node's own listeners too: what can't be seen can't be
    // meant.
    if (!node.isVisible()) return false;
    // The loops below read `children_` directly and stop at the first child of the other sign, so
    // they need it sorted by z.
    node.sortChildren();
    auto child = node.children_.rbegin();
    for (; child != node.children_.rend() && (*child)->z() >= 0; ++child)
        if (findInSight(**child, found)) return true;
    if (const auto own = ofNode.find(&node); own != ofNode.end())
        for (const Ref<TouchListener>& listener : own->second | std::views::reverse)
            if (listener->swallow_ && listener->cover_ != TouchListener::Cover::Veil && found(*listener))
                return true;
    for (; child != node.children_.rend(); ++child)
        if (findInSight(**child, found)) return true;
    return false;
}

/// A node without a size, such as a button, is where its children are.
bool EventDispatcher::State::liesAt(const Node& node, Vec2 point) {
    const auto isOn = [point](const Node& part) { return part.content().contains(part.worldToNode(point)); };
    // Looks only one level down: grandchildren that stick out of a child don't count.
    const bool isThere = node.contentSize() != Size{}
                             ? isOn(node)
                             : std::ranges::any_of(node.children_, [&](const Ref<Node>& child) {
                                   return child->isVisible() && isOn(*child);
                               });
    return isThere && node.isInsideClips(point);
}

/// What the player means to press there, in view coordinates; may be null.
const TouchListener* EventDispatcher::State::meantAt(Vec2 point) const {
    const Scene* const scene = Director::instance().scene();
    const Vec2 place = Director::instance().viewToScene(point);
    const TouchListener* meant = nullptr;
    if (scene)
        findInSight(*scene, [&](const TouchListener& listener) {
            // Stops at the first one under the point, so whatever lies behind it isn't considered.
            if (liesAt(*listener.node_, place)) meant = &listener;
            return meant != nullptr;
        });
    return meant;
}

/// Tells of each listener in sight: all down to the first that covers the whole scene.
template <class Seen>
void EventDispatcher::State::look(const Seen& seen) const {
    const Scene* const scene = Director::instance().scene();
    if (!scene) return;
    const auto [width, height] = Director::instance().designSize();
    findInSight(*scene, [&](TouchListener& listener) {
        seen(listener);
        // Two opposite corners stand for the whole scene, one unit inside the edge: with 960 by
        // 640 these are (1, 1) and (959, 639). The covering listener itself is still told of, as
        // `seen` comes first.
        return liesAt(*listener.node_, {1, 1}) && liesAt(*listener.node_, {width - 1, height - 1});
    });
}

/// For touches that were claimed: hiding a node doesn't take them away, leaving the scene does.
void EventDispatcher::State::follow(const std::vector<Target>& targets,
                                    std::function<void(Touch&)> TouchListener::*handler) {
    // One copy for the whole round: a listener's changes reach those behind it, but not the next
    // event.
    Touch current = touch;
    for (const auto& [listener, node] : targets) {
        // Removed or given to another node since it claimed the touch.
        if (node && listener->node_ != node) continue;
        // Moves are kept from a listener whose node has left; the end then arrives as onCancelled.
        // Listeners without a node can't leave.
        const bool left = node && !node->isRunning();
        if (left && handler == &TouchListener::onMoved) continue;
        // Calls a copy of the function, so that a handler may replace itself while it runs.
        if (const auto call = listener.get()->*(left ? &TouchListener::onCancelled : handler)) call(current);
    }
}

void EventDispatcher::State::dispatchKey(Key key, std::function<void(Key)> KeyListener::*handler) {
    // The copy holds the listeners and keeps the order while handlers add or remove some; `added_`
    // tells which were removed meanwhile.
    const auto now = keys;
    for (const auto& [listener, priority] : now) {
        if (!listener->added_) continue;
        // Read before the call, so a handler that changes it affects the next key, not this one.
        const bool swallows = listener->swallow_;
        if (const auto call = listener.get()->*handler) call(key);
        if (swallows) break;
    }
}

EventDispatcher::EventDispatcher() : state_(std::make_unique<State>()) {}
EventDispatcher::~EventDispatcher() = default;

void EventDispatcher::add(TouchListener* listener, Node* node) {
    // Held first, because `remove` may drop the last reference to it.
    Ref<TouchListener> kept = listener;
    remove(listener);
    listener->node_ = node;
    state_->ofNode[node].push_back(std::move(kept));
}

void EventDispatcher::addFirst(TouchListener* listener) {
    Ref<TouchListener> kept = listener;
    remove(listener);
    state_->first.push_back(std::move(kept));
}

void EventDispatcher::add(KeyListener* listener, int priority) {
    Ref<KeyListener> kept = listener;
    remove(listener);
    listener->added_ = true;
    auto& keys = state_->keys;
    // The upper bound puts it behind its equals: 2 added to 1, 2, 3 goes between 2 and 3.
    const auto place =
        std::upper_bound(keys.begin(), keys.end(), priority,
                         [](int wanted, const auto& entry) { return wanted < entry.priority; });
    keys.insert(place, {std::move(kept), priority});
}

void EventDispatcher::remove(TouchListener* listener) {
    if (!listener) return;
    std::erase(state_->first, listener);
    // One added with addFirst has no node, finds nothing here and is done.
    const auto own = state_->ofNode.find(listener->node_);
    if (own == state_->ofNode.end()) return;
    // Cleared before the erase, which may destroy the listener.
    listener->node_ = nullptr;
    std::erase(own->second, listener);
    // No empty list may stay, since hasTouchListener only asks whether there is an entry.
    if (own->second.empty()) state_->ofNode.erase(own);
}

void EventDispatcher::remove(KeyListener* listener) {
    if (!listener) return;
    listener->added_ = false;
    std::erase_if(state_->keys, [&](const auto& entry) { return entry.listener == listener; });
}

bool EventDispatcher::hasTouchListener(const Node* node) const {
    return state_->ofNode.contains(node);
}

void EventDispatcher::removeTouchListenersOf(const Node* node) {
    auto own = state_->ofNode.extract(node);
    if (own.empty()) return;
    // Makes targets that are still waiting in a running dispatch fail their check against the
    // node.
    for (const auto& listener : own.mapped()) listener->node_ = nullptr;
}

int EventDispatcher::addCustom(std::string_view name, CustomHandler handler) {
    state_->custom.push_back({++state_->lastCustomId, std::string(name), std::move(handler)});
    return state_->lastCustomId;
}

void EventDispatcher::removeCustom(int id) {
    std::erase_if(state_->custom, [id](const auto& entry) { return entry.id == id; });
}

void EventDispatcher::dispatchCustom(std::string_view name, void* payload) {
    // Ids rather than iterators, since handlers may add and remove entries. Each is looked up
    // again before its call, so one removed by an earlier handler is skipped.
    std::vector<int> ids;
    for (const auto& entry : state_->custom)
        if (entry.name == name) ids.push_back(entry.id);
    for (const int id : ids) {
        const auto entry = std::ranges::find(state_->custom, id, &State::CustomEntry::id);
        if (entry == state_->custom.end()) continue;
        // Copied, because the handler may remove its own entry while it runs.
        const CustomHandler call = entry->handler;
        call(payload);
    }
}

bool EventDispatcher::isStray(Vec2 point) const {
    using enum TouchListener::Cover;
    // Only a tap that kept within 30 units can have a second one, and that must begin within 30 of
    // the first one's start.
    if (!state_->stayed || (point - state_->touch.startInView).length() > kSamePlace) return false;
    const TouchListener* const meant = state_->meantAt(point);
    // What was in sight for the last tap, or has been seen long enough since, may be pressed.
    if (!meant || meant->lastTap_ == state_->taps) return false;
    // Something new is stray as a Screen and never as a Page. An Exit is stray unless the last tap
    // pressed an exit as well. A Veil doesn't get here, as findInSight passes over it.
    return meant->cover_ == Exit ? !state_->tookExit : meant->cover_ != Page;
}

void EventDispatcher::frameShown(float seconds) {
    constexpr float kSecondsToSee = 0.25f;
    const int lastFrame = state_->frames++;
    state_->look([&](TouchListener& listener) {
        // A gap in the frames starts the count again. The stamp is written before the return
        // below, so it stays current for listeners that needn't be timed.
        if (std::exchange(listener.lastFrame_, state_->frames) != lastFrame) listener.secondsSeen_ = 0;
        if (listener.lastTap_ == state_->taps) return;
        // Compares the time before this frame: in frames of 0.1 s the sums before are 0, 0.1, 0.2
        // and 0.3, so the fourth one passes.
        const float before = std::exchange(listener.secondsSeen_, listener.secondsSeen_ + seconds);
        if (before >= kSecondsToSee) listener.wasThereFor(state_->taps);
    });
}

void EventDispatcher::touchBegan(int id, Vec2 point) {
    State& state = *state_;
    // It may rest on the display's edge, or its end got lost.
    cancelTouch();
    // Leaves the state as it was: a third tap is still compared with the first, and the moves and
    // end of this finger are ignored because `fingerDown` is false.
    if (isStray(point)) return;
    state.fingerDown = state.stayed = true;
    state.touch = {id, point, point, point};
    ++state.taps;
    // This and the stamps below must come before any handler, which could open or close something
    // and so change what was there for the tap.
    const TouchListener* const meant = state.meantAt(point);
    state.tookExit = meant && meant->cover_ == TouchListener::Cover::Exit;
    state.look([&](TouchListener& listener) { listener.wasThereFor(state.taps); });
    // Listeners may change this copy for those behind; even the check of the place uses the
    // changed point. Later events start from the untouched one.
    Touch touch = state.touch;
    for (auto& target : state.targets()) {
        const auto& listener = target.listener;
        if (!target.isReachableAt(touch.location())) continue;
        const auto call = listener->onBegan;
        if (!call || !call(touch)) continue;
        // Asked after onBegan, which may change it, and before `target` is moved away, as
        // `listener` refers into it.
        const bool hidesRest = listener->swallows();
        state.claimers.push_back(std::move(target));
        if (hidesRest) break;
    }
}

void EventDispatcher::touchMoved(int id, Vec2 point) {
    if (!state_->fingerDown || state_->touch.id != id) return;
    state_->touch.previousInView = state_->touch.inView;
    state_->touch.inView = point;
    // Once too far, it stays false even if the finger comes back: a drag isn't the first of two
    // taps.
    state_->stayed = state_->stayed && (point - state_->touch.startInView).length() <= kSamePlace;
    const auto claimers = state_->claimers;
    state_->follow(claimers, &TouchListener::onMoved);
}

void EventDispatcher::touchEnded(int id, Vec2 point) {
    if (!state_->fingerDown || state_->touch.id != id) return;
    state_->touch.previousInView = state_->touch.inView;
    state_->touch.inView = point;
    state_->fingerDown = false;
    // Finger and claimers are cleared before the calls, so a handler that calls cancelTouch can't
    // send a second ending to anyone.
    const auto claimers = std::exchange(state_->claimers, {});
    state_->follow(claimers, &TouchListener::onEnded);
}

void EventDispatcher::touchCancelled(int id) {
    if (state_->touch.id == id) cancelTouch();
}

void EventDispatcher::cancelTouch() {
    if (!std::exchange(state_->fingerDown, false)) return;
    const auto claimers = std::exchange(state_->claimers, {});
    state_->follow(claimers, &TouchListener::onCancelled);
}

void EventDispatcher::wheelTurned(Vec2 point, Vec2 way) {
    // View y points down and scene y up, so a way of (3, 5) becomes (3, -5).
    const Vec2 place = Director::instance().viewToScene(point), sceneWay{way.x, -way.y};
    for (const auto& target : state_->targets()) {
        if (!target.isReachableAt(place)) continue;
        const auto call = target.listener->onWheel;
        // Returning true without swallowing doesn't stop it, nor does swallowing with false.
        if (call && call(place, sceneWay) && target.listener->swallows()) return;
    }
}

void EventDispatcher::keyPressed(Key key) {
    state_->dispatchKey(key, &KeyListener::onPressed);
}
void EventDispatcher::keyReleased(Key key) {
    state_->dispatchKey(key, &KeyListener::onReleased);
}

}  // namespace engine
