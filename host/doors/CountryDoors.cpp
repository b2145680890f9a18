// The country map, and what lies on it or beside it without a button.
#include <stdexcept>

#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "net/screens/HttpReqTools.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/MapParts.h"
#include "ui/citywar/guard/CwArrayLayer.h"
#include "ui/citywar/map/CityActor.h"
#include "ui/citywar/map/CityWarInfoLayer.h"
#include "ui/citywar/map/CountryMapLayer.h"

namespace host {

// The city data keeps the map as an EventDelegate, and the cast down isn't checked: whatever is
// stored there must be a CountryMapLayer. Null means that the map is closed.
static CountryMapLayer& shownCountryMap() {
    EventDelegate* const map = CityData::getInstance()->CurLayCountry;
    if (!map) throw std::runtime_error("the country map isn't open");
    return static_cast<CountryMapLayer&>(*map);
}

// Makes a new officer at each call, so that those of a group are separate actors.
static RandActor* borderOfficer() {
    RandActor* const officer = RandActor::create("巡边校尉", 1);
    showAsEnemy(&officer->figure(), 65);
    return officer;
}

static void marchOfficerTo(int cityId) {
    // The map is looked up before the officer is made, so a closed map throws without leaving an
    // actor behind.
    shownCountryMap().marchOfficer(borderOfficer(), cityId, 8);
}

static void postOfficers(int count) {
    // Filled until it has `count` officers; with 0 or less it stays empty.
    std::vector<RandActor*> group;
    while (std::ssize(group) < count) group.push_back(borderOfficer());
    shownCountryMap().postOfficers(group);
}

Doors countryDoors() {
    // Three doors lie behind "country", since they work on the map that its request brings up. The
    // other two screens are created on their own and need no open map.
    return {
        {.name = "country",
         .open =
             [](int) { HttpReqTools::getInstance()->onHttpRequest(HttpReqTools::MyPosition, "", nullptr); }},
        {.name = "officer", .open = marchOfficerTo, .numbers = {4}, .behind = "country"},
        {.name = "officers", .open = postOfficers, .numbers = {5}, .behind = "country"},
        {.name = "occupants", .open = [](int) { shownCountryMap().askOccupants(); }, .behind = "country"},
        {.name = "CityWarInfoLayer", .open = [](int) { showScreen(CityWarInfoLayer::create()); }},
        {.name = "CwArrayLayer",
         .open = [](int warId) { showScreen(CwArrayLayer::create(warId)); },
         .numbers = {2601}},
    };
}

}  // namespace host
