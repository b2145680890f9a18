/*
 * Scrolls a container node inside a clipped view by finger, wheel or code. The touch methods and
 * setOffset choose a motion, and update, scheduled only while there is one, turns it into steps:
 * it measures the finger's speed, lets a glide run out or travels to a target. These moves pass
 * through place, which lets a subclass adjust before the delegate is told. In nested views a touch
 * begins in both, and outer_ links to the enclosing one while that may still take the drag.
 */
#include "engine/widgets/ScrollView.h"

#include <algorithm>

#include "engine/scene/Director.h"

namespace engine {
namespace {

/// How far a finger may stray and still tap, and how far it moves before the content follows.
constexpr float kSlack = 10;
constexpr float kSpringSeconds = 0.15f;

// A glide loses this share of its speed each step, more of it past an end, and stops below the least speed.
constexpr float kGlideDrag = 0.95f, kOverPullDrag = 0.6f, kLeastGlide = 0.5f;

}  // namespace

ScrollView* ScrollView::create(Size viewSize, Node* container) {
    return makeInit<ScrollView>(viewSize, container);
}

bool ScrollView::init(Size viewSize, Node* container) {
    if (!Layer::init()) return false;
    setContentSize(viewSize);
    setClips(true);
    container_ = container ? container : Node::create();
    container_->setAnchor({0, 0});
    // Layer's own addChild is named because the override puts children into the container, which
    // can't go into itself.
    Layer::addChild(container_, container_->z(), container_->tag());
    TouchListener* const touches = touchListenerOf(this, true);
    touches->setCover(TouchListener::Cover::Veil);  // what it holds may be built anew with each tap
    touches->onWheel = [this](Vec2 point, Vec2 way) { return onWheel(point, way); };
    Director::instance().events().add(touches, this);
    addBrake();
    return true;
}

/// Comes before the content, whose buttons pass too quickly to be meant.
void ScrollView::addBrake() {
    constexpr float kQuickGlide = 2;
    TouchListener* const touches = touchListenerOf(this, true);
    touches->setCover(TouchListener::Cover::Veil);
    touches->setBeforeChildren(true);
    touches->onBegan = [this](Touch& touch) {
        const bool moves = motion_ == Motion::Glide || motion_ == Motion::Travel;
        // A spring back carries a speed and can be caught here; a travel started by setOffset has
        // speed zero and is not. The stray flag must be set after onTouchBegan, which clears it.
        if (!moves || speed_.length() <= kQuickGlide || !onTouchBegan(touch)) return false;
        strayed_ = true;  // no tap
        return true;
    };
    Director::instance().events().add(touches, this);
}

void ScrollView::addChild(Node* child, int z, int tag) {
    container_->addChild(child, z, tag);
}
void ScrollView::removeChild(Node* child) {
    container_->removeChild(child);
}
void ScrollView::removeAllChildren() {
    container_->removeAllChildren();
}

// Place of the content

Vec2 ScrollView::leastOffset() const {
    const Size view = contentSize(), content = container_->contentSize();
    return {view.width - content.width * container_->scaleX(),
            view.height - content.height * container_->scaleY()};
}

// The two axes apply their bounds in a different order, which decides where short content goes.
// With a view 300 high and content 200 high, least.y is 100, so y ends at 100, the top; on x the
// last bound is 0, the left.
Vec2 ScrollView::restingOffset(Vec2 offset) const {
    const Vec2 least = leastOffset();
    if (direction_ != ScrollDirection::Vertical) offset.x = std::min(std::max(offset.x, least.x), 0.f);
    if (direction_ != ScrollDirection::Horizontal) offset.y = std::max(std::min(offset.y, 0.f), least.y);
    return offset;
}

void ScrollView::place(Vec2 offset) {
    if (offset == container_->position()) return;
    container_->setPosition(offset);
    contentMoved();
    notifyScrolled();
}

void ScrollView::notifyScrolled() {
    if (delegate_) delegate_->scrollViewDidScroll(this);
}

void ScrollView::setOffset(Vec2 offset, float seconds) {
    if (seconds > 0) return travelTo(offset, seconds);
    halt();
    place(offset);
}

// Motion

void ScrollView::setMotion(Motion motion) {
    // Only a change between none and some motion touches the schedule, so going from Finger to
    // Glide doesn't schedule twice.
    if ((motion_ == Motion::None) != (motion == Motion::None)) {
        if (motion == Motion::None)
            unscheduleUpdate();
        else
            scheduleUpdate();
    }
    motion_ = motion;
}

void ScrollView::halt() {
    if (motion_ != Motion::Finger) setMotion(Motion::None);
}

void ScrollView::travelTo(Vec2 offset, float seconds) {
    from_ = this->offset();
    to_ = offset;
    speed_ = {};
    elapsed_ = 0;
    length_ = seconds;
    setMotion(Motion::Travel);
}

void ScrollView::comeToRest() {
    const Vec2 rest = restingOffset(offset());
    if (rest == offset()) return setMotion(Motion::None);
    travelTo(rest, kSpringSeconds);
    speed_ = (rest - offset()) * (Director::kStep / kSpringSeconds);
}

/// A slow frame brings the finger's way of several steps at once.
Vec2 ScrollView::pullOfStep() const {
    // With 12 units pulled and three steps left, this step gets 4; update takes them off, so the
    // next one shares what remains.
    return pulled_ * (1.f / static_cast<float>(Director::instance().shownStepsLeft()));
}

void ScrollView::update(float seconds) {
    // The finger keeps its pace when a battle runs faster.
    if (!Director::instance().isShownStep()) return;
    const Vec2 pull = pullOfStep();
    pulled_ = pulled_ - pull;
    if (motion_ == Motion::Finger) {
        speed_ = (speed_ + pull) * 0.5f;
    } else if (motion_ == Motion::Travel) {
        elapsed_ += seconds;
        // Half a step of tolerance makes up for rounding in the sum: with steps of 0.05 and a
        // length of 0.15, the third step arrives even at 0.1499.
        const bool arrived = elapsed_ > length_ - seconds / 2;
        // The motion ends before place, so a new one that the delegate starts from there isn't
        // overruled.
        if (arrived) setMotion(Motion::None);
        place(arrived ? to_ : from_ + (to_ - from_) * (elapsed_ / length_));
    } else if (motion_ == Motion::Glide) {
        // Of the first step's way the finger has made its last move already.
        const Vec2 next = offset() + speed_ - pull, within = restingOffset(next);
        speed_ = speed_ * (within == next ? kGlideDrag : kOverPullDrag);
        place(bounces_ ? next : within);
        // The delegate may have changed the motion during place, so it is checked again.
        if (motion_ == Motion::Glide && speed_.length() < kLeastGlide) comeToRest();
    }
}

void ScrollView::onEnter() {
    Layer::onEnter();
    // Timers ended with the removal.
    if (motion_ == Motion::None) return;
    const Motion before = motion_;
    // Cleared first so that setMotion sees a start and schedules update again. A travel goes on
    // from its elapsed time; a finger or glide only settles within the ends.
    motion_ = Motion::None;
    if (before == Motion::Travel)
        setMotion(before);
    else
        comeToRest();
}

// Touch

float ScrollView::distanceAlong(const Touch& touch) const {
    const Vec2 way = touch.location() - touch.start();
    return std::max(direction_ == ScrollDirection::Vertical ? 0 : std::abs(way.x),
                    direction_ == ScrollDirection::Horizontal ? 0 : std::abs(way.y));
}

bool ScrollView::onTouchBegan(Touch& touch) {
    if (!scrolls_ || !isShown() || !touch.isOn(*this)) return false;
    followed_ = strayed_ = false;
    offsetAtTouch_ = offset();
    speed_ = pulled_ = {};
    setMotion(Motion::Finger);
    outer_ = nullptr;
    // The first enclosing view that accepts ends the search; it has offered the touch to its own
    // outer views by then.
    for (Node* node = parent(); node && !outer_; node = node->parent())
        if (auto* view = dynamic_cast<ScrollView*>(node); view && view->onTouchBegan(touch)) outer_ = view;
    return true;
}

void ScrollView::onTouchMoved(Touch& touch) {
    if ((touch.location() - touch.start()).length() > kSlack) strayed_ = true;
    if (!followed_) {
        const float own = distanceAlong(touch);
        if (ScrollView* outer = outer_.get()) {
            // For a sideways list in an upright view, a drag of 4 across and 14 up goes to the
            // outer view; with 14 across and 4 up the list drops the outer one. When both pass the
            // slack equally, the inner view wins.
            if (outer->followed_ || outer->distanceAlong(touch) > std::max(own, kSlack))
                return outer->onTouchMoved(touch);
            if (own > kSlack) {
                outer_ = nullptr;
                outer->onTouchCancelled(touch);
            }
        }
        // From here on the content follows, without a jump.
        followed_ = own > kSlack;
        return;
    }
    Vec2 step = touch.locationIn(*this) - worldToNode(touch.previous());
    if (direction_ == ScrollDirection::Vertical) step.x = 0;
    if (direction_ == ScrollDirection::Horizontal) step.y = 0;
    // A timed setOffset may have replaced the finger's motion meanwhile; this move takes it back.
    setMotion(Motion::Finger);
    const Vec2 next = bounces_ ? offset() + step : restingOffset(offset() + step);
    // Counts what the content really moves, so pushing against an end without bounce builds up no
    // speed. It must come before place, which changes the offset.
    pulled_ += next - offset();
    place(next);
}

void ScrollView::onTouchEnded(Touch& touch) {
    if ((touch.location() - touch.start()).length() > kSlack) strayed_ = true;
    if (ScrollView* outer = outer_.get()) {
        outer_ = nullptr;
        if (outer->followed_)
            outer->onTouchEnded(touch);
        else
            outer->onTouchCancelled(touch);
    }
    // A travel begun during the touch runs on.
    if (motion_ != Motion::Finger) return;
    speed_ = (speed_ + pullOfStep()) * 0.5f;
    if (followed_ && speed_.length() >= 1)
        setMotion(Motion::Glide);
    else
        comeToRest();
}

bool ScrollView::onWheel(Vec2 point, Vec2 way) {
    if (direction_ == ScrollDirection::Vertical) way.x = 0;
    if (direction_ == ScrollDirection::Horizontal) way.y = 0;
    if (way == Vec2{} || !scrolls_ || !isShown() || !content().contains(worldToNode(point))) return false;
    setOffset(restingOffset(offset() + way));
    return true;
}

void ScrollView::onTouchCancelled(Touch& touch) {
    strayed_ = true;
    if (ScrollView* outer = outer_.get()) {
        outer_ = nullptr;
        outer->onTouchCancelled(touch);
    }
    if (motion_ == Motion::Finger) comeToRest();
}

}  // namespace engine
