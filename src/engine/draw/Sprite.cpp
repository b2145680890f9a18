/*
 * Reads named frames from property lists and draws pictures, either one cut of a texture or nine
 * pieces of it. Paths are resolved through the shared texture cache, and a node without a texture
 * draws nothing. Changing a sprite's texture or frame goes through setFrame() and on to setCut(),
 * so that texture, cut and content size stay in step.
 */
#include "engine/draw/Sprite.h"

#include <cstdio>
#include <utility>

#include "engine/draw/Renderer.h"
#include "engine/services/PropertyList.h"

namespace engine {

namespace {

Texture* textureAt(const std::string& path) {
    return path.empty() ? nullptr : TextureCache::instance().get(path);
}

}  // namespace

std::map<std::string, SpriteFrame> readSpriteFrames(const std::string& path) {
    std::map<std::string, SpriteFrame> frames;
    const PropertyValue list = readPropertyList(path);
    std::string picture = list["metadata"]["textureFileName"].text;
    // "ui/coins.plist" gives "coins.png". Without a slash the wrapped npos still leaves the right
    // start and length.
    if (picture.empty())
        picture = path.substr(path.rfind('/') + 1, path.rfind('.') - path.rfind('/') - 1) + ".png";
    const Ref<Texture> texture =
        list["frames"].entries.empty() ? nullptr : textureAt(path.substr(0, path.rfind('/') + 1) + picture);
    if (!texture) return frames;
    for (const auto& [name, frame] : list["frames"].entries) {
        Rect cut;
        const char* text = frame["frame"].text.c_str();
        // Blanks in the pattern match any white space or none. An entry that doesn't yield four
        // numbers is left out, the others stay.
        if (std::sscanf(text, " { { %f , %f } , { %f , %f } }", &cut.x, &cut.y, &cut.width, &cut.height) == 4)
            frames.emplace(name, SpriteFrame{texture, cut});
    }
    return frames;
}

Sprite* Sprite::create() {
    return makeInit<Sprite>();
}
Sprite* Sprite::create(const std::string& path) {
    return create(textureAt(path));
}
Sprite* Sprite::create(const std::string& path, const Rect& cut) {
    return create(textureAt(path), cut);
}
Sprite* Sprite::create(Texture* texture) {
    Sprite* sprite = create();
    sprite->setTexture(texture);
    return sprite;
}
Sprite* Sprite::create(Texture* texture, const Rect& cut) {
    Sprite* sprite = create();
    sprite->setFrame({texture, cut});
    return sprite;
}

bool Sprite::init() {
    setAnchor({0.5f, 0.5f});
    return true;
}

void Sprite::setTexture(Texture* texture) {
    // An empty cut tells setFrame() to take the whole new picture.
    setFrame({texture, cutIsWhole_ ? Rect{} : cut_});
}

void Sprite::setTexture(const std::string& path) {
    setTexture(textureAt(path));
}

void Sprite::setCut(const Rect& cut) {
    cutIsWhole_ = false;
    cut_ = cut;
    setContentSize(texture_ ? cut.size() : Size{});
}

void Sprite::setFrame(const SpriteFrame& frame) {
    texture_ = frame.texture;
    const bool whole = frame.cut == Rect{};
    const Size size = texture_ ? texture_->size() : Size{};
    setCut(whole ? Rect{0, 0, size.width, size.height} : frame.cut);
    // Has to come last, since setCut() clears the flag.
    cutIsWhole_ = whole;
}

void Sprite::draw(Renderer& renderer) {
    if (!texture_) return;
    // Enlarged pixels mix with their neighbours; half a pixel less keeps the next frame of the picture out.
    const Transform& world = renderer.node().world;
    // The length of the x axis in the world, times the renderer's scale; the margin above 1
    // absorbs rounding.
    const bool enlarged = renderer.scale() * std::hypot(world.a, world.b) > 1.001f;
    // A whole picture has no neighbouring frames, and a cut of one pixel would shrink to nothing.
    // A cut from 20 to 30 is read from 20.5 to 29.5 but still drawn 10 wide.
    const float less = enlarged && !cutIsWhole_ && cut_.width > 1 && cut_.height > 1 ? 0.5f : 0;
    const Rect shown{cut_.x + less, cut_.y + less, cut_.width - 2 * less, cut_.height - 2 * less};
    Quad quad = Quad::of({0, 0, cut_.width, cut_.height}, shown, texture_->size());
    // Only the texture corners change places, so the sprite covers the same area as before.
    if (flipX_) {
        std::swap(quad.uv[0], quad.uv[1]);
        std::swap(quad.uv[2], quad.uv[3]);
    }
    if (flipY_) {
        std::swap(quad.uv[0], quad.uv[2]);
        std::swap(quad.uv[1], quad.uv[3]);
    }
    renderer.draw(texture_, quad);
}

NinePatch* NinePatch::create(const std::string& path, const Rect& borders) {
    return makeInit<NinePatch>(path, borders);
}

bool NinePatch::init(const std::string& path, const Rect& borders) {
    setAnchor({0.5f, 0.5f});
    texture_ = textureAt(path);
    // The node is still made, but keeps its size and draws nothing.
    if (!texture_) return true;
    const auto [width, height] = texture_->size();
    setContentSize({width, height});
    borders_ = borders == Rect{} ? Rect{width / 3, height / 3, width / 3, height / 3} : borders;
    return true;
}

void NinePatch::draw(Renderer& renderer) {
    if (!texture_) return;
    const Size picture = texture_->size(), size = contentSize();
    // Borders that don't fit shrink together.
    const auto fit = [](float length, float borders) { return borders > length ? length / borders : 1; };
    // Two borders of 20 in a width of 30 give the factor 0.75: each becomes 15 wide and the middle
    // vanishes.
    const float kx = fit(size.width, borders_.x + borders_.width);
    const float ky = fit(size.height, borders_.y + borders_.height);
    const std::array<float, 4> x{0, borders_.x * kx, size.width - borders_.width * kx, size.width};
    const std::array<float, 4> y{0, borders_.y * ky, size.height - borders_.height * ky, size.height};
    const std::array<float, 4> u{0, borders_.x, picture.width - borders_.width, picture.width};
    // Rows go upwards while the picture counts from its top, so these values fall: height 90 with
    // borders of 30 gives 90, 60, 30, 0.
    const std::array<float, 4> v{picture.height, picture.height - borders_.y, borders_.height, 0};
    for (size_t row = 0; row < 3; ++row) {
        for (size_t column = 0; column < 3; ++column) {
            const Rect place{x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
            const Rect cut{u[column], v[row + 1], u[column + 1] - u[column], v[row] - v[row + 1]};
            // Skips the empty strips left by borders of 0 or a vanished middle.
            if (place.width > 0 && place.height > 0) renderer.draw(texture_, Quad::of(place, cut, picture));
        }
    }
}

}  // namespace engine
