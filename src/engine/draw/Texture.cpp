/*
 * Keeps pictures in memory and on the graphics card, and caches those that come from files.
 * Loading usually reads just the size at once and decodes in the background; name() or isOpaque()
 * waits for the pixels if need be. Changes are gathered as one range of rows, which name()
 * uploads, and a new renderer context makes it build the texture again. A texture with a path
 * gives up its pixels after the upload and rereads the file when needed; others keep theirs.
 */
#include "engine/draw/Texture.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cstring>
#include <mutex>
#include <unordered_map>

#include "engine/draw/Renderer.h"
#include "engine/services/Files.h"
#include "engine/services/Missing.h"
#include "engine/services/Tasks.h"

namespace engine {

namespace {

// Expects alpha in the top byte, which is the byte order red, green, blue, alpha on a
// little-endian machine.
uint32_t premultiplied(uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    // Two channels at once, each rounded to the nearest of x * alpha / 255.
    uint32_t redBlue = (pixel & 0xff00ff) * alpha + 0x800080;
    // 200 at alpha 128 gives 25728 with the rounding, plus 100 is 25828, and the upper byte is
    // 100. A sum reaches 65151 at most, so the lower channel never spills into the upper one.
    redBlue = ((redBlue + ((redBlue >> 8) & 0xff00ff)) >> 8) & 0xff00ff;
    uint32_t green = ((pixel >> 8) & 0xff) * alpha + 0x80;
    green = (green + (green >> 8)) & 0xff00;
    return (alpha << 24) | redBlue | green;
}

struct Premultiplied {
    bool changed, opaque;
};

// The output may be the input itself, as each pixel is read from both before it is written.
// `changed` compares with what the output held before.
Premultiplied premultiply(std::span<const uint8_t> rgba, uint8_t* out) {
    uint32_t changes = 0, alphas = ~0u;
    for (const uint8_t *from = rgba.data(), *end = from + rgba.size(); from < end; from += 4, out += 4) {
        uint32_t pixel, before;
        std::memcpy(&pixel, from, 4);
        std::memcpy(&before, out, 4);
        pixel = premultiplied(pixel);
        changes |= pixel ^ before;
        // The top byte stays 255 only if no pixel has a lower alpha.
        alphas &= pixel;
        std::memcpy(out, &pixel, 4);
    }
    return {changes != 0, alphas >> 24 == 255};
}

void addAlpha(std::span<const uint8_t> rgb, uint8_t* out) {
    for (const uint8_t *from = rgb.data(), *end = from + rgb.size(); from < end; from += 3, out += 4) {
        const uint8_t pixel[] = {from[0], from[1], from[2], 255};
        std::memcpy(out, pixel, 4);
    }
}

}  // namespace

/// As the card gets them.
struct Texture::Pixels {
    std::vector<uint8_t> bytes;
    bool opaque;

    static Pixels of(Image image) {
        if (!image.hasAlpha) {
            std::vector<uint8_t> rgba(image.pixels.size() / 3 * 4);
            addAlpha(image.pixels, rgba.data());
            return {std::move(rgba), true};
        }
        // A picture that comes premultiplied counts as not opaque, without a look at its pixels.
        const bool opaque = !image.premultiplied && premultiply(image.pixels, image.pixels.data()).opaque;
        return {std::move(image.pixels), opaque};
    }
};

/// Done by a background thread, or by the main one when that comes first.
struct Texture::Decoding {
    std::string file;
    std::once_flag once;
    std::optional<Pixels> pixels;

    explicit Decoding(std::string bytes) : file(std::move(bytes)) {}

    void finish() {
        // Whoever comes second waits here until the first is done, so the pixels can be read
        // afterwards without a lock.
        std::call_once(once, [this] {
            if (auto image = Image::decode(file)) pixels = Pixels::of(std::move(*image));
            file = {};
        });
    }
};

Texture::Texture(int width, int height, int bytesPerPixel)
    : width_(width), height_(height), bytesPerPixel_(bytesPerPixel) {}

Texture::~Texture() {
    // A name is valid only in the context that made it; in another one the same number may belong
    // to a different texture.
    if (name_ && context_ == Renderer::context()) glDeleteTextures(1, &name_);
}

Texture* Texture::create(Image image) {
    // Negative sides count as 0, or they would turn into huge unsigned numbers.
    const size_t needed = static_cast<size_t>(std::max(image.width, 0)) * std::max(image.height, 0);
    if (needed == 0 || image.pixels.size() != needed * image.channels()) return nullptr;
    auto* texture = make<Texture>(image.width, image.height, 4);
    texture->take(Pixels::of(std::move(image)));
    return texture;
}

Texture* Texture::load(const std::string& path) {
    constexpr int kMostSide = 4096;  // a broken file may tell any size
    std::string bytes = files().read(path);
    Texture* texture = nullptr;
    // With a sensible size in the header the texture is returned at once and its pixels follow.
    // Otherwise the picture is decoded here and now.
    if (const auto size = Image::sizeOf(bytes); size && std::max(size->first, size->second) <= kMostSide) {
        texture = make<Texture>(size->first, size->second, 4);
        texture->decoding_ = std::make_shared<Decoding>(std::move(bytes));
        // The task shares the decoding, which therefore survives if the texture goes first.
        runInBackground([decoding = texture->decoding_] { decoding->finish(); });
    } else if (auto image = Image::decode(bytes)) {
        texture = create(std::move(*image));
    }
    if (texture) texture->path_ = path;
    return texture;
}

void Texture::finishDecoding() {
    const auto decoding = std::exchange(decoding_, nullptr);
    if (!decoding) return;
    decoding->finish();
    // Pixels that don't match the size told before would not fit the rows, so they count as
    // unreadable.
    if (decoding->pixels && decoding->pixels->bytes.size() == rowBytes() * height_)
        return take(std::move(*decoding->pixels));
    reportMissing("readable picture", path_);
    // Zeros are fully transparent, and the texture keeps the size its users have already seen.
    take({std::vector<uint8_t>(rowBytes() * height_), false});
}

bool Texture::isOpaque() {
    finishDecoding();
    return opaque_;
}

Texture* Texture::create(int width, int height, std::span<const uint8_t> rgba) {
    if (width <= 0 || height <= 0 || rgba.size() != static_cast<size_t>(width) * height * 4) return nullptr;
    auto* texture = make<Texture>(width, height, 4);
    texture->setPixels(rgba);
    return texture;
}

Texture* Texture::createForText(int width, int height) {
    auto* texture = make<Texture>(width, height, 2);
    texture->editRows(0, height);
    return texture;
}

void Texture::take(Pixels pixels) {
    pixels_ = std::move(pixels.bytes);
    opaque_ = pixels.opaque;
    markRows(0, height_);
}

void Texture::setPixels(std::span<const uint8_t> rgba) {
    if (bytesPerPixel_ != 4 || rgba.size() != rowBytes() * height_) return;
    // Either nothing was set yet or the pixels were dropped after an upload. Comparing with fresh
    // zeros says nothing about the card, so all rows have to go.
    if (pixels_.empty()) {
        pixels_.resize(rgba.size());
        markRows(0, height_);
    }
    // The content no longer comes from the file: without a path name() keeps the pixels, and a
    // pending decoding must not overwrite them.
    path_.clear();
    decoding_ = nullptr;
    opaque_ = true;
    for (int row = 0; row < height_; ++row) {
        const size_t start = row * rowBytes();
        const auto [changed, opaque] = premultiply(rgba.subspan(start, rowBytes()), &pixels_[start]);
        if (changed) markRows(row, 1);
        opaque_ = opaque_ && opaque;
    }
}

std::span<uint8_t> Texture::editRows(int first, int count) {
    pixels_.resize(rowBytes() * height_);
    // Marked before the caller writes, so the writing has to be finished before the next name().
    // The rows must lie inside the texture.
    markRows(first, count);
    return std::span(pixels_).subspan(first * rowBytes(), count * rowBytes());
}

void Texture::markRows(int first, int count) {
    // Equal ends mean no change. Rows 2 to 5 and then 10 to 12 become 2 to 12, including those
    // between.
    const bool none = changedFrom_ == changedTo_;
    changedFrom_ = none ? first : std::min(changedFrom_, first);
    changedTo_ = none ? first + count : std::max(changedTo_, first + count);
}

bool Texture::isOnCard() const {
    return context_ == Renderer::context() && changedFrom_ == changedTo_;
}

unsigned Texture::name() {
    if (isOnCard()) return name_;
    // Comes before the upload, because it fills the pixels and marks their rows.
    finishDecoding();
    const bool lost = context_ != Renderer::context();

    const GLenum format = bytesPerPixel_ == 4 ? GL_RGBA : GL_LUMINANCE_ALPHA;
    if (lost) {
        context_ = Renderer::context();
        glGenTextures(1, &name_);
        glBindTexture(GL_TEXTURE_2D, name_);
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
        for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
        glTexImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(format), width_, height_, 0, format,
                     GL_UNSIGNED_BYTE, nullptr);
        // Dropped after an earlier upload, so the file is read and decoded again on this thread.
        if (pixels_.empty()) {
            auto image = Image::load(path_);
            if (!image || image->width != width_ || image->height != height_) return name_;
            take(Pixels::of(std::move(*image)));
        }
        // The new storage has no content yet, so the rows marked so far are not enough.
        markRows(0, height_);
    }
    glBindTexture(GL_TEXTURE_2D, name_);
    // Rows are packed, while OpenGL expects multiples of 4 bytes by default; three pixels of text
    // take 6.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, changedFrom_, width_, changedTo_ - changedFrom_, format,
                    GL_UNSIGNED_BYTE, &pixels_[changedFrom_ * rowBytes()]);
    changedFrom_ = changedTo_ = 0;
    // The file can supply them again, which saves the memory.
    if (!path_.empty()) pixels_ = {};
    return name_;
}

struct TextureCache::State {
    // A soft limit: textures in use elsewhere stay, even if they exceed it together.
    static constexpr size_t kRoom = 8u << 20;  // pixels

    struct Entry {
        Ref<Texture> texture;
        unsigned lastUse;
    };
    std::unordered_map<std::string, Entry> textures;
    size_t pixels = 0;
    unsigned uses = 0;

    void add(const std::string& path, Texture* texture) {
        ++uses;
        // Holders of a texture don't ask the cache again, so what they hold counts as used just
        // now.
        for (auto& [name, entry] : textures)
            if (entry.texture->isShared()) entry.lastUse = uses;
        pixels += sizeOf(*texture);
        // Room is made before the new texture is entered, so it can't be thrown out itself, though
        // its size already counts.
        makeRoom();
        textures.emplace(path, Entry{texture, uses});
    }

    void makeRoom() {
        if (pixels <= kRoom) return;
        std::vector<std::pair<unsigned, const std::string*>> unused;
        for (const auto& [path, entry] : textures)
            if (!entry.texture->isShared()) unused.emplace_back(entry.lastUse, &path);
        // Least recently used first. The pointers to the keys stay valid while other entries are
        // erased.
        std::ranges::sort(unused);
        for (const auto& [lastUse, path] : unused) {
            if (pixels <= kRoom) return;
            const auto entry = textures.find(*path);
            // Whoever just got it may be about to use it.
            entry->second.texture->retain();
            entry->second.texture->releaseLater();
            pixels -= sizeOf(*entry->second.texture);
            textures.erase(entry);
        }
    }

    /// Graphics cards keep pictures in tiles, which tells with small ones.
    static size_t sizeOf(const Texture& texture) {
        constexpr size_t kTile = 64;
        // Rounds up to whole tiles: 64 stays 64 and 65 becomes 128, so a picture of 10 by 10
        // counts as 4096 pixels.
        const auto whole = [](int side) { return (static_cast<size_t>(side) + kTile - 1) / kTile * kTile; };
        return whole(texture.width()) * whole(texture.height());
    }
};

TextureCache::TextureCache() : state_(std::make_unique<State>()) {}
TextureCache::~TextureCache() = default;

TextureCache& TextureCache::instance() {
    // Never destroyed: textures may live until the end of the program.
    static TextureCache& cache = *new TextureCache;
    return cache;
}

// The reference belongs to the cache; a caller that keeps the texture needs its own. Entries go by
// full path, so different spellings of one file share a texture.
Texture* TextureCache::get(const std::string& path) {
    const std::string found = files().fullPath(path);
    if (found.empty()) {
        reportMissing("picture", path);
        return nullptr;
    }
    if (const auto known = state_->textures.find(found); known != state_->textures.end()) {
        known->second.lastUse = ++state_->uses;
        return known->second.texture;
    }
    Texture* texture = Texture::load(found);
    if (texture)
        state_->add(found, texture);
    else
        reportMissing("readable picture", found);
    return texture;
}

void TextureCache::removeUnused() {
    std::erase_if(state_->textures, [this](const auto& entry) {
        if (entry.second.texture->isShared()) return false;
        // Subtracted before the entry goes, to keep the sum equal to the sizes of the entries.
        state_->pixels -= State::sizeOf(*entry.second.texture);
        return true;
    });
}

// Textures held elsewhere live on, but the next get() for their path loads a second one.
void TextureCache::clear() {
    *state_ = {};
}

}  // namespace engine
