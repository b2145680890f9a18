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
    /// One shown frame: `timeScale` steps of 1/60 s, each with timers, actions and painting, then one
    /// drawing. `real` is the time since the last frame; real-time timers get it.
    void frame(float real = kStep);
    /// A frame that isn't drawn. Unless it is `painted`, no step of it is a painted one.
    void advance(float real, bool painted);
    /// Draws the scene as it stands; no time passes.
    void draw();
    void setTimeScale(int scale);
    int timeScale() const;
    /// True in the one step of a frame that is drawn; what counts real frames counts only those.
    bool isShownStep() const;
    /// True in a shown step whose picture somebody will look at; in the others, filling pixels is wasted.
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
