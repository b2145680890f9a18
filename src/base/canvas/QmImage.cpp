/*
 * Turns picture files into pixels for the canvas, along two routes. BMP bytes are decoded here and
 * use a key colour for transparency; other formats go through engine::Image and use alpha. Scaled
 * pictures are first decoded at full size and then resampled by nearest pixel into a new picture.
 * Failure travels as null or an empty result from step to step, and a picture that is returned
 * belongs to the caller.
 */
#include "base/canvas/QmImage.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <string>

#include "base/ChessFile.h"
#include "base/NumberText.h"
#include "engine/draw/Image.h"
#include "engine/services/Missing.h"

namespace {

/// Of a side after scaling; 0 when no picture can be as large.
int wholeSide(float size) {
    // The range is tested on the float, because converting one that does not fit an int is
    // undefined. Infinity from a factor of 0 and NaN fail the test too; the resulting 0 makes
    // `resampled` return null.
    return size >= 1 && size <= QmImage::kMaxSize ? static_cast<int>(size) : 0;
}

/// Nearest pixels of a region that lies within the picture; null for an empty or too large result.
QmImage* resampled(const QmImage& image, int sx, int sy, int sw, int sh, int dw, int dh) {
    if (std::min(dw, dh) <= 0 || std::max(dw, dh) > QmImage::kMaxSize) return nullptr;
    auto* made = new QmImage(dw, dh);
    // Taken over rather than worked out again, so a region without transparent pixels may still be
    // marked as having some.
    made->hasTransparency = image.hasTransparency;
    made->engineDecoded = image.engineDecoded;
    for (int y = 0; y < dh; ++y) {
        // Rounds down and so stays below sh: with sh = 100 and dh = 40, the last row, 39, reads
        // row 97. Sides up to kMaxSize keep the product within an int.
        const Pixel* const from = image.row(sy + sh * y / dh) + sx;
        Pixel* const to = made->row(y);
        for (int x = 0; x < dw; ++x) to[x] = from[sw * x / dw];
    }
    return made;
}

std::string pictureFile(const std::string& path, int kind) {
    std::string bytes = ChessFile::read(path.c_str(), 0, kind);
    // Reports the loss but still returns the empty bytes; DecodeBMP32 refuses them as shorter than
    // a header.
    if (bytes.empty()) engine::reportMissing("picture", path);
    return bytes;
}

std::optional<engine::Image> decodedFile(const char* path, int kind) {
    return engine::Image::decode(pictureFile(path, kind));
}

template <class Scale>
QmImage* resizedFile(const char* path, int kind, Scale scale) {
    const auto image = decodedFile(path, kind);
    if (!image) return nullptr;
    return QmImage::DecodeShrinkCCImage(*image, 0, 0, image->width, image->height,
                                        wholeSide(scale(image->width)), wholeSide(scale(image->height)));
}

using StoredPixel = Pixel (*)(const uint8_t* at, const uint8_t* palette);

/// How a BMP file of this depth stores a pixel; null for an unknown depth.
StoredPixel storedPixel(int bits) {
    switch (bits) {
        case 8:
            return [](const uint8_t* at, const uint8_t* palette) {
                // Palette entries take four bytes: blue, green, red and one that is not used.
                const uint8_t* const entry = palette + 4 * *at;
                return makePixel(entry[2], entry[1], entry[0]);
            };
        case 16:
            return [](const uint8_t* at, const uint8_t*) {
                const auto channel = [value = at[0] | at[1] << 8](int shift) {
                    const int five = value >> shift & 31;
                    // Repeats the top bits at the bottom so that the range is filled: 31 becomes
                    // 248 + 7 = 255, and 16 becomes 132.
                    return five << 3 | five >> 2;
                };
                return makePixel(channel(10), channel(5), channel(0));
            };
        case 24:
            return [](const uint8_t* at, const uint8_t*) { return makePixel(at[2], at[1], at[0]); };
        case 32:
            return [](const uint8_t* at, const uint8_t*) { return makePixel(at[0], at[1], at[2]); };
        default:
            return nullptr;
    }
}

}  // namespace

// The pixels start as zero. The sides are narrowed to 16 bits without a test, so callers check
// them against kMaxSize first.
QmImage::QmImage(int columns, int rows)
    : width(static_cast<int16_t>(columns)),
      height(static_cast<int16_t>(rows)),
      pixels(std::make_unique<Pixel[]>(static_cast<size_t>(columns) * rows)) {}

QmImage* QmImage::Create(const char* name, int kind) {
    const std::string bytes = pictureFile(std::string(name) + ".bmp", kind);
    return DecodeBMP32(bytes.data(), bytes.size());
}

QmImage* QmImage::CreateByFileName(const char* path, int kind) {
    const auto image = decodedFile(path, kind);
    return image ? DecodeCCImage(*image) : nullptr;
}

QmImage* QmImage::CreateShrinkImageByFileName(const char* path, int sx, int sy, int sw, int sh, int dw,
                                              int dh) {
    const auto image = decodedFile(path, 0);
    return image ? DecodeShrinkCCImage(*image, sx, sy, sw, sh, dw, dh) : nullptr;
}

QmImage* QmImage::CreateBMPShrinkImageByFileName(const char* path, float factor, int engine) {
    // The factor divides here, while CreateScaleImage multiplies: side 101 with factor 2 gives
    // 50.5, cut to 50.
    const auto scale = [factor](int side) { return static_cast<float>(side) / factor; };
    if (engine) return resizedFile(path, 0, scale);
    const std::string bytes = pictureFile(path, 0);
    const std::unique_ptr<QmImage> image(DecodeBMP32(bytes.data(), bytes.size()));
    if (!image) return nullptr;
    return resampled(*image, 0, 0, image->width, image->height, wholeSide(scale(image->width)),
                     wholeSide(scale(image->height)));
}

QmImage* QmImage::DecodeBMP32(const char* bytes, unsigned long size) {
    constexpr unsigned long kHeader = 54;
    if (!bytes || size < kHeader) return nullptr;
    // Widened before std::abs, since the smallest int has no positive counterpart in 32 bits.
    const int64_t start = bytesToInt(bytes, 10), width = std::abs(int64_t{bytesToInt(bytes, 18)}),
                  storedHeight = bytesToInt(bytes, 22), height = std::abs(storedHeight);
    const int bits = bytesToShort(bytes, 28);
    // Has to come before the constructor, which narrows the sides and allocates by them.
    if (std::min(width, height) == 0 || std::max(width, height) > kMaxSize) return nullptr;

    auto image = std::make_unique<QmImage>(static_cast<int>(width), static_cast<int>(height));
    if (const StoredPixel pixelAt = storedPixel(bits)) {
        // Rows are padded to a multiple of four bytes: 5 pixels of 24 bits take 15 bytes and are
        // stored in 16.
        const int64_t pixelBytes = bits / 8, rowBytes = (width * pixelBytes + 3) / 4 * 4;
        // The padding of the last row may be missing.
        const int64_t end = start + rowBytes * (height - 1) + width * pixelBytes;
        // This one test covers the reads of the loop below, as `end` lies behind the last pixel of
        // the last row.
        if (start < 0 || end > static_cast<int64_t>(size)) return nullptr;
        uint8_t palette[4 * 256] = {};
        // Copies what follows the header, up to 1024 bytes. Entries beyond a short file stay zero,
        // so any 8-bit index can be looked up.
        std::memcpy(palette, bytes + kHeader, std::min<size_t>(sizeof palette, size - kHeader));
        const auto* stored = reinterpret_cast<const uint8_t*>(bytes) + start;
        for (int i = 0; i < height; ++i, stored += rowBytes) {
            // A positive height means that the bottom row is stored first, so it goes to height -
            // 1; a negative one means top first.
            Pixel* const row = image->row(static_cast<int>(storedHeight > 0 ? height - 1 - i : i));
            for (int x = 0; x < width; ++x) row[x] = pixelAt(stored + x * pixelBytes, palette);
        }
    }
    image->computeBMPAlpha();
    return image.release();
}

QmImage* QmImage::DecodeCCImage(const engine::Image& decoded) {
    if (std::min(decoded.width, decoded.height) <= 0 || std::max(decoded.width, decoded.height) > kMaxSize)
        return nullptr;
    auto* image = new QmImage(decoded.width, decoded.height);
    Pixel* const begin = image->pixels.get();
    Pixel* const end = begin + static_cast<size_t>(decoded.width) * decoded.height;
    image->engineDecoded = true;
    if (!decoded.hasAlpha) {
        const uint8_t* from = decoded.pixels.data();
        for (Pixel* to = begin; to < end; ++to, from += 3) *to = makePixel(from[0], from[1], from[2]);
        image->hasTransparency = false;
        return image;
    }
    // Relies on four bytes per pixel in the order of Pixel, and on decoded.pixels being no larger
    // than the picture.
    std::memcpy(begin, decoded.pixels.data(), decoded.pixels.size());
    image->hasTransparency = std::any_of(begin, end, [](Pixel pixel) { return alpha(pixel) != 255; });
    // Premultiplied colours are divided by their alpha again, as `blended` multiplies by it
    // itself. An opaque picture would not change and is skipped.
    if (decoded.premultiplied && image->hasTransparency) {
        for (Pixel* to = begin; to < end; ++to) {
            const int a = alpha(*to);
            // Channel 64 at alpha 128 becomes 127. The limit catches channels larger than their
            // alpha, and the test below keeps alpha 0 from dividing.
            const auto whole = [a](int channel) { return std::min(channel * 255 / a, 255); };
            if (a != 0) *to = makePixel(whole(red(*to)), whole(green(*to)), whole(blue(*to)), a);
        }
    }
    return image;
}

QmImage* QmImage::DecodeShrinkCCImage(const engine::Image& decoded, int sx, int sy, int sw, int sh, int dw,
                                      int dh) {
    // Subtracting sw and sh, instead of adding them to sx and sy, avoids an overflow with large
    // arguments.
    if (std::min(sx, sy) < 0 || std::min(sw, sh) <= 0 || sx > decoded.width - sw || sy > decoded.height - sh)
        return nullptr;
    const std::unique_ptr<QmImage> image(DecodeCCImage(decoded));
    return image ? resampled(*image, sx, sy, sw, sh, dw, dh) : nullptr;
}

void QmImage::computeBMPAlpha() {
    const Pixel* const end = pixels.get() + static_cast<size_t>(width) * height;
    // Sets hasTransparency from the colours alone; alpha is not looked at. One pixel such as red
    // 250, green 0, blue 248 is enough.
    hasTransparency = std::any_of(static_cast<const Pixel*>(pixels.get()), end, isKeyColor);
}

QmImage* CreateLocalImage(const char* name) {
    return QmImage::Create(name, 1);
}

QmImage* CreateImage(const char* name, int jpeg) {
    return jpeg ? QmImage::CreateByFileName((std::string(name) + ".jpg").c_str(), 0)
                : QmImage::Create(name, 0);
}

QmImage* CreateLocalImageFile(const char* path) {
    return QmImage::CreateByFileName(path, 1);
}

QmImage* CreateScaleImage(const char* path, float factor, int kind) {
    return resizedFile(path, kind, [factor](int side) { return static_cast<float>(side) * factor; });
}

std::nullptr_t DelImage(QmImage* image) {
    // Deleting null does nothing, so a pointer that was already reset may be passed again.
    delete image;
    return nullptr;
}
