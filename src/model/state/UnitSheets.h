// Files of unit figures: columns of square frames for the actions "mov", "atk" and "spc".
#pragma once
#include <string>

#include "base/Format.h"

/// Pictures from here on belong to soldiers: one sheet a promotion instead of seven colours.
inline constexpr int kSoldierPictures = 400;

/// A unit's own figure in a colour or promotion, from 1.
inline std::string unitSheet(int picture, int variant, std::string_view action) {
    return formatText("img/UnitS/%d_%d_%s.png", picture, variant, action);
}
/// Clothes for a body (figure 1 or 2) or a weapon (figure 100).
inline std::string fashionSheet(int figure, int fashion, std::string_view action) {
    return formatText("img/Nunits/%d_%d_%s.png", figure, fashion, action);
}

class HistoryActor;
struct ShownFashion {
    int body, weapon;
};
/// What it wears, unless a buff has transformed it.
ShownFashion shownFashion(const HistoryActor& unit);
