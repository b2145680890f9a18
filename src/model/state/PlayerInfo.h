// The player's account as the server last sent it.
#pragma once
#include <map>
#include <memory>
#include <string>

#include "base/Deadline.h"
#include "model/state/ServerRecords.h"

/// Reloaded whole at every login. What is no number, text or list in the reply keeps its empty value.
class PlayerInfo {
public:
    template <class Record>
    using Records = std::map<int, std::shared_ptr<Record>>;  // shared: a screen may outlive a reload

    bool loadJson(const Json::Value& value);
    /// Reloads heroes, items and holdings only.
    void updateHeroGoodsConsumeChipJson(const Json::Value& value);
    /// Reloads how often jade was bought only.
    void loadPurchases(const Json::Value& value);
    /// The hero with id 1; null before the first login.
    std::shared_ptr<HeroElem> getMainHero() const;
    /// Its level; 1 when there is none.
    int getPlaysLv() const;
    /// Counts one purchase at a price of 6 to 648.
    void setBuyJadeState(int price);
    int getBuyJadeState(int price) const;
    /// Fights on a war since the server's last midnight.
    int fightsToday(int warId) const;
    void countFight(int warId);

    Records<HeroElem> heroMap;    // by hero id
    Records<GoodsElem> goodsMap;  // by position in the reply
    Records<ConsumeElem> consumeMap, heroChipMap, goodsChipMap, specialMap, scriptMap;  // by goods id
    std::map<int, std::map<int, int>> warCountMap;  // war id → 0 attacks of a day, 1 refreshes
    Deadline warCountDayEnds = Deadline::never();
    std::map<int, std::map<int, int>> scriptCodeMap;   // war id → story flag → 1
    std::map<int, std::map<int, int>> mapTreasureMap;  // map id → chest → state
    std::map<int, int> mapCityMap;                     // city id → 1
    std::map<int, std::string> payIdMap;
    std::map<int, int> purchases;  // price → how often

    int Gold = 0, Jade = 0, ImprovedStone = 0, JadeSeal = 0, LongCoin = 0, Glory = 0;
    int VIP = 0, VipLv = 0, VIPExp = 0, VIPNextExp = 0;
    std::string Name;
    int PlayerHead = 0;
    int PlayerLV = 0, PlayerExp = 0, PlayerNextExp = 0;
    int HasUnion = 0;
    int LastMapID = 0, LastWarID = 0;
    int LoginNum = 0;
    int eLeadFashion = 0, eLeadWapFashion = 0;  // what the main hero wears
    int TotalCP = 0;                            // combat power of all heroes
    std::string strPubInfo;                     // soul-box text
    std::string WXAPIKEY;                       // secret: never logged
    bool bIsOpenWar = true;                     // battle tower
    bool bIsOpenSeasonEnter = true;
    bool bIsOpenScrpitShop = true;

private:
    void loadPlayer(const Json::Value& value);
    /// Notes an item that the main hero wears when it is a fashion.
    void setLeadFashion(int goodsId);
};
