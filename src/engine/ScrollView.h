// Views that show a part of a larger content.
#pragma once
#include "engine/Layer.h"

namespace engine {

class ScrollView;

class ScrollDelegate {
public:
    /// After every move of the content, by finger, spring or code.
    virtual void didScroll(ScrollView*) {}
    virtual void didZoom(ScrollView*) {}

protected:
    ~ScrollDelegate() = default;
};

enum class ScrollDirection { Horizontal, Vertical, Both };

/// Position is the lower-left corner; the content is clipped to the view's size.
class ScrollView : public Layer {
public:
    static ScrollView* create(Size viewSize, Node* container = nullptr);
    bool init(Size viewSize, Node* container);

    Size viewSize() const { return contentSize(); }
    void setViewSize(Size size);
    /// What scrolls; added nodes go into it.
    Node* container() const { return container_; }
    void addChild(Node* child, int z, int tag) override;
    using Layer::addChild;
    void setContainerSize(Size size);
    Size containerSize() const;

    void setDirection(ScrollDirection direction) { direction_ = direction; }
    ScrollDirection direction() const { return direction_; }
    /// The container's position: from view − content to 0 on each axis.
    Vec2 offset() const;
    /// At once, or over the given seconds.
    void setOffset(Vec2 offset, float seconds = 0);
    Vec2 minOffset() const;
    Vec2 maxOffset() const;

    /// With scrolling off it takes no touches, and what lies behind gets them.
    void setScrolls(bool scrolls) { scrolls_ = scrolls; }
    bool scrolls() const { return scrolls_; }
    /// Lets the finger pull past the ends; it springs back. On at first.
    void setBounces(bool bounces) { bounces_ = bounces; }
    /// Content of a free view may be zoomed between these; 1 and 1 at first.
    void setZoomRange(float least, float most);
    float zoom() const;
    void setZoom(float zoom);

    void setDelegate(ScrollDelegate* delegate) { delegate_ = delegate; }
    bool isDragging() const { return dragging_; }
    /// True from the moment the finger moved the content until the next touch.
    bool isTouchMoved() const { return moved_; }

    bool onTouchBegan(Touch& touch) override;
    void onTouchMoved(Touch& touch) override;
    void onTouchEnded(Touch& touch) override;
    void onTouchCancelled(Touch& touch) override;
    void onExit() override;

protected:
    const Rect* clipArea() const override;
    /// The content moved; `notify` false while the view is being built.
    virtual void contentMoved(bool notify);
    void place(Vec2 offset, bool notify);

private:
    void settle();

    Ref<Node> container_;
    ScrollDelegate* delegate_ = nullptr;
    ScrollDirection direction_ = ScrollDirection::Both;
    bool scrolls_ = true, bounces_ = true, dragging_ = false, moved_ = false;
    float leastZoom_ = 1, mostZoom_ = 1;
    Vec2 speed_;
    mutable Rect clip_;
};

}  // namespace engine
