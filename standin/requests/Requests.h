// The requests that the stand-in game server knows, one table a family of features.
#pragma once
#include <json/json.h>

#include <functional>
#include <map>
#include <string>

#include "standin/world/Chance.h"
#include "standin/world/Clock.h"
#include "standin/world/Player.h"

struct Account {
    Account(int code, const Tables& tables) : markCode(code), player(tables) {}

    std::string userName, password;  // empty for a guest
    std::string openId;
    std::string token;  // while logged in
    int markCode;
    bool hasRealName = true;
    std::vector<int> recentServers;  // the last one first
    Player player;
};

/// What outlives a request.
struct World {
    explicit World(const std::string& dataFolder) : tables(dataFolder) {}

    Tables tables;
    Clock clock;
    Chance chance;
    std::map<int, Account> accounts;  // by mark code

    Account& addAccount();
};

/// Thrown by a handler that can't do what the player wants.
struct Refusal {
    int code;           // of the error texts, "net_error_msg"
    Json::Value error;  // text for a code without one, or an object
    int status = 400;
};

/// A request whose signature was right.
struct Call {
    const Json::Value& fields;
    std::string address;  // that the client reached the server at
    World& world;
    Account* account;  // of the token; there whenever it is signed

    int number(const char* field) const { return fields[field].isInt() ? fields[field].asInt() : 0; }
    std::string text(const char* field) const {
        return fields[field].isString() ? fields[field].asString() : "";
    }
    Player& player() const { return account->player; }
};

struct Request {
    /// Names in the order of the signature; "?" marks one that may be missing. Null: it isn't signed.
    const char* signedFields;
    /// Gives the "result".
    std::function<Json::Value(const Call&)> answer;
};
using Requests = std::map<std::string, Request>;

// A feature's requests stand in a file of their own and join the list in GameServer.cpp.
Requests accountRequests();
Requests sessionRequests();
Requests campaignRequests();
