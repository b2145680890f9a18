/*
 * Holds the arena state that screens and fights read, fed from two sources. Server replies fill
 * the rank, the fights left, the defence line-up and the opponents, and each full reply replaces
 * the last one. The attack line-up comes from a file on the device that keeps one for each pair of
 * role and server. Both the login data and the current server id have to be set before init, since
 * they choose the line-up.
 */
#include "net/screens/PVPData.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "base/SavedJson.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/Ask.h"
#include "ui/arena/PVPArrayLayer.h"
#include "ui/arena/PVPHomeLayer.h"
#include "ui/kit/Toast.h"

using namespace engine;

static constexpr const char* kLineUpFile = "pvpArray.dat";

PVPData* PVPData::getInstance() {
    static PVPData& instance = *new PVPData;
    return &instance;
}

void PVPData::init() {
    // Cleared here and not in clearData, which also runs on each full reply and must leave the
    // attack line-up alone.
    lineups[kAttack].clearArray();
    clearData();
    MidIndex = 10;
    loadAtkJson();
}

void PVPData::clearData() {
    RandID = EntryTimes = MaxTimes = RefreshJade = MapID = SelectRank = 0;
    MarkID.clear();
    lineups[kDefence].clearArray();
    opponents.clear();
}

// --- From the server

void PVPData::startPVP() {
    Ask(this, "chooseData").then([this](const Json::Value& result) { enterArena(result); });
}

void PVPData::enterArena(const Json::Value& result) {
    if (intMember(result, "isTrue") != 0) {
        loadJson(result);
        SceneHandler::getInstance()->addFuncLayer(PVPHomeLayer::create());
    } else {
        // Only the map is taken from such a reply; the other fields keep their values until a full
        // one arrives.
        takeMember(MapID, result, "map");
        refuseWith(LL("mustsetdefend"));
        SceneHandler::getInstance()->addFuncLayer(PVPArrayLayer::create(kDefence, false));
    }
}

void PVPData::loadJson(const Json::Value& result) {
    // This also resets SelectRank and MarkID, so an opponent has to be chosen again after a
    // reload.
    clearData();
    takeMember(RandID, result, "ranking");
    takeMember(EntryTimes, result, "playNum");
    takeMember(MaxTimes, result, "maxPlayNum");
    takeMember(RefreshJade, result, "refreshJade");
    takeMember(MapID, result, "map");
    lineups[kDefence].loadJson(memberOf(result, "defLineup"));
    for (const Json::Value& record : listOf(memberOf(result, "arr"))) {
        const auto opponent = std::make_shared<PVPActorData>();
        opponent->loadJson(record);
        // The rank is the key, so loadJson has to run first. Of two records with the same rank the
        // later one stays.
        opponents[opponent->RankID] = opponent;
    }
}

void PVPData::pvpSucceedJson(const Json::Value& reply) {
    EntryTimes = RefreshJade = 0;
    takeMember(EntryTimes, reply, "playNum");
    takeMember(RefreshJade, reply, "refreshJade");
}

// --- The attack line-up of every role on this device

Json::Value& PVPData::savedLineup() {
    // Creates a null entry when this role has nothing saved on this server, so the result can be
    // both read and assigned to.
    return savedLineups_[history->loginInfo->markCode][qmData->currentServerId];
}

void PVPData::loadAtkJson() {
    savedLineups_.clear();
    Json::Value document;
    readSavedJson(kLineUpFile, document);
    for (const Json::Value& user : listOf(document)) {
        int userId = 0, serverId = 0;
        takeMember(userId, user, "userid");
        for (const Json::Value& server : listOf(memberOf(user, "serverData"))) {
            takeMember(serverId, server, "serverid");
            savedLineups_[userId][serverId] = memberOf(server, "array");
        }
    }
    lineups[kAttack].loadJson(savedLineup());
}

void PVPData::updateAtcJson(const PVPArrayInfo& attack) {
    lineups[kAttack] = attack;
    // Changes just the entry of the current role and server. The file is then written anew from
    // the whole map, which keeps the line-ups of the others.
    savedLineup() = lineups[kAttack].saveJson();
    Json::Value document = Json::arrayValue;
    for (const auto& [userId, servers] : savedLineups_) {
        Json::Value user;
        user["userid"] = userId;
        for (const auto& [serverId, lineup] : servers) {
            Json::Value server;
            server["serverid"] = serverId;
            server["array"] = lineup;
            user["serverData"].append(server);
        }
        document.append(user);
    }
    writeSavedJson(kLineUpFile, document);
}

// --- For the fight

int PVPData::getPVPWarId() const {
    for (const auto& [warId, war] : qmData->warMap)
        if (war->battleMode == BattleModes::Arena) return warId;
    return 0;
}

int PVPData::getActorRealId(int slot) const {
    // SelectRank is a key of opponents, not a position in it. Without such an opponent the answer
    // is 0.
    const std::shared_ptr<PVPActorData> opponent = valueAt(opponents, SelectRank);
    return opponent ? opponent->getActorRealId(slot) : 0;
}
