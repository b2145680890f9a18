// The door to the expedition and the arena.
#pragma once
#include "ui/modes/ModeScreen.h"

class PVPSelectLayer : public ModeScreen {
public:
    static void open();
    bool init() override;
};
