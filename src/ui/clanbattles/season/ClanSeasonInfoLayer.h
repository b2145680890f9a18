// A page that tells what clans are about.
#pragma once
#include "app/VxLayer.h"

class ClanSeasonInfoLayer : public VxLayer {
public:
    static void open(int textId);
};
