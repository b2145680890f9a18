// The story scenarios, six to a page. It takes the place of the city.
#pragma once
#include <span>

#include "ui/modes/ModeScreen.h"

constexpr int kScenarioMusic = 103;

class RomanceLayer : public ModeScreen {
public:
    static RomanceLayer* create(bool withMusic);
    static void open(bool withMusic = true);
    bool init(bool withMusic);

    /// A scenario's map has opened: this screen closes.
    void ChildCloseLayer(int) override { removeFromParent(); }

private:
    using VxLayer::init;

    engine::Node* makePage(std::span<const int> mapIds);
    void tapScenario(int mapId);
    void clickMenuBack();
};
