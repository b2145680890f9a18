// Shows which account is in use, and lets the player take another one.
#pragma once
#include "app/nodes/VxLayer.h"

class LoginSwitchLayer : public VxLayer {
public:
    /// The owner hears of the wish to switch by updateShow(0).
    static LoginSwitchLayer* create(EventDelegate* owner);
    bool init(EventDelegate* owner);

private:
    void callBackSwitch();

    DelegateRef owner_;
};
