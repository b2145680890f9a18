// The player's standing in the war for the strongholds.
#pragma once
#include <functional>
#include <set>

#include "app/nodes/EventDelegate.h"
#include "base/Deadline.h"
#include "ui/citywar/CityWarData.h"

/// "02:03", and from an hour on "01:02:03".
std::string shortClockText(int seconds);
/// With so many left, what the time was for must be sent.
inline constexpr int kLastSeconds = 4;
/// Counts down from a reply's seconds; keeps the deadline when they aren't told.
void takeTimeLeft(Deadline& deadline, const Json::Value& result, const char* name);

/// A kind of soldiers that can stand around a general.
struct CityArmyInfo {
    int ArmyId = 0, JobId = 0, ImgId = 0, IsOpen = 0;
    int StoreNum = 0;  // in stock, without those that guard
    std::string ArmyName;
    std::map<int, int> costGoods;

    void loadJson(const Json::Value& record);
};

class CityData {
public:
    enum Use { Forced = 1, Placed = 2 };

    static CityData* getInstance();
    void init() { *this = {}; }

    void loadInitData(const Json::Value& result);
    /// Learns the kinds of soldiers in a list, and their stock.
    void loadArmyShop(const Json::Value& shop);
    /// Asks for the soldiers unless they are known. `ended` hears whether they are, while the asker lives.
    void initCityArmy(engine::Object* asker, std::function<void(bool known)> ended);

    /// Asks again for a countdown that ran on while the game slept.
    void updateRemainTime();
    std::string getTimeText() const { return shortClockText(RemainTime.secondsLeft()); }

    /// Whether the battle is for a stronghold that a player holds.
    bool isCityPlayer() const;
    /// Whether a hero may fight for a stronghold or guard the one in hand.
    bool isDispatchEnable(int heroId) const;
    /// Whether a hero must stay in the guard.
    bool isDispatchForce(int heroId) const;
    /// Books a saved guard. Its `former` heroes and the winners of the stronghold are free again unless they
    /// stand in it. `armyUsed`: army id → how many more of it guard than before.
    void setGuardSucceed(const std::vector<int>& former, const std::vector<int>& guards,
                         const std::map<int, int>& armyUsed);
    /// After a battle.
    void clearWarData();

    std::map<int, CityArmyInfo> armyShop;  // by army id
    std::map<int, int> usedHeroes;         // hero id → Use
    std::set<int> pendingGuards;           // who won the stronghold that waits for its guard
    int EnterTimes = 0, MaxEnter = 0;      // attacks left today, and of a whole day
    int NeedGurad = 0;                     // the war id of that stronghold
    Deadline RemainTime;                   // to take or to guard one
    int RemainWarId = 0;                   // whose countdown shows
    bool IsFail = false;
    CityWarData CurWarData;
    DelegateRef CurLayCountry;
};
