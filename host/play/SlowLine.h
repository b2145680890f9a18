// A connection on which replies take their time, counted in frames.
#pragma once
#include <list>
#include <memory>
#include <optional>
#include <random>

#include "engine/services/HttpDetour.h"

namespace host {

/// Which replies are held back, and how long, depends only on the seed and on the order of the requests.
class SlowLine {
public:
    ~SlowLine() { stop(); }

    /// Holds back about every other reply to what is sent from now on.
    void start(int seed);
    /// What is held already still takes its time.
    void stop() { engine::setHttpDetour({}); }

    void passFrame() { ++frame_; }
    /// Hands the game the replies whose time has come, in the order of their requests. False without any.
    bool deliver();
    bool isHolding() const { return !replies_.empty(); }

private:
    struct Reply {
        int dueFrame;
        engine::HttpCompletion completion;
        std::shared_ptr<std::optional<engine::HttpResponse>> response;
    };
    engine::HttpCompletion hold(const engine::HttpRequest& request, engine::HttpCompletion completion);

    std::mt19937 chance_;
    std::list<Reply> replies_;
    int frame_ = 0;
};

}  // namespace host
