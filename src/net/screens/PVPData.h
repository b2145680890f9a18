// The player's place in the arena, and who can be fought there.
#pragma once
#include <json/json.h>

#include <map>
#include <memory>
#include <string>

#include "engine/scene/Object.h"
#include "net/PVPActorData.h"

class PVPData : public engine::Object {
public:
    static constexpr int kAttack = 1, kDefence = 2;  // line-ups

    static PVPData* getInstance();

    /// After a login: forgets the last player's data and loads the saved attack line-up of this one.
    void init();
    void clearData();
    /// Asks the server for everything, then opens the arena, or the defence when none is set up.
    void startPVP();
    /// Takes what a purchase of more fights answers.
    void pvpSucceedJson(const Json::Value& reply);
    /// Remembers the line-up that goes into a fight, also for the next start of the game.
    void updateAtcJson(const PVPArrayInfo& attack);

    /// The war in which arena fights take place, 0 when there is none.
    int getPVPWarId() const;
    /// The hero index that a battle unit of the chosen opponent stands for; 0 for other units.
    int getActorRealId(int slot) const;

    int RandID = 0;      // the player's rank
    int EntryTimes = 0;  // fights left
    int MaxTimes = 0;
    int RefreshJade = 0;  // price of more fights
    int MapID = 0;        // battle map
    int SelectRank = 0;   // of the opponent that was chosen
    int MidIndex = 0;
    std::string MarkID;  // of the current fight, for its result
    std::map<int, PVPArrayInfo> lineups;
    std::map<int, std::shared_ptr<PVPActorData>> opponents;  // by rank; shared, a screen may outlive a reload

private:
    PVPData() = default;
    void enterArena(const Json::Value& result);
    void loadJson(const Json::Value& result);
    void loadAtkJson();
    Json::Value& savedLineup();

    std::map<int, std::map<int, Json::Value>> savedLineups_;  // by the role's number, then server id
};
