// The tile of one offer.
#pragma once
#include "engine/draw/Sprite.h"
#include "ui/shops/SellGoods.h"

class ShopGoodsSprite : public engine::Sprite {
public:
    static ShopGoodsSprite* create(const SellGoods& offer);

private:
    void addDiscount(const SellGoods& offer);
};
