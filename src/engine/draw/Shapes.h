// Clipping and plain shapes.
#pragma once
#include <vector>

#include "engine/scene/Node.h"

namespace engine {

/// Shows its children, and lets them take touches, only inside its own content rectangle.
/// Position is the lower-left corner, the pivot is the centre.
class ClipRectNode : public Node {
public:
    static ClipRectNode* create(Size size);
};

/// Shows its children only where the stencil node draws (or doesn't). The stencil lies in this node's space
/// but is no child: it has neither timers nor touches.
class StencilNode : public Node {
public:
    static StencilNode* create(Node* stencil = nullptr);
    Node* stencil() const { return stencil_; }
    /// Shows the children outside of the shape instead.
    void setInverted(bool inverted) { inverted_ = inverted; }
    /// From 0 to 1: only stencil pixels above it count. Below 0 (at first): the drawn shape, whatever its
    /// colour.
    void setAlphaThreshold(float threshold) { threshold_ = threshold; }

protected:
    void visitContent(Renderer& renderer) override;

private:
    Ref<Node> stencil_;
    bool inverted_ = false;
    float threshold_ = -1;
};

/// Filled rectangles and polygons.
class DrawNode : public Node {
public:
    static DrawNode* create();
    void addRect(const Rect& rect, Color color);
    /// Convex, 3 points or more.
    void addPolygon(std::vector<Vec2> points, Color color);
    void clear() { shapes_.clear(); }
    void draw(Renderer& renderer) override;

private:
    struct Shape {
        std::vector<Vec2> points;
        Color color;
    };
    std::vector<Shape> shapes_;
};

}  // namespace engine
