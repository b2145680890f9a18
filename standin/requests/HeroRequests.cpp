// Recruiting heroes and making them grow, and the handbook.
#include <algorithm>
#include <iterator>

#include "standin/requests/Requests.h"
#include "standin/requests/SeasonRequests.h"

namespace {

// Gives the stored hero, so changes made through the reference last. addExp calls it for the
// refusal alone.
Player::Hero& ownedHero(const Call& call, int heroId) {
    const auto hero = call.player().heroes.find(heroId);
    if (hero == call.player().heroes.end()) throw Refusal{Errors::Failed, "no such hero"};
    return hero->second;
}

// Requests name a stack by its netId, while prices go by goods id. This finds the one from the
// other.
int goodsOfHolding(const Call& call) {
    for (const auto& [goodsId, holding] : call.player().holdings)
        if (holding.netId == call.number("id")) return goodsId;
    throw Refusal{Errors::TooFewGoods, "not held"};
}

int heroOfSoul(const Call& call, int goodsId) {
    const Json::Value& row = call.world.tables.row("net_hero_list", "good_id", goodsId);
    if (row.isNull()) throw Refusal{Errors::Failed, "no soul"};
    return row["hid"].asInt();
}

// Its refusal also serves as the upper limit on quality: addOrUpHero asks for the next row before
// it takes anything.
const Json::Value& qualityRow(const Call& call, int quality) {
    const Json::Value& row = call.world.tables.row("net_hero_quality", "quality", quality);
    if (row.isNull()) throw Refusal{Errors::NotOpen, "no such quality"};
    return row;
}

// One request for two cases: a soul raises the quality of a hero already owned and otherwise
// recruits the hero.
Json::Value addOrUpHero(const Call& call) {
    Player& player = call.player();
    const int soul = goodsOfHolding(call), heroId = heroOfSoul(call, soul);
    Json::Value result;
    if (const auto owned = player.heroes.find(heroId); owned != player.heroes.end()) {
        int& quality = owned->second.quality;
        // Called for its refusal when there is no higher quality. The price comes from the present
        // row: going from 3 to 4 needs row 4 to exist and costs the "rank_soul" of row 3.
        qualityRow(call, quality + 1);
        result["minus"] = qualityRow(call, quality)["rank_soul"];
        player.pay({{soul, result["minus"].asInt()}});
        ++quality;
    } else {
        // A new hero is priced by the quality that "dic_hero" gives, as there is no owned hero to
        // ask yet.
        const Json::Value& cost =
            qualityRow(call, call.world.tables.row("dic_hero", "hid", heroId)["quality"].asInt());
        player.pay({{soul, cost["call_soul"].asInt()}, {kGold, cost["gold"].asInt()}});
        player.addHero(heroId);
        result["minus"] = cost["call_soul"];
        result["hero"] = player.heroRecord(heroId);
    }
    result["gold"] = player.count(kGold);
    return result;
}

Json::Value upSkill(const Call& call) {
    const Tables& tables = call.world.tables;
    const int heroId = call.number("hid"), skillId = call.number("id");
    Player::Hero& hero = ownedHero(call, heroId);
    // The level at which the hero learns the skill, with 0 refused below. The request has to name
    // the same level in "slv", and the hero must have reached it.
    const int taughtAt = call.player().skillsOf(heroId)[skillId];
    if (taughtAt == 0 || taughtAt != call.number("slv") || taughtAt > hero.level ||
        tables.row("dic_skill", "skid", skillId)["upgradable"] != 1)
        throw Refusal{Errors::Failed, "can't be raised"};
    // A skill never raised is at level 1, so the raises alone are stored.
    const int level = 1 + hero.skillRaises[skillId];
    // Compares the level before the raise. With a hero of level 30 and an "up_limit" of 10, a
    // skill at 20 can still be raised, to 21, and one at 21 can't.
    if (level > hero.level - tables.row("net_skill_upgrade", "skid", skillId)["up_limit"].asInt())
        throw Refusal{Errors::NotOpen, "the hero's level is too low"};
    call.player().pay({{kGold, tables.row("net_skill_gold", "skill_lv", level)["gold"].asInt()}});
    ++hero.skillRaises[skillId];
    return objectWith("gold", call.player().count(kGold));
}

// The row must fit the hero, the next level and the "lv" sent. A hero at 2 needs "lv" 3, so the
// same request sent again after a success is refused instead of paying for another level.
Json::Value enchantHero(const Call& call) {
    constexpr int kLeastQuality = 4;
    Player::Hero& hero = ownedHero(call, call.number("hid"));
    if (hero.quality < kLeastQuality) throw Refusal{Errors::NotOpen, "the quality is too low"};
    for (const Json::Value& row : call.world.tables.rows("net_hero_plus")) {
        if (row["hid"] != call.number("hid") || row["plus_lv"] != hero.enchant + 1 ||
            row["plus_lv"] != call.number("lv"))
            continue;
        call.player().pay(goodsOf(row["plus_use"]));
        return objectWith("enchant", ++hero.enchant);
    }
    throw Refusal{Errors::Failed, "not the next level"};
}

/// The pill never fails.
Json::Value practise(const Call& call, bool withPill) {
    static constexpr const char* kAbilities[] = {"wl", "zl", "ts", "mj", "yq", "hp"};
    // Practice is stored in whole tenths, so kMostTenths stands for 10.0.
    constexpr int kPill = 2119, kSouls = 10, kMostTenths = 100, kSoulChance = 50;
    const int soul = call.number("goodID"), ability = call.number("id");
    Player::Hero& hero = ownedHero(call, heroOfSoul(call, soul));
    // Refuses while a higher quality exists, so practising is for heroes at the top of the table.
    if (!call.world.tables.row("net_hero_quality", "quality", hero.quality + 1).isNull())
        throw Refusal{Errors::NotOpen, "the quality is too low"};
    // The range is tested first, because the last test uses ability as an index.
    if (ability < 0 || ability >= std::ssize(kAbilities) || hero.practice[kAbilities[ability]] >= kMostTenths)
        throw Refusal{Errors::Failed, "nothing to practise"};
    // With the pill the soul isn't spent, but "goodID" still has to name it, since that is how the
    // hero is found.
    call.player().pay(withPill ? Goods{{kPill, 1}} : Goods{{soul, kSouls}});

    // With the pill no chance is drawn at all.
    const bool succeeds = withPill || call.world.chance.percent(kSoulChance);
    // Adds the bool as a number: one tenth for a success, nothing for a failure.
    hero.practice[kAbilities[ability]] += succeeds;
    Json::Value result;
    result["isTrue"] = int{succeeds};
    result["minus"] = withPill ? 1 : kSouls;
    // A stored 37 is told as 3.7.
    for (const auto& [name, tenths] : hero.practice) result[name] = tenths / 10.0;
    return result;
}

Json::Value addExp(const Call& call) {
    Player& player = call.player();
    const int fruit = goodsOfHolding(call);
    const Json::Value& row = call.world.tables.item(fruit);
    constexpr int kGivesExperience = 13;
    if (row["ueid"] != kGivesExperience) throw Refusal{Errors::Failed, "no fruit"};

    // Summed up by hero, so one who is named twice gains once, with both shares together.
    std::map<int, int> shares;
    int eaten = 0;
    for (const Json::Value& share : call.fields["arr"]) {
        if (!share.isObject() || !share["hid"].isInt() || !share["num"].isInt() || share["num"].asInt() < 1)
            throw Refusal{Errors::Failed, "no share"};
        // Compares with what is still left, which keeps eaten from ever passing the number held.
        // With 10 held and 7 given out, a share of 4 is refused.
        if (share["num"].asInt() > player.count(fruit) - eaten) throw Refusal{Errors::TooFewGoods, "too few"};
        ownedHero(call, share["hid"].asInt());
        shares[share["hid"].asInt()] += share["num"].asInt();
        eaten += share["num"].asInt();
    }
    // Paid once every share has been checked, so a bad entry at the end of the list costs nothing.
    player.pay({{fruit, eaten}});
    Json::Value result;
    result["minus"] = eaten;
    for (const auto& [heroId, count] : shares) {
        // Three fruits with a "power" of 100 give 300.
        player.gainExp(heroId, count * row["power"].asInt());
        result["heros"].append(player.heroRecord(heroId));
    }
    return result;
}

Json::Value handbook(const Call& call) {
    Json::Value result;
    // Set to an array at the start, so a player without treasures gets an empty list and not null.
    Json::Value& treasures = result["manual"] = Json::arrayValue;
    for (const int goodsId : call.player().everHeld)
        if (!call.world.tables.row("dic_good_info", "good_id", goodsId).isNull()) treasures.append(goodsId);
    return result;
}

}  // namespace

Requests heroRequests() {
    return {
        {"addOrUpHero", outsideSeasons({"id gameToken", addOrUpHero})},
        {"upSkill", outsideSeasons({"id slv hid gameToken", upSkill})},
        {"enchant", {"lv hid gameToken", enchantHero}},
        {"practice", {"goodID id gameToken", [](const Call& call) { return practise(call, false); }}},
        {"practiceUseGood", {"goodID id gameToken", [](const Call& call) { return practise(call, true); }}},
        {"addEXP", {"id arr gameToken", addExp}},
        {"getManual", {"gameToken", handbook}},
    };
}
