// Points, sizes, rectangles, colours and the affine transform of the scene.
#pragma once
#include <cmath>
#include <cstdint>

namespace engine {

struct Vec2 {
    float x = 0, y = 0;
    constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vec2 operator*(float k) const { return {x * k, y * k}; }
    constexpr Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    constexpr bool operator==(const Vec2&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0, height = 0;
    constexpr Size operator*(float k) const { return {width * k, height * k}; }
    constexpr bool operator==(const Size&) const = default;
};

/// A rectangle with its lower-left corner at (x, y).
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    constexpr float right() const { return x + width; }
    constexpr float top() const { return y + height; }
    constexpr Vec2 origin() const { return {x, y}; }
    constexpr Vec2 center() const { return {x + width / 2, y + height / 2}; }
    constexpr Size size() const { return {width, height}; }
    constexpr bool contains(Vec2 p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    constexpr bool operator==(const Rect&) const = default;
    /// The common part; its size is 0 when there is none.
    Rect intersection(const Rect& o) const;
};

struct Color {
    uint8_t r = 255, g = 255, b = 255, a = 255;
    constexpr bool operator==(const Color&) const = default;
    /// Each channel with its own; 255 leaves a channel as it is.
    constexpr Color operator*(Color o) const {
        const auto channel = [](uint32_t x, uint32_t y) {
            const uint32_t product = x * y + 128;
            return static_cast<uint8_t>((product + (product >> 8)) >> 8);
        };
        return {channel(r, o.r), channel(g, o.g), channel(b, o.b), channel(a, o.a)};
    }
    static constexpr Color white() { return {}; }
    static constexpr Color black() { return {0, 0, 0, 255}; }
};

/// x' = a·x + c·y + tx, y' = b·x + d·y + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    constexpr Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// The box around the four transformed corners.
    Rect apply(const Rect& r) const;
    /// First `inner`, then this.
    constexpr Transform operator*(const Transform& inner) const {
        return {a * inner.a + c * inner.b,        b * inner.a + d * inner.b,
                a * inner.c + c * inner.d,        b * inner.c + d * inner.d,
                a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    /// Scales, then turns each axis by its own clockwise angle in degrees; both alike are a rotation.
    static Transform scaledAndTurned(Vec2 scale, Vec2 degrees);
    /// The inverse; a flattened transform (scale 0) gives one that maps everything far outside any node.
    Transform inverse() const;
};

}  // namespace engine
