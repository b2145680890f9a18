// A hero of the handbook at the highest quality and level.
#pragma once
#include "app/nodes/VxLayer.h"

class HistoryActor;

class HandActorMaxLayer : public VxLayer {
public:
    /// Null for a hero without a record or a row.
    static HandActorMaxLayer* create(int heroId);
    bool init(int heroId);

    /// Of an Ability.
    float getAbilityBase(int ability) const;
    float getGrownVal(int ability) const;

private:
    using VxLayer::init;
    void addAbilities(engine::Node* middle) const;
    void updateActorJoin(engine::Node* middle);

    const HistoryActor* hero_ = nullptr;
};
