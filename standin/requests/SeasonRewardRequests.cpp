// The season's exchanges and its fund. Both deal with the player's own bag.
#include "standin/requests/SeasonRequests.h"
#include "standin/world/Activities.h"
#include "standin/world/MailBox.h"
#include "standin/world/Seasons.h"

namespace {

/// How often the player has used a row of "server_season_exchange" in the season that runs.
int& exchangesOf(const Call& call, int rowId) {
    // The count is kept under the running season's id together with the row's id, so a season with
    // another id counts anew without any clearing. The caller gets a reference into the player's
    // own record, and adding to it is what books a use.
    const Season season = Season::running(call.world.tables.rows("server_season")[0], call.world.clock);
    return call.player().record<SeasonPart>().exchanges[{season.id(), rowId}];
}

Json::Value seasonActivities(const Call& call) {
    const Tables& tables = call.world.tables;
    const Json::Value holdings = call.player().info(call.world.clock);
    Json::Value result;
    for (const char* list : {"consumes", "heroChip", "goodChip", "special", "script"})
        result[list] = holdings[list];
    // Each activity is taken by value because its "goods" are filled in below. The table itself
    // must stay as it is for the next request.
    for (Json::Value activity : tables.rows("server_season_activity")) {
        if (activity["type"] != call.number("type")) continue;
        for (const Json::Value& row : tables.rows("server_season_exchange")) {
            if (row["aid"] != activity["aid"]) continue;
            Json::Value& exchange = activity["goods"][row["id"].asString()];
            exchange["max"] = row["max"];
            for (const char* key : {"original", "target"}) exchange[key] = goodsEntries(goodsOf(row[key]));
            // Told are the uses so far, not those left: with a "max" of 5 and two exchanges made,
            // this is 2.
            result["activitiesStatus"][row["aid"].asString()][row["id"].asString()] =
                exchangesOf(call, row["id"].asInt());
        }
        result["activities"].append(activity);
    }
    return result;
}

Json::Value exchangeInSeason(const Call& call) {
    // An id without a row gives a null row, whose "aid" matches no number, so the check below
    // refuses it as well.
    const Json::Value& row = call.world.tables.row("server_season_exchange", "id", call.number("gid"));
    if (row["aid"] != call.number("aid")) throw Refusal{Errors::NotOpen, "no such exchange"};
    int& uses = exchangesOf(call, call.number("gid"));
    const int amount = call.number("num");
    // With a "max" of 5 and 3 uses, 2 more pass and 3 are refused. Subtracting the uses, rather
    // than adding to the amount asked for, keeps a huge "num" from overflowing. Zero and negative
    // amounts go no further, since they would turn the payment round.
    if (amount < 1 || amount > row["max"].asInt() - uses)
        throw Refusal{Errors::NoTriesLeft, "not that often"};
    // Price and goods are scaled by the same amount: a row that takes 10 and gives 2 takes 30 and
    // gives 6 for a "num" of 3.
    const auto multiplied = [&](const char* key) {
        Goods goods = goodsOf(row[key]);
        for (auto& [goodsId, count] : goods) count *= amount;
        return goods;
    };
    // Payment comes first, so that a payment that throws leaves both the count and the goods as
    // they were.
    call.player().pay(multiplied("original"));
    uses += amount;
    Json::Value result;
    call.player().grantForShow(multiplied("target"), result);
    return result;
}

// --- The fund

enum FundState { kNotReached, kWaiting, kTaken };

// Only the first row of the table is used as the fund. Its "aid" is the key under which fundStatus
// files the states.
const Json::Value& seasonFundRow(const Call& call) {
    return call.world.tables.rows("server_season_fund")[0];
}

// A card with a price of 0 belongs to everybody. Any other must be among those bought.
bool holdsFundCard(const Tables& tables, const SeasonPart& part, int cardId) {
    return tables.row("server_season_card", "id", cardId)["price"] == 0 || part.cardsBought.contains(cardId);
}

// Claimed is asked first, so a claimed reward stays taken whatever the score or the cards say.
// With a "condition" of 100, a score of 100 is enough and 99 isn't. A reward that is reached
// without its card still counts as not reached.
FundState fundState(const Tables& tables, const SeasonPart& part, const Json::Value& reward) {
    const int cardId = reward["card"].asInt();
    if (part.fundClaimed.contains({cardId, reward["level"].asInt()})) return kTaken;
    const bool reached = part.score() >= reward["condition"].asInt();
    return reached && holdsFundCard(tables, part, cardId) ? kWaiting : kNotReached;
}

Json::Value fundStatus(const Call& call) {
    const Tables& tables = call.world.tables;
    const SeasonPart& part = call.player().record<SeasonPart>();
    Json::Value result;
    Json::Value& log = result["activitiesLog"];
    for (const Json::Value& card : tables.rows("server_season_card"))
        if (holdsFundCard(tables, part, card["id"].asInt())) log["orderStatus"].append(card["id"]);
    // The states go out as plain numbers under the fund, the card and the level: 0 not reached, 1
    // waiting, 2 taken. The order of FundState is therefore part of what the client reads.
    Json::Value& states = log["superFundActivityLog"][seasonFundRow(call)["aid"].asString()];
    for (const Json::Value& reward : tables.rows("server_season_card_reward"))
        states[reward["card"].asString()][reward["level"].asString()] = fundState(tables, part, reward);
    return result;
}

// Builds on the reply of fundStatus and adds the description of the fund, so the states are the
// same in both requests.
Json::Value wholeFund(const Call& call) {
    Json::Value result = fundStatus(call);
    Json::Value& cards = (result["activities"] = seasonFundRow(call))["goods"];
    // The cards must be in place before the rewards: assigning a card replaces the whole entry and
    // would wipe out rewards already put under its "goods".
    for (const Json::Value& card : call.world.tables.rows("server_season_card"))
        cards[card["id"].asString()] = card;
    // The inner assignment copies the reward and yields the copy, so "str" lands there and not in
    // the table. A "condition" of 100 reads "100分".
    for (const Json::Value& reward : call.world.tables.rows("server_season_card_reward"))
        (cards[reward["card"].asString()]["goods"][reward["level"].asString()] = reward)["str"] =
            reward["condition"].asString() + "分";
    return result;
}

// "fid" is the card here and "gid" the level. A reward that is unknown, not reached or already
// taken is passed over, and all three end in the refusal below.
Json::Value claimFromFund(const Call& call) {
    SeasonPart& part = call.player().record<SeasonPart>();
    for (const Json::Value& reward : call.world.tables.rows("server_season_card_reward")) {
        if (reward["card"] != call.number("fid") || reward["level"] != call.number("gid") ||
            fundState(call.world.tables, part, reward) != kWaiting)
            continue;
        // From here on fundState answers kTaken, so the same request sent again is refused.
        part.fundClaimed.insert({call.number("fid"), call.number("gid")});
        Json::Value result;
        call.player().grantForShow({{reward["goodID"].asInt(), reward["count"].asInt()}}, result);
        return result;
    }
    throw Refusal{Errors::NotOpen, "nothing to claim"};
}

}  // namespace

// Needs the player's record as the ended season left it, with score, cards and claims. It marks
// nothing as claimed, so a second call on the same record would add up the same rewards again.
// Rewards of the same goods are summed into one count.
void mailRestOfFund(const World& world, Player& player) {
    Goods rest;
    for (const Json::Value& reward : world.tables.rows("server_season_card_reward"))
        if (fundState(world.tables, player.record<SeasonPart>(), reward) == kWaiting)
            rest[reward["goodID"].asInt()] += reward["count"].asInt();
    mailUnclaimed(world, player, rest, "赛季积分奖励", "赛季已经结束，主君尚有积分奖励未领，现随信送上。");
}

Requests seasonRewardRequests() {
    return {
        {"getActivitiesByType", {"type gameToken", seasonActivities}},
        {"activitiesItem3", {"aid gid num gameToken", exchangeInSeason}},
        {"getAllSuperFundActivity", {"seasonWarID gameToken", wholeFund}},
        {"getSuperFundActivityStatus", {"seasonWarID gameToken", fundStatus}},
        {"superFundActivityItem", {"aid gid fid seasonWarID gameToken", claimFromFund}},
    };
}
