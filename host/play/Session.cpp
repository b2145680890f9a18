#include "host/play/Session.h"
#include "engine/services/Platform.h"

#include <SDL.h>

#include <chrono>
#include <cstdlib>
#include <stdexcept>
#include <thread>

#include "app/canvas/Chess.h"
#include "base/Deadline.h"
#include "base/Dice.h"
#include "base/canvas/DBufferGraphics.h"
#include "engine/input/Event.h"
#include "engine/scene/Director.h"
#include "engine/services/Http.h"
#include "engine/services/Tasks.h"
#include "host/TouchBlocks.h"
#include "host/Window.h"
#include "host/play/Watchdog.h"
#include "host/play/Words.h"

namespace host {

using namespace engine;

namespace {

constexpr const char* kStandInVariable = "QMGAME_STANDIN";
// expect() looks once in this many frames: the others needn't be painted.
constexpr int kFramesPerLook = 4;
// In frames: 240 are 4 seconds of the game.
constexpr int kPatienceWithMishaps = 240;
constexpr int kLongestFrameSeconds = 20;

/// Hands the game what arrives meanwhile; no time passes for it.
void sleepUntil(const std::function<bool()>& holds) {
    using namespace std::chrono;
    // Real time, because the game's own clock stands still in here.
    const auto limit = steady_clock::now() + minutes(2);
    while (!holds()) {
        if (steady_clock::now() > limit) throw std::runtime_error("the game never stops asking or loading");
        std::this_thread::sleep_for(milliseconds(2));
        runMainThreadTasks();
        drainAutoreleasePool();
    }
}

}  // namespace

Session::Session() {
    // From a fixed start, so that deadlines don't depend on when the script is run.
    Deadline::stopTime(kStart);
}

void Session::begin(Window& window, engine::Application* application) {
    window_ = &window;
    application_ = application;
    isWatched_ = window.isSeen();
    // Both sources of chance get a fixed seed, so that a script meets the same game again.
    std::srand(1);
    Dice::seed(1);
    DBufferGraphics* const canvas = Chess::getInstance()->getGraphics();
    if (!canvas) return;
    // The canvas keeps no list of its texts that could be asked later, so they are noted as they
    // are painted. The size is measured at once, while the font they are painted with is still
    // set.
    canvas->onString = [this, canvas](const char* text, int x, int y) {
        canvasTexts_.push_back(
            {text,
             {static_cast<float>(x), static_cast<float>(y), static_cast<float>(canvas->getStringWidth(text)),
              static_cast<float>(canvas->getCurrFontHeight())}});
    };
}

Session::~Session() {
    abortAfterProcessorSeconds(0);
    // The callback holds a pointer to this session and mustn't outlive it. Without begin() there
    // is no window and no callback to remove.
    if (DBufferGraphics* const canvas = window_ ? Chess::getInstance()->getGraphics() : nullptr)
        canvas->onString = nullptr;
}

// --- Time

bool Session::awaitsReply() const {
    // A reply that the slow line holds back counts as well, though no work is pending for it.
    return isWorkPending() || slowLine.isHolding();
}

// The slow line is told of the frame once, outside the wait, which may ask many times. A reply it
// delivers can start new work, so the wait ends only when no work is pending and nothing more was
// delivered. The stopwatch is stopped so that waiting isn't measured.
void Session::awaitReplies() {
    slowLine.passFrame();
    sleepUntil([this] {
        if (stopwatch) stopwatch->stop();
        return !isWorkPending() && !slowLine.deliver();
    });
}

void Session::passTime(int seconds) {
    // The server's clock moves by the same amount, or the two would disagree about what has run
    // out.
    if (hasStandIn()) tellStandIn("clock +" + std::to_string(seconds));
    Deadline::skip(seconds);
}

void Session::frame(bool painted) {
    Director& director = Director::instance();
    for (SDL_Event event; isWatched_ && SDL_PollEvent(&event);)
        if (event.type == SDL_QUIT) director.end();
    // Callers that loop until something happens have to ask hasEnded() themselves, as no frame
    // changes anything from here on.
    if (director.hasEnded()) return;
    // Set anew for each frame, so the limit holds for a single frame and not for the whole script.
    abortAfterProcessorSeconds(kLongestFrameSeconds);
    constexpr int kFramesInSecond = 60;
    // A defeat stands before what the battle painted last.
    const bool isDue = framesPlayed_ % kFramesInSecond == 0;
    std::vector<CanvasText> before = std::exchange(canvasTexts_, {});
    if (stopwatch)
        stopwatch->frame(painted);
    else
        director.advance(Director::kStep, painted || isDue || isWatched_);
    // A frame that wasn't painted notes no texts, though the old ones are still on the screen, so
    // they are put back.
    if (!painted && canvasTexts_.empty()) canvasTexts_ = std::move(before);
    if (isWatched_) director.draw();
    // Replies are taken in before the next frame, so the frame in which they arrive doesn't depend
    // on the speed of the connection.
    awaitReplies();
    if (++framesPlayed_ % kFramesInSecond == 0) passTime(1);
}

void Session::frames(int count) {
    for (int i = 0; i < count; ++i) frame(false);
}

// The condition is asked before the first frame and again after the last one: a patience of 3 with
// no reply outstanding plays 3 frames and asks 4 times. An ended game gives false as well.
bool Session::waitUntil(const std::function<bool()>& holds, int patience) {
    while (!holds()) {
        if (patience <= 0 || Director::instance().hasEnded()) return false;
        if (!awaitsReply()) --patience;
        frame(false);
    }
    return true;
}

void Session::sleepAndWake() {
    if (!application_) return;
    application_->didEnterBackground();
    application_->willEnterForeground();
}

void Session::confirmRetryBox() {
    // Uses the same wording for targets as a script does: the picture that is near the given text.
    Words words("imgtxt4_1.png near @httpreqagain");
    if (const auto button = Target(words).find(sight())) tap(button->point);
}

// Calm means that no reply is outstanding and nothing blocks touches. During mishaps a retry box
// is confirmed first and the wait goes on, since that sends the request again. Running out of
// patience is an error only if a block is still up.
void Session::settle() {
    const auto isCalm = [this] {
        if (!hasMishaps || !isRetryBoxUp()) return !awaitsReply() && touchBlock().empty();
        confirmRetryBox();
        return false;
    };
    if (!waitUntil(isCalm) && !Director::instance().hasEnded() && !touchBlock().empty())
        throw std::runtime_error(touchBlock() + " stays up and blocks all touches");
}

// --- The eye

void Session::expect(const Target& target, bool shown, int patience) {
    // What the canvas shows is known only after it was painted.
    if (Chess::getInstance()->hasScreens() || !canvasTexts_.empty()) frame(true);
    // A longer patience is cut to this; a shorter one stays as it is.
    if (hasMishaps) patience = std::min(patience, kPatienceWithMishaps);
    // Serves both ways: it waits for the target to show or to be gone.
    while (target.find(sight()).has_value() != shown) {
        if (patience <= 0 || Director::instance().hasEnded())
            throw NotSeen(target.name() + (shown ? " doesn't show" : " still shows"));
        // A round plays three unpainted frames and a painted one, so 240 frames of patience last
        // for 60 rounds.
        if (!awaitsReply()) patience -= kFramesPerLook;
        frames(kFramesPerLook - 1);
        frame(true);
    }
}

// Gives a point only if the target is found at the same place before and after a frame, so that a
// touch doesn't miss something that still moves. From look 45 on a moving target is accepted too.
// In either case nothing may block touches and the point mustn't be stray.
Vec2 Session::aim(const Target& target) {
    constexpr int kLooksAtRestless = 45;  // some things never rest
    for (int look = 0; look < kPatience; ++look) {
        // Comes first in each look, because a reply or a block that arrives in between can change
        // what is shown.
        settle();
        expect(target, true);
        const auto before = target.find(sight());
        frame(true);
        const auto now = target.find(sight());
        if (now && (now == before || look >= kLooksAtRestless) && touchBlock().empty() &&
            !Director::instance().events().isStray(now->point))
            return now->point;
    }
    throw std::runtime_error(target.name() + " never stays to be touched");
}

void Session::drawFrame() {
    frame(true);
    Director::instance().draw();
}

void Session::savePicture(const std::string& file) {
    // The canvas has to be painted anew, as the frames before may have been played unpainted.
    if (Chess::getInstance()->hasScreens()) frame(true);
    if (!window_->picture().savePng(file)) throw std::runtime_error("can't save " + file);
    if (stopwatch) stopwatch->discard();
}

// --- The finger

void Session::press(Vec2 from, Vec2 to, int count, int still, int seconds) {
    EventDispatcher& events = Director::instance().events();
    events.touchBegan(0, from);
    for (int i = 1; i <= count; ++i) {
        frames(1);
        const float part = static_cast<float>(i) / static_cast<float>(count);
        // From 0 to 100 with a count of 4, the finger moves to 25, 50, 75 and 100, a frame apart.
        // If both points are the same, the finger just stays down for count frames.
        if (from != to) events.touchMoved(0, from + (to - from) * part);
    }
    // The seconds pass while the finger is down, so the game sees a long press without playing all
    // its frames.
    if (seconds > 0) passTime(seconds);
    frames(still);
    events.touchEnded(0, to);
    frames(1);
}

void Session::pressBack() {
    Director::instance().events().keyPressed(Key::Back);
    // A frame between press and release, so that the game sees the key held down.
    frames(1);
    Director::instance().events().keyReleased(Key::Back);
    frames(1);
}

// --- The stand-in server

bool Session::hasStandIn() const {
    return std::getenv(kStandInVariable);
}

std::string Session::tellStandIn(const std::string& line) {
    if (!hasStandIn()) throw std::runtime_error("the game wasn't started through qmgame-standin");
    // Shared with the callback, which may still be called after sleepUntil() has given up and this
    // function has been left.
    const auto answer = std::make_shared<std::optional<HttpResponse>>();
    // The address is put directly before "control", so the variable has to bring its own
    // separator.
    httpPost({.url = std::getenv(kStandInVariable) + std::string("control"), .body = line},
             [answer](const HttpResponse& response) { *answer = response; });
    sleepUntil([&answer] { return answer->has_value(); });
    const HttpResponse& response = **answer;
    if (!response.succeeded()) throw std::runtime_error(response.body + response.error);
    return response.body;
}

void Session::checkFault(const std::string& request) {
    // faults_ keeps how many such requests had arrived when the fault was set. If it was 3 and is
    // still 3, no request has met the fault and the script has tested nothing.
    if (faults_.contains(request) && faults_.at(request) == timesReceived(request))
        throw std::runtime_error("the last fault of " + request + " has met no request");
}

void Session::checkStandIn() {
    if (!hasStandIn()) return;
    if (const std::string complaints = tellStandIn("complaints"); !complaints.empty())
        throw std::runtime_error("the stand-in complains:\n" + complaints);
    // At the end of a script this also covers the faults that no later `fault` line has checked.
    for (const auto& [request, before] : faults_) checkFault(request);
}

}  // namespace host
