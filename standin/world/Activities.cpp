/*
 * Keeps a player's limited packs: push starts the time of one, and running lists those still to be
 * had. Both describe a pack from its table row together with the stored offer, which holds the end
 * and the number bought.
 */
#include "standin/world/Activities.h"

#include "standin/world/Purchases.h"

namespace {

// The row comes by value, since its columns are rewritten for the client.
Json::Value limitedPackRecord(Json::Value pack, const LimitedPacks::Offer& offer, const Tables& tables,
                              const Clock& clock) {
    tellPrices(pack, tables);
    pack["goods"] = goodsEntries(goodsOf(pack["goods"]));
    pack["num"] = offer.bought;
    pack["remainTime"] = static_cast<int>(offer.ends - clock.now());
    pack["isSale"] = pack["sale"].asDouble() > 0;
    return pack;
}

}  // namespace

void LimitedPacks::push(int packId, const Tables& tables, const Clock& clock, Json::Value& result) {
    const Json::Value& row = tables.row("server_limited_pack", "id", packId);
    if (row.isNull()) return;
    // Pushing a pack again starts its time anew and sets the number bought back to 0.
    offers[packId] = {.ends = clock.now() + row["hours"].asInt() * Clock::kHour};
    result["benefitsIAP"] = limitedPackRecord(row, offers[packId], tables, clock);
}

Json::Value LimitedPacks::running(const Tables& tables, const Clock& clock) const {
    // A multimap, because two packs can end at the same moment.
    std::multimap<int64_t, Json::Value> byEnd;
    for (const auto& [packId, offer] : offers)
        if (const Json::Value& row = tables.row("server_limited_pack", "id", packId);
            offer.ends > clock.now() && offer.bought < row["maxNum"].asInt())
            byEnd.emplace(offer.ends, limitedPackRecord(row, offer, tables, clock));
    Json::Value list = Json::arrayValue;
    for (const auto& [ends, pack] : byEnd) list.append(pack);
    return list;
}
