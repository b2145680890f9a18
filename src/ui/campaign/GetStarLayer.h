// The conditions that earn a war its stars.
#pragma once
#include <functional>

#include "app/nodes/VxLayer.h"

class Button;

constexpr int kStarsOfWar = 3;

/// Three stars in a row, grey beyond those that are earned.
engine::Node* starRow(engine::Vec2 position, int earned);
/// Opens the conditions of a war that is yet to be fought. Its stars stand above it.
Button* starConditionButton(engine::Vec2 position, int warId, int earned);

/// It lists the game state's current conditions. Any touch closes it.
class GetStarLayer : public VxLayer {
public:
    /// From a battle on it also shows which are met.
    enum Source { BeforeBattle = 0, InBattle = 1, OnResult = 3 };

    static GetStarLayer* create(int warId, Source source, std::function<void()> closed = {});
    static void open(int warId, Source source, std::function<void()> closed = {});
    bool init(int warId, Source source);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

private:
    using VxLayer::init;

    std::function<void()> closed_;  // by a touch
};
