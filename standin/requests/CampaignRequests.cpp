// Progress in the wars.
#include "standin/requests/Requests.h"
#include "standin/world/Wars.h"

namespace {

Json::Value mapInfo(const Call& call) {
    Json::Value result;
    result["MapInfo"] = Json::arrayValue;
    for (const auto& [warId, war] : call.player().record<WarProgress>().won) {
        if (!war.isTold) continue;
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
    for (const auto& [scenario, wars] : call.player().record<WarProgress>().plots)
        for (const int war : wars) result["maps"][std::to_string(scenario)].append(war);
    return result;
}

}  // namespace

Requests campaignRequests() {
    return {
        {"getMapInfo", {"gameToken", mapInfo}},
        {"getUserPlotScript", {"gameToken", plotScripts}},
    };
}
