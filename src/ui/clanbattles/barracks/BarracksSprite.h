// The tiles of the soldiers on sale.
#pragma once
#include "engine/draw/Sprite.h"

struct BarracksGoods;

class BarracksSprite : public engine::Sprite {
public:
    /// With name, stock and price.
    static BarracksSprite* create(const BarracksGoods& goods);
    /// Only the soldier in its frame.
    static engine::Sprite* portrait(const BarracksGoods& goods, engine::Vec2 position);
};
