// The campaign as a new account plays it: each war with the heroes, levels and gear that it has by then.
#include <fstream>

#include "WholeBattle.h"
#include "model/unit/ActorJoinOwnDate.h"

namespace {

class CampaignTest : public WholeBattle {
public:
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
            const int quality =
                std::max<int>(unit.heroRow()->quality, (hero.level + 19) / 20);  // for the level
            state.NewActorJoinOwn({.ActorId = hero.id, .Lv = hero.level, .Quality = quality}, true);
            for (const int kind : {0, 1})
                if (const GoodsItem* const item = gearOf(hero.id, kind, hero.gear[kind]))
                    unit.wear(HistoryGoods(item->goodId));
            unit.UpdataGoodEffect();
        }
    }

    int wins(const NetWarInfo& war, int seeds, bool thoughtless) {
        int won = 0;
        for (int seed = 1; seed <= seeds; ++seed) {
            raiseNewcomers(war);
            won += play({.warId = war.warId,
                         .seed = static_cast<uint32_t>(seed),
                         .speed = 10,
                         .thoughtless = thoughtless})
                       .end == ControlerState::Victory;
        }
        return won;
    }

    std::vector<Hero> heroes;
    int copper = 2000;
};

/// What `sample/campaign.md` says of a stage; the columns after it are written by hand.
std::string rowOf(const NetWarInfo& war, const std::vector<CampaignTest::Hero>& heroes) {
    const auto piecesFrom = [&heroes](int rank) {
        int pieces = 0;
        for (const CampaignTest::Hero& hero : heroes)
            pieces +=
                static_cast<int>(std::ranges::count_if(hero.gear, [rank](int own) { return own >= rank; }));
        return std::to_string(pieces);
    };
    return "| " + war.name + " | " + std::to_string(heroes.front().level) + " | " +
           std::to_string(war.enemyLevel) + " | " + std::to_string(heroes.size()) + " | " + piecesFrom(1) +
           " | " + piecesFrom(2) + " |";
}

/// CAMPAIGN_SEEDS=8 tells how often each hand wins each stage.
TEST_F(CampaignTest, ACarefulHandWinsEachStageAtItsLevelAndAThoughtlessOneLosesEveryThird) {
    const char* const setting = std::getenv("CAMPAIGN_SEEDS");
    const int seeds = setting ? std::atoi(setting) : 1;
    std::ifstream file(sourceDirectory() + "/sample/campaign.md");
    const std::string table((std::istreambuf_iterator<char>(file)), {});
    join(1, 1);
    int stages = 0, lost = 0;
    for (const auto& [warId, row] : tables.warMap) {
        const NetWarInfo& war = *row;
        if (war.mapId < 1 || war.mapId > 6 || war.exp == 0) continue;
        const std::string told = rowOf(war, heroes);
        EXPECT_NE(table.find(told), std::string::npos) << told;
        const int careful = wins(war, seeds, false), thoughtless = wins(war, seeds, true);
        if (setting) printf("%s %d | %d |\n", told.c_str(), careful, thoughtless);
        EXPECT_EQ(careful, seeds) << told;
        ++stages;
        lost += seeds - thoughtless;
        takeRewards(war);
    }
    EXPECT_EQ(stages, 18);
    EXPECT_GE(lost, stages * seeds / 4);
    EXPECT_LE(lost, stages * seeds / 2);
}

}  // namespace
