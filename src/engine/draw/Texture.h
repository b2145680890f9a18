// Pictures on the graphics card.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/draw/Image.h"
#include "engine/scene/Geometry.h"
#include "engine/scene/Object.h"

namespace engine {

/// Any size, clamped at the edges, premultiplied on the card. Works without a window too: the pixels go to
/// the card on first use, and again after its context was lost.
class Texture : public Object {
public:
    /// Null for pixels that don't fill the size.
    static Texture* create(Image image);
    /// RGBA rows from the top, not premultiplied.
    static Texture* create(int width, int height, std::span<const uint8_t> rgba);

    /// Replaces the pixels in place; the size stays.
    void setPixels(std::span<const uint8_t> rgba);
    int width() const { return width_; }
    int height() const { return height_; }
    Size size() const { return {static_cast<float>(width_), static_cast<float>(height_)}; }
    /// The file it was read from; empty for one made of pixels.
    const std::string& path() const { return path_; }
    /// True when nothing shows through any of its pixels. Waits for them.
    bool isOpaque();

    /// Two bytes a pixel for `Renderer::drawText`: the letter's share, and that of letter and outline.
    static Texture* createForText(int width, int height);
    /// Rows of a text texture that the caller is about to change.
    std::span<uint8_t> editRows(int first, int count);

    /// Its name on the card; only while drawing.
    unsigned name();
    /// False when the next `name` sends pixels to the card.
    bool isOnCard() const;

private:
    friend class TextureCache;
    template <std::derived_from<Object> T, class... Args>
    friend T* make(Args&&... args);
    Texture(int width, int height, int bytesPerPixel);
    ~Texture() override;
    /// Decodes in the background until the pixels are needed. Null for a broken picture.
    static Texture* load(const std::string& path);
    void finishDecoding();
    size_t rowBytes() const { return static_cast<size_t>(width_) * bytesPerPixel_; }
    struct Pixels;
    struct Decoding;
    void take(Pixels pixels);
    void markRows(int first, int count);

    int width_, height_, bytesPerPixel_;
    std::string path_;  ///< with one, the pixels are dropped once they are on the card
    std::vector<uint8_t> pixels_;
    std::shared_ptr<Decoding> decoding_;
    bool opaque_ = false;
    int changedFrom_ = 0, changedTo_ = 0;  ///< rows that the card doesn't have yet
    unsigned name_ = 0;
    int context_ = -1;
};

/// Textures by resolved path. What nobody uses is kept until pictures take too much room; then the longest
/// unused ones go.
class TextureCache {
public:
    static TextureCache& instance();
    /// Loads on first use; null for a missing or broken picture.
    Texture* get(const std::string& path);
    /// Only between steps.
    void removeUnused();
    void clear();

private:
    TextureCache();
    ~TextureCache();
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace engine
