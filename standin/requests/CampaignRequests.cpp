// Progress in the wars, and their results.
#include <algorithm>
#include <array>

#include "standin/requests/Requests.h"

namespace {

constexpr std::array kWarTables{"net_map_war", "net_map_war_elite", "net_map_city_war", "net_story_war"};

Json::Value mapInfo(const Call& call) {
    Json::Value result;
    result["MapInfo"] = Json::arrayValue;
    for (const auto& [warId, war] : call.player().wars) {
        if (war.star == 0) continue;
        Json::Value entry;
        entry["mapID"] = war.mapId;
        entry["warID"] = warId;
        entry["star"] = war.star;
        entry["score"] = war.score;
        result["MapInfo"].append(entry);
    }
    return result;
}

Json::Value plotScripts(const Call& call) {
    Json::Value result;
    result["maps"] = Json::objectValue;
    for (const auto& [scenario, wars] : call.player().plots)
        for (const int war : wars) result["maps"][std::to_string(scenario)].append(war);
    return result;
}

const Json::Value& warRow(const Tables& tables, int warId) {
    for (const char* table : kWarTables)
        if (const Json::Value& row = tables.row(table, "warid", warId); !row.isNull()) return row;
    return Json::Value::nullSingleton();
}

void takeConsumed(const Call& call, Json::Value& result) {
    Player& player = call.player();
    for (const Json::Value& used : call.fields["consumes"])
        for (auto& [goodsId, holding] : player.holdings) {
            if (used["id"] != holding.netId) continue;
            holding.count = std::max(0, holding.count - used["count"].asInt());
            Json::Value left;
            left["id"] = holding.netId;
            left["goodID"] = goodsId;
            left["count"] = holding.count;
            result["consumes"].append(left);
        }
}

/// The heroes who fought, with those who joined on the way.
void rewardHeroes(const Call& call, int exp, Json::Value& result) {
    Player& player = call.player();
    for (const Json::Value& id : call.fields["heroes"]) {
        player.addHero(id.asInt());
        if (!player.heroes.contains(id.asInt())) continue;
        player.gainExp(id.asInt(), exp);
        result["hero"].append(player.heroRecord(id.asInt()));
    }
}

Json::Value warEnd(const Call& call) {
    const int warId = call.number("warID");
    Player& player = call.player();
    Player::War& war = player.wars[warId];
    ++war.attacks;
    Json::Value result;
    if (call.number("isTrue") == 0) return result;

    const Json::Value& row = warRow(call.world.tables, warId);
    const bool first = war.star == 0;
    war.mapId = call.number("mapID");
    war.star = std::max(war.star, call.number("star"));
    war.score = std::max(war.score, call.number("score"));
    for (const Json::Value& code : call.fields["scriptCode"]) player.codes[warId].insert(code.asInt());

    takeConsumed(call, result);
    rewardHeroes(call, row["hExp"].asInt(), result);
    player.gain(10001, row["gold"].asInt(), result);
    for (const Json::Value& loot : call.world.tables.rows("net_war_good"))
        if (first && loot["warid"] == warId) player.gain(loot["good_id"].asInt(), 1, result);
    player.tellCurrencies(result);
    result["hasExp"] = true;
    return result;
}

}  // namespace

Requests campaignRequests() {
    return {
        {"getMapInfo", {"gameToken", mapInfo}},
        {"getUserPlotScript", {"gameToken", plotScripts}},
        {"warEnd",
         {"gameToken mapID warID star score heroes consumes scriptCode heroesHp isTrue roundNum stage_time "
          "max_atk max_int max_hurt reason modifyRecord",
          warEnd}},
    };
}
