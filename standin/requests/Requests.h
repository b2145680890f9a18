// The requests that the stand-in game server knows, one table a family of features.
#pragma once
#include <json/json.h>

#include <functional>
#include <map>
#include <string>

#include "standin/world/World.h"

/// A request whose signature was right.
struct Call {
    const Json::Value& fields;  // without token and signature, and with its digest for a "password"
    std::string address;        // that the client reached the server at
    World& world;
    Account* account;        // of the token; there whenever it is signed
    Player* army = nullptr;  // that of a season, in the place of the account's own

    int number(const char* field) const { return fields[field].isInt() ? fields[field].asInt() : 0; }
    std::string text(const char* field) const {
        return fields[field].isString() ? fields[field].asString() : "";
    }
    Player& player() const { return army ? *army : account->player; }
};

struct Request {
    /// Names in the order of the signature; "?" marks one that may be missing. Null: it isn't signed.
    const char* signedFields;
    /// Gives the "result".
    std::function<Json::Value(const Call&)> answer;
    /// A battle's result: sent twice in a row, it is carried out once and gets the same reply.
    bool isResult = false;
    /// The client asks again at once while the "status" is 0, so that answer is held back a little.
    bool isPolled = false;
    /// The start screen sends it, where a player whose login has ended can log in again.
    bool isFromStart = false;
    /// It changes nothing, so a start needn't do it again. For those that would hold it up.
    bool onlyReads = false;
};
using Requests = std::map<std::string, Request>;

/// A result of one member.
inline Json::Value objectWith(const char* name, Json::Value value) {
    Json::Value result;
    result[name] = std::move(value);
    return result;
}
inline Json::Value affirmed(bool isTrue = true) {
    return objectWith("isTrue", isTrue ? 1 : 0);
}

// A feature's requests stand in a file of their own and join the list in GameServer.cpp.
Requests accountRequests();
Requests sessionRequests();
Requests campaignRequests();
Requests modeRequests();
Requests countryRequests();
Requests eliteArmyRequests();
Requests clanBattleRequests();
Requests militaryRequests();
Requests scenarioRequests();
Requests stageLadderRequests();
Requests heroRequests();
Requests seasonRequests();
Requests seasonRewardRequests();
Requests warEntryRequests();
Requests warResultRequests();
Requests equipmentRequests();
Requests expeditionRequests();
Requests trialRequests();
Requests rankingRequests();
Requests arenaRequests();
Requests clanRequests();
Requests clanWorkRequests();
Requests cityArenaRequests();
Requests mailRequests();
Requests orderRequests();
Requests benefitRequests();
Requests itemRequests();
Requests shopRequests();
Requests drawRequests();
Requests activityRequests();
Requests calendarRequests();

/// Lets the requests that do a clan's task count for it.
void countTowardsClanTasks(Requests& requests);
