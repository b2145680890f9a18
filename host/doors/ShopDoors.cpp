// The lucky draw's odds, which have a button on one channel only.
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "model/state/History.h"
#include "ui/draws/LuckyInfoLayer.h"
#include "ui/draws/PrizeDrawLayer.h"

namespace host {

static void showOdds(int) {
    PrizeDraw draw;
    draw.loadJson(history->drawInfo);
    showScreen(LuckyInfoLayer::create(draw.strInfo));
}

Doors shopDoors() {
    return {
        {.name = "LuckyInfoLayer", .open = showOdds},
    };
}

}  // namespace host
