// The chooser of a unit's skill or of an item.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/battle/overlays/GoodsOrSkillDate.h"

class BattleControler;

/// For the unit whose turn it is. The controller hears the choice once, null when there was none.
class BSelectGoodsOrSkillLayer : public VxLayer {
public:
    enum { kGoodsTab, kSkillsTab };

    static BSelectGoodsOrSkillLayer* create(BattleControler* controler, int tab);
    bool init(BattleControler* controler, int tab);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch&) override;

private:
    using VxLayer::init;
    void addHeading();
    void fillSlot(engine::Node& tile, const GoodsOrSkillDate& entry);
    void choose(const GoodsOrSkillDate* entry);

    BattleControler* controler_ = nullptr;
    HistoryActor* unit_ = nullptr;
    bool showsSkills_ = false;
    std::vector<GoodsOrSkillDate> entries_;
    engine::Node* panel_ = nullptr;
    bool touchedOutside_ = false;
};
