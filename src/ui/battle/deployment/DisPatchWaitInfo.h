// A hero's tile on the deployment screen.
#pragma once
#include <functional>

#include "engine/draw/Sprite.h"
#include "ui/battle/deployment/LineUp.h"

class HeroTile;
class HistoryActor;

class DisPatchWaitInfo : public engine::Node {
public:
    /// `tapped` gets the index of the hero who shows.
    static DisPatchWaitInfo* create(engine::Vec2 position, std::function<void(int hero)> tapped);
    /// The main hero of a pair shows with the partner.
    void show(const HistoryActor& hero, LineUp::Standing standing);

private:
    int hero_ = -1;
    HeroTile* face_ = nullptr;
    engine::Sprite* mark_ = nullptr;
};
