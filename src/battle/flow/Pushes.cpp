/*
 * Works out whether a unit can be pushed, and on which cell it lands, and leaves the moving to the
 * caller. needAssault() and cellsPushedBack() test the resistance themselves and then call
 * ActorAssault() with noResist, so that the chance isn't rolled a second time. An empty result
 * means that there is no landing.
 */
#include "battle/flow/Pushes.h"

#include <algorithm>

#include "base/Dice.h"
#include "battle/flow/Terms.h"
#include "battle/rules/Aims.h"
#include "battle/rules/RollRecord.h"
#include "data/ChessData.h"
#include "model/unit/Traits.h"

static bool resistsPush(const HistoryActor& unit) {
    return unit.getSpecialInt(Traits::StandsFirm) != 0 ||
           Dice::chance(unit.getSpecialInt(Traits::Steadfast)) || unit.isHadSpecial(Traits::Unshakable);
}

std::optional<DPoint> ActorAssault(const HistoryActor& pusher, const HistoryActor& pushed, int cells,
                                   bool noResist) {
    if (!noResist && resistsPush(pushed)) return {};
    const DPoint away = stepToward(standingCell(pusher), standingCell(pushed));
    // With a step of (1, 0), a unit on (5, 4) that is pushed 2 cells lands on (7, 4). Just the
    // landing cell is tested, not the one passed over.
    const DPoint landing{pushed.cell_x + cells * away.x, pushed.cell_y + cells * away.y};
    const int job = pusher.getActorIdAttributeValue("ACTOR_JOBID");
    if (!isFreeCell(landing) || history->HasElem(landing.x, landing.y, job) ||
        isImpassableFor(pusher, landing))
        return {};
    return landing;
}

std::optional<DPoint> needAssault(const HistoryActor& attacker, const HistoryActor& target,
                                  AssaultRequest& request) {
    const Seid* const trait = qmData->dic_seid.row(attacker.assaultSeid);
    // The trait's params list jobs plus one, after a first entry that is skipped: job 4 is immune
    // if a 5 follows.
    const int job = target.getActorIdAttributeValue("ACTOR_JOBID") + 1;
    const bool isImmune =
        trait && !trait->params.empty() && std::ranges::count(std::span(trait->params).subspan(1), job) > 0;
    if (isImmune || resistsPush(target)) return {};
    request.kind = AssaultRequest::kCleared;
    const std::optional<DPoint> landing = ActorAssault(attacker, target, 1, true);
    if (landing) request = {AssaultRequest::kByTrait, attacker.actorId, target.actorId};
    return landing;
}

bool pushesBack(const HistoryActor& attacker, const HistoryActor& target) {
    return attacker.isHadSpecial(Traits::PushBack) && !target.isHadSpecial(Traits::Unshakable);
}

int cellsPushedBack(const HistoryActor& attacker, const HistoryActor& target) {
    if (!areAdjacent(attacker, target) || resistsPush(target) || !ActorAssault(attacker, target, 1, true))
        return 0;
    // One cell has been tested above, so a free second cell behind a blocked first one gives 0,
    // not 2.
    return ActorAssault(attacker, target, 2, true) ? 2 : 1;
}

std::optional<DPoint> fallBackCell(const HistoryActor& unit, const HistoryActor& from) {
    // Starts off the map, so a call that leaves the cell unset ends as an empty result.
    DPoint cell{-1, -1};
    unit.needAssault(&from, cell.x, cell.y);
    return isOnMap(cell) ? std::optional(cell) : std::nullopt;
}

std::optional<DPoint> cellBehind(const HistoryActor& crossed, const HistoryActor& jumper) {
    DPoint cell;
    return crossed.isCrossEnable(jumper.cell_x, jumper.cell_y, &jumper, cell.x, cell.y) ? std::optional(cell)
                                                                                        : std::nullopt;
}
