// Activities, signing in, the seven-day event, and what the city shows only to some players.
#include "host/doors/Doors.h"
#include "ui/activities/DailySignLayer.h"
#include "ui/activities/NoticeActOpenLayer.h"
#include "ui/activities/centre/ActivityLayer.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/wars/ActSceneLayer.h"

namespace host {

Doors activityDoors() {
    return {
        {.name = "activities", .open = [](int) { ActivityLayer::open(); }},
        {.name = "sign-in", .open = [](int) { DailySignLayer::open(); }},
        {.name = "seven-days", .open = [](int) { SevenDaysDaily::getInstance()->initOnHttp(); }},
        {.name = "activity-war", .open = ActSceneLayer::open, .numbers = {1011, 1012}},
        {.name = "notice",
         .open = [](int id) { NoticeActOpenLayer::open({id}); },
         .numbers = {1, 505, 513, 631}},
    };
}

}  // namespace host
