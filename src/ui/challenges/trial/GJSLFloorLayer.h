// The floors of one trial country, with their first-kill chests.
#pragma once
#include <vector>

#include "ui/challenges/trial/FloorData.h"
#include "ui/modes/ModeScreen.h"

class ListView;

class GJSLFloorLayer : public ModeScreen {
public:
    /// The group of the battle begun last, to come back to; 0 when there is none.
    inline static int ms_iFloorList = 0;

    /// With a line-up kept from the last battle it goes on to the next floor at once.
    static GJSLFloorLayer* create(int countryId, const Json::Value& result);
    bool init(int countryId, const Json::Value& result);
    /// Ends the way back from a battle where it is: no line-up is kept, and the loading overlay comes down.
    static void endWayBack();

    void callBackListClick(int index) override;
    void ChildCloseLayer(int) override;

private:
    using VxLayer::init;

    void addHeading();
    void fillCell(engine::Node& cell, int index);
    void showChest(FloorData& group);
    void openChest(FloorData& group);

    int countryId_ = 0;
    std::vector<FloorData> groups_;
    ListView* list_ = nullptr;
};
