// Who walks on the country map: the player, other players and officers.
#include <cstdlib>

#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "data/rows/CountryRows.h"
#include "engine/scene/Action.h"
#include "net/SignedRequest.h"
#include "net/screens/HttpReqTools.h"
#include "ui/citywar/MapParts.h"
#include "ui/citywar/map/ActorFindPath.h"
#include "ui/citywar/map/CountryMapLayer.h"
#include "ui/citywar/map/CountryScenery.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/lists/RankRow.h"

using namespace engine;

/// So many different ones, or all.
template <class T>
static std::vector<T> someOf(std::vector<T> all, size_t count) {
    while (all.size() > count) all.erase(all.begin() + std::rand() % std::ssize(all));
    // Random members are erased until `count` are left, and those keep their order. A list that is
    // short enough comes back whole.
    return all;
}

// Nothing moves yet: the path is stored and the server is asked, with the number of cities to pass
// as "passNum". A closed city is refused with a text, and an empty path sends no request.
void CountryMapLayer::travelTo(const CityElem& city) {
    if (city.open == 0) return refuseWith(LL("citywarcurcitynotopen"));
    std::vector<int> path = ActorFindPath::GetTowPointMovePath(*world_, cityId_, city.id);
    if (path.empty()) return;
    path_ = std::move(path);
    const std::string body =
        SignedRequest().add("cityId", city.id).add("passNum", path_.size()).addToken().body();
    HttpReqTools::getInstance()->onHttpRequest(HttpReqTools::Move, body, this);
}

void CountryMapLayer::startActorMove() {
    constexpr float kPanSpeed = 800;
    // A reply without a stored path starts no walk; the path is cleared below once it has been
    // used.
    if (path_.empty()) return;
    updateMenu(false);
    // Touches stay blocked and the menu stays away until the arrival, so no second journey can be
    // tapped while `cityId_` still names the old city.
    blockTouches(this);
    // The points and the goal are copied into the callback here, before `path_` is cleared.
    const auto walk = [this, points = scenery_->waypoints(cityId_, path_), goal = path_.back()] {
        traveller_->addMoveAction(points, [this, goal] {
            cityId_ = goal;
            unblockTouches(this);
            updateMenu(true);
        });
    };
    path_.clear();
    // The view first glides to the traveller and he starts when it is there, since `update` would
    // otherwise jump to him. At 800 units a second a way of 400 takes half a second.
    const Vec2 view = mapPlaceNear(*scenery_, screenMiddle() - traveller_->position());
    scenery_->runAction(
        sequence({moveTo((view - scenery_->position()).length() / kPanSpeed, view), call(walk)}));
}

void CountryMapLayer::initCityPlayer(const Json::Value& users) {
    // The wanderers are made once and used again for each wave, so a later reply changes nothing
    // once there are some.
    if (!wanderers_.empty()) return;
    for (const RankEntry& user : RankEntry::listOf(users)) {
        CityActor* const wanderer = addTo(scenery_, CityActor::create(user.name), CountryScenery::kFigureZ);
        wanderer->figure().show(user.outfit);
        wanderer->setVisible(false);
        wanderers_.push_back(wanderer);
    }
    addPlayer();
}

// Sends up to five random wanderers off, each between two different cities. The last to arrive
// plans the next wave for 5 to 9 seconds later, so waves don't overlap.
void CountryMapLayer::addPlayer() {
    constexpr size_t kWave = 5;
    std::vector<int> cities;
    for (const auto& [id, city] : world_->cities) cities.push_back(id);
    if (cities.size() < 2) return;

    const std::vector<CityActor*> wave = someOf(wanderers_, kWave);
    // The count must be set before the first walk starts, as each arrival lowers it. Without
    // wanderers it stays 0 and no further wave is planned.
    stillWandering_ = wave.size();
    for (CityActor* const wanderer : wave) {
        std::vector<int> ends = someOf(cities, 2);
        // `someOf` keeps the order of the cities, so without this swap nobody would walk from a
        // later one to an earlier one.
        if (std::rand() % 2 == 0) std::swap(ends[0], ends[1]);
        wanderer->setVisible(true);
        wanderer->setPosition(scenery_->getActorPosition(ends[0]));
        const std::vector<int> path = ActorFindPath::GetTowPointMovePath(*world_, ends[0], ends[1]);
        wanderer->addMoveAction(scenery_->waypoints(ends[0], path), [this, wanderer] {
            wanderer->setVisible(false);
            if (--stillWandering_ == 0)
                scheduleOnce(
                    "addPlayer", [this](float) { addPlayer(); }, static_cast<float>(5 + std::rand() % 5));
        });
    }
}

void CountryMapLayer::marchOfficer(RandActor* officer, int destination, float seconds) {
    Waypoints points =
        scenery_->waypoints(cityId_, ActorFindPath::GetTowPointMovePath(*world_, cityId_, destination));
    // `waypoints` leaves out the start, but a march is timed from its first point to its last, so
    // the city he leaves has to be put in front.
    points.insert(points.begin(), scenery_->getActorPosition(cityId_));
    addTo(scenery_, officer, CountryScenery::kFigureZ + 1)->setPosition(points.front());
    officer->march(seconds, points, [officer] { officer->removeFromParent(); });
}

void CountryMapLayer::postOfficers(const std::vector<RandActor*>& group) {
    for (RandActor* const officer : group) scenery_->addChild(officer, CountryScenery::kFigureZ + 1);
    // The centre is a place within the scenery, which fits because the officers are its children.
    RandActor::updateGroupPosition(group, scenery_->getActorPosition(cityId_));
}
