// Rectangles of one colour, and those that tint what lies below.
#include <algorithm>

#include "base/canvas/DBufferGraphics.h"

namespace {

constexpr Pixel kOpaque = makePixel(0, 0, 0);

// The shift moves the whole word, so the lowest bit of one channel lands in the top bit of the
// channel below it; the mask clears these strays. 0x000101 shifted gives 0x80, and the mask leaves
// 0. Alpha comes out as 255 whatever it was.
constexpr Pixel halved(Pixel pixel) {
    return (pixel >> 1 & 0x7f7f7f) | kOpaque;
}

}  // namespace

/// Calls `change` with each row's pixels, their count and the row's number.
template <class Change>
void DBufferGraphics::changeRows(int x, int y, int w, int h, Change change) {
    // The sides are cut to the canvas before `change` sees a row. On a canvas 100 wide, x = -5 and
    // w = 20 give left 0 and count 15. A rectangle beside the canvas gives a count of zero or
    // less, which keeps the loop from starting.
    const int left = std::max(x, 0), count = std::min(x + w, width) - left;
    const int bottom = std::min(y + h, height);
    for (int row = std::max(y, 0); count > 0 && row < bottom; ++row) change(at(left, row), count, row);
}

template <class Change>
void DBufferGraphics::changePixels(int x, int y, int w, int h, Change change) {
    changeRows(x, y, w, h,
               [change](Pixel* row, int count, int) { std::transform(row, row + count, row, change); });
}

void DBufferGraphics::fillRect(int x, int y, int w, int h) {
    changeRows(x, y, w, h,
               [color = foreground_](Pixel* row, int count, int) { std::fill_n(row, count, color); });
}

/// Sets every other pixel, like the dark squares of a chessboard.
void DBufferGraphics::fillCheckered(int x, int y, int w, int h, Pixel color) {
    changeRows(x, y, w, h, [color](Pixel* row, int count, int number) {
        // Odd canvas rows start one pixel later: row 2 sets 0, 2, 4 and row 3 sets 1, 3, 5,
        // counted from the cut left edge. The canvas pixel keeps its alpha; that of `color` is
        // dropped.
        for (int i = number % 2; i < count; i += 2) row[i] = (row[i] & kOpaque) | (color & ~kOpaque);
    });
}

void DBufferGraphics::fillTransRect_Black(int x, int y, int w, int h) {
    changePixels(x, y, w, h, halved);
}
void DBufferGraphics::fillTransRect_White(int x, int y, int w, int h) {
    // A halved channel is at most 127, so the OR adds 128 without a carry: 200 becomes 100 and
    // then 228, while 255 stays 255.
    changePixels(x, y, w, h, [](Pixel pixel) { return halved(pixel) | 0x808080; });
}
void DBufferGraphics::fillTransRect_Grey(int x, int y, int w, int h) {
    changePixels(x, y, w, h, [](Pixel pixel) {
        // Rounds down, so 255 becomes 223. Alpha shrinks along with the colours, unlike in
        // `halved`.
        const auto darker = [](int channel) { return channel * 7 / 8; };
        return makePixel(darker(red(pixel)), darker(green(pixel)), darker(blue(pixel)), darker(alpha(pixel)));
    });
}

void DBufferGraphics::fillTransRect_Red(int x, int y, int w, int h) {
    fillCheckered(x, y, w, h, makePixel(255, 0, 0));
}
void DBufferGraphics::fillTransRect_Green(int x, int y, int w, int h) {
    fillCheckered(x, y, w, h, makePixel(0, 255, 0));
}
void DBufferGraphics::fillTransRect_Blue(int x, int y, int w, int h) {
    fillCheckered(x, y, w, h, makePixel(0, 0, 255));
}
void DBufferGraphics::fillTransRect_TintRed(int x, int y, int w, int h) {
    fillCheckered(x, y, w, h, makePixel(127, 0, 0));
}
void DBufferGraphics::fillTransRect_TintBlack(int x, int y, int w, int h) {
    fillCheckered(x, y, w, h, makePixel(0, 0, 0));
}

void DBufferGraphics::fillTransRect_TintGreen(int x, int y, int w, int h) {
    changePixels(x, y, w, h, [](Pixel pixel) { return makePixel(0, green(pixel) / 2, 0, 0); });
}
void DBufferGraphics::fillTransRect_TintBlue(int x, int y, int w, int h) {
    changePixels(x, y, w, h, [](Pixel pixel) { return makePixel(red(pixel) / 2, 0, 0, 0); });
}

void DBufferGraphics::fillTransRectButRect_Black(int x, int y, int w, int h, int x1, int y1, int w1, int h1,
                                                 int x2, int y2, int w2, int h2) {
    // Both ends count: start 10 and size 5 take in 10 to 15.
    const auto within = [](int value, int start, int size) {
        return value >= start && value <= start + size;
    };
    // `left` repeats the cut made in changeRows, because `i` counts from there. Without it the
    // spared rectangles would shift whenever x is negative.
    changeRows(x, y, w, h, [&, left = std::max(x, 0)](Pixel* row, int count, int number) {
        const bool meetsFirst = within(number, y1, h1), meetsSecond = within(number, y2, h2);
        for (int i = 0; i < count; ++i) {
            const bool kept =
                (meetsFirst && within(left + i, x1, w1)) || (meetsSecond && within(left + i, x2, w2));
            if (!kept) row[i] = halved(row[i]);
        }
    });
}

void DBufferGraphics::DrawTransRect_FrameBlack(int x, int y, int w, int h) {
    fillTransRect_Black(x, y, w, h);
    const int right = x + w - 1, bottom = y + h - 1;
    setColor_RGB(0x949494);
    drawLine(x, y, right, y);
    drawLine(x, y, x, bottom);
    constexpr int kInnerLines[] = {0x000000, 0x202020, 0x414141};
    // The dark lines come after the light ones and so win the two corners they share. Each step
    // moves one pixel inwards and shortens the lines at both ends, which leaves the light edges
    // uncovered from the second step on.
    for (int inside = 0; inside < 3; ++inside) {
        setColor_RGB(kInnerLines[inside]);
        drawLine(x + inside, bottom - inside, right - inside, bottom - inside);
        drawLine(right - inside, y + inside, right - inside, bottom - inside);
    }
}
