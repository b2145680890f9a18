// The tile of a daily, weekly or time-limited pack.
#pragma once
#include "ui/kit/DialogParts.h"

struct BeneGift;

/// Shows the pack as it is now, with the position in its middle.
class BeneGiftSprite : public engine::Node {
public:
    /// One that is sold out takes no tap.
    static BeneGiftSprite* create(const BeneGift& pack, engine::Vec2 position, Pressed tapped);

private:
    void addPrices(const BeneGift& pack);
    void addDiscount(float discount);
};

std::string packIcon(const BeneGift& pack);
