/*
 * Keeps a tree of nodes in which a parent owns its children by reference and a child points back
 * with a raw pointer. Entering and leaving the scene pass down through onEnter and onExit, which
 * resume and pause the timers and actions that the director's schedulers hold for a node. Drawing
 * passes down as well: visit stacks the node's transform on its parent's, and visitContent draws
 * the children around the node's own picture. Children are sorted late, when their order is asked
 * for. Removal ends the timers and actions of the whole subtree, where leaving alone just pauses
 * them.
 */
#include "engine/scene/Node.h"

#include <algorithm>
#include <numbers>

#include "engine/draw/Renderer.h"
#include "engine/input/Event.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"

namespace engine {
namespace {

// The leading control character keeps these keys apart from ordinary names that callers pick for
// their own timers.
constexpr std::string_view kUpdateKey = "\x01update", kPaintKey = "\x01paint";

float radians(float degrees) {
    return degrees * (std::numbers::pi_v<float> / 180);
}

}  // namespace

Node* Node::create() {
    return makeInit<Node>();
}

Node::~Node() {
    // Children may outlive the parent through other references, so they must not keep a pointer to
    // it.
    for (const Ref<Node>& child : children_) {
        child->parent_ = nullptr;
        child->endTimersAndActions();
    }
    endTimersAndActions();
    // Painting timers sit in a scheduler of their own, which unscheduleAll doesn't reach. Timers
    // hold their owner as a raw pointer, so none may stay behind.
    if (hasTimers_) Director::instance().painting().unscheduleAll(this);
    Director::instance().events().removeTouchListenersOf(this);
}

void Node::setPosition(Vec2 position) {
    position_ = position;
}
void Node::setContentSize(Size size) {
    size_ = size;
}
void Node::setAnchor(Vec2 anchor) {
    anchor_ = anchor;
}
void Node::setPositionIsCorner(bool corner) {
    positionIsCorner_ = corner;
}
void Node::setScale(float x, float y) {
    scale_ = {x, y};
}
void Node::setRotation(float degrees) {
    rotation_ = degrees;
}
void Node::setTurn(float degrees) {
    turn_ = degrees;
}
void Node::setSkew(Vec2 degrees) {
    skew_ = degrees;
}

bool Node::isShown() const {
    for (const Node* node = this; node; node = node->parent_)
        if (!node->visible_) return false;
    return true;
}

void Node::setColor(Color color) {
    color_ = {color.r, color.g, color.b, color_.a};
}

void Node::setShader(Shader* shader) {
    shader_ = shader;
}

Shader* Node::shader() const {
    return static_cast<Shader*>(shader_.get());
}

// Tree

void Node::addChild(Node* child, int z, int tag) {
    if (!child) return;
    // Refuses the node itself and its ancestors, since a cycle would make the walks along parent_
    // endless.
    for (const Node* node = this; node; node = node->parent_)
        if (node == child) return;
    // The old parent may hold the last reference, so this one keeps the child alive through the
    // move.
    const Ref<Node> kept = child;
    if (Node* parent = child->parent_) {
        // A move between two running parents calls neither onExit nor onEnter; timers and actions
        // simply go on.
        if (child->running_ && !running_) child->leave();
        child->parent_ = nullptr;
        std::erase_if(parent->children_, [&](const Ref<Node>& other) { return other == kept; });
    }
    child->z_ = z;
    child->tag_ = tag;
    child->parent_ = this;
    // Adding at the end keeps the order if z is not below the last child's. After children at 0
    // and 2, another 2 leaves the list sorted, while a 1 calls for a new sort.
    sorted_ = sorted_ && (children_.empty() || children_.back()->z_ <= z);
    children_.push_back(kept);
    if (running_ && !child->running_) child->enter();
}

void Node::removeChild(Node* child) {
    if (!child || child->parent_ != this) return;
    child->retire();
    // The exit hook run by retire may already have removed the child or moved it to another
    // parent, which must then keep it.
    if (child->parent_ != this) return;
    child->parent_ = nullptr;
    std::erase_if(children_, [&](const Ref<Node>& other) { return other.get() == child; });
}

void Node::removeChildByTag(int tag) {
    removeChild(childByTag(tag));
}

void Node::removeAllChildren() {
    for (const Ref<Node>& child : children()) removeChild(child);
}

void Node::removeFromParent() {
    if (parent_) parent_->removeChild(this);
}

Node* Node::childByTag(int tag) const {
    for (const Ref<Node>& child : children_)
        if (child->tag_ == tag) return child;
    return nullptr;
}

std::vector<Ref<Node>> Node::children() const {
    sortChildren();
    return children_;
}

void Node::setZ(int z) {
    z_ = z;
    if (!parent_) return;
    auto& siblings = parent_->children_;
    const auto own = std::find_if(siblings.begin(), siblings.end(),
                                  [this](const Ref<Node>& other) { return other.get() == this; });
    // Moves the node to the end of the list, so that the stable sort puts it after siblings of
    // equal z. With A, B, C all at 0, setting A to 0 again gives B, C, A.
    std::rotate(own, own + 1, siblings.end());
    parent_->sorted_ = false;
}

void Node::sortChildren() const {
    if (sorted_) return;
    std::stable_sort(children_.begin(), children_.end(),
                     [](const Ref<Node>& a, const Ref<Node>& b) { return a->z_ < b->z_; });
    sorted_ = true;
}

void Node::enter() {
    // The hook may drop the last other reference to the node, so this one holds it until the hook
    // returns.
    const Ref<Node> self = this;
    onEnter();
}

void Node::leave() {
    const Ref<Node> self = this;
    onExit();
}

void Node::retire() {
    // Callers may be running inside the node, so it lives until the end of the step.
    retain();
    releaseLater();
    // Leaving comes first, so that timers and actions started by an exit hook are ended too.
    if (running_) leave();
    endTimersAndActions();
}

void Node::onEnter() {
    // Set before the children enter: whatever a hook adds or schedules here from now on starts
    // running at once.
    running_ = true;
    if (hasTimers_) {
        Director::instance().scheduler().resume(this);
        Director::instance().painting().resume(this);
    }
    if (hasActions_) Director::instance().actions().resume(this);
    // Hooks may change the tree during the loop over this copy, so a child enters only if it still
    // belongs here, the node still runs and the child hasn't entered already.
    for (const Ref<Node>& child : children())
        if (child->parent_ == this && running_ && !child->running_) child->enter();
}

void Node::onExit() {
    running_ = false;
    if (hasTimers_) {
        Director::instance().scheduler().pause(this);
        Director::instance().painting().pause(this);
    }
    if (hasActions_) Director::instance().actions().pause(this);
    for (const Ref<Node>& child : children())
        if (child->parent_ == this && child->running_) child->leave();
}

// Coordinates

Transform Node::toParent() const {
    // The shift is chosen so that the pivot lands on its place whatever the scale and rotation.
    // Size 100 by 50 with anchor 0.5, 0.5 has its pivot at 50, 25; at scale 2 that moves to 100,
    // 50, so position 200, 100 needs a shift of 100, 50. If the position is the corner, the place
    // is 250, 125 and the shift 150, 75.
    const Vec2 pivot{anchor_.x * size_.width, anchor_.y * size_.height};
    Transform t = Transform::scaledAndTurned(scale_, Vec2{rotation_, rotation_} + skew_);
    if (turn_ != 0) {
        // The turn shows only as a change of width by its cosine: 60 degrees halves it, 180 gives
        // -1 and so a mirror image.
        const float width = std::cos(radians(turn_));
        t.a *= width;
        t.c *= width;
    }
    const Vec2 moved = t.apply(pivot), place = positionIsCorner_ ? position_ + pivot : position_;
    t.tx = place.x - moved.x;
    t.ty = place.y - moved.y;
    return t;
}

Transform Node::toWorld() const {
    Transform t = toParent();
    for (const Node* node = parent_; node; node = node->parent_) t = node->toParent() * t;
    return t;
}

Rect Node::boundingBox() const {
    return toParent().apply(content());
}

bool Node::isInsideClips(Vec2 worldPoint) const {
    // Starts at the parent, so the node's own clipping doesn't count. The point is taken into each
    // clipping ancestor's space, where the content is an upright rectangle even if the ancestor is
    // turned.
    for (const Node* node = parent_; node; node = node->parent_)
        if (node->clips_ && !node->content().contains(node->worldToNode(worldPoint))) return false;
    return true;
}

// Timers

Scheduler& Node::timers() {
    // Stays set from the first timer on; nodes that never had one skip the scheduler calls.
    hasTimers_ = true;
    return Director::instance().scheduler();
}

void Node::scheduleUpdate() {
    schedule(kUpdateKey, [this](float seconds) { update(seconds); });
}
void Node::unscheduleUpdate() {
    unschedule(kUpdateKey);
}

void Node::schedule(std::string_view key, TimerFunction function, float interval, Clock clock) {
    timers().schedule(this, key, std::move(function),
                      {.interval = interval, .clock = clock, .paused = !running_});
}

void Node::scheduleTimes(std::string_view key, TimerFunction function, int calls, float interval, float delay,
                         Clock clock) {
    // The scheduler reads 0 calls as endless, so a count of 0 or less cancels the key instead.
    if (calls <= 0) return unschedule(key);
    timers().schedule(
        this, key, std::move(function),
        {.interval = interval, .calls = calls, .delay = delay, .clock = clock, .paused = !running_});
}

void Node::scheduleOnce(std::string_view key, TimerFunction function, float delay, Clock clock) {
    scheduleTimes(key, std::move(function), 1, 0, std::max(delay, 0.f), clock);
}

void Node::unschedule(std::string_view key) {
    if (hasTimers_) timers().unschedule(this, key);
}
void Node::unscheduleAll() {
    if (hasTimers_) timers().unscheduleAll(this);
}
bool Node::isScheduled(std::string_view key) const {
    return hasTimers_ && Director::instance().scheduler().isScheduled(this, key);
}

void Node::setPaints(bool paints) {
    if (!paints) return Director::instance().painting().unschedule(this, kPaintKey);
    hasTimers_ = true;
    // The timer goes on while the node is hidden and checks at each call, so showing or hiding an
    // ancestor needs no rescheduling.
    const auto paintWhenShown = [this](float) {
        if (isShown()) paint();
    };
    Director::instance().painting().schedule(this, kPaintKey, paintWhenShown, {.paused = !running_});
}

// Actions

Action* Node::runAction(Action* action) {
    if (!action) return nullptr;
    hasActions_ = true;
    return Director::instance().actions().run(this, action, !running_);
}
void Node::stopAction(Action* action) {
    if (action && hasActions_) Director::instance().actions().stop(action);
}
void Node::stopActionByTag(int tag) {
    if (hasActions_) Director::instance().actions().stopByTag(this, tag);
}
void Node::stopAllActions() {
    if (hasActions_) Director::instance().actions().stopAll(this);
}
int Node::runningActions() const {
    return hasActions_ ? Director::instance().actions().count(this) : 0;
}

void Node::endTimersAndActions() {
    unscheduleAll();
    stopAllActions();
    for (const Ref<Node>& child : children_) child->endTimersAndActions();
}

// Drawing

void Node::visit(Renderer& renderer) {
    if (!visible_) return;
    const Renderer::NodeState above = renderer.node();
    Renderer::NodeState own{above.world * toParent(), color_, shader()};
    // Only the direct parent's flag counts. The tint from above already holds what that parent
    // inherited, so a node whose parent doesn't cascade starts afresh with its own colour.
    if (parent_ && parent_->cascades_) own.tint = color_ * above.tint;
    renderer.setNode(own);
    if (clips_) renderer.pushClip(own.world.apply(content()));
    visitContent(renderer);
    if (clips_) renderer.popClip();
    // Siblings drawn next build on the parent's state, so it has to be put back.
    renderer.setNode(above);
}

void Node::visitContent(Renderer& renderer) {
    sortChildren();
    // An index and a fresh size check at each turn, with a reference to the child being visited,
    // let a visit change the list. Children at -1, 0 and 3 give the order -1, own picture, 0, 3.
    size_t next = 0;
    const auto visitBelow = [&](int z) {
        for (; next < children_.size() && children_[next]->z_ < z; ++next) {
            const Ref<Node> child = children_[next];
            child->visit(renderer);
        }
    };
    visitBelow(0);
    draw(renderer);
    while (next < children_.size()) {
        const Ref<Node> child = children_[next++];
        child->visit(renderer);
    }
}

}  // namespace engine
