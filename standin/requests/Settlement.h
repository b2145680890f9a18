// What every battle result does to a player, whatever the mode.
#pragma once
#include "standin/requests/Requests.h"
#include "standin/world/Wars.h"

/// A won battle as its result reports it.
struct Victory {
    War war;
    int star, score;
    const Json::Value& heroes;    // ids of those who fought
    const Json::Value& consumed;  // {"id", "count"}
    const Json::Value& codes;     // of the script
};

/// The war that a request's "warID" names; refuses an unknown one.
War warOf(const Call& call);

/// A new hero comes with a plain weapon in hand, which the result tells. False for one who is there already.
bool enlist(Player& player, int heroId, int level, Json::Value& result);

/// Takes what was used up, counts the win, and pays experience, spoils and first rewards.
Json::Value settle(const Call& call, const Victory& victory);
/// A defeat costs nothing and brings nothing.
Json::Value settleDefeat(const Call& call);
