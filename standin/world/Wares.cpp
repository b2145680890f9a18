// What can be ordered. The kinds have separate ranges of ids.
#include <optional>

#include "standin/world/Activities.h"
#include "standin/world/Purchases.h"
#include "standin/world/Seasons.h"

namespace {

using Found = std::optional<Ware>;

// Being sold out throws, which ends the search in wareOf(), whereas an empty Found lets the next
// kind try. The check is made when the ware is looked up; `deliver` doesn't repeat it.
Ware wareUnless(bool soldOut, const Json::Value& row, std::function<Goods(Player&)> deliver) {
    if (soldOut) throw Refusal{Errors::NoTriesLeft, "sold out"};
    return {row["chargeID"].asInt(), std::move(deliver)};
}

// An unknown id reads as 0 jade and so isn't found. The lambda may keep a reference to the row,
// because Tables::change() keeps old rows alive.
Found jadeWare(World& world, Player&, const OrderItem& item) {
    const Json::Value& row = world.tables.row("net_jade_charge", "id", item.id);
    if (row["jade"].asInt() == 0) return {};
    return Ware{
        item.id, [&row](Player& buyer) {
            // The count goes by price, so rows of the same price share one first purchase. With
            // "jade" 60, "first_jade" 60 and "give_jade" 6 the first brings 120 and later ones 66.
            const bool isFirst = buyer.record<Purchases>().jadeBought[row["rmb"].asInt()]++ == 0;
            return Goods{{kJade, row["jade"].asInt() + row[isFirst ? "first_jade" : "give_jade"].asInt()}};
        }};
}

Found packWare(World& world, Player& player, const OrderItem& item) {
    const Json::Value& row = world.tables.row("server_pack", "id", item.id);
    if (row.isNull()) return {};
    const int bought = player.record<Purchases>().packsBought(row, world.clock);
    return wareUnless(bought >= row["maxNum"].asInt(), row, [&row, &clock = world.clock](Player& buyer) {
        // Counts in the period that runs at delivery, which may be a later one than that of the
        // order.
        ++buyer.record<Purchases>().packsBought(row, clock);
        return goodsOf(row["goods"]);
    });
}

Found limitedPackWare(World& world, Player& player, const OrderItem& item) {
    // Without an offer of their own players don't find the pack, even if the table has it.
    const auto& offers = player.record<LimitedPacks>().offers;
    const auto offer = offers.find(item.id);
    if (offer == offers.end()) return {};
    const Json::Value& row = world.tables.row("server_limited_pack", "id", item.id);
    const bool soldOut = offer->second.bought >= row["maxNum"].asInt();
    return wareUnless(soldOut, row, [&row, id = item.id](Player& buyer) {
        ++buyer.record<LimitedPacks>().offers[id].bought;
        return goodsOf(row["goods"]);
    });
}

Found fundWare(World& world, Player& player, const OrderItem& item) {
    const Json::Value& row = world.tables.row("server_fund", "id", item.id);
    if (row.isNull()) return {};
    const auto& funds = player.record<Purchases>().fundsBoughtOn;
    return wareUnless(funds.contains(item.id), row, [&clock = world.clock, id = item.id](Player& buyer) {
        // The purchase itself brings no goods, just the day from which the fund is known to be
        // bought. A second delivery leaves the first day as it is.
        buyer.record<Purchases>().fundsBoughtOn.emplace(id, clock.day());
        return Goods();
    });
}

Found cardWare(World& world, Player&, const OrderItem& item) {
    constexpr int kDaysOfCard = 30;
    const Json::Value& row = world.tables.row("server_card", "id", item.id);
    if (row.isNull()) return {};
    return wareUnless(false, row, [&row, &clock = world.clock](Player& buyer) {
        Purchases::Card& card = buyer.record<Purchases>().cards[row["id"].asInt()];
        // A new or lapsed card starts afresh as if it had ended yesterday, so that today counts:
        // bought on day 100 it lasts to 129. Bought again on day 110 it goes on to 159 and keeps
        // its first day. On its last day it still counts as running.
        if (const int today = clock.day(); card.lastDay < today) card = {today, today - 1};
        card.lastDay += kDaysOfCard;
        return Goods{{kJade, row["jade"].asInt()}};
    });
}

/// It pays in souls, since the goods of an order bring no hero.
Found offerWare(World& world, Player& player, const OrderItem& item) {
    constexpr int kSoulIds = 3000;
    const Json::Value& row = world.tables.row("server_offer", "id", item.id);
    const std::vector<int> heroes = numbersOf(row["heroes"]);
    // Choices count from 1. An unknown offer has no heroes, so it ends here as well.
    if (item.choiceId < 1 || item.choiceId > std::ssize(heroes)) return {};
    const auto& offers = player.record<Invitations>().offers;
    // "Sold out" means here that the player holds no such invitation, and delivery uses it up.
    return wareUnless(!offers.contains(item.id), row,
                      [&row, hero = heroes[static_cast<size_t>(item.choiceId - 1)]](Player& buyer) {
                          buyer.record<Invitations>().offers.erase(row["id"].asInt());
                          // The id of a hero's souls is 3000 more than the hero's: hero 27 has
                          // 3027.
                          return Goods{{kSoulIds + hero, row["souls"].asInt()}};
                      });
}

Found sevenDayWare(World& world, Player& player, const OrderItem& item) {
    // The same "sid" finds the day, which has the charge, and the task, which has the goods. A day
    // without a charge isn't for sale.
    const Json::Value& row = world.tables.row("server_seven_day", "id", item.sid);
    if (row["chargeID"].asInt() == 0) return {};
    const Json::Value& task = world.tables.row("server_seven_task", "id", item.sid);
    const std::pair claim{item.sid, task["gid"].asInt()};
    const auto& taken = player.record<SevenDayClaims>().taken;
    return wareUnless(taken.contains(claim), row, [&task, claim](Player& buyer) {
        buyer.record<SevenDayClaims>().taken.insert(claim);
        return goodsOf(task["goods"]);
    });
}

Found seasonCardWare(World& world, Player& player, const OrderItem& item) {
    const Json::Value& row = world.tables.row("server_season_card", "id", item.fid);
    // The order's id names the fund and its "fid" the card; both have to exist, and a card without
    // a price can't be bought.
    if (world.tables.row("server_season_fund", "aid", item.id).isNull() || row["price"].asInt() == 0)
        return {};
    const auto& cards = player.record<SeasonPart>().cardsBought;
    return wareUnless(cards.contains(item.fid), row, [id = item.fid](Player& buyer) {
        // Only noted, without goods. SeasonPart::release() clears the set, so the card can be
        // bought again for another season.
        buyer.record<SeasonPart>().cardsBought.insert(id);
        return Goods();
    });
}

}  // namespace

Ware wareOf(World& world, Player& player, const OrderItem& item) {
    // The first kind that knows the item wins, so ids mustn't overlap. The list needs functions of
    // one signature, which is why some take a player whom they don't use.
    for (const auto find :
         {jadeWare, packWare, limitedPackWare, fundWare, cardWare, offerWare, sevenDayWare, seasonCardWare})
        if (const Found ware = find(world, player, item)) return *ware;
    throw Refusal{Errors::NotOpen, "not on sale"};
}
