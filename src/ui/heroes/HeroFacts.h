// Who is listed in which order, and what recruiting and levels cost.
#pragma once
#include <algorithm>
#include <cstdint>
#include <functional>
#include <utility>
#include <vector>

class HistoryActor;
struct NetHeroQuality;

constexpr int kHighestHeroLevel = 100, kLevelsPerQuality = 20, kGoldenQuality = 5;

/// What leads from a level to the next; 0 without a row.
int experienceNeeded(int level);
/// From 0 to 1, and 0 of nothing.
float barShare(int value, int most);

/// The row of the quality that a hero is recruited with; null without one.
const NetHeroQuality* recruitingRow(int heroId);

/// By which heroes are listed, the greatest first: quality and level.
std::pair<int, int> heroRank(int heroId);
/// The first, mostly the lord, keeps its place; the others follow by rank.
template <class Entry, class HeroId = std::identity>
void sortAfterFirst(std::vector<Entry>& heroes, HeroId idOf = {}) {
    if (!heroes.empty())
        std::ranges::stable_sort(heroes.begin() + 1, heroes.end(), std::greater{},
                                 [idOf](const Entry& entry) { return heroRank(std::invoke(idOf, entry)); });
}

/// Hero ids of the army, in that order.
std::vector<int> GetOwnActorList();

/// One hero of the roster.
struct ArmorListDate {
    int heroId = 0;
    bool owned = false;
    int soulsHeld = 0, soulsNeeded = 0;

    bool recruitable() const { return !owned && soulsHeld >= soulsNeeded; }
};
/// The army, then who can be recruited, then those of whom some souls are held.
std::vector<ArmorListDate> rosterEntries();

struct LevelPreview {
    int level = 0, experience = 0;
    bool atCap = false;  // and the bar is full
};
/// Where more experience would take a hero. What lies beyond the cap is lost.
LevelPreview getAddLv(const HistoryActor& hero, int64_t moreExperience);
