// Pictures of the data folder for the screens made of nodes, and the colours of grades.
#pragma once
#include <string>

#include "engine/scene/Geometry.h"

namespace engine {
class Sprite;
class Texture;
}  // namespace engine

// Null when the picture is missing.
engine::Texture* textureAt(const std::string& path);
engine::Sprite* spriteAt(const std::string& path);
engine::Texture* getGoodsTexture(int goodsId);
engine::Sprite* getGoodsSprite(int goodsId);

/// A number made of digit pictures. The sprite is the last digit of a right-aligned number, else the first
/// one; the others hang on it.
engine::Sprite* numberSprite(int number, bool rightAligned, int style);
/// Two numbers with a sign between them.
engine::Sprite* numberPairSprite(int first, int second, bool rightAligned);

// White for a grade that there isn't.
engine::Color itemGradeColor(int grade);
engine::Color heroGradeColor(int grade);
