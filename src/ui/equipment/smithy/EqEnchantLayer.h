// The smithy's panel for enchanting: the item's stone, or the one that the player picked to replace it.
#pragma once
#include "app/nodes/EventDelegate.h"
#include "ui/equipment/smithy/EquipLayer.h"

class EqEnchantLayer : public EquipLayer, public EventDelegate {
public:
    static EqEnchantLayer* create();
    /// The goods id of the picked stone, 0 none.
    int getSelectIndex() const override { return picked_; }
    /// The picker reports a stone.
    void updateShow(int stone) override;

private:
    void resetChoice() override { picked_ = 0; }
    bool showsPowerOf(const HistoryGoods& item) const override;
    void addDetails(const HistoryGoods& item) override;
    void addStone(engine::Vec2 place, int stone);
    void callBackStone(int stone);
    void callBackSelect();

    int picked_ = 0;
};
