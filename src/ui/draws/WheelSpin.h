// How the light runs round the wheel of the lucky draw.
#pragma once
#include <vector>

constexpr int kWheelPlaces = 8;

struct WheelStep {
    int delay;  // milliseconds since the step before
    int place;
};

/// Fast for a while, then ever slower past the first place and on to the target. Both count from 0.
std::vector<WheelStep> wheelSpin(int from, int target);
