// The question before joining, entering, restarting or leaving a season.
#pragma once
#include <string>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/kit/Button.h"

class DJPopLayer : public VxLayer {
public:
    /// With one line or three. It closes before `confirmed` runs.
    static void open(const std::vector<std::string>& lines, Pressed confirmed);
    bool init(const std::vector<std::string>& lines, Pressed confirmed);

private:
    using VxLayer::init;
};
