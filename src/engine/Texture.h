// Pictures on the graphics card.
#pragma once
#include <memory>
#include <span>
#include <string>

#include "engine/Geometry.h"
#include "engine/Image.h"
#include "engine/Object.h"

namespace engine {

/// Any size, clamped at the edges. Lost with its context, it comes back by itself when it has a path;
/// textures from pixels are refilled by their owner's next `setPixels`.
class Texture : public Object {
public:
    /// Null for pixels that don't fill the size.
    static Texture* create(const Image& image);
    /// RGBA rows from the top, not premultiplied.
    static Texture* create(int width, int height, std::span<const uint8_t> rgba);
    ~Texture() override;

    /// Replaces the pixels in place; the size stays.
    void setPixels(std::span<const uint8_t> rgba);
    int width() const { return width_; }
    int height() const { return height_; }
    Size size() const { return {static_cast<float>(width_), static_cast<float>(height_)}; }
    bool premultiplied() const { return premultiplied_; }
    unsigned name() const { return name_; }

private:
    friend class TextureCache;
    Texture() = default;
    template <std::derived_from<Object> T, class... Args>
    friend T* make(Args&&... args);

    int width_ = 0, height_ = 0;
    bool premultiplied_ = false;
    unsigned name_ = 0;
};

/// Textures by resolved path.
class TextureCache {
public:
    static TextureCache& instance();
    /// Loads on first use; null for a missing or broken picture.
    Texture* get(const std::string& path);
    /// Drops what no node shows.
    void removeUnused();
    void clear();
    /// Uploads everything again after the context was lost.
    void restore();

private:
    TextureCache();
    ~TextureCache();
    struct State;
    std::unique_ptr<State> state_;
};

}  // namespace engine
