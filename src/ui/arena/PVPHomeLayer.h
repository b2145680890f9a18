// The arena: the player's rank, three opponents and the fights that are left.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/kit/DialogParts.h"

/// Shows what PVPData holds; PVPData::startPVP() opens it.
class PVPHomeLayer : public VxLayer {
public:
    static PVPHomeLayer* create();
    bool init() override;

private:
    void addRank();
    void addOpponents();
    void addButtons();
    void updateSate();

    void askForRanking();
    void callBackRefresh();
    void sendRefreshPVP();

    engine::Label* entries_ = nullptr;
    Button* refresh_ = nullptr;
};
