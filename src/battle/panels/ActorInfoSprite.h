// The panel about the unit under the player's finger.
#pragma once
#include <vector>

#include "battle/panels/UnitBars.h"

struct LandAttr;

class ActorInfoSprite : public engine::Sprite {
public:
    static ActorInfoSprite* create();
    bool init() override;

    /// Shows a unit, and how it fares on a terrain unless that is null.
    void updateSprite(const HistoryActor* unit, const LandAttr* terrain);
    /// The icons of the buffs that still last.
    void updateBuff(const HistoryActor* unit);
    const HistoryActor* unit() const { return unit_; }

private:
    const HistoryActor* unit_ = nullptr;
    engine::Sprite* background_ = nullptr;
    UnitBars bars_;
    engine::Label *level_ = nullptr, *side_ = nullptr, *terrainName_ = nullptr, *terrainGain_ = nullptr;
    std::vector<engine::Sprite*> buffIcons_;
};
