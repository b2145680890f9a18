/*
 * Turns the bytes of picture files into tightly packed RGB or RGBA rows, and writes such rows as
 * PNG. `decode` lets SDL_image read the format, converts the surface to one of the two layouts and
 * copies it without padding. `sizeOf` reads just the headers, so it can give the size of a picture
 * whose pixels are broken.
 */
#include "engine/draw/Image.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/services/Files.h"

namespace engine {

namespace {

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

bool hasTransparency(SDL_Surface* surface) {
    // Goes by the format, not the pixels: a fully opaque picture with an alpha channel counts too.
    // In a palette one translucent colour is enough, used or not.
    if (surface->format->Amask || SDL_HasColorKey(surface)) return true;
    const SDL_Palette* palette = surface->format->palette;
    return palette && std::any_of(palette->colors, palette->colors + palette->ncolors,
                                  [](const SDL_Color& color) { return color.a != 255; });
}

}  // namespace

std::optional<Image> Image::decode(std::string_view bytes) {
    if (bytes.empty()) return std::nullopt;
    // Once, or two threads would load the decoders at the same time.
    [[maybe_unused]] static const int decoders = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    // The stream reads from `bytes` without a copy; the final 1 closes it, also on failure.
    Surface surface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1));
    if (!surface) return std::nullopt;
    Image image;
    image.hasAlpha = hasTransparency(surface.get());
    const auto format = image.hasAlpha ? SDL_PIXELFORMAT_RGBA32 : SDL_PIXELFORMAT_RGB24;
    // A colour key forces the conversion even if the format fits, as that is what turns the keyed
    // pixels into alpha 0.
    if (surface->format->format != format || SDL_HasColorKey(surface.get()))
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), format, 0));
    if (!surface) return std::nullopt;

    image.width = surface->w;
    image.height = surface->h;
    const size_t row = static_cast<size_t>(image.width) * image.channels();
    image.pixels.resize(row * image.height);
    for (int y = 0; y < image.height; ++y) {
        const auto* from =
            static_cast<const uint8_t*>(surface->pixels) + static_cast<size_t>(y) * surface->pitch;
        // SDL may pad its rows: 5 RGB pixels take 15 bytes, but the pitch can be 16.
        std::memcpy(&image.pixels[y * row], from, row);
    }
    if (image.hasAlpha) {
        for (uint8_t *pixel = image.pixels.data(), *end = pixel + image.pixels.size(); pixel < end;
             pixel += 4) {
            if (pixel[3] == 0) std::memset(pixel, 0, 4);
        }
    }
    return image;
}

std::optional<std::pair<int, int>> Image::sizeOf(std::string_view bytes) {
    const auto number = [&](size_t at, int length) {
        int value = 0;
        // Big-endian: 0x02 0x80 gives 640. Without the cast, bytes from 0x80 up could count as
        // negative. The caller makes sure that the bytes exist.
        for (; length > 0; --length, ++at) value = value << 8 | static_cast<uint8_t>(bytes[at]);
        return value;
    };
    const auto sizeAt = [](int width, int height) -> std::optional<std::pair<int, int>> {
        if (width <= 0 || height <= 0) return std::nullopt;
        return std::pair{width, height};
    };
    // The width follows 8 bytes of signature and 8 of chunk length and type. A value with the top
    // bit set turns negative, and `sizeAt` rejects it.
    if (bytes.starts_with("\x89PNG\r\n\x1a\n") && bytes.size() >= 24)
        return sizeAt(number(16, 4), number(20, 4));
    if (!bytes.starts_with("\xff\xd8")) return std::nullopt;
    // Segments of a marker and a length, up to the one that begins the picture.
    for (size_t at = 2; at + 9 <= bytes.size() && number(at, 1) == 0xff; at += 2 + number(at + 2, 2)) {
        const int marker = number(at + 1, 1);
        const bool isTable = marker == 0xc4 || marker == 0xc8 || marker == 0xcc;
        // Frame headers store the height before the width.
        if (marker >= 0xc0 && marker <= 0xcf && !isTable) return sizeAt(number(at + 7, 2), number(at + 5, 2));
    }
    return std::nullopt;
}

std::optional<Image> Image::load(const std::string& path) {
    return decode(files().read(path));
}

bool Image::savePng(const std::string& path) const {
    // The surface borrows the pixels and trusts the size, so too short a vector would be read past
    // its end.
    if (width <= 0 || height <= 0 || pixels.size() != static_cast<size_t>(width) * height * channels())
        return false;
    const auto format = hasAlpha ? SDL_PIXELFORMAT_RGBA32 : SDL_PIXELFORMAT_RGB24;
    auto* rows = const_cast<uint8_t*>(pixels.data());  // only read
    const Surface surface(
        SDL_CreateRGBSurfaceWithFormatFrom(rows, width, height, 8 * channels(), width * channels(), format));
    return surface && IMG_SavePNG(surface.get(), path.c_str()) == 0;
}

}  // namespace engine
