// What each place in a clan's season war earns.
#pragma once
#include "app/nodes/VxLayer.h"

class ClanSeasonRewardLayer : public VxLayer {
public:
    static void open(int warId);
};
