// The element of the scene graph.
#pragma once
#include <functional>
#include <string_view>
#include <vector>

#include "engine/scene/Geometry.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scheduler.h"

namespace engine {

class Action;
class Renderer;
class Shader;

/// A node has a place in its parent, children drawn in z-order, timers and actions.
/// Origin lower left, y up, design units. A child's position counts from the lower-left
/// corner of the parent's content size, whatever the parent's anchor.
class Node : public Object {
public:
    static constexpr int kNoTag = -1;

    static Node* create();
    virtual bool init() { return true; }

    // Place and shape
    Vec2 position() const { return position_; }
    void setPosition(Vec2 position);
    void setPosition(float x, float y) { setPosition({x, y}); }
    void setPositionX(float x) { setPosition({x, position_.y}); }
    void setPositionY(float y) { setPosition({position_.x, y}); }
    Size contentSize() const { return size_; }
    virtual void setContentSize(Size size);
    /// In the node's own space.
    Rect content() const { return {0, 0, size_.width, size_.height}; }
    /// Point of the content (0 to 1 on each axis) that lies at the position and stays put in scaling and
    /// turning.
    Vec2 anchor() const { return anchor_; }
    void setAnchor(Vec2 anchor);
    /// With true, the position is the lower-left corner and the anchor only the pivot.
    void setPositionIsCorner(bool corner);
    bool positionIsCorner() const { return positionIsCorner_; }
    float scaleX() const { return scale_.x; }
    float scaleY() const { return scale_.y; }
    float scale() const { return scale_.x; }
    virtual void setScale(float scale) { setScale(scale, scale); }
    void setScale(float x, float y);
    void setScaleX(float x) { setScale(x, scale_.y); }
    void setScaleY(float y) { setScale(scale_.x, y); }
    /// Degrees, clockwise.
    float rotation() const { return rotation_; }
    void setRotation(float degrees);
    /// Degrees about the vertical axis: 180 shows the node and its children mirrored.
    void setTurn(float degrees);
    /// Turns one axis at a time: x slants the node to the right, both alike are a rotation.
    void setSkew(Vec2 degrees);

    // Look
    /// The node's own flag, whatever its ancestors say.
    bool isVisible() const { return visible_; }
    virtual void setVisible(bool visible) { visible_ = visible; }
    /// True when it and all its ancestors are visible.
    bool isShown() const;
    uint8_t opacity() const { return color_.a; }
    virtual void setOpacity(uint8_t opacity) { color_.a = opacity; }
    Color color() const { return color_; }
    /// Tints the node; the opacity stays.
    virtual void setColor(Color color);
    /// Passes opacity and colour on to the children; off at first.
    void setCascades(bool cascades) { cascades_ = cascades; }
    bool cascades() const { return cascades_; }
    /// The program that draws this node's pictures, not its children; null for the standard one.
    void setShader(Shader* shader);
    Shader* shader() const;

    // Tree
    void addChild(Node* child) { addChild(child, child ? child->z_ : 0); }
    void addChild(Node* child, int z) { addChild(child, z, child ? child->tag_ : kNoTag); }
    /// A child added to a running parent enters at once. A child of another parent moves here.
    virtual void addChild(Node* child, int z, int tag);
    virtual void removeChild(Node* child);
    void removeChildByTag(int tag);
    virtual void removeAllChildren();
    void removeFromParent();
    Node* parent() const { return parent_; }
    virtual Node* childByTag(int tag) const;
    /// In drawing order: by z, then by time of adding. A copy, so that loops bear changes of the tree.
    std::vector<Ref<Node>> children() const;
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    int z() const { return z_; }
    /// Moves it in front of siblings of the same z. Below 0: behind the parent's own picture.
    void setZ(int z);
    /// True from entering the running scene until leaving it.
    bool isRunning() const { return running_; }

    // Coordinates
    /// The content in the parent's space, with scale and rotation.
    Rect boundingBox() const;
    Transform toParent() const;
    Transform toWorld() const;
    Vec2 worldToNode(Vec2 point) const { return toWorld().inverse().apply(point); }
    Vec2 nodeToWorld(Vec2 point) const { return toWorld().apply(point); }

    // Timers: they may be set outside the scene and run from entering it until removal, hidden nodes
    // included.
    /// Calls `update` once a step.
    void scheduleUpdate();
    void unscheduleUpdate();
    /// Calls after each interval (0: each step). A key that runs is replaced.
    void schedule(std::string_view key, TimerFunction function, float interval = 0,
                  Clock clock = Clock::Game);
    /// `calls` calls in all, the first after `delay` (0: the next step), the others an interval apart.
    void scheduleTimes(std::string_view key, TimerFunction function, int calls, float interval, float delay,
                       Clock clock = Clock::Game);
    void scheduleOnce(std::string_view key, TimerFunction function, float delay, Clock clock = Clock::Game);
    void unschedule(std::string_view key);
    void unscheduleAll();
    bool isScheduled(std::string_view key) const;

    // Actions: same life as timers.
    Action* runAction(Action* action);
    void stopAction(Action* action);
    void stopActionByTag(int tag);
    void stopAllActions();
    int runningActions() const;

    // Hooks; an override calls the base.
    virtual void onEnter();
    virtual void onExit();
    virtual void update(float) {}
    /// Once a step while visible, also in steps that are not shown; asked for with `setPaints`.
    virtual void paint() {}
    void setPaints(bool paints);
    /// Draws the node itself in its own space, between the children below z 0 and the others.
    virtual void draw(Renderer&) {}

    /// Draws the node and its children; the director calls it on the scene.
    virtual void visit(Renderer& renderer);
    /// True when the world point is inside the content of every ancestor that clips.
    bool isInsideClips(Vec2 worldPoint) const;

protected:
    Node() = default;
    ~Node() override;
    template <std::derived_from<Object> T, class... Args>
    friend T* make(Args&&... args);

    /// With true, children neither show nor take touches outside of the content.
    void setClips(bool clips) { clips_ = clips; }
    /// Inside it, `renderer` is in the node's own space.
    virtual void visitContent(Renderer& renderer);

private:
    friend class Director;
    friend class EventDispatcher;
    void sortChildren() const;
    void enter();
    void leave();
    void retire();
    void endTimersAndActions();
    Scheduler& timers();

    Vec2 position_, anchor_, scale_{1, 1}, skew_;
    Size size_;
    float rotation_ = 0, turn_ = 0;
    Color color_;
    int z_ = 0, tag_ = kNoTag;
    bool visible_ = true, cascades_ = false, positionIsCorner_ = false, clips_ = false, running_ = false;
    bool hasTimers_ = false, hasActions_ = false;
    mutable bool sorted_ = true;
    Node* parent_ = nullptr;
    mutable std::vector<Ref<Node>> children_;
    Ref<Object> shader_;
};

}  // namespace engine
