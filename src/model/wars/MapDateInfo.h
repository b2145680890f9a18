// What the player has won, war by war.
#pragma once
#include <json/json.h>

#include <map>
#include <memory>

#include "model/wars/BattleGreatWar.h"
#include "model/wars/BattleImageWar.h"
#include "model/wars/BattleWolfCity.h"

struct NetWarInfo;

struct MapDateElem {
    int MAPID = 0;
    int WARID = 0;
    int STAR = 0;
    int SCORE = 0;
    int ATTACKNUM = 0;
    int RefNum = 0;  // times the attack count was refreshed

    void loadJson(const Json::Value& record);
};

class MapDateInfo {
public:
    using Elem = std::shared_ptr<MapDateElem>;  // stays readable after a reply replaced the progress

    /// Replaces the progress by the list of a reply.
    void loadJson(const Json::Value& list);
    /// Forgets the progress; chests and city-conquest ids stay.
    void clearMapDate();
    /// Forgets the city-conquest ids too, for another account.
    void resetCityWarIds() { maxCityWarId = curCityWarId = 0; }

    /// Null when the war wasn't won.
    Elem getMapDateElem(int warId) const;
    Elem getMapCityDateElem(int warId) const;
    Elem getHeroicMapDateElem(int warId) const;

    /// Kind 2 asks for the elite campaign.
    int getMaxWarId(int kind) const { return kind == 2 ? maxEliteWarId : maxWarId; }
    int getCurWarId(int kind) const { return kind == 2 ? curEliteWarId : curWarId; }
    void setMaxWarId(int warId);
    void setCurWarId(int warId);
    int getMaxCityWarId(int = 0) const { return maxCityWarId; }
    int getCurCityWarId(int = 0) const { return curCityWarId; }
    void setCurCityWarId(int warId) { curCityWarId = warId; }
    void setCityMaxWarId(int warId);
    /// The war to offer next.
    int getNextWarId(int kind) const;
    int getNextCityWarId(int first) const;

    void AddBattleWinDate(int mapId, int warId, int star, int score, int attacks);
    void AddBattleCityWinDate(int mapId, int warId, int star, int score, int attacks);
    void AddHeroicBattleWinDate(int warId, int attacks);

    /// The opened chests of a map, each → 1.
    std::map<int, int> getMapTreasure(int mapId) const;
    void addMapTreasure(int mapId, int chest, int state) { mapTreasures[mapId][chest] = state; }
    void setMapTreasure(std::map<int, std::map<int, int>> treasures) { mapTreasures = std::move(treasures); }
    int getMapTotalStar(int mapId) const;
    /// How many of a map's wars of other modes were won.
    int getRomanceWinGq(int mapId) const;
    /// How often a war that can be fought so many times a day still can, over all of its stages.
    int fightsLeft(const NetWarInfo& war) const;
    /// Whether a war was ever attacked.
    bool isPassed(int warId) const;
    /// Whether the campaign map with a running number is done.
    bool isYLTXPassed(int number) const;
    /// Whether every ordinary campaign war has its three stars.
    bool isTotalStar() const;

    BattleWolfCity* GetBattleWolfData() { return &wolfCityData; }
    BattleImageWar* GetBattleImageData() { return &imageWarData; }
    BattleGreatWar* GetBattleGreatData() { return &greatWarData; }

    std::map<int, Elem> campaignWars, cityWars, heroicWars;  // by war id
    std::map<int, std::map<int, int>> mapTreasures;          // map id → chest → state
    int maxWarId = 0, curWarId = 0;                          // highest won, last chosen
    int maxEliteWarId = 0, curEliteWarId = 0;
    int maxCityWarId = 0, curCityWarId = 0;
    BattleWolfCity wolfCityData;
    BattleImageWar imageWarData;
    BattleGreatWar greatWarData;
};
