/*
 * Keeps one shared record of the player's part in the war for the strongholds. Replies fill its
 * counters, used heroes, winners and stock of soldiers; the dispatch checks read usedHeroes,
 * pendingGuards and CurWarData together. A saved guard is booked into the same maps by
 * setGuardSucceed, without asking the server again.
 */
#include "ui/citywar/CityData.h"

#include <algorithm>

#include "base/Format.h"
#include "base/JsonRead.h"
#include "engine/scene/Director.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/state/ReplyLists.h"
#include "net/Ask.h"

// A negative time shows as 00:00. For 3725 seconds the minutes are 62 % 60 = 2 and the rest 5, so
// "02:05" gets the hour in front: "01:02:05".
std::string shortClockText(int seconds) {
    seconds = std::max(seconds, 0);
    const std::string minutes = formatText("%02d:%02d", seconds / 60 % 60, seconds % 60);
    return seconds < 3600 ? minutes : formatText("%02d:%s", seconds / 3600, minutes);
}

void takeTimeLeft(Deadline& deadline, const Json::Value& result, const char* name) {
    if (const Json::Value& seconds = memberOf(result, name); seconds.isInt())
        deadline = Deadline::in(seconds.asInt());
}

void CityArmyInfo::loadJson(const Json::Value& record) {
    *this = {};
    takeMember(ArmyId, record, "id");
    takeMember(JobId, record, "job");
    takeMember(ImgId, record, "imgid");
    takeMember(IsOpen, record, "canBuy");
    takeMember(StoreNum, record, "buyTimes");
    takeMember(ArmyName, record, "name");
    costGoods = readGoodsMap(memberOf(record, "cost"));
}

CityData* CityData::getInstance() {
    static CityData instance;
    return &instance;
}

// Clears what this reply fills, so nothing of an earlier one lingers. The shop, RemainWarId and
// CurWarData stay.
void CityData::loadInitData(const Json::Value& result) {
    EnterTimes = MaxEnter = NeedGurad = 0;
    RemainTime = {};
    usedHeroes.clear();
    pendingGuards.clear();
    takeMember(EnterTimes, result, "num");
    takeMember(MaxEnter, result, "maxNum");
    for (const Json::Value& entry : listOf(memberOf(result, "usedHero")))
        usedHeroes[intMember(entry, "heroID")] = intMember(entry, "type");
    const Json::Value& won = memberOf(result, "remainWar");
    takeMember(NeedGurad, won, "warID");
    takeTimeLeft(RemainTime, won, "time");
    for (const Json::Value& heroId : listOf(memberOf(won, "hero")))
        if (heroId.isInt()) pendingGuards.insert(heroId.asInt());
}

void CityData::loadArmyShop(const Json::Value& shop) {
    for (const Json::Value& record : listOf(shop)) {
        CityArmyInfo army;
        army.loadJson(record);
        // A record with id 0 is dropped. A known id is overwritten, and kinds that the list lacks
        // stay.
        if (army.ArmyId != 0) armyShop[army.ArmyId] = army;
    }
}

// With a filled shop `ended` runs before this returns; otherwise the handler of the reply or of
// the failure calls it.
void CityData::initCityArmy(engine::Object* asker, std::function<void(bool)> ended) {
    if (!armyShop.empty()) return ended(true);
    Ask(asker, "getArmyShop")
        .orElse([ended] { ended(false); })
        .thenList("shop", [this, ended](const Json::Value& shop) {
            loadArmyShop(shop);
            ended(true);
        });
}

void CityData::updateRemainTime() {
    if (RemainWarId == 0) return;
    Ask(engine::Director::instance().scene(), "getCityWarTime",
        SignedRequest().add("warID", RemainWarId).addToken())
        .then([this](const Json::Value& result) { takeTimeLeft(RemainTime, result, "time"); });
}

bool CityData::isCityPlayer() const {
    return history->BattleMode == BattleModes::CityWarStronghold && CurWarData.IsPlayer != 0;
}

// An unused hero is free. While a won stronghold waits, a used one may go only if he helped to win
// it; otherwise only if he leads a post of the player's own stronghold. isOwn comes first because
// getArrayHeroId gives battle units, not the player's heroes, for anyone else's.
bool CityData::isDispatchEnable(int heroId) const {
    if (!usedHeroes.contains(heroId)) return true;
    if (!pendingGuards.empty()) return pendingGuards.contains(heroId);
    return CurWarData.isOwn() && std::ranges::count(CurWarData.getArrayHeroId(), heroId) > 0;
}

bool CityData::isDispatchForce(int heroId) const {
    return valueAt(usedHeroes, heroId) == Forced;
}

// With former 3, 5 and guards 5, 8, hero 3 is freed, 5 keeps his entry and 8 becomes Placed.
// emplace leaves an existing entry alone, so a Forced hero stays Forced.
void CityData::setGuardSucceed(const std::vector<int>& former, const std::vector<int>& guards,
                               const std::map<int, int>& armyUsed) {
    const auto goesHome = [&guards](int heroId) { return std::ranges::count(guards, heroId) == 0; };
    for (const int heroId : former)
        if (goesHome(heroId)) usedHeroes.erase(heroId);
    for (const int heroId : pendingGuards)
        if (goesHome(heroId)) usedHeroes.erase(heroId);
    for (const int heroId : guards) usedHeroes.emplace(heroId, Placed);
    // Subtracts in 64 bits so that it can't overflow. A negative use returns soldiers: 10 in stock
    // and -2 used give 12.
    for (auto& [id, army] : armyShop)
        army.StoreNum = saturated(int64_t{army.StoreNum} - valueAt(armyUsed, id));
    pendingGuards.clear();
    NeedGurad = 0;
}

void CityData::clearWarData() {
    // Takes off 1 only while the count is above 0.
    EnterTimes -= EnterTimes > 0;
    RemainTime = {};
    CurWarData = {};
}
