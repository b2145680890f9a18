/*
 * Joins the doors of the features into one table, finds a door in it by name and works out the
 * steps that lead through it. The table is built at the first use and never changed afterwards, so
 * references to its doors stay valid, and the steps rely on that. A door that lies behind another
 * is reached by taking the other's way first. Building a way opens nothing; the caller runs the
 * steps in order and leaves time between them for answers.
 */
#include "host/doors/Doors.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "model/state/History.h"
#include "model/state/PlayerInfo.h"

namespace host {

// Declared here because Doors.h doesn't offer them. A new family needs its declaration here and
// its place in the array below.
Doors accountDoors();
Doors activityDoors();
Doors arenaDoors();
Doors battleDoors();
Doors challengeDoors();
Doors clanDoors();
Doors countryDoors();
Doors dialogDoors();
Doors hubDoors();
Doors modeDoors();
Doors itemDoors();
Doors paymentDoors();
Doors shopDoors();

// The order here is the order of the joined table, and so that of the buttons.
static constexpr Doors (*kDoorFamilies[])() = {
    accountDoors, activityDoors, arenaDoors, battleDoors, challengeDoors, clanDoors, countryDoors,
    dialogDoors,  hubDoors,      modeDoors,  itemDoors,   paymentDoors,   shopDoors,
};

const Doors& allDoors() {
    static const Doors all = [] {
        Doors joined;
        for (const auto family : kDoorFamilies)
            for (Door& door : family()) joined.push_back(std::move(door));
        return joined;
    }();
    return all;
}

const Door& doorNamed(std::string_view name) {
    const auto door = std::ranges::find_if(allDoors(), [&name](const Door& one) { return name == one.name; });
    if (door == allDoors().end()) throw std::runtime_error("there is no door \"" + std::string(name) + '"');
    return *door;
}

std::vector<Opening> wayThrough(const Door& door, int number) {
    std::vector<Opening> way;
    // Follows the chain to its start: "officer" with 4 gives "country" with 0, then "officer" with
    // 4. A chain that led back to itself would never end.
    if (door.behind) way = wayThrough(doorNamed(door.behind), doorNamed(door.behind).usualNumber());
    // The checks belong to the step and run when its turn comes, not when the way is built. The
    // door is held by reference, so it has to come from the lasting table.
    way.push_back([&door, number] {
        if (!history || !history->playerInfo) throw std::runtime_error("the game has only begun to start");
        if (!door.worksBeforeLogin && history->playerInfo->heroMap.empty())
            throw std::runtime_error(std::string(door.name) + " needs a player who is logged in");
        door.open(number);
    });
    return way;
}

}  // namespace host
