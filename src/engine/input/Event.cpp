#include "engine/input/Event.h"

#include <algorithm>
#include <ranges>
#include <unordered_map>
#include <vector>

#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

namespace engine {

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

    std::vector<Ref<TouchListener>> first;
    std::unordered_map<const Node*, std::vector<Ref<TouchListener>>> ofNode;
    std::vector<KeyEntry> keys;
    std::vector<CustomEntry> custom;
    int lastCustomId = 0;

    /// The last one; before the first, far from any other.
    Touch touch{.inView = {-1000, -1000}};
    bool fingerDown = false;
    std::vector<Target> claimers;
    /// The front-most screen: when the last touch began, and in the last frame.
    WeakRef<TouchListener> touchedScreen, shownScreen;
    float secondsShown = 0;
    /// What took the last touch.
    WeakRef<TouchListener> pressed;

    TouchListener* frontScreen(TouchListener* orElse = nullptr) const;
    TouchListener* frontScreen(const Node& node, TouchListener* orElse) const;

    void collect(Node* node, std::vector<Target>& backToFront) const;
    std::vector<Target> targets() const;
    void follow(const std::vector<Target>& targets, std::function<void(Touch&)> TouchListener::*handler);
    void dispatchKey(Key key, std::function<void(Key)> KeyListener::*handler);
};

void EventDispatcher::State::collect(Node* node, std::vector<Target>& backToFront) const {
    const auto& children = node->children();
    auto child = children.begin();
    if (node->isVisible())
        for (; child != children.end() && (*child)->z() < 0; ++child) collect(child->get(), backToFront);
    if (const auto own = ofNode.find(node); own != ofNode.end())
        for (const auto& listener : own->second) backToFront.push_back({listener, node});
    if (node->isVisible())
        for (; child != children.end(); ++child) collect(child->get(), backToFront);
}

std::vector<EventDispatcher::State::Target> EventDispatcher::State::targets() const {
    std::vector<Target> all;
    if (Scene* scene = Director::instance().scene()) collect(scene, all);
    for (const auto& listener : first) all.push_back({listener, nullptr});
    std::reverse(all.begin(), all.end());
    return all;
}

/// With a second listener, whichever of the two is in front.
TouchListener* EventDispatcher::State::frontScreen(TouchListener* orElse) const {
    const Scene* const scene = Director::instance().scene();
    return scene ? frontScreen(*scene, orElse) : nullptr;
}

TouchListener* EventDispatcher::State::frontScreen(const Node& node, TouchListener* orElse) const {
    if (!node.isVisible()) return nullptr;
    node.sortChildren();
    for (const Ref<Node>& child : node.children_ | std::views::reverse)
        if (TouchListener* const screen = frontScreen(*child, orElse)) return screen;
    if (orElse && orElse->node_ == &node) return orElse;
    const auto [width, height] = Director::instance().designSize();
    if (node.contentSize().width < width || node.contentSize().height < height) return nullptr;
    const auto own = ofNode.find(&node);
    if (own == ofNode.end()) return nullptr;
    const auto screen = std::ranges::find_if(own->second, [](const TouchListener* listener) {
        return listener->swallow_ && listener->cover_ != TouchListener::Cover::Veil;
    });
    return screen == own->second.end() ? nullptr : screen->get();
}

/// For touches that were claimed: hiding a node doesn't take them away, leaving the scene does.
void EventDispatcher::State::follow(const std::vector<Target>& targets,
                                    std::function<void(Touch&)> TouchListener::*handler) {
    Touch current = touch;
    for (const auto& [listener, node] : targets) {
        if (node && listener->node_ != node) continue;
        const bool left = node && !node->isRunning();
        if (left && handler == &TouchListener::onMoved) continue;
        if (const auto call = listener.get()->*(left ? &TouchListener::onCancelled : handler)) call(current);
    }
}

void EventDispatcher::State::dispatchKey(Key key, std::function<void(Key)> KeyListener::*handler) {
    const auto now = keys;
    for (const auto& [listener, priority] : now) {
        if (!listener->added_) continue;
        const bool swallows = listener->swallow_;
        if (const auto call = listener.get()->*handler) call(key);
        if (swallows) break;
    }
}

EventDispatcher::EventDispatcher() : state_(std::make_unique<State>()) {}
EventDispatcher::~EventDispatcher() = default;

void EventDispatcher::add(TouchListener* listener, Node* node) {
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
    const auto place =
        std::upper_bound(keys.begin(), keys.end(), priority,
                         [](int wanted, const auto& entry) { return wanted < entry.priority; });
    keys.insert(place, {std::move(kept), priority});
}

void EventDispatcher::remove(TouchListener* listener) {
    if (!listener) return;
    std::erase(state_->first, listener);
    const auto own = state_->ofNode.find(listener->node_);
    if (own == state_->ofNode.end()) return;
    listener->node_ = nullptr;
    std::erase(own->second, listener);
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
    std::vector<int> ids;
    for (const auto& entry : state_->custom)
        if (entry.name == name) ids.push_back(entry.id);
    for (const int id : ids) {
        const auto entry = std::ranges::find(state_->custom, id, &State::CustomEntry::id);
        if (entry == state_->custom.end()) continue;
        const CustomHandler call = entry->handler;
        call(payload);
    }
}

bool EventDispatcher::isStray(Vec2 point) const {
    constexpr float kNear = 30, kSecondsToSee = 0.25f;
    if ((point - state_->touch.inView).length() > kNear) return false;
    // An arrow that turns pages stays in front of the new one.
    TouchListener* const pressed = state_->pressed.get();
    const TouchListener* const front = state_->frontScreen(pressed);
    if (!front || front == pressed || front == state_->touchedScreen.get() ||
        front->cover_ == TouchListener::Cover::Page)
        return false;
    return front != state_->shownScreen.get() || state_->secondsShown < kSecondsToSee;
}

void EventDispatcher::frameShown(float seconds) {
    TouchListener* const front = state_->frontScreen();
    if (front == state_->shownScreen.get()) {
        state_->secondsShown += seconds;
    } else {
        state_->shownScreen = front;
        state_->secondsShown = 0;
    }
}

void EventDispatcher::touchBegan(int id, Vec2 point) {
    State& state = *state_;
    // It may rest on the display's edge, or its end got lost.
    cancelTouch();
    if (isStray(point)) return;
    state.touchedScreen = state.frontScreen();
    state.pressed = nullptr;
    state.fingerDown = true;
    state.touch = {id, point, point, point};
    Touch touch = state.touch;
    for (auto& target : state.targets()) {
        const auto& listener = target.listener;
        if (!target.isReachableAt(touch.location())) continue;
        const auto call = listener->onBegan;
        if (!call || !call(touch)) continue;
        const bool hidesRest = listener->swallows();
        state.pressed = listener.get();
        state.claimers.push_back(std::move(target));
        if (hidesRest) break;
    }
}

void EventDispatcher::touchMoved(int id, Vec2 point) {
    if (!state_->fingerDown || state_->touch.id != id) return;
    state_->touch.previousInView = state_->touch.inView;
    state_->touch.inView = point;
    const auto claimers = state_->claimers;
    state_->follow(claimers, &TouchListener::onMoved);
}

void EventDispatcher::touchEnded(int id, Vec2 point) {
    if (!state_->fingerDown || state_->touch.id != id) return;
    state_->touch.previousInView = state_->touch.inView;
    state_->touch.inView = point;
    state_->fingerDown = false;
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
    const Vec2 place = Director::instance().viewToScene(point), sceneWay{way.x, -way.y};
    for (const auto& target : state_->targets()) {
        if (!target.isReachableAt(place)) continue;
        const auto call = target.listener->onWheel;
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
