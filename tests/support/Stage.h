// A running scene without a display.
#pragma once
#include <string>

#include "engine/draw/Image.h"
#include "engine/input/Event.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

namespace host {
class Window;
}

/// Opens a view without a display, runs an empty scene in it and plays the person in front of it.
/// Points are in design units, origin top left.
class Stage {
public:
    /// `scale`: pixels of the frame a design unit.
    explicit Stage(engine::Size design = {640, 400}, float scale = 1);
    ~Stage();

    engine::Scene& scene() { return *engine::Director::instance().scene(); }
    host::Window& window() { return window_; }
    void frames(int count = 1);

    void press(engine::Vec2 point);
    void move(engine::Vec2 point);
    void release(engine::Vec2 point);
    /// Down, a frame, up, a frame.
    void tap(engine::Vec2 point);
    /// Moves in `steps` frames.
    void drag(engine::Vec2 from, engine::Vec2 to, int steps = 10);

    /// What shows now.
    engine::Image picture();
    engine::Color pixel(engine::Vec2 point);
    /// Saves what shows as a PNG, to look at while a test is being written.
    void save(const std::string& path);

private:
    float scale_;
    host::Window& window_;
};

inline void Stage::press(engine::Vec2 point) {
    engine::Director::instance().events().touchBegan(0, point);
}
inline void Stage::move(engine::Vec2 point) {
    engine::Director::instance().events().touchMoved(0, point);
}
inline void Stage::release(engine::Vec2 point) {
    engine::Director::instance().events().touchEnded(0, point);
}

inline void Stage::tap(engine::Vec2 point) {
    press(point);
    frames();
    release(point);
    frames();
}

inline void Stage::drag(engine::Vec2 from, engine::Vec2 to, int steps) {
    press(from);
    for (int i = 1; i <= steps; ++i) {
        frames();
        move(from + (to - from) * (static_cast<float>(i) / static_cast<float>(steps)));
    }
    frames();
    release(to);
    frames();
}
