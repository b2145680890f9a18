// Views that show a part of a larger content.
#pragma once
#include "engine/scene/Layer.h"

namespace engine {

class ScrollView;

class ScrollDelegate {
public:
    /// After every move of the content, by finger, spring or code.
    virtual void scrollViewDidScroll(ScrollView*) {}

protected:
    ~ScrollDelegate() = default;
};

enum class ScrollDirection { Horizontal, Vertical, Both };

/// Position is the lower-left corner; the content is clipped to the view's size.
/// The view swallows every touch that begins inside it. The content follows the finger once that has moved
/// more than 10 units along a scroll axis. Inside another scroll view, the one that scrolls along the drag
/// follows it. A touch that stops a quick glide is for the view alone, and no tap.
class ScrollView : public Layer {
public:
    /// Without a container it makes an empty one.
    static ScrollView* create(Size viewSize, Node* container = nullptr);
    bool init(Size viewSize, Node* container);

    /// What scrolls. Scaling it zooms.
    Node* container() const { return container_; }
    /// Children go into the container.
    void addChild(Node* child, int z, int tag) override;
    using Layer::addChild;
    void removeChild(Node* child) override;
    void removeAllChildren() override;
    Node* childByTag(int tag) const override { return container_->childByTag(tag); }
    void setContainerSize(Size size) { container_->setContentSize(size); }

    void setDirection(ScrollDirection direction) { direction_ = direction; }
    ScrollDirection direction() const { return direction_; }
    /// The container's lower-left corner in the view: from `leastOffset` (right end, top) to 0 (left,
    /// bottom).
    Vec2 offset() const { return container_->position(); }
    Vec2 leastOffset() const;
    /// At once, or over the given seconds.
    virtual void setOffset(Vec2 offset, float seconds = 0);

    /// With scrolling off it takes no touches, and what lies behind gets them.
    void setScrolls(bool scrolls) { scrolls_ = scrolls; }
    bool scrolls() const { return scrolls_; }
    /// Lets the finger pull past the ends; the content springs back. On at first.
    void setBounces(bool bounces) { bounces_ = bounces; }

    void setDelegate(ScrollDelegate* delegate) { delegate_ = delegate; }

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    /// Moves the content at once, up to its end. A list that lies across leaves it to what is behind.
    bool onWheel(Vec2 point, Vec2 way);
    void onEnter() override;
    void update(float seconds) override;

protected:
    /// Where the content comes to rest: short content lies at the top and at the left.
    Vec2 restingOffset(Vec2 offset) const;
    /// Moves the content and tells about it.
    void place(Vec2 offset);
    /// Ends gliding and travelling.
    void halt();
    virtual void contentMoved() {}
    void notifyScrolled();
    /// True while the touch in hand has neither scrolled nor strayed from its start.
    bool isTap() const { return !followed_ && !strayed_ && offset() == offsetAtTouch_; }

private:
    enum class Motion { None, Finger, Glide, Travel };

    void addBrake();
    float distanceAlong(const Touch& touch) const;
    Vec2 pullOfStep() const;
    void setMotion(Motion motion);
    void travelTo(Vec2 offset, float seconds);
    void comeToRest();

    Ref<Node> container_;
    ScrollDelegate* delegate_ = nullptr;
    ScrollDirection direction_ = ScrollDirection::Both;
    bool scrolls_ = true, bounces_ = true;

    // The touch in hand
    WeakRef<ScrollView> outer_;  ///< an enclosing view that may take the drag over
    bool followed_ = false, strayed_ = false;
    Vec2 offsetAtTouch_;

    Motion motion_ = Motion::None;
    Vec2 speed_, pulled_;  ///< units a step; what the finger moved that no step has counted
    Vec2 from_, to_;
    float elapsed_ = 0, length_ = 0;
};

}  // namespace engine
