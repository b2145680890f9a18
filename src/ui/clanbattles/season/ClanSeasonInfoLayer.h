// A page that tells what clans are about.
#pragma once
#include "app/nodes/VxLayer.h"

class ClanSeasonInfoLayer : public VxLayer {
public:
    static void open(int textId);
};
