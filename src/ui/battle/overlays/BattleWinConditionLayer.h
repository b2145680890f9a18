// What wins and what loses the battle.
#pragma once
#include "app/nodes/VxLayer.h"

class BattleScreen;

/// Any touch closes it.
class BattleWinConditionLayer : public VxLayer {
public:
    /// With `autoClose` it also goes by itself.
    static BattleWinConditionLayer* create(BattleScreen* screen, bool autoClose);
    bool init(const BattleScreen& screen, bool autoClose);

    void onTouchEnded(engine::Touch&) override;

private:
    using VxLayer::init;

    bool autoClose_ = false;
};
