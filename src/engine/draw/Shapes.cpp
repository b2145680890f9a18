/*
 * Limits where children show and draws filled shapes. The stencil node puts its work between
 * renderer calls whose order matters: first the shape, then the children held to it, then the end
 * of the stencil. The polygon node collects its shapes until they are cleared and cuts them into
 * quads again at each draw.
 */
#include "engine/draw/Shapes.h"

#include <algorithm>

#include "engine/draw/Renderer.h"

namespace engine {

ClipRectNode* ClipRectNode::create(Size size) {
    auto* node = makeInit<ClipRectNode>();
    node->setContentSize(size);
    node->setAnchor({0.5f, 0.5f});
    node->setPositionIsCorner(true);
    node->setClips(true);
    return node;
}

StencilNode* StencilNode::create(Node* stencil) {
    auto* node = makeInit<StencilNode>();
    node->stencil_ = stencil;
    return node;
}

void StencilNode::visitContent(Renderer& renderer) {
    renderer.beginShape(threshold_, inverted_);
    if (stencil_) stencil_->visit(renderer);
    renderer.endShape();
    Node::visitContent(renderer);
    renderer.endStencil();
}

DrawNode* DrawNode::create() {
    return makeInit<DrawNode>();
}

void DrawNode::addRect(const Rect& rect, Color color) {
    addPolygon({{rect.x, rect.y}, {rect.right(), rect.y}, {rect.right(), rect.top()}, {rect.x, rect.top()}},
               color);
}

void DrawNode::addPolygon(std::vector<Vec2> points, Color color) {
    if (points.size() >= 3) shapes_.push_back({std::move(points), color});
}

void DrawNode::draw(Renderer& renderer) {
    for (const Shape& shape : shapes_) {
        // A fan around the first point, two triangles a quad; the last one may be flat.
        const std::vector<Vec2>& points = shape.points;
        // Five points give i = 1 and 3, so the quads take the points 0, 1, 3, 2 and then 0, 3, 4,
        // 4; the second is a plain triangle.
        for (size_t i = 1; i + 1 < points.size(); i += 2) {
            const Vec2 last = points[std::min(i + 2, points.size() - 1)];
            renderer.draw(nullptr, {.corners = {points[0], points[i], last, points[i + 1]}, .uv = {}},
                          shape.color);
        }
    }
}

}  // namespace engine
