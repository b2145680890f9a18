/*
 * Builds the actions that change a node over time and combines them. An action is started once per
 * run and then advanced with the seconds of each step; it returns -1 while it goes on, or the
 * seconds it had left over when it ended. Sequences and repeats hand that rest to what comes next,
 * so no time is lost between parts. Progress is kept in the action itself, which is why clone and
 * reversed build new ones; reversed gives null where no way back is known.
 */
#include "engine/scene/Action.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/draw/Sprite.h"
#include "engine/scene/Node.h"

namespace engine {
namespace {

// Steps add up to a hair less than the duration; the action ends all the same.
constexpr double kTolerance = 1e-5;

/// Offsets on this grid add without rounding, so that moves that overlap end exactly where they should.
float onGrid(float value) {
    // A power of two, so the cells are exact in binary: 0.3 becomes 307 / 1024.
    constexpr float kCells = 1024;
    return std::round(value * kCells) / kCells;
}

// Counts the time for its subclasses, which only take up the node's state in `begin` and draw a
// share of the way in `show`. A step beyond the end is cut to 1 and the rest given back: with a
// duration of 1 s, 0.9 s gone and a step of 0.3 s, it shows 1 and returns about 0.2.
class TimedAction : public Action {
public:
    // Negative times count as 0, which ends in the first step.
    explicit TimedAction(float seconds) : duration_(std::max(seconds, 0.f)) {}
    float duration() const override { return duration_; }
    void start(ActionRun& run) override {
        elapsed_ = 0;
        begin(run.node);
    }
    float advance(ActionRun& run, float seconds) override {
        elapsed_ += seconds;
        // True at once for a duration of 0, so the division below never sees one.
        const bool ends = elapsed_ + kTolerance >= duration_;
        show(run.node, ends ? 1 : static_cast<float>(elapsed_ / duration_));
        // Ending within the tolerance can leave a tiny negative rest, which the caller would take
        // for still running; hence the maximum with 0.
        return ends ? static_cast<float>(std::max(elapsed_ - duration_, 0.0)) : -1;
    }

protected:
    virtual void begin(Node&) {}
    /// `part` runs from 0 to exactly 1.
    virtual void show(Node&, float) {}

private:
    float duration_;
    // A double, so that many short steps add up with little error.
    double elapsed_ = 0;
};

class Wait : public TimedAction {
public:
    using TimedAction::TimedAction;
    Action* clone() const override { return make<Wait>(duration()); }
    // Waiting is the same in both directions.
    Action* reversed() const override { return clone(); }
};

// `amount_` is a distance when relative, otherwise the target. Only the distance can be turned
// round: for a target, the place it started from isn't known in advance.
class Move : public TimedAction {
public:
    Move(float seconds, Vec2 amount, bool relative)
        : TimedAction(seconds), amount_(amount), relative_(relative) {}
    Action* clone() const override { return make<Move>(duration(), amount_, relative_); }
    Action* reversed() const override {
        return relative_ ? make<Move>(duration(), amount_ * -1, true) : nullptr;
    }

protected:
    void begin(Node& node) override {
        // `last_` must start at the node's place, or the first step would take the difference for
        // someone else's move.
        from_ = last_ = node.position();
        to_ = relative_ ? from_ + amount_ : amount_;
    }
    void show(Node& node, float part) override {
        // What others moved since the last step counts on top.
        if (node.position() != last_) {
            // Both ends shift. Halfway from 0 to 100 the node was put at 50; if it is now at 60,
            // the way becomes 10 to 110 and ends at 110. Two overlapping moves thus add up, and
            // even a move to a fixed place ends beside it.
            const Vec2 shift = node.position() - last_;
            from_ += shift;
            to_ += shift;
        }
        const Vec2 way = to_ - from_;
        // The last step takes the end itself, so rounding on the way leaves no error.
        last_ = part == 1 ? to_ : from_ + Vec2{onGrid(way.x * part), onGrid(way.y * part)};
        node.setPosition(last_);
    }

private:
    Vec2 amount_, from_, to_, last_;
    bool relative_;
};

// Goes from the scale at its start to the target and sets it afresh each step, so changes by
// others in between are overwritten.
class ScaleTo : public TimedAction {
public:
    ScaleTo(float seconds, Vec2 scale) : TimedAction(seconds), to_(scale) {}
    Action* clone() const override { return make<ScaleTo>(duration(), to_); }

protected:
    void begin(Node& node) override { from_ = {node.scaleX(), node.scaleY()}; }
    void show(Node& node, float part) override {
        // The target is taken as it is at the end, since the sum could miss it by a rounding
        // error.
        const Vec2 scale = part == 1 ? to_ : from_ + (to_ - from_) * part;
        node.setScale(scale.x, scale.y);
    }

private:
    Vec2 to_, from_;
};

/// Multiplies, so that a press effect that is started again while it runs doesn't leave the node smaller.
class ScaleBy : public TimedAction {
public:
    ScaleBy(float seconds, Vec2 factor, bool divides)
        : TimedAction(seconds), factor_(factor), divides_(divides) {}
    Action* clone() const override { return make<ScaleBy>(duration(), factor_, divides_); }
    // Turns the flag round instead of storing 1 / factor, so that the way back can divide by the
    // very same number.
    Action* reversed() const override { return make<ScaleBy>(duration(), factor_, !divides_); }

protected:
    void begin(Node& node) override {
        x_.begin(node.scaleX());
        y_.begin(node.scaleY());
    }
    void show(Node& node, float part) override {
        const float x = x_.next(node.scaleX(), factor_.x, divides_, part);
        const float y = y_.next(node.scaleY(), factor_.y, divides_, part);
        node.setScale(x, y);
    }

private:
    // `applied` is the factor this action has put on so far, and `from` the scale without it.
    struct Axis {
        float from = 1, last = 1, applied = 1;
        void begin(float scale) {
            from = last = scale;
            applied = 1;
        }
        float next(float scale, float factor, bool divides, float part) {
            // Someone else changed the scale: its new base is found by taking out the own share.
            // With a factor of 0.5, halfway `applied` is 0.75; if the scale is now 1.5, the base
            // becomes 2 and the end 1. With a share of 0 the base can't be found and stays.
            if (scale != last && applied != 0) from = scale / applied;
            // A factor of 0 has no inverse and is used as it is.
            const float end = divides && factor != 0 ? 1 / factor : factor;
            applied = 1 + (end - 1) * part;
            // Dividing undoes the multiplication to the last bit, multiplying by the inverse doesn't.
            last = part == 1 && divides && factor != 0 ? from / factor : from * applied;
            return last;
        }
    };
    Vec2 factor_;
    bool divides_;
    Axis x_, y_;
};

class Rotate : public TimedAction {
public:
    Rotate(float seconds, float degrees) : TimedAction(seconds), degrees_(degrees) {}
    Action* clone() const override { return make<Rotate>(duration(), degrees_); }
    Action* reversed() const override { return make<Rotate>(duration(), -degrees_); }

protected:
    // Read anew at each start, so a repeated turn goes on from where the last one ended.
    void begin(Node& node) override { from_ = node.rotation(); }
    void show(Node& node, float part) override {
        // Turning for ever must not run out of digits.
        node.setRotation(std::fmod(from_ + degrees_ * part, 360.f));
    }

private:
    float degrees_, from_ = 0;
};

class Fade : public TimedAction {
public:
    Fade(float seconds, uint8_t opacity) : TimedAction(seconds), to_(opacity) {}
    Action* clone() const override { return make<Fade>(duration(), to_); }
    // The opposite opacity, not the one before: the way back from 255 leads to 0, from 55 to 200.
    Action* reversed() const override { return make<Fade>(duration(), static_cast<uint8_t>(255 - to_)); }

protected:
    void begin(Node& node) override { from_ = node.opacity(); }
    void show(Node& node, float part) override {
        // The difference is an int and may be negative. From 255 to 0, halfway is 127.5, which is
        // rounded to 128.
        const float opacity = static_cast<float>(from_) + static_cast<float>(to_ - from_) * part;
        node.setOpacity(static_cast<uint8_t>(std::lround(opacity)));
    }

private:
    uint8_t to_, from_ = 0;
};

// Shows the frames of an animation on a sprite. Clones share the animation but keep their own
// place in it. On a node that isn't a sprite nothing is shown, yet the time passes.
class Animate : public TimedAction {
public:
    explicit Animate(Animation* animation)
        : TimedAction(animation->secondsPerFrame *
                      static_cast<float>(animation->frames.size() * static_cast<size_t>(animation->loops))),
          animation_(animation) {}
    Action* clone() const override { return make<Animate>(animation_.get()); }

protected:
    void begin(Node& node) override {
        // Matches no frame, so the first step sets one.
        shown_ = -1;
        if (const auto* sprite = dynamic_cast<Sprite*>(&node)) before_ = sprite->frame();
    }
    void show(Node& node, float part) override {
        auto* sprite = dynamic_cast<Sprite*>(&node);
        const int count = static_cast<int>(animation_->frames.size());
        if (!sprite || count == 0) return;
        if (part == 1 && animation_->restoresFirst) return sprite->setFrame(before_);
        const int all = count * animation_->loops;
        // With 4 frames and 2 loops there are 8 steps: 0.6 gives 4.8, so step 4, which is frame 0
        // again. The small addition lifts products that fall just short of a whole number; the
        // limit keeps 1 on step 7, the last frame.
        const int step = std::min(static_cast<int>(part * static_cast<float>(all) + 1e-3f), all - 1);
        // The sprite is only touched when the frame changes.
        if (std::exchange(shown_, step % count) != step % count)
            sprite->setFrame(animation_->frames[static_cast<size_t>(shown_)]);
    }

private:
    Ref<Animation> animation_;
    SpriteFrame before_;
    int shown_ = -1;
};

// Runs a function once and takes no time: the whole step is handed on, so what follows in a
// sequence starts in the same step.
class Call : public Action {
public:
    explicit Call(std::function<void(Node&)> function, std::function<void(Node&)> opposite = {})
        : function_(std::move(function)), opposite_(std::move(opposite)) {}
    void start(ActionRun&) override {}
    float advance(ActionRun& run, float seconds) override {
        if (function_) function_(run.node);
        return seconds;
    }
    Action* clone() const override { return make<Call>(function_, opposite_); }
    // Swapped, so turning it round twice gives the first one again. Without an opposite there is
    // null, and then a sequence or group around it can't be reversed either.
    Action* reversed() const override { return opposite_ ? make<Call>(opposite_, function_) : nullptr; }

private:
    std::function<void(Node&)> function_, opposite_;
};

using Parts = std::vector<Ref<Action>>;

// Nulls are left out, so callers may pass optional parts.
Parts keep(const std::vector<Action*>& actions) {
    Parts parts;
    for (Action* action : actions)
        if (action) parts.emplace_back(action);
    return parts;
}

/// The parts changed by `change`; empty when one of them can't be.
template <class Change>
std::vector<Action*> changed(const Parts& parts, Change change) {
    std::vector<Action*> result;
    for (const Ref<Action>& part : parts) {
        result.push_back(change(*part));
        // Callers notice this by the size, which also lets a list without parts count as a
        // success.
        if (!result.back()) return {};
    }
    return result;
}

class Sequence : public Action {
public:
    explicit Sequence(const std::vector<Action*>& actions) : parts_(keep(actions)) {}
    float duration() const override {
        float sum = 0;
        for (const Ref<Action>& part : parts_) sum += part->duration();
        return sum;
    }
    void start(ActionRun&) override {
        next_ = 0;
        started_ = false;
    }
    // Goes through as many parts as fit in the step. With two parts of 1 s, a step of 1.25 s ends
    // the first and gives 0.25 s to the second. Without parts it returns the whole step.
    float advance(ActionRun& run, float seconds) override {
        while (next_ < parts_.size()) {
            Action& part = *parts_[next_];
            // Started only when its turn comes, so that it begins from the state the part before
            // left behind.
            if (!std::exchange(started_, true)) part.start(run);
            seconds = part.advance(run, seconds);
            // A part may have stopped the run; nothing behind it may follow then.
            if (seconds < 0 || run.stopped) return -1;
            ++next_;
            started_ = false;
        }
        return seconds;
    }
    Action* clone() const override {
        return sequence(changed(parts_, [](const Action& part) { return part.clone(); }));
    }
    Action* reversed() const override {
        std::vector<Action*> actions = changed(parts_, [](const Action& part) { return part.reversed(); });
        if (actions.size() != parts_.size()) return nullptr;
        // Each part is reversed, and so is their order: the last one is undone first.
        std::reverse(actions.begin(), actions.end());
        return sequence(actions);
    }

private:
    Parts parts_;
    size_t next_ = 0;
    bool started_ = false;
};

// Starts all parts in the same moment and ends with the longest.
class Together : public Action {
public:
    explicit Together(const std::vector<Action*>& actions) : parts_(keep(actions)), ended_(parts_.size()) {}
    float duration() const override {
        float longest = 0;
        for (const Ref<Action>& part : parts_) longest = std::max(longest, part->duration());
        return longest;
    }
    void start(ActionRun& run) override {
        std::fill(ended_.begin(), ended_.end(), false);
        for (const Ref<Action>& part : parts_) part->start(run);
    }
    float advance(ActionRun& run, float seconds) override {
        float left = seconds;
        bool running = false;
        for (size_t i = 0; i < parts_.size(); ++i) {
            // A part that has ended must not be advanced again; it would show its end once more or
            // call its function again.
            if (ended_[i]) continue;
            const float rest = parts_[i]->advance(run, seconds);
            if (run.stopped) return -1;
            ended_[i] = rest >= 0;
            running = running || rest < 0;
            // The smallest rest belongs to the part that ended last: 1 s and 2 s in a step of 3 s
            // leave 2 and 1, so 1 is returned. While a part still runs, this value isn't used.
            left = std::min(left, rest);
        }
        return running ? -1 : left;
    }
    Action* clone() const override {
        return together(changed(parts_, [](const Action& part) { return part.clone(); }));
    }
    Action* reversed() const override {
        const std::vector<Action*> actions =
            changed(parts_, [](const Action& part) { return part.reversed(); });
        return actions.size() == parts_.size() ? together(actions) : nullptr;
    }

private:
    // Must be declared before `ended_`, whose size the constructor takes from it.
    Parts parts_;
    std::vector<bool> ended_;
};

// Runs one action again and again, starting it afresh for each pass. With 0 times it ends at once
// and gives back the whole step.
class Repeat : public Action {
public:
    static constexpr int kForever = std::numeric_limits<int>::max();

    Repeat(Action* action, int times) : action_(action), times_(times) {}
    float duration() const override {
        return times_ == kForever ? std::numeric_limits<float>::infinity()
                                  : action_->duration() * static_cast<float>(times_);
    }
    void start(ActionRun&) override {
        done_ = 0;
        started_ = false;
    }
    float advance(ActionRun& run, float seconds) override {
        // Several passes fit in one step: 0.2 s repeated in a step of 0.5 s ends twice, and the
        // third pass begins with the last 0.1 s.
        while (done_ < times_) {
            const bool fresh = !std::exchange(started_, true);
            if (fresh) action_->start(run);
            const float left = action_->advance(run, seconds);
            if (left < 0 || run.stopped) return -1;
            started_ = false;
            // Endless ones aren't counted, so `done_` never reaches the limit. A pass that began
            // here and used no time would then loop for ever, so the step ends instead.
            if (times_ != kForever) ++done_;
            // Without end and without length: once a step.
            else if (fresh && left >= seconds)
                return -1;
            seconds = left;
        }
        return seconds;
    }
    Action* clone() const override { return make<Repeat>(action_->clone(), times_); }
    Action* reversed() const override {
        // Each pass is turned round; null is passed on, since there would be nothing to repeat.
        Action* back = action_->reversed();
        return back ? make<Repeat>(back, times_) : nullptr;
    }

private:
    Ref<Action> action_;
    int times_, done_ = 0;
    bool started_ = false;
};

}  // namespace

Action* moveTo(float seconds, Vec2 position) {
    return make<Move>(seconds, position, false);
}
Action* moveBy(float seconds, Vec2 distance) {
    return make<Move>(seconds, distance, true);
}
Action* scaleTo(float seconds, float scale) {
    return scaleTo(seconds, scale, scale);
}
Action* scaleTo(float seconds, float x, float y) {
    return make<ScaleTo>(seconds, Vec2{x, y});
}
Action* scaleBy(float seconds, float factor) {
    return scaleBy(seconds, factor, factor);
}
Action* scaleBy(float seconds, float x, float y) {
    return make<ScaleBy>(seconds, Vec2{x, y}, false);
}
Action* rotateBy(float seconds, float degrees) {
    return make<Rotate>(seconds, degrees);
}
// Starts from the node's present opacity, not from 0: one that is fully opaque already shows no
// change.
Action* fadeIn(float seconds) {
    return make<Fade>(seconds, uint8_t{255});
}
Action* fadeOut(float seconds) {
    return make<Fade>(seconds, uint8_t{0});
}
Action* delay(float seconds) {
    return make<Wait>(seconds);
}
Action* show() {
    return make<Call>([](Node& node) { node.setVisible(true); }, [](Node& node) { node.setVisible(false); });
}
Action* hide() {
    // Never null, as `show` has an opposite.
    return show()->reversed();
}
Action* removeSelf() {
    // Has no opposite, so a sequence with it can't be reversed.
    return make<Call>([](Node& node) { node.removeFromParent(); });
}
Action* call(std::function<void()> function) {
    return make<Call>([function = std::move(function)](Node&) {
        if (function) function();
    });
}
Action* animate(Animation* animation) {
    // A null animation becomes an action that ends in its first step, so whatever follows still
    // runs.
    return animation ? make<Animate>(animation) : delay(0);
}
Action* sequence(std::vector<Action*> actions) {
    return make<Sequence>(actions);
}
Action* together(std::vector<Action*> actions) {
    return make<Together>(actions);
}
Action* repeat(Action* action, int times) {
    return make<Repeat>(action, times);
}
Action* repeatForever(Action* action) {
    // Never ends by itself, so in a sequence nothing behind it gets a turn.
    return make<Repeat>(action, Repeat::kForever);
}

}  // namespace engine
