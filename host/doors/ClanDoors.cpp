// The three screens of a clan that its home page has no icon for.

#include <stdexcept>

#include "engine/scene/Director.h"
#include "host/doors/Doors.h"
#include "net/screens/GetNetDateTool.h"
#include "ui/clans/ClanHomePageLayer.h"
#include "ui/kit/ChildOfKind.h"

namespace host {

using ClanFunction = ClanHomePageLayer::Function;

// Looks under each layer of the running scene and gives the first clan page it meets, or null when
// there is none.
static ClanHomePageLayer* clanPage() {
    for (const auto& layers : engine::Director::instance().scene()->children())
        if (auto* const page = childOfKind<ClanHomePageLayer>(*layers)) return page;
    return nullptr;
}

static void openClanPage(int) {
    // Asks only when no page is up, so that going through this door again doesn't request a second
    // one.
    if (!clanPage()) GetNetDateTool::getInstance()->SendClanInfoData();
}

// The function is a template argument because Door::open is a plain pointer, which can't carry a
// captured value.
template <ClanFunction function>
static void openFromClanPage(int) {
    ClanHomePageLayer* const page = clanPage();
    // By now the step through "clan" has been taken and its request answered, so a page that is
    // still absent is taken to mean that there is no clan.
    if (!page) throw std::runtime_error("the player is in no clan");
    page->clickRightMenu(function);
}

Doors clanDoors() {
    return {
        {.name = "clan", .open = openClanPage},
        {.name = "clan-season", .open = openFromClanPage<ClanFunction::SeasonWar>, .behind = "clan"},
        {.name = "military", .open = openFromClanPage<ClanFunction::Military>, .behind = "clan"},
        {.name = "army-shop", .open = openFromClanPage<ClanFunction::ArmyShop>, .behind = "clan"},
    };
}

}  // namespace host
