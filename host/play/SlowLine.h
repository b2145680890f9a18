// A connection on which replies take their time, counted in frames.
#pragma once
#include <list>
#include <map>
#include <memory>
#include <optional>
#include <random>
#include <string>

#include "engine/services/HttpDetour.h"

namespace host {

/// The game gets its replies in the order of its requests, however fast each was. Which are held back, and
/// how long, depends only on the seed and on that order.
class SlowLine {
public:
    SlowLine();
    ~SlowLine() { engine::setHttpDetour({}); }
    SlowLine(const SlowLine&) = delete;
    SlowLine& operator=(const SlowLine&) = delete;

    /// Holds back about every other reply to what is sent from now on.
    void start(int seed) { chance_.emplace(static_cast<unsigned>(seed)); }
    /// What is held already still takes its time.
    void stop() { chance_.reset(); }
    /// The next replies to this request are some seconds late.
    void delay(const std::string& request, int times) { late_[request] = times; }

    void passFrame() { ++frame_; }
    /// Hands the game the replies whose time has come. False without any.
    bool deliver();
    bool isHolding() const { return !replies_.empty(); }

private:
    struct Reply {
        int dueFrame;
        engine::HttpCompletion completion;
        std::shared_ptr<std::optional<engine::HttpResponse>> response;
    };
    engine::HttpCompletion hold(const engine::HttpRequest& request, engine::HttpCompletion completion);
    int framesToHold(const std::string& request);

    std::optional<std::mt19937> chance_;
    std::map<std::string, int> late_;  // with how many more times
    std::list<Reply> replies_;
    int frame_ = 0;
};

}  // namespace host
