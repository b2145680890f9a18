/*
 * Measures elapsed milliseconds against one shared tick. The system clock can be adjusted while
 * the program runs, so a difference may jump or even be negative.
 */
#include "app/DebugPerformance.h"

#include <chrono>

int64_t DebugPerformance::getCurrentTick() {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

int64_t DebugPerformance::printOffsetTick(const char*) {
    return getCurrentTick() - tick_;
}

int64_t DebugPerformance::printOffsetTickAndSet(const char* label) {
    const int64_t passed = printOffsetTick(label);
    setCurrentTick();
    return passed;
}
