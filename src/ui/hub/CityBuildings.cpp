/*
 * Holds the table of the city's buildings and decides who may enter them. A gate compares the
 * progress kept in history with its own bar and, if asked to tell, gives the reason for a refusal.
 * enterBuilding runs the gate, opens the screen and then removes the hub where the table says so.
 * The smithy and the clan have no row and make their checks in functions of their own.
 */
#include "ui/hub/CityBuildings.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "net/screens/GetNetDateTool.h"
#include "ui/arena/PVPSelectLayer.h"
#include "ui/campaign/DestroySixCountriesLayer.h"
#include "ui/draws/PubDrinkLayer.h"
#include "ui/equipment/smithy/EquipmentUp.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/hub/mail/MailLayer.h"
#include "ui/kit/ReachCondition.h"
#include "ui/kit/Toast.h"
#include "ui/modes/BigMapSelectLayer.h"
#include "ui/modes/BloodyBattleSelectLayer.h"
#include "ui/modes/daily/DailySceneLayer.h"
#include "ui/scenarios/story/RomanceLayer.h"
#include "ui/shops/GoodsShopLayer.h"
#include "ui/shops/GoodsStoreLayer.h"

namespace {

// Returns false whatever `tell` is, so a gate can be written as `met || lockedBecause(...)`: the
// reason is told when the condition fails, and the gate stays shut.
bool lockedBecause(const std::string& reason, bool tell) {
    if (tell) refuseWith(reason);
    return false;
}

int lordLevel() {
    // The lord has key 0 here. Without him the level counts as 0, which keeps the level gates
    // shut.
    const HistoryActor* const lord = history->heroes.find(0);
    return lord ? levelOf(*lord) : 0;
}

// Searches by position, the running number of a map, and not by the key of the table. An unknown
// number gives an empty text.
std::string chapterGateText(int chapter) {
    for (const auto& [mapId, map] : qmData->net_map_name)
        if (map.position == chapter) return formatText(LL("gqopencondition"), map.name);
    return "";
}

bool openToAll(bool) {
    return true;
}

// The number is a template argument because a gate is a plain function pointer, which can't carry
// a captured value.
template <int chapter>
bool afterChapter(bool tell) {
    return isPastCampaignMap(chapter, tell);
}

template <int level>
bool fromLordLevel(bool tell) {
    return lordLevel() >= level || lockedBecause(formatText(LL("openafterherolv"), level), tell);
}

bool rankingGate(bool tell) {
    constexpr int kLevel = 50;
    return lordLevel() >= kLevel || lockedBecause(formatText(LL("duoshaojikaiqipaihangbang"), kLevel), tell);
}

bool withFourHeroes(bool tell) {
    return history->army.size() >= 4 || lockedBecause(LL("pubdrinkopen"), tell);
}

bool withSixVeterans(bool tell) {
    return isReachCondition(6, 100, tell);
}

void openMailBox() {
    SceneHandler::getInstance()->addFuncLayer(MailLayer::create(Net_HomePage::current()));
}

// cityBuilding uses the value of Building as index: Mail is 2 and must be the third row. A row put
// elsewhere would give its neighbours the wrong door. The last `true` is replacesHub.
constexpr CityBuilding kCityBuildings[] = {
    {Building::Campaign, {700, 254}, openToAll, [] { DestroySixCountriesLayer::open(); }, true},

    {Building::Scenarios, {826, 180}, afterChapter<6>, [] { RomanceLayer::open(); }, true},

    {Building::Mail, {716, 116}, openToAll, openMailBox},

    {Building::Challenges, {564, 206}, afterChapter<4>, [] { BloodyBattleSelectLayer::open(); }},

    {Building::Shop, {410, 138}, openToAll, GoodsShopLayer::open},

    {Building::Tavern, {966, 118}, withFourHeroes, PubDrinkLayer::open},

    {Building::Daily, {392, 258}, fromLordLevel<25>, DailySceneLayer::open},

    {Building::Arena, {1060, 222}, fromLordLevel<30>, PVPSelectLayer::open},

    {Building::Ranking, {218, 300}, rankingGate, [] { GetNetDateTool::getInstance()->SendWorldRankData(); }},

    {Building::Store, {576, 61}, fromLordLevel<50>, GoodsStoreLayer::open},

    {Building::Regions, {1000, 163}, withSixVeterans, [] { BigMapSelectLayer::open(); }},
};

}  // namespace

bool isPastCampaignMap(int number, bool tell) {
    return history->mapProgress->isYLTXPassed(number) || lockedBecause(chapterGateText(number), tell);
}

bool isReadyForClans(bool tell) {
    // Asked with false, so that the clan's own reason is told here and not a second one by
    // isReachCondition.
    return isReachCondition(8, 40, false) || lockedBecause(LL("xybgssjwjkq"), tell);
}

std::span<const CityBuilding> cityBuildings() {
    return kCityBuildings;
}

const CityBuilding& cityBuilding(Building id) {
    return kCityBuildings[static_cast<size_t>(id)];
}

bool enterBuilding(Building id) {
    const CityBuilding& building = cityBuilding(id);
    if (!building.gate(true)) return false;
    // Fetched before open(), so the hub removed below is the one the player came from, whatever
    // the new screen changes.
    Net_HomePage* const hub = Net_HomePage::current();
    building.open();
    if (building.replacesHub && hub) hub->removeFromParent();
    return true;
}

bool enterSmithy() {
    constexpr int kAllEquipment = 3;
    if (history->GetAllTreasure(kAllEquipment).empty()) return lockedBecause(LL("mybwkyqh"), true);
    EquipmentUp::open();
    return true;
}

bool enterClan() {
    if (!isReadyForClans(true)) return false;
    // True means that the question went out, not that a clan screen is already open.
    GetNetDateTool::getInstance()->SendClanInfoData();
    return true;
}
