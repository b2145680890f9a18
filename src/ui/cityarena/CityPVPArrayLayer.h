// The list of the player's seats; a tap edits the defence of one.
#pragma once
#include "app/nodes/VxLayer.h"

class CityPVPArrayLayer : public VxLayer {
public:
    static CityPVPArrayLayer* create();
    static void open();
    bool init() override;

    void callBackListClick(int row) override;
    /// A defence was saved: the list that was asked for then takes the place of this one.
    void updateState() override { removeFromParent(); }
};
