// The clouds that drift over the season's map, one in a lane.
#pragma once
#include <array>

#include "engine/scene/Node.h"

class SeasonClouds : public engine::Node {
public:
    static SeasonClouds* create(engine::Size extent);

private:
    static constexpr int kLanes = 6, kClouds = 7;

    void scheduleCloud(float seconds);
    void addCloud();
    void drift(engine::Node* cloud, int lane);

    std::array<engine::Node*, kClouds> clouds_{};
    std::array<engine::Node*, kLanes> lanes_{};  // null while free
    int started_ = 0;
};
