// A city's arena and the player's seats, without the maps.

#include "host/doors/Doors.h"
#include "ui/cityarena/CityPVPArrayData.h"
#include "ui/cityarena/CityPVPData.h"

namespace host {

Doors cityArenaDoors() {
    return {
        {.name = "city-arena",
         .open = [](int warId) { CityPVPData::getInstance()->onHttpRequest(CityPVPData::kUnfinished, warId); },
         .numbers = {901, 903}},
        {.name = "seats", .open = [](int) { CityPVPArrayData::getInstance()->onHttpRequest(true); }},
    };
}

}  // namespace host
