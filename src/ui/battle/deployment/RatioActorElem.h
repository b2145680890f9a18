// The panel that tells what the heroes at home add to those who fight. A tap explains it.
#pragma once
#include "engine/scene/Node.h"

struct NetRatioBuff;
namespace engine {
class Label;
}

class RatioActorElem : public engine::Node {
public:
    static RatioActorElem* create(engine::Vec2 position);
    /// Hidden without a bonus.
    void show(const NetRatioBuff* bonus, int score);

private:
    engine::Label *score_ = nullptr, *level_ = nullptr, *effects_ = nullptr;
};
