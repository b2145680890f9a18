/*
 * Works out which evenings have passed since the player's last payment and mails the prizes for
 * each. Every kind of prize has a function that looks up the account's present rank or seat and
 * answers goods, empty if none are due. The day paid last stands in a record of the player, so
 * repeated calls on one evening send nothing twice.
 */
#include "standin/world/Prizes.h"

#include <utility>

#include "standin/world/Arena.h"
#include "standin/world/CityArenas.h"
#include "standin/world/MailBox.h"
#include "standin/world/Ranking.h"

namespace {

struct PrizesPaid : Record {
    int lastDay = 0;
};

// The last day whose nine o'clock has passed: at 20:59 that is yesterday, from 21:00 on it is
// today.
int lastPrizeDay(const Clock& clock) {
    constexpr int64_t kFromNineToMidnight = 3 * Clock::kHour;
    return clock.day() - (clock.secondsLeftToday() > kFromNineToMidnight ? 1 : 0);
}

/// The rows "id" 1 to 3 of a table are for these ranks.
Goods prizeOf(const World& world, const char* table, int rank) {
    constexpr int kLastRanks[] = {1, 10, 100};
    const auto tier = std::ranges::lower_bound(kLastRanks, rank);
    // Rank 1 finds row 1, ranks 2 to 10 row 2 and 11 to 100 row 3. Rank 0 means unranked and must
    // be caught here, as the search would put it in the first tier.
    if (rank == 0 || tier == std::end(kLastRanks)) return {};
    return goodsOf(
        world.tables.row(table, "id", static_cast<int>(tier - std::begin(kLastRanks)) + 1)["itemid"]);
}

Goods arenaPrize(World& world, const Account& account) {
    return prizeOf(world, "net_autopvp_reward", Arena::of(world).rankOf(account));
}

Goods expeditionPrize(World& world, const Account& account) {
    return prizeOf(world, "net_stalker_reward", expeditionRanking(world).rankOf(account));
}

Goods elitePrize(World& world, const Account& account) {
    const int warId = world.tables.rows("net_elite_war")[0]["warid"].asInt();
    return prizeOf(world, "net_elite_reward", eliteRanking(world, warId).rankOf(account));
}

/// Of all countries together. The first row of one is for its best ten, the second for a hundred.
Goods trialPrize(World& world, const Account& account) {
    constexpr int kBest = 10, kLast = 100;
    Goods sum;
    for (const Json::Value& country : world.tables.rows("net_proving")) {
        const int rank = climbers(world, country).rankOf(account);
        if (rank == 0 || rank > kLast) continue;
        int tier = 0;
        // The tier counts only this country's rows, because the comparison before it stops the
        // others. Rank 25 thus takes the second.
        for (const Json::Value& row : world.tables.rows("net_proving_reward"))
            if (row["proving_id"] == country["id"] && ++tier == (rank > kBest ? 2 : 1))
                addTo(sum, goodsOf(row["itemid"]));
    }
    return sum;
}

/// Of all score races together.
Goods racePrize(World& world, const Account& account) {
    Goods sum;
    if (world.rules <= Rules::HollowGifts) return sum;
    int paidRace = 0;
    for (const Json::Value& row : world.tables.rows("net_fb_challenge")) {
        const int warId = row["warid"].asInt(), rank = raceRanking(world, warId).rankOf(account);
        // A race's first row that reaches the rank pays, and its later rows are skipped. This
        // needs the rows of a race together, with "last" ascending.
        if (warId == paidRace || rank == 0 || rank > row["last"].asInt()) continue;
        paidRace = warId;
        addTo(sum, goodsOf(row["itemid"]));
    }
    return sum;
}

/// The first row of a city is for its best seat, the second for all others.
Goods seatPrize(World& world, const Account& account) {
    for (const CityArenas::Seat& seat : CityArenas::of(world).seats()) {
        if (seat.holder != account.markCode) continue;
        int place = 0;
        // Seat 1 takes the city's first row; seat 3 is cut to 2 and takes the second.
        for (const Json::Value& row : world.tables.rows("net_autocz_reward"))
            if (row["warid"] == seat.warId && ++place == std::min(seat.location, 2))
                return goodsOf(row["itemid"]);
    }
    return {};
}

}  // namespace

void mailDuePrizes(World& world, Account& account) {
    constexpr int kMostDays = 7;
    constexpr struct {
        const char *title, *sender, *content;
        Goods (*prize)(World&, const Account&);
        bool weekly = false;  // on Sundays
    } kPrizes[] = {
        {"演武场名次奖", "演武场", "主君在演武场的名次，今日可得以下奖励。", arenaPrize},
        {"过关斩将名次奖", "关令", "主君在过关斩将的名次，今日可得以下奖励。", expeditionPrize},
        {"精锐军名次奖", "斥候营", "主君讨伐精锐军的名次，今日可得以下奖励。", elitePrize},
        {"试炼名次奖", "试炼使", "主君在各国试炼的名次，本周可得以下奖励。", trialPrize, true},
        {"积分赛名次奖", "演武使", "主君在积分赛的名次，本周可得以下奖励。", racePrize, true},
        {"城擂席位奖", "城守府", "主君在城中守席，今日可得以下奖励。", seatPrize},
    };
    const int today = lastPrizeDay(world.clock);
    // The day is noted before any mail goes out. A player without one is only noted, and earns
    // from the next evening on.
    const int paid = std::exchange(account.player.record<PrizesPaid>().lastDay, today);
    if (paid == 0) return;
    // At most seven evenings are made up for: paid on day 10 and called on day 20, it sends for 14
    // to 20.
    for (int day = std::max(paid, today - kMostDays) + 1; day <= today; ++day)
        for (const auto& [title, sender, content, prize, weekly] : kPrizes) {
            if (weekly && Clock::weekday(day) != 7) continue;
            if (const Goods goods = prize(world, account); !goods.empty())
                account.player.record<MailBox>().mails.push_back(
                    {title, sender, content, goods, "21:00", false, day - world.firstDayOf(account.player)});
        }
}
