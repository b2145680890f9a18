// What each screen of a played script costs the processor; `bench/screens` adds the runs up.
#pragma once
#include <map>
#include <string>
#include <vector>

namespace host {

/// Counts this thread's time, so neither a busy machine nor the waiting for a server shows in it.
class Stopwatch {
public:
    /// Its lines are appended to the file at its end: "open SCREEN MS" for the longest stop that the screen
    /// made the player wait, and "frame SCREEN MS" for its middle frame; then "heap MB" for what is in use.
    explicit Stopwatch(std::string file) : file_(std::move(file)) {}
    ~Stopwatch();
    Stopwatch(const Stopwatch&) = delete;
    Stopwatch& operator=(const Stopwatch&) = delete;

    /// Lets a frame pass. All that the game did since the last one counts as the newest screen's.
    void frame(bool painted);
    /// What was done since the last frame or stop was one, as at the game's own pace.
    void stop();
    /// What was done since the last frame was the script's own work.
    void discard();

private:
    struct Costs {
        double longest = 0;
        std::vector<double> frames;
    };

    /// Whether a screen has come.
    bool followScreens();
    void countStop(double milliseconds);

    std::string file_;
    std::map<std::string, Costs> costs_;
    std::vector<std::string> screens_;  // the oldest first
    int framesToDraw_ = 0;
    double since_ = 0;
};

}  // namespace host
