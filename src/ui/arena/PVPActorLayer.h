// An opponent's record and heroes, and the way into the fight.
#pragma once
#include <memory>

#include "app/nodes/VxLayer.h"

class PVPActorData;

class PVPActorLayer : public VxLayer {
public:
    static PVPActorLayer* create(std::shared_ptr<const PVPActorData> opponent);
    using VxLayer::init;
    bool init(std::shared_ptr<const PVPActorData> opponent);

private:
    void addHeroes();
    void callBackFight();

    std::shared_ptr<const PVPActorData> opponent_;
};
