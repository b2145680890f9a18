// The rules of the funds.
#pragma once
#include "app/VxLayer.h"

class FundCardInfoLayer : public VxLayer {
public:
    static FundCardInfoLayer* create();
    bool init() override;
};
