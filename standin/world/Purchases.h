// Orders, and what a player has bought and claimed of the benefits.
#pragma once
#include <functional>
#include <set>

#include "standin/world/World.h"

/// What "createOrder" names.
struct OrderItem {
    int id = 0, choiceId = 0, fid = 0, sid = 0;
};

/// Something that the player may buy now.
struct Ware {
    int chargeId = 0;  // 0 for what is free
    /// Notes the purchase and answers the goods to grant.
    std::function<Goods(Player& buyer)> deliver;
};
/// Throws a Refusal for what isn't on sale, or is sold out.
Ware wareOf(World& world, Player& player, const OrderItem& item);

struct Order {
    enum State { Open, Paid, Delivered, Cancelled };

    int markCode = 0;
    std::string payType;
    Ware ware;
    State state = Open;
    std::string token = {};  // of the service's notice
    Json::Value goods = {};  // that it brought
};

struct OrderBook : Record {
    std::map<std::string, Order> orders;  // by pay id
};

/// Fills in what a row's charge costs, and brings its "fullPrice" into the same money.
void tellPrices(Json::Value& row, const Tables& tables);

/// Takes a service's word that an order was paid. Says false for an unknown order.
bool takePaymentNotice(World& world, const std::string& payId, const std::string& token);
/// Credits an order that is paid; does nothing in another state.
void deliverOrder(World& world, Order& order);

struct Purchases : Record {
    struct Card {
        int firstDay = 0, lastDay = 0, claimedOn = 0;
    };

    /// The last day of the card that runs longest; 0 without one.
    int lastVipDay(const Clock& clock) const;
    /// How often a row of "server_pack" was bought in the period that runs.
    int& packsBought(const Json::Value& pack, const Clock& clock);
    void tell(Json::Value& snapshot, const Clock& clock) const override;

    std::map<int, int> jadeBought;          // price → how often
    std::map<int, int> fundsBoughtOn;       // fund id → day
    std::map<int, Card> cards;              // by card id
    std::set<std::pair<int, int>> claimed;  // id and tier, of what pays once
    Daily<std::set<int>> vipGifts;          // levels
    Daily<int> goldBought;

private:
    std::map<std::pair<int, int>, int> packs_;  // by pack id and last day of the period
};

/// The days that are left after today of a pack's period.
int daysLeftOf(const Json::Value& pack, const Clock& clock);
