// Who belongs to the army and to the battle, and the levels that follow from it.
#include <functional>
#include <numeric>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"

namespace {

using Levels = std::vector<int>;

/// Of the highest `count` levels, or of all when there are fewer; 0 without any.
int average(Levels levels, int count) {
    count = std::min(count, static_cast<int>(levels.size()));
    if (count <= 0) return 0;
    // Levels 10, 30 and 20 with a count of 2 become 30, 20, 10 and give 25. The list is the
    // function's own copy, so the caller's order stays.
    std::ranges::sort(levels, std::greater<>());
    return static_cast<int>(std::accumulate(levels.begin(), levels.begin() + count, int64_t{0}) / count);
}

/// The average of the three highest levels, but a unit far ahead of the others counts by itself.
int leadingLevel(Levels levels) {
    constexpr int kLeaders = 3, kHandicap = 7;
    // average would give 0 here; with 1, a hero who joins an empty army still gets a usable level.
    if (levels.empty()) return 1;
    const int three = average(levels, kLeaders);
    if (levels.size() <= kLeaders) return three;
    std::ranges::partial_sort(levels, levels.begin() + kLeaders, std::greater<>());
    // Levels 50, 20, 15 and 10: 50 is more than 35, so the answer is the larger of 43 and the
    // average 28, which is 43. With 30 in place of 50 the average 21 counts. The sum is made in 64
    // bits so that it can't overflow.
    const bool farAhead = levels[0] > int64_t{levels[1]} + levels[2];
    return farAhead ? std::max(levels[0] - kHandicap, three) : three;
}

Levels levelsOf(const History::Units& units) {
    Levels levels;
    for (const HistoryActor* unit : units) levels.push_back(levelOf(*unit));
    return levels;
}

Levels armyLevels(const History& game) {
    Levels levels;
    for (const int heroIndex : game.army)
        if (const HistoryActor* hero = game.heroes.find(heroIndex)) levels.push_back(levelOf(*hero));
    return levels;
}

/// Adds a hero to a list, unless it is there. Answers whether it did.
int enlist(HistoryActor* hero, History::Units& units) {
    // Compares hero indexes, not pointers; a missing record also answers 0.
    if (!hero || std::ranges::find(units, hero->actorId, &HistoryActor::actorId) != units.end()) return 0;
    units.push_back(hero);
    return 1;
}

}  // namespace

bool History::inArmy(int heroIndex) const {
    return std::ranges::find(army, heroIndex) != army.end();
}

int History::AddBattleOwn(int heroIndex) {
    return inArmy(heroIndex) ? enlist(heroes.find(heroIndex), ownList) : 0;
}

int History::AddBrushEnemy(int heroIndex) {
    return enlist(heroes.find(heroIndex), enemyList);
}

void History::DealActorJoin(int heroIndex, int level, bool keepJob) {
    HistoryActor* const hero = heroes.find(heroIndex);
    // A hero who is already in the army keeps his level, job and items. He enters the army in the
    // last step, so the average below doesn't include his old level.
    if (!hero || inArmy(heroIndex)) return;
    hero->setActorIdAttribute("ACTOR_LEVEL", level > 0 ? level : GetArmyAveLevelDq());
    const bool lockedJob = hero->jobLock != 0 && hero->getActorIdAttributeValue("ACTOR_JOBID") >= 0;
    // The job of the table replaces the present one unless the caller keeps it or the hero has a
    // locked job that is set.
    if (!keepJob && !lockedJob) hero->setActorIdAttribute("ACTOR_JOBID", hero->heroRow()->jobId);
    hero->initialJobId = static_cast<int16_t>(hero->GetActorInitialJob());
    hero->side = Sides::Own;

    hero->wearPlainItems();
    hero->InitAbility();
    hero->takeJobPicture();
    ArmyComeReturnToLeave(heroIndex);
}

void History::ArmyCome(int heroIndex, int levelOffset, bool keepJob) {
    // DealActorJoin reads 0 or less as "take the army's level". Without the lower limit, an offset
    // of -20 in an army of level 15 would give 15 instead of 1.
    DealActorJoin(heroIndex, std::max(GetArmyAveLevelDq() + levelOffset, 1), keepJob);
}

void History::ArmyComeReturnToLeave(int heroIndex) {
    if (!heroes.find(heroIndex) || inArmy(heroIndex)) return;
    LoadBattleActorImage(heroIndex);
    army.push_back(heroIndex);
}

void History::ArmyLeave(int heroIndex, int unequip) {
    // Leaves before the records are touched when the hero wasn't in the army.
    if (std::erase(army, heroIndex) == 0 || !unequip) return;
    for (HistoryGoods& worn : heroes[heroIndex].equipSlots) {
        if (!worn.isGoods()) continue;
        // The slot is part of the hero's record and is emptied next, so the bag needs an object of
        // its own.
        bag.push_back(std::make_shared<HistoryGoods>());
        bag.back()->setGoods(worn);
        worn = {};
    }
}

// --- Levels

int History::GetArmyAveLevelDq() const {
    return leadingLevel(armyLevels(*this));
}

int History::getBaseLevel(int count) const {
    return average(levelsOf(ownList), count);
}

int History::getBaseLevelSpecial() const {
    return leadingLevel(levelsOf(ownList));
}

void History::CalcBaseLevel() {
    enum { kFixed = 4050, kFixedLevel = 4051, kCountedUnits = 5012 };  // script variables
    const int units = static_cast<int>(ownList.size()), counted = scriptVars[kCountedUnits];
    // The first case that fits decides. A fixed level of 30 gives 31; seven units give the average
    // of the four highest, whatever kCountedUnits says; four units with kCountedUnits at 2 give
    // that of the two highest.
    if (scriptVars[kFixed] == 1)
        baseLevel = scriptVars[kFixedLevel] + 1;
    else if (units >= 5)
        baseLevel = getBaseLevel(4);
    else if (counted >= 1 && counted < units)
        baseLevel = getBaseLevel(counted);
    else
        baseLevel = getBaseLevelSpecial();
}
