// Points, sizes and rectangles of the node screens.
#pragma once
#include "engine/scene/Geometry.h"

using DPointF = engine::Vec2;
using DSizeF = engine::Size;

/// (x, y) is the lower-left corner.
struct DRectF : engine::Rect {
    constexpr DRectF() = default;
    constexpr DRectF(float left, float bottom, float w, float h) : Rect{left, bottom, w, h} {}
    constexpr DRectF(const engine::Rect& rect) : Rect(rect) {}

    constexpr float getTop() const { return top(); }
    constexpr float getRight() const { return right(); }
    constexpr DPointF getLeftBottom() const { return origin(); }
    constexpr DPointF getRightTop() const { return {right(), top()}; }
    constexpr DSizeF getSize() const { return size(); }
};
