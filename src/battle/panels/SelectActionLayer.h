// The buttons of the unit that the player leads.
#pragma once
#include "app/nodes/VxLayer.h"

class BattleControler;
class Button;

class SelectActionLayer : public VxLayer {
public:
    SelectActionLayer() : VxLayer(false) {}
    static SelectActionLayer* create(BattleControler* controler);
    using VxLayer::init;
    bool init(BattleControler* controler);

    /// Offers what the unit that was just selected may do.
    void setActionButton();
    /// Shows the buttons in place of the minimap. Nothing changes while the computer leads.
    void setVisible(bool visible) override;
    bool isOpen() const { return menu_->isVisible(); }

private:
    BattleControler* controler_ = nullptr;
    engine::Node* menu_ = nullptr;
    Button *skillButton_ = nullptr, *goodsButton_ = nullptr;
};
