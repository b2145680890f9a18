// The activity centre, and what the city offers as the player enters.
#include <algorithm>
#include <ctime>

#include "standin/requests/Requests.h"
#include "standin/world/Activities.h"
#include "standin/world/Purchases.h"
#include "standin/world/Wars.h"

namespace {

// Answers the requests of the activity centre, of the ranking by money paid and of the offers,
// wars and packs shown in the city. activityRequests() ties request names to their fields and
// handlers. The handlers take their rows from the server tables, measure the player against them
// and answer in JSON. What was claimed, exchanged or redeemed is kept in the player's
// ActivityClaims, which the lists read back. A claim checks first, then marks, then grants.
constexpr int kExchangeActivity = 1004, kWarListActivity = 1011, kRankingActivity = 202;

const Json::Value& activityOf(const Call& call) {
    const Json::Value& activity = call.world.tables.row("server_activity", "aid", call.number("aid"));
    if (activity.isNull()) throw Refusal{Errors::NotOpen, "no such activity"};
    return activity;
}

const Json::Value& activityRowOf(const Call& call) {
    for (const Json::Value& row : call.world.tables.rows("server_activity_row"))
        if (row["aid"] == call.number("aid") && row["gid"] == call.number("gid")) return row;
    throw Refusal{Errors::NotOpen, "no such row"};
}

// Gives the number that a row's condition is held against. Types without a case give 0, among them
// kWarListActivity, which callers must handle before they come here. For types 1012 to 1014 the
// activity's num is the least grade that counts: with num 4 and heroes of quality 3, 4 and 5, type
// 1012 gives 2.
int activityProgress(Player& player, const Json::Value& activity) {
    const int grade = activity["num"].asInt();
    const auto heroes = [&player](auto counts) {
        return static_cast<int>(
            std::ranges::count_if(player.heroes, [&](const auto& hero) { return counts(hero.second); }));
    };
    switch (activity["type"].asInt()) {
        case 201:
        case 1002:
            return player.paid;
        case 1001:
            return static_cast<int>(player.record<WarProgress>().won.size());
        case 1003:
            // Looks before indexing, because operator[] on a map would add a hero the player
            // doesn't have.
            return player.heroes.contains(1) ? player.heroes[1].level : 0;
        case 1006:
            return player.jadeSpent;
        case 1010:
            return heroes([](const Player::Hero& hero) { return hero.quality == 5; });
        case 1012:
            return heroes([grade](const Player::Hero& hero) { return hero.quality >= grade; });
        case 1013: {
            int level = 0;
            for (const auto& [id, hero] : player.heroes)
                if (hero.quality >= grade) level = std::max(level, hero.level);
            return level;
        }
        case 1014:
            return static_cast<int>(std::ranges::count_if(
                player.items, [grade](const Player::Item& item) { return item.star >= grade; }));
        default:
            return 0;
    }
}

Json::Value allActivities(const Call& call) {
    const Tables& tables = call.world.tables;
    const Clock& clock = call.world.clock;
    Json::Value result;
    result["activities"] = Json::arrayValue;
    for (Json::Value activity : tables.rows("server_activity")) {
        activity["remind"] = activity["remind"] == 1;
        activity["time"] = clock.dateIn(-2, "%m月%d日") + "至" + clock.dateIn(12, "%m月%d日");
        activity["receiveTime"] = "（现可领奖）";
        for (Json::Value row : tables.rows("server_activity_row")) {
            if (row["aid"] != activity["aid"]) continue;
            const Json::Value gives = goodsEntries(goodsOf(row["goods"]));
            // The raw goods must go before the entries are written: an exchange row gets them as
            // target, and would otherwise carry the unconverted goods as well.
            row.removeMember("goods");
            row[activity["type"] == kExchangeActivity ? "target" : "goods"] = gives;
            row["original"] = goodsEntries(goodsOf(row["original"]));
            activity["goods"][row["gid"].asString()] = row;
        }
        // Tiers share the goods object with the rows but are keyed by their top rank, so a tier
        // for ranks 4 to 10 stands under "4".
        for (Json::Value tier : tables.rows("server_rank_tier")) {
            if (tier["aid"] != activity["aid"]) continue;
            tier["goods"] = goodsEntries(goodsOf(tier["goods"]));
            activity["goods"][tier["top"].asString()] = tier;
        }
        result["activities"].append(activity);
    }
    for (const auto& [activityId, rows] : call.player().record<ActivityClaims>().times)
        for (const auto& [rowId, times] : rows)
            result["activitiesStatus"][std::to_string(activityId)][std::to_string(rowId)] = times;
    return result;
}

// Makes the handler for requests that differ just in the name of the number they return. The
// lambda keeps the pointer and not a copy of the text, so key must outlive the handler, as a
// string literal does.
Request progressUnder(const char* key) {
    const auto answer = [key](const Call& call) {
        const Json::Value& activity = activityOf(call);
        Json::Value result;
        result["aid"] = activity["aid"];
        // Wars are judged one by one, so this kind answers with the ids of the wars won in place
        // of a number; with none won, the key is missing.
        if (activity["type"] != kWarListActivity)
            result[key] = activityProgress(call.player(), activity);
        else
            for (const auto& [warId, standing] : call.player().record<WarProgress>().won)
                result[key].append(warId);
        return result;
    };
    return {"aid gameToken", answer};
}

Json::Value granting(const Call& call, const Json::Value& goods) {
    Json::Value result;
    call.player().grantForShow(goodsOf(goods), result);
    return result;
}

Json::Value claimActivityRow(const Call& call) {
    const Json::Value &activity = activityOf(call), &row = activityRowOf(call);
    Player& player = call.player();
    // A war's id for kWarListActivity, a threshold for the rest: 30 asks for war 30 to be won in
    // the one case, and for a hero 1 of level 30 under type 1003.
    const int condition = row["condition"].asInt();
    const bool met = activity["type"] == kWarListActivity
                         ? player.record<WarProgress>().won.contains(condition)
                         : activityProgress(player, activity) >= condition;
    if (!met || activity["type"] == kExchangeActivity) throw Refusal{Errors::NotOpen, "not reached"};
    int& times = player.record<ActivityClaims>().times[call.number("aid")][call.number("gid")];
    if (times > 0) throw Refusal{Errors::Failed, "claimed already"};
    times = 1;
    return granting(call, row["goods"]);
}

Json::Value exchangeActivityRow(const Call& call) {
    const Json::Value& row = activityRowOf(call);
    int& times = call.player().record<ActivityClaims>().times[call.number("aid")][call.number("gid")];
    if (times >= row["max"].asInt()) throw Refusal{Errors::NoTriesLeft, "used up"};
    // Paid before it is counted, so an exception out of pay leaves the count as it was.
    call.player().pay(goodsOf(row["original"]));
    ++times;
    return granting(call, row["goods"]);
}

Json::Value redeemCode(const Call& call) {
    constexpr int kUnknownCode = 2401, kUsedCode = 2402;
    for (const Json::Value& row : call.world.tables.rows("server_code")) {
        if (row["code"] != call.text("code")) continue;
        // Insert tests and marks in one step: second is false when the code was in the set
        // already.
        if (!call.player().record<ActivityClaims>().codesUsed.insert(call.text("code")).second)
            throw Refusal{kUsedCode, "此兑换码已经使用过了。"};
        return granting(call, row["goods"]);
    }
    throw Refusal{kUnknownCode, "没有这个兑换码。"};
}

// --- The ranking by money paid

struct Payer {
    // Not owned. It points into world.accounts, and payRanking() compares it with the caller's
    // address, so it must be the account's own player and not a copy.
    const Player* player;
    int paid;
};

/// The strongest of the cast have paid most.
std::vector<Payer> rankedPayers(const Call& call) {
    if (activityOf(call)["type"] != kRankingActivity) throw Refusal{Errors::NotOpen, "no ranking"};
    constexpr int kCastPaid[] = {1296, 976, 648, 328, 196, 98, 54, 42, 36, 30, 18, 12, 6};
    const World& world = call.world;
    std::vector<Payer> payers;
    // Walks the cast from its end: with 20 members, cast[19] gets 1296, cast[18] gets 976, and so
    // on to cast[7] with 6. The smaller of both sizes is the bound, so a cast of fewer than 13
    // stays within range.
    for (size_t place = 0; place < std::min(std::size(kCastPaid), world.cast.size()); ++place)
        payers.push_back(
            {&world.accounts.at(world.cast[world.cast.size() - 1 - place]).player, kCastPaid[place]});
    // Cast members are skipped, or they could be listed twice; so are accounts that have paid
    // nothing.
    for (const auto& [markCode, account] : world.accounts)
        if (account.player.paid > 0 && std::ranges::count(world.cast, markCode) == 0)
            payers.push_back({&account.player, account.player.paid});
    // Being stable, the sort keeps the cast ahead of other accounts at equal sums: a player who
    // paid 98 comes after the cast member with 98.
    std::ranges::stable_sort(payers, std::greater{}, &Payer::paid);
    return payers;
}

/// Lists all payers under `listKey`, with the sum under `sumKey`.
Json::Value payRanking(const Call& call, const char* listKey, const char* sumKey) {
    Json::Value result;
    result["myRank"]["rank"] = 0;
    for (int rank = 1; const auto& [player, paid] : rankedPayers(call)) {
        Json::Value& line = result[listKey].append(Json::objectValue);
        line["rank"] = rank++;
        line["name"] = player->name;
        line[sumKey] = paid;
        line["lv"] = player->heroes.contains(1) ? player->heroes.at(1).level : 0;
        line["vipLv"] = player->vipLevel();
        line["isMyHero"] = player == &call.player() ? 1 : 0;
        if (player == &call.player()) result["myRank"] = line;
    }
    return result;
}

/// The row of the rewards for a rank; null for none.
const Json::Value& rankingBand(const Call& call, int rank) {
    // Top is the smaller number: a band with top 4 and bottom 10 holds ranks 4 to 10, both
    // included.
    for (const Json::Value& band : call.world.tables.rows("server_rank_tier"))
        if (band["aid"] == call.number("aid") && band["top"].asInt() <= rank &&
            rank <= band["bottom"].asInt())
            return band;
    return Json::Value::nullSingleton();
}

/// Who rises after a claim is paid for the better band too.
bool isBandPaid(const Call& call, const Json::Value& band) {
    const auto& claimed = call.player().record<ActivityClaims>().rankingsClaimed;
    const auto best = claimed.find(call.number("aid"));
    // A claim stores the top of its band. After one for top 4, bands with top 4 or 11 count as
    // paid, while the one with top 1 is still due.
    return best != claimed.end() && best->second <= band["top"].asInt();
}

Json::Value ownPayRank(const Call& call) {
    Json::Value result = payRanking(call, "rankList", "tempNum");
    result["aid"] = call.number("aid");
    Json::Value& own = result["myRank"];
    const Json::Value& band = rankingBand(call, own["rank"].asInt());
    own["reward"] = goodsEntries(goodsOf(band["goods"]));
    own["status"] = band.isNull() ? 0 : isBandPaid(call, band) ? 2 : 1;
    return result;
}

Json::Value claimPayRank(const Call& call) {
    // Ranks anew, so the claim goes by the standing at this moment and not by one the player was
    // shown earlier.
    const Json::Value& band = rankingBand(call, ownPayRank(call)["myRank"]["rank"].asInt());
    if (band.isNull()) throw Refusal{Errors::NotOpen, "not ranked"};
    if (isBandPaid(call, band)) throw Refusal{Errors::Failed, "claimed already"};
    call.player().record<ActivityClaims>().rankingsClaimed[call.number("aid")] = band["top"].asInt();
    return granting(call, band["goods"]);
}

// --- What the city offers

Json::Value choiceOffers(const Call& call) {
    Json::Value result;
    result["benefits"] = Json::arrayValue;
    for (const int offerId : call.player().record<Invitations>().offers) {
        Json::Value& offer = result["benefits"].append(call.world.tables.row("server_offer", "id", offerId));
        tellPrices(offer, call.world.tables);
        // Choices are keyed from "1" in the order of the heroes: 5 and 9 become goods 1 with hid 5
        // and goods 2 with hid 9.
        for (int choice = 1; const int heroId : numbersOf(offer["heroes"]))
            offer["goods"][std::to_string(choice++)]["hid"] = heroId;
    }
    return result;
}

Json::Value activityWars(const Call& call) {
    Json::Value result;
    result["activityWars"] = Json::arrayValue;
    for (const auto& [warId, type] : call.player().record<Invitations>().wars) {
        Json::Value& war = result["activityWars"].append(Json::objectValue);
        war["warID"] = warId;
        war["type"] = static_cast<int>(type);
        // Set around the present on every call, so the answer doesn't depend on when the war was
        // offered.
        war["startDate"] = call.world.clock.dateIn(-2, "%FT%T");
        war["endDate"] = call.world.clock.dateIn(5, "%FT%T");
    }
    return result;
}

Json::Value runningLimitedPacks(const Call& call) {
    return objectWith("benefitsIAPList",
                      call.player().record<LimitedPacks>().running(call.world.tables, call.world.clock));
}

Json::Value firstLimitedPack(const Call& call) {
    return objectWith("benefitsIAP", runningLimitedPacks(call)["benefitsIAPList"].get(0u, Json::objectValue));
}

}  // namespace

Requests activityRequests() {
    return {
        {"getAllActivities", {"gameToken", allActivities}},
        {"getActivityNum", progressUnder("num")},
        {"getActivityMoney", progressUnder("money")},
        {"getActivityJade", progressUnder("jade")},
        {"activitiesItem", {"aid gid gameToken", claimActivityRow}},
        {"activitiesItem2", {"aid gid gameToken", exchangeActivityRow}},
        {"duihuan", {"code gameToken", redeemCode}},
        {"getMyPayRank", {"aid gameToken", ownPayRank}},
        {"getPayRank",
         {"aid gameToken", [](const Call& call) { return payRanking(call, "ranks", "score"); }}},
        {"newReceivePayRank", {"aid gameToken", claimPayRank}},
        {"getChoiceBenefits", {"gameToken", choiceOffers}},
        {"getAllActivityWar", {"gameToken", activityWars}},
        {"getUserTimeLimitBenefitsList", {"gameToken", runningLimitedPacks}},
        {"getUserFirstTimeLimitBenefitsList", {"gameToken", firstLimitedPack}},
    };
}
