// What the city shows only to some players, or only once.
#include "host/doors/Doors.h"
#include "ui/activities/NoticeActOpenLayer.h"
#include "ui/activities/wars/ActSceneLayer.h"

namespace host {

Doors activityDoors() {
    return {
        {.name = "activity-war", .open = ActSceneLayer::open, .numbers = {1011, 1012}},
        {.name = "notice",
         .open = [](int id) { NoticeActOpenLayer::open({id}); },
         .numbers = {1, 505, 513, 631}},
    };
}

}  // namespace host
