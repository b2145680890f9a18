// The letters that the software canvas writes with.
#pragma once
#include <cstdint>

class DPixelFont;

namespace engine {
struct TextBitmap;
}

/// A registered pixel font or, without one, the game's own font.
class CanvasFont {
public:
    /// Of the registry; without such a font, the number is the pixel size of the game's own, 0 the usual one.
    explicit CanvasFont(int number);
    explicit CanvasFont(const DPixelFont* font) : pixelFont_(font) {}

    /// Null when the game's own font writes.
    const DPixelFont* pixelFont() const { return pixelFont_; }
    /// Of the game's own font; drawn once and kept.
    const engine::TextBitmap& letter(uint16_t character) const;

    int height() const;
    /// How far the pen moves for a character without glyph.
    int defaultWidth() const;
    int width(uint16_t character) const;
    int width(const char* text) const;

private:
    const DPixelFont* pixelFont_;
    int size_ = 12;
};
