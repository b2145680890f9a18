// The handbook's heroes, a page for each force.
#pragma once
#include "ui/handbook/HandbookPages.h"

class HandActorInfoLayer : public HandbookPages {
public:
    static HandActorInfoLayer* create(std::set<int> ownedHeroIds);
    bool init(std::set<int> ownedHeroIds);

    /// The ids of a force's heroes, the best first; 99 stands for all.
    static std::vector<int> heroesOf(int force);

private:
    using VxLayer::init;
    engine::Node* makeTile(int heroId, bool owned) override;
    engine::Layer* makeDetails(int heroId, bool owned) override;
};
