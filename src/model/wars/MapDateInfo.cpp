/*
 * Keeps the won wars in three maps, for the campaign, city conquest and the rest, and works out
 * from them and the war table which war comes next, how many stars a map has and how many fights
 * are left. A reply rebuilds the records through loadJson; after a win, the Add methods extend
 * them and count the fight with the player. The highest won ids are kept beside the maps, as the
 * choice of the next war starts from them.
 */
#include "model/wars/MapDateInfo.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"

namespace {

using Elem = MapDateInfo::Elem;
using Elems = std::map<int, Elem>;

enum StageKind { kOrdinary = 0, kElite = 2 };
constexpr int kModeWarsMap = 9998;  // of wars that lie on no map

bool isStage(const NetWarInfo* war, int mode, int stageKind) {
    return war && war->battleMode == mode && war->stageKind == stageKind;
}

/// The war that follows another one in the war table; null after the last.
const NetWarInfo* warAfter(int warId) {
    // Finds the first id above warId, so gaps between ids do no harm and warId itself needn't be
    // in the table.
    const auto next =
        std::ranges::upper_bound(qmData->warMap, warId, {}, [](auto& entry) { return entry.first; });
    return next == qmData->warMap.end() ? nullptr : next->second;
}

int firstId(const auto& wars) {
    return wars.empty() ? 0 : wars.begin()->first;
}

/// The war last chosen counts until a higher one is won.
void raise(int& highest, int& chosen, int warId) {
    // Winning an old war again changes nothing: with 12 as the highest and 5 chosen, war 9 leaves
    // both, while war 13 makes them 13 and 0.
    if (warId <= highest) return;
    highest = warId;
    chosen = 0;
}

void recordWin(Elems& wars, int mapId, int warId, int star, int score, int attacks) {
    Elem& elem = wars[warId];
    // The lookup above leaves a null pointer for a war that is new here, so its record is made
    // before the values are merged.
    if (!elem) elem = std::make_shared<MapDateElem>(MapDateElem{.MAPID = mapId, .WARID = warId});
    // Stars and score keep their best value while attacks add up: 3 stars followed by 2 stay 3.
    elem->STAR = std::max(elem->STAR, star);
    elem->SCORE = std::max(elem->SCORE, score);
    elem->ATTACKNUM = wrappingAdd(elem->ATTACKNUM, attacks);
}

MapDateElem firstWinOutsideCampaigns(int warId) {
    const NetWarInfo* war = qmData->warMap.row(warId);
    MapDateElem elem{.MAPID = war ? war->mapId : 0, .WARID = warId};
    // Modes that aren't listed keep the map id of the war's row and 0 stars; a war that the table
    // lacks has map id 0 unless the mode sets it.
    switch (history->BattleMode) {
        case BattleModes::Activity:
        case BattleModes::ClanSeason:
            elem.MAPID = kModeWarsMap;
            break;
        case BattleModes::Scenario:
        case BattleModes::WolfCity:
        case BattleModes::Mirror:
        case BattleModes::ClanBoss:
            elem.STAR = 1;
    }
    return elem;
}

}  // namespace

void MapDateElem::loadJson(const Json::Value& record) {
    takeMember(MAPID, record, "mapID");
    takeMember(WARID, record, "warID");
    takeMember(STAR, record, "star");
    takeMember(SCORE, record, "score");
}

void MapDateInfo::loadJson(const Json::Value& list) {
    clearMapDate();
    for (const Json::Value& record : listOf(list)) {
        const auto elem = std::make_shared<MapDateElem>();
        elem->loadJson(record);
        const int warId = elem->WARID;
        // The attack counts come from the player's warCountMap and not from the record, so that
        // map must be up to date before this list is read.
        const auto& counts = valueAt(history->playerInfo->warCountMap, warId);
        elem->ATTACKNUM = valueAt(counts, 0);
        elem->RefNum = valueAt(counts, 1);

        const NetWarInfo* war = qmData->warMap.row(warId);
        const int mode = war ? war->battleMode : BattleModes::None;
        // A war that the table lacks has the mode None and so lands in heroicWars.
        Elems& wars = mode == BattleModes::Campaign       ? campaignWars
                      : mode == BattleModes::CityConquest ? cityWars
                                                          : heroicWars;
        wars[warId] = elem;
        // The highest ids are compared record by record, so the order of the list doesn't matter.
        // The one for city conquest continues from its earlier value, which clearMapDate keeps.
        if (isStage(war, BattleModes::Campaign, kOrdinary)) maxWarId = std::max(maxWarId, warId);
        if (isStage(war, BattleModes::Campaign, kElite)) maxEliteWarId = std::max(maxEliteWarId, warId);
        if (isStage(war, BattleModes::CityConquest, kOrdinary)) maxCityWarId = std::max(maxCityWarId, warId);
    }
}

void MapDateInfo::clearMapDate() {
    campaignWars.clear();
    cityWars.clear();
    heroicWars.clear();
    maxWarId = curWarId = maxEliteWarId = curEliteWarId = 0;
}

Elem MapDateInfo::getMapDateElem(int warId) const {
    return valueAt(campaignWars, warId);
}
Elem MapDateInfo::getMapCityDateElem(int warId) const {
    return valueAt(cityWars, warId);
}
Elem MapDateInfo::getHeroicMapDateElem(int warId) const {
    return valueAt(heroicWars, warId);
}

void MapDateInfo::setMaxWarId(int warId) {
    const NetWarInfo* war = qmData->warMap.row(warId);
    if (!war) return;
    // A war of another stage kind moves neither pair of ids.
    if (war->stageKind == kElite) raise(maxEliteWarId, curEliteWarId, warId);
    if (war->stageKind == kOrdinary) raise(maxWarId, curWarId, warId);
}

// Unlike setMaxWarId, this accepts an id that the table lacks and stores it as the ordinary
// choice.
void MapDateInfo::setCurWarId(int warId) {
    const NetWarInfo* war = qmData->warMap.row(warId);
    (war && war->stageKind == kElite ? curEliteWarId : curWarId) = warId;
}

void MapDateInfo::setCityMaxWarId(int warId) {
    const NetWarInfo* war = qmData->warMap.row(warId);
    if (war && war->stageKind == kOrdinary) raise(maxCityWarId, curCityWarId, warId);
}

int MapDateInfo::getNextWarId(int kind) const {
    // Each kind but 0 counts as elite here, whereas getMaxWarId asks for exactly 2.
    const bool elite = kind != kOrdinary;
    const int highest = elite ? maxEliteWarId : maxWarId;
    if (highest > 0) {
        const NetWarInfo* next = warAfter(highest);
        const int otherKind = elite ? kOrdinary : kElite;
        // The next war is offered if it is a campaign war and not of the opposite kind; otherwise
        // the highest won one is offered again. After ordinary war 30, an ordinary 31 gives 31, an
        // elite 31 gives 30.
        return next && next->battleMode == BattleModes::Campaign && next->stageKind != otherKind ? next->warId
                                                                                                 : highest;
    }
    // Without an elite win, the first war of the first map of this kind is offered. Maps without
    // wars are passed over, and if none is left, the first war of the whole table serves.
    if (elite)
        for (const auto& [mapId, map] : qmData->net_map_name)
            if (map.model == kind)
                if (const int first = firstId(valueAt(qmData->mapWarIndex, mapId))) return first;
    return firstId(qmData->warMap);
}

int MapDateInfo::getNextCityWarId(int first) const {
    // A nonzero argument asks for the very first city war, which is also the answer before any
    // win.
    if (first != 0 || maxCityWarId <= 0) return firstId(qmData->cityWarMap);
    const NetWarInfo* next = warAfter(maxCityWarId);
    return next && next->battleMode == BattleModes::CityConquest ? next->warId : maxCityWarId;
}

void MapDateInfo::AddBattleWinDate(int mapId, int warId, int star, int score, int attacks) {
    setMaxWarId(warId);
    recordWin(campaignWars, mapId, warId, star, score, attacks);
    history->playerInfo->countFight(warId);
}

void MapDateInfo::AddBattleCityWinDate(int mapId, int warId, int star, int score, int attacks) {
    setCityMaxWarId(warId);
    recordWin(cityWars, mapId, warId, star, score, attacks);
    history->playerInfo->countFight(warId);
}

void MapDateInfo::AddHeroicBattleWinDate(int warId, int attacks) {
    Elem& elem = heroicWars[warId];
    // Stars and map id are fixed by the first win, under the mode of that moment; later wins add
    // attacks alone.
    if (!elem) elem = std::make_shared<MapDateElem>(firstWinOutsideCampaigns(warId));
    elem->ATTACKNUM = wrappingAdd(elem->ATTACKNUM, attacks);
    history->playerInfo->countFight(warId);
}

std::map<int, int> MapDateInfo::getMapTreasure(int mapId) const {
    std::map<int, int> opened = valueAt(mapTreasures, mapId);
    // Works on a copy, so mapTreasures keeps the real states. A chest on record counts as opened
    // whatever its state.
    for (auto& [chest, state] : opened) state = 1;
    return opened;
}

int MapDateInfo::getMapTotalStar(int mapId) const {
    int stars = 0;
    // A war that wasn't won has no record and adds nothing.
    for (const auto& [warId, position] : valueAt(qmData->mapWarIndex, mapId))
        if (const Elem elem = getMapDateElem(warId)) stars = wrappingAdd(stars, elem->STAR);
    return stars;
}

int MapDateInfo::getRomanceWinGq(int mapId) const {
    const IntMap& wars = valueAt(qmData->mapWarIndex, mapId);
    return static_cast<int>(
        std::ranges::count_if(wars, [this](auto& war) { return heroicWars.contains(war.first); }));
}

int MapDateInfo::fightsLeft(const NetWarInfo& war) const {
    const PlayerInfo& player = *history->playerInfo;
    // A war without stages is counted under its own id. For one with 3 stages, the loop adds up
    // the fights of stages 0, 1, 2 and 3.
    int fights = war.stage > 0 ? 0 : player.fightsToday(war.warId);
    // Those of a screen that chooses no stage count under 0.
    for (int stage = 0; war.stage > 0 && stage <= war.stage; ++stage)
        fights = wrappingAdd(fights, player.fightsToday(stageWarId(war.warId, stage)));
    // Fights beyond the limit count as the limit: 5 a day with 7 fought leaves 0, with 2 fought
    // leaves 3. The inner max keeps the bounds of clamp in order when the limit is negative, and
    // such a limit is returned unchanged.
    return war.numberBattle - std::clamp(fights, 0, std::max(war.numberBattle, 0));
}

bool MapDateInfo::isPassed(int warId) const {
    return history->playerInfo->warCountMap.contains(warId);
}

bool MapDateInfo::isYLTXPassed(int number) const {
    for (const auto& [mapId, map] : qmData->net_map_name) {
        if (map.position != number) continue;
        const IntMap& wars = valueAt(qmData->mapWarIndex, mapId);
        // Compares with the map's highest war id: with wars 41 to 45, the map is done once
        // maxWarId reaches 45. A map without wars isn't done, and further maps of the same
        // position aren't looked at.
        return !wars.empty() && maxWarId >= wars.rbegin()->first;
    }
    return false;
}

bool MapDateInfo::isTotalStar() const {
    constexpr int kStarsOfWar = 3;
    int64_t missing = 0;
    for (const auto& [warId, war] : qmData->warMap) {
        if (!isStage(war, BattleModes::Campaign, kOrdinary)) continue;
        const Elem elem = getMapDateElem(warId);
        // A war without a record lacks all three stars. The sum has 64 bits so that a long table
        // can't overflow it.
        missing += kStarsOfWar - int64_t{elem ? elem->STAR : 0};
    }
    return missing <= 0;
}
