// The country map, and what lies on it or beside it without a button.
#include <stdexcept>

#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "net/HttpReqTools.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/MapParts.h"
#include "ui/citywar/guard/CwArrayLayer.h"
#include "ui/citywar/map/CityActor.h"
#include "ui/citywar/map/CityWarInfoLayer.h"
#include "ui/citywar/map/CountryMapLayer.h"

namespace host {

static CountryMapLayer& shownCountryMap() {
    EventDelegate* const map = CityData::getInstance()->CurLayCountry;
    if (!map) throw std::runtime_error("the country map isn't open");
    return static_cast<CountryMapLayer&>(*map);
}

static void marchOfficerTo(int cityId) {
    CountryMapLayer& map = shownCountryMap();
    RandActor* const officer = RandActor::create("巡边校尉", 1);
    showAsEnemy(&officer->figure(), 65);
    map.marchOfficer(officer, cityId, 8);
}

Doors countryDoors() {
    return {
        {.name = "country",
         .open =
             [](int) { HttpReqTools::getInstance()->onHttpRequest(HttpReqTools::MyPosition, "", nullptr); }},
        {.name = "officer", .open = marchOfficerTo, .numbers = {4}, .behind = "country"},
        {.name = "occupants", .open = [](int) { shownCountryMap().askOccupants(); }, .behind = "country"},
        {.name = "CityWarInfoLayer", .open = [](int) { showScreen(CityWarInfoLayer::create()); }},
        {.name = "CwArrayLayer",
         .open = [](int warId) { showScreen(CwArrayLayer::create(warId)); },
         .numbers = {2601}},
    };
}

}  // namespace host
