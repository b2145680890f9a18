/*
 * Runs the country map: it sets up the scenery, the traveller, the buttons and the menu of the
 * current city, sends the requests and hands out their replies. A tap on a city makes `travelTo`
 * ask the server; the reply reaches `onHttpReqSucceed`, which starts the walk, and the arrival
 * sets `cityId_` and brings the menu back. `cityId_` is thus the city where the player last stood,
 * also during a walk, and the menu and the requests for strongholds go by it.
 */
#include "ui/citywar/map/CountryMapLayer.h"

#include <set>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/scene/Action.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "net/screens/HttpReqTools.h"
#include "ui/cityarena/CityPVPArrayData.h"
#include "ui/cityarena/CityPVPArrayLayer.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/MapParts.h"
#include "ui/citywar/guard/CityArrayLayer.h"
#include "ui/citywar/map/CityInfoLayer.h"
#include "ui/citywar/map/CityNoticeLayer.h"
#include "ui/citywar/map/CountryScenery.h"
#include "ui/citywar/stronghold/CityWarLayer.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/modes/ModeScreen.h"
#include "ui/shops/GoodsExchLayer.h"

using namespace engine;

void CountryMapLayer::open(const Json::Value& position) {
    constexpr int kWorld = 1;
    removeLoading();
    const int cityId = intMember(position, "cityID");
    // This is loaded before the place is checked, so it is taken over even when no map opens.
    CityPVPData::getInstance()->loadGuardJson(memberOf(position, "incompleteCityWar"));
    const CountryMap* const world = qmData ? qmData->dic_map.row(kWorld) : nullptr;
    // The rest of the class looks up the row of `cityId_` without a check, so an unknown city must
    // end here.
    if (!world || !world->cities.row(cityId)) return;
    CountryMapLayer* const map = makeInit<CountryMapLayer>(*world, cityId);
    CityData::getInstance()->CurLayCountry = map;
    SceneHandler::getInstance()->addFuncLayer(map);
    // The reply brings other players to `initCityPlayer` by way of `onHttpReqSucceed`.
    HttpReqTools::getInstance()->onHttpRequest(HttpReqTools::SomeUsers, "", map);
    map->askStanding();
}

// Needs a city that `world` knows, and a `world` that outlives the layer, because its address is
// kept.
bool CountryMapLayer::init(const CountryMap& world, int cityId) {
    if (!VxLayer::init()) return false;
    world_ = &world;
    cityId_ = cityId;
    // The scenery must stand before the traveller, who is its child and takes his position from
    // it. The map can be centred on him after that.
    scenery_ = addTo(this, CountryScenery::create(world, [this](const CityElem& city) { travelTo(city); }));
    traveller_ = addTo(scenery_, CityActor::create(""), CountryScenery::kFigureZ);
    if (const HistoryActor* const lord = history->heroes.find(0)) traveller_->figure().show(*lord);
    traveller_->setPosition(scenery_->getActorPosition(cityId));
    centreMapOn(*scenery_, traveller_->position());

    addButtons();
    TitleBarLayer::install(this, BarSlot::CountryMap);
    updateMenu(true);
    scheduleUpdate();
    atDayEnd(this, [this] { askStanding(); });
    ChessPlayMp3(kMapMusic, false);
    return true;
}

void CountryMapLayer::update(float) {
    // The map follows the traveller just while he walks; at other times it stays where the player
    // dragged it.
    if (traveller_->isWalking()) centreMapOn(*scenery_, traveller_->position());
}

void CountryMapLayer::drag(Vec2 way) {
    moveMapTo(*scenery_, scenery_->position() + way);
}

// --- Buttons

static Button* countryButton(int picture, Vec2 position, Pressed pressed) {
    return pictureButton(formatText("img_ui/city/map_icon%d.png", picture), position, std::move(pressed));
}

/// It shows once the server has told that the player can hold seats in the arenas.
static Button* defencesButton(Vec2 position) {
    CityPVPArrayData& seats = *CityPVPArrayData::getInstance();
    Button* const button = countryButton(96, position, [&seats] {
        // Being open makes the button visible, but the player must also hold a seat; without one
        // the tap is refused with a text.
        seats.mBIsOccupy ? CityPVPArrayLayer::open() : refuseWith(LL("qhwzlcsjdnull"));
    });
    button->setVisible(false);
    // The reply may come after the map has been closed, so the button is held weakly and left
    // alone if it is gone.
    seats.onHttpRequest(false, [&seats, weak = WeakRef<Node>(button)] {
        if (Node* const shown = weak.get()) shown->setVisible(seats.mBIsopen);
    });
    return button;
}

void CountryMapLayer::addButtons() {
    const float right = fullSize().width - 34;
    addChild(countryButton(52, {right, 104}, [this] { askLog(); }), 2);
    addChild(defencesButton({right, 174}), 2);
    addChild(countryButton(100, {34, 33}, [] { GoodsExchLayer::open(ExchangeEntry::Glory); }), 2);
    addChild(countryButton(99, {right, 34}, [this] { ChildCloseLayer(0); }), 2);
}

void CountryMapLayer::ChildCloseLayer(int) {
    ChessPlayMp3(kCityMusic, false);
    removeFromParent();
}

void CountryMapLayer::updateMenu(bool show) {
    constexpr float kStep = 72, kSlideSeconds = 0.2f;
    constexpr int kEntries = 5, kFirstPicture = 10;
    // The old menu slides out and removes itself. The pointer is cleared at once, so that a
    // further call can't move the leaving menu again.
    if (cityMenu_) cityMenu_->runAction(sequence({moveBy(kSlideSeconds, {0, -kStep}), removeSelf()}));
    cityMenu_ = nullptr;
    const IntMap& events = world_->cities.row(cityId_)->event;
    // Also with `show` set, a 0 at key 0 of the city's events means that no menu comes up.
    if (!show || valueAt(events, 0) == 0) return;

    // The set drops repeated events and sorts the rest, so each entry gets one button and the
    // order is by number, not by position in the row.
    std::set<int> entries;
    for (const auto& [position, entry] : events)
        if (entry >= 1 && entry <= kEntries) entries.insert(entry);
    cityMenu_ = addTo(this, Node::create(), 2);
    float x = screenMiddle().x - static_cast<float>(events.size() - 1) * kStep / 2;
    for (const int entry : entries) {
        // Entry 2 gets map_icon11.png. The buttons start at y = -36, below the screen, and the
        // slide of 72 lifts them to 36.
        cityMenu_->addChild(countryButton(kFirstPicture + entry - 1, {x, -kStep / 2},
                                          [this, entry] { callBackMenu(entry); }));
        x += kStep;
    }
    cityMenu_->runAction(moveBy(kSlideSeconds, {0, kStep}));
}

void CountryMapLayer::callBackMenu(int entry) {
    enum Entry { Closed = 1, Strongholds, Arena };
    if (entry == Closed) refuseWith(LL("jingqingqidai"));
    if (entry == Strongholds) updateState();
    if (entry == Arena) CityPVPData::getInstance()->onHttpRequest(CityPVPData::kRanking, cityId_);
}

// --- Requests

void CountryMapLayer::askStanding() {
    Ask(this, "getStrongholdParams").then([this](const Json::Value& result) {
        CityData& cities = *CityData::getInstance();
        cities.loadInitData(result);
        updateTitleBar();
        // A city that needs a guard comes first, and then `IsFail` stays set for a later call.
        // Otherwise the exchange clears it while reading, so one failure opens the strongholds
        // once.
        if (cities.NeedGurad != 0)
            CityArrayLayer::open(cities.NeedGurad, this, false);
        else if (std::exchange(cities.IsFail, false))
            updateState();
    });
}

void CountryMapLayer::updateState() {
    Ask(this, "getStronghold", SignedRequest().add("cityID", cityId_).add("worldID", world_->id).addToken())
        .then(CityWarLayer::open);
}

void CountryMapLayer::askLog() {
    Ask(this, "getStrongholdLog").thenAny([](const Json::Value& result) {
        const Json::Value& log = listOf(memberOf(result, "log"));
        // An empty log is answered with a short text instead of an empty list.
        log.empty() ? refuseWith(LL("citywarnoticeisnull")) : CityNoticeLayer::open(log);
    });
}

void CountryMapLayer::askOccupants() {
    HttpReqTools::getInstance()->onHttpRequest(HttpReqTools::AllCityUsers, "", this);
}

void CountryMapLayer::onHttpReqSucceed(int kind, Json::Value result) {
    // The server has agreed to the journey that `travelTo` asked for, and the walk along the
    // stored path can begin.
    if (kind == HttpReqTools::Move) {
        startActorMove();
        CityPVPData::getInstance()->loadGuardJson(memberOf(result, "incompleteCityWar"));
    } else if (kind == HttpReqTools::SomeUsers) {
        initCityPlayer(memberOf(result, "users"));
    } else if (kind == HttpReqTools::AllCityUsers) {
        CityInfoLayer::open(valueAt(valueAt(qmData->net_world_war, world_->id), cityId_), result);
    }
}
