// The number that rises over a unit which was hit or healed.
#pragma once
#include "engine/draw/Sprite.h"

class BattleActor;

class GainNumSprite : public engine::Sprite {
public:
    /// A loss above 0, else a gain. The figure tells whether the blow was critical or missed.
    static GainNumSprite* create(int loss, const BattleActor* figure);
    using Sprite::init;
    bool init(int loss, const BattleActor* figure);
};
