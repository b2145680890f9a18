// The chooser of a unit's skill or of an item.
#pragma once
#include "app/VxLayer.h"

class BattleControler;

class BSelectGoodsOrSkillLayer : public VxLayer {
public:
    /// Tab 0 items, 1 skills.
    static BSelectGoodsOrSkillLayer* create(BattleControler* controler, int tab);
};
