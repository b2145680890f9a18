// The server's time. Every daily limit, refresh and deadline reads it, so that tests can move them all.
#pragma once
#include <chrono>
#include <cstdint>
#include <ctime>
#include <iomanip>
#include <optional>
#include <sstream>
#include <string>
#include <utility>

class Clock {
public:
    static constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

    /// Goes with this machine's.
    Clock() = default;
    /// Shows a moment until it is moved.
    explicit Clock(int64_t moment) : isStopped_(true), shift_(moment) {}

    bool isStopped() const { return isStopped_; }
    /// Seconds since 1970.
    int64_t now() const {
        if (held_) return *held_;
        if (isStopped_) return shift_;
        const auto real = std::chrono::system_clock::now().time_since_epoch();
        return std::chrono::duration_cast<std::chrono::seconds>(real).count() + shift_;
    }
    /// A number that rises at the server's midnight.
    int day() const { return static_cast<int>((now() + kZone) / kDay); }
    /// 1 for Monday to 7.
    int weekday() const { return weekday(day()); }
    static int weekday(int day) { return (day + 3) % 7 + 1; }
    /// A number that rises with each Monday.
    int week() const { return (day() + 3) / 7; }
    /// A number that rises with each calendar month.
    int month() const {
        const std::chrono::year_month_day date{std::chrono::sys_days{std::chrono::days{day()}}};
        return 12 * int{date.year()} + static_cast<int>(unsigned{date.month()}) - 1;
    }
    /// By day().
    static int firstDayOf(int month) {
        const auto date = std::chrono::year{month / 12} / (month % 12 + 1) / 1;
        return static_cast<int>(std::chrono::sys_days{date}.time_since_epoch().count());
    }
    int secondsLeftToday() const { return static_cast<int>(kDay - (now() + kZone) % kDay); }
    /// The server's date some days from now.
    std::string dateIn(int days, const char* format = "%Y-%m-%d") const {
        const std::time_t midnight = (day() + days) * kDay;
        std::tm date{};
        std::ostringstream text;
        text << std::put_time(gmtime_r(&midnight, &date), format);
        return text.str();
    }

    void advance(int64_t seconds) {
        shift_ += seconds;
        if (held_) *held_ += seconds;
    }
    /// Shows this moment until it is released, and then what it would have shown without.
    void hold(int64_t moment) {
        held_ = moment;
        if (lastDay_ != day()) dayBefore_ = std::exchange(lastDay_, day());
    }
    void release() { held_.reset(); }
    /// Whether it was held on a later day before this one. Nobody knows yet which of the two was wrong.
    bool wentBack() const { return day() < dayBefore_; }

private:
    static constexpr int64_t kZone = 8 * kHour;

    bool isStopped_ = false;
    int64_t shift_ = 0;
    std::optional<int64_t> held_;
    int lastDay_ = 0, dayBefore_ = 0;  // on which it was held, the last two that differ
};

/// A value that starts afresh each day.
template <class T>
class Daily {
public:
    T& today(const Clock& clock) {
        const int day = clock.day();
        if (day_ != day) value_ = {};
        day_ = day;
        return value_;
    }
    T today(const Clock& clock) const { return day_ == clock.day() ? value_ : T{}; }

private:
    int day_ = 0;
    T value_{};
};
