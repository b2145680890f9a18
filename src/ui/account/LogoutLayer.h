// The web page on which an account is cancelled.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"

/// Its only way out leads to the start screen.
class LogoutLayer : public VxLayer {
public:
    static LogoutLayer* create();
    bool init() override;

    /// For the player who is logged in; empty when the deployment has no such page.
    static std::string pageAddress();
};
