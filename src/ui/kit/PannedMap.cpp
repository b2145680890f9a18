/*
 * Shows a map whose two far layers drift in opposite directions when it moves. show builds the
 * three layers and must run before addStage, pan or centreOn, which use them. Both ways of moving
 * end in shift, so the layers keep step. MapPageBar stands apart: it reports page turns through
 * its callback and learns from its own show which buttons to enable.
 */
#include "ui/kit/PannedMap.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "ui/kit/FullSize.h"

using namespace engine;

namespace {

// The map moves this many times as far as the far layers: 30 for it is 2 for them.
constexpr float kParallax = 15;

std::string mapLayerName(int picture, const char* layer) {
    return formatText("img_ui/map_ui/map%d_%s", picture, layer);
}

/// Repeats a far layer towards one side, every other copy mirrored, as far as it can come into sight.
void repeatFarLayer(Sprite& layer, float mapWidth, float side) {
    const float width = layer.contentSize().width;
    // A width of 0 would keep the loop below running for ever.
    if (width <= 0) return;
    const float needed = std::max(mapWidth / kParallax, fullSize().width);
    // With a width of 400 and 960 needed, copies go to 400 and 800 but none to 1200. The odd ones
    // are flipped, so that equal edges meet.
    for (int copy = 1; static_cast<float>(copy) * width < needed; ++copy) {
        Sprite* const more = addTo(&layer, Sprite::create(layer.texture()));
        more->setAnchor(Anchors::BottomLeft);
        more->setPosition(side * static_cast<float>(copy) * width, 0);
        more->setFlippedX(copy % 2 == 1);
    }
}

}  // namespace

PannedMap* PannedMap::create() {
    return make<PannedMap>();
}

void PannedMap::show(int picture) {
    removeAllChildren();
    front_ = addTo(this, sharedPicture(mapLayerName(picture, "1.png"), {0, screenMiddle().y}, Anchors::Left));
    const Rect map = front_->boundingBox();
    // Starts at the right edge and is repeated to the left, because shift moves it against the
    // map; the back layer does the reverse.
    middle_ = addTo(
        this, sharedPicture(mapLayerName(picture, "2.png"), {fullSize().width, map.top()}, Anchors::TopRight),
        -1);
    back_ = addTo(this, sharedPicture(mapLayerName(picture, "99.jpg"), {0, map.top()}, Anchors::TopLeft), -2);
    repeatFarLayer(*middle_, map.width, -1);
    repeatFarLayer(*back_, map.width, 1);
}

Sprite* PannedMap::addStage(int picture, int x, int y, const std::string& name) {
    Sprite* const stage = addTo(front_, sharedPicture(formatText("img_ui/map_ui/%d.png", picture)));
    const Vec2 half = middleOf(*stage);
    // Turns y around, since it counts downwards: on a map 600 high, a picture of 80 by 60 at (200,
    // 100) has the middle of its top at (240, 500) and its centre at (240, 470).
    const Vec2 top{static_cast<float>(x) + std::trunc(half.x),
                   front_->contentSize().height - static_cast<float>(y)};
    stage->setPosition(top - Vec2{0, std::trunc(half.y)});
    Sprite* const plate = addTo(front_, sharedPicture("new_ui/battle/flippage_bg2.png", top + Vec2{0, 15}));
    plate->addChild(textAt(middleOf(*plate), name, {.size = 16, .outline = Colors::Black}));
    return stage;
}

float PannedMap::leftmost() const {
    return fullSize().width - front_->contentSize().width;
}

void PannedMap::pan(float distance) {
    if (const float x = front_->position().x + distance; x >= leftmost() && x <= 0) shift(distance);
}

void PannedMap::centreOn(const Node& stage) {
    // With a screen 960 wide and a map of 2000 the position stays between -1040 and 0: a stage at
    // 700 gives -220, one at 200 gives 0. A map narrower than the screen also ends at 0.
    const float x = std::min(std::max(screenMiddle().x - stage.position().x, leftmost()), 0.f);
    shift(x - front_->position().x);
}

void PannedMap::shift(float distance) {
    front_->setPositionX(front_->position().x + distance);
    middle_->setPositionX(middle_->position().x - distance / kParallax);
    back_->setPositionX(back_->position().x + distance / kParallax);
}

MapPageBar* MapPageBar::create(std::function<void(int)> turn) {
    MapPageBar* const bar = make<MapPageBar>();
    bar->setPosition(fullSize().width - 118, 30);
    Sprite* const plate = addTo(bar, sharedPicture("new_ui/battle/flippage_bg1.png"));
    bar->name_ = addTo(
        plate, textAt(middleOf(*plate), "", {.size = 16, .color = Colors::Yellow, .outline = Colors::Black}));
    const auto addButton = [&](int step) {
        return addTo(bar, pictureButton("new_ui/battle/flippage1.png", {static_cast<float>(step) * 71, 0},
                                        [turn, step] { turn(step); },
                                        {.disabled = "new_ui/battle/flippage2.png", .mirrored = step > 0}));
    };
    bar->previous_ = addButton(-1);
    bar->next_ = addButton(1);
    return bar;
}

void MapPageBar::show(const std::string& name, int page, int pages) {
    name_->setText(name);
    // Pages count from 0, so of 3 pages number 2 is the last.
    previous_->setEnabled(page > 0);
    next_->setEnabled(page + 1 < pages);
}
