/*
 * Reads a bitmap font from a file and looks up its glyphs. The file holds a header, then a table
 * of codes and widths, then the bitmaps in the same order, so the table must be read whole before
 * the first bitmap. Lookup is a binary search and relies on the codes ascending in the file, which
 * loading does not check.
 */
#include "base/canvas/DPixelFont.h"

#include "base/ChessFile.h"
#include "base/DMemoryReader.h"

bool DPixelFont::loadGlobalFile(const char* file) {
    unsigned long size = 0;
    char* const bytes = ChessReadFile(file, 0, 1, &size);
    DMemoryReader reader(bytes, static_cast<int>(size), true);
    // A missing file ends here, before anything is read.
    return bytes && load(reader);
}

bool DPixelFont::load(DMemoryReader& reader) {
    char tag[4];
    int version, unused, count;
    if (!reader.tryReadCharArray(tag, sizeof tag) || !reader.tryReadInt(version) ||
        !reader.tryReadCharArray(name, sizeof name) || !reader.tryReadInt(height) ||
        !reader.tryReadInt(defaultWidth) || !reader.tryReadInt(unused) || !reader.tryReadInt(count))
        return false;

    // A broken count must not ask for more glyphs than the file can hold.
    glyphs.resize(std::min(count, reader.remaining() / 4));
    for (GlyphItem& glyph : glyphs) {
        short code = 0, width = 0;
        reader.tryReadShort(code);
        reader.tryReadShort(width);
        glyph.code = static_cast<uint16_t>(code);
        glyph.width = static_cast<uint16_t>(width);
    }
    if (glyphs.count < count) return false;

    for (GlyphItem& glyph : glyphs) {
        // Height 16 and width 12 give 16 * 2 = 32 bytes. The 64-bit product cannot overflow, and a
        // negative height counts as 0.
        const int64_t size = std::max<int64_t>(int64_t{height} * ((glyph.width + 7) / 8), 0);
        // Checked before the allocation, so a broken height cannot ask for more memory than the
        // file has bytes.
        if (size > reader.remaining()) return false;
        glyph.size = static_cast<int32_t>(size);
        glyph.bitmap = std::make_unique<char[]>(static_cast<size_t>(size));
        reader.tryReadCharArray(glyph.bitmap.get(), glyph.size);
    }
    return true;
}

const DPixelFont::GlyphItem* DPixelFont::findGlyphItem(uint16_t code) const {
    const GlyphItem* const found =
        std::lower_bound(glyphs.begin(), glyphs.end(), code,
                         [](const GlyphItem& glyph, uint16_t wanted) { return glyph.code < wanted; });
    // The search stops at the first code not below the wanted one, which may be a larger code or
    // the end.
    return found != glyphs.end() && found->code == code ? found : nullptr;
}

DPixelFont* GUI_GetPixelFont(int) {
    return nullptr;
}

void InitFont() {}
