// The units and cells that a skill touches: its area, then those that its kind adds.
#include "base/Dice.h"
#include "battle/rules/Aims.h"
#include "battle/rules/BattleAI.h"
#include "battle/rules/Facts.h"
#include "battle/rules/actions/Cast.h"
#include "battle/rules/actions/PredictedActions.h"
#include "battle/rules/actions/Totals.h"
#include "model/unit/Neighbours.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Vitals.h"

namespace {

void summonOn(const Cast& cast, DPoint cell, bool centre) {
    HistoryActor* inTheWay = facts::unitAt(cell);
    const RangeRow* range = rangeOf(cast.skill, cast.caster);
    // A skill whose range is the whole camp may summon even where a unit stands.
    const bool hasRoom = !inTheWay || (range && range->count == RangeCodes::WholeCamp);
    // canZhaohuan answers true when the summon is refused, hence no negation here, unlike the next
    // check. The blocked entry has no unit when the cell itself is free.
    if (!hasRoom || canZhaohuan(cast.skill.skillIndex, cell.x, cell.y) ||
        !BattleAI::GetTowerEnable(cast.skill.skillIndex, cell.x, cell.y, cast.from.x, cast.from.y))
        return cast.add({.actor = inTheWay, .blocked = true}, centre);
    cast.place(cast.caster, cell, centre);
}

// The destination is written even when the move is blocked. The entry goes straight into the list,
// past the totals that Cast::add would update.
void moveCasterTo(const Cast& cast, DPoint cell) {
    ActionSingleGain entry = cast.effectOn(cast.caster);
    if (facts::unitAt(cell) || cast.caster.MapisMoveable(cell.x, cell.y) == 0) entry.blocked = true;
    entry.moveToX = cell.x;
    entry.moveToY = cell.y;
    cast.action.targets.push_back(std::move(entry));
}

void coverListedCell(const Cast& cast, DPoint cell, bool centre) {
    switch (cast.skill.object) {
        case SkillTargets::SummonCell:
            return summonOn(cast, cell, centre);
        case SkillTargets::Destination:
            return moveCasterTo(cast, cell);
        case SkillTargets::Anybody:
            if (HistoryActor* unit = facts::unitAt(cell)) cast.hit(*unit, centre);
            return;
        default:
            return cast.cover(cell, centre);
    }
}

/// Answers how many cells the area counts as.
int coverArea(const Cast& cast) {
    const int row = cast.skill.getSkillEffectId(&cast.caster);
    const RangeRow* area = qmData->dic_mp_se.row(row);
    const int cells = area ? area->count : 0;
    // A count below 1 is a code for a shape that depends on direction, which coverShape handles.
    // The bouncing area gets no entries here, only its code is passed on.
    if (cells < 1) return row == kBouncingArea ? cells : coverShape(cast, cells);
    // The first offset is the centre, recognised by its address. If that cell lies off the map, no
    // entry counts as the centre and the main damage isn't set.
    for (const RangeRow::Offset& offset : area->offsets)
        if (const DPoint cell{cast.aim.x + offset.x, cast.aim.y + offset.y}; isOnMap(cell))
            coverListedCell(cast, cell, &offset == area->offsets.data());
    return cells;
}

/// Roots one more opponent in range, drawn from those that the area missed.
void addRandomTarget(const Cast& cast) {
    // Runs twice, once to count and once to pick. Both passes must see the same units in the same
    // order, so the targets may not change in between.
    const auto eachMissed = [&cast](auto visit) {
        eachInRangeOf(cast.caster, false, cast.skill.getSkillAtkId(&cast.caster), [&](HistoryActor* unit) {
            if (currentHp(*unit) > 0 &&
                std::ranges::count(cast.action.targets, unit, &ActionSingleGain::actor) == 0)
                visit(unit);
        });
    };
    int missed = 0;
    eachMissed([&missed](HistoryActor*) { ++missed; });
    HistoryActor* drawn = nullptr;
    // Counts down to the drawn unit. With 3 missed and a draw of 1, the first is passed over and
    // the second taken; after that the counter is negative and matches nobody else.
    int toPass = Dice::below(missed);
    eachMissed([&](HistoryActor* unit) {
        if (toPass-- == 0) drawn = unit;
    });
    if (!drawn) return;

    ActionSingleGain entry = cast.effectOn(*drawn);
    // The state is set on top of what the skill does anyway. Like in Cast::hit, resistance is
    // applied before the kill is counted.
    entry.marks.set(States::Rooted, -1);
    cast.resistSplash(entry);
    countKill(cast.action, entry);
    cast.add(std::move(entry), false);
}

void splashAroundLastTarget(const Cast& cast) {
    constexpr int kCellsAround = 1;  // row of the range table
    // back() needs at least one entry, which predictSkill ensures by checking firstUnit
    // beforehand. The unit's pointer is kept rather than the entry, because add may move the
    // entries while the list grows.
    const HistoryActor* last = cast.action.targets.back().actor;
    if (!last) return;
    eachThatReaches(*last, true, kCellsAround, kBodyguardRow, [&cast](HistoryActor* neighbour) {
        if (currentHp(*neighbour) < 1) return;
        ActionSingleGain entry = cast.effectOn(*neighbour);
        // Halved after the full effect is worked out, so neighbours take half of what the skill
        // would do to them and not half of the main target's damage.
        entry.hpChange /= 2;
        cast.add(std::move(entry), false);
    });
}

/// A martial skill has nothing to strike at when its only target is concealed in both ways.
bool findsNobody(const ActionGain& action) {
    const HistoryActor* only = action.targets.size() == 1 ? action.firstUnit() : nullptr;
    return action.targets.empty() || (only && only->get775SeidEffect() && only->getShadowBrakeInvisible());
}

}  // namespace

void predictSkill(ActionGain& action, HistoryActor& caster, SkillAttr& skill, DPoint from, DPoint aim) {
    // Has to come first, since everything after it appends to the action. The skill is set next,
    // so that it is in place when effectOn hands the action on.
    startAction(action, from, aim);
    action.skill = &skill;
    const Cast cast{action, caster, skill, from, aim};
    // Stores the size of the area in the skill itself, so a prediction changes the skill that was
    // passed in.
    skill.setEffectNum(coverArea(cast));
    // The extras below rely on a unit having been touched: one leaves out the units already hit,
    // the other spreads from the last of them.
    if (!action.firstUnit()) return;
    if (skill.seid == SkillKinds::ExtraTarget) addRandomTarget(cast);
    if (skill.seid == SkillKinds::Splash) splashAroundLastTarget(cast);
}

void predictSkillOn(ActionGain& action, HistoryActor& caster, SkillAttr& skill, DPoint from,
                    HistoryActor& target) {
    predictSkill(action, caster, skill, from, standingCell(target));
    action.canCounter = target.isSkillBackEnable(from.x, from.y, &skill);
}

bool predictCampSkill(ActionGain& action, HistoryActor& caster, SkillAttr& skill, DPoint from) {
    if (skill.type == SkillTypes::Martial) {
        // Without a cell to aim at, a martial skill is aimed at the caster's own cell.
        predictSkill(action, caster, skill, from, from);
        return !findsNobody(action);
    }
    startAction(action, from, {});
    action.skill = &skill;
    const Cast cast{action, caster, skill, from, {}};
    // A skill that isn't for opponents gets a single entry, the caster's, which stands for the
    // cast. It bypasses the totals.
    if (skill.object != SkillTargets::Opponents) {
        action.targets.push_back(cast.effectOn(caster));
        return true;
    }
    for (const auto& units : campOf(caster, false))
        for (HistoryActor* unit : units) {
            if (unit->hidden == 1) continue;
            ActionSingleGain entry = cast.effectOn(*unit);
            countKill(action, entry);
            // No unit is the centre of a whole camp, so none of these entries sets the main
            // damage.
            cast.add(std::move(entry), false);
        }
    return true;
}
