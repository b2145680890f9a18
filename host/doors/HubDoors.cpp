// The city, the guide of a new player, and the top bars of other screens.

#include "app/canvas/Chess.h"
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "model/state/History.h"
#include "ui/hub/GuideLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/DialogParts.h"

namespace host {

/// With 1 as after a login. A battle would run on below it.
static void openHub(int firstEntry) {
    Chess::getInstance()->removeAllScreen();
    SceneHandler::getInstance()->removeFuncLayer();
    Net_HomePage::open(firstEntry != 0 || history->army.empty());
}

/// Its steps point into the middle of the city.
static void openGuide(int) {
    Net_HomePage::ms_fOffsetX = 0;
    openHub(0);
    GuideLayer::start();
}

static void openTitleBar(int type) {
    VxLayer* const screen = VxLayer::create();
    addShade(screen, 255);
    screen->addChild(TitleBarLayer::create(type));
    screen->addChild(closeButton(screenMiddle(), screen));
    showScreen(screen);
}

Doors hubDoors() {
    return {
        {.name = "hub", .open = openHub, .numbers = {0, 1}},
        {.name = "guide", .open = openGuide},
        {.name = "TitleBarLayer", .open = openTitleBar, .numbers = {1, 2, 3}},
    };
}

}  // namespace host
