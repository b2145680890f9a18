// The arena without its gate, and the panel that its button never opens.

#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "net/PVPData.h"
#include "ui/arena/PVPReplayLayer.h"

namespace host {

Doors arenaDoors() {
    return {
        {.name = "arena", .open = [](int) { PVPData::getInstance()->startPVP(); }},
        {.name = "PVPReplayLayer", .open = [](int) { showScreen(PVPReplayLayer::create()); }},
    };
}

}  // namespace host
