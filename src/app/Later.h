// The little that is needed of scripts and screens that don't exist yet.
#pragma once
#include <json/json.h>

#include <map>
#include <string>
#include <vector>

#include "base/DPoint.h"
#include "engine/scene/Layer.h"

class EventDelegate;
class HistoryActor;

/// Plays how a unit's buff begins or ends on the battle screen; nothing while none is open.
void showBuffChange(HistoryActor& unit, int buffId);

/// The hero that an enemy stands for when another player's line-up is fought; its own id in other battles.
int opponentHeroIndex(const HistoryActor& enemy);

/// Where skill animations are shown, over the map.
class ActionLayer : public engine::Layer {
public:
    /// Lets the running animations follow the map view.
    void SetActionPosition() {}
};

/// Opens the story map or the battle, as the scene mode of the game says. Neither exists yet.
void openScene();

// Screens that a reply of the server opens, once they exist.
/// Boards: 0 expedition, 1 world, 2 elite war, 3 recharges.
void openRankingBoard(const Json::Value& result, int board);
void openClanHome(const Json::Value& result);
void openClanList(const Json::Value& result);
/// At the player's place, with the fight that was broken off.
void openCountryMap(const Json::Value& position);
void openArenaHome();
/// The line-up that defends the player's place in the arena.
void openArenaDefence();

// Screens of which the player reads that they don't exist yet.
/// Leads a new player from the creation of the role into war 500. While that has no screen the player is back
/// on the start screen with the new role.
void openFirstBattle(engine::Layer& roleCreation, EventDelegate* startScreen);
/// Takes the place of the start screen.
void openHomeHub(engine::Layer& startScreen);

/// Purchases. None is ever under way, so that no result concerns one.
class PaymentTools {
public:
    static PaymentTools* getInstance();
    void paymentResult(const std::string&) {}
    void nativeXiaoMipayResult(const std::string&, int, int) {}
    void onPayResult(int, const char*, int, const char*, bool) {}
    void onHuaWeiPayResult(int, int, const char*, const char*, const char*, int, const char*, const char*) {}
    void setHuaWeiPayInfo(const char*, const char*) {}
    std::string getHuaweiData(int) { return "null"; }  // from any thread
};
class AndroidTools {
public:
    static AndroidTools* getInstance();
    std::string getNotifyUrl() { return ""; }  // from any thread
};

/// Shows the player what came: goods id → count.
void showReceivedGoods(const std::map<int, int>& goods);

/// Leads a new player through the first steps. Nothing starts it yet.
class GuideLayer {
public:
    static GuideLayer* getInstance();
    void updateGuide() {}
};

// Countdowns that ran on while the game slept are asked for again. Nothing starts one yet.
class CityData {
public:
    static CityData* getInstance();
    void updateRemainTime() {}
};
class CityPVPData {
public:
    static CityPVPData* getInstance();
    void updateRemainTime() {}
};
class BeneLimitDaily {
public:
    static BeneLimitDaily* getInstance();
    bool initTime() { return true; }
};

/// The opponents of the expedition.
class BattleLadder {
public:
    static BattleLadder* getInstance();
    /// The name that the server gave an opponent; empty for an unknown one.
    std::string GetBattleActorName(int heroId, int kind) const;
    void ClearAllData() { names.clear(); }

    std::map<int, std::map<int, std::string>> names;  // hero id → kind
};

// What script commands remember until the next battle.
class ScriptConfigOwnForce {
public:
    inline static int scene_flag = 0;
};
class ScriptExtendTest122 {
public:
    inline static std::map<int, std::map<int, int>> m_mOldAttr;  // hero → 0 HP, 1 MP
};
