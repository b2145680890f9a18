// The clans of an arena, with their shares of the city.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/cityarena/CityPVPRecords.h"

class CityPVPRankLayer : public VxLayer {
public:
    static CityPVPRankLayer* create(const std::vector<CityPVPRank>& ranks);
    using VxLayer::init;
    bool init(const std::vector<CityPVPRank>& ranks);
};
