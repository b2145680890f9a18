// Pictures in the scene.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/draw/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

/// A picture cut from a texture; the rectangle counts from the picture's top left, an empty one is all of it.
struct SpriteFrame {
    Ref<Texture> texture;
    Rect cut;
};

/// The named frames of a property list, empty when the file is missing or damaged:
/// "frames" holds one dictionary a name, whose "frame" is "{{x,y},{width,height}}"; "metadata" names the
/// picture, which lies beside the list, as "textureFileName" (without one: the list's own name with ".png").
std::map<std::string, SpriteFrame> readSpriteFrames(const std::string& path);

/// Frames shown one after the other.
class Animation : public Object {
public:
    std::vector<SpriteFrame> frames;
    float secondsPerFrame = 0.1f;
    int loops = 1;
    bool restoresFirst = false;  ///< shows the picture from before when it ends
};

/// Anchor in the centre; size of its picture, 0 without one.
class Sprite : public Node {
public:
    static Sprite* create();
    /// A missing picture gives an empty sprite, never null.
    static Sprite* create(const std::string& path);
    static Sprite* create(const std::string& path, const Rect& cut);
    static Sprite* create(Texture* texture);
    static Sprite* create(Texture* texture, const Rect& cut);
    bool init() override;

    Texture* texture() const { return texture_; }
    /// A sprite that shows its whole picture shows the whole new one with its size; a cut rectangle stays.
    void setTexture(Texture* texture);
    void setTexture(const std::string& path);
    Rect cut() const { return cut_; }
    /// The part of the picture to show, which gives the sprite its size.
    void setCut(const Rect& cut);
    SpriteFrame frame() const { return {texture_, cutIsWhole_ ? Rect{} : cut_}; }
    void setFrame(const SpriteFrame& frame);
    /// Mirrors the own picture, never the children.
    void setFlippedX(bool flipped) { flipX_ = flipped; }
    void setFlippedY(bool flipped) { flipY_ = flipped; }
    bool isFlippedX() const { return flipX_; }

    void draw(Renderer& renderer) override;

private:
    Ref<Texture> texture_;
    Rect cut_;
    bool cutIsWhole_ = true, flipX_ = false, flipY_ = false;
};

/// Stretches the middle of a picture and keeps its borders. Starts with the picture's size.
class NinePatch : public Node {
public:
    /// `borders`: left, bottom, right and top widths in x, y, width, height; all 0: a third each.
    static NinePatch* create(const std::string& path, const Rect& borders = {});
    bool init(const std::string& path, const Rect& borders);
    Texture* texture() const { return texture_; }
    void draw(Renderer& renderer) override;

private:
    Ref<Texture> texture_;
    Rect borders_;
};

}  // namespace engine
