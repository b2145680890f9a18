/*
 * Answers what the rules ask about units and cells, from the running search's cache if there is
 * one and from the live battle otherwise. Lookups by cell read the surveyed grid, while values go
 * through recall, which works them out on the first question. A key must name everything the
 * answer depends on, apart from the unit and the place of the acting one.
 */
#include "battle/rules/Facts.h"

#include "battle/rules/Aims.h"
#include "battle/rules/FactCache.h"
#include "battle/rules/effects/Predictions.h"

namespace facts {

namespace {

using Question = FactCache::Question;

template <class WorkOut>
int recall(const HistoryActor& unit, const FactCache::Key& key, WorkOut workOut) {
    // Outside a search nothing is stored, so changes to units show at once.
    FactCache* cache = FactCache::active();
    return cache ? cache->recall(unit, key, workOut) : workOut();
}

}  // namespace

HistoryActor* unitAt(DPoint cell) {
    const FactCache* cache = FactCache::active();
    if (!cache) return history->FindActorPosition(cell.x, cell.y);
    const auto [player, enemy] = cache->occupants(cell);
    // If both camps have a unit on the cell, the player's comes first.
    return player ? player : enemy;
}

HistoryActor* opponentAt(const HistoryActor& unit, DPoint cell) {
    const FactCache* cache = FactCache::active();
    // The comparison serves as index: for a unit that isn't an enemy it is 1, the enemies' place
    // in the pair.
    return cache ? cache->occupants(cell)[unit.side != Sides::Enemy]
                 : history->FindOppoActorPosition(&unit, cell.x, cell.y);
}

HistoryActor* allyAt(const HistoryActor& unit, DPoint cell) {
    const FactCache* cache = FactCache::active();
    return cache ? cache->occupants(cell)[unit.side == Sides::Enemy]
                 : history->FindOwnActorPosition(&unit, cell.x, cell.y);
}

int ability(HistoryActor& unit, int ability) {
    return recall(unit, {Question::Ability, ability},
                  [&] { return unit.getRealAbility(ability, true, -1, -1, true); });
}

int weakestAbility(HistoryActor& unit) {
    return recall(unit, {Question::WeakestAbility}, [&] { return unit.getMinAbilityId(); });
}

int strongestAbility(HistoryActor& unit) {
    return recall(unit, {Question::StrongestAbility}, [&] { return unit.getMaxAbilityId(); });
}

int terrainGain(const HistoryActor& unit) {
    const int terrain = history->terrainAt(unit.cell_x, unit.cell_y);
    // The terrain belongs to the key because a unit that is tried out on another cell may stand on
    // different ground.
    return recall(unit, {Question::TerrainGain, terrain}, [&] { return unit.getLandAbilityGain(terrain); });
}

int elementPercent(const HistoryActor& unit, int element) {
    return recall(unit, {Question::ElementPercent, element}, [&] {
        // A unit without a job class is asked about as class 0.
        const JobClass* jobClass = unit.jobClassRow();
        return GetJobPKHartnum(element, jobClass ? jobClass->classId : 0, true);
    });
}

int auraSum(const HistoryActor& unit, int type, bool ownCamp) {
    // Type and camp share one number: type 7 gives 15 for its own camp and 14 for the other, so no
    // two questions collide.
    return recall(unit, {Question::AuraSum, 2 * type + ownCamp},
                  [&] { return unit.GetRangeBuffEffect(type, ownCamp, true); });
}

HistoryActor* auraOwner(const HistoryActor& unit, int type) {
    // The cache holds plain ints, so the id is remembered and turned into a unit on each call.
    const int id =
        recall(unit, {Question::AuraOwner, type}, [&] { return unit.getRangeBuffActorId(type, true); });
    const FactCache* cache = FactCache::active();
    return cache ? cache->unit(id) : history->FindBattleActor(id);
}

}  // namespace facts
