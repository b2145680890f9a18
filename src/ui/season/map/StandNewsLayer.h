// The intelligence of a city: how its boss is boosted, or which heroes took it.
#pragma once
#include "ui/season/boards/SeasonBoard.h"

class StandNewsLayer : public SeasonBoard {
public:
    static void open(int warId);
    bool init(int warId);

private:
    using VxLayer::init;
};
