// The little that is needed of scripts and screens that don't exist yet.
#pragma once
#include <json/json.h>

#include <map>
#include <set>
#include <string>
#include <vector>

#include "app/EventDelegate.h"
#include "base/DPoint.h"
#include "engine/scene/Layer.h"
#include "net/PVPActorData.h"

struct BeneGift;
class EventDelegate;
class HistoryActor;
class HistoryGoods;

/// The hero that an enemy stands for when another player's line-up is fought; its own id in other battles.
int opponentHeroIndex(const HistoryActor& enemy);

// Screens that a reply of the server opens, once they exist.
void openClanBoss(const std::map<int, int>& rights, const Json::Value& result, EventDelegate* owner,
                  const std::string& guildId);
void openClanSeason(const Json::Value& seasonWar);
void openMilitary(const Json::Value& result);
void openArmyShop(const Json::Value& result);
void openClanInfo(int textId);

// Screens of which the player reads that they don't exist yet.

// --- Where the city and its top bar lead

// --- Stores that stay empty

class CityPVPData {
public:
    static CityPVPData* getInstance();
    void init() { *this = {}; }
    void updateRemainTime() {}
    void clearWarData() { player = {}; }
    void setptrDel(EventDelegate* map) { owner = map; }
    /// Kind 2 enters the arena of a city.
    void onHttpRequest(int kind, int cityWarId);

    DelegateRef owner;
    int warId = 0, midIndex = 0;
    std::map<int, PVPArrayInfo> lineups;  // the player's, by kind
    std::string arrayData = "[]";         // the attacking one, as JSON
    PVPActorData player;                  // the opponent
    int opponentLocation = 0;
    bool mIsFail = false;
};
