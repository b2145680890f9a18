/*
 * Measures and draws glyphs with FreeType from a single font file held in memory. Each measuring
 * or drawing call goes through `open`, which loads the face on demand; if that fails, measures
 * fall back to fixed values and `draw` returns an empty glyph. Measures come in font units and
 * don't depend on the size that `draw` sets on the shared face. `setFile` drops the face and
 * raises the version, by which the glyph atlas notices the change.
 */
#include "engine/draw/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_ADVANCES_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/services/Files.h"
#include "engine/services/Log.h"

namespace engine {

struct Font::Face {
    std::string bytes;  ///< the library reads from them as long as the face lives
    FT_Library library = nullptr;
    FT_Face face = nullptr;
    FT_Stroker stroker = nullptr;

    // The stroker and face belong to the library, so they go first. `bytes` is destroyed after
    // this body, when nothing reads it any more.
    ~Face() {
        if (stroker) FT_Stroker_Done(stroker);
        if (face) FT_Done_Face(face);
        if (library) FT_Done_FreeType(library);
    }
    float ems(FT_Pos units) const { return static_cast<float>(units) / face->units_per_EM; }
};

Font::Font() = default;
Font::~Font() = default;

Font& Font::instance() {
    static Font font;
    return font;
}

void Font::setFile(const std::string& path) {
    path_ = path;
    face_.reset();
    missed_ = false;
    ++version_;
}

bool Font::open() {
    if (face_) return true;
    auto opened = std::make_unique<Face>();
    opened->bytes = files().read(path_);
    const auto* bytes = reinterpret_cast<const FT_Byte*>(opened->bytes.data());
    // FreeType returns nonzero for an error, so the chain stops at the first failure and `~Face`
    // frees just what was made by then. Fonts of bitmaps alone are refused, as there is no outline
    // to scale or stroke.
    if (opened->bytes.empty() || FT_Init_FreeType(&opened->library) ||
        FT_New_Memory_Face(opened->library, bytes, static_cast<FT_Long>(opened->bytes.size()), 0,
                           &opened->face) ||
        !FT_IS_SCALABLE(opened->face) || FT_Stroker_New(opened->library, &opened->stroker)) {
        if (!std::exchange(missed_, true)) log("no font %s", path_.c_str());
        return false;
    }
    face_ = std::move(opened);
    return true;
}

float Font::advance(char32_t character) {
    // Wide East Asian characters start at about U+2E80 and fill a whole em; those before count as
    // half.
    if (!open()) return character < 0x2e80 ? 0.5f : 1;
    FT_Fixed advance = 0;
    // Unscaled, the advance comes in font units: 1024 of 2048 to the em gives 0.5. A character the
    // font lacks has index 0 and gets the width of the replacement glyph.
    FT_Get_Advance(face_->face, FT_Get_Char_Index(face_->face, character), FT_LOAD_NO_SCALE, &advance);
    return face_->ems(advance);
}

float Font::ascent() {
    return open() ? face_->ems(face_->face->ascender) : 0.94f;
}

float Font::descent() {
    // FreeType counts the descender upwards from the base line, so it is usually negative.
    return open() ? face_->ems(-face_->face->descender) : 0.24f;
}

namespace {

struct Bitmap {
    FT_Glyph glyph = nullptr;
    ~Bitmap() {
        if (glyph) FT_Done_Glyph(glyph);
    }
    /// Turns the outline into pixels; false when there are none.
    bool render() {
        // The 1 lets the bitmap replace the outline glyph and frees the latter. After a failure
        // the outline stays and the destructor frees it. `get` and all that use it need a
        // successful render first.
        if (!glyph || FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, 1)) return false;
        return get().bitmap.width > 0 && get().bitmap.rows > 0;
    }
    FT_BitmapGlyphRec& get() const { return *reinterpret_cast<FT_BitmapGlyph>(glyph); }
    int left() const { return get().left; }
    int top() const { return get().top; }
    int right() const { return left() + static_cast<int>(get().bitmap.width); }
    // Exclusive: with top 10 and 12 rows it is -2, and the lowest row is y = -1.
    int bottom() const { return top() - static_cast<int>(get().bitmap.rows); }
    uint8_t at(int x, int y) const {
        if (x < left() || x >= right() || y > top() || y <= bottom()) return 0;
        return get().bitmap.buffer[(top() - y) * get().bitmap.pitch + x - left()];
    }
};

}  // namespace

Font::Glyph Font::draw(char32_t character, float pixelsPerEm, float outlinePixels) {
    Glyph drawn;
    if (!open()) return drawn;
    // FreeType takes 64ths of a pixel: 24.5 becomes 1568.
    const auto fixed = [](float value) { return static_cast<FT_F26Dot6>(std::lround(value * 64)); };
    // At 72 points an inch, a point is a pixel. Light hinting sharpens the horizontal strokes and keeps the
    // widths.
    Bitmap letter, outline;
    if (FT_Set_Char_Size(face_->face, 0, fixed(pixelsPerEm), 72, 72) ||
        FT_Load_Char(face_->face, character, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) ||
        FT_Get_Glyph(face_->face->glyph, &letter.glyph)) {
        return drawn;
    }
    if (outlinePixels > 0) {
        FT_Stroker_Set(face_->stroker, fixed(outlinePixels), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        outline.glyph = letter.glyph;
        // Makes a new glyph from the outer border and leaves the letter alone. On failure the
        // pointer is still the letter's, and both destructors would free it.
        if (FT_Glyph_StrokeBorder(&outline.glyph, face_->stroker, 0, 0)) outline.glyph = nullptr;
    }
    if (!letter.render()) return drawn;
    const bool outlined = outline.render();

    // The box encloses both bitmaps: a letter from 2 to 12 with an outline from 0 to 14 gives left
    // 0 and width 14.
    drawn.left = outlined ? std::min(letter.left(), outline.left()) : letter.left();
    drawn.top = outlined ? std::max(letter.top(), outline.top()) : letter.top();
    drawn.width = (outlined ? std::max(letter.right(), outline.right()) : letter.right()) - drawn.left;
    drawn.height = drawn.top - (outlined ? std::min(letter.bottom(), outline.bottom()) : letter.bottom());
    drawn.pixels.reserve(static_cast<size_t>(drawn.width) * static_cast<size_t>(drawn.height) * 2);
    for (int y = drawn.top; y > drawn.top - drawn.height; --y) {
        for (int x = drawn.left; x < drawn.left + drawn.width; ++x) {
            const uint8_t share = letter.at(x, y);
            drawn.pixels.push_back(share);
            // The larger of the two keeps the second byte from falling below the first.
            drawn.pixels.push_back(outlined ? std::max(share, outline.at(x, y)) : share);
        }
    }
    return drawn;
}

}  // namespace engine
