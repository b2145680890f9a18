/*
 * Turns the real time between frames into fixed steps of 1/60 s and draws the scene once after
 * them. `frame` calls `advance`, which asks `stepsFor` how many steps are due and runs timers,
 * actions, tasks and painting in each; a frame without a step draws nothing. All data sits in one
 * `State`, which `shutDown` replaces, so references to the services hold only until then. The
 * renderer and the event dispatcher are made on first use.
 */
#include "engine/scene/Director.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>

#include "engine/draw/Label.h"
#include "engine/draw/Renderer.h"
#include "engine/input/Event.h"
#include "engine/scene/Action.h"
#include "engine/scene/Layer.h"
#include "engine/scene/Scheduler.h"
#include "engine/services/Audio.h"
#include "engine/services/Tasks.h"

namespace engine {
namespace {

/// Frames a second and draw calls in the lower left corner, measured over half a second.
class StatisticsDisplay {
public:
    void draw(Renderer& renderer) {
        using namespace std::chrono;
        ++frames_;
        const auto now = steady_clock::now();
        const double seconds = duration<double>(now - since_).count();
        // The first call has no time measured yet and shows 0.0; after that, 30 frames in 0.5 s
        // show as 60.0, and the count starts again.
        if (!label_ || seconds >= 0.5) {
            const Renderer::Statistics lastFrame = renderer.statistics();
            char text[64];
            std::snprintf(text, sizeof text, "%.1f fps, %d draws, %d quads", label_ ? frames_ / seconds : 0.0,
                          lastFrame.drawCalls, lastFrame.quads);
            if (!label_) {
                label_ = Label::create(text, 12);
                label_->setAnchor({0, 0});
            } else {
                label_->setText(text);
            }
            frames_ = 0;
            since_ = now;
        }
        label_->visit(renderer);
    }

private:
    Ref<Label> label_;
    int frames_ = 0;
    std::chrono::steady_clock::time_point since_ = std::chrono::steady_clock::now();
};

}  // namespace

struct Director::State {
    std::unique_ptr<View> view;
    std::unique_ptr<Renderer> renderer;
    Size design;
    Scheduler scheduler, painting;
    ActionManager actions;
    std::unique_ptr<EventDispatcher> events;
    Ref<Scene> scene;
    std::unique_ptr<StatisticsDisplay> statistics;
    int timeScale = 1, shownSteps = 1;
    float unspentSteps = 0;  ///< time that the frames so far lasted longer than their steps
    float unspentReal = 0;   ///< of frames without a step, for the real-time timers
    bool shownStep = true, paintedStep = true, paused = false, resumed = false, ended = false;

    /// The design area on the frame, in device pixels.
    Rect viewport() const {
        const Size frame = view ? view->frameSize() : design;
        // A design without area would divide by zero below, so the whole frame is used.
        if (design.width <= 0 || design.height <= 0) return {0, 0, frame.width, frame.height};
        // The smaller ratio fits both sides: a design of 480 x 320 on a frame of 1920 x 1080 gets
        // min(4, 3.375), so 1620 x 1080 with bars of 150 left and right.
        const Size shown = design * std::min(frame.width / design.width, frame.height / design.height);
        return {(frame.width - shown.width) / 2, (frame.height - shown.height) / 2, shown.width,
                shown.height};
    }

    /// The steps of 1/60 s that a frame makes up for: none while the game is ahead of a quick display. Mere
    /// rounding would leave out and double steps at 60 frames a second. After a frame without a step the next
    /// one may come a little early, or at 120 the trembling of the clock would decide which frames have one.
    int stepsFor(float real) {
        // At 120 frames a second each adds 0.5: the first rounds up to one step and leaves -0.5,
        // the second reaches 0 and gets none, the third has 0.5 again and gets one.
        constexpr float kMostSteps = 4, kEarly = 0.2f;
        const bool hadNone = unspentReal > 0;
        unspentSteps += real / kStep;
        if (unspentSteps <= (hadNone ? -kEarly : 0)) return 0;
        // The lower bound matters for a step that comes early, where rounding gives 0.
        const float steps = std::clamp(std::round(unspentSteps), 1.f, kMostSteps);
        // Below zero the game is ahead. At most one step is carried over: after 10 s away, 4 steps
        // run and 1 of the other 596 stays due.
        unspentSteps = std::min(unspentSteps - steps, 1.f);
        return static_cast<int>(steps);
    }

    // Painting comes after all that can change a node in this step, and the pool is drained last
    // so that autoreleased objects last through the step. `real` is 0 except in the last step of a
    // frame.
    void step(float real) {
        scheduler.step(kStep, real);
        actions.step(kStep);
        runMainThreadTasks();
        painting.step(kStep, real);
        drainAutoreleasePool();
    }

    void draw(Renderer& canvas) {
        canvas.begin(view->frameSize(), viewport(), design);
        if (scene) scene->visit(canvas);
        if (statistics) statistics->draw(canvas);
        if (canvas.end()) view->present();
    }
};

Director::Director() : state_(std::make_unique<State>()) {}
Director::~Director() = default;

Director& Director::instance() {
    // Never destroyed: nodes that live until the end of the program reach for it.
    static Director& director = *new Director;
    return director;
}

// The scene goes first, while the services it may reach for still exist, and tasks stop before the
// lists are cleared. The second drain frees what the clearing let go. The director itself stays,
// but view, design size, time scale and pause are back at their defaults.
void Director::shutDown() {
    Director& director = instance();
    director.runScene(nullptr);
    drainAutoreleasePool();
    stopTasks();
    State& state = *director.state_;
    state.scheduler.clear();
    state.painting.clear();
    state.actions.clear();
    drainAutoreleasePool();
    audio::shutDown();
    director.state_ = std::make_unique<State>();
}

bool Director::hasView() const {
    return state_->view != nullptr;
}

View* Director::view() const {
    return state_->view.get();
}

void Director::setView(std::unique_ptr<View> view) {
    // The renderer outlives the view, so it must hear of the loss before the assignment destroys
    // the old one.
    if (state_->renderer) state_->renderer->contextLost();
    state_->view = std::move(view);
    // Only an unset design takes the frame's size; a later view leaves it alone.
    if (state_->view && state_->design == Size{}) state_->design = state_->view->frameSize();
}

Size Director::frameSize() const {
    return state_->view ? state_->view->frameSize() : Size{};
}
void Director::setDesignSize(Size size) {
    state_->design = size;
}
Size Director::designSize() const {
    return state_->design;
}
Vec2 Director::visibleOrigin() const {
    return {};
}
Size Director::visibleSize() const {
    return state_->design;
}

Vec2 Director::frameToView(Vec2 pixel) const {
    const Rect viewport = state_->viewport();
    if (viewport.width <= 0) return pixel;
    // One factor serves both axes because the viewport keeps the design's proportions. With 480 x
    // 320 on 1920 x 1080, pixel (960, 540) gives (240, 160); pixels in the bars give points
    // outside the design.
    return (pixel - viewport.origin()) * (state_->design.width / viewport.width);
}

Vec2 Director::viewToScene(Vec2 point) const {
    return {point.x, state_->design.height - point.y};
}

void Director::setShowsStatistics(bool shows) {
    state_->statistics = shows ? std::make_unique<StatisticsDisplay>() : nullptr;
}

void Director::runScene(Scene* scene) {
    // Running the current scene again neither retires nor enters it.
    if (scene && scene == state_->scene) return;
    // `scene()` already returns the new scene while the old one retires; `old` keeps that one
    // alive until then and lets go before the new one enters.
    if (const Ref<Scene> old = std::exchange(state_->scene, Ref<Scene>(scene))) old->retire();
    if (scene) scene->enter();
}

Scene* Director::scene() const {
    return state_->scene;
}

void Director::frame(float real) {
    if (advance(real, true) && state_->view) state_->draw(renderer());
}

bool Director::advance(float real, bool painted) {
    if (state_->paused) return false;
    // The time away doesn't count.
    if (std::exchange(state_->resumed, false)) real = kStep;
    const int scale = state_->timeScale, shownSteps = state_->stepsFor(real), steps = shownSteps * scale;
    // Must follow `stepsFor`, which takes a value above 0 as the sign that the frame before had no
    // step.
    state_->unspentReal += real;
    if (steps == 0) return false;
    // A callback that pauses cuts the frame short; the steps left are dropped, but `unspentReal`
    // is kept for later. A new time scale counts from the next frame, as `scale` is a copy.
    for (int left = steps; left > 0 && !state_->paused; --left) {
        // With 2 shown steps at scale 3, `left` runs from 6 to 1: `shownSteps` is 2, 2, 2, 1, 1,
        // 1, and `shownStep` is true at 4 and 1, the last of each three.
        state_->shownSteps = (left + scale - 1) / scale;
        state_->shownStep = (left - 1) % scale == 0;
        state_->paintedStep = painted && left == 1;
        // The last step gets all real time since the last handover, so real-time timers count it
        // once, whatever the scale.
        state_->step(left == 1 ? std::exchange(state_->unspentReal, 0) : 0);
    }
    state_->shownSteps = shownSteps;
    state_->shownStep = state_->paintedStep = true;
    // Reports shown time without the scale: 2 shown steps are 1/30 s at any speed.
    events().frameShown(kStep * static_cast<float>(shownSteps));
    return true;
}

void Director::draw() {
    if (!state_->view) return;
    // Without this the renderer could take the picture for unchanged and skip it.
    renderer().pictureLost();
    state_->draw(renderer());
}

void Director::setTimeScale(int scale) {
    // `advance` divides by the scale, so it must be at least 1.
    state_->timeScale = std::max(scale, 1);
}
int Director::timeScale() const {
    return state_->timeScale;
}
bool Director::isShownStep() const {
    return state_->shownStep;
}
int Director::shownStepsLeft() const {
    return state_->shownSteps;
}
bool Director::isPaintedStep() const {
    return state_->paintedStep;
}

void Director::pause() {
    state_->paused = true;
}
void Director::resume() {
    // Without a pause before it, this does nothing, and the next frame keeps its real time.
    if (std::exchange(state_->paused, false)) state_->resumed = true;
}
bool Director::isPaused() const {
    return state_->paused;
}
void Director::end() {
    // Sets a flag and no more; steps still due in this frame run.
    state_->ended = true;
}
void Director::cancelEnd() {
    state_->ended = false;
}
bool Director::hasEnded() const {
    return state_->ended;
}

Scheduler& Director::scheduler() {
    return state_->scheduler;
}
Scheduler& Director::painting() {
    return state_->painting;
}
ActionManager& Director::actions() {
    return state_->actions;
}
EventDispatcher& Director::events() {
    if (!state_->events) state_->events = std::make_unique<EventDispatcher>();
    return *state_->events;
}

Renderer& Director::renderer() {
    if (!state_->renderer) state_->renderer = std::make_unique<Renderer>();
    return *state_->renderer;
}

}  // namespace engine
