// The odds of the lucky draw.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"

class LuckyInfoLayer : public VxLayer {
public:
    static LuckyInfoLayer* create(const std::string& odds);

    void onTouchEnded(engine::Touch& touch) override;

private:
    engine::Node* panel_ = nullptr;
};
