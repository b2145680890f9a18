/*
 * Works out a player's remaining great battles for the day, the price of a sweep and what a reply
 * tells of both tries and wins, from WarProgress and the game's tables.
 */
#include "standin/world/GreatBattle.h"

#include <algorithm>

#include "model/wars/GreatBattleSweep.h"

static constexpr int kGreatBattlesADay = 3;

int greatBattleTriesLeft(const World& world, Player& player) {
    int left = kGreatBattlesADay;
    // Tries aren't stored but derived from today's wins, so a battle without a win costs none. The
    // look-up leaves out wars of other kinds.
    for (const auto& [warId, standing] : player.record<WarProgress>().won)
        if (!world.tables.row("net_zmzy_war", "warid", warId).isNull())
            left -= standing.wins.today(world.clock);
    return std::max(left, 0);
}

int greatBattleSweepPrice(const Tables& tables, int warId) {
    for (const Json::Value& map : tables.rows("net_zmzy_map")) {
        const std::vector<int> wars = numbersOf(map["warid"]);
        // The price depends on the place in the map: if it lists wars 11, 12 and 13, war 13 has
        // index 2 and costs as the third.
        if (const auto war = std::ranges::find(wars, warId); war != wars.end())
            return greatBattleSweepCost(static_cast<int>(war - wars.begin()) + 1);
    }
    return 0;
}

void tellGreatBattle(const World& world, Player& player, Json::Value& result) {
    result["zmzyMaxCount"] = kGreatBattlesADay;
    result["zmzyCount"] = kGreatBattlesADay - greatBattleTriesLeft(world, player);
    for (const Json::Value& war : world.tables.rows("net_zmzy_war"))
        if (player.record<WarProgress>().won.contains(war["warid"].asInt()))
            result["zmzy"].append(Json::objectValue)["warID"] = war["warid"];
}
