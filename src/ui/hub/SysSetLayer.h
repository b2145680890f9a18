// The settings: music, sounds, HP bars and the minimap.
#pragma once
#include "app/nodes/VxLayer.h"

/// A tick counts at once; closing saves them all.
class SysSetLayer : public VxLayer {
public:
    /// Shows it above all screens.
    static void open();
    bool init() override;
};
