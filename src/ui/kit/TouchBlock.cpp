/*
 * Holds touches back and bounces pressed nodes, both through helper nodes that hang on the node
 * concerned. Their presence is the state: childOfKind finds them, so a second block adds nothing,
 * and a press during a bounce is dropped together with its callback. Both helpers take themselves
 * off when they leave the scene.
 */
#include "ui/kit/TouchBlock.h"

#include "engine/scene/Action.h"
#include "ui/kit/ChildOfKind.h"
#include "ui/kit/overlays/Overlays.h"

using namespace engine;

namespace {

/// Removes itself on leaving the scene, since a list's row may come back.
class HeldTouches : public Node {
public:
    void onEnter() override {
        Node::onEnter();
        setTouchEnabled(false);
    }
    void onExit() override {
        Node::onExit();
        setTouchEnabled(true);
        removeFromParent();
    }
};

/// Bounces its parent, and leaves it as it was however the bounce ends.
class ParentBounce : public Node {
public:
    ParentBounce(Node* node, std::function<void()> then) : scale_{node->scaleX(), node->scaleY()} {
        constexpr float kSeconds = 0.08f, kSmallest = 0.9f;
        // Hangs on the bounce itself, so that the block ends with it, before the callback runs.
        if (then) blockTouches(this);
        // The two factors cancel out: a scale of 0.5 goes to 0.45 and back in 0.16 seconds.
        action_ = node->runAction(sequence({scaleBy(kSeconds, kSmallest), scaleBy(kSeconds, 1 / kSmallest)}));
        scheduleOnce(
            "bounced",
            [this, then = std::move(then)](float) {
                removeFromParent();
                if (then) then();
            },
            2 * kSeconds);
    }
    void onExit() override {
        Node::onExit();
        if (!parent()) return;
        // An action cut short would leave a scale in between, from which the next bounce would
        // start.
        parent()->stopAction(action_);
        parent()->setScale(scale_.x, scale_.y);
        removeFromParent();
    }

private:
    Vec2 scale_;
    Ref<Action> action_;
};

}  // namespace

void blockTouches(Node* owner) {
    // The qualified call passes by any addChild that the owner's class overrides.
    if (!childOfKind<HeldTouches>(*owner)) owner->Node::addChild(make<HeldTouches>(), 0, Node::kNoTag);
}

void unblockTouches(Node* owner) {
    // Blocks aren't counted: one call ends them, however often blockTouches ran.
    if (Node* const block = childOfKind<HeldTouches>(*owner)) owner->Node::removeChild(block);
}

void pressBounce(Node* node, std::function<void()> then) {
    if (node && !childOfKind<ParentBounce>(*node)) node->addChild(make<ParentBounce>(node, std::move(then)));
}
