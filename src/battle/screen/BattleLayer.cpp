/*
 * Runs the game at five times its speed once a touch has lasted 0.2 seconds, until the touch ends
 * or the layer leaves.
 */
#include "battle/screen/BattleLayer.h"

#include "battle/screen/BattleSpeed.h"
#include "engine/scene/Director.h"

bool BattleLayer::onTouchBegan(engine::Touch&) {
    constexpr float kSecondsHeld = 0.2f;
    if (battlespeed::chosen() == 0 && !battlespeed::isFixed())
        scheduleOnce(
            "gameSpeedUp", [this](float) { gameSpeedUp(); }, kSecondsHeld);
    return true;
}

void BattleLayer::onExit() {
    endSpeedUp();
    VxLayer::onExit();
}

void BattleLayer::gameSpeedUp() {
    constexpr int kFastForward = 5;
    engine::Director::instance().setTimeScale(kFastForward);
    speedBoost_ = true;
}

void BattleLayer::endSpeedUp() {
    unschedule("gameSpeedUp");
    // The scale goes back to 1 only if it was raised here, so a speed set elsewhere stays.
    if (std::exchange(speedBoost_, false)) engine::Director::instance().setTimeScale(1);
}
