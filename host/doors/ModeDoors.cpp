// The campaign and the modes, past their gates.
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "net/ITools.h"
#include "ui/campaign/DestroySixCountriesLayer.h"
#include "ui/modes/BigMapSelectLayer.h"
#include "ui/modes/BloodyBattleSelectLayer.h"
#include "ui/modes/daily/DailySceneLayer.h"
#include "ui/modes/random/ChallengeRandom.h"

namespace host {

/// As on the way back from a battle of that mode.
static void returnToChallenges(int battleMode) {
    ITools::getInstance()->addLoading();
    BloodyBattleSelectLayer::open(battleMode);
}

Doors modeDoors() {
    return {
        {.name = "campaign",
         .open = [](int warId) { DestroySixCountriesLayer::open(warId); },
         .numbers = {0, 1629}},
        {.name = "challenges", .open = returnToChallenges, .numbers = {0, 12, 22}},
        {.name = "daily", .open = [](int) { DailySceneLayer::open(); }},
        {.name = "regions", .open = [](int) { BigMapSelectLayer::open(); }},
        {.name = "ChallengeRandom",
         .open = [](int warId) { showScreen(ChallengeRandom::create(warId)); },
         .numbers = {1701}},
    };
}

}  // namespace host
