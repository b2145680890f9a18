// The regions: random wars, city conquest and the elite army.
#pragma once
#include "ui/modes/ModeScreen.h"

class BigMapSelectLayer : public ModeScreen {
public:
    /// After a battle of the city conquest it shows the map of that war at once.
    static BigMapSelectLayer* create(int battleMode, int warId);
    static void open(int battleMode = 0, int warId = 0);
    bool init(int battleMode, int warId);

private:
    using VxLayer::init;
    void initBattleLayer(int regionId);
    void showCities(int warId);
};
