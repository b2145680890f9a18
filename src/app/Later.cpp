#include "app/Later.h"

#include "app/EventDelegate.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "data/rows/RowTables.h"
#include "model/state/History.h"
#include "net/ITools.h"
#include "net/PVPData.h"
#include "ui/citywar/CityData.h"

using namespace engine;

int opponentHeroIndex(const HistoryActor& enemy) {
    if (const CityData& cities = *CityData::getInstance(); cities.isCityPlayer())
        return cities.CurWarData.getActorRealId(enemy.actorId);
    return history->BattleMode == BattleModes::Arena ? PVPData::getInstance()->getActorRealId(enemy.actorId)
                                                     : enemy.actorId;
}

static void announce(const char* key) {
    ITools::getInstance()->createGlobalPrompt(LL(key), false);
}
static void notBuiltYet() {
    ITools::getInstance()->removeLoading();
    announce("jingqingqidai");
}

void openClanBoss(const std::map<int, int>&, const Json::Value&, EventDelegate*, const std::string&) {
    notBuiltYet();
}
void openClanSeason(const Json::Value&) {
    notBuiltYet();
}
void openMilitary(const Json::Value&) {
    notBuiltYet();
}
void openArmyShop(const Json::Value&) {
    notBuiltYet();
}
void openClanInfo(int) {
    notBuiltYet();
}

// --- Where the city and its top bar lead

// Regions
void CityPVPData::onHttpRequest(int, int) {
    notBuiltYet();
}

// --- Stores that stay empty

CityPVPData* CityPVPData::getInstance() {
    static CityPVPData instance;
    return &instance;
}
