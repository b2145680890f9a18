/*
 * Measures the processor time that the game spends between and in frames, and books it to the
 * newest screen. `frame` and `stop` add up what passed since `since_`, and both end with
 * `discard`, which starts the next span. `followScreens` has to run before a cost is booked, so
 * that a screen pays for its own opening. The results are written only by the destructor.
 */
#include "host/play/Stopwatch.h"

#include <GLES2/gl2.h>
#include <malloc.h>

#include <algorithm>
#include <ctime>
#include <fstream>

#include "app/nodes/VxLayer.h"
#include "engine/scene/Director.h"
#include "host/play/Sight.h"

namespace host {
namespace {

// Drawing all frames would take hours without a graphics card.
constexpr int kDrawnFrames = 12;

double threadMilliseconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

/// The outer ones first, so that a screen is named before its parts.
void collectScreens(const engine::Node& node, std::vector<std::string>& names) {
    if (!node.isVisible()) return;
    if (dynamic_cast<const VxLayer*>(&node)) {
        const std::string name = classNameOf(node);
        if (name != "VxLayer" && name != "WaitingLayer" && name != "TouchSetLayer" && name != "GlobalPrompt")
            names.push_back(name);
    }
    for (const engine::Ref<engine::Node>& child : node.children()) collectScreens(*child, names);
}

}  // namespace

Stopwatch::~Stopwatch() {
    std::ofstream out(file_, std::ios::app);
    for (auto& [screen, costs] : costs_) {
        out << "open " << screen << ' ' << costs.longest << '\n';
        std::ranges::sort(costs.frames);
        constexpr size_t kEnoughFrames = 5;
        // The frames are sorted, so the one at half the size is the median: index 2 of 5. With
        // fewer than 5 no frame line is written.
        if (costs.frames.size() >= kEnoughFrames)
            out << "frame " << screen << ' ' << costs.frames[costs.frames.size() / 2] << '\n';
    }
    out << "heap " << (mallinfo2().uordblks >> 20) << '\n';
}

bool Stopwatch::followScreens() {
    std::vector<std::string> shown;
    if (const engine::Scene* scene = engine::Director::instance().scene()) collectScreens(*scene, shown);
    const auto holds = [](const auto& names, const std::string& name) {
        return std::ranges::find(names, name) != names.end();
    };
    std::erase_if(screens_, [&](const std::string& name) { return !holds(shown, name); });
    const size_t known = screens_.size();
    // Each new name goes in at the same place, before the new ones already there. An outer A with
    // a part B arrives as A, B and ends as B, A, so the outer screen is last and gets the costs.
    for (const std::string& name : shown)
        if (!holds(screens_, name)) screens_.insert(screens_.begin() + static_cast<long>(known), name);
    return screens_.size() > known;
}

void Stopwatch::countStop(double milliseconds) {
    if (screens_.empty()) return;
    double& longest = costs_[screens_.back()].longest;
    longest = std::max(longest, milliseconds);
}

void Stopwatch::stop() {
    const double spent = threadMilliseconds() - since_;
    if (followScreens()) framesToDraw_ = kDrawnFrames;
    countStop(spent);
    discard();
}

void Stopwatch::frame(bool painted) {
    engine::Director& director = engine::Director::instance();
    // Before the first measurement `since_` is 0, and nothing counts as spent.
    const double between = since_ > 0 ? threadMilliseconds() - since_ : 0;
    if (followScreens()) framesToDraw_ = kDrawnFrames;
    const bool drawn = framesToDraw_ > 0;

    const double start = threadMilliseconds();
    director.advance(engine::Director::kStep, painted || drawn);
    if (drawn) director.draw();
    const double spent = threadMilliseconds() - start;
    // Or frames would queue up in the driver, as they never do at the game's own pace.
    if (drawn) glFinish();

    const bool opened = followScreens();
    // `drawn` takes off 1 when it is true. A screen that opened in this very frame starts the full
    // count anew.
    framesToDraw_ = opened ? kDrawnFrames : framesToDraw_ - drawn;
    countStop(between + spent);
    // A frame in which a screen opened counts as a stop but not among the usual frames, where it
    // would distort the median.
    if (drawn && !opened && !screens_.empty()) costs_[screens_.back()].frames.push_back(spent);
    discard();
}

void Stopwatch::discard() {
    since_ = threadMilliseconds();
}

}  // namespace host
