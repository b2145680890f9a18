/*
 * Turns a stored formation into a list of units with cells, turn order, traits and bonuses, for
 * the ordinary arena and the city arena alike. currentArena first brings the two stores into one
 * shape, and arrange then joins the chosen heroes with the formation's points. Player and opponent
 * differ only in how a hero id leads to its record. The line-up places nothing itself; its user
 * puts the units on the map and calls strengthen.
 */
#include "script/dispatch/ArenaLineUp.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/WarLevels.h"
#include "net/screens/PVPData.h"
#include "ui/cityarena/CityPVPData.h"

namespace {

/// What the two arenas keep in different stores.
struct Arena {
    // The reference and the pointers borrow from the arena's store and the data tables, so an
    // Arena is meant to be used at once and not kept.
    const std::map<int, PVPArrayInfo>& lineups;
    PVPActorData* opponent;
    int midIndex;
    const IntMap *favoured = nullptr, *bonus = nullptr;
};

std::optional<Arena> currentArena() {
    if (history->BattleMode == BattleModes::Arena) {
        PVPData& data = *PVPData::getInstance();
        const PVPAbilityAdd* const row = qmData->net_attribute_addition.row(data.MapID);
        // The opponent can be null here, which ofOpponent checks. Without an addition row no hero
        // is favoured.
        return Arena{data.lineups, valueAt(data.opponents, data.SelectRank).get(), data.MidIndex,
                     row ? &row->hid : nullptr, row ? &row->attribute : nullptr};
    }
    if (!isCityArenaWar()) return {};
    CityPVPData& data = *CityPVPData::getInstance();
    const NetCityPVPWar* const row = qmData->cityPVPWarMap.row(data.WarId);
    return Arena{data.lineups, &data.player, data.MidIndex, row ? &row->plusHeroes : nullptr,
                 row ? &row->attribute : nullptr};
}

/// `slotOf` answers the hero record of a hero id.
template <class SlotOf>
ArenaLineUp arrange(const Arena& arena, const PVPArrayInfo& chosen, SlotOf slotOf) {
    ArenaLineUp lineUp{.midIndex = arena.midIndex};
    const PVPArray* const formation = qmData->net_group.row(chosen.ArrayID);
    // An unknown formation gives an empty line-up that still carries the middle column.
    if (!formation) return lineUp;
    for (const auto& [key, item] : chosen.items) {
        HistoryActor* const unit = item.ActorID > 0 ? history->heroes.find(slotOf(item.ActorID)) : nullptr;
        // A point that the formation lacks becomes −1, and the place is left out below if that
        // finds no row.
        const PVPPoint* const point = qmData->net_group_xy.row(valueAt(formation->combine, item.PointID, -1));
        if (!unit || !point) continue;
        const bool favoured = arena.favoured && arena.favoured->contains(item.ActorID);
        lineUp.places.push_back({unit, point->x, point->y, item.OrderID, favoured ? arena.bonus : nullptr,
                                 valueAt(formation->seidGroups, item.PointID)});
    }
    // Stable, so places with equal order stay in the sequence in which the items were visited.
    std::ranges::stable_sort(lineUp.places, {}, &ArenaLineUp::Place::order);
    return lineUp;
}

}  // namespace

void ArenaLineUp::Place::strengthen(bool withBonus) const {
    // Replaces the battle traits instead of adding to them, and does so before the effects are
    // refreshed.
    unit->battleSeids = traits;
    unit->UpdataGoodEffect();
    if (bonus && withBonus) unit->addBaseAbility(*bonus, 1);
}

std::optional<ArenaLineUp> ArenaLineUp::ofPlayer() {
    const std::optional<Arena> arena = currentArena();
    if (!arena) return {};
    // The player's hero ids count from 1 and the records from 0, so hero 7 is record 6.
    return arrange(*arena, valueAt(arena->lineups, PVPData::kAttack), [](int heroId) { return heroId - 1; });
}

std::optional<ArenaLineUp> ArenaLineUp::ofOpponent() {
    const std::optional<Arena> arena = currentArena();
    if (!arena) return {};
    // An empty line-up differs from none: the enemy dispatch still sees an arena battle and
    // doesn't fall back to the file's entries.
    if (!arena->opponent) return ArenaLineUp{};
    PVPActorData& opponent = *arena->opponent;
    // Has to run before arrange, which looks the heroes up through slotMap and in history.
    opponent.initHeroList();
    return arrange(*arena, opponent.defLineup,
                   [&](int heroId) { return valueAt(opponent.slotMap, heroId, -1); });
}
