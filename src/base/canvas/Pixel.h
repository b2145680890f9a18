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
    // Red and blue from 247 on carry into the bits above them. Without branches, many pixels go at once.
    constexpr Pixel kCarries = 0x1000100;
    const Pixel raised = (pixel & 0xff00ff) + 0x90009;
    return ((~raised & kCarries) | (pixel & 0xff00)) == 0;
}

/// `source` over `canvas` by its alpha, both shares rounded down.
constexpr Pixel blended(Pixel canvas, Pixel source) {
    // Two channels at a time.
    constexpr Pixel kRedBlue = 0xff00ff;
    const auto share = [](Pixel channels, Pixel part) {
        const Pixel product = channels * part;
        return (product + 0x10001 + (product >> 8 & kRedBlue)) >> 8 & kRedBlue;
    };
    const Pixel a = source >> 24, rest = 255 - a;
    const Pixel redBlue = share(canvas & kRedBlue, rest) + share(source & kRedBlue, a);
    const Pixel greenOnly = share(canvas >> 8 & 0xff, rest) + share(source >> 8 & 0xff, a);
    return redBlue | greenOnly << 8 | (a ? 0xff000000 : canvas & 0xff000000);
}
