// The base of every screen, dialog and list layer.
#pragma once
#include "app/nodes/EventDelegate.h"
#include "engine/input/Event.h"
#include "engine/scene/Layer.h"

/// With touch, whatever `onTouchBegan` claims (all, unless overridden) is hidden from everything below. The
/// back key asks the player whether to quit.
class VxLayer : public engine::Layer, public EventDelegate {
public:
    explicit VxLayer(bool withTouch = true);
    static VxLayer* create();

    /// No effect without touch.
    void setSwallow(bool swallow);
    void setCover(engine::TouchListener::Cover cover);
    void onKeyReleased(engine::Key key) override;
    void onTouchMoved(engine::Touch& touch) override;

protected:
    ~VxLayer() override;
    /// Moves what a map or a page shows, as a finger or the mouse wheel asks for.
    virtual void drag(engine::Vec2) {}
    /// False where the layer leaves the mouse wheel to what lies behind.
    virtual bool onWheel(engine::Vec2 way);

private:
    engine::Ref<engine::KeyListener> keys_;
    engine::Ref<engine::TouchListener> touches_;
};
