/*
 * Condenses a finished battle into one plain record: who fought, how many enemies still stand,
 * which win conditions were reached, and the stars and score that follow. The constructor does all
 * the work in a fixed order, because the stars and the scores read tallies gathered before them.
 * Its input is the global history, the current war and the win condition tool, so it must run
 * while these still describe the battle. Counting the generals also clears damage counters on the
 * units, so that damage can be collected only once.
 */
#include "ui/battle/result/BattleReport.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/HeroTypes.h"
#include "model/unit/Vitals.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/WinConditionTool.h"
#include "ui/citywar/EliteArmyData.h"

namespace {

constexpr int kMostStars = 3;

/// So many of `whole` equal parts of some points; nothing of a whole without parts.
float partsOf(int points, int parts, int whole) {
    // With 200 points and 3 of 8 enemies alive, one part is 25 and the result is 75.
    return whole == 0 ? 0
                      : static_cast<float>(parts) * static_cast<float>(static_cast<double>(points) / whole);
}

float pointsForSpeed(int points) {
    // The share of rounds left over: a war of 20 rounds that ends in round 5 earns 15 × 20 = 300
    // of 400 points.
    return partsOf(points, currentWar().round - history->GetCurRound(), currentWar().round);
}

/// Every own hero who outranks the enemies costs some.
int pointsForLevels() {
    int64_t sum = 0;
    for (const HistoryActor* enemy : history->enemyList) sum += levelOf(*enemy);
    // The extra one in the divisor lowers the mean and also keeps an empty enemy list from
    // dividing by zero. Three enemies of level 30 give 90 / 4 = 22, so an own hero of level 23
    // already counts as above them.
    const int64_t mean = sum / (std::ssize(history->enemyList) + 1);
    const auto above =
        std::ranges::count_if(history->ownList, [&](auto* unit) { return levelOf(*unit) > mean; });
    return std::max(100 - 10 * static_cast<int>(above), 0);
}

}  // namespace

BattleReport::BattleReport(bool isLost)
    : rules(ModeRules::current()),
      lost(isLost),
      warId(history->battleWarId),
      stagedWarId(currentWar().stage != 0 ? stageWarId(warId, history->battleSubStage) : warId) {
    for (const HistoryActor* unit : history->ownList) {
        heroes.push_back(unit->actorId + 1);
        if (unit->getHeroType() != HeroTypes::Single) heroes.push_back(unit->partnerIndex + 1);
    }
    for (const HistoryActor* enemy : history->enemyList) {
        ++enemies;
        if (currentHp(*enemy) > 0) ++enemiesAlive;
    }

    const bool earnsStars = rules.star == ModeRules::SentStar::Earned && !lost;
    // Elsewhere the map stays empty and reachedConditions stays 0.
    if (earnsStars || result() == ModeRules::Result::Season) {
        conditions = WinConditionTool::getInstance()->ReachConditionResult(true);
        for (const auto& [row, reached] : conditions) reachedConditions += reached > 0 ? 1 : 0;
    }
    if (earnsStars) judgeStars();
    if (rules.scoreLine == ModeRules::ScoreLine::EliteDamage) countGenerals();
    const float points = rules.progress == ModeRules::Progress::Campaign     ? campaignScore()
                         : rules.progress == ModeRules::Progress::Expedition ? expeditionScore()
                                                                             : 0;
    score = points < 0 ? 1 : truncated(points);
}

bool BattleReport::isPoorWin() const {
    return !lost && rules.star == ModeRules::SentStar::Earned && stars < rules.fewestStars;
}

void BattleReport::judgeStars() {
    // Drops a star for as long as the count misses the limit for that many. With limits 1, 2 and 3
    // and two conditions reached, it stops at 2; it can fall to 0.
    stars = kMostStars;
    while (stars > 0 && reachedConditions < valueAt(currentWar().starLimit, stars - 1)) --stars;
}

float BattleReport::campaignScore() const {
    const auto allConditions = static_cast<int>(history->winConditions.size());
    // At most 300 points: two of three conditions give 2 × 1000 × 0.3 / 3 = 200.
    const double forConditions = allConditions == 0 ? 0 : reachedConditions * 1000 * 0.3 / allConditions;
    const double forKills = 200.0 - partsOf(200, enemiesAlive, enemies);
    return static_cast<float>(forKills + (pointsForLevels() + (pointsForSpeed(400) + forConditions)));
}

float BattleReport::expeditionScore() const {
    const auto oneBlowKills = static_cast<int>(WinConditionTool::getInstance()->GetSeckillEnemy().size());
    const double forKills = 150.0 - partsOf(150, enemiesAlive, enemies);
    return static_cast<float>(partsOf(150, oneBlowKills, enemies) + (pointsForSpeed(500) + forKills));
}

void BattleReport::countGenerals() {
    const EliteArmyData& army = *EliteArmyData::getInstance();
    bool anyAlive = false;
    for (const HistoryActor* unit : history->enemyList) {
        const int heroId = unit->actorId + 1;
        if (!history->bossUnits.contains(heroId)) continue;
        // Added before army.Hid is skipped, so his damage is in generalsHurt although his health
        // is not in generalsTotalHp.
        generalsHurt = wrappingAdd(generalsHurt, unit->enemyDamageTaken);
        if (heroId == army.Hid) continue;
        generals.push_back({heroId, std::max(currentHp(*unit), 0)});
        generalsTotalHp = wrappingAdd(generalsTotalHp, totalHp(*unit));
        anyAlive = anyAlive || currentHp(*unit) > 0;
    }
    if (const HistoryActor* late = army.HasRefresh && army.Hid > 0 ? heroWithId(army.Hid) : nullptr)
        generals.push_back({army.Hid, currentHp(*late)});
    // An entry with hero id 0 tells that no general counted in the loop is alive, which includes
    // there being none.
    if (!anyAlive) generals.push_back({0, 0});

    // Must come last: it sets to zero the same counters that generalsHurt was summed from. It goes
    // through bossUnits rather than the enemy list, and heroes without a unit are passed over.
    for (const auto& [heroId, kind] : history->bossUnits)
        if (HistoryActor* const unit = heroWithId(heroId))
            eliteDamage = wrappingAdd(eliteDamage, std::exchange(unit->enemyDamageTaken, 0));
}
