// The smithy's panel for strengthening: stars, what the next one adds, its price and its chance.
#pragma once
#include "ui/equipment/smithy/EquipLayer.h"

class EqStrengLayer : public EquipLayer {
public:
    static EqStrengLayer* create();
    /// The first star that was unlit when the panel was drawn.
    engine::Vec2 getCurStar() const override;

private:
    void addDetails(const HistoryGoods& item) override;
    void addStars(const HistoryGoods& item);
    void addBonus(const HistoryGoods& item, float x, int bonus, engine::Color color);
    void addNextStep(int star);

    int litStars_ = 0;
};
