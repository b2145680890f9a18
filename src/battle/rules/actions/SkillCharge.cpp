// The charge: a run along a row or column that pushes the first opponent ahead and grazes those beside it.
#include "battle/rules/Aims.h"
#include "battle/rules/Facts.h"
#include "battle/rules/HpArithmetic.h"
#include "battle/rules/actions/Cast.h"

namespace {

// Step 0 is the start, and step length is the cell where the caster stops. The direction must lie
// along a row or column for the side cells to be right.
struct ChargeRun {
    DPoint start, direction;
    int length;

    DPoint after(int steps) const { return {start.x + steps * direction.x, start.y + steps * direction.y}; }
    std::array<DPoint, 2> beside(int step) const {
        // Swapping the parts of the direction gives the axis across it. Running along (1,0) from
        // (3,3), step 2 is (5,3) and its sides are (5,2) and (5,4). The absolute values keep the
        // order of the two cells the same for both ways along an axis.
        const DPoint cell = after(step), across{std::abs(direction.y), std::abs(direction.x)};
        return {{{cell.x - across.x, cell.y - across.y}, {cell.x + across.x, cell.y + across.y}}};
    }
};

HistoryActor* strangerOn(const Cast& cast, DPoint cell) {
    HistoryActor* unit = facts::unitAt(cell);
    return unit && !cast.caster.isSameCamp(unit) ? unit : nullptr;
}

/// The caster's entry when it meets nobody. What was meant to hurt an opponent doesn't fall on the caster.
ActionSingleGain runIntoNothing(const Cast& cast) {
    ActionSingleGain entry = cast.effectOn(cast.caster);
    // A gain or a zero change is left to the caster. For damage, the caster's HP, MP and drain
    // changes in the action are wiped too, and the entry is replaced by one that carries only
    // states.
    if (entry.hpChange >= 0) return entry;
    cast.action.actorHpChange = cast.action.actorMpChange = cast.action.actorHpDrain = 0;
    return {.actor = &cast.caster, .hitRate = 100, .onlyCarriesStates = true};
}

/// The entry of the opponent that it meets, or stops in front of; else the caster's own.
ActionSingleGain clashOf(const Cast& cast, const ChargeRun& run) {
    // The nearest opponent on the track is pushed to the cell just past the end of the run. From
    // (2,2) along (1,0) with length 3, the caster stops at (5,2) and the opponent lands on (6,2).
    for (int step = 1; step <= run.length; ++step)
        if (HistoryActor* pushed = strangerOn(cast, run.after(step))) {
            ActionSingleGain entry = cast.effectOn(*pushed);
            entry.stoppedUnitId = pushed->actorId;
            entry.pushToX = run.after(run.length + 1).x;
            entry.pushToY = run.after(run.length + 1).y;
            return entry;
        }
    // With the track clear, the unit aimed at is struck only when it stands exactly one cell
    // beyond the run.
    HistoryActor* aimedAt = strangerOn(cast, cast.aim);
    const bool reached = aimedAt && cast.caster.getDistance(aimedAt) == run.length + 1;
    return reached ? cast.effectOn(*aimedAt) : runIntoNothing(cast);
}

/// The further the caster has run, the harder.
void grazeInPassing(const Cast& cast, HistoryActor& unit) {
    ActionSingleGain entry = cast.effectOn(unit);
    // A distance of 1 gives 50 percent, a distance of 4 gives 80.
    entry.hpChange = shareOf(entry.hpChange, 40 + 10 * cast.caster.getDistance(&unit));
    entry.preview.hp = entry.hpChange;
    cast.add(std::move(entry), false);
}

}  // namespace

void coverCharge(const Cast& cast) {
    const ChargeRun run{
        cast.from, stepToward(cast.from, cast.aim),
        std::abs(cast.caster.getHitbackStep(cast.from.x, cast.from.y, cast.aim.x, cast.aim.y))};
    // Without a step to run, the action gets one blocked entry with no unit, so predictSkill adds
    // nothing further.
    if (run.length == 0) return cast.action.targets.push_back({.blocked = true});

    ActionSingleGain clash = clashOf(cast, run);
    clash.casterMoves = true;
    clash.casterToX = run.after(run.length).x;
    clash.casterToY = run.after(run.length).y;
    clash.casterFrom = cast.from;
    // Tells a real clash from the caster's own entry. It must be set before the entry is moved
    // into add.
    clash.strikesUnit = clash.actor != &cast.caster;
    // Added ahead of the grazes, so the clash comes first among the entries. It isn't passed as
    // the centre, so the main damage stays unset.
    cast.add(std::move(clash), false);

    for (int step = 1; step <= run.length; ++step)
        for (const DPoint& cell : run.beside(step))
            if (HistoryActor* unit = strangerOn(cast, cell)) grazeInPassing(cast, *unit);
}

std::vector<DPoint> ActionSingleGain::passedCells() const {
    std::vector<DPoint> cells;
    if (!casterMoves) return cells;
    // Rebuilds the run from the entry alone. The run keeps to one axis, so the sum of both
    // differences is its length: from (2,2) to (5,2) that is 3 steps and 6 side cells.
    const ChargeRun run{casterFrom, stepToward(casterFrom, {casterToX, casterToY}),
                        std::abs(casterToX - casterFrom.x) + std::abs(casterToY - casterFrom.y)};
    for (int step = 1; step <= run.length; ++step)
        for (const DPoint& cell : run.beside(step)) cells.push_back(cell);
    // The actor is dereferenced only when the charge struck a unit other than the caster, and then
    // its cell is added at the end.
    if (strikesUnit) cells.push_back(standingCell(*actor));
    return cells;
}
