// The expedition: levels held by the cast, which begin anew each day.
#include "standin/requests/Requests.h"
#include "standin/world/Wars.h"

namespace {

Json::Value expeditionLineUp(const Player& player) {
    Json::Value lineUp;
    lineUp["name"] = player.name;
    // Positions count from 1 and are written into the hero's record after it is appended.
    for (int position = 1; const auto& [heroId, hero] : player.heroes)
        lineUp["hero"].append(player.heroRecord(heroId))["index"] = position++;
    for (const Player::Item& item : player.items) lineUp["goods"].append(item.json());
    return lineUp;
}

/// The levels open in pairs, each when all before it are passed.
Json::Value expeditionData(const Call& call) {
    const World& world = call.world;
    const Json::Value& levels = world.tables.rows("net_stalker_war");
    const auto& won = call.player().record<WarProgress>().won;
    Json::Value result;
    result["data"] = Json::objectValue;
    for (unsigned index = 0, passed = 0; index < levels.size(); ++index) {
        const int warId = levels[index]["warid"].asInt();
        // Spreads the cast over the levels: with 5 members and 10 levels, index 7 gives 7 * 5 / 10
        // = 3. The quotient stays below the size of the cast because index stays below the number
        // of levels.
        const int holder = world.cast.at(index * world.cast.size() / levels.size());
        result["data"][std::to_string(warId)].append(expeditionLineUp(world.accounts.at(holder).player));
        // Rounds index down to an even number, so levels 4 and 5 both need 4 passed. This level's
        // own win is not yet counted in passed.
        if (passed >= index - index % 2) result["openWar"].append(warId);
        // A win on an earlier day counts as none.
        if (!won.contains(warId) || won.at(warId).wins.today(world.clock) == 0) continue;
        result["expedition"].append(warId);
        ++passed;
    }
    return result;
}

}  // namespace

Requests expeditionRequests() {
    return {
        {"getExpeditionData", {.signedFields = "gameToken", .answer = expeditionData, .onlyReads = true}},
    };
}
