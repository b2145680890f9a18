// Pictures that the painted screens share, each read once.
#pragma once
#include <array>
#include <map>
#include <memory>

#include "model/state/UnitImages.h"

class QmImage;

struct LoadedPictures {
    using Image = std::shared_ptr<QmImage>;

    UnitImages unitMoveImages, unitAttackImages, unitSpecialImages;
    std::map<int, Image> goodsIconCache;                 // by goods id
    std::map<int, std::map<int, Image>> fashionImagesA;  // dress id → slot
    std::map<int, std::map<int, Image>> fashionImagesB;  // weapon skin id → slot
    std::array<Image, 16> markImages;                    // 4 land masks, then state marks
    std::array<Image, 8> bloodShieldImages;
    std::array<Image, 14> coopEffectImages;
    Image backgroundImage;
};
