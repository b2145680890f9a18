// The smithy's panel for recasting: the item's effect lines, of which the player ticks one.
#pragma once
#include "ui/equipment/smithy/EquipLayer.h"

class EqRecastLayer : public EquipLayer {
public:
    static EqRecastLayer* create();
    /// The check box of the chosen line.
    engine::Vec2 getCurStar() const override;
    /// The chosen line, from 0.
    int getSelectIndex() const override { return line_; }

private:
    void resetChoice() override { line_ = 0; }
    void addHoldings() override;
    void addDetails(const HistoryGoods& item) override;
    void callBackCheck(int line);

    int line_ = 0;
};
