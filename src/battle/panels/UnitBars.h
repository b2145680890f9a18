// What the panels of a unit share: its name, and the bars of its HP and MP.
#pragma once
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

class HistoryActor;

/// Of texts about a unit.
engine::Color sideColor(int side);

class UnitBars {
public:
    UnitBars() = default;
    /// Puts its nodes on a panel's background; the name's line lies at `top`.
    UnitBars(engine::Node& background, float top);

    void showName(const HistoryActor& unit);
    /// The values of the unit, changed by so much. A unit that runs on energy shows that instead of MP.
    void showHp(const HistoryActor& unit, float change = 0);
    void showMp(const HistoryActor& unit, float change = 0);

private:
    engine::Label *name_ = nullptr, *hpText_ = nullptr, *mpText_ = nullptr;
    engine::Sprite *hpBar_ = nullptr, *armourBar_ = nullptr, *mpBar_ = nullptr, *mpIcon_ = nullptr;
};
