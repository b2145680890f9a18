// The panel in which a unit's HP and MP run to their new values. The battle waits while it shows.
#pragma once
#include "battle/panels/UnitBars.h"

class ActionGainSprite : public engine::Sprite {
public:
    static ActionGainSprite* create();
    bool init() override;

    /// Runs from what the unit has to that plus the changes, and hides. The unit itself stays as it is.
    void updateSprite(HistoryActor* unit, int hpChange, int mpChange);

private:
    void updateSpriteBar();
    void showTenths(int tenths);

    engine::Sprite* background_ = nullptr;
    UnitBars bars_;
    engine::Label* level_ = nullptr;
    const HistoryActor* unit_ = nullptr;
    int hpChange_ = 0, mpChange_ = 0;
    int steps_ = 0;
};
