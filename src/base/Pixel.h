// Pixels of the software canvas.
#pragma once
#include <cstdint>

/// Red, green, blue and alpha in the order of their bytes.
using Pixel = uint32_t;

constexpr int red(Pixel pixel) {
    return pixel & 0xff;
}
constexpr int green(Pixel pixel) {
    return pixel >> 8 & 0xff;
}
constexpr int blue(Pixel pixel) {
    return pixel >> 16 & 0xff;
}
constexpr int alpha(Pixel pixel) {
    return static_cast<int>(pixel >> 24);
}
constexpr Pixel makePixel(int r, int g, int b, int a = 255) {
    return static_cast<Pixel>(r | g << 8 | b << 16) | static_cast<Pixel>(a) << 24;
}

/// Magenta, which pictures without alpha use for their transparent parts.
constexpr bool isKeyColor(Pixel pixel) {
    return red(pixel) >= 247 && green(pixel) == 0 && blue(pixel) >= 247;
}
