/*
 * Keeps a handful of cloud pictures drifting over an area of the given size. All clouds are made
 * once, invisible, and then reused: each timer picks an idle cloud and a free lane, starts a drift
 * and sets the next timer. lanes_ is the shared record of who is under way; a drift fills its slot
 * at the start and empties it at the end.
 */
#include "ui/season/map/SeasonClouds.h"

#include <algorithm>
#include <vector>

#include "base/Format.h"
#include "engine/scene/Action.h"
#include "ui/kit/AtRandom.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

SeasonClouds* SeasonClouds::create(Size extent) {
    SeasonClouds* const sky = make<SeasonClouds>();
    sky->setContentSize(extent);
    for (int number = 1; Node * &cloud : sky->clouds_) {
        cloud = addTo(sky, sharedPicture(formatText("img_ui/cloud/cloud%d.png", number++)));
        cloud->setOpacity(0);
    }
    sky->scheduleCloud(5);
    return sky;
}

void SeasonClouds::scheduleCloud(float seconds) {
    // The running number gives each timer a key of its own.
    scheduleOnce(
        formatText("addCloud%d", started_++), [this](float) { addCloud(); }, seconds);
}

void SeasonClouds::addCloud() {
    std::vector<int> freeLanes;
    for (int lane = 0; lane < kLanes; ++lane)
        if (!lanes_[static_cast<size_t>(lane)]) freeLanes.push_back(lane);
    std::vector<Node*> idle;
    for (Node* const cloud : clouds_)
        if (std::ranges::count(lanes_, cloud) == 0) idle.push_back(cloud);
    if (!freeLanes.empty()) {
        // idle cannot be empty here: with a lane free, at most five of the seven clouds are
        // drifting.
        Node* const cloud = anyOneOf(idle);
        drift(cloud, anyOneOf(freeLanes));
    }
    // Set even when all lanes were taken, or the chain of timers would end.
    scheduleCloud(3 + randomBelow(5));
}

void SeasonClouds::drift(Node* cloud, int lane) {
    constexpr float kFadesOver = 120;
    const auto [width, height] = contentSize();
    const float start = randomBelow(50), speed = 30 + randomBelow(50), fade = kFadesOver / speed;
    // Each fade covers 120 at the drift's speed. With a width of 900 and a start of 20, the way is
    // 340 plus up to 200, so the cloud is gone between 600 and 800.
    const float way = std::max(randomBelow(width / 3 - 100) + width * 2 / 3 - start - 2 * kFadesOver, 0.f);
    Node*& taken = lanes_[static_cast<size_t>(lane)];
    taken = cloud;
    cloud->setZ(kLanes - lane);
    cloud->setPosition(start,
                       randomBelow(height / kLanes - 60) + 30 + height * static_cast<float>(lane) / kLanes);
    cloud->runAction(sequence(
        {together({fadeIn(fade), moveBy(fade, {kFadesOver, 0})}), moveBy(way / speed, {way, 0}),
         together({fadeOut(fade), moveBy(fade, {kFadesOver, 0})}), call([&taken] { taken = nullptr; })}));
}
