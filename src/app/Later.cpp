#include "app/Later.h"

#include "app/EventDelegate.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "data/rows/RowTables.h"
#include "model/state/History.h"
#include "net/ITools.h"
#include "net/PVPData.h"
#include "ui/hub/Net_HomePage.h"

using namespace engine;

int opponentHeroIndex(const HistoryActor& enemy) {
    return history->BattleMode == BattleModes::Arena ? PVPData::getInstance()->getActorRealId(enemy.actorId)
                                                     : enemy.actorId;
}

HistoryActor* CityWarData::initArmyActor(int jobId, int n) const {
    constexpr int kFirstSoldier = 100;
    const int slot = kFirstSoldier + n;
    const JobAttr* const job = jobId > 0 ? qmData->dic_job.row(jobId - 1) : nullptr;
    ActorAttr *const source = job ? qmData->dic_hero.row(job->cityWar - 1) : nullptr, *const copy =
                                                                                          qmData->dic_hero
                                                                                              .row(slot);
    HistoryActor* const soldier = history->heroes.find(slot);
    if (!source || !copy || !soldier) return nullptr;
    qmData->CopyActor2toActor1(copy, source);
    copy->name = source->name;
    soldier->init(slot);
    return soldier;
}

std::string CityData::getTimeText() const {
    const std::string minutes = formatText("%02d:%02d", RemainTime / 60 % 60, RemainTime % 60);
    return RemainTime < 3600 ? minutes : formatText("%02d:%s", RemainTime / 3600, minutes);
}

bool CityData::isCityPlayer() const {
    return history->BattleMode == BattleModes::CityWarStronghold && CurWarData.heldByPlayer;
}

PaymentTools* PaymentTools::getInstance() {
    static PaymentTools instance;
    return &instance;
}
AndroidTools* AndroidTools::getInstance() {
    static AndroidTools instance;
    return &instance;
}

static void announce(const char* key) {
    ITools::getInstance()->createGlobalPrompt(LL(key), false);
}
static void notBuiltYet() {
    ITools::getInstance()->removeLoading();
    announce("jingqingqidai");
}

void openClanHome(const Json::Value&) {
    notBuiltYet();
}
void openClanList(const Json::Value&) {
    notBuiltYet();
}
void openCountryMap(const Json::Value&) {
    ITools::getInstance()->removeLoading();
}

// --- Where the city and its top bar lead

static void backToTheHub() {
    Net_HomePage::open();
    notBuiltYet();
}

// Challenges
void openWolfCity() {
    notBuiltYet();
}
void openMirrorWar() {
    notBuiltYet();
}

// Regions
void EliteArmyData::startPVP() {
    notBuiltYet();
}
void CityPVPData::onHttpRequest(int, int) {
    notBuiltYet();
}

// Story scenarios
void openScenarioDetails(int) {
    backToTheHub();
}
void openScenarios() {
    backToTheHub();
}
void openScoreRace(int) {
    notBuiltYet();
}

// Season war
void openSeasonList(const Json::Value&) {
    backToTheHub();
}

// Activities
void openActivities() {
    notBuiltYet();
}
void openSignIn() {
    notBuiltYet();
}
void openActivityWar(int) {
    notBuiltYet();
}
void openActivityWarNotice(const std::map<int, int>&) {
    notBuiltYet();
}
void openFirstRechargePack(int) {
    notBuiltYet();
}

// Payments
void openBenefits(int) {
    notBuiltYet();
}
void openLimitedPacks() {
    notBuiltYet();
}
void openLimitedPack(std::shared_ptr<BeneGift>) {}
void openGoldExchange(EventDelegate*) {
    notBuiltYet();
}
void openRechargeRewards(const Json::Value&) {
    notBuiltYet();
}
void openRecharge(EventDelegate*) {
    notBuiltYet();
}

// --- Stores that stay empty

SevenDaysDaily* SevenDaysDaily::getInstance() {
    static SevenDaysDaily instance;
    return &instance;
}
void SevenDaysDaily::initOnHttp() {
    notBuiltYet();
}

CityData* CityData::getInstance() {
    static CityData instance;
    return &instance;
}
CityPVPData* CityPVPData::getInstance() {
    static CityPVPData instance;
    return &instance;
}
EliteArmyData* EliteArmyData::getInstance() {
    static EliteArmyData instance;
    return &instance;
}

// The way back from a season's war
void openSeasonMap(int) {
    backToTheHub();
}

// What a victory has opened
void openFeatureNotice(int) {}
