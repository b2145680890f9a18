// One run of the game under a play script: its time, the finger and the eye.
#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>

#include "host/play/Census.h"
#include "host/play/Lacks.h"
#include "host/play/ShownLists.h"
#include "host/play/SlowLine.h"
#include "host/play/Stopwatch.h"
#include "host/play/Target.h"

namespace engine {
class Application;
}

namespace host {

class Window;

/// What a script waits for doesn't come about. The game itself may be sound.
struct NotSeen : std::runtime_error {
    using runtime_error::runtime_error;
};

/// Frames take as long as the machine needs and are drawn only for a picture or for a person who watches.
/// Time stands still while a server answers, and passes for it and the game with the frames alone; chance
/// starts with a fixed seed. So a script runs the same each time, however busy the machine is. What goes
/// wrong throws std::runtime_error.
class Session {
public:
    /// How many frames a script waits for something.
    static constexpr int kPatience = 1800;
    /// When time begins, as at the stand-in with a seed: 2026-06-17 10:00, a Wednesday.
    static constexpr int64_t kStart = 1781661600;

    Lacks lacks;
    Census census;
    ShownLists lists;
    /// Any reply may go wrong. Then `settle` confirms the retry boxes, and `expect` gives up sooner.
    bool hasMishaps = false;
    SlowLine slowLine;
    std::optional<Stopwatch> stopwatch;
    /// What the script asked for besides going on.
    enum class Wish { None, Quit, Restart } wish = Wish::None;

    /// Make it before the game starts, so that it hears of all that is missing.
    Session();
    ~Session();
    void begin(Window& window, engine::Application* application = nullptr);

    // Time
    void frames(int count);
    /// Lets frames pass until it holds; false when it doesn't within so many.
    bool waitUntil(const std::function<bool()>& holds, int patience = kPatience);
    /// Until no request is under way and nothing blocks touches.
    void settle();
    /// A request or other work is under way, or the slow line holds a reply back.
    bool awaitsReply() const;
    /// The player turns to another program and comes back.
    void sleepAndWake();
    /// For the game and the stand-in, without any frame.
    void passTime(int seconds);

    // The eye
    Sight sight() const { return Sight(canvasTexts_); }
    /// Waits until the target shows, or until it doesn't.
    void expect(const Target& target, bool shown, int patience = kPatience);
    /// Waits until the target shows, has come to rest and can be touched.
    engine::Vec2 aim(const Target& target);
    /// One frame with all that a person's would do, painting and drawing too.
    void drawFrame();
    void savePicture(const std::string& file);

    // The finger; points count from the top left.
    /// Down for `count` frames; then so many seconds pass, and it rests for `still` frames more.
    void press(engine::Vec2 from, engine::Vec2 to, int count, int still = 0, int seconds = 0);
    void tap(engine::Vec2 point) { press(point, point, 1); }
    void pressBack();

    // The stand-in server
    bool hasStandIn() const;
    /// Sends a line to its control channel and gives the answer.
    std::string tellStandIn(const std::string& line);
    int timesReceived(const std::string& request) { return std::stoi(tellStandIn("received " + request)); }
    /// A fault that no request meets proves nothing, so `checkFault` throws until the request came again.
    void watchFault(const std::string& request) { faults_[request] = timesReceived(request); }
    void forgetFault(const std::string& request) { faults_.erase(request); }
    void checkFault(const std::string& request);
    /// Throws for such a fault, and for requests that were unknown or wrongly signed.
    void checkStandIn();

private:
    void frame(bool painted);
    void awaitReplies();
    void confirmRetryBox();

    Window* window_ = nullptr;
    engine::Application* application_ = nullptr;
    bool isWatched_ = false;
    int framesPlayed_ = 0;
    std::map<std::string, int> faults_;    // with how often their request had come before
    std::vector<CanvasText> canvasTexts_;  // of the last painted frame
};

}  // namespace host
