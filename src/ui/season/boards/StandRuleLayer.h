// The rules of the season war, or those of one season with its rewards.
#pragma once
#include "ui/season/boards/SeasonBoard.h"

class StandRuleLayer : public SeasonBoard {
public:
    static void openGeneral();
    static void openOfSeason(int sSeasonId);
    bool init(int sSeasonId, bool withTabs);

private:
    using VxLayer::init;
    void updateLayer(int textType);

    int season_ = 0;
    TextPage* page_ = nullptr;
};
