// Text in the game's one font.
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

class Texture;

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Center, Bottom };

/// The size is right at once after any change, outside any scene too, and the same on every screen.
/// An outline adds nothing to it.
class Label : public Node {
public:
    /// The file that labels made from now on use; "fonts/DroidSansFallback.ttf" at first.
    static void setFont(const std::string& path);
    static constexpr int kDefaultOutline = -1;

    static Label* create(const std::string& text, float fontSize);
    /// Wraps at the width; with a height of 0 it grows as needed, else what doesn't fit is cut.
    static Label* create(const std::string& text, float fontSize, Size box, Align align = Align::Left,
                         VerticalAlign vertical = VerticalAlign::Top);
    bool init(const std::string& text, float fontSize, Size box, Align align, VerticalAlign vertical);

    const std::string& text() const { return text_; }
    /// Letters lose their own colours.
    void setText(const std::string& text);
    void setFontSize(float size);
    float fontSize() const { return fontSize_; }
    void setBox(Size box);
    Size box() const { return box_; }
    void setAlign(Align align);
    /// The height is then exactly lines × this; 0 for the font's own.
    void setLineHeight(float height);
    float lineHeight() const;
    /// Added between lines.
    void setLineSpacing(float spacing);
    /// `width` in design units, 0 for none; keeps its colour when the text colour changes.
    void setOutline(Color color, int width = kDefaultOutline);
    /// Colours one letter, counted in characters from 0 as they stand in the text.
    void setLetterColor(int index, Color color);
    int lineCount() const { return lines_; }

    void draw(Renderer& renderer) override;

private:
    struct Glyph {
        char32_t character = 0;
        int index = 0;      ///< in the text
        Vec2 pen;           ///< on the base line
        bool cuts = false;  ///< its line reaches out of a fixed height
        Texture* texture = nullptr;
        int page = 0;
        Quad quad{};
    };
    void layOut();
    void makeQuads(float pixels);

    std::string text_;
    float fontSize_ = 12, lineHeight_ = 0, lineSpacing_ = 0;
    Size box_;
    Align align_ = Align::Left;
    VerticalAlign vertical_ = VerticalAlign::Top;
    float outline_ = 0;
    Color outlineColor_;
    int lines_ = 0;
    std::vector<Glyph> glyphs_;
    std::map<int, Color> letterColors_;

    float baseLine_ = 0;    ///< of the first line
    float quadPixels_ = 0;  ///< device pixels a unit that the quads were made for; 0 before the first drawing
    float lastPixels_ = 0;  ///< those of the last drawing
    int atlasVersion_ = 0;
};

/// Measures and draws single lines for the software canvas: alpha rows, 1 byte a pixel.
struct TextBitmap {
    int width = 0, height = 0;
    std::vector<uint8_t> alpha;
};
TextBitmap drawText(std::string_view text, int pixelSize);
int measureText(std::string_view text, int pixelSize);

}  // namespace engine
