/*
 * Lays out text in the node's own units and draws it as quads cut from the glyph atlas; two free
 * functions measure and render single lines for the canvas. A change of text, size, box or spacing
 * runs the layout at once, which sets the node's size and stores a pen position for each visible
 * character. Quads come later, in drawing, since they depend on the device pixels a unit takes.
 * Setting quadPixels_ to 0 is how layout and outline changes ask the next drawing for new quads.
 * Letter colours are looked up while drawing and need neither step.
 */
#include "engine/draw/Label.h"

#include <cmath>

#include "engine/draw/Font.h"
#include "engine/draw/GlyphAtlas.h"
#include "engine/draw/TextLines.h"
#include "engine/services/Utf8.h"

namespace engine {

namespace {

constexpr float kUsualOutline = 1;
constexpr float kLargestGlyph = 256;  // pixels an em; larger text is stretched

// Rounded up apart from the descent, so a base line lies whole units below its line's top: an
// ascent of 0.93 at size 20 gives 18.6, hence 19.
float wholeAscent(float fontSize) {
    return std::ceil(Font::instance().ascent() * fontSize);
}
float usualLineHeight(float fontSize) {
    return wholeAscent(fontSize) + std::ceil(Font::instance().descent() * fontSize);
}

// Characters without ink get no glyph in layOut, though their advance still moves the pen.
bool hasInk(char32_t character) {
    return character > U' ' && character != U'\u00a0' && character != U'\u3000';
}

/// The device pixels that a unit of the node takes, 0 when its pixels aren't parallel to the screen's or
/// aren't square.
float pixelsPerUnit(const Transform& world, float scale) {
    const bool upright =
        world.b == 0 && world.c == 0 && std::abs(std::abs(world.a) - std::abs(world.d)) < 1e-4f;
    return upright ? std::abs(world.a) * scale : 0;
}

}  // namespace

void Label::setFont(const std::string& path) {
    Font::instance().setFile(path);
}

Label* Label::create(const std::string& text, float fontSize) {
    return create(text, fontSize, {});
}

Label* Label::create(const std::string& text, float fontSize, Size box, Align align, VerticalAlign vertical) {
    return makeInit<Label>(text, fontSize, box, align, vertical);
}

bool Label::init(const std::string& text, float fontSize, Size box, Align align, VerticalAlign vertical) {
    setAnchor({0.5f, 0.5f});
    text_ = text;
    fontSize_ = fontSize;
    box_ = box;
    align_ = align;
    vertical_ = vertical;
    layOut();
    return true;
}

void Label::setText(const std::string& text) {
    if (text == text_) return;
    text_ = text;
    // The keys are positions in the old text and would colour unrelated letters of the new one.
    letterColors_.clear();
    layOut();
}

void Label::setFontSize(float size) {
    // Needs the old size, so it runs before fontSize_ changes: a height of 30 at size 20 becomes
    // 60 at size 40, and 0 stays 0.
    lineHeight_ *= size / fontSize_;  // one of its own keeps its proportion
    fontSize_ = size;
    layOut();
}
void Label::setBox(Size box) {
    box_ = box;
    layOut();
}
void Label::setAlign(Align align) {
    align_ = align;
    layOut();
}
void Label::setLineHeight(float height) {
    lineHeight_ = height;
    layOut();
}
void Label::setLineSpacing(float spacing) {
    lineSpacing_ = spacing;
    layOut();
}

float Label::lineHeight() const {
    return lineHeight_ > 0 ? lineHeight_ : usualLineHeight(fontSize_);
}

void Label::setOutline(Color color, int width) {
    outlineColor_ = color;
    outline_ = width == kDefaultOutline ? kUsualOutline : static_cast<float>(width);
    // The outline's width is part of what the atlas is asked for, so the quads are made anew.
    quadPixels_ = 0;
}

void Label::setLetterColor(int index, Color color) {
    letterColors_[index] = color;
}

void Label::layOut() {
    const std::u32string characters = toCharacters(text_);
    const std::vector<TextLine> lines = breakLines(characters, fontSize_, box_.width);
    lines_ = static_cast<int>(lines.size());

    const float step = lineHeight() + lineSpacing_;
    // Spacing lies between lines, so the last one gives its share back: 3 lines of 20 with spacing
    // 4 take 3 * 24 - 4 = 68.
    const float textHeight = lines.empty() ? 0 : step * static_cast<float>(lines.size()) - lineSpacing_;
    float widest = 0;
    for (const TextLine& line : lines) widest = std::max(widest, line.width);
    const Size size{box_.width > 0 ? box_.width : widest, box_.height > 0 ? box_.height : textHeight};
    setContentSize(size);

    // Relies on the order of both enums: the first value gives 0, Center 0.5 and the last 1.
    const auto share = [](auto align) { return static_cast<float>(align) / 2; };
    // y grows upwards. Text 40 high, centred in a height of 100, starts at 100 - 60 * 0.5 = 70.
    float top = size.height - (size.height - textHeight) * share(vertical_);
    baseLine_ = top - wholeAscent(fontSize_);
    quadPixels_ = 0;
    glyphs_.clear();
    for (const TextLine& line : lines) {
        const float bottom = top - usualLineHeight(fontSize_);
        const bool cuts = box_.height > 0 && (top > size.height + 0.01f || bottom < -0.01f);
        // A line wholly outside gets no glyphs but still takes its step; one partly outside is
        // trimmed in makeQuads.
        const bool hidden = cuts && (bottom > size.height - 0.01f || top < 0.01f);
        Vec2 pen{(size.width - line.width) * share(align_), top - wholeAscent(fontSize_)};
        for (size_t i = line.begin; i < line.end && !hidden; ++i) {
            if (hasInk(characters[i])) glyphs_.push_back({characters[i], static_cast<int>(i), pen, cuts});
            pen.x += letterAdvance(characters[i], fontSize_);
        }
        top -= step;
    }
}

/// Places the glyphs on whole pixels, counted from the start of the first base line.
void Label::makeQuads(float pixels) {
    GlyphAtlas& atlas = GlyphAtlas::instance();
    quadPixels_ = pixels;
    // Caps the glyph size: at font size 40 and 8 pixels a unit, 320 exceeds 256, so glyphs are
    // made at 6.4 and their quads stretched.
    const float shown = std::min(pixels, kLargestGlyph / fontSize_), height = contentSize().height;
    for (Glyph& glyph : glyphs_) {
        const GlyphAtlas::Glyph found = atlas.get(glyph.character, fontSize_ * shown, outline_ * shown);
        glyph.texture = found.texture;
        glyph.page = found.page;
        if (!found.texture) continue;
        const auto place = [&](float pen, int offset) {
            return (std::round(pen * shown) + static_cast<float>(offset)) / shown;
        };
        Rect cut = found.cut;
        Rect box{place(glyph.pen.x, found.left), 0, cut.width / shown, cut.height / shown};
        // Rounds the distance from the first base line, not from the node's origin, because draw
        // moves exactly that line onto a pixel edge.
        box.y = baseLine_ + place(glyph.pen.y - baseLine_, found.top) - box.height;
        if (glyph.cuts) {
            const float below = std::clamp(-box.y, 0.f, box.height);
            const float above = std::clamp(box.top() - height, 0.f, box.height - below);
            box = {box.x, box.y + below, box.width, box.height - below - above};
            // The picture counts from its top, so what is lost above moves the cut's start, while
            // what is lost below just shortens it.
            cut = {cut.x, cut.y + above * shown, cut.width, cut.height - (below + above) * shown};
            if (box.height <= 0) glyph.texture = nullptr;
        }
        glyph.quad = Quad::of(box, cut, found.texture->size());
    }
    atlasVersion_ = atlas.version();
}

void Label::draw(Renderer& renderer) {
    if (glyphs_.empty()) return;
    const Renderer::NodeState node = renderer.node();
    // Glyphs are made for the size at which the label rests; while that changes, the ones at hand are
    // stretched.
    const float pixels = pixelsPerUnit(node.world, renderer.scale());
    // Takes two drawings in a row at the same size, so a running zoom doesn't fill the atlas with
    // a set of glyphs for each step.
    const bool rests = pixels > 0 && pixels == lastPixels_;
    lastPixels_ = pixels;
    GlyphAtlas& atlas = GlyphAtlas::instance();
    if (rests && pixels != quadPixels_)
        makeQuads(pixels);
    else if (quadPixels_ == 0 || atlasVersion_ != atlas.version())
        makeQuads(quadPixels_ > 0 ? quadPixels_ : renderer.scale());

    if (pixels == quadPixels_) {
        // Moves the whole label by less than a pixel so that its glyph pixels meet the screen's;
        // the node's own state is put back at the end.
        const Vec2 start = node.world.apply(Vec2{0, baseLine_}), shift = renderer.snapped(start) - start;
        Renderer::NodeState onPixels = node;
        onPixels.world.tx += shift.x;
        onPixels.world.ty += shift.y;
        renderer.setNode(onPixels);
    }
    // A letter's own colour and the outline take on the node's opacity but not its colour.
    const auto faded = [&](Color color) { return color * Color{255, 255, 255, node.tint.a}; };
    const auto drawAll = [&](Color outline, bool letters) {
        for (const Glyph& glyph : glyphs_) {
            if (!glyph.texture) continue;
            const auto own = letterColors_.empty() ? letterColors_.end() : letterColors_.find(glyph.index);
            const Color letter = own == letterColors_.end() ? node.tint : faded(own->second);
            atlas.markShown(glyph.page);
            renderer.drawText(glyph.texture, glyph.quad, letters ? letter : outline, outline);
        }
    };
    constexpr Color kNone{0, 0, 0, 0};
    const Color outline = outline_ > 0 ? faded(outlineColor_) : kNone;
    // An outline reaches into the letter before it, so it goes below all letters; when it would shine through
    // them, each letter is drawn in one with its own.
    const bool below = outline.a == 255;
    // The first pass paints letter and outline alike in the outline's colour; the second adds the
    // letters without any outline.
    if (below) drawAll(outline, false);
    drawAll(below ? kNone : outline, true);
    renderer.setNode(node);
}

// Canvas text

int measureText(std::string_view text, int pixelSize) {
    // Each advance is rounded by itself, just as drawText moves its pen, so the width matches the
    // drawn line.
    float width = 0;
    for (const char32_t character : toCharacters(text))
        width += std::round(letterAdvance(character, static_cast<float>(pixelSize)));
    return static_cast<int>(width);
}

TextBitmap drawText(std::string_view text, int pixelSize) {
    const auto size = static_cast<float>(pixelSize);
    TextBitmap bitmap{measureText(text, pixelSize), static_cast<int>(usualLineHeight(size)), {}};
    bitmap.alpha.resize(static_cast<size_t>(bitmap.width) * static_cast<size_t>(bitmap.height));
    int pen = 0;
    for (const char32_t character : toCharacters(text)) {
        const Font::Glyph glyph = Font::instance().draw(character, size, 0);
        for (int row = 0; row < glyph.height; ++row) {
            for (int column = 0; column < glyph.width; ++column) {
                const int x = pen + glyph.left + column,
                          y = static_cast<int>(wholeAscent(size)) - glyph.top + row;
                // Glyphs may reach past their advance or the line's height; those pixels are
                // dropped.
                if (x < 0 || x >= bitmap.width || y < 0 || y >= bitmap.height) continue;
                uint8_t& alpha = bitmap.alpha[static_cast<size_t>(y * bitmap.width + x)];
                // Neighbours can overlap, so the stronger alpha wins instead of the later glyph
                // erasing the earlier. The glyph has two bytes a pixel, of which the first is
                // used.
                alpha = std::max(alpha, glyph.pixels[static_cast<size_t>(row * glyph.width + column) * 2]);
            }
        }
        pen += static_cast<int>(std::round(letterAdvance(character, size)));
    }
    return bitmap;
}

}  // namespace engine
