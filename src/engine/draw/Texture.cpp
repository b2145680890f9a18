#include "engine/draw/Texture.h"

#include <GLES2/gl2.h>

#include <cstring>
#include <unordered_map>

#include "engine/draw/Renderer.h"
#include "engine/services/Files.h"
#include "engine/services/Missing.h"

namespace engine {

namespace {

uint32_t premultiplied(uint32_t pixel) {
    const uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    // Two channels at once, each rounded to the nearest of x * alpha / 255.
    uint32_t redBlue = (pixel & 0xff00ff) * alpha + 0x800080;
    redBlue = ((redBlue + ((redBlue >> 8) & 0xff00ff)) >> 8) & 0xff00ff;
    uint32_t green = ((pixel >> 8) & 0xff) * alpha + 0x80;
    green = (green + (green >> 8)) & 0xff00;
    return (alpha << 24) | redBlue | green;
}

void premultiply(std::span<const uint8_t> rgba, uint8_t* out) {
    for (const uint8_t *from = rgba.data(), *end = from + rgba.size(); from < end; from += 4, out += 4) {
        uint32_t pixel;
        std::memcpy(&pixel, from, 4);
        pixel = premultiplied(pixel);
        std::memcpy(out, &pixel, 4);
    }
}

void addAlpha(std::span<const uint8_t> rgb, uint8_t* out) {
    for (const uint8_t *from = rgb.data(), *end = from + rgb.size(); from < end; from += 3, out += 4) {
        const uint8_t pixel[] = {from[0], from[1], from[2], 255};
        std::memcpy(out, pixel, 4);
    }
}

}  // namespace

Texture::Texture(int width, int height, int bytesPerPixel)
    : width_(width), height_(height), bytesPerPixel_(bytesPerPixel) {}

Texture::~Texture() {
    if (name_ && context_ == Renderer::context()) glDeleteTextures(1, &name_);
}

Texture* Texture::create(const Image& image) {
    const size_t needed = static_cast<size_t>(std::max(image.width, 0)) * std::max(image.height, 0);
    if (needed == 0 || image.pixels.size() != needed * image.channels()) return nullptr;
    auto* texture = make<Texture>(image.width, image.height, 4);
    texture->fill(image);
    return texture;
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

void Texture::fill(const Image& image) {
    pixels_.resize(rowBytes() * height_);
    if (!image.hasAlpha) {
        addAlpha(image.pixels, pixels_.data());
    } else if (image.premultiplied) {
        pixels_ = image.pixels;
    } else {
        premultiply(image.pixels, pixels_.data());
    }
    markRows(0, height_);
}

void Texture::setPixels(std::span<const uint8_t> rgba) {
    if (bytesPerPixel_ != 4 || rgba.size() != rowBytes() * height_) return;
    pixels_.resize(rgba.size());
    premultiply(rgba, pixels_.data());
    path_.clear();
    markRows(0, height_);
}

std::span<uint8_t> Texture::editRows(int first, int count) {
    pixels_.resize(rowBytes() * height_);
    markRows(first, count);
    return std::span(pixels_).subspan(first * rowBytes(), count * rowBytes());
}

void Texture::markRows(int first, int count) {
    const bool none = changedFrom_ == changedTo_;
    changedFrom_ = none ? first : std::min(changedFrom_, first);
    changedTo_ = none ? first + count : std::max(changedTo_, first + count);
}

unsigned Texture::name() {
    const bool lost = context_ != Renderer::context();
    if (!lost && changedFrom_ == changedTo_) return name_;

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
        if (pixels_.empty()) {
            const auto image = Image::load(path_);
            if (!image || image->width != width_ || image->height != height_) return name_;
            fill(*image);
        }
        markRows(0, height_);
    }
    glBindTexture(GL_TEXTURE_2D, name_);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, changedFrom_, width_, changedTo_ - changedFrom_, format,
                    GL_UNSIGNED_BYTE, &pixels_[changedFrom_ * rowBytes()]);
    changedFrom_ = changedTo_ = 0;
    if (!path_.empty()) pixels_ = {};
    return name_;
}

struct TextureCache::State {
    static constexpr size_t kRoom = 64u << 20;  // pixels

    std::unordered_map<std::string, Ref<Texture>> textures;
    size_t pixels = 0;

    void add(const std::string& path, Texture* texture) {
        if (pixels > kRoom) removeUnused();
        pixels += sizeOf(*texture);
        textures.emplace(path, texture);
    }

    static size_t sizeOf(const Texture& texture) {
        return static_cast<size_t>(texture.width()) * static_cast<size_t>(texture.height());
    }

    void removeUnused() {
        std::erase_if(textures, [this](const auto& entry) {
            const Ref<Texture>& texture = entry.second;
            if (texture->isShared()) return false;
            pixels -= sizeOf(*texture);
            // Whoever just got it may be about to use it.
            texture->retain();
            texture->releaseLater();
            return true;
        });
    }
};

TextureCache::TextureCache() : state_(std::make_unique<State>()) {}
TextureCache::~TextureCache() = default;

TextureCache& TextureCache::instance() {
    // Never destroyed: textures may live until the end of the program.
    static TextureCache& cache = *new TextureCache;
    return cache;
}

Texture* TextureCache::get(const std::string& path) {
    const std::string found = files().fullPath(path);
    if (found.empty()) {
        reportMissing("picture", path);
        return nullptr;
    }
    const auto known = state_->textures.find(found);
    if (known != state_->textures.end()) return known->second;
    const auto image = Image::load(found);
    Texture* texture = image ? Texture::create(*image) : nullptr;
    if (!texture) {
        reportMissing("readable picture", found);
        return nullptr;
    }
    texture->path_ = found;
    state_->add(found, texture);
    return texture;
}

void TextureCache::clear() {
    *state_ = {};
}

}  // namespace engine
