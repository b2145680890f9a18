// Inviting a guest of the tavern to a drink.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/draws/Tavern.h"

/// The owner hears updateShow(the guest's key less one) when the guest has drunk, and updateState() when
/// somebody else has come instead.
class PubPopupLayer : public VxLayer {
public:
    static PubPopupLayer* create(const DrinkerItem& offer, EventDelegate* owner);

private:
    void initControl();
    /// About the hour when guests leave, it asks first whether this one is still here.
    void callBackBuy(PayType currency);
    void guestHasLeft();
    void drink(PayType currency);

    DrinkerItem offer_;
    DelegateRef owner_;
};
