// The software canvas of the battle map and the other painted screens.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "base/canvas/CanvasFont.h"
#include "base/canvas/Pixel.h"
#include "engine/scene/Object.h"

class QmImage;

namespace engine {
class Texture;
}

/// Everything outside the canvas or its clip rectangle is simply not drawn. Points, lines and texts include
/// the right and bottom edge of the clip, pictures exclude them, fills ignore the clip.
class DBufferGraphics {
public:
    /// How pictures are drawn. From 3 on, a transform is a sum of the effects below, of kMirrored and of 1.
    enum Transform {
        kPlain = 0,
        kKeyed = 1,
        kMirrored = 2,
        kGreen = 1 << 2,
        kDark = 1 << 3,  // a third of the light
        kPaleGrey = 1 << 4,
        kLighten = 1 << 5,  // by 20 %; each bit further by 10 % more, up to white; only one of them
        kWhite = 1 << 13,
        kMix = 1 << 14,          // with 10 % of the canvas; each bit further with 10 % more; only one of them
        kBehindLand = 1 << 23,   // leaves out what `mask` covers
        kOnlyLighter = 1 << 24,  // pulls darker parts up to the canvas
        kGrey = 1 << 25,
    };

    const int width, height;
    /// Land in front of a unit, 48 × 48; it covers where it isn't the key colour.
    const QmImage* mask = nullptr;
    /// Hears of every text that is drawn, with its top left corner.
    std::function<void(const char* text, int x, int y)> onString;

    DBufferGraphics(int columns, int rows);
    ~DBufferGraphics();
    DBufferGraphics(const DBufferGraphics&) = delete;
    DBufferGraphics& operator=(const DBufferGraphics&) = delete;

    /// Rows from the top.
    std::span<const Pixel> pixels() const { return pixels_; }
    void resetBuffer();
    void resetClip();
    void setClip(int x, int y, int w, int h);

    /// 0xRRGGBB
    void setColor_RGB(int rgb);
    void setColor_R_G_B(int r, int g, int b);
    /// Kept, but nothing draws with it.
    void setBgColor_RGB(int rgb);
    void setBgColor_R_G_B(int r, int g, int b);

    void drawPoint(int x, int y);
    void drawLine(int x1, int y1, int x2, int y2);
    void drawRect(int x1, int y1, int x2, int y2);
    void fillRect(int x, int y, int w, int h);

    void drawRegion(const QmImage* image, int sx, int sy, int w, int h, int transform, int dx, int dy);
    void drawImage(const QmImage* image, int x, int y, int transform);
    /// The rightmost `showWidth` columns without the last `cutHeight` rows.
    void drawImage(const QmImage* image, int showWidth, int cutHeight, int x, int y, int transform);
    /// Covers the rectangle (x, y, w, h) with a tile of the picture.
    void drawTileImage(const QmImage* image, int sx, int sy, int tileW, int tileH, int x, int y, int w,
                       int h);
    /// At twice its size, with averages between the pixels.
    void drawRegion_Large(const QmImage* image, int sx, int sy, int w, int h, int dx, int dy);

    void fillTransRect_Black(int x, int y, int w, int h);
    void fillTransRect_White(int x, int y, int w, int h);
    void fillTransRect_Grey(int x, int y, int w, int h);
    void fillTransRect_Red(int x, int y, int w, int h);
    void fillTransRect_Green(int x, int y, int w, int h);
    void fillTransRect_Blue(int x, int y, int w, int h);
    void fillTransRect_TintRed(int x, int y, int w, int h);
    void fillTransRect_TintGreen(int x, int y, int w, int h);
    void fillTransRect_TintBlue(int x, int y, int w, int h);
    void fillTransRect_TintBlack(int x, int y, int w, int h);
    /// Leaves out two rectangles, each with its right and bottom edge.
    void fillTransRectButRect_Black(int x, int y, int w, int h, int x1, int y1, int w1, int h1, int x2,
                                    int y2, int w2, int h2);
    void DrawTransRect_FrameBlack(int x, int y, int w, int h);

    void setFont(int number) { font_ = CanvasFont(number); }
    /// Null for the game's own font at its usual size.
    void setFont(const DPixelFont* font) { font_ = CanvasFont(font); }
    void resetFont() { setFont(0); }
    /// "[C" and two characters choose a colour of the text palette, which stays afterwards; "]" brings the
    /// colour back that was set last.
    void drawString(const char* text, int x, int y, int spacing);
    /// Without spacing; colour codes count as letters.
    int getStringWidth(const char* text) const { return font_.width(text); }
    static int getStringFontWidth(const char* text, int number) { return CanvasFont(number).width(text); }
    int getCurrFontHeight() const { return font_.height(); }
    int getCurrFontWidth() const { return font_.defaultWidth(); }
    static int getDefaultFontHeight() { return CanvasFont(0).height(); }
    static int getFontWidth(int number) { return CanvasFont(number).defaultWidth(); }

    /// Draws the canvas over the whole scene; only while the scene draws. Without anything new on it since
    /// the last time, the pixels needn't go to the graphics card again.
    void postScreen(bool repainted = true);

private:
    struct Box {
        int left, top, right, bottom;
    };

    template <class Change>
    void changeRows(int x, int y, int w, int h, Change change);
    template <class Change>
    void changePixels(int x, int y, int w, int h, Change change);
    void fillCheckered(int x, int y, int w, int h, Pixel color);
    /// False when the font lacks the character.
    bool drawLetter(uint16_t character, int x, int y);
    Pixel* at(int x, int y) { return &pixels_[static_cast<size_t>(y) * width + x]; }

    std::vector<Pixel> pixels_;
    Box clip_;
    Pixel background_ = 0, foreground_ = 0, textColor_ = 0;
    CanvasFont font_{0};
    engine::Ref<engine::Texture> texture_;
};
