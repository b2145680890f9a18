// The boards of the world, the expedition, the elite armies and the recharges.
#include <algorithm>

#include "standin/requests/Settlement.h"
#include "standin/world/Activities.h"
#include "standin/world/Ranking.h"

namespace {

Json::Value boardOf(const Call& call, const Ranking& ranking) {
    Json::Value result;
    result["ranks"] = ranking.rows();
    result["myRank"] = ranking.rankOf(*call.account);
    return result;
}

// Turns a myRank of 5 into {"rank": 5}, the form that some boards need. The rank is copied out
// before the member is overwritten.
Json::Value withNestedRank(Json::Value board) {
    Json::Value mine;
    mine["rank"] = board["myRank"];
    board["myRank"] = mine;
    return board;
}

Json::Value powerBoard(const Call& call) {
    return boardOf(call, {call.world, totalPower});
}

Json::Value starBoard(const Call& call) {
    const Json::Value& wars = call.world.tables.rows("net_map_war");
    // Three stars a war is the most. Invented players stay below that: with 100 wars, strength 50
    // gives 299 * 50 / 100 = 149 stars and strength 100 gives 299, one short of all. Multiplying
    // before dividing keeps the whole numbers from rounding to 0.
    const int allStars = 3 * static_cast<int>(wars.size());
    return boardOf(call, {call.world, sumOver(wars, &WarProgress::Standing::star),
                          [allStars](int strength) { return (allStars - 1) * strength / 100; }});
}

/// The score is the war of the highest floor.
Json::Value towerBoard(const Call& call) {
    const Json::Value& floors = call.world.tables.rows("net_tower");
    // Compares the IDs of the wars, not the positions of the floors, so a higher floor must have a
    // higher warid. Without any win the score is 0.
    const auto highest = [&floors](Player& player) {
        int top = 0;
        for (const Json::Value& floor : floors)
            if (const int warId = floor["warid"].asInt(); player.record<WarProgress>().won.contains(warId))
                top = std::max(top, warId);
        return top;
    };
    // The cast leaves the top floor to the player.
    const auto invented = [&floors](int strength) {
        // With 100 floors, strength 100 gives 99 * 100 / 101 = 98, the last index but one;
        // dividing by 100 would give 99, the top. The result is turned into a warid to be
        // comparable with what "highest" returns.
        return floors[(static_cast<int>(floors.size()) - 1) * strength / 101]["warid"].asInt();
    };
    return withNestedRank(boardOf(call, {call.world, highest, invented}));
}

Json::Value expeditionBoard(const Call& call) {
    return boardOf(call, expeditionRanking(call.world));
}

Json::Value eliteBoard(const Call& call) {
    return withNestedRank(boardOf(call, eliteRanking(call.world, warOf(call).id)));
}

// --- Recharges: one period, which has just ended

constexpr const char* kPayPeriod = "spring";

// One flag is enough for one period. A second period would need a claim of its own, or taking one
// reward would close the other.
struct PayRankClaim : Record {
    bool isTaken = false;
};

Ranking payRanking(const Call& call) {
    return {call.world, [](Player& player) { return player.paid; }};
}

// Rank 0 stands for no place and earns nothing. Ranks 1 to 3 get 500 jade and 25 tickets, 4 to 10
// get 200 and 10, all behind them 100 and 5.
Goods payReward(int rank) {
    if (rank == 0) return {};
    const int share = rank <= 3 ? 5 : rank <= 10 ? 2 : 1;
    return {{kJade, 100 * share}, {kSweepTicket, 5 * share}};
}

Json::Value payPeriods(const Call& call) {
    Json::Value result;
    result["isTrue"] = 1;
    Json::Value& period = result["payRanks"].append(Json::objectValue);
    period["id"] = kPayPeriod;
    // Both dates are counted from the server's clock, so the period moves along with it and is
    // over on whatever day the client asks.
    period["payRankStartTime"] = call.world.clock.dateIn(-8);
    period["payRankEndTime"] = call.world.clock.dateIn(-1);
    return result;
}

Json::Value payBoard(const Call& call) {
    Json::Value result = boardOf(call, payRanking(call));
    result["id"] = kPayPeriod;
    result["receiveDate"] = call.world.clock.dateIn(3);
    result["showBox"] = true;
    // The bounds repeat those in payReward and must change with them, as each tier shows the
    // reward of its top rank. A bottom of 0 marks the last tier, which has no end.
    for (const auto& [top, bottom] : {std::pair{1, 3}, {4, 10}, {11, 0}}) {
        Json::Value& tier = result["reward"].append(Json::objectValue);
        tier["top"] = top;
        tier["bottom"] = bottom;
        tier["goods"] = goodsEntries(payReward(top));
    }
    result["canReceive"] = !call.player().record<PayRankClaim>().isTaken;
    // For rank 0 the goods are empty, so "myReward" is left out of the reply.
    for (const auto& [goodsId, count] : payReward(result["myRank"].asInt()))
        result["myReward"].append(goodsEntry(goodsId, count));
    return result;
}

// The reward is worked out anew from the present ranking, not taken from what payBoard showed. A
// wrong period, no rank and a second claim are refused alike, before anything changes. "isTaken"
// refers to the player's record, so setting it is what stops the next claim.
Json::Value receivePayRank(const Call& call) {
    const Goods reward = payReward(payRanking(call).rankOf(*call.account));
    bool& isTaken = call.player().record<PayRankClaim>().isTaken;
    if (call.text("id") != kPayPeriod || reward.empty() || isTaken)
        throw Refusal{Errors::NotOpen, "nothing to receive"};
    isTaken = true;
    Json::Value result;
    result["canReceive"] = false;
    call.player().grant(reward, result);
    return result;
}

}  // namespace

Requests rankingRequests() {
    return {
        {"getCPRank", {.signedFields = "gameToken", .answer = powerBoard, .onlyReads = true}},
        {"getWCRank", {"gameToken", starBoard}},
        {"getTowerRank", {"gameToken", towerBoard}},
        {"getExpeditionRank", {"gameToken", expeditionBoard}},
        {"getEliteWarRank", {"warID gameToken", eliteBoard}},
        {"getFirstInfo", {"gameToken", payPeriods}},
        {"getTempNumRank", {"id? gameToken", payBoard}},
        {"receivePayRank", {"id gameToken", receivePayRank}},
    };
}
