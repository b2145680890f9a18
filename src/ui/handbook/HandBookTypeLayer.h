// The handbook's first screen: heroes and treasures, and how much of each the player has.
#pragma once
#include <array>
#include <set>

#include "app/nodes/VxLayer.h"

struct HandBookType;

class HandBookTypeLayer : public VxLayer {
public:
    /// From the result of "getManual".
    static HandBookTypeLayer* create(const Json::Value& result);
    bool init(const Json::Value& result);

private:
    /// A row's position decides what it counts and opens.
    enum Position { kHeroes, kTreasures, kPositions };

    using VxLayer::init;
    void initData(const Json::Value& result);
    float getPercentVal(const HandBookType& category) const;
    void upDateCell(engine::Node& cell, const HandBookType& category);
    void showSelectLayer(int position);

    std::array<std::set<int>, kPositions> owned_;
};
