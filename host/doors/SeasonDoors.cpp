// The season war.

#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "host/doors/Doors.h"
#include "net/Ask.h"
#include "ui/season/StandSeasonLayer.h"

namespace host {

static void openSeasons(int) {
    // The page opens only with the answer, which goes straight to StandSeasonLayer::open; the
    // request is tied to the scene of this moment.
    Ask(engine::Director::instance().scene(), "getSeasonWarList").then(StandSeasonLayer::open);
}

Doors seasonDoors() {
    return {{.name = "seasons", .open = openSeasons}};
}

}  // namespace host
