// The buttons of the unit that the player leads.
#pragma once
#include "app/VxLayer.h"

class BattleControler;

class SelectActionLayer : public VxLayer {
public:
    static SelectActionLayer* create(BattleControler* controler);
    /// Offers what the unit that was just selected may do.
    void setActionButton();
    /// Nothing changes while the computer leads.
    void setVisible(bool visible) override;
};
