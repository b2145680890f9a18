// Texts on the canvas.
#include <algorithm>

#include "base/Ucs.h"
#include "base/canvas/DBufferGraphics.h"
#include "base/canvas/DPixelFont.h"
#include "engine/draw/Label.h"

namespace {

// What colour codes choose from, 0xRRGGBB.
constexpr int kTextColors[11][16] = {
    {0x0000ff, 0xf700ff, 0xf700ff, 0xf700ff, 0xf700ff, 0xf700ff, 0xf700ff, 0xf700ff, 0xf700ff, 0xf700ff,
     0xff8c63, 0xff6b4a, 0xf74a39, 0xad3129, 0xffde5a, 0xffce52},
    {0xefbd5a, 0xbd9c52, 0xffffff, 0xeeeeee, 0xdddddd, 0xcccccc, 0xbbbbbb, 0xaaaaaa, 0x999999, 0x888888,
     0x777777, 0x666666, 0x555555, 0x444444, 0x222222, 0x000000},
    {0xfdefe1, 0xfdd9b4, 0xfeca96, 0xfeb369, 0xff952d, 0xff7f00, 0xff6e00, 0xff4c00, 0xff0000, 0xe70000,
     0xc30000, 0xb70000, 0x9e0000, 0x860000, 0x6e0000, 0x4a0000},
    {0xd2fdfd, 0xb4fdfd, 0x96fefd, 0x69fefd, 0x00ffff, 0x00ddff, 0x00bbff, 0x0099ff, 0x0077ff, 0x0055ff,
     0x0000ff, 0x0000e7, 0x0000c3, 0x0000ab, 0x00007a, 0x000056},
    {0xfdfde1, 0xfdfdb4, 0xfefe87, 0xfefe5a, 0xffff2d, 0xffff00, 0xeded00, 0xdbdb00, 0xc9c900, 0xb2b200,
     0x9f9f00, 0x8b8b00, 0x787800, 0x656500, 0x515100, 0x3e3e00},
    {0xe1fde1, 0xc1fdc1, 0xa1fea1, 0x81fe81, 0x00ff00, 0x00ed00, 0x00db00, 0x00c900, 0x00b800, 0x00a600,
     0x009100, 0x008000, 0x006e00, 0x005900, 0x004a00, 0x003300},
    {0xae896e, 0x98765e, 0x756248, 0x64523f, 0x4b4036, 0x2e251e, 0xe7cea5, 0xeec388, 0xe1ad72, 0xd9a273,
     0xce9a6c, 0xe7d6bd, 0xe9d1b8, 0xe7c6a5, 0xdebd94, 0xdeb584},
    {0xf7e1fd, 0xdec1e6, 0xc4a1ce, 0xab81b7, 0x92619f, 0x794188, 0x5f2170, 0x460159, 0xfde1fd, 0xfea9fe,
     0xfd86fd, 0xff6aff, 0xff00ff, 0xe817e8, 0xd114d1, 0xba12ba},
    {0xf8f0ce, 0xd9d0ab, 0xbab088, 0x9b9065, 0x8a7f55, 0x7a6f45, 0x695e34, 0x584d24, 0xabdef2, 0x85b9cd,
     0x5e93a9, 0x386e84, 0x306377, 0x28576b, 0x204c5e, 0x184051},
    {0x80c380, 0x70b470, 0x61a561, 0x5fb05f, 0x418841, 0x317931, 0x226a22, 0x125b12, 0xba925d, 0xab8450,
     0x9d7644, 0x8e6837, 0x805b2a, 0x714d1d, 0x633f11, 0x543104},
    {0xbdc629, 0xadbd29, 0xadad4a, 0x94ad31, 0x8c9c31, 0x739431, 0x738431, 0x637b31, 0x22a0bf, 0x1a80ae,
     0x11609d, 0x093f8c, 0x001f7b, 0xc25502, 0x000000, 0x000000},
};

/// 0 to 9 and from "A" on 10 to `last`; −1 for any other character.
int hexDigit(int character, int last) {
    // `last` limits the letters: 10 accepts just "A", 15 accepts "A" to "F". Small letters give
    // −1.
    if (character >= '0' && character <= '9') return character - '0';
    return character >= 'A' && character <= 'A' + last - 10 ? character - 'A' + 10 : -1;
}

/// The colour chosen by the codes of one text.
class ColorCode {
public:
    /// Takes the rest of a code off a text whose "[" was taken; false when there is none.
    bool take(std::string_view& text) {
        // Works on a copy, so a failed attempt leaves the text untouched and drawString goes on to
        // treat the "[" as an ordinary letter.
        std::string_view rest = text;
        if (takeCharacter(rest) != 'C') return false;
        const int first = takeCharacter(rest), second = takeCharacter(rest);
        // Zero marks the end of the text, so a code cut short is refused before it can change the
        // row or column.
        if (!second) return false;
        // The first digit picks the row, the second the column: "C3A" gives row 3, column 10,
        // which is 0x0000ff. A character that is no digit still belongs to the code but keeps the
        // former choice, so "CZ5" changes the column alone.
        if (const int digit = hexDigit(first, 10); digit >= 0) row_ = digit;
        if (const int digit = hexDigit(second, 15); digit >= 0) column_ = digit;
        text = rest;
        return true;
    }
    Pixel color() const {
        // The table has red in its highest byte, a Pixel has it in the lowest, hence the
        // rebuilding channel by channel. 0xff8c63 becomes red 255, green 140, blue 99.
        const int rgb = kTextColors[row_][column_];
        return makePixel(rgb >> 16, rgb >> 8 & 0xff, rgb & 0xff);
    }

private:
    int row_ = 0, column_ = 0;
};

}  // namespace

// Walks the text with a pen: codes switch foreground_, which drawLetter then reads, and other
// characters are drawn and move the pen on. A "]" returns to textColor_. Without one, the colour
// of the last code stays in foreground_ after the call.
void DBufferGraphics::drawString(const char* text, int x, int y, int spacing) {
    const int lineHeight = font_.height();
    if (!text || y + lineHeight < 0 || y > height) return;
    // The listener gets the raw text, codes included, and hears nothing of texts that the test
    // above rejects.
    if (onString) onString(text, x, y);
    ColorCode code;
    int penX = x, penY = y;
    std::string_view rest(text);
    while (const uint16_t character = takeCharacter(rest)) {
        if (character == ']') {
            foreground_ = textColor_;
        } else if (character == '[' && code.take(rest)) {
            foreground_ = code.color();
        } else if (character == '\n') {
            // Later lines begin `spacing` to the right of x. With a font height of 16 they follow
            // 26 pixels apart.
            penX = x + spacing;
            penY += lineHeight + 10;
        } else if (penX >= width) {
            return;
        } else {
            const bool hasGlyph = drawLetter(character, penX, penY);
            penX += font_.width(character);
            // Spacing is left out while a drawn letter ends left of the canvas. With width 16 and
            // spacing 2, a pen at -30 moves to -14, then to 2 + 2 = 4. A character without glyph
            // gets the spacing in either case.
            if (penX >= 0 || !hasGlyph) penX += spacing;
        }
    }
}

// A pixel font sets whole points through drawPoint; without one, the letter's coverage is blended
// into the canvas. False means that the pixel font lacks the character, which drawString needs for
// its spacing.
bool DBufferGraphics::drawLetter(uint16_t character, int x, int y) {
    if (const DPixelFont* const font = font_.pixelFont()) {
        const DPixelFont::GlyphItem* const glyph = font->findGlyphItem(character);
        if (!glyph) return false;
        // Rows are padded to whole bytes: a width of 12 takes 2.
        const int rowBytes = (glyph->width + 7) / 8;
        for (int row = 0; row < font->height; ++row) {
            const char* const bits = &glyph->bitmap[static_cast<size_t>(row) * rowBytes];
            for (int column = 0; column < glyph->width; ++column) {
                // The shift binds before the `&`. Column 10 tests byte 1 with the mask 0x20.
                if (bits[column / 8] & 0x80 >> column % 8) drawPoint(x + column, y + row);
            }
        }
        return true;
    }
    const engine::TextBitmap& letter = font_.letter(character);
    // Bounds are inclusive, hence the -1. Nothing here cuts at 0 on the left or top, so clip_ must
    // not start below it.
    const int left = std::max(x, clip_.left),
              right = std::min({x + letter.width - 1, clip_.right, width - 1});
    const int top = std::max(y, clip_.top),
              bottom = std::min({y + letter.height - 1, clip_.bottom, height - 1});
    for (int row = top; row <= bottom; ++row) {
        // Counts from the letter's own top, even if rows were cut: with y = -3, canvas row 0 shows
        // row 3 of the letter.
        const uint8_t* const ink = &letter.alpha[static_cast<size_t>(row - y) * letter.width];
        for (int column = left; column <= right; ++column) {
            Pixel& pixel = *at(column, row);
            // The ink replaces the alpha of foreground_. Ink 0 leaves the pixel as it was, 255
            // gives the full colour.
            pixel = blended(pixel, (foreground_ & 0xffffff) | Pixel{ink[column - x]} << 24);
        }
    }
    return true;
}
