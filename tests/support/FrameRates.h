// How long something takes on a device that shows fewer frames than the game has steps, or more.
#pragma once
#include <algorithm>
#include <cmath>

#include "engine/scene/Director.h"

constexpr int kFrameRates[] = {60, 30, 20, 90, 120, 144};

/// Shows `rate` frames a second until it is done; gives the steps of 1/60 s that this took, or a minute's.
template <class Done>
int stepsUntil(int rate, Done isDone) {
    int frames = 0;
    for (; frames < 60 * rate && !isDone(); ++frames)
        engine::Director::instance().frame(1 / static_cast<float>(rate));
    return static_cast<int>(std::ceil(static_cast<float>(60 * frames) / static_cast<float>(rate)));
}

/// How exact that is.
constexpr int stepsOfFrame(int rate) {
    return std::max(60 / rate, 1);
}
