/*
 * Builds the city from layers that scroll at different speeds, puts the animated buildings on them
 * and turns touches into entering a building. open() goes through create() to init(), which resets
 * and loads the game state on a first entry, then builds layers, icons and buildings, and at the
 * end shows which buildings are unlocked. A first entry sends the start-up requests, while a later
 * one builds its menus from what is already stored. After that a timer looks for a new day. The
 * scroll offset is static and so outlives a hub; history->homePage is where current() finds it.
 */
#include "ui/hub/Net_HomePage.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "app/phone/JavaCalls.h"
#include "base/ChessFile.h"
#include "base/Format.h"
#include "data/FunctionConst.h"
#include "engine/draw/Skeleton.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/wars/GuideTool.h"
#include "net/AskUntilTold.h"
#include "net/screens/GetNetDateTool.h"
#include "net/screens/PVPData.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/citywar/CityData.h"
#include "ui/hub/HubRequests.h"
#include "ui/hub/PayRestoreLayer.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/RedDot.h"
#include "ui/kit/TouchBlock.h"

using namespace engine;

namespace {

struct CityLayer {
    const char* picture;
    float pace;  // against the finger's; the slower layers hang from the top edge of the front
};
// Listed from the back to the front. layers_ has the same order, so placeLayers() finds a
// picture's pace by its index.
constexpr CityLayer kCityLayers[] = {
    {"new_ui/main/city_bg4.jpg", 0.125f}, {"new_ui/main/city_bg3.png", 0.25f},
    {"new_ui/main/city_bg2.png", 1},      {"new_ui/main/city_bg2.png", 0.5f},
    {"new_ui/main/city_bg1.png", 1},
};
// An index into kCityLayers and layers_, which must change when a layer is inserted before it.
constexpr size_t kOutskirtsLayer = 2;
constexpr int kOverBuildings = 99;

// A building with the value 3 plays "city_103" when unlocked and "city_103_1" when locked.
std::string buildingMovement(Building building, bool unlocked) {
    return formatText(unlocked ? "city_%d" : "city_%d_1", 100 + static_cast<int>(building));
}

// Called by readAhead() and again by initControl(), so that a hub opened without reading ahead has
// its skeletons too.
void loadAnimations() {
    for (const char* name : {"icon_eff", "city_ani", "r_female", "r_male", "tanhao"})
        Skeleton::load(getRespath(formatText("special_effect/%s.ExportJson", name).c_str(), 0, 1));
}

/// `place` counts from the building's middle.
Sprite* addBuildingDot(Node* building, Vec2 place) {
    return addTo(building, redDot(middleOf(*building) + place), kOverBuildings);
}

}  // namespace

Net_HomePage* Net_HomePage::create(bool firstEntry) {
    return makeInit<Net_HomePage>(firstEntry);
}

Net_HomePage* Net_HomePage::open(bool firstEntry) {
    Net_HomePage* const hub = create(firstEntry);
    SceneHandler::getInstance()->addFuncLayer(hub);
    return hub;
}

void Net_HomePage::readAhead() {
    loadAnimations();
    for (const CityLayer& layer : kCityLayers) sharedPicture(layer.picture);
    for (const CityBuilding& building : cityBuildings())
        Skeleton::create("city_ani")->play(buildingMovement(building.id, true));
}

// init() stores the hub before it is in the scene, so the check for isRunning() keeps a half-built
// one from being handed out.
Net_HomePage* Net_HomePage::current() {
    auto* const hub = dynamic_cast<Net_HomePage*>(history->homePage.get());
    return hub && hub->isRunning() ? hub : nullptr;
}

Net_HomePage::Net_HomePage()
    : eventListener_(Director::instance().events().addCustom(kEvent, [this](void* name) {
          if (name && *static_cast<const std::string*>(name) == kFirstRechargePaid) showFirstRecharge(false);
      })) {}

// The listener holds a bare `this`, so it must not outlive the hub.
Net_HomePage::~Net_HomePage() {
    Director::instance().events().removeCustom(eventListener_);
}

bool Net_HomePage::init(bool firstEntry) {
    if (!VxLayer::init()) return false;
    // A map that opens over the city at once keeps its own music.
    history->curMusic = -1;
    // By then a map that opened over the city has had time to set curMusic. If it is still
    // negative, the city's own music starts.
    scheduleOnce(
        "PlayHomeBgMp3",
        [this](float) {
            if (history->curMusic < 0) PlayHomeBgMp3();
        },
        0.2f);
    // Before anything is built, which would show the last player's view and packs.
    if (firstEntry) InitHistory();
    history->homePage = this;
    initControl();
    TitleBarLayer::install(this, BarSlot::Hub);
    if (firstEntry) {
        HubRequests::getInstance()->sendStartUpRequests();
    } else {
        // These read qmData and history, which were filled since the login, so the icons needn't
        // wait for a reply.
        addActSceneMenu();
        addPrizeDrawMenu();
        renewDailies();
    }
    schedule(
        "renewDailies",
        [this](float) {
            // While another screen lies on top nothing is renewed. The timer goes on, and the
            // first tick after that screen has closed catches up.
            if (!isInFront()) return;
            renewDailies();
            askUntold();
        },
        1, Clock::Real);
    BeneLimitDaily::getInstance()->initTime();
    // Needs the buildings, icons and dots of initControl(), so it comes after them.
    previousItem();
    return true;
}

void Net_HomePage::InitHistory() {
    // Must happen before addLayers(), whose placeLayers() already uses the offset.
    ms_fOffsetX = 0;
    if (GuideTool::getInstance()->getbIsInitialization()) {
        history->loadUserData();
        history->initNetDate();
    }
    BeneLimitDaily::getInstance()->clearActivity();
    // On a channel that stashes orders the activities are left out here, as they may load only
    // after the lost orders were asked for.
    if (!HubRequests::channelStashesOrders()) VxActivity::getInstance()->init();
    BeneLimitDaily::getInstance()->init(false);
    PVPData::getInstance()->init();
    CityData::getInstance()->init();
    CityPVPData::getInstance()->init();
    GetNetDateTool::getInstance()->GetMapStarInfo();
    GetNetDateTool::getInstance()->SendRomanceOpenData();
    // The order of the two conditions matters: claimsOldOrders() is called only on this channel.
    if (funConst->isNewHaweiChannel() && HubRequests::getInstance()->claimsOldOrders())
        scheduleOnce(
            "budan", [](float) { huaweiCheckPay(); }, 2, Clock::Real);
}

bool Net_HomePage::isInFront() const {
    return SceneHandler::getInstance()->frontLayer() == this;
}

void Net_HomePage::renewDailies() {
    // Runs each second from the timer, so on an ordinary tick it ends here.
    if (!VxActivity::getInstance()->isOutdated()) return;
    VxActivity::getInstance()->init();
    BeneLimitDaily::getInstance()->init(false);
    for (const HubRequest request : {HubRequest::SevenDays, HubRequest::Letters})
        HubRequests::getInstance()->keepAsking(request);
}

// The skeletons must be loaded before addBuildings() creates them, and the layers must exist
// before it can hang buildings on them.
void Net_HomePage::initControl() {
    loadAnimations();
    addLayers();
    addIcons();
    addBuildings();
}

void Net_HomePage::addLayers() {
    for (const CityLayer& layer : kCityLayers) layers_.push_back(addTo(this, sharedPicture(layer.picture)));
    placeLayers();
}

void Net_HomePage::placeLayers() {
    const Vec2 middle{std::floor(contentSize().width / 2), std::floor(contentSize().height / 2)};
    const float frontHeight = layers_.back()->contentSize().height;
    for (size_t i = 0; i < layers_.size(); ++i) {
        const float pace = kCityLayers[i].pace;
        // Pictures are placed by their middle, so half the difference in height aligns the top
        // edges. With a front 800 high and a layer 600 high, the layer goes up by 100.
        const float lift = pace < 1 ? (frontHeight - layers_[i]->contentSize().height) / 2 : 0;
        layers_[i]->setPosition(middle + Vec2{ms_fOffsetX * pace, lift});
    }
}

void Net_HomePage::addBuildings() {
    constexpr int kRegionSystem = 1;
    Sprite* const front = layers_.back();
    for (const CityBuilding& building : cityBuildings()) {
        Sprite* const layer = building.id == Building::Regions ? layers_[kOutskirtsLayer] : front;
        Skeleton* const animation = addTo(layer, Skeleton::create("city_ani"));
        animation->play(buildingMovement(building.id, true), Skeleton::Loop::Forever);
        animation->setPosition(building.position);
        // The touch area is taken once, after placing and with the unlocked movement. It stays the
        // same when previousItem() later switches to the locked one.
        buildings_[building.id] = {animation, animation->boundingBox()};
    }
    buildings_[Building::Regions].animation->setVisible(history->isSystemOpen(kRegionSystem));

    Node* const palace = buildings_[Building::Campaign].animation;
    campaignDot_ = addBuildingDot(palace, {0, palace->contentSize().height / 2 + 6});
    mailDot_ = addBuildingDot(buildings_[Building::Mail].animation, {25, 25});

    const Vec2 overTavern = cityBuilding(Building::Tavern).position + Vec2{8, 75};
    tavernBubble_ = addTo(front, sharedPicture("new_ui/img_global/pub_bg3.png", overTavern), kOverBuildings);
    tavernText_ = addTo(tavernBubble_, textAt(middleOf(*tavernBubble_) + Vec2{0, 5}, "", {.size = 14}));
    updatePubInfo();
}

void Net_HomePage::PlayHomeBgMp3() {
    ChessPlayMp3(kCityMusic, false);
}

// --- What other screens ask for

void Net_HomePage::previousItem() {
    for (const CityBuilding& building : cityBuildings()) {
        Skeleton* const animation = buildings_[building.id].animation;
        const std::string movement = buildingMovement(building.id, building.gate(false));
        // Playing the same movement again would restart its loop, so only a changed one is played.
        if (movement != animation->movement()) animation->play(movement, Skeleton::Loop::Forever);
    }
    cityBuilding(Building::Tavern).gate(false) ? removeSpriteGray(tavernBubble_)
                                               : addSpriteGray(tavernBubble_);
    updateState();
}

void Net_HomePage::updateState() {
    constexpr int kLastCampaignWar = 1631;
    mailDot_->setVisible(history->mailCount > 0);
    campaignDot_->setVisible(!history->mapProgress->isPassed(kLastCampaignWar));
    updateActState();
}

void Net_HomePage::updatePubInfo() {
    const std::string& news = history->playerInfo->strPubInfo;
    tavernText_->setText(news);
    tavernBubble_->setVisible(!news.empty());
}

void Net_HomePage::updateRTDate(std::map<int, std::string> texts) {
    // The map is the method's own copy. A missing key yields an empty string, and PayRestoreLayer
    // leaves out an empty body.
    SceneHandler::getInstance()->addFuncLayer(PayRestoreLayer::create(texts[0], texts[1]));
}

// --- Touches

bool Net_HomePage::onTouchBegan(Touch& touch) {
    const auto hit = std::ranges::find_if(buildings_, [&touch](const auto& entry) {
        const PlacedBuilding& building = entry.second;
        // The area is in the coordinates of the building's layer, so the touch is converted into
        // those. This keeps it right however far the layer has scrolled.
        return building.touchArea.contains(touch.locationIn(*building.animation->parent()));
    });
    pressed_ = hit == buildings_.end() ? std::nullopt : std::optional(hit->first);
    return true;
}

void Net_HomePage::drag(Vec2 way) {
    const Node& front = *layers_.back();
    const float x = front.position().x + way.x, half = front.contentSize().width / 2;
    // x is the front's new middle. With a front 1600 wide on a screen of 960 it may lie from 160
    // to 800, which keeps both screen edges covered. A step beyond that is dropped whole, not
    // shortened.
    if (x < contentSize().width - half || x > half) return;
    ms_fOffsetX += way.x;
    placeLayers();
}

void Net_HomePage::onTouchMoved(Touch& touch) {
    constexpr float kDragsFrom = 10;
    VxLayer::onTouchMoved(touch);
    // Up to 10 units sideways still count as a tap. Beyond that the menu folds and the building is
    // let go; only a new touch can press one again.
    if (std::abs(touch.location().x - touch.start().x) <= kDragsFrom) return;
    updateMenu(false);
    pressed_.reset();
}

void Net_HomePage::onTouchEnded(Touch&) {
    // Empties pressed_ while reading it, so that one touch enters a building at most once.
    const std::optional<Building> building = std::exchange(pressed_, std::nullopt);
    if (!building) return;
    playSound(Button::kClick);
    pressBounce(buildings_[*building].animation, [building] { enterBuilding(*building); });
}
