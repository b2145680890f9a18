/*
 * Draws the country from its data, namely land, water, roads, cities, animations and drifting
 * clouds, and turns map data into places for those who walk on it. `create` adds the tiles first
 * because they set the content size, on which `placeOf`, the water and the clouds depend. From
 * then on the water repeats by itself, and `addCloud` keeps calling itself again, with
 * `cloudLanes_` telling which lanes are taken.
 */
#include "ui/citywar/map/CountryScenery.h"

#include <algorithm>
#include <set>

#include "app/Sound.h"
#include "base/ChessFile.h"
#include "base/Format.h"
#include "data/rows/CountryRows.h"
#include "engine/draw/Label.h"
#include "engine/draw/Skeleton.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "ui/kit/AtRandom.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TapSprite.h"

using namespace engine;

namespace {

// The values run from 1 to 4 and go on at 6, so 5 stays free between the low animations and the
// city names.
enum SceneryZ { WaterZ = 1, LandZ, CityZ, LowAnimationZ, CityNameZ = 6, HighAnimationZ, CloudZ };
// Lifts figures above the point of a city or road, so both kinds of waypoints must add it.
constexpr Vec2 kFigureLift{0, 22};

}  // namespace

CountryScenery* CountryScenery::create(const CountryMap& world,
                                       const std::function<void(const CityElem&)>& tapped) {
    CountryScenery* const scenery = make<CountryScenery>();
    scenery->world_ = &world;
    scenery->addTiles();
    scenery->addStream();
    scenery->addRoads();
    for (const auto& [id, city] : world.cities) scenery->addCity(city, tapped);
    scenery->addAnimations();
    scenery->scheduleOnce(
        "addCloud", [scenery](float) { scenery->addCloud(); }, 5);
    return scenery;
}

// The data counts y from the top and the scene from the bottom: on a map 1000 high, y = 200
// becomes 800. It gives wrong places until `addTiles` has set the size.
Vec2 CountryScenery::placeOf(int x, int y) const {
    return {static_cast<float>(x), contentSize().height - static_cast<float>(y)};
}

// The city must exist in the world, as its row is used unchecked.
Vec2 CountryScenery::getActorPosition(int cityId) const {
    const CityElem& city = *world_->cities.row(cityId);
    return placeOf(city.x, city.y) + kFigureLift;
}

// From city 3 along {7, 9} this looks up the roads "3to7" and "7to9" and adds each city after its
// road. A pair without a road row is crossed in a straight line. The start isn't among the points.
Waypoints CountryScenery::waypoints(int start, const std::vector<int>& path) const {
    Waypoints points;
    int from = start;
    for (const int to : path) {
        if (const CityPath* const road = world_->paths.row(formatText("%dto%d", from, to)))
            for (const auto& [index, point] : road->points)
                points.push_back(Vec2{point.x, contentSize().height - point.y} + kFigureLift);
        points.push_back(getActorPosition(to));
        from = to;
    }
    return points;
}

void CountryScenery::addTiles() {
    const int columns = world_->width, rows = world_->height;
    for (int column = 0; column < columns; ++column)
        for (int row = 0; row < rows; ++row) {
            // Pictures are numbered from 1, row by row from the top. With four columns, row 1 and
            // column 2 give number 7.
            const std::string name =
                formatText("img_ui/map/map%d_%d.png", world_->mapId, columns * row + column + 1);
            Sprite* const tile = addTo(this, sharedPicture(name, {}, Anchors::BottomLeft), LandZ);
            const auto [width, height] = tile->contentSize();
            tile->setPosition(width * static_cast<float>(column),
                              height * static_cast<float>(rows - 1 - row));
            // Set again for each tile from that tile's own size, so the tiles of a world have to
            // be equally large.
            setContentSize({width * static_cast<float>(columns), height * static_cast<float>(rows)});
        }
}

void CountryScenery::addStream() {
    constexpr int kFrames = 32;
    auto frames = readSpriteFrames(getRespath("img_ui/cloud/mpa_water.plist", 0, 1));
    Animation* const waves = make<Animation>();
    waves->secondsPerFrame = 0.08f;
    // A frame missing from the sheet is skipped and the animation gets shorter.
    for (int number = 1; number <= kFrames; ++number)
        if (const auto frame = frames.find(formatText("mpa_water_%02d.png", number)); frame != frames.end())
            waves->frames.push_back(frame->second);
    if (waves->frames.empty()) return;
    const auto [width, height] = waves->frames.front().cut.size();
    // The loops below advance by these sizes, so a size of 0 would never let them end.
    if (width < 1 || height < 1) return;
    for (float x = 0; x < contentSize().width; x += width)
        for (float y = 0; y < contentSize().height; y += height) {
            Sprite* const water = addTo(this, Sprite::create(), WaterZ);
            water->setFrame(waves->frames.front());
            water->setPosition(x + width / 2, y + height / 2);
            water->runAction(repeatForever(animate(waves)));
        }
}

void CountryScenery::addCity(const CityElem& city, const std::function<void(const CityElem&)>& tapped) {
    const Vec2 place = placeOf(city.x, city.y);
    Sprite* const icon = addTo(this, sharedPicture(formatText("img_ui/city/%d.png", city.img), place), CityZ);
    // A closed city keeps its name and its tap, but its icon is fully transparent. The tap then
    // ends in the refusal of `travelTo`.
    icon->setOpacity(city.open != 0 ? 255 : 0);
    onTap(icon,
          [tapped, &city] {
              playSound(Button::kClick);
              tapped(city);
          },
          {5, 5});
    addChild(textAt(place + Vec2{0, icon->contentSize().height / 2}, city.name,
                    {.size = 16, .anchor = Anchors::Bottom, .outline = Colors::Black}),
             CityNameZ);
}

void CountryScenery::addRoads() {
    std::set<std::pair<int, int>> drawn;
    for (const auto& [id, city] : world_->cities)
        for (const auto& [position, otherId] : city.link) {
            const CityElem* const other = world_->cities.row(otherId);
            // Both ends may name the same link. Sorted, 3 to 7 and 7 to 3 are one pair, so the
            // road is drawn once; links to unknown cities or to the city itself are left out.
            if (other && otherId != id && drawn.emplace(std::min(id, otherId), std::max(id, otherId)).second)
                drawCityLink(city, *other);
        }
}

void CountryScenery::drawCityLink(const CityElem& from, const CityElem& to) {
    const Vec2 start = placeOf(from.x, from.y), way = placeOf(to.x, to.y) - start;
    Sprite* const road = addTo(this, sharedPicture("img_ui/city/line.png", start, Anchors::Left), CityZ);
    stretchAlong(road, way);
}

void CountryScenery::addAnimations() {
    Skeleton::load(getRespath("img_ui/cloud/mapani_a.ExportJson", 0, 1));
    for (const auto& [id, row] : world_->animations) {
        // Type 1 goes above the city names, other types below them and below the figures.
        Skeleton* const animation =
            addTo(this, Skeleton::create(row.name), row.type == 1 ? HighAnimationZ : LowAnimationZ);
        animation->play(row.aniName);
        animation->setPosition(placeOf(row.x, row.y));
    }
}

// Each lane holds the number of the picture that drifts in it, or 0 when it is free. A new cloud
// takes a free lane and a picture that isn't in the sky yet. With up to seven lanes a free one
// means at most six pictures in use, so `unused` can't be empty then.
void CountryScenery::addCloud() {
    constexpr int kPictures = 7;
    std::vector<size_t> freeLanes;
    for (size_t lane = 0; lane < cloudLanes_.size(); ++lane)
        if (cloudLanes_[lane] == 0) freeLanes.push_back(lane);
    std::vector<int> unused;
    for (int picture = 1; picture <= kPictures; ++picture)
        if (std::ranges::count(cloudLanes_, picture) == 0) unused.push_back(picture);
    if (!freeLanes.empty()) {
        const size_t lane = anyOneOf(freeLanes);
        launchCloud(lane, anyOneOf(unused));
    }
    // Planned whether or not a cloud was launched, so a full sky is simply tried again later.
    runAction(sequence({delay(3 + randomBelow(5)), call([this] { addCloud(); })}));
}

// Sends a cloud to the right in three parts: 120 units fading in, the drift, and 120 fading out.
// At a speed of 40 each fade takes 3 seconds.
void CountryScenery::launchCloud(size_t lane, int picture) {
    constexpr float kFadeWay = 120;
    const auto [width, height] = contentSize();
    const float laneHeight = height / static_cast<float>(cloudLanes_.size());
    // The margin of 30 keeps clouds of neighbouring lanes apart. With lanes 300 high, lane 1
    // starts between 330 and 570; a lane must be higher than 60.
    const Vec2 start{randomBelow(50),
                     30 + randomBelow(laneHeight - 60) + laneHeight * static_cast<float>(lane)};
    const float speed = 30 + randomBelow(50), fading = kFadeWay / speed;
    // The flight is to end in the last third of the map, at least 100 before the edge. On a width
    // of 1500, a start at 20 and a random 100 give a drift of 840 and an end at 1100. On a narrow
    // map the drift is 0 rather than backwards.
    const float drift = std::max(randomBelow(width / 3 - 100) + 2 * width / 3 - start.x - 2 * kFadeWay, 0.f);

    // The lane is taken before the flight begins and freed at its end, just before the sprite
    // removes itself.
    cloudLanes_[lane] = picture;
    // Lower lanes lie in front: of three lanes, lane 0 gets `CloudZ` + 3 and lane 2 gets `CloudZ`
    // + 1.
    Sprite* const cloud = addTo(this, sharedPicture(formatText("img_ui/cloud/cloud%d.png", picture), start),
                                CloudZ + static_cast<int>(cloudLanes_.size() - lane));
    cloud->setOpacity(0);
    cloud->runAction(sequence({together({fadeIn(fading), moveBy(fading, {kFadeWay, 0})}),
                               moveBy(drift / speed, {drift, 0}),
                               together({fadeOut(fading), moveBy(fading, {kFadeWay, 0})}),
                               call([this, lane] { cloudLanes_[lane] = 0; }), removeSelf()}));
}
