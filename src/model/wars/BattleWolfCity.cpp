/*
 * Tracks the player's way up the wolf-city ladder and books the rewards that a reply brings. The
 * wars come from the war table in the constructor, while wins, guards and chests are rebuilt from
 * each reply. Whether a war is open follows from the win and the guards of the war before it.
 * Rewards change the currencies and the pack in the shared history while they are being listed.
 */
#include "model/wars/BattleWolfCity.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "model/state/ReplyLists.h"
#include "model/state/ServerRecords.h"

namespace {

constexpr struct {
    const char* name;
    int goodsId;
    int History::*amount;
    // Whether a total that fell is listed as well, with a negative count.
    bool showsLoss;
} kCurrencies[] = {{"jade", GoodsIds::Jade, &History::jade, true},
                   {"gold", GoodsIds::Gold, &History::gold, true},
                   {"improvedStone", GoodsIds::ImprovedStone, &History::improvedStone, true},
                   {"long", GoodsIds::DragonCoins, &History::longCoin, false},
                   {"glory", GoodsIds::Glory, &History::glory, false},
                   {"jadeSeal", GoodsIds::JadeSeal, &History::jadeSeal, false}};

/// Its amount comes as a total of the reply, never as goods.
bool isCurrency(int goodsId) {
    // A range test: an id between the two counts as a currency even if kCurrencies has no row for
    // it.
    return goodsId >= GoodsIds::Jade && goodsId <= GoodsIds::DragonCoins;
}

}  // namespace

BattleWolfCity::BattleWolfCity() {
    for (const auto& [warId, war] : qmData->warMap) {
        if (war->battleMode != BattleModes::WolfCity) continue;
        wolfWars[warId] = 1;
        // emplace keeps an entry that exists, so a map's lowest war id stays, as the table is
        // walked in the order of ids.
        firstWarOfMap.emplace(war->subMapId, warId);
    }
}

void BattleWolfCity::LoadJsonValue(const Json::Value& result, bool full) {
    wonStages.clear();
    stageGuards.clear();
    guardHeroes.clear();
    rewardList.clear();
    treasures.clear();
    // After a partial reply the known stages stay, and those in "arr" replace their entries one by
    // one.
    if (full) stageData.clear();
    for (const Json::Value& json : listOf(memberOf(result, "arr"))) {
        const auto stage = std::make_shared<WolfCityDate>();
        stage->loadJson(json);
        stageData[stage->mWARID] = stage;
    }
    eachNumbered(memberOf(result, "map9000"),
                 [this](int mapId, const Json::Value& chests) { treasures[mapId] = numbersById(chests); });
    for (const Json::Value& won : listOf(memberOf(result, "gaolang"))) {
        const int warId = intMember(won, "warID");
        if (warId <= 0) continue;
        SetWolfBattleData(warId);
        std::map<int, int> guards;
        for (const Json::Value& heroId : listOf(memberOf(won, "heroID"))) {
            if (!heroId.isInt()) continue;
            // The size before the insertion is the position, so a skipped element leaves no gap:
            // [12, "x", 15] gives 0 → 12 and 1 → 15.
            guards.emplace(guards.size(), heroId.asInt());
            guardHeroes[heroId.asInt()] = 1;
        }
        // A stage without guards gets no entry, because WolfIsOpen takes an entry as proof of
        // guards and SetWolfGuardData wouldn't replace it later.
        if (!guards.empty()) stageGuards[warId] = std::move(guards);
    }
    if (full && !memberOf(result, "goods").isNull()) getRewardGoods(result);
}

void WolfCityDate::loadJson(const Json::Value& record) {
    takeMember(mWARID, record, "warID");
    mIsOpen = flagMember(record, "isOpen");
    mIsPass = flagMember(record, "hasPassed");
    mCanSweep = flagMember(record, "canSweep");
    takeMember(mVipLV, record, "vipLv");
    takeMember(mTicKet, record, "ticket");
}

int BattleWolfCity::GetWolfBattleState(int warId) const {
    return valueAt(wonStages, warId);
}

std::map<int, int> BattleWolfCity::GetWolfTreasures(int mapId) const {
    const std::map<int, int>& opened = valueAt(treasures, mapId);
    std::map<int, int> chests;
    for (const auto& [warId, one] : wolfWars) {
        const NetWarInfo* war = qmData->warMap.row(warId);
        if (!war || war->subMapId != mapId) continue;
        // A chest's number is the place of its war among the wars of the map, by id. The keys in
        // treasures must follow the same count.
        const int number = static_cast<int>(chests.size()) + 1;
        chests[number] = GetWolfBattleState(warId) == 0 ? 0 : valueAt(opened, number) == 0 ? 1 : 2;
    }
    return chests;
}

void BattleWolfCity::SetWolfGuardData(int warId, const std::map<int, int>& guards) {
    // A failed emplace means that the stage has its guards already; returning here keeps the
    // refused heroes out of guardHeroes.
    if (guards.empty() || !stageGuards.emplace(warId, guards).second) return;
    for (const auto& [position, heroId] : guards) guardHeroes[heroId] = 1;
}

std::map<int, int> BattleWolfCity::GetWolfGuardData(int warId) const {
    return valueAt(stageGuards, warId);
}

std::map<int, int> BattleWolfCity::WolfIsOpen(int warId) const {
    enum State { kNoStage, kOpen, kNotWon, kUnguarded };
    const auto stage = wolfWars.find(warId);
    if (stage == wolfWars.end()) return {{0, kNoStage}, {1, 0}};
    const bool first = std::ranges::any_of(firstWarOfMap, [&](auto& entry) { return entry.second == warId; });
    if (first) return {{0, kOpen}, {1, warId}};
    // There is an entry before this one, since the lowest war of the ladder is the first of its
    // map and was answered above.
    const int before = std::prev(stage)->first;
    const State state = !wonStages.contains(before)     ? kNotWon
                        : !stageGuards.contains(before) ? kUnguarded
                                                        : kOpen;
    return {{0, state}, {1, before}};
}

void BattleWolfCity::getRewardGoods(const Json::Value& result) {
    const Json::Value& goods = memberOf(result, "goods");
    // An empty list ends it before anything changes: the currencies and rewardList stay as they
    // are.
    if (goods.isArray() && goods.empty()) return;

    rewardList.clear();
    std::map<int, int> places;  // goods id → index of its reward
    const auto add = [&](int goodsId, int count) {
        const int next = static_cast<int>(rewardList.size());
        // A repeated goods id finds its old index, so counts add up: 2 of goods 40, 1 of 41 and 3
        // of 40 give 5 at index 0 and 1 at index 1.
        Reward& reward = rewardList[places.emplace(goodsId, next).first->second];
        reward[0] = goodsId;
        reward[1] = wrappingAdd(reward[1], count);
    };
    for (const auto& currency : kCurrencies) {
        int& held = history->*currency.amount;
        const int before = held;
        takeMember(held, result, currency.name);
        // The reply holds totals, so the gain is the difference: jade from 100 to 80 lists -20,
        // while a fall of longCoin lists nothing. 64 bits keep the subtraction from overflowing.
        const int64_t gain = int64_t{held} - before;
        if (gain > 0 || (gain < 0 && currency.showsLoss)) add(currency.goodsId, saturated(gain));
    }
    for (const Json::Value& json : listOf(goods)) {
        ConsumeElem gain;
        gain.loadJson(json);
        // Currencies were settled by their totals above; booking them here would count them twice.
        if (isCurrency(gain.GoodID)) continue;
        history->packGoodsAdd(gain.GoodID, gain.NetID, gain.Count, true);
        add(gain.GoodID, gain.Count);
    }
}
