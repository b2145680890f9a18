/*
 * Measures letters and splits texts into lines, which are index ranges and not copies. The text is
 * first cut at its line feeds; each paragraph is then filled word by word, and a word that doesn't
 * fit moves to a new line or, if wider than a line, is split between letters.
 */
#include "engine/draw/TextLines.h"

#include <algorithm>

#include "engine/draw/Font.h"

namespace engine {

namespace {

class Breaker {
public:
    // A glyph exactly as wide as its line fits, whatever rounding says.
    Breaker(std::u32string_view text, float fontSize, float width)
        : text_(text), fontSize_(fontSize), wraps_(width > 0), limit_(width + 0.01f) {}

    std::vector<TextLine> run() {
        // The <= lets a line feed at the end open one more, empty line: "a" with a line feed gives
        // two.
        for (size_t begin = 0; !text_.empty() && begin <= text_.size();) {
            const size_t end = std::min(text_.find(U'\n', begin), text_.size());
            addParagraph(begin, end);
            begin = end + 1;
        }
        return std::move(lines_);
    }

private:
    float advance(size_t i) const { return letterAdvance(text_[i], fontSize_); }

    /// The end of what stays together: one ideograph, or the letters up to a space or an ideograph, with the
    /// closing punctuation that follows.
    size_t endOfWord(size_t begin, size_t end) const {
        constexpr std::u32string_view kClosing = U"，。、；：！？）》」』】”’…,.;:!?)";
        const auto standsAlone = [this](size_t i) { return text_[i] >= 0x2000; };
        size_t i = begin;
        while (i < end && text_[i] != U' ' && !standsAlone(i)) ++i;
        // Punctuation sticks to what precedes it, so "你，好" falls into "你，" and "好" and no comma
        // starts a line.
        if (i == begin && i < end && standsAlone(i)) ++i;
        while (i < end && kClosing.find(text_[i]) != kClosing.npos) ++i;
        return i;
    }

    void addParagraph(size_t begin, size_t end) {
        TextLine line{begin, begin, 0};
        float pen = 0;
        const auto wrap = [&](size_t at) {
            // The range still holds the spaces before the wrap; just the width leaves them out.
            line.end = at;
            lines_.push_back(line);
            line = {at, at, 0};
            pen = 0;
        };
        for (size_t i = begin; i < end;) {
            const size_t wordEnd = endOfWord(i, end);
            float width = 0;
            for (size_t k = i; k < wordEnd; ++k) width += advance(k);
            if (wraps_ && pen + width > limit_ && i > line.begin) wrap(i);
            for (; i < wordEnd; ++i) {
                // Splits words longer than a line. The last condition leaves at least one letter
                // on each line, so even a tiny width comes to an end.
                if (wraps_ && pen + advance(i) > limit_ && i > line.begin) wrap(i);
                line.width = pen += advance(i);
            }
            // Spaces move the pen but never wrap. Their room enters the line's width once another
            // word follows.
            for (; i < end && text_[i] == U' '; ++i) pen += advance(i);
        }
        line.end = end;
        if (!wraps_) line.width = pen;
        lines_.push_back(line);
    }

    const std::u32string_view text_;
    const float fontSize_;
    const bool wraps_;
    const float limit_;
    std::vector<TextLine> lines_;
};

}  // namespace

float letterAdvance(char32_t character, float fontSize) {
    return character < U' ' ? 0 : Font::instance().advance(character) * fontSize;
}

std::vector<TextLine> breakLines(std::u32string_view text, float fontSize, float width) {
    return Breaker(text, fontSize, width).run();
}

}  // namespace engine
