/*
 * Turns the server's reply into the account's maps and numbers, and keeps the counts of purchases
 * and fights going between replies. loadJson starts from an empty object and passes the reply to
 * loadPlayer for the plain values and to updateHeroGoodsConsumeChipJson for heroes and goods, then
 * reads the map and war progress itself. The two partial reloads can also run alone and then leave
 * the other fields as they are. Fight counts hold only until warCountDayEnds, which both
 * fightsToday and countFight check.
 */
#include "model/state/PlayerInfo.h"

#include "base/JsonRead.h"
#include "data/rows/Cell.h"
#include "model/Arithmetic.h"

namespace {

// Serves twice: loadPurchases builds the member names from it, such as "rmb6", and setBuyJadeState
// accepts no other price.
constexpr int kPurchasePrices[] = {6, 12, 30, 98, 328, 648};

/// Of two records with one goods id the later one stays.
PlayerInfo::Records<ConsumeElem> holdings(const Json::Value& list) {
    PlayerInfo::Records<ConsumeElem> records;
    for (const Json::Value& json : listOf(list)) {
        const auto record = std::make_shared<ConsumeElem>();
        record->loadJson(json);
        records[record->GoodID] = record;
    }
    return records;
}

// Starts from 1, so a switch that the reply doesn't mention counts as on.
bool switchedOn(const Json::Value& configs, const char* name) {
    int open = 1;
    takeMember(open, configs, name);
    return open != 0;
}

}  // namespace

// The fresh object drops everything of the former account, so a member missing in this reply can't
// keep an old value. Records that a screen still holds live on through their shared pointers.
bool PlayerInfo::loadJson(const Json::Value& value) {
    *this = PlayerInfo();
    loadPlayer(value);
    updateHeroGoodsConsumeChipJson(value);
    for (const Json::Value& city : listOf(memberOf(value, "mapCity"))) mapCityMap[Cell(city).number()] = 1;
    eachNumbered(memberOf(value, "mapTreasures"), [this](int mapId, const Json::Value& chests) {
        eachNumbered(chests, [&](int chest, const Json::Value& state) {
            mapTreasureMap[mapId][chest] = Cell(state).number();
        });
    });
    eachNumbered(memberOf(value, "warCount"), [this](int warId, const Json::Value& counts) {
        // Both counts are set to 0 first, so a record without "num" or "refNum" still has its two
        // entries.
        std::map<int, int>& entry = warCountMap[warId] = {{0, 0}, {1, 0}};
        takeMember(entry[0], counts, "num");
        takeMember(entry[1], counts, "refNum");
    });
    // The counts just read belong to the current day. Until this is set the deadline is never, and
    // counts wouldn't run out.
    warCountDayEnds = Deadline::atHour(24);
    eachNumbered(memberOf(value, "scriptCodes"), [this](int warId, const Json::Value& codes) {
        for (const Json::Value& code : listOf(codes)) scriptCodeMap[warId][Cell(code).number()] = 1;
    });
    // The keys are positions from 0. An id that can't be read as text still takes its place as an
    // empty string, so those after it keep their positions.
    for (const Json::Value& id : listOf(memberOf(value, "payIDs")))
        payIdMap[static_cast<int>(payIdMap.size())] =
            id.isConvertibleTo(Json::stringValue) ? id.asString() : std::string();
    return true;
}

void PlayerInfo::loadPurchases(const Json::Value& value) {
    for (const int price : kPurchasePrices)
        takeMember(purchases[price], value, "rmb" + std::to_string(price));
}

void PlayerInfo::loadPlayer(const Json::Value& value) {
    loadPurchases(value);
    takeMember(Gold, value, "gold");
    takeMember(Jade, value, "jade");
    takeMember(ImprovedStone, value, "improvedStone");
    takeMember(JadeSeal, value, "jadeSeal");
    takeMember(LongCoin, value, "long");
    takeMember(Glory, value, "glory");
    takeMember(Name, value, "name");
    takeMember(PlayerHead, value, "head");
    takeMember(VIPExp, value, "VIPExp");
    takeMember(VIPNextExp, value, "VIPNextExp");
    takeMember(PlayerLV, value, "lv");
    takeMember(PlayerExp, value, "exp");
    takeMember(PlayerNextExp, value, "nextExp");
    takeMember(HasUnion, value, "hasUnion");
    takeMember(LastMapID, memberOf(value, "lastWar"), "mapID");
    takeMember(LastWarID, memberOf(value, "lastWar"), "warID");
    takeMember(LoginNum, memberOf(value, "login"), "loginNum");
    takeMember(VipLv, memberOf(value, "vipJson"), "lv");
    takeMember(VIP, value, "VIP");
    takeMember(strPubInfo, value, "soulBoxStr");
    takeMember(WXAPIKEY, value, "WXAPI_KEY");

    // "configs" wins when it is there. Otherwise a "gtOpen" beside the other members counts, but
    // only as a true or false, and the other two switches keep their values.
    if (value.isObject() && value.isMember("configs")) {
        const Json::Value& configs = memberOf(value, "configs");
        bIsOpenWar = switchedOn(configs, "gtOpen");
        bIsOpenSeasonEnter = switchedOn(configs, "swOpen");
        bIsOpenScrpitShop = switchedOn(configs, "rcdhOpen");
    } else if (const Json::Value& tower = memberOf(value, "gtOpen"); tower.isBool()) {
        bIsOpenWar = tower.asBool();
    }
}

// Builds new records instead of changing the old ones, so a screen that holds a hero or an item
// keeps the former state until it asks again.
void PlayerInfo::updateHeroGoodsConsumeChipJson(const Json::Value& value) {
    heroMap.clear();
    TotalCP = 0;
    for (const Json::Value& json : listOf(memberOf(value, "hero"))) {
        const auto hero = std::make_shared<HeroElem>();
        hero->loadJson(json);
        heroMap[hero->HeroID] = hero;
        // Summed here from the heroes, so it is up to date after each reload; a sum beyond the
        // range of int wraps around.
        TotalCP = wrappingAdd(TotalCP, hero->HeroCP);
    }
    goodsMap.clear();
    for (const Json::Value& json : listOf(memberOf(value, "good"))) {
        const auto item = std::make_shared<GoodsElem>();
        item->loadJson(json);
        // Keyed by position, since one goods id may come several times as separate items.
        goodsMap[static_cast<int>(goodsMap.size())] = item;
        if (item->HeroID == kLordId) setLeadFashion(item->GoodID);
    }
    consumeMap = holdings(memberOf(value, "consumes"));
    heroChipMap = holdings(memberOf(value, "heroChip"));
    goodsChipMap = holdings(memberOf(value, "goodChip"));
    specialMap = holdings(memberOf(value, "special"));
    scriptMap = holdings(memberOf(value, "script"));
}

// Goods without a row are passed over. Clothes and weapon skin have a field each, so one doesn't
// displace the other; of two worn items of one kind the later in the reply stays.
void PlayerInfo::setLeadFashion(int goodsId) {
    const GoodsItem* row = qmData->dic_item.row(goodsId);
    if (!row) return;
    if (row->goodsType == kGoodsFashion || row->goodsType == kGoodsFullFashion) eLeadFashion = goodsId;
    if (row->goodsType == kGoodsWeaponSkin) eLeadWapFashion = goodsId;
}

std::shared_ptr<HeroElem> PlayerInfo::getMainHero() const {
    return valueAt(heroMap, kLordId);
}

int PlayerInfo::getPlaysLv() const {
    const auto hero = getMainHero();
    return hero ? hero->LV : 1;
}

// Other prices are ignored, so the map gains no entries for them. Adding in 64 bits lets a full
// counter stay at its maximum instead of overflowing.
void PlayerInfo::setBuyJadeState(int price) {
    if (std::ranges::find(kPurchasePrices, price) == std::end(kPurchasePrices)) return;
    purchases[price] = saturated(int64_t{purchases[price]} + 1);
}

int PlayerInfo::getBuyJadeState(int price) const {
    return valueAt(purchases, price);
}

// Past the deadline the answer is 0, but the stored counts stay until countFight clears them, so
// asking changes nothing.
int PlayerInfo::fightsToday(int warId) const {
    return warCountDayEnds.hasPassed() ? 0 : valueAt(valueAt(warCountMap, warId), 0);
}

/// The entries of yesterday stay, since they also tell which wars were won.
void PlayerInfo::countFight(int warId) {
    if (warCountDayEnds.hasPassed()) {
        // Only the attacks start again at 0; the refreshes under key 1 keep their number.
        for (auto& [id, counts] : warCountMap) counts[0] = 0;
        // Without a new deadline each further fight would clear the counts again, and fightsToday
        // would stay at 0.
        warCountDayEnds = Deadline::atHour(24);
    }
    // The first fight on a war creates its entry here, starting from 0.
    int& fights = warCountMap[warId][0];
    fights = wrappingAdd(fights, 1);
}
