// The roster: the army, and the heroes who can be called with souls.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/heroes/HeroFacts.h"

class ListView;
namespace engine {
class Label;
}

class ArmorListLayer : public VxLayer {
public:
    static void open();
    bool init() override;

    /// Lists the heroes anew and stays where it is.
    void updateParentShow() override;
    void updateShow(int) override { updateMoneyShow(); }
    void updateMoneyShow() override;
    void RemoveAllParentLayer() override { removeFromParent(); }

private:
    void InitElemList();
    void UpDateCell(engine::Node& cell, const ArmorListDate& entry);
    void AddActorInfoLayer(const ArmorListDate& entry);
    void askToRecruit(int heroId);
    void UpdateArmorDate(int heroId);
    void clickCloseLayer();

    std::vector<ArmorListDate> entries_;
    ListView* grid_ = nullptr;
    engine::Label* count_ = nullptr;
};
