// Pictures on the canvas. Whatever depends on the transform is decided a row or a block at a time, never
// a pixel at a time.
#include <algorithm>
#include <bit>
#include <cstring>

#include "base/canvas/DBufferGraphics.h"
#include "base/canvas/QmImage.h"

namespace {

/// Pixels worked on at once; a row is taken in blocks where it has to be turned round or recoloured.
constexpr int kBlock = 128;

using RowPainter = void (*)(Pixel* canvas, const Pixel* source, int count);

void copyRow(Pixel* canvas, const Pixel* source, int count) {
    std::memcpy(canvas, source, static_cast<size_t>(count) * sizeof(Pixel));
}

// For pictures whose gaps have the key colour; there the canvas stays as it is.
void copyLinePixel(Pixel* canvas, const Pixel* source, int count) {
    for (int i = 0; i < count; ++i) {
        const Pixel below = canvas[i], above = source[i];  // both are read, so that the loop can use vectors
        canvas[i] = isKeyColor(above) ? below : above;
    }
}

void drawLinePixel(Pixel* canvas, const Pixel* source, int count) {
    for (int i = 0; i < count; ++i) canvas[i] = blended(canvas[i], source[i]);
}

// Chooses the painter for rows that aren't recoloured. Pictures decoded by the engine are blended.
// The others mark their gaps with the key colour, which a plain draw copies like any other and a
// keyed or mirrored one leaves out.
RowPainter painterFor(const QmImage& image, int transform) {
    if (!image.hasTransparency) return copyRow;
    if (image.engineDecoded) return drawLinePixel;
    return transform == DBufferGraphics::kPlain ? copyRow : copyLinePixel;
}

// Colour effects

template <class Channel>
constexpr Pixel eachChannel(Pixel pixel, Pixel other, Channel channel) {
    return makePixel(channel(red(pixel), red(other)), channel(green(pixel), green(other)),
                     channel(blue(pixel), blue(other)));
}

/// `tenths` of the other one.
constexpr Pixel mixed(Pixel pixel, Pixel other, int tenths) {
    // Both parts are rounded down, so the sum stays within 255: 100 with 2 tenths of 255 gives 80
    // + 51 = 131.
    return eachChannel(pixel, other,
                       [tenths](int mine, int its) { return mine * (10 - tenths) / 10 + its * tenths / 10; });
}

constexpr Pixel grey(int light) {
    return makePixel(light, light, light);
}
// The sum of the channels, 0 to 765, not their average.
constexpr int light(Pixel pixel) {
    return red(pixel) + green(pixel) + blue(pixel);
}

/// The number of the one bit that is set, counted from 1; 0 for none or several.
int singleBit(int bits) {
    const auto set = static_cast<unsigned>(bits);
    // 4 gives 3. With several bits the choice would be unclear, so the effect is left out.
    return std::has_single_bit(set) ? std::countr_zero(set) + 1 : 0;
}

/// Recolours a block of a picture that is about to be drawn over the same part of the canvas.
void recolour(Pixel* pixels, const Pixel* canvas, int count, int transform) {
    using Canvas = DBufferGraphics;
    // Each effect works on what the one before it left, so the order of the tests below shapes the
    // result when several are combined.
    const auto apply = [=](auto effect) {
        for (int i = 0; i < count; ++i) pixels[i] = effect(pixels[i], canvas[i]);
    };
    if (transform & Canvas::kGreen) {
        apply([](Pixel p, Pixel) {
            // Green keeps half of itself and gains the average of the halved others: (200, 100,
            // 100) becomes (100, 125, 50). The sum can't pass 254.
            const int r = red(p) / 2, b = blue(p) / 2;
            return makePixel(r, green(p) / 2 + (r + b) / 2, b);
        });
    }
    if (transform & Canvas::kDark) {
        apply([](Pixel p, Pixel) { return makePixel(red(p) / 3, green(p) / 3, blue(p) / 3); });
    }
    if (transform & Canvas::kGrey) apply([](Pixel p, Pixel) { return grey(light(p) / 3); });
    if (transform & Canvas::kPaleGrey) {
        // The limit is for the sum of the channels, an average of 200; two shades of grey remain.
        apply([](Pixel p, Pixel) { return grey(light(p) < 600 ? 160 : 240); });
    }
    // The nine bits 5 to 13. Bit 5 gives 1 and so 2 tenths of white; bit 13, which is kWhite,
    // gives 9 and so all of it.
    if (const int lighter = singleBit(transform / Canvas::kLighten & 0x1ff)) {
        apply([=](Pixel p, Pixel) { return mixed(p, grey(255), lighter + 1); });
    }
    // The nine bits 14 to 22, from 1 tenth of the canvas to 9.
    if (const int tenths = singleBit(transform / Canvas::kMix & 0x1ff)) {
        apply([=](Pixel p, Pixel below) { return mixed(p, below, tenths); });
    }
    if (transform & Canvas::kOnlyLighter) {
        // Decided for each channel by itself: 100 over 200 becomes 30 + 140 = 170, while 200 over
        // 100 stays.
        apply([](Pixel p, Pixel below) {
            return eachChannel(
                p, below, [](int mine, int its) { return mine < its ? mine * 3 / 10 + its * 7 / 10 : mine; });
        });
    }
}

void drawWithEffects(Pixel* canvas, const Pixel* source, int count, int transform) {
    // Holds one block, so count must not exceed kBlock.
    Pixel made[kBlock];
    std::copy_n(source, count, made);
    recolour(made, canvas, count, transform);
    for (int i = 0; i < count; ++i) {
        // Judged by the source, since recolouring may have changed the key colour or the zeros
        // that mark a gap.
        const bool shows = source[i] != 0 && !isKeyColor(source[i]);
        // What shows is made opaque; the alpha of the source isn't blended here.
        canvas[i] = shows ? made[i] | 0xff000000 : canvas[i];
    }
}

/// Empties what the land covers. Column and row are those of the first pixel on the land's picture; `step` is
/// −1 for a unit that is turned round.
void hideBehind(const QmImage& land, int column, int row, int step, Pixel* pixels, int count) {
    constexpr int kLandSize = 48;
    // A smaller picture of land covers less, and nothing beyond its edge is read.
    const int columns = std::min<int>(kLandSize, land.width), rows = std::min<int>(kLandSize, land.height);
    if (row < 0 || row >= rows) return;
    for (int i = 0; i < count; ++i, column += step) {
        // A zero is what drawWithEffects takes for a gap.
        if (column >= 0 && column < columns && !isKeyColor(land.row(row)[column])) pixels[i] = 0;
    }
}
constexpr int landOffset(int size) {
    // Centres the land on the region: a width of 64 gives 8, so the land starts at column 8; a
    // width of 32 gives -8, and the land's first 8 columns fall outside.
    return (size - 48) / 2;
}

}  // namespace

// Cuts the region to the picture and the clip, then paints it row by row. Rows that are turned or
// recoloured pass through a block on the stack; the others go from the picture straight to the
// canvas.
void DBufferGraphics::drawRegion(const QmImage* image, int sx, int sy, int w, int h, int transform, int dx,
                                 int dy) {
    // Transforms above kMirrored are read as sums of bits, so 3 also takes the way through the
    // effects, though it has none of their bits.
    if (!image || transform < 0) return;
    const bool turned = transform & kMirrored, recoloured = transform > kMirrored;
    // The whole picture's place on the canvas, when the region is at its own.
    const int pictureX = turned ? dx + sx + w - image->width : dx - sx, pictureY = dy - sy;
    // The largest start and the smallest end win. If they leave nothing, the loops below don't
    // run, so a region outside the picture or the clip needs no test of its own.
    const int left = std::max({dx, pictureX, clip_.left}), top = std::max({dy, pictureY, clip_.top});
    const int right = std::min({dx + w, pictureX + image->width, clip_.right});
    const int bottom = std::min({dy + h, pictureY + image->height, clip_.bottom});

    const RowPainter paint = painterFor(*image, transform);
    // With no mask set, the unit is drawn as if nothing stood before it.
    const QmImage* const land = transform & kBehindLand ? mask : nullptr;
    // Without a block a row is painted in one go, as it can't be longer than the canvas is wide.
    const int step = turned || recoloured ? kBlock : width;
    Pixel block[kBlock];
    for (int y = top; y < bottom; ++y) {
        const Pixel* const row = image->row(y - pictureY);
        for (int x = left; x < right; x += step) {
            const int column = x - pictureX, count = std::min(step, right - x);
            // The column counts in the turned picture, so the source lies as far from the right
            // end. With a picture 100 wide, column 70 and count 20, columns 10 to 29 are copied
            // backwards.
            if (turned)
                std::reverse_copy(row + image->width - column - count, row + image->width - column, block);
            else if (recoloured)
                std::copy_n(row + column, count, block);
            if (!recoloured) {
                paint(at(x, y), turned ? block : row + column, count);
                continue;
            }
            // Has to come before the effects are drawn, which skip the pixels emptied here.
            if (land) {
                // The land is turned round together with the unit: at a width of 48, the leftmost
                // column on the canvas meets column 47 of the land.
                const int inRegion = turned ? dx + w - 1 - x : x - dx;
                hideBehind(*land, inRegion - landOffset(w), y - dy - landOffset(h), turned ? -1 : 1, block,
                           count);
            }
            drawWithEffects(at(x, y), block, count, transform);
        }
    }
}

void DBufferGraphics::drawImage(const QmImage* image, int x, int y, int transform) {
    if (image) drawRegion(image, 0, 0, image->width, image->height, transform, x, y);
}

void DBufferGraphics::drawImage(const QmImage* image, int showWidth, int cutHeight, int x, int y,
                                int transform) {
    if (!image) return;
    // A picture narrower than showWidth is shown in its full width. From one 100 wide, a showWidth
    // of 30 takes columns 70 to 99.
    const int shown = std::min<int>(image->width, showWidth);
    drawRegion(image, image->width - shown, 0, shown, image->height - cutHeight, transform, x, y);
}

void DBufferGraphics::drawTileImage(const QmImage* image, int sx, int sy, int tileW, int tileH, int x, int y,
                                    int w, int h) {
    // The loops advance by the size of a tile and would not end with 0.
    if (tileW <= 0 || tileH <= 0) return;
    for (int top = y; top < y + h; top += tileH) {
        for (int left = x; left < x + w; left += tileW) {
            // The last tile of a row or column is cut to what remains: a width of 100 with tiles
            // of 48 gives 48, 48 and 4.
            drawRegion(image, sx, sy, std::min(tileW, x + w - left), std::min(tileH, y + h - top), kKeyed,
                       left, top);
        }
    }
}

void DBufferGraphics::drawRegion_Large(const QmImage* image, int sx, int sy, int w, int h, int dx, int dy) {
    if (!image) return;
    // The last pixels that averages may use, within both region and picture, so that neighbours
    // outside don't bleed in.
    const int lastColumn = std::min<int>(sx + w, image->width) - 1;
    const int lastRow = std::min<int>(sy + h, image->height) - 1;
    // Between two pixels of the picture, and at an edge between nothing and one, lies their average.
    const auto average = [&](int column, int row) {
        int r = 0, g = 0, b = 0, count = 0;
        // An even row lies on one row of the picture, an odd one between two: row 2 reads row 1 of
        // the region, row 3 reads rows 1 and 2. With columns alike, an average has one, two or
        // four pixels.
        for (int y = std::max(sy + row / 2, 0); y <= std::min(sy + (row + 1) / 2, lastRow); ++y) {
            for (int x = std::max(sx + column / 2, 0); x <= std::min(sx + (column + 1) / 2, lastColumn);
                 ++x) {
                const Pixel pixel = image->row(y)[x];
                // Gaps don't count towards the average, so edges keep their colour instead of
                // darkening.
                if (isKeyColor(pixel) || alpha(pixel) == 0) continue;
                r += red(pixel);
                g += green(pixel);
                b += blue(pixel);
                ++count;
            }
        }
        // 0 means that no visible pixel was found, and the loop below then leaves the canvas
        // alone.
        return count ? makePixel(r / count, g / count, b / count) : 0;
    };
    // Walks the canvas rather than the picture, so what the clip hides isn't computed. Starting at
    // dx and dy or beyond keeps the column and row for the average from being negative.
    for (int y = std::max(dy, clip_.top); y < std::min(dy + 2 * h, clip_.bottom); ++y) {
        for (int x = std::max(dx, clip_.left); x < std::min(dx + 2 * w, clip_.right); ++x) {
            if (const Pixel pixel = average(x - dx, y - dy)) *at(x, y) = pixel;
        }
    }
}
