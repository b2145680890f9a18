// Text in the game's one font.
#pragma once
#include <string>
#include <vector>

#include "engine/Node.h"

namespace engine {

class Texture;

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Center, Bottom };

/// The size is right at once after any change, outside any scene too.
class Label : public Node {
public:
    /// The file that all labels use; "fonts/DroidSansFallback.ttf" at first.
    static void setFont(const std::string& path);
    static constexpr int kDefaultOutline = -1;

    static Label* create(const std::string& text, float fontSize);
    /// Wraps at the width; with a height of 0 it grows as needed, else what doesn't fit is cut.
    static Label* create(const std::string& text, float fontSize, Size box, Align align = Align::Left,
                         VerticalAlign vertical = VerticalAlign::Top);
    bool init(const std::string& text, float fontSize, Size box, Align align, VerticalAlign vertical);

    const std::string& text() const { return text_; }
    void setText(const std::string& text);
    void setFontSize(float size);
    float fontSize() const { return fontSize_; }
    void setBox(Size box);
    void setAlign(Align align, VerticalAlign vertical = VerticalAlign::Top);
    /// The height is then exactly lines × this; 0 for the font's own.
    void setLineHeight(float height);
    float lineHeight() const;
    /// Added between lines.
    void setLineSpacing(float spacing);
    /// `width` in font pixels; keeps its colour when the text colour changes.
    void setOutline(Color color, int width = kDefaultOutline);
    /// Colours one letter, counted in characters from 0 as they stand in the text.
    void setLetterColor(int index, Color color);
    int lineCount() const;
    int letterCount() const;

    void draw(Renderer& renderer) override;

private:
    struct Glyph;
    void layOut();

    std::string text_;
    float fontSize_ = 12, lineHeight_ = 0, lineSpacing_ = 0;
    Size box_;
    Align align_ = Align::Left;
    VerticalAlign vertical_ = VerticalAlign::Top;
    int outline_ = 0;
    Color outlineColor_;
    int lines_ = 0;
    std::vector<Glyph> glyphs_;
    std::vector<std::pair<int, Color>> letterColors_;
};

/// Measures and draws single lines for the software canvas: alpha rows, 1 byte a pixel.
struct TextBitmap {
    int width = 0, height = 0;
    std::vector<uint8_t> alpha;
};
TextBitmap drawText(std::string_view text, int pixelSize);
int measureText(std::string_view text, int pixelSize);

}  // namespace engine
