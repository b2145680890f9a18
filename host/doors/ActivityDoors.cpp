// The notices that the city shows only once.
#include "host/doors/Doors.h"
#include "ui/activities/NoticeActOpenLayer.h"

namespace host {

Doors activityDoors() {
    return {
        {.name = "notice",
         .open = [](int id) { NoticeActOpenLayer::open({id}); },
         .numbers = {1, 505, 513, 631}},
    };
}

}  // namespace host
