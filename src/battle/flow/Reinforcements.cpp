/*
 * Brings enemies into a running battle from two tables. For soldiers, a row must belong to this
 * war and its watched unit must be alive; fires() decides on the moment, brushRequirement() on the
 * number and the heroes, and addRandBrush() revives a fallen enemy or enlists a new one. New ones
 * are noted in history->eliteUnitsByType, which countToBring() reads in later rounds. The elite
 * general skips these steps and goes straight to bringIn().
 */
#include "battle/flow/Reinforcements.h"

#include <algorithm>

#include "base/Dice.h"
#include "battle/flow/LateUnits.h"
#include "battle/flow/Terms.h"
#include "battle/rules/Aims.h"
#include "data/ChessData.h"
#include "model/state/BattleSides.h"
#include "model/state/BorrowedHeroes.h"
#include "model/unit/Recovery.h"
#include "model/unit/Vitals.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/WarLevels.h"
#include "ui/citywar/EliteArmyData.h"

namespace {

/// `additions`: the kind of bonus, then one value for each ability.
void bringIn(HistoryActor& unit, DPoint cell, int facing, int level, const IntMap& additions) {
    borrowHero(unit);
    if (!moveToSide(unit, Sides::Enemy)) return;
    standReady(unit, cell.x, cell.y, facing, 0);
    unit.setActorIdAttribute("ACTOR_LEVEL", level);
    unit.wearPlainItems();
    history->LoadBattleActorImage(unit.actorId);
    unit.UpdateSkills(0);
    // Needs the cell from standReady(), and comes before showLateUnit() so that the figure appears
    // on the final cell.
    leaveTakenCell(unit);
    history->SetNetExternalEquip(unit.actorId, 0, EquipWays::ByJob);

    IntMap bonuses;
    // Position 0 is the kind of bonus, so abilities are shifted down by one: {0: 1, 1: 20, 3: 5}
    // becomes kind 1 with {0: 20, 2: 5}.
    for (const auto& [position, value] : additions)
        if (position > 0) bonuses[position - 1] = value;
    unit.addBaseAbility(bonuses, valueAt(additions, 0));
    showLateUnit(unit);
}

void bringBack(HistoryActor& unit, const HistoryActor& watched) {
    // This is the watched unit's own cell, so leaveTakenCell() has to follow.
    putOnCell(unit, standingCell(watched));
    leaveTakenCell(unit);
    recoverInBattle(unit);
    unit.direction = watched.direction;
}

/// The k-th cell of the row's shape; the watched unit's own where there is none to stand on.
DPoint placeOf(const NetEliteSoldiers& row, int k, const HistoryActor& unit, const HistoryActor& watched) {
    const RangeRow* const shape = row.range > 0 ? qmData->dic_atk_se.row(row.range - 1) : nullptr;
    if (!shape || k >= shape->count || k >= std::ssize(shape->offsets)) return standingCell(watched);
    const auto [dx, dy] = shape->offsets[static_cast<size_t>(k)];
    // A cell beyond the edge is pulled back onto it: on a map 20 wide, x 19 with an offset of 2
    // gives 19.
    const DPoint cell{std::clamp(watched.cell_x + dx, 0, history->mapWidth - 1),
                      std::clamp(watched.cell_y + dy, 0, history->mapHeight - 1)};
    return isImpassableFor(unit, cell) ? standingCell(watched) : cell;
}

/// A hero who isn't in the battle, or a fallen enemy; else null.
HistoryActor* whoCanCome(int heroId) {
    HistoryActor* const unit = heroId > 0 ? history->heroes.find(heroId - 1) : nullptr;
    return unit && (!history->FindBattleActor(unit->actorId) ||
                    (unit->side == Sides::Enemy && !isAlive(unit)))
               ? unit
               : nullptr;
}

HistoryActor* drawFromRange(int lowestId, int highestId) {
    History::Units left;
    // Hero ids in the tables start at 1, one above the index in history->heroes. The list is built
    // anew for each draw, so whoever has come in the meantime is judged again.
    for (int heroId = std::max(lowestId, 1); heroId <= std::min(highestId, history->heroes.size()); ++heroId)
        if (HistoryActor* const unit = whoCanCome(heroId)) left.push_back(unit);
    return left.empty() ? nullptr : left[static_cast<size_t>(Dice::below(static_cast<int>(left.size())))];
}

void addRandBrush(const NetEliteSoldiers& row, int k, HistoryActor& unit, const HistoryActor& watched) {
    // whoCanCome() lets a unit of this battle through only as a fallen enemy, so it is revived
    // here and not noted a second time.
    if (history->FindBattleActor(unit.actorId)) return bringBack(unit, watched);
    auto& brought = history->eliteUnitsByType[row.hid];
    brought.emplace(static_cast<int>(brought.size()), &unit);
    bringIn(unit, placeOf(row, k, unit, watched), watched.direction, levelOf(watched), row.abilityAdd);
}

int countToBring(const NetEliteSoldiers& row) {
    enum { kAlways = 1, kRefill, kWhenAllFell };
    const auto living = static_cast<int>(std::ranges::count_if(
        valueAt(history->eliteUnitsByType, row.hid),
        [](const auto& entry) { return isAlive(history->FindBattleActor(entry.second->actorId)); }));
    // With a number of 5 and 3 living, 2 come. More living than the number gives a negative count,
    // and the loop in brushRequirement() then doesn't run.
    if (row.renovateType == kRefill) return row.number - living;
    return row.renovateType == kAlways || (row.renovateType == kWhenAllFell && living == 0) ? row.number : 0;
}

void brushRequirement(const NetEliteSoldiers& row, const HistoryActor& watched) {
    enum { kFromRange = 1, kFromList };
    const int count = row.heroType == kFromRange  ? countToBring(row)
                      : row.heroType == kFromList ? row.number
                                                  : 0;
    for (int k = 0; k < std::min(count, history->heroes.size()); ++k) {
        HistoryActor* const unit = row.heroType == kFromList
                                       ? whoCanCome(valueAt(row.heroIds, k))
                                       : drawFromRange(valueAt(row.heroIds, 0), valueAt(row.heroIds, 1));
        if (unit) addRandBrush(row, k, *unit, watched);
    }
}

bool fires(const NetEliteSoldiers& row, const HistoryActor& watched) {
    constexpr int kEither = 2;
    // Health before the damage: 60 left and 40 taken make 100, so the unit has lost 40 percent and
    // a row with hp 40 fires.
    const double before = static_cast<double>(currentHp(watched)) + watched.damageTaken;
    const bool isHurt = (before == 0 ? 0 : watched.damageTaken * 100.0 / before) >= row.hp;
    // Also keeps the modulo below from dividing by 0. A round of 3 fires in rounds 3, 6 and 9.
    if (row.round == 0) return isHurt;
    const bool onInterval = history->GetCurRound() > 0 && history->GetCurRound() % row.round == 0;
    // An hp of 0 makes isHurt true for an unhurt unit as well, so with kEither the row would fire
    // whatever the round.
    if (row.hp == 0) return onInterval;
    return row.choose == kEither ? isHurt || onInterval : isHurt && onInterval;
}

/// Which of the elite war's maps the server has chosen.
int mapVariant() {
    int variant = 0;
    if (const NetEliteWar* const war = qmData->net_elite_war.row(history->battleWarId))
        for (const auto& [position, scenes] : war->scenes)
            if (ChessData::getStringMap(scenes, '&') == currentWar().scenes) variant = position;
    // Stays 0 when no list of scenes matches; with several matches the last one counts.
    return variant;
}

}  // namespace

void brushSoldiers() {
    for (const NetEliteSoldiers& row : qmData->net_elite_soldiers) {
        const HistoryActor* const watched = row.warId == history->battleWarId && row.hid > 0
                                                ? history->FindBattleActor(row.hid - 1)
                                                : nullptr;
        if (isAlive(watched) && fires(row, *watched)) brushRequirement(row, *watched);
    }
    // Cleared after the last row, because several rows may watch the same unit. The damage thus
    // counts from one call to the next.
    for (HistoryActor* const unit : unitsOfSide(kAllSides)) unit->damageTaken = 0;
}

void brushElite() {
    constexpr int kFacingDown = 2;
    const EliteArmyData& army = *EliteArmyData::getInstance();
    if (history->BattleMode != BattleModes::EliteArmy || !army.HasRefresh) return;
    for (const NetEliteHero& row : qmData->net_elite_hero) {
        // Here the round is a single one, not an interval, and a general who is still fighting
        // gives null.
        HistoryActor* const general =
            row.hid == army.Hid && row.round == history->GetCurRound() ? whoCanCome(row.hid) : nullptr;
        if (!general) continue;
        const IntMap& cell = valueAt(row.positions, mapVariant());
        bringIn(*general, {valueAt(cell, 0), valueAt(cell, 1)}, kFacingDown, WarLevels::kHighest,
                row.abilityAdd);
    }
}
