// The campaign as a new account plays it: each war with the heroes, levels and gear that it has by then.
#include "WholeBattle.h"
#include "model/unit/ActorJoinOwnDate.h"

namespace {

constexpr const char* kHands[] = {"careful", "thoughtless"};

class CampaignTest : public WholeBattle {
protected:
    struct Hero {
        int id, level, exp = 0;
        int gear[2] = {0, 0};  // ranks of weapon and armour; 0 is what a hero brings
    };

    void join(int heroId, int level) {
        if (std::ranges::find(heroes, heroId, &Hero::id) == heroes.end()) heroes.push_back({heroId, level});
    }

    void takeRewards(const NetWarInfo& war) {
        for (Hero& hero : heroes) {
            const auto needed = [&] { return tables.net_hero_exp.row(hero.level)->exp; };
            for (hero.exp += war.exp; hero.exp >= needed(); ++hero.level) hero.exp -= needed();
        }
        for (const YLTXReward& reward : tables.net_nwar_good[war.warId])
            if (reward.hid > 0) join(reward.hid, war.enemyLevel);
        copper += war.gold;
        for (const int rank : {1, 2})
            for (Hero& hero : heroes)
                for (const int kind : {0, 1})
                    if (hero.gear[kind] < rank) buy(hero, kind);
    }

    void buy(Hero& hero, int kind) {
        const GoodsItem* const item = gearOf(hero.id, kind, hero.gear[kind] + 1);
        if (!item || item->price > copper) return;
        copper -= item->price;
        ++hero.gear[kind];
    }

    /// By power, without the treasures.
    const GoodsItem* gearOf(int heroId, int kind, int rank) {
        std::map<int, const GoodsItem*> byPower;
        for (const auto& [id, item] : tables.dic_item)
            if (const HistoryGoods worn(id); item.goodsType == (kind == 0 ? kGoodsWeapon : kGoodsArmour) &&
                                             item.isOnlyOne == 0 &&
                                             state.heroes[heroId - 1].isEquipEnable(&worn, -1))
                byPower[item.power] = &item;
        std::vector<const GoodsItem*> ranked;
        for (const auto& [power, item] : byPower)
            if (ranked.empty() || item->price > 2 * ranked.back()->price) ranked.push_back(item);
        return rank < std::ssize(ranked) ? ranked[static_cast<size_t>(rank)] : nullptr;
    }

    void raiseNewcomers(const NetWarInfo& war) {
        state.army.clear();
        for (const Hero& hero : heroes) {
            HistoryActor& unit = state.heroes[hero.id - 1];
            unit.init(hero.id - 1);
            if (std::ssize(state.army) == war.numberLimit) continue;
            const int quality = std::max<int>(unit.heroRow()->quality, (hero.level + 19) / 20);  // for the level
            state.NewActorJoinOwn({.ActorId = hero.id, .Lv = hero.level, .Quality = quality}, true);
            for (const int kind : {0, 1})
                if (const GoodsItem* const item = gearOf(hero.id, kind, hero.gear[kind]))
                    unit.wear(HistoryGoods(item->goodId));
            unit.UpdataGoodEffect();
        }
    }

    std::vector<Hero> heroes;
    int copper = 2000;
};

TEST_F(CampaignTest, Measures) {
    const int seeds = std::getenv("SEEDS") ? std::atoi(std::getenv("SEEDS")) : 3;
    const int last = std::getenv("LAST") ? std::atoi(std::getenv("LAST")) : 18;
    join(1, 1);
    for (const auto& [warId, row] : tables.warMap) {
        const NetWarInfo& war = *row;
        if (war.mapId < 1 || war.mapId > 6 || war.exp == 0) continue;
        if (war.id > last) break;
        if (std::getenv("ONLY") && std::string(std::getenv("ONLY")).find(std::to_string(warId)) == std::string::npos) {
            takeRewards(war);
            continue;
        }
        printf("%2d %d level %2d/%2d heroes %zd copper %5d gear", war.id, warId, heroes[0].level,
               war.enemyLevel, heroes.size(), copper);
        for (const Hero& hero : heroes) printf(" %d%d", hero.gear[0], hero.gear[1]);
        for (const bool thoughtless : {false, true}) {
            int wins = 0, rounds = 0;
            for (int seed = 1; seed <= seeds; ++seed) {
                raiseNewcomers(war);
                const Outcome outcome = play({.warId = warId,
                                              .seed = static_cast<uint32_t>(seed),
                                              .speed = 10,
                                              .thoughtless = thoughtless});
                wins += outcome.end == ControlerState::Victory;
                rounds += outcome.round;
            }
            printf("  %s %d/%d in %d", kHands[thoughtless], wins, seeds, rounds / seeds);
        }
        printf("\n");
        fflush(stdout);
        takeRewards(war);
    }
}

}  // namespace
