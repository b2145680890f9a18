#include "app/Later.h"

#include "app/EventDelegate.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "data/rows/RowTables.h"
#include "model/state/History.h"
#include "model/wars/GuideTool.h"
#include "net/ITools.h"
#include "net/PVPData.h"

using namespace engine;

int opponentHeroIndex(const HistoryActor& enemy) {
    return history->BattleMode == BattleModes::Arena ? PVPData::getInstance()->getActorRealId(enemy.actorId)
                                                     : enemy.actorId;
}

void showBuffChange(HistoryActor&, int) {}

BattleLadder* BattleLadder::getInstance() {
    static BattleLadder instance;
    return &instance;
}

std::string BattleLadder::GetBattleActorName(int heroId, int kind) const {
    return valueAt(valueAt(names, heroId), kind);
}

PaymentTools* PaymentTools::getInstance() {
    static PaymentTools instance;
    return &instance;
}
AndroidTools* AndroidTools::getInstance() {
    static AndroidTools instance;
    return &instance;
}

void openScene() {}
void openRankingBoard(const Json::Value&, int) {}
void openClanHome(const Json::Value&) {}
void openClanList(const Json::Value&) {}
void openCountryMap(const Json::Value&) {}
void openArenaHome() {}
void openArenaDefence() {}

static void announce(const char* key) {
    ITools::getInstance()->createGlobalPrompt(LL(key), false);
}

void openFirstBattle(Layer& roleCreation, EventDelegate* startScreen) {
    GuideTool* const guide = GuideTool::getInstance();
    guide->prepareBattle(500);
    guide->setbIsInitialization(true);  // another server may be chosen yet
    announce("jingqingqidai");
    if (startScreen) startScreen->updateState();
    roleCreation.removeFromParent();
}
void openHomeHub(Layer&) {
    announce("citywarcurcitynotopen");
}

void showReceivedGoods(const std::map<int, int>& goods) {
    std::string names;
    for (const auto& [goodsId, count] : goods)
        names += (names.empty() ? "" : LL("dunhao")) + HistoryGoods(goodsId).GetGoodsName(count);
    if (!names.empty()) ITools::getInstance()->createGlobalPrompt(formatText(LL("huodess"), names), true);
}

GuideLayer* GuideLayer::getInstance() {
    static GuideLayer instance;
    return &instance;
}

CityData* CityData::getInstance() {
    static CityData instance;
    return &instance;
}
CityPVPData* CityPVPData::getInstance() {
    static CityPVPData instance;
    return &instance;
}
BeneLimitDaily* BeneLimitDaily::getInstance() {
    static BeneLimitDaily instance;
    return &instance;
}
