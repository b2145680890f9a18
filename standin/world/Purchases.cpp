/*
 * Takes an order from payment to delivery and keeps count of what was bought. A notice marks the
 * order paid, and delivery grants its goods once, as it acts only on the paid state and leaves it
 * at once.
 */
#include "standin/world/Purchases.h"

#include <algorithm>
#include <cmath>

void tellPrices(Json::Value& row, const Tables& tables) {
    const Json::Value& charge = tables.row("net_jade_charge", "id", row["chargeID"].asInt());
    if (charge.isNull()) return;
    row["price"] = charge[tables.currency];
    // Converts in the ratio of the new price to the one in rmb: a full price of 60, with 30 rmb
    // sold at 5, becomes 10.
    if (row.isMember("fullPrice"))
        row["fullPrice"] =
            std::round(row["fullPrice"].asDouble() * row["price"].asDouble() / charge["rmb"].asDouble());
}

bool takePaymentNotice(World& world, const std::string& payId, const std::string& token) {
    auto& orders = world.record<OrderBook>().orders;
    const auto found = orders.find(payId);
    if (found == orders.end()) return false;
    Order& order = found->second;
    // A repeated notice is acknowledged without paying out again.
    if (order.state == Order::Delivered) return true;
    order.state = Order::Paid;
    order.token = token;
    // The orders of the other services wait until the game asks for them.
    if (order.payType == "WXPAY" || order.payType == "ALIPAY" || order.payType == "GOOGLEPAY")
        deliverOrder(world, order);
    return true;
}

void deliverOrder(World& world, Order& order) {
    if (order.state != Order::Paid) return;
    order.state = Order::Delivered;
    Player& player = world.accounts.at(order.markCode).player;
    player.paid += world.tables.row("net_jade_charge", "id", order.ware.chargeId)["rmb"].asInt();
    order.goods = player.grant(order.ware.deliver(player));
}

int daysLeftOf(const Json::Value& pack, const Clock& clock) {
    constexpr int kWeekly = 2;
    return pack["period"] == kWeekly ? 7 - clock.weekday() : 0;
}

int& Purchases::packsBought(const Json::Value& pack, const Clock& clock) {
    // Counts are kept under the period's last day, so a new period starts at a new key. In a week,
    // day 102 with weekday 3 and day 103 with weekday 4 both give 106.
    return packs_[{pack["id"].asInt(), clock.day() + daysLeftOf(pack, clock)}];
}

int Purchases::lastVipDay(const Clock& clock) const {
    int last = 0;
    for (const auto& [id, card] : cards) last = std::max(last, card.lastDay);
    return last >= clock.day() ? last : 0;
}

void Purchases::tell(Json::Value& snapshot, const Clock& clock) const {
    for (const auto& [price, times] : jadeBought) snapshot["rmb" + std::to_string(price)] = times;
    snapshot["VIP"] = lastVipDay(clock) != 0 ? 1 : 0;
}
