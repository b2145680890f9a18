// The base of the screens from which a mode's battles start.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/shops/GoodsExchLayer.h"

class ModeScreen : public VxLayer {
public:
    /// The heroes are deployed: the battle takes the place of all screens, this one too.
    void ChildCloseLayer(int) override;

protected:
    void addBackdrop(const char* picture) { addChild(sharedPicture(picture, screenMiddle()), -1); }
    /// In the upper right corner. Without a function it closes the screen.
    Button* addBackButton(Pressed pressed = {});
    /// In the lower right corner.
    Button* addExchangeButton(const char* picture, ExchangeEntry shop);
};
