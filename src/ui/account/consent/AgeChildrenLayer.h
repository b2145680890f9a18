// For which ages the game is meant.
#pragma once
#include "ui/account/consent/TextDialog.h"

class AgeChildrenLayer : public TextDialog {
public:
    static AgeChildrenLayer* create();
    static void open();
    bool init() override;
};
