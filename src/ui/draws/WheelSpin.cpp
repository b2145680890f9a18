/*
 * Plans each step of the light in advance, as a delay and a place.
 */
#include "ui/draws/WheelSpin.h"

std::vector<WheelStep> wheelSpin(int from, int target) {
    constexpr int kStartDelay = 200, kFastDelay = 100, kFastFromPlace = 3, kFastTime = 2500, kSlowing = 32;
    std::vector<WheelStep> steps;
    int place = from, time = 0;
    const auto step = [&](int delay) {
        time += delay;
        place = (place + 1) % kWheelPlaces;
        steps.push_back({delay, place});
    };

    for (int delay = kStartDelay; time + delay < kFastTime;) {
        step(delay);
        if (place >= kFastFromPlace) delay = kFastDelay;
    }
    // From 0 to target 2: the fast part ends on place 5 at 2400 ms, leaving 8 - 5 + 2 = 5 steps,
    // of 200, 132, 164, 196 and 228 ms.
    const int slowSteps = kWheelPlaces - place + target;
    step(kFastTime - time + kFastDelay);
    for (int slow = 1; slow < slowSteps; ++slow) step(kFastDelay + slow * kSlowing);
    return steps;
}
