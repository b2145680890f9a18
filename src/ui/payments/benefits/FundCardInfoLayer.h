// The rules of the funds.
#pragma once
#include "app/nodes/VxLayer.h"

class FundCardInfoLayer : public VxLayer {
public:
    static FundCardInfoLayer* create();
    bool init() override;
};
