#include "standin/world/Player.h"

#include <algorithm>

namespace {

struct Currency {
    int goodsId;
    const char* key;
};
constexpr Currency kCurrencies[] = {{10000, "jade"},     {10001, "gold"}, {10002, "improvedStone"},
                                    {10003, "jadeSeal"}, {10004, "long"}, {10005, "glory"}};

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
        case 999:
            return "consumes";
        default:
            return nullptr;
    }
}

Json::Value record(int netId, int goodsId, int count) {
    Json::Value value;
    value["id"] = netId;
    value["goodID"] = goodsId;
    value["count"] = count;
    return value;
}

}  // namespace

void Player::create(const std::string& roleName, int roleGender) {
    name = roleName;
    gender = roleGender;
    currencies = {{10000, 100}, {10001, 2000}, {10002, 20}};
    addHero(1);
}

int Player::category(int goodsId) const {
    return tables_->row("dic_item", "good_id", goodsId)["itid"].asInt();
}

void Player::addHero(int heroId, int level) {
    const Json::Value& row = tables_->row("dic_hero", "hid", heroId);
    if (row.isNull() || heroes.contains(heroId)) return;
    const Json::Value& reached = tables_->row("net_hero_exp", "lv", level);
    heroes[heroId] = {level, level > 1 ? reached["exp"].asInt() : 0, row["quality"].asInt(), 1};
}

void Player::gainExp(int heroId, int exp) {
    Hero& hero = heroes.at(heroId);
    hero.exp += exp;
    for (const Json::Value& row : tables_->rows("net_hero_exp"))
        if (row["exp"].asInt() <= hero.exp) hero.level = std::max(hero.level, row["lv"].asInt());
}

Json::Value Player::heroRecord(int heroId) const {
    const Hero& hero = heroes.at(heroId);
    const Json::Value& row = tables_->row("dic_hero", "hid", heroId);
    Json::Value value;
    value["heroID"] = heroId;
    value["lv"] = hero.level;
    value["EXP"] = hero.exp;
    value["jobID"] = row["jobid"];
    value["gender"] = heroId == 1 ? Json::Value(gender) : row["gender"];
    const Json::Value& plain = tables_->row("net_hero_no_dress", "hid", heroId);
    if (!plain.isNull())
        for (const char* key : {"fashion1", "fashion2"}) value[key] = plain[key];
    value["quality"] = hero.quality;
    value["grade"] = hero.grade;
    value["cp"] = row["atk"].asInt() + row["def"].asInt() + 20 * hero.level;

    const Json::Value& skills = tables_->row("net_hero_skill", "skillid", row["skill"].asInt());
    const std::vector<int> ids = numbersOf(skills["skid"]), levels = numbersOf(skills["lv_up"]);
    value["skills"] = Json::objectValue;
    for (size_t i = 0; i < std::min(ids.size(), levels.size()); ++i)
        if (levels[i] <= hero.level) value["skills"][std::to_string(ids[i])]["lv"] = 1;
    return value;
}

void Player::gain(int goodsId, int count, Json::Value& reply) {
    if (isCurrency(goodsId)) {
        currencies[goodsId] += count;
        return;
    }
    if (listOf(category(goodsId))) {
        Holding& holding = holdings[goodsId];
        if (holding.netId == 0) holding.netId = ++lastNetId_;
        holding.count += count;
        reply["goods"].append(record(holding.netId, goodsId, count));
        return;
    }
    for (; count > 0; --count) {
        items.push_back({.netId = ++lastNetId_, .goodsId = goodsId});
        reply["goods"].append(record(lastNetId_, goodsId, 1));
    }
}

int Player::count(int goodsId) const {
    if (const auto sum = currencies.find(goodsId); sum != currencies.end()) return sum->second;
    const auto holding = holdings.find(goodsId);
    return holding == holdings.end() ? 0 : holding->second.count;
}

bool Player::pay(const std::map<int, int>& price) {
    if (std::ranges::any_of(price, [&](const auto& part) { return count(part.first) < part.second; }))
        return false;
    for (const auto& [goodsId, amount] : price)
        (isCurrency(goodsId) ? currencies[goodsId] : holdings[goodsId].count) -= amount;
    return true;
}

void Player::tellCurrencies(Json::Value& reply) const {
    for (const auto& [goodsId, key] : kCurrencies) reply[key] = count(goodsId);
}

Json::Value Player::info() const {
    Json::Value value;
    tellCurrencies(value);
    value["name"] = name;
    value["hero"] = Json::arrayValue;
    for (const auto& [heroId, hero] : heroes) value["hero"].append(heroRecord(heroId));
    for (const Item& item : items) {
        Json::Value good = record(item.netId, item.goodsId, 1);
        good["starLV"] = item.star;
        good["heroID"] = item.heroId;
        value["good"].append(good);
    }
    for (const auto& [goodsId, holding] : holdings)
        value[listOf(category(goodsId))].append(record(holding.netId, goodsId, holding.count));
    for (const auto& [warId, war] : wars) {
        Json::Value& counts = value["warCount"][std::to_string(warId)];
        counts["num"] = war.attacks;
        counts["refNum"] = war.refreshes;
    }
    for (const auto& [warId, reached] : codes)
        for (const int code : reached) value["scriptCodes"][std::to_string(warId)].append(code);
    return value;
}
