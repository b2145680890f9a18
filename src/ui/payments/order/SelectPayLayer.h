// The page on which the player chooses how to pay, where the build has no service of its own.
#pragma once
#include "app/nodes/VxLayer.h"

struct NetJadeCharge;

class SelectPayLayer : public VxLayer {
public:
    /// The owner hears the pay type by callBackListClick(), or updateState() when the player backs out.
    static SelectPayLayer* create(const NetJadeCharge& item, EventDelegate* owner);
    bool init(const NetJadeCharge& item, EventDelegate* owner);

private:
    using VxLayer::init;

    DelegateRef owner_;
};
