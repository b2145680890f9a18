/*
 * Builds the season's map as one movable node and lays fixed controls around it. init takes a
 * snapshot of the cities, sizes the map from it, then adds the ground, the roads, the cities and
 * the clouds to map_, and last the title and buttons to the layer itself, so that these stay put
 * during a drag. Taps on cities and buttons open other layers. Both the first centring and each
 * drag go through setLayerPosition, which keeps the map's edges outside the screen.
 */
#include "ui/season/map/StandDetailsLayer.h"

#include <algorithm>
#include <cmath>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/wars/StandDetailsTool.h"
#include "ui/heroes/ArmorListLayer.h"
#include "ui/hub/SysSetLayer.h"
#include "ui/items/BackpackLayer.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/season/DJPopLayer.h"
#include "ui/season/SeasonParts.h"
#include "ui/season/StandSeasonLayer.h"
#include "ui/season/boards/StandRankLayer.h"
#include "ui/season/boards/StandWarIdRankLayer.h"
#include "ui/season/fund/ActivityIntegralLayer.h"
#include "ui/season/map/SeasonClouds.h"
#include "ui/season/map/StandDetailsWarLayer.h"
#include "ui/season/map/StandNewsLayer.h"

using namespace engine;

namespace {

// The order of drawing inside map_: loose scenery can lie below or above the roads, cities cover
// both, and the clouds pass over everything.
enum SeasonMapDepth { kBelowRoads = 1, kRoads, kAboveRoads, kCities, kSky };

std::string mapTilePicture(int number) {
    return seasonPicture(formatText("map%d_%d", 1001, number));
}

Color cityNameColor(int kind) {
    if (kind == 1) return {0, 102, 51};
    return kind == 2 || kind == 3 ? Colors::DarkRed : Color{132, 79, 0};
}

/// The map gets the touch too, and a drag is no tap.
void onMapTap(Node* node, std::function<void()> tapped) {
    // The click sound belongs to the tap itself, so it is played before the action that may open
    // another layer.
    const auto clicked = [tapped = std::move(tapped)] {
        playSound(Button::kClick);
        tapped();
    };
    onTap(node, clicked, {5, 5});
}

}  // namespace

void StandDetailsLayer::open(int focusWarId) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<StandDetailsLayer>(focusWarId));
}

bool StandDetailsLayer::init(int focusWarId) {
    if (!VxLayer::init()) return false;
    removeLoading();
    const SeasonCities cities = citiesOfSeason();
    // tile_ and extent_ must be set before anything is placed: placeOf flips heights by tile_, and
    // setLayerPosition clamps by extent_.
    tile_ = sharedPicture(mapTilePicture(1))->contentSize();
    extent_ = seasonMapExtent(cities, tile_.height, fullSize().height);
    map_ = addTo(this, Node::create());
    // The check on the width keeps the loop finite, since a picture of width 0 would never reach
    // the extent. With tiles of 1000 and an extent of 2500, indexes 0, 1 and 2 are laid.
    for (int index = 0; tile_.width > 0 && static_cast<float>(index) * tile_.width < extent_.width; ++index)
        addTile(index);
    for (const auto& [warId, city] : cities) {
        if (city.bIsShow) addCity(city);
        // at() cannot fail, because citiesOfSeason lists only neighbours that it found in the same
        // map. A city that reaches itself gets no road. Two open cities that reach each other get
        // one road from each side.
        for (const int neighbour : city.openNeighbours)
            if (neighbour != warId) drawCityLink(city, cities.at(neighbour));
    }
    map_->addChild(SeasonClouds::create(extent_), kSky);
    if (const StandDetailsElem* const focus = focusedCity(cities, focusWarId))
        setLayerPosition(screenMiddle() - placeOf(*focus));

    addHeading();
    addBottomBar();
    scheduleOnce(
        "PlayHomeBgMp3", [](float) { ChessPlayMp3(kCityMusic, false); }, 0.2f);
    return true;
}

// --- The map

void StandDetailsLayer::addTile(int index) {
    constexpr int kTilePictures = 5, kDrawn = 1, kLow = 2;
    // The five pictures repeat: index 4 takes number 5 and index 5 takes number 1 again.
    const int number = index % kTilePictures + 1;
    const Vec2 corner{static_cast<float>(index) * tile_.width, tile_.height};
    map_->addChild(sharedPicture(mapTilePicture(number), corner, Anchors::TopLeft));
    const int season = StandDetailsTool::getInstance()->getSSeasonId();
    // Scenery belongs to a picture's number and not to a place on the map, so it comes back
    // wherever that picture is repeated. Its offsets run right and down from the tile's upper left
    // corner, hence the negated y.
    for (const SeasonStandCity& thing : qmData->dic_mapimg)
        if (thing.seasonId == season && thing.mapImg == number && thing.type == kDrawn)
            map_->addChild(
                sharedPicture(seasonPicture(formatText("map_img%d", thing.img)),
                              corner + Vec2{static_cast<float>(thing.x), static_cast<float>(-thing.y)},
                              Anchors::TopLeft),
                thing.z == kLow ? kBelowRoads : kAboveRoads);
}

Vec2 StandDetailsLayer::placeOf(const StandDetailsElem& city) const {
    // The table counts y from the top of the map, while nodes count it from the bottom.
    return {static_cast<float>(city.row->x), tile_.height - static_cast<float>(city.row->y)};
}

void StandDetailsLayer::drawCityLink(const StandDetailsElem& from, const StandDetailsElem& to) {
    const Vec2 way = placeOf(to) - placeOf(from);
    // Anchored at its left end on the starting city, so that stretching it along the way makes it
    // end at the other. The look comes from the starting city's dispatch.
    Sprite* const road = addTo(map_,
                               sharedPicture(seasonPicture(formatText("imgs_line%d", from.row->dispatch)),
                                             placeOf(from), Anchors::Left),
                               kRoads);
    stretchAlong(road, way);
}

void StandDetailsLayer::addCity(const StandDetailsElem& city) {
    const NetWarInfo& row = *city.row;
    Sprite* const picture =
        addTo(map_, sharedPicture(seasonPicture(std::to_string(row.img)), placeOf(city)), kCities);
    if (!city.bIsOpen) addSpriteGray(picture);
    // Copies the id and the flag, because the snapshot of cities is local to init and is gone by
    // the time of a tap.
    onMapTap(picture, [warId = row.warId, open = city.bIsOpen] { StandDetailsWarLayer::open(warId, open); });
    // The flag reads backwards: false means cleared, and only then is the mark added.
    if (!city.bIsPass) picture->addChild(sharedPicture(seasonPicture("icon_tuguan1"), middleOf(*picture)));

    const Vec2 top{middleOf(*picture).x, picture->contentSize().height};
    Sprite* const box = addTo(picture, sharedPicture(seasonPicture(formatText("name_box%d", row.dispatch)),
                                                     top + Vec2{0, 2}, Anchors::Bottom));
    box->addChild(textAt(middleOf(*box), row.name, {.size = 14, .color = cityNameColor(row.dispatch)}));
    if (!city.getIsOpenShow()) return;
    const Vec2 above = top + Vec2{0, box->contentSize().height + 4};
    onMapTap(addTo(picture, sharedPicture(seasonPicture("season_ban21"), above, Anchors::Bottom)),
             [warId = row.warId] { StandNewsLayer::open(warId); });
}

void StandDetailsLayer::setLayerPosition(Vec2 position) {
    const auto [width, height] = fullSize();
    // With a screen 960 wide and an extent of 2500, x stays between -1540 and 0. When the map is
    // smaller than the screen the lower bound turns positive, and the outer min still pins it at
    // 0.
    map_->setPosition(std::min(std::max(position.x, width - extent_.width), 0.f),
                      std::min(std::max(position.y, height - extent_.height), 0.f));
}

void StandDetailsLayer::drag(Vec2 way) {
    setLayerPosition(map_->position() + way);
}

// --- Around it

void StandDetailsLayer::addHeading() {
    Sprite* const title = addSeasonTitle(this, "season_txt2");
    title->addChild(textAt(middleOf(*title) - Vec2{10, 0}, StandDetailsTool::getInstance()->getSeasonName(),
                           {.size = 20, .color = {255, 204, 102}, .outline = {101, 42, 43}}));
    const Button* const exit = addSeasonBack(
        this, [this] { DJPopLayer::open({LL("shifoutuichu22")}, [this] { StandSeasonLayer::ask(this); }); });
    addChild(pictureButton("new_ui/icon_ui/icon2_1.png", exit->position() - Vec2{80, 5}, SysSetLayer::open));
}

void StandDetailsLayer::addBottomBar() {
    const int seasonId = StandDetailsTool::getInstance()->getSeasonId();
    // The order matters: entry by entry these pair with the pictures numbered from 101, placed
    // from right to left.
    const Pressed fromTheRight[] = {
        ArmorListLayer::open,
        BackpackLayer::open,
        [this, seasonId] { StandRankLayer::ask(this, seasonId); },
        [this, seasonId] { StandWarIdRankLayer::ask(this, seasonId); },
        [this, seasonId] { ActivityIntegralLayer::open(this, seasonId); },
    };
    addChild(sharedPicture(seasonPicture("main_bg99"), {screenMiddle().x, 0}, Anchors::Bottom));
    const auto [width, height] = sharedPicture(seasonPicture("season_ban101"))->contentSize();
    // Two steps right of the middle centres a row of five. For a width of 80 the offsets are 170,
    // 84, -2, -88 and -174, so a sixth entry would need a new starting place.
    Vec2 place{screenMiddle().x + 2 * (width + 5), height / 2 + 5};
    for (int number = 101; const Pressed& pressed : fromTheRight) {
        addChild(pictureButton(seasonPicture(formatText("season_ban%d", number++)), place, pressed));
        place.x -= width + 6;
    }
}
