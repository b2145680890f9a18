// The wolf city: pages of stages, each of which is won and then guarded before the next one opens.
#pragma once
#include <vector>

#include "ui/modes/ModeScreen.h"

class WolfCityScrollviewLayer;

class WolfCityLayer : public ModeScreen {
public:
    /// Fetches the progress and the guards' yield, then opens. Takes the loading overlay down either way.
    static void ask(engine::Node* hub);
    static WolfCityLayer* create();
    bool init() override;

    /// Only closes; the pages start the battles.
    void ChildCloseLayer(int) override { removeFromParent(); }

private:
    void addPages();
    void setChestVisible(bool visible);

    std::vector<WolfCityScrollviewLayer*> pages_;
};
