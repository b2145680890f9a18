// Where the tasks of each type are done.
#include <algorithm>

#include "app/SceneHandler.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/sevendays/SevenDaysMainLayer.h"
#include "ui/handbook/ExpFruitLayer.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/heroes/ArmorListLayer.h"
#include "ui/hub/CityBuildings.h"
#include "ui/items/crafting/MergeLayer.h"
#include "ui/kit/Toast.h"
#include "ui/shops/GoodsExchLayer.h"

namespace {

// Each of these opens a screen, or tells why it can't and answers false.

bool feedFirstFruit() {
    // Opens the screen for the first listed goods of which the player has some; the order of
    // ueid13Items decides, not the amount held.
    for (const auto& [goodsId, listed] : qmData->ueid13Items) {
        if (valueAt(history->consumables, goodsId) == 0) continue;
        SceneHandler::getInstance()->addFuncLayer(ExpFruitLayer::create(goodsId, nullptr));
        return true;
    }
    refuseWith(LL("happyleyltaix2"));
    return false;
}

template <Building building>
bool goToBuilding() {
    return enterBuilding(building);
}

// Gives openers that return nothing the signature that TaskJump::enter needs. They can't refuse,
// so the answer is true.
template <void (*open)()>
bool withoutGate() {
    open();
    return true;
}

void openTokenShops() {
    GoodsExchLayer::open(ExchangeEntry::Tokens);
}

void openOrdinaryCrafting() {
    MergeLayer::open(CraftKind::Ordinary, 1);
}

/// What becomes of the event's screen.
enum class Afterwards { Refreshed, Stays, Closed };

// One row serves all task types that lead to the same place. What afterwards says applies only
// when enter() answers true.
struct TaskJump {
    std::vector<int> types;
    bool (*enter)();
    Afterwards afterwards;
};

}  // namespace

// Finds the row of the task's type, enters its screen and then deals with the event's own. Type
// 13, for example, opens the armor list and has the event asked for again on return, while type 2
// closes the event once the campaign is entered. A type without a row does nothing.
void SevenDaysMainLayer::callback(int typeId) {
    using enum Afterwards;
    static const TaskJump kJumps[] = {
        {{1}, feedFirstFruit, Refreshed},
        {{2}, goToBuilding<Building::Campaign>, Closed},
        {{3, 13, 20}, withoutGate<ArmorListLayer::open>, Refreshed},
        {{4}, goToBuilding<Building::Scenarios>, Closed},
        {{5}, goToBuilding<Building::Daily>, Closed},
        {{6, 11, 14}, enterSmithy, Refreshed},
        {{7}, goToBuilding<Building::Arena>, Closed},
        {{8}, withoutGate<ActorInfoLayer::openLord>, Refreshed},
        {{9}, goToBuilding<Building::Tavern>, Refreshed},
        {{10}, withoutGate<openTokenShops>, Refreshed},
        {{12, 15}, goToBuilding<Building::Challenges>, Closed},
        {{16}, enterClan, Stays},
        {{17}, withoutGate<openOrdinaryCrafting>, Refreshed},
        {{18, 21}, goToBuilding<Building::Regions>, Closed},
        {{19}, goToBuilding<Building::Store>, Stays},
    };
    for (const TaskJump& jump : kJumps) {
        // enter() runs only for a matching row, thanks to the order of the tests. After a refusal
        // the loop goes on but finds nothing, since no type is in two rows; the event's screen
        // stays and no return is expected. Keep the types unique, or a refusal would try a second
        // screen.
        if (std::ranges::count(jump.types, typeId) == 0 || !jump.enter()) continue;
        if (jump.afterwards == Refreshed) SevenDaysDaily::getInstance()->expectReturn();
        // Leaving the parent may destroy this layer, so nothing after it may touch a member.
        if (jump.afterwards == Closed) removeFromParent();
        return;
    }
}
