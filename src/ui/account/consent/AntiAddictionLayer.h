// The splash that every start begins with.
#pragma once
#include "app/nodes/VxLayer.h"

class AntiAddictionLayer : public VxLayer {
public:
    static AntiAddictionLayer* create();
    bool init() override;
    /// Opens the resource update in its place.
    void ShowLogoLayer(float);
};
