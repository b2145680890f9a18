/*
 * Works out overlaps and bounding boxes of rectangles, and builds and inverts the transforms that
 * place nodes, returning new values throughout.
 */
#include "engine/scene/Geometry.h"

#include <algorithm>
#include <numbers>

namespace engine {

Rect Rect::intersection(const Rect& o) const {
    const float left = std::max(x, o.x), bottom = std::max(y, o.y);
    const float w = std::min(right(), o.right()) - left, h = std::min(top(), o.top()) - bottom;
    // Spans 0 to 10 and 20 to 30 give 10 - 20 = -10, which becomes 0.
    return {left, bottom, std::max(w, 0.f), std::max(h, 0.f)};
}

Rect Transform::apply(const Rect& r) const {
    const Vec2 p[] = {apply(r.origin()), apply(Vec2{r.right(), r.y}), apply(Vec2{r.x, r.top()}),
                      apply(Vec2{r.right(), r.top()})};
    // Turning can bring any corner to any side, so all four are compared.
    const auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
    const auto [bottom, top] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
    return {left, bottom, right - left, top - bottom};
}

Transform Transform::scaledAndTurned(Vec2 scale, Vec2 degrees) {
    if (degrees == Vec2{}) return {scale.x, 0, 0, scale.y, 0, 0};
    const Vec2 turn = degrees * (std::numbers::pi_v<float> / 180);
    // `turn.y` turns the x axis and `turn.x` the y axis; with both at 90 degrees, (1, 0) goes to
    // (0, -1).
    return {std::cos(turn.y) * scale.x,
            -std::sin(turn.y) * scale.x,
            std::sin(turn.x) * scale.y,
            std::cos(turn.x) * scale.y,
            0,
            0};
}

Transform Transform::inverse() const {
    constexpr float kFar = 1e9f;
    const float det = a * d - b * c;
    if (std::abs(det) < 1e-12f) return {0, 0, 0, 0, kFar, kFar};
    const float k = 1 / det;
    // Scale 2 with `tx` 10 inverts to scale 0.5 with `tx` -5, so 3 goes to 16 and back.
    return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
}

}  // namespace engine
