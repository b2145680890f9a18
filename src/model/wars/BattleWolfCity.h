// Progress on the wolf-city ladder.
#pragma once
#include <json/json.h>

#include <map>
#include <memory>

/// A stage as the server reports it.
struct WolfCityDate {
    int mWARID = 0;
    bool mIsOpen = false;
    bool mIsPass = false;
    bool mCanSweep = false;
    int mVipLV = 0;
    int mTicKet = 0;

    void loadJson(const Json::Value& record);
};

class BattleWolfCity {
public:
    using Reward = std::map<int, int>;  // 0 → goods id, 1 → count
    using Stage = std::shared_ptr<WolfCityDate>;

    /// Reads the wolf-city wars from the war table.
    BattleWolfCity();

    /// Reloads from a reply; only a full one brings the stage list and rewards.
    void LoadJsonValue(const Json::Value& result, bool full);
    void SetWolfBattleData(int warId) { wonStages[warId] = 1; }
    int GetWolfBattleState(int warId) const;
    void SetWolfTreasures(int mapId, int chest, int state) { treasures[mapId][chest] = state; }
    /// The chests of a map by number: 0 not won, 1 won, 2 opened.
    std::map<int, int> GetWolfTreasures(int mapId) const;
    /// Sets the guards of a stage once; later calls change nothing.
    void SetWolfGuardData(int warId, const std::map<int, int>& guards);
    std::map<int, int> GetWolfGuardData(int warId) const;
    const std::map<int, int>& getAllGuardActor() const { return guardHeroes; }
    const std::map<int, int>& GetWolfMapWarList() const { return wolfWars; }
    std::map<int, Stage> getWolfGLCData() const { return stageData; }
    /// 0 → state (0 no such stage, 1 open, 2 the stage before isn't won, 3 it lacks guards), 1 → war id.
    std::map<int, int> WolfIsOpen(int warId) const;
    /// Books the rewards of a reply and lists them for the player.
    void getRewardGoods(const Json::Value& result);
    int getCurPage() const { return curPage; }
    void setCurPage(int page) { curPage = page; }

    std::map<int, int> wonStages;                   // war id → 1
    std::map<int, std::map<int, int>> stageGuards;  // war id → position → hero id
    std::map<int, int> wolfWars;                    // war id → 1
    std::map<int, int> guardHeroes;                 // hero id → 1
    std::map<int, Reward> rewardList;               // of the last reply
    std::map<int, int> firstWarOfMap;               // map id → war id
    std::map<int, std::map<int, int>> treasures;    // map id → chest → state
    int curPage = 0;
    std::map<int, Stage> stageData;  // by war id
};
