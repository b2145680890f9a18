// Screen-sized nodes.
#pragma once
#include "engine/input/Event.h"
#include "engine/scene/Node.h"

namespace engine {

class Scene : public Node {
public:
    static Scene* create();
    bool init() override;
};

/// Position is the lower-left corner, the pivot is the centre, the size that of the design area.
class Layer : public Node {
public:
    static Layer* create();
    bool init() override;

    // For subclasses that bind a listener to them.
    virtual bool onTouchBegan(Touch&) { return true; }
    virtual void onTouchMoved(Touch&) {}
    virtual void onTouchEnded(Touch&) {}
    virtual void onTouchCancelled(Touch&) {}
    virtual void onKeyReleased(Key) {}
};

/// A layer filled with its colour.
class ColorLayer : public Layer {
public:
    static ColorLayer* create(Color color);
    static ColorLayer* create(Color color, Size size);
    bool init(Color color, Size size);
    void draw(Renderer& renderer) override;
};

}  // namespace engine
