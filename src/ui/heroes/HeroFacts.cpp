/*
 * Works out what hero screens show from the data tables and the player's history: level costs, bar
 * shares, ranks and the roster. The roster starts from the sorted army and adds listed heroes
 * outside it, with the souls that their recruiting row asks for. Nothing here changes a hero.
 */
#include "ui/heroes/HeroFacts.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"

int experienceNeeded(int level) {
    const NetHeroLvUpExp* const row = qmData->net_hero_exp.row(std::min(level, kHighestHeroLevel));
    return row ? row->exp : 0;
}

float barShare(int value, int most) {
    return most > 0 ? std::clamp(static_cast<float>(value) / static_cast<float>(most), 0.f, 1.f) : 0;
}

const NetHeroQuality* recruitingRow(int heroId) {
    const ActorAttr* const row = qmData->dic_hero.row(heroId - 1);
    return row ? qmData->net_hero_quality.row(row->quality) : nullptr;
}

// The hero must exist, as the row found is read at once.
std::pair<int, int> heroRank(int heroId) {
    const HistoryActor& hero = *heroWithId(heroId);
    return {hero.quality, levelOf(hero)};
}

std::vector<int> GetOwnActorList() {
    std::vector<int> ids;
    for (const int index : history->army)
        if (history->heroes.find(index)) ids.push_back(index + 1);
    sortAfterFirst(ids);
    return ids;
}

std::vector<ArmorListDate> rosterEntries() {
    std::vector<ArmorListDate> entries;
    for (const int id : GetOwnActorList()) entries.push_back({.heroId = id, .owned = true});
    const auto owned = std::ssize(entries);
    for (const auto& [id, row] : qmData->net_hero_list) {
        const NetHeroQuality* const cost = recruitingRow(id);
        if (!cost || !heroWithId(id) || history->inArmy(id - 1)) continue;
        const ArmorListDate entry{.heroId = id,
                                  .soulsHeld = history->chipSouls->GetActorChipNumByActorId(id),
                                  .soulsNeeded = cost->callSoul};
        if (entry.recruitable() || entry.soulsHeld != 0) entries.push_back(entry);
    }
    // Starts behind the army, so that its order stays. Being stable, it also keeps the table's
    // order within both groups.
    std::stable_partition(entries.begin() + owned, entries.end(), std::mem_fn(&ArmorListDate::recruitable));
    return entries;
}

// With quality 2 and no soul box the cap is 40. If level 39 needs 120, a hero there with 50
// experience who gains 100 ends at level 40 with 30.
LevelPreview getAddLv(const HistoryActor& hero, int64_t moreExperience) {
    const int cap = std::max(hero.quality * kLevelsPerQuality, hero.GetSoulBox() ? kHighestHeroLevel : 0);
    int64_t experience = hero.experience + moreExperience;
    for (int level = levelOf(hero);; ++level) {
        const int need = experienceNeeded(level);
        if (experience < need) return {level, static_cast<int>(experience), false};
        // A need of 0, as from a missing row, stops here too; otherwise the hero would climb to
        // the cap for free.
        if (level >= cap || need <= 0) return {level, need, true};
        experience -= need;
    }
}
