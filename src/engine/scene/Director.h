// The heart beat: view, running scene and one frame after the other.
#pragma once
#include <memory>
#include <string>

#include "engine/scene/Geometry.h"
#include "engine/scene/Object.h"
#include "engine/services/Platform.h"

namespace engine {

class ActionManager;
class EventDispatcher;
class Renderer;
class Scene;
class Scheduler;

/// For the thread that draws alone, like all that the host calls (see Platform.h).
class Director {
public:
    static constexpr float kStep = 1.f / 60;

    static Director& instance();

    // View
    bool hasView() const;
    /// Null before there is one.
    View* view() const;
    void setView(std::unique_ptr<View> view);
    Size frameSize() const;
    /// The whole design area is shown, centred, as large as fits.
    void setDesignSize(Size size);
    Size designSize() const;
    /// The part of the scene that shows, in design units.
    Vec2 visibleOrigin() const;
    Size visibleSize() const;
    /// From device pixels (origin top left) to design units (origin top left), and on to the scene (lower
    /// left).
    Vec2 frameToView(Vec2 pixel) const;
    Vec2 viewToScene(Vec2 point) const;
    void setShowsStatistics(bool shows);

    // Scene
    void runScene(Scene* scene);
    Scene* scene() const;

    // Time
    /// One shown frame: for each 1/60 s of `real`, the time since the last frame, `timeScale` steps, each
    /// with timers, actions and painting; then one drawing, unless that would change nothing. After a long
    /// stop the game goes on where it was, and where the display is quicker than the game some frames do
    /// nothing. Real-time timers get `real` itself.
    void frame(float real = kStep);
    /// A frame that isn't drawn. Unless it is `painted`, no step of it is a painted one. False without a
    /// step.
    bool advance(float real, bool painted);
    /// Draws the scene as it stands, whatever shows; no time passes.
    void draw();
    void setTimeScale(int scale);
    int timeScale() const;
    /// True in one step for each 1/60 s that passes, however fast the game runs; what follows a finger
    /// counts only those.
    bool isShownStep() const;
    /// Those of this frame still to come, with the current one; between frames, those of the last one that
    /// had any.
    int shownStepsLeft() const;
    /// True in a step whose picture somebody will look at; in the others, filling pixels is wasted.
    bool isPaintedStep() const;
    /// Stops and restarts `frame`; the time between doesn't count.
    void pause();
    void resume();
    bool isPaused() const;
    /// Asks the host to quit after this frame.
    void end();
    void cancelEnd();
    bool hasEnded() const;

    // Services
    Scheduler& scheduler();
    /// Calls `Node::paint` after timers and actions.
    Scheduler& painting();
    ActionManager& actions();
    EventDispatcher& events();
    Renderer& renderer();

    /// Removes the scene and frees all services, in order; tests start afresh with it.
    static void shutDown();

private:
    Director();
    ~Director();
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace engine
