// The card that covers the screen while a battle loads.
#pragma once
#include "app/nodes/VxLayer.h"

/// The battle's controller takes it away.
class BattleTitleLayer : public VxLayer {
public:
    bool init() override;
};

/// Opens the story map, or the battle behind its card, as the scene mode of the game says.
void openScene();
