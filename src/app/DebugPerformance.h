// A stopwatch for measuring by hand.
#pragma once
#include <cstdint>

/// Milliseconds of the system clock. The labels only mark the place in the code.
class DebugPerformance {
public:
    static int64_t getCurrentTick();
    static int64_t setCurrentTick() { return tick_ = getCurrentTick(); }
    static void setTickValue(int64_t value) { tick_ = value; }
    /// The time since the tick that was set.
    static int64_t printOffsetTick(const char* label);
    /// The same, and sets the current tick.
    static int64_t printOffsetTickAndSet(const char* label);

private:
    static inline int64_t tick_ = 0;
};
