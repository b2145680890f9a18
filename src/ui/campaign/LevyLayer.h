// The levy boxes of the campaign. They cost sweep tickets, and jade for those that are lacking.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/items/ChestList.h"

struct LevyChest;

struct LevyData {
    const LevyChest* chest;
    ChestState state;

    /// A row for each box of which the server's "levyBox" tells: that of its lowest war.
    static std::vector<LevyData> listed(const Json::Value& levyBox);
};

class LevyLayer : public VxLayer {
public:
    /// From the result of "getLevyList".
    static LevyLayer* create(const Json::Value& result);
    bool init(const Json::Value& result);

private:
    struct Price {
        int tickets, jade;
    };

    using VxLayer::init;
    static void showPrice(engine::Node& panel, Price price);
    void askToOpen(LevyData& box);
    void openBox(LevyData& box, Price price);

    std::vector<LevyData> boxes_;
    ListView* list_ = nullptr;
};
