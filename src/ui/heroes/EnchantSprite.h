// One step in the chain of an enchant stage, with the link to the next.
#pragma once
#include <functional>

#include "engine/scene/Node.h"

struct NetHeroEnchant;
namespace engine {
class Skeleton;
}

class EnchantSprite : public engine::Node {
public:
    static constexpr int kSteps = 9;
    enum State { Locked, Next, Reached };

    /// At the place of the row's step; null for a step that the chain lacks.
    static EnchantSprite* create(const NetHeroEnchant& row, State state);

    /// Touches are blocked until `ended` runs, once.
    void playReached(std::function<void()> ended);
    void playBecomesNext();

private:
    engine::Skeleton* light_ = nullptr;
};
