// A running scene that is never drawn, for quick tests of behaviour.
#pragma once
#include "engine/input/Event.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"

/// The design area is 640 × 400. One finger, in points of the scene: origin lower left.
class PlainStage {
public:
    PlainStage() {
        engine::Director::instance().setDesignSize({640, 400});
        engine::Director::instance().runScene(engine::Scene::create());
    }

    static engine::Scene& scene() { return *engine::Director::instance().scene(); }
    static engine::EventDispatcher& events() { return engine::Director::instance().events(); }
    static void frames(int count = 1) {
        for (; count > 0; --count) engine::Director::instance().frame();
    }

    /// The touches from now on that nothing in front hides from what lies behind.
    const int& countTouchesBehind() {
        auto* listener = engine::make<engine::TouchListener>();
        listener->onBegan = [this](engine::Touch&) { return ++behind_ > 0; };
        engine::Node* screen = engine::Node::create();
        scene().addChild(screen, -1);
        events().add(listener, screen);
        return behind_;
    }

    // Points of the scene, origin lower left.
    void press(engine::Vec2 point) { events().touchBegan(0, inView(at_ = point)); }
    void move(engine::Vec2 point) {
        events().touchMoved(0, inView(at_ = point));
        frames();
    }
    void lift() { events().touchEnded(0, inView(at_)); }
    void tap(engine::Vec2 point) {
        press(point);
        frames(3);
        lift();
    }
    /// In even steps of a frame each; the finger stays down.
    void dragTo(engine::Vec2 end, int steps = 10) {
        const engine::Vec2 start = at_;
        for (int i = 1; i <= steps; ++i)
            move(start + (end - start) * (static_cast<float>(i) / static_cast<float>(steps)));
    }
    /// A drag that rests at its end, so that nothing glides on.
    void drag(engine::Vec2 start, engine::Vec2 end) {
        press(start);
        dragTo(end);
        frames(20);
        lift();
        frames(20);
    }

    static engine::Vec2 inView(engine::Vec2 point) { return {point.x, 400 - point.y}; }

private:
    engine::Vec2 at_;
    int behind_ = 0;
};
