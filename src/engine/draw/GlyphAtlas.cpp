/*
 * Caches drawn glyphs by character, size and outline, and packs them in rows on square texture
 * pages. On a miss `get` has the font draw the glyph, finds room through `pageFor` and copies the
 * pixels in. Pages remember the frame they were last shown in, so that the one unused longest can
 * be emptied for new glyphs. `version_` rises whenever positions handed out earlier stop being
 * valid.
 */
#include "engine/draw/GlyphAtlas.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Font.h"

namespace engine {

namespace {

constexpr int kSide = 1024;
constexpr size_t kUsualPages = 16;

}  // namespace

GlyphAtlas& GlyphAtlas::instance() {
    // Never destroyed: its textures may live until the end of the program.
    static GlyphAtlas& atlas = *new GlyphAtlas;
    return atlas;
}

GlyphAtlas::Glyph GlyphAtlas::get(char32_t character, float pixelsPerEm, float outlinePixels) {
    if (fontVersion_ != Font::instance().version()) {
        clear();
        fontVersion_ = Font::instance().version();
    }
    const auto quarters = [](float value) { return static_cast<uint64_t>(std::lround(value * 4)); };
    const uint64_t size = quarters(pixelsPerEm), outline = quarters(outlinePixels);
    // Sizes count in quarter pixels, so 12.3 becomes 49 and is drawn at 12.25. The character fits
    // in the low 24 bits, the size has the next 20 and the outline the rest.
    const uint64_t key = character | size << 24 | outline << 44;
    if (const auto known = glyphs_.find(key); known != glyphs_.end()) {
        markShown(known->second.page);
        return known->second;
    }
    const Font::Glyph drawn =
        Font::instance().draw(character, static_cast<float>(size) / 4, static_cast<float>(outline) / 4);
    // The limit leaves room for the spare column and row that part a glyph from its neighbours.
    if (drawn.pixels.empty() || drawn.width >= kSide || drawn.height >= kSide) return {};
    const size_t index = pageFor(drawn.width + 1, drawn.height + 1);
    markShown(static_cast<int>(index));
    // Looked up only after `pageFor`, which may grow the vector and move its pages.
    Page& page = pages_[index];
    const size_t rowLength = static_cast<size_t>(drawn.width) * 2, left = static_cast<size_t>(page.x) * 2;
    const std::span<uint8_t> rows = page.texture->editRows(page.y, drawn.height);
    for (size_t row = 0; row < static_cast<size_t>(drawn.height); ++row)
        std::copy_n(&drawn.pixels[row * rowLength], rowLength, &rows[row * kSide * 2 + left]);
    const Rect cut{static_cast<float>(page.x), static_cast<float>(page.y), static_cast<float>(drawn.width),
                   static_cast<float>(drawn.height)};
    // `take` only settles the row; the place is used up here, after the copy.
    page.x += drawn.width + 1;
    return glyphs_[key] = {page.texture, static_cast<int>(index), cut, drawn.left, drawn.top};
}

/// Finds room in the current row or starts another; false when the page is full.
bool GlyphAtlas::Page::take(int width, int height) {
    // At x = 1000 a width of 30 would end at 1030, so the glyph starts a new row below the tallest
    // of this one.
    if (x + width > kSide) {
        x = 0;
        y += rowHeight;
        rowHeight = 0;
    }
    if (y + height > kSide) return false;
    rowHeight = std::max(rowHeight, height);
    return true;
}

size_t GlyphAtlas::pageFor(int width, int height) {
    if (open_ < pages_.size() && pages_[open_].take(width, height)) return open_;

    const auto oldest = std::min_element(
        pages_.begin(), pages_.end(), [](const Page& a, const Page& b) { return a.lastShown < b.lastShown; });
    // With no pages `oldest` is the end, but the size check comes first and it isn't read. If even
    // the oldest page was shown in this frame, all were, and the atlas grows past the usual
    // number.
    if (pages_.size() < kUsualPages || oldest->lastShown == frame_) {
        open_ = pages_.size();
        pages_.push_back({.texture = Texture::createForText(kSide, kSide)});
    } else {
        open_ = static_cast<size_t>(oldest - pages_.begin());
        Texture* texture = oldest->texture;
        // The texture is used again, so its old glyphs must leave the map or they would show new
        // pixels.
        std::erase_if(glyphs_, [texture](const auto& entry) { return entry.second.texture == texture; });
        std::ranges::fill(texture->editRows(0, kSide), uint8_t{0});
        *oldest = {.texture = texture};
        ++version_;
    }
    pages_[open_].take(width, height);
    return open_;
}

void GlyphAtlas::clear() {
    glyphs_.clear();
    pages_.clear();
    open_ = 0;
    ++version_;
}

}  // namespace engine
