// The notice board of the game server.
#pragma once
#include "app/nodes/VxLayer.h"

/// Shows the notice that the table store holds when it is opened: one text, or entries with a title each.
class NetNoticelayer : public VxLayer {
public:
    static NetNoticelayer* create();
    bool init() override;
};
