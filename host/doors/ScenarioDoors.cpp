// Story scenarios and score races. The wolf city and the mirror war lie behind the challenge hub.
#include "host/doors/Doors.h"
#include "ui/scenarios/race/ScoreRaceLayer.h"
#include "ui/scenarios/story/RomanceDetailsLayer.h"
#include "ui/scenarios/story/RomanceLayer.h"

namespace host {

Doors scenarioDoors() {
    return {
        {.name = "scenarios", .open = [](int) { RomanceLayer::open(); }},
        {.name = "scenario",
         .open = [](int mapId) { RomanceDetailsLayer::open(mapId, RomanceDetailsLayer::From::Pages); },
         .numbers = {303, 301}},
        {.name = "race", .open = ScoreRaceLayer::open, .numbers = {1003, 1004}},
    };
}

}  // namespace host
