// The season that the player has entered: its wars, bans, scores and the enemies' line-ups.
#pragma once
#include <json/json.h>

#include <map>
#include <set>
#include <string>

#include "data/rows/EquipRows.h"

struct SeasonWarUp;

class StandDetailsTool {
public:
    static StandDetailsTool* getInstance();

    /// Replaces everything but the name by a reply and reads the line-up files.
    void loadStandDetailsJson(int newSeasonId, int newSSeasonId, const Json::Value& result);
    void loadMapJson(const Json::Value& result);
    void clearStandDetails();
    void loadMapSeasonEquip();

    /// The war that is fought for a season war, 0 when unknown.
    int getNewWarId(int seasonWarId) const;
    int getWarIdScore(int seasonWarId) const;
    /// Keeps the higher score.
    void setWarIdScore(int seasonWarId, int score);
    void setWarIdActorList(int seasonWarId, std::set<int> heroIds);
    std::set<int> getMapBossActor(int seasonWarId) const;
    /// How many different heroes won the wars that a boost counts.
    int countHeroesUsed(const SeasonWarUp& boost) const;
    /// How strongly the boss of a war is reinforced, 0 not at all.
    int getBossAddAffectOrder(int seasonWarId) const;
    bool isFirstPass(int seasonWarId) const { return firstPasses.contains(seasonWarId); }
    int getFirstMaxPass() const { return firstPasses.empty() ? 0 : *firstPasses.rbegin(); }
    void addFirstPass(int seasonWarId) { firstPasses.insert(seasonWarId); }
    void AddBattleWinDate(int seasonWarId, const IntMap& /*reachedConditions*/) { addFirstPass(seasonWarId); }

    int getSeasonId() const { return seasonId; }
    void setSeasonId(int id) { seasonId = id; }
    int getSSeasonId() const { return sSeasonId; }
    void setSSeasonId(int id) { sSeasonId = id; }
    const std::string& getSeasonName() const { return seasonName; }
    void setSeasonName(std::string name) { seasonName = std::move(name); }

    int seasonId = 0;
    int sSeasonId = 0;  // names the line-up files
    std::string seasonName;
    std::map<int, int> warList;    // season war → the war that is fought
    std::map<int, int> warScores;  // best per season war
    std::set<int> bannedSkills;
    std::set<int> bannedSeids;                               // trait types
    std::map<int, std::set<int>> warHeroes;                  // heroes used per season war
    std::set<int> firstPasses;                               // season wars cleared
    std::map<int, std::map<int, NetExternalEquip>> lineups;  // season war → entry → its equipment
    std::map<int, std::map<int, int>> lineupByHero;          // season war → hero id → entry
    std::map<int, std::map<int, int>> lineupByJob;           // season war → job id → entry
};
