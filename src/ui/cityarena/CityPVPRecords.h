// What the server tells of a city's arena.
#pragma once
#include <json/json.h>

#include <string>
#include <vector>

#include "net/PVPActorData.h"

/// Here a line-up may have gaps, which aren't sent.
using CityPVPAttackDefense = PVPArrayInfo;
/// As a request carries it.
std::string cityLineUpText(CityPVPAttackDefense lineUp);
/// The ids of its heroes, by position.
std::vector<int> heroesOf(const CityPVPAttackDefense& lineUp);

/// A clan in the ranking of an arena.
struct CityPVPRank {
    int RANK = 0;
    std::string GuildName;
    float FSCORE = 0;  // its share of the city, in percent
    int GuildLV = 0, PeopleNum = 0;
    std::string StrName;  // of its leader, whose looks follow
    int Gender = 0, Fashion1 = 0, Fashion2 = 0;

    void loadJson(const Json::Value& value);
};

/// The defender of the seat that is attacked.
struct CityPVPPlayer : PVPActorData {
    int mLocation = 0;
    bool IsNPC = false;

    void loadJson(const Json::Value& value);
};

/// A seat that the player holds.
struct CityPlayerDefense {
    int mWarID = 0, mLocation = 0, mRankID = 0;
    float mFscore = 0;
    CityPVPAttackDefense mDefLineup;

    void loadJson(const Json::Value& value);
    /// Of the first position that has one; 0 without heroes.
    int getChiefHeroId() const;
};

/// "12.3%"
std::string shareText(float percent);
