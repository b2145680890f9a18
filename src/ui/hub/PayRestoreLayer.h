// A message whose only button leads back to the start screen.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"

class PayRestoreLayer : public VxLayer {
public:
    /// The body may be empty. The caller shows it.
    static PayRestoreLayer* create(const std::string& title, const std::string& body);
    bool init(const std::string& title, const std::string& body);
};
