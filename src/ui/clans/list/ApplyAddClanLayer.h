// Shows a clan and applies to it.
#pragma once
#include "app/nodes/VxLayer.h"

struct ClanListElem;

class ApplyAddClanLayer : public VxLayer {
public:
    /// The owner's updateRTDate() gets the clan's number once the player has applied.
    static ApplyAddClanLayer* create(const ClanListElem& clan, EventDelegate* owner);

private:
    void SendNetData();

    DelegateRef owner_;
    int clanNum_ = 0;
    std::string clanName_;
};
