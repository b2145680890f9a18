// Touches, keys and custom events.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Geometry.h"
#include "engine/scene/Object.h"

namespace engine {

class Node;

/// One finger from its start to its end.
class Touch {
public:
    int id = 0;
    /// In view coordinates: design units, origin top left, y down.
    Vec2 startInView, previousInView, inView;

    /// In scene coordinates: origin lower left, y up.
    Vec2 start() const;
    Vec2 previous() const;
    Vec2 location() const;
    /// In the node's own space.
    Vec2 locationIn(const Node& node) const;
    /// True on the node's content, whatever covers it.
    bool isOn(const Node& node) const;
};

/// Offered touches one by one, and may change them for the listeners behind it. Only one whose `onBegan`
/// claimed a touch gets the rest of it. When its node leaves the scene meanwhile, it hears `onCancelled` at
/// the end, so that no press is left over.
class TouchListener : public Object {
public:
    std::function<bool(Touch&)> onBegan;
    std::function<void(Touch&)> onMoved, onEnded, onCancelled;
    /// The mouse wheel over a point, which moves things that way; both in the scene. True, with swallowing,
    /// hides it from all listeners behind.
    std::function<bool(Vec2 point, Vec2 way)> onWheel;

    /// A claimed touch is hidden from all listeners behind; can change at any time.
    void setSwallow(bool swallow) { swallow_ = swallow; }
    bool swallows() const { return swallow_; }
    /// A veil may ask to be offered touches before the children of its node, instead of after them.
    void setBeforeChildren(bool before) { beforeChildren_ = before; }

    /// What a swallowing listener means to the player.
    enum class Cover {
        Screen,  ///< not to be pressed before it was seen
        Page,    ///< one of several that are tapped away as fast as one likes
        Exit,    ///< the same, but only after another exit: it may lie behind what the first tap closed
        Veil     ///< doesn't count: the player means what lies behind
    };
    void setCover(Cover cover) { cover_ = cover; }

private:
    friend class EventDispatcher;
    void wasThereFor(int tap) {
        lastTap_ = tap;
        secondsSeen_ = 0;
    }

    bool swallow_ = false, beforeChildren_ = false;
    Cover cover_ = Cover::Screen;
    const Node* node_ = nullptr;
    int lastTap_ = 0;        // that it was there for
    int lastFrame_ = 0;      // that showed it
    float secondsSeen_ = 0;  // without a break, since that tap
};

/// A listener that calls the target's own `onTouchBegan`, `onTouchMoved`, `onTouchEnded` and
/// `onTouchCancelled`.
template <class T>
TouchListener* touchListenerOf(T* target, bool swallow) {
    auto* listener = make<TouchListener>();
    listener->onBegan = [target](Touch& touch) { return target->onTouchBegan(touch); };
    listener->onMoved = [target](Touch& touch) { target->onTouchMoved(touch); };
    listener->onEnded = [target](Touch& touch) { target->onTouchEnded(touch); };
    listener->onCancelled = [target](Touch& touch) { target->onTouchCancelled(touch); };
    listener->setSwallow(swallow);
    return listener;
}

enum class Key : int { None = 0, Back = 6, Backspace = 7, Enter = 35 };

class KeyListener : public Object {
public:
    std::function<void(Key)> onPressed, onReleased;

    /// Hides all keys from the listeners behind.
    void setSwallow(bool swallow) { swallow_ = swallow; }

private:
    friend class EventDispatcher;
    bool swallow_ = false, added_ = false;
};

/// Payload: any pointer; the two sides agree on its meaning.
using CustomHandler = std::function<void(void* payload)>;

/// Listeners may be added and removed at any time; one added while an event is being dispatched gets nothing
/// of that event. Nodes, listeners and callables live until they return.
class EventDispatcher {
public:
    EventDispatcher();
    ~EventDispatcher();

    /// Front-most first: children before parents, higher z first, later added first. The listener is silent
    /// while the node is outside the scene; below an invisible ancestor or outside an ancestor's clipping no
    /// touch begins. A hidden node itself still gets touches.
    void add(TouchListener* listener, Node* node);
    /// Offered every touch before all nodes.
    void addFirst(TouchListener* listener);
    /// Lower priority first, then order of registration; independent of the scene.
    void add(KeyListener* listener, int priority);
    void remove(TouchListener* listener);
    void remove(KeyListener* listener);
    bool hasTouchListener(const Node* node) const;
    /// Every node calls it when it is destroyed.
    void removeTouchListenersOf(const Node* node);

    /// Returns an id for `removeCustom`.
    int addCustom(std::string_view name, CustomHandler handler);
    void removeCustom(int id);
    void dispatchCustom(std::string_view name, void* payload = nullptr);

    /// True for the second of two quick taps in the same place when it would press what wasn't there for the
    /// first: it isn't meant for that, and nobody hears of it.
    bool isStray(Vec2 point) const;
    /// The director reports each frame, and the real time since the last one.
    void frameShown(float seconds);

    // From the host; points in view coordinates. Only one finger counts: a new one cancels the other.
    void touchBegan(int id, Vec2 point);
    void touchMoved(int id, Vec2 point);
    void touchEnded(int id, Vec2 point);
    void touchCancelled(int id);
    /// Whichever finger is down won't be heard of again.
    void cancelTouch();
    /// Goes from front to back as a touch does, and presses nothing.
    void wheelTurned(Vec2 point, Vec2 way);
    void keyPressed(Key key);
    void keyReleased(Key key);

private:
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace engine
