// The soul box that is on sale.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/draws/Tavern.h"

/// Buying calls the owner's callBackConfirm() and closes it.
class PubBoxLayer : public VxLayer {
public:
    static PubBoxLayer* create(const SoulBoxInfo& box, EventDelegate* owner);

private:
    void initControl(const SoulBoxInfo& box);
    void callBackBuy();

    DelegateRef owner_;
};
