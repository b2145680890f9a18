// An opponent that the arena offers: another player's defence.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "model/state/ServerRecords.h"
#include "net/PVPArrayInfo.h"

class HistoryGoods;

/// The picture of a player who wears these dresses; 1 is the plain one.
int faceIdOf(int fashion1, int fashion2, int fashion3);

/// From 1, as figures count it; records count from 0.
int genderIn(const Json::Value& record);

class PVPActorData {
public:
    void loadJson(const Json::Value& value);
    /// Makes battle units of its heroes, on the lent hero records.
    void initHeroList();
    /// The hero index that one of those units stands for; 0 for other units.
    int getActorRealId(int slot) const;

    int RankID = 0;
    std::string Name;
    int Gender = 0;
    int Fashion1 = 0, Fashion2 = 0, Fashion3 = 0;
    int FaceId = 0;  // of its figure
    int WinNum = 0, LoseNum = 0;
    bool IsVIP = false;
    int e_VipLv = 0;
    PVPArrayInfo defLineup;
    std::map<int, HeroElem> opponentHeroes;  // by hero id
    std::vector<GoodsElem> opponentGoods;
    std::map<int, int> slotMap;  // hero id → hero index of its battle unit

private:
    void initFashion();
    /// Calls take(hero, item) for everything that its heroes wear.
    template <class Take>
    void eachWorn(Take take);
};
