// The notice that the data can't be trusted. Its only button ends the game.
#pragma once
#include "app/VxLayer.h"

class ShortcutFunctionLayer : public VxLayer {
public:
    static ShortcutFunctionLayer* createForgedDataNotice();
    bool init() override;
};
