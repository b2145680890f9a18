/*
 * Paints into an array of pixels in memory and shows it as one texture. The setters keep colours
 * and clip for the calls that follow; rectangles are made of lines and lines of points, and the
 * point is where the clip is finally tested. Nothing reaches the screen before postScreen.
 */
#include "base/canvas/DBufferGraphics.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "engine/draw/Renderer.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Director.h"

DBufferGraphics::DBufferGraphics(int columns, int rows)
    : width(columns), height(rows), pixels_(static_cast<size_t>(columns) * rows), clip_{0, 0, columns, rows} {
    resetFont();
}

DBufferGraphics::~DBufferGraphics() = default;

void DBufferGraphics::resetBuffer() {
    std::fill(pixels_.begin(), pixels_.end(), 0);
}

void DBufferGraphics::resetClip() {
    clip_ = {0, 0, width, height};
}

void DBufferGraphics::setClip(int x, int y, int w, int h) {
    // Cut to the canvas, so that drawing within the clip can't leave the pixels: x = -5 and w = 20
    // give 0 to 15. A rectangle wholly outside gives a right edge left of the left one, which lets
    // nothing through.
    clip_ = {std::max(x, 0), std::max(y, 0), std::min(x + std::max(w, 0), width),
             std::min(y + std::max(h, 0), height)};
}

void DBufferGraphics::setColor_RGB(int rgb) {
    setColor_R_G_B(rgb >> 16 & 0xff, rgb >> 8 & 0xff, rgb & 0xff);
}

void DBufferGraphics::setColor_R_G_B(int r, int g, int b) {
    foreground_ = textColor_ = makePixel(r, g, b);
}

void DBufferGraphics::setBgColor_RGB(int rgb) {
    setBgColor_R_G_B(rgb >> 16 & 0xff, rgb >> 8 & 0xff, rgb & 0xff);
}

void DBufferGraphics::setBgColor_R_G_B(int r, int g, int b) {
    background_ = makePixel(r, g, b);
}

void DBufferGraphics::drawPoint(int x, int y) {
    const bool inClip = x >= clip_.left && x <= clip_.right && y >= clip_.top && y <= clip_.bottom;
    // The clip's right edge counts as inside but may equal the width; without the second test such
    // a point would land at the start of the next row.
    if (inClip && x < width && y < height) *at(x, y) = foreground_;
}

void DBufferGraphics::drawLine(int x1, int y1, int x2, int y2) {
    x1 = std::max(x1, clip_.left);
    y1 = std::max(y1, clip_.top);
    x2 = std::min(x2, clip_.right);
    y2 = std::min(y2, clip_.bottom);
    const bool steep = std::abs(y2 - y1) > std::abs(x2 - x1);
    // The loop below runs along the longer side, so that the line has no gaps; drawPoint gets the
    // coordinates swapped back.
    if (steep) {
        std::swap(x1, y1);
        std::swap(x2, y2);
    }
    if (x1 > x2) {
        std::swap(x1, x2);
        std::swap(y1, y2);
    }
    // Bresenham's method: error tells when the line is due to move sideways. From (0, 0) to (4, 2)
    // it starts at 0 and yields (0, 0), (1, 1), (2, 1), (3, 2), (4, 2).
    const int length = x2 - x1, rise = std::abs(y2 - y1), step = y2 > y1 ? 1 : -1;
    for (int x = x1, y = y1, error = 2 * rise - length; x <= x2; ++x, error += 2 * rise) {
        steep ? drawPoint(y, x) : drawPoint(x, y);
        if (error >= 0) {
            y += step;
            error -= 2 * length;
        }
    }
}

void DBufferGraphics::drawRect(int x1, int y1, int x2, int y2) {
    drawLine(x1, y1, x1, y2);
    drawLine(x1, y1, x2, y1);
    drawLine(x2, y1, x2, y2);
    drawLine(x1, y2, x2, y2);
}

void DBufferGraphics::postScreen(bool repainted) {
    const auto* const bytes = reinterpret_cast<const uint8_t*>(pixels_.data());
    const std::span rgba(bytes, pixels_.size() * sizeof(Pixel));
    // The first call has to hand over the pixels, whatever `repainted` says.
    if (!texture_)
        texture_ = engine::Texture::create(width, height, rgba);
    else if (repainted)
        texture_->setPixels(rgba);
    // Without a texture nothing is shown, and the next call tries again to create it.
    if (!texture_) return;
    const engine::Size size = texture_->size();
    const engine::Rect whole{0, 0, size.width, size.height};
    engine::Director::instance().renderer().draw(texture_, engine::Quad::of(whole, whole, size));
}
