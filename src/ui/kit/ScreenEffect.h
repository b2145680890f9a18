#pragma once
#include "base/ChessFile.h"
#include "engine/draw/Skeleton.h"

/// An animation of the folder "special_effect" that plays a movement, if one is named.
inline engine::Skeleton* screenEffect(const std::string& name, const std::string& movement,
                                      engine::Vec2 position = {}) {
    engine::Skeleton::load(getRespath(("special_effect/" + name + ".ExportJson").c_str(), 0, 1));
    engine::Skeleton* const effect = engine::Skeleton::create(name);
    if (!movement.empty()) effect->play(movement);
    effect->setPosition(position);
    return effect;
}
