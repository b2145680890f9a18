// Bitmap fonts for the text of the software canvas.
#pragma once
#include <algorithm>
#include <cstdint>
#include <memory>

class DMemoryReader;

template <class T>
class DArray {
public:
    int count = 0;
    std::unique_ptr<T[]> items;

    /// Replaces everything by n empty items.
    void resize(int n) {
        count = std::max(n, 0);
        items = std::make_unique<T[]>(count);
    }
    T* begin() const { return items.get(); }
    T* end() const { return items.get() + count; }
};

class DPixelFont {
public:
    /// `height` rows of whole bytes, most significant bit first; a set bit is inked.
    struct GlyphItem {
        uint16_t code = 0, width = 0;
        int32_t size = 0;
        std::unique_ptr<char[]> bitmap;
    };

    char name[32] = {};
    int32_t height = 0;
    int32_t defaultWidth = 0;  // the advance of a character without glyph
    DArray<GlyphItem> glyphs;  // by ascending code

    /// Reads a font of the shared resources. False when the file is missing or too short.
    bool loadGlobalFile(const char* file);
    /// Null when the font lacks the character.
    const GlyphItem* findGlyphItem(uint16_t code) const;

private:
    bool load(DMemoryReader& reader);
};

/// The font registered under the number. The game ships none, so the answer is always null.
DPixelFont* GUI_GetPixelFont(int number);
void InitFont();
