/*
 * Asks the server about a city's arena and keeps the answers for the layers to read. An entry with
 * kUnfinished goes through resumeOrShow, which opens the editor for a won seat or goes on to the
 * ranking. The ranking's reply ends in showArena, which fills the data first and then opens the
 * arena's layer. Each ranking reply resets what the last one told.
 */
#include "ui/cityarena/CityPVPData.h"

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/wars/CurrentWar.h"
#include "net/Ask.h"
#include "ui/cityarena/CityPVPArrayData.h"
#include "ui/cityarena/CityPVPMainLayer.h"
#include "ui/cityarena/CityPVPOurGuardLayer.h"
#include "ui/citywar/CityData.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/Overlays.h"

CityPVPData* CityPVPData::getInstance() {
    static CityPVPData& instance = *new CityPVPData;
    return &instance;
}

void CityPVPData::init() {
    ptrDel = nullptr;
    MidIndex = 10;
    Occupy = 0;
    lineups.clear();
    clearData();
    CityPVPArrayData::getInstance()->clearData();
}

// The assignment through the base resets just the CityPVPStanding part. Occupy, player, lineups
// and RemainTime stay, so the line-ups outlive a new ranking.
void CityPVPData::clearData() {
    static_cast<CityPVPStanding&>(*this) = {};
    mLocation = 0;
    mIsFail = false;
}

void CityPVPData::clearWarData() {
    mIsFail = false;
    player = {};
}

// A type other than kCountdown and kUnfinished counts as the ranking.
void CityPVPData::onHttpRequest(int type, int warId) {
    SignedRequest fields;
    fields.add("warID", warId);
    if (type == kCountdown)
        Ask(this, "getCityPVPWarTimeout", fields.add("location", mLocation).addToken())
            .then([this](const Json::Value& result) { takeTimeLeft(RemainTime, result, "timeount"); });
    else if (type == kUnfinished)
        Ask(this, "getIncompleteCityWar", fields.addToken()).then([this, warId](const Json::Value& result) {
            resumeOrShow(result, warId);
        });
    else
        Ask(this, "cityPVPRank", fields.addToken()).then([this](const Json::Value& result) {
            showArena(result);
        });
}

void CityPVPData::updateRemainTime() {
    if (mLocation != 0) onHttpRequest(kCountdown, WarId);
}

void CityPVPData::resumeOrShow(const Json::Value& result, int warId) {
    Occupy = 0;
    takeMember(Occupy, result, "curDefWarID");
    loadGuardJson(memberOf(result, "incompleteCityWar"));
    // A seat that waits in another arena doesn't hold up this one: asked for war 3 while the seat
    // is in war 5, it goes on to the ranking of 3. That reply then sets mLocation back to 0.
    if (mLocation == 0 || warId != WarId) return onHttpRequest(kRanking, warId);
    SceneHandler::getInstance()->addFuncLayer(CityPVPOurGuardLayer::create(GuardMode::DefendWon, ptrDel));
}

void CityPVPData::showArena(const Json::Value& result) {
    removeLoading();
    // Comes before the check and the layer, since both go by the WarId that this reply brings.
    loadRankJson(result);
    if (!qmData->cityPVPWarMap.row(WarId)) return refuseWith(LL("chengzhanwkq"));
    SceneHandler::getInstance()->addFuncLayer(CityPVPMainLayer::create());
}

void CityPVPData::loadRankJson(const Json::Value& value) {
    // Needed first, as ranks and usedHeroes are only added to below; without it a second reply
    // would pile its rows on the old ones.
    clearData();
    mIsGuid = memberOf(value, "joinGuild") == true;
    mIsOpen = memberOf(value, "isOpen") == true;
    takeMember(WarId, value, "warID");
    takeMember(CityName, value, "cityName");
    takeMember(CityNumber, value, "locationNum");
    takeMember(EntryTimes, value, "cityWarArenaNum");
    takeMember(MaxTimes, value, "totalCityWarArenaNum");
    for (const Json::Value& heroId : listOf(memberOf(value, "usedHeros")))
        if (heroId.isInt()) usedHeroes.insert(heroId.asInt());
    for (const Json::Value& row : listOf(memberOf(value, "ranks"))) ranks.emplace_back().loadJson(row);

    const Json::Value& first = memberOf(value, "champion");
    champion.loadJson(first);
    champion.Gender = genderIn(value);  // the server tells it outside of the champion
    takeMember(Fashion3, first, "fashion3");
    FaceId = faceIdOf(champion.Fashion1, champion.Fashion2, Fashion3);
}

void CityPVPData::loadGuardJson(const Json::Value& value) {
    // The size is 0 for a null value as well as for an empty object, so both leave the seat, the
    // countdown and the winners untouched.
    if (value.size() == 0) return;
    mLocation = 0;
    takeMember(WarId, value, "warID");
    takeMember(mLocation, value, "location");
    takeTimeLeft(RemainTime, value, "timeount");
    lineups[kWinners].loadJson(memberOf(value, "atkLineup"));
}

// Empty when the name has to come from the war and WarId has no row.
std::string CityPVPData::getPlayerName() const {
    if (isCityArenaWar() && !player.IsNPC) return player.Name;
    const NetWarInfo* const war = qmData->warMap.row(WarId);
    return war ? war->name : "";
}

std::string CityPVPData::getArrayData() const {
    return cityLineUpText(valueAt(lineups, kAttack));
}
