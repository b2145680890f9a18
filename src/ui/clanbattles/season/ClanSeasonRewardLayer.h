// What each place in a clan's season war earns.
#pragma once
#include "app/VxLayer.h"

class ClanSeasonRewardLayer : public VxLayer {
public:
    static void open(int warId);
};
