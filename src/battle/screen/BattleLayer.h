// Holds the nodes of the battle screen. While a finger rests on the map the battle runs faster.
#pragma once
#include "app/nodes/VxLayer.h"

class BattleLayer : public VxLayer {
public:
    BattleLayer() { setSwallow(false); }

    bool onTouchBegan(engine::Touch&) override;
    void onTouchEnded(engine::Touch&) override { endSpeedUp(); }
    void onTouchCancelled(engine::Touch&) override { endSpeedUp(); }
    void onExit() override;

private:
    void gameSpeedUp();
    void endSpeedUp();

    bool speedBoost_ = false;
};
