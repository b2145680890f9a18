/*
 * Turns waiting times and server hours into points on one clock of seconds since boot, and
 * measures what is left of them. Skipped and stopped time are shared by all deadlines, so one call
 * moves them together. The wall clock serves only to find how far off an hour is.
 */
#include "base/Deadline.h"

#include <algorithm>
#include <cmath>
#include <ctime>
#include <limits>
#include <optional>

#include "base/Format.h"

static double skippedSeconds = 0;
static std::optional<int64_t> stoppedAt;

/// The player can't set this clock, and unlike the steady one it counts the device's sleep.
static double secondsSinceBoot() {
    if (stoppedAt) return skippedSeconds;
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9 + skippedSeconds;
}

Deadline Deadline::in(int64_t seconds) {
    Deadline deadline;
    deadline.at_ = secondsSinceBoot() + static_cast<double>(seconds);
    return deadline;
}

static constexpr int64_t kHour = 3600, kDay = 24 * kHour;

Deadline Deadline::atHour(int hour) {
    constexpr int64_t kZone = 8 * kHour;
    const int64_t now = stoppedAt.value_or(std::time(nullptr)) + static_cast<int64_t>(skippedSeconds) + kZone;
    // At 23:00 and hour 24 the remainder is 82800, which leaves 3600 seconds; exactly on the hour
    // it is 0, which gives a whole day.
    return in(kDay - (now - hour * kHour) % kDay);
}

Deadline Deadline::renewal(int hour) {
    const Deadline next = atHour(hour);
    const int64_t sinceLast = kDay - next.secondsLeft();
    // 100 seconds after the hour the next one is 86300 away, so the second look comes in 200.
    return sinceLast < kClockError ? in(kClockError - sinceLast) : next;
}

Deadline Deadline::never() {
    Deadline deadline;
    deadline.at_ = std::numeric_limits<double>::infinity();
    return deadline;
}

int Deadline::secondsLeft() const {
    constexpr double kMost = std::numeric_limits<int>::max();
    // Clamping comes before the cast, since infinity has no int.
    return static_cast<int>(std::clamp(std::ceil(at_ - secondsSinceBoot()), 0.0, kMost));
}

void Deadline::skip(double seconds) {
    skippedSeconds += seconds;
}

void Deadline::stopTime(int64_t moment) {
    stoppedAt = moment;
    skippedSeconds = 0;
}

std::string clockText(int seconds) {
    if (seconds < 0) return "";
    const int days = seconds / 86400;
    const std::string time =
        formatText("%02d:%02d:%02d", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
    return days > 0 ? formatText("%d:%s", days, time) : time;
}
