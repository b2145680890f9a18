// How long something takes on a device that shows fewer frames.
#pragma once
#include "engine/scene/Director.h"

constexpr int kFrameRates[] = {60, 30, 20};

/// Shows `rate` frames a second until it is done; gives the steps of 1/60 s that this took, or a minute's.
template <class Done>
int stepsUntil(int rate, Done isDone) {
    const int stepsOfFrame = 60 / rate;
    int steps = 0;
    for (; steps < 3600 && !isDone(); steps += stepsOfFrame)
        engine::Director::instance().frame(1 / static_cast<float>(rate));
    return steps;
}
