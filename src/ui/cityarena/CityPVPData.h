// The arena of the city that was last asked for, the fight in it, and a seat that waits for its defence.
#pragma once
#include <map>
#include <set>

#include "app/nodes/EventDelegate.h"
#include "base/Deadline.h"
#include "engine/scene/Object.h"
#include "ui/cityarena/CityPVPRecords.h"

/// What the ranking's reply tells.
struct CityPVPStanding {
    bool mIsOpen = false;
    bool mIsGuid = false;  // the player is in a clan
    int WarId = 0;
    std::string CityName;
    int CityNumber = 0;                // of seats
    int EntryTimes = 0, MaxTimes = 0;  // attacks left, and in all
    std::vector<CityPVPRank> ranks;
    std::set<int> usedHeroes;
    CityPVPRank champion;
    int Fashion3 = 0, FaceId = 0;  // of the champion's leader
};

class CityPVPData : public engine::Object, public CityPVPStanding {
public:
    static constexpr int kRanking = 0, kCountdown = 1, kUnfinished = 2;  // requests
    static constexpr int kAttack = 1, kWinners = 2;                      // line-ups

    static CityPVPData* getInstance();
    /// After a login: forgets everything of the last player.
    void init();
    void clearData();
    void clearWarData();

    /// kRanking opens the arena. kUnfinished does so too, unless a seat won there still needs its defence.
    void onHttpRequest(int type, int warId);
    /// Asks again for a countdown that ran on while the game slept.
    void updateRemainTime();
    void loadRankJson(const Json::Value& value);
    /// Takes an "incompleteCityWar"; an empty one changes nothing.
    void loadGuardJson(const Json::Value& value);

    /// For the battle's titles; a defender that the server made up bears the name of the war.
    std::string getPlayerName() const;
    bool isDispatchEnable(int heroId) const { return !usedHeroes.contains(heroId); }
    void updateAtcJson(const CityPVPAttackDefense& attack) { lineups[kAttack] = attack; }
    /// The attack line-up as requests carry it.
    std::string getArrayData() const;

    int Occupy = 0;  // war id of the arena in which the player has seats
    int MidIndex = 8;
    CityPVPPlayer player;
    bool mIsFail = false;
    std::map<int, CityPVPAttackDefense> lineups;
    int mLocation = 0;    // of the seat that waits for its defence
    Deadline RemainTime;  // to set it
    DelegateRef ptrDel;   // the map of the cities

private:
    void resumeOrShow(const Json::Value& result, int warId);
    void showArena(const Json::Value& result);
};
