/*
 * Measures characters and texts for the canvas. Where a pixel font is set, its glyph table
 * answers; otherwise the letters are drawn with the engine's font and their pictures are measured.
 */
#include "base/canvas/CanvasFont.h"

#include <string_view>
#include <unordered_map>

#include "base/Ucs.h"
#include "base/canvas/DPixelFont.h"
#include "engine/draw/Font.h"
#include "engine/draw/Label.h"

CanvasFont::CanvasFont(int number) : pixelFont_(GUI_GetPixelFont(number)) {
    if (number > 0) size_ = number;
}

const engine::TextBitmap& CanvasFont::letter(uint16_t character) const {
    // Shared by all canvas fonts. References into this map stay valid while it grows, so callers
    // may hold one while others are drawn.
    static std::unordered_map<uint64_t, engine::TextBitmap> drawn;
    const auto version = static_cast<uint64_t>(engine::Font::instance().version());
    // Version, size and character each have their own bits of the key, so a new font version leads
    // to fresh pictures.
    const auto [found, isNew] =
        drawn.try_emplace(version << 48 | static_cast<uint64_t>(size_) << 16 | character);
    if (isNew) {
        // Enough for the three bytes that a 16-bit character takes at most, and the zero.
        char utf8[4];
        const int length = MoreUCSToUTF8(&character, 1, utf8, sizeof utf8);
        found->second = engine::drawText({utf8, static_cast<size_t>(length)}, size_);
    }
    return found->second;
}

int CanvasFont::height() const {
    return pixelFont_ ? pixelFont_->height : letter(u' ').height;
}

int CanvasFont::defaultWidth() const {
    return pixelFont_ ? pixelFont_->defaultWidth : size_;
}

int CanvasFont::width(uint16_t character) const {
    if (!pixelFont_) return letter(character).width;
    const DPixelFont::GlyphItem* const glyph = pixelFont_->findGlyphItem(character);
    return glyph ? glyph->width : pixelFont_->defaultWidth;
}

int CanvasFont::width(const char* text) const {
    int sum = 0;
    std::string_view rest(text);
    while (const uint16_t character = takeCharacter(rest)) sum += width(character);
    return sum;
}
