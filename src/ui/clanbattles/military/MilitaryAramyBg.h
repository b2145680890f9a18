// A kind of soldiers on the drill ground, with its level and what that gives.
#pragma once
#include "engine/draw/Sprite.h"

struct AramyData;

class MilitaryAramyBg : public engine::Sprite {
public:
    static MilitaryAramyBg* create(const AramyData& unit);
};
