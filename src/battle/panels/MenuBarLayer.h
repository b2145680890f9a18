// The battle's menu: settings, leaving, conditions, end of turn, speed and automatic battle.
#pragma once
#include "app/VxLayer.h"

class Screen;

class MenuBarLayer : public VxLayer {
public:
    static MenuBarLayer* create(Screen* screen);
    /// Applies the chosen speed.
    void updateState() override;
};
