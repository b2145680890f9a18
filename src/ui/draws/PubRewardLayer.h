// What a drink or a soul box gave.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/draws/PrizeDraw.h"

class PubRewardLayer : public VxLayer {
public:
    /// With a seller it offers the same again for `price` jade, which calls the seller's callBackConfirm().
    static PubRewardLayer* create(const std::vector<Prize>& rewards, EventDelegate* seller = nullptr,
                                  int price = 0);

private:
    void addReward(const Prize& reward, engine::Vec2 position);
    void addAgain(EventDelegate* seller, int price);
};
