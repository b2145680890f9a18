// The panel of the arena that its button never opens.

#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "ui/arena/PVPReplayLayer.h"

namespace host {

Doors arenaDoors() {
    return {
        {.name = "PVPReplayLayer", .open = [](int) { showScreen(PVPReplayLayer::create()); }},
    };
}

}  // namespace host
