// Moments to come, on a clock that runs on while the game or the device sleeps.
#pragma once
#include <cstdint>
#include <string>

class Deadline {
public:
    /// One that has passed.
    Deadline() = default;
    static Deadline in(int64_t seconds);
    /// The next time that it is this hour, from 1 to 24, at the server, eight hours ahead of UTC.
    static Deadline atHour(int hour);
    /// When to look anew at what the server renews at this hour, or else at midnight: then, and once more
    /// five minutes later, since its clock may be late.
    static Deadline renewal(int hour = 24);
    static Deadline never();

    /// Rounded up; 0 once it has passed.
    int secondsLeft() const;
    bool hasPassed() const { return secondsLeft() == 0; }
    /// By the server's clock it may have passed already.
    bool mayHavePassed() const { return secondsLeft() <= kClockError; }

    /// Lets time pass for all deadlines at once, for tests and play scripts.
    static void skip(double seconds);
    /// It is that moment, in seconds since 1970, and only `skip` lets time pass. Deadlines made before are
    /// void.
    static void stopTime(int64_t moment);

private:
    static constexpr int kClockError = 300;

    double at_ = 0;
};

/// "01:02:03", from one day on "4:01:02:03"; empty for a negative time.
std::string clockText(int seconds);
