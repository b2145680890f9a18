/*
 * Turns picture paths, goods ids and numbers into textures and sprites, and grades into colours.
 * Numbers become chains of digit sprites in which each digit is a child of the one before, so
 * moving the root moves the whole number. A pair is built from two such chains with a sign hung
 * between them.
 */
#include "app/Pictures.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <span>

#include "base/ChessFile.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Texture.h"
#include "model/state/History.h"

using namespace engine;

namespace {

/// Digits as sprites that hang on one another, beginning with the root.
Sprite* digitRow(std::string digits, bool rightAligned, int style) {
    // The root must be the digit at the aligned edge, so a right-aligned 123 is built as 3, then
    // 2, then 1.
    if (rightAligned) std::ranges::reverse(digits);
    Sprite *root = nullptr, *last = nullptr;
    for (const char digit : digits) {
        Sprite* const sprite = Sprite::create(getRespath(
            ("new_ui/img_number/num" + std::to_string(style) + '_' + digit + ".png").c_str(), 0, 1));
        if (last) {
            // A right-aligned digit puts its right edge on its parent's left edge; otherwise its
            // left edge goes where the parent ends. The root's own anchor is left as it was
            // created.
            sprite->setAnchor({rightAligned ? 1.f : 0.f, 0});
            sprite->setPosition(rightAligned ? 0 : last->contentSize().width, 0);
            last->addChild(sprite);
        } else {
            root = sprite;
        }
        last = sprite;
    }
    return root;
}

// Grades count from 1. With the four item colours, grade 2 gives the second entry, while 0 and 5
// give white.
Color colorOfGrade(std::span<const Color> colors, int grade) {
    return grade >= 1 && grade <= static_cast<int>(colors.size()) ? colors[static_cast<size_t>(grade) - 1]
                                                                  : Color{255, 255, 255};
}

}  // namespace

Texture* textureAt(const std::string& path) {
    return TextureCache::instance().get(getRespath(path.c_str(), 0, 0));
}

Sprite* spriteAt(const std::string& path) {
    Texture* const texture = textureAt(path);
    return texture ? Sprite::create(texture) : nullptr;
}

Texture* getGoodsTexture(int goodsId) {
    return textureAt(history->GetGoodsImagePath(goodsId));
}

Sprite* getGoodsSprite(int goodsId) {
    return spriteAt(history->GetGoodsImagePath(goodsId));
}

Sprite* numberSprite(int number, bool rightAligned, int style) {
    // The sign is dropped, so -5 shows as 5. Widening to 64 bits first matters because the
    // magnitude of the smallest int doesn't fit in an int.
    return digitRow(std::to_string(std::abs(int64_t{number})), rightAligned, style);
}

Sprite* numberPairSprite(int first, int second, bool rightAligned) {
    Sprite* const left = numberSprite(first, rightAligned, 3);
    Sprite* const right = numberSprite(second, rightAligned, 1);
    Sprite* const sign = Sprite::create(getRespath("new_ui/img_number/num1_x.png", 0, 1));
    // The root is the number at the aligned edge: the second when right-aligned, else the first.
    // The sign hangs on it and the other number hangs on the sign.
    Sprite *const root = rightAligned ? right : left, *const end = rightAligned ? left : right;
    const float width = std::floor(sign->contentSize().width);
    const auto digits = static_cast<float>(std::to_string(rightAligned ? second : first).size());
    sign->setAnchor({0, 0});
    // The offset takes digits to be as wide as the sign. With a root number of 12 the sign starts
    // two widths to the right of the root's left edge, or two to the left of it when
    // right-aligned.
    sign->setPosition(rightAligned ? -width * digits : width * digits, 0);
    root->addChild(sign);
    end->setAnchor({rightAligned ? 1.f : 0.f, 0});
    end->setPosition(rightAligned ? 0 : width, 0);
    sign->addChild(end);
    return root;
}

Color itemGradeColor(int grade) {
    static constexpr Color colors[] = {{0, 255, 0}, {0, 255, 255}, {255, 0, 255}, {255, 0, 0}};
    return colorOfGrade(colors, grade);
}

Color heroGradeColor(int grade) {
    static constexpr Color colors[] = {
        {255, 255, 255}, {0, 255, 0}, {0, 255, 255}, {255, 0, 255}, {255, 255, 0}};
    return colorOfGrade(colors, grade);
}
