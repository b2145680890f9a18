// Glyphs side by side on a few textures, drawn when they are first shown.
#pragma once
#include <unordered_map>
#include <vector>

#include "engine/draw/Texture.h"
#include "engine/scene/Object.h"

namespace engine {

class GlyphAtlas {
public:
    static GlyphAtlas& instance();

    struct Glyph {
        Texture* texture = nullptr;  ///< null for one without ink
        int page = 0;
        Rect cut;               ///< on the texture, from its top left
        int left = 0, top = 0;  ///< of its upper left corner, from the pen on the base line, y up
    };
    /// Counts as shown.
    Glyph get(char32_t character, float pixelsPerEm, float outlinePixels);
    /// Pages with glyphs shown in the current frame keep them.
    void markShown(int page) { pages_[static_cast<size_t>(page)].lastShown = frame_; }
    void nextFrame() { ++frame_; }
    /// Changes whenever glyphs were thrown out to make room.
    int version() const { return version_; }
    void clear();

private:
    struct Page {
        Ref<Texture> texture;
        int x = 0, y = 0, rowHeight = 0;  ///< where the next glyph goes
        int lastShown = 0;
        bool take(int width, int height);
    };
    size_t pageFor(int width, int height);

    std::unordered_map<uint64_t, Glyph> glyphs_;
    std::vector<Page> pages_;
    size_t open_ = 0;  ///< the page that is being filled
    int frame_ = 1, version_ = 0, fontVersion_ = 0;
};

}  // namespace engine
