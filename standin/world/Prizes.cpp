#include "standin/world/Prizes.h"

#include <utility>

#include "standin/world/Arena.h"
#include "standin/world/CityArenas.h"
#include "standin/world/MailBox.h"

namespace {

struct PrizesPaid : Record {
    int lastDay = 0;
};

int lastPrizeDay(const Clock& clock) {
    constexpr int64_t kFromNineToMidnight = 3 * Clock::kHour;
    return clock.day() - (clock.secondsLeftToday() > kFromNineToMidnight ? 1 : 0);
}

Goods arenaPrize(World& world, const Account& account) {
    constexpr int kLastRanks[] = {1, 10, 100};  // of the rows "id" 1 to 3
    const int rank = Arena::of(world).rankOf(account);
    const auto tier = std::ranges::lower_bound(kLastRanks, rank);
    if (rank == 0 || tier == std::end(kLastRanks)) return {};
    const auto row = static_cast<int>(tier - std::begin(kLastRanks)) + 1;
    return goodsOf(world.tables.row("net_autopvp_reward", "id", row)["itemid"]);
}

/// The first row of a city is for its best seat, the second for all others.
Goods seatPrize(World& world, const Account& account) {
    for (const CityArenas::Seat& seat : CityArenas::of(world).seats()) {
        if (seat.holder != account.markCode) continue;
        int place = 0;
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
    } kPrizes[] = {
        {"演武场名次奖", "演武场", "主君在演武场的名次，今日可得以下奖励。", arenaPrize},
        {"城擂席位奖", "城守府", "主君在城中守席，今日可得以下奖励。", seatPrize},
    };
    const int today = lastPrizeDay(world.clock);
    const int paid = std::exchange(account.player.record<PrizesPaid>().lastDay, today);
    if (paid == 0) return;
    for (int day = std::max(paid, today - kMostDays) + 1; day <= today; ++day)
        for (const auto& [title, sender, content, prize] : kPrizes)
            if (const Goods goods = prize(world, account); !goods.empty())
                account.player.record<MailBox>().mails.push_back(
                    {title, sender, content, goods, "21:00", false, day - account.player.firstDay});
}
