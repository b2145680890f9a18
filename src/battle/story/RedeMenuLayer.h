// The menu bar of a story's camp. Its two menus have no buttons.
#pragma once
#include "app/nodes/VxLayer.h"

class RedeMenuLayer : public VxLayer {
public:
    enum Menus { kNone, kSecond, kBoth };

    RedeMenuLayer() : VxLayer(false) {}
    static RedeMenuLayer* create();
    bool init() override;

    void setLayerVisible(Menus menus);

    engine::Node *firstMenu = nullptr, *secondMenu = nullptr;
};
