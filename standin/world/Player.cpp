/*
 * Keeps a player's heroes and goods and writes them as the JSON that replies carry. Goods are of
 * three kinds, chosen by id and category: currencies as plain sums, counted goods as one holding
 * per id, and single items as one entry apiece. What comes in goes through grant, and pay takes
 * only from the first two kinds. Holdings and items draw their net ids from one shared counter, so
 * an id names one thing across both.
 */
#include "standin/world/Player.h"

#include <algorithm>

#include "standin/world/Clock.h"

namespace {

constexpr int kConsumables = 999;  // a category

struct Currency {
    int goodsId;
    const char* key;
};
// Decides which goods are kept as sums, and under which key tellCurrencies tells each. An id added
// here is no longer looked up by category.
constexpr Currency kCurrencies[] = {{GoodsIds::Jade, "jade"},
                                    {GoodsIds::Gold, "gold"},
                                    {GoodsIds::ImprovedStone, "improvedStone"},
                                    {GoodsIds::JadeSeal, "jadeSeal"},
                                    {GoodsIds::DragonCoins, "long"},
                                    {GoodsIds::Glory, "glory"}};

bool isCurrency(int goodsId) {
    return std::ranges::find(kCurrencies, goodsId, &Currency::goodsId) != std::end(kCurrencies);
}

/// The list of the login reply that goods of a category stand in; null for single items.
const char* listOf(int category) {
    switch (category) {
        case 98:
            return "goodChip";
        case 99:
            return "heroChip";
        case 997:
            return "script";
        case 998:
            return "special";
        case kConsumables:
            return "consumes";
        default:
            return nullptr;
    }
}

Json::Value goodsRecord(int netId, int goodsId, int count) {
    Json::Value value;
    value["id"] = netId;
    value["goodID"] = goodsId;
    value["count"] = count;
    return value;
}

}  // namespace

// An item counts as one. Without strengthening properties the "properties" key is left out
// altogether.
Json::Value Player::Item::json() const {
    Json::Value value = goodsRecord(netId, goodsId, 1);
    value["starLV"] = star;
    value["heroID"] = heroId;
    value["suit"] = gem;
    for (const int property : properties) value["properties"].append(Json::objectValue)["propert"] = property;
    return value;
}

void Player::create(const std::string& roleName, int roleGender, int level) {
    name = roleName;
    gender = roleGender;
    currencies = {{kJade, 100}, {kGold, 2000}, {kStrengtheningStones, 20}};
    addHero(1, level);
}

int Player::category(int goodsId) const {
    return tables_->item(goodsId)["itid"].asInt();
}

// A hero who is there already is left untouched, level included.
bool Player::addHero(int heroId, int level) {
    const Json::Value& row = tables_->row("dic_hero", "hid", heroId);
    if (row.isNull() || heroes.contains(heroId)) return false;
    // Starts from the quality of the hero's row and raises it until the cap covers the level:
    // quality 2 caps at 40, so level 45 ends with quality 3 and a cap of 60.
    Hero& hero = heroes[heroId] = {.level = level, .quality = row["quality"].asInt()};
    while (hero.levelCap() < level) ++hero.quality;
    return true;
}

// Goes by the quality in the hero's row, not by the one the player has raised the hero to. Empty
// if the hero has no souls.
Goods Player::soulsOf(int heroId) const {
    const int goodsId = tables_->row("net_hero_list", "hid", heroId)["good_id"].asInt();
    const int quality = tables_->row("dic_hero", "hid", heroId)["quality"].asInt();
    if (goodsId == 0) return {};
    return {{goodsId, tables_->row("net_hero_quality", "quality", quality)["call_soul"].asInt()}};
}

void Player::gainExp(int heroId, int exp) {
    Hero& hero = heroes.at(heroId);
    const auto need = [this](int level) { return tables_->row("net_hero_exp", "lv", level)["exp"].asInt(); };
    // Each round pays for one level and carries the rest over: with 80 exp, a gain of 90 and a
    // need of 100, the hero rises one level and keeps 70. The step subtracts the need of the level
    // being left, since the increment comes after its use.
    for (hero.exp += exp; hero.exp >= need(hero.level); hero.exp -= need(hero.level++))
        if (hero.level >= hero.levelCap() || need(hero.level + 1) == 0) {
            // At the cap, or where the next level has no need in the table, the surplus is
            // dropped.
            hero.exp = need(hero.level);
            return;
        }
}

int Player::fittingItem(int heroId, Slot slot, int rank) const {
    const int job = tables_->row("dic_hero", "hid", heroId)["jobid"].asInt();
    // The rows of this table are taken by position, job 1 being the first.
    const Json::Value& worn = tables_->rows("dic_jobItem")[std::max(job - 1, 0)];
    // Sorted by power, weakest first; goods of equal power keep the order of the table.
    std::multimap<int, int> byPower;
    for (const Json::Value& item : tables_->rows("dic_item")) {
        const int type = item["itid"].asInt();
        if (item["isOnlyOne"] == 0 && worn[std::to_string(type)] == 1 &&
            tables_->row("dic_itemType", "itid", type)["itpos"] == static_cast<int>(slot))
            byPower.emplace(item["power"].asInt(), item["good_id"].asInt());
    }
    if (byPower.empty()) return 0;
    // A rank beyond the end gives the strongest: of five goods, rank 9 takes the one at index 4.
    return std::next(byPower.begin(), std::min(rank, static_cast<int>(byPower.size()) - 1))->second;
}

// Adds a new item without taking one from the bag or removing what the hero wears in that slot.
// Hero 0 means that nobody wears it, which is how grant fills the bag. The reference holds only
// until items grows again.
const Player::Item& Player::wear(int heroId, int goodsId) {
    everHeld.insert(goodsId);
    return items.emplace_back(Item{.netId = ++lastNetId_, .goodsId = goodsId, .heroId = heroId});
}

Json::Value Player::heroRecord(int heroId) const {
    const Hero& hero = heroes.at(heroId);
    const Json::Value& row = tables_->row("dic_hero", "hid", heroId);
    Json::Value value;
    value["heroID"] = heroId;
    value["lv"] = hero.level;
    value["EXP"] = hero.exp;
    value["jobID"] = row["jobid"];
    value["gender"] = heroId == 1 ? gender : std::max(row["gender"].asInt() - 1, 0);  // replies count from 0
    const Json::Value& plain = tables_->row("net_hero_no_dress", "hid", heroId);
    if (!plain.isNull())
        for (const char* key : {"fashion1", "fashion2"}) value[key] = plain[key];
    value["quality"] = hero.quality;
    value["grade"] = hero.grade;
    // Counts the table's attack and defence plus 20 a level, so 100 and 80 at level 10 give 380;
    // quality and equipment don't enter.
    value["cp"] = row["atk"].asInt() + row["def"].asInt() + 20 * hero.level;
    for (const auto& [goodsId, times] : hero.abilityGoods) {
        Json::Value& used = value["goods_add_attr"].append(Json::objectValue);
        used["goodID"] = goodsId;
        used["times"] = times;
    }
    value["enchant"] = hero.enchant;
    // Kept as whole tenths, told as a decimal: 25 becomes 2.5.
    for (const auto& [ability, tenths] : hero.practice) value["practice_" + ability] = tenths / 10.0;

    // Set first so that a hero without a taught skill still tells an empty object.
    value["skills"] = Json::objectValue;
    for (const auto& [skillId, taughtAt] : skillsOf(heroId)) {
        if (taughtAt > hero.level) continue;
        const auto raises = hero.skillRaises.find(skillId);
        // A taught skill starts at level 1 and the raises come on top.
        value["skills"][std::to_string(skillId)]["lv"] =
            1 + (raises == hero.skillRaises.end() ? 0 : raises->second);
    }
    return value;
}

std::map<int, int> Player::skillsOf(int heroId) const {
    const Json::Value& set =
        tables_->row("net_hero_skill", "skillid", tables_->row("dic_hero", "hid", heroId)["skill"].asInt());
    // Two parallel lists: the skill at a position is taught at the level in the same position.
    // Entries beyond the shorter list are dropped.
    const std::vector<int> ids = numbersOf(set["skid"]), levels = numbersOf(set["lv_up"]);
    std::map<int, int> skills;
    for (size_t i = 0; i < std::min(ids.size(), levels.size()); ++i) skills[ids[i]] = levels[i];
    return skills;
}

Json::Value Player::grant(const Goods& goods) {
    Json::Value told(Json::arrayValue);
    for (const auto& [goodsId, amount] : goods) {
        if (amount <= 0) continue;
        if (isCurrency(goodsId)) {
            currencies[goodsId] += amount;
        } else if (listOf(category(goodsId))) {
            Holding& holding = holdings[goodsId];
            // The net id is given once and stays with the holding, even after its count falls to
            // zero.
            if (holding.netId == 0) holding.netId = ++lastNetId_;
            holding.count += amount;
            // Tells the amount added, not the new total, which holdingRecord gives.
            told.append(goodsRecord(holding.netId, goodsId, amount));
        } else {
            for (int i = 0; i < amount; ++i) told.append(goodsRecord(wear(0, goodsId).netId, goodsId, 1));
        }
    }
    return told;
}

// The currencies are told after the grant, so the totals include it.
void Player::grant(const Goods& goods, Json::Value& reply) {
    for (const Json::Value& entry : grant(goods)) reply["goods"].append(entry);
    tellCurrencies(reply);
}

void Player::grantForShow(const Goods& goods, Json::Value& reply) {
    grant(goods, reply);
    for (const auto& [goodsId, amount] : goods)
        if (isCurrency(goodsId) && amount > 0) reply["goods"].append(goodsEntry(goodsId, amount));
}

int Player::count(int goodsId) const {
    // Single items are in neither map, so they count as 0 and pay refuses them as too few.
    if (const auto sum = currencies.find(goodsId); sum != currencies.end()) return sum->second;
    const auto holding = holdings.find(goodsId);
    return holding == holdings.end() ? 0 : holding->second.count;
}

Json::Value Player::holdingRecord(int goodsId) const {
    const Holding& holding = holdings.at(goodsId);
    return goodsRecord(holding.netId, goodsId, holding.count);
}

bool Player::isConsumable(int goodsId) const {
    return category(goodsId) == kConsumables;
}

void Player::pay(const Goods& price) {
    // The whole price is checked before anything is taken, so a refusal leaves the player as he
    // was.
    for (const auto& [goodsId, amount] : price) {
        if (amount < 0) throw Refusal{Errors::Failed, "a price below nothing"};
        if (count(goodsId) >= amount) continue;
        const int code = goodsId == kJade   ? Errors::TooLittleJade
                         : goodsId == kGold ? Errors::TooLittleGold
                                            : Errors::TooFewGoods;
        throw Refusal{code, "can't be afforded"};
    }
    // Amounts of zero are skipped, which also keeps them from creating empty entries in the maps.
    for (const auto& [goodsId, amount] : price)
        if (amount > 0) (isCurrency(goodsId) ? currencies[goodsId] : holdings[goodsId].count) -= amount;
    if (price.contains(kJade)) jadeSpent += price.at(kJade);
}

void Player::tellCurrencies(Json::Value& reply) const {
    for (const auto& [goodsId, key] : kCurrencies) reply[key] = count(goodsId);
}

int Player::vipLevel() const {
    int level = 0;
    // Looks through all rows for the highest level reached, so their order doesn't matter.
    for (const Json::Value& row : tables_->rows("net_vip"))
        if (row["rmb"].asInt() <= paid) level = std::max(level, row["viplv"].asInt());
    return level;
}

Json::Value Player::info(const Clock& clock) const {
    Json::Value value;
    tellCurrencies(value);
    value["name"] = name;
    value["vipJson"]["lv"] = vipLevel();
    value["WXAPI_KEY"] = "secret42-key";
    value["soulBoxStr"] = "有豪杰投店";
    value["hero"] = Json::arrayValue;
    for (const auto& [heroId, hero] : heroes) value["hero"].append(heroRecord(heroId));
    // Without any items the "good" key is missing, whereas "hero" is an array even when empty.
    for (const Item& item : items) value["good"].append(item.json());
    for (const auto& [goodsId, holding] : holdings)
        if (const char* const list = listOf(category(goodsId)))  // the goods may be gone from the tables
            value[list].append(holdingRecord(goodsId));
    tellRecords(value, clock);
    return value;
}
