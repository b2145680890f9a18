// The ways back from wars that nobody has fought, and the challenge without a button.
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "net/ITools.h"
#include "ui/campaign/DestroySixCountriesLayer.h"
#include "ui/modes/BloodyBattleSelectLayer.h"
#include "ui/modes/random/ChallengeRandom.h"

namespace host {

/// As on the way back from a battle of that mode.
static void returnToChallenges(int battleMode) {
    ITools::getInstance()->addLoading();
    BloodyBattleSelectLayer::open(battleMode);
}

Doors modeDoors() {
    return {
        {.name = "after-stage",
         .open = [](int warId) { DestroySixCountriesLayer::open(warId); },
         .numbers = {1629}},
        {.name = "after-mode", .open = returnToChallenges, .numbers = {12, 22}},
        {.name = "ChallengeRandom",
         .open = [](int warId) { showScreen(ChallengeRandom::create(warId)); },
         .numbers = {1701}},
    };
}

}  // namespace host
