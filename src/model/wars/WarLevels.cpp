/*
 * Works out unit levels for the current war. The constructor takes a snapshot of the stage level
 * and of the level followed from the player's heroes, and adjusted applies it to each friend or
 * enemy. capOwn works without that snapshot and changes the hero itself.
 */
#include "model/wars/WarLevels.h"

#include <algorithm>
#include <numeric>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"

namespace {

enum LevelRule { kFollowsHighest = 1, kCapsLevel, kCapsLevelAndQuality, kFollowsTopThree };

/// The highest first.
std::vector<int> ownLevels() {
    std::vector<int> levels;
    for (const HistoryActor* unit : history->ownList) levels.push_back(levelOf(*unit));
    std::ranges::sort(levels, std::greater{});
    return levels;
}

/// Two weak heroes don't make the war easy for one strong one.
int topThreeLevel(std::vector<int> levels) {
    // Needs a sorted list that isn't empty. Levels 60, 20 and 10 have a mean of 30, but the floor
    // of 60 - 20 raises the answer to 40.
    constexpr int kMostBelowHighest = 20;
    levels.resize(std::min<size_t>(levels.size(), 3));
    const int64_t mean = std::accumulate(levels.begin(), levels.end(), int64_t{0}) / std::ssize(levels);
    return std::max(static_cast<int>(mean), levels.front() - kMostBelowHighest);
}

}  // namespace

WarLevels::WarLevels() {
    const NetWarInfo& war = currentWar();
    const std::vector<int> levels = ownLevels();
    if (war.stage != 0) stageLevel_ = levelOfStage(war.stage, history->battleSubStage);
    if (war.gkLevel == kFollowsHighest) followedLevel_ = levels.empty() ? 0 : levels.front();
    if (war.gkLevel == kFollowsTopThree)
        followedLevel_ = levels.empty() || war.stage != 0 ? 0 : topThreeLevel(levels);
}

int WarLevels::levelOfStage(int stages, int subStage) {
    // With 3 stages a share is 33, so sub-stage 1 gives 33 - 16 = 17 and sub-stage 2 gives 66 - 16
    // = 50.
    const int share = kHighest / stages;
    const int rest = subStage == stages ? kHighest - share * stages : 0;
    return subStage * share - (share + rest) / 2;
}

int WarLevels::adjusted(int level, int offset) const {
    // A stage level goes before a followed one. When neither applies, the row's level is returned
    // without the offset.
    if (stageLevel_ > 0) return std::max(stageLevel_ + offset, 1);
    return stageLevel_ == 0 && followedLevel_ >= 0 ? std::max(followedLevel_ + offset, 1) : level;
}

int WarLevels::capOwn(HistoryActor& hero) {
    constexpr int kLevelsAQuality = 20;
    const NetWarInfo& war = currentWar();
    if ((war.gkLevel != kCapsLevel && war.gkLevel != kCapsLevelAndQuality) || war.enemyLevel < 1) return 0;

    // Rounds up: level 40 allows quality 2, level 41 already 3.
    const int quality = (war.enemyLevel + kLevelsAQuality - 1) / kLevelsAQuality;
    // Happens even if the level needs no cap. A repeated call finds the quality within the limit
    // and leaves savedQuality alone.
    if (war.gkLevel == kCapsLevelAndQuality && hero.quality > quality)
        hero.savedQuality = std::exchange(hero.quality, static_cast<uint16_t>(quality));
    const int level = levelOf(hero);
    if (level <= war.enemyLevel) return 0;
    hero.setActorIdAttribute("ACTOR_OLDLEVEL", level);
    hero.setActorIdAttribute("ACTOR_LEVEL", war.enemyLevel);
    return war.enemyLevel;
}
