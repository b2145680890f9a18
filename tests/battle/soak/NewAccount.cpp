#include "NewAccount.h"

#include "model/unit/ActorJoinOwnDate.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/StandDetailsTool.h"
#include "standin/requests/Settlement.h"
#include "support/Paths.h"
#include "ui/citywar/CityData.h"

NewAccount::NewAccount() : world_(Tables(sampleDirectory())), account_(world_.addAccount()) {
    player().create("沈砚", 1);
}

int NewAccount::heroesFrom(int level) {
    return static_cast<int>(std::ranges::count_if(
        player().heroes, [=](const auto& entry) { return entry.second.level >= level; }));
}

int NewAccount::piecesFrom(int rank) {
    int pieces = 0;
    // Pieces are counted, not heroes: ranks {2, 1} add two for rank 1 and one for rank 2.
    for (const auto& [heroId, gear] : gear_)
        pieces += static_cast<int>(std::ranges::count_if(gear.ranks, [=](int own) { return own >= rank; }));
    return pieces;
}

void NewAccount::win(int warId) {
    constexpr int kPoorWin = 1;
    Json::Value heroes, codes;
    for (const auto& [heroId, hero] : player().heroes) heroes.append(heroId);
    // A code goes along only for a row with both a hero id and a positive variable.
    for (const YLTXReward& reward : tables.net_nwar_good[warId])
        if (reward.hid > 0 && reward.variable > 0) codes.append(reward.variable);
    const Json::Value fields;
    settle(callWith(fields), {*findWar(world_.tables, warId), kPoorWin, 0, heroes, {}, codes});
    // Spends what settle has brought, so it has to follow it. Promotion costs the hero's own good,
    // gear costs gold.
    promote();
    buyGear();
}

void NewAccount::sweep(int warId) {
    // The spoils are granted directly, without settle, and buyGear isn't called, so gold waits for
    // the next win.
    player().grant(findWar(world_.tables, warId)->spoils());
    promote();
}

void NewAccount::promote() {
    for (auto& [heroId, hero] : player().heroes) {
        const int soul = world_.tables.row("net_hero_list", "hid", heroId)["good_id"].asInt();
        const int price = world_.tables.row("net_hero_quality", "quality", hero.quality)["rank_soul"].asInt();
        // A price of 0 means no further step. A call raises a hero by at most one quality: 70 of
        // the good at a price of 30 leave 40 and one step.
        if (price == 0 || player().count(soul) < price) continue;
        player().pay({{soul, price}});
        ++hero.quality;
    }
}

void NewAccount::buyGear() {
    // Rank is the outer loop, so both pieces of each hero are tried at rank 1 before gold goes to
    // a rank 2.
    for (const int rank : {1, 2})
        for (const auto& [heroId, hero] : player().heroes)
            for (const int kind : {0, 1}) {
                int& own = gear_[heroId].ranks[kind];
                const GoodsItem* const item = own < rank ? gearOf(heroId, kind, own + 1) : nullptr;
                // Skips the piece instead of ending the loop, as a later one may still be
                // affordable.
                if (!item || item->price > player().count(kGold)) continue;
                player().pay({{kGold, item->price}});
                ++own;
            }
}

/// By power, without the treasures.
const GoodsItem* NewAccount::gearOf(int heroId, int kind, int rank) {
    // The map sorts by power, and of two items with equal power the one read later stays.
    std::map<int, const GoodsItem*> byPower;
    for (const auto& [id, item] : tables.dic_item)
        if (const HistoryGoods worn(id); item.goodsType == (kind == 0 ? kGoodsWeapon : kGoodsArmour) &&
                                         item.isOnlyOne == 0 &&
                                         state.heroes[heroId - 1].isEquipEnable(&worn, -1))
            byPower[item.power] = &item;
    std::vector<const GoodsItem*> ranked;
    // A new rank must cost more than twice the last one: prices of 100, 150, 250 and 600 leave
    // 100, 250 and 600 as ranks 0, 1 and 2.
    for (const auto& [power, item] : byPower)
        if (ranked.empty() || item->price > 2 * ranked.back()->price) ranked.push_back(item);
    // Null beyond the last rank, which ends buying for that piece.
    return rank < std::ssize(ranked) ? ranked[static_cast<size_t>(rank)] : nullptr;
}

void NewAccount::hire(int heroes, int level) {
    // Ends on the number of heroes, not on the id, so ids that are already there are passed over.
    for (int heroId = 1; std::ssize(player().heroes) < heroes; ++heroId) player().addHero(heroId, level);
}

void NewAccount::joinSeason(int id) {
    const Json::Value& season = world_.tables.row("server_season", "id", id);
    StandDetailsTool& details = *StandDetailsTool::getInstance();
    details.seasonId = id;
    details.sSeasonId = season["sid"].asInt();
    const std::vector<int> wars = numbersOf(season["wars"]);
    // The list holds pairs: "12,3,15,4" sets entry 12 to 3 and entry 15 to 4. An odd last number
    // is dropped.
    for (size_t i = 0; i + 1 < wars.size(); i += 2) details.warList[wars[i]] = wars[i + 1];
    details.loadMapSeasonEquip();
    player().heroes.clear();
    // Hero 1 is put in front because lordLevel reads him with at(), which throws when he is
    // missing.
    for (const int heroId : numbersOf("1," + season["heroes"].asString())) {
        player().addHero(heroId, season["level"].asInt());
        gear_[heroId] = {1, 1};
    }
}

void NewAccount::raiseArmyFor(int warId) {
    state.army.clear();
    state.battleWarId = warId;
    state.BattleMode = tables.warMap.row(warId)->battleMode;
    for (const auto& [heroId, hero] : player().heroes) {
        HistoryActor& unit = state.heroes[heroId - 1];
        // Comes before the skip, so heroes who stay at home are initialised too. Ids count from 1
        // and the slots from 0.
        unit.init(heroId - 1);
        if (std::ssize(state.army) == currentHeroLimit() || absent.contains(heroId)) continue;
        state.NewActorJoinOwn({.ActorId = heroId, .Lv = hero.level, .Quality = hero.quality}, true);
        for (const int kind : {0, 1})
            if (const GoodsItem* const item = gearOf(heroId, kind, gear_[heroId].ranks[kind]))
                unit.wear(HistoryGoods(item->goodId));
        // Follows both pieces, so that the hero's values take them in.
        unit.UpdataGoodEffect();
    }
}

int NewAccount::fightsWon(int warId, int fights, Hand hand) {
    int won = 0;
    // The seeds are 1 to fights, and the army is raised anew for each, so no fight starts with the
    // losses of the last.
    for (int seed = 1; seed <= fights; ++seed) {
        raiseArmyFor(warId);
        CityData::getInstance()->RemainTime = Deadline::never();  // strongholds are taken against the clock
        won += play({.warId = warId,
                     .seed = static_cast<uint32_t>(seed),
                     .speed = 10,
                     .hand = hand})
                   .end == ControlerState::Victory;
    }
    return won;
}
