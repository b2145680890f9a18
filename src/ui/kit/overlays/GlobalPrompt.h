// A toast: one line that rises and fades.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"

class GlobalPrompt : public VxLayer {
public:
    GlobalPrompt() : VxLayer(false) {}
    /// `positive` for good news, else it is a warning.
    static GlobalPrompt* create(const std::string& text, bool positive);
    bool init(const std::string& text, bool positive);
};
