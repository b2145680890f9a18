/*
 * Ranks the world's accounts by a score and turns the result into rows for the boards. The
 * constructor does all the scoring and sorting, so a Ranking shows the moment at which it was
 * built, and its pointers need the accounts to stay where they are. The functions that make
 * rankings differ in what they pass to it: one function that reads a player's own progress, and
 * one that makes up a score for the cast from a strength.
 */
#include "standin/world/Ranking.h"

#include <algorithm>

Ranking::Ranking(World& world, const Earned& earned, const Invented& invented) {
    const auto& cast = world.cast;
    for (auto& [markCode, account] : world.accounts) {
        if (account.player.heroes.empty()) continue;
        const auto member = std::ranges::find(cast, markCode);
        // The place in the cast becomes the strength: of 8 members the first gets 100 * 1 / 8 = 12
        // and the last 100. Whoever isn't of the cast is scored by `earned`.
        const int score =
            invented && member != cast.end()
                ? invented(static_cast<int>(100 * (member - cast.begin() + 1) / std::ssize(cast)))
                : earned(account.player);
        if (score > 0) places_.push_back({&account, score});
    }
    // Being stable, it leaves equal scores in the order of the world's accounts.
    std::ranges::stable_sort(places_, std::greater(), &Place::score);
}

int Ranking::rankOf(const Account& account) const {
    // Compares addresses, so it takes the world's own account and not a copy.
    const auto place = std::ranges::find(places_, &account, &Place::account);
    return place == places_.end() ? 0 : static_cast<int>(place - places_.begin()) + 1;
}

Json::Value Ranking::rows(const char* scoreKey) const {
    Json::Value rows(Json::arrayValue);
    for (const auto& [account, score] : places_) {
        Json::Value& row = rows.append(playerCard(account->player));
        // The row is already appended, so the size is its rank from 1.
        row["rank"] = rows.size();
        row[scoreKey] = score;
    }
    return rows;
}

// The function refers to `wars` without copying it, so the table has to outlive it. A war that
// wasn't won adds nothing.
Ranking::Earned sumOver(const Json::Value& wars, int WarProgress::Standing::*figure) {
    return [&wars, figure](Player& player) {
        const auto& won = player.record<WarProgress>().won;
        int sum = 0;
        for (const Json::Value& war : wars)
            if (const auto standing = won.find(war["warid"].asInt()); standing != won.end())
                sum += standing->second.*figure;
        return sum;
    };
}

// Multiplies before it halves: a strength of 10 makes 50 + 30 = 80, and 100 makes 5300.
Ranking expeditionRanking(World& world) {
    return {world, sumOver(world.tables.rows("net_stalker_war"), &WarProgress::Standing::score),
            [](int strength) { return strength * strength / 2 + 3 * strength; }};
}

/// By the best score in one war. The cast has so many points for each of its strength.
static Ranking scoresIn(World& world, int warId, int points) {
    const auto earned = [warId](Player& player) {
        const auto& won = player.record<WarProgress>().won;
        const auto standing = won.find(warId);
        return standing == won.end() ? 0 : standing->second.score;
    };
    return {world, earned, [points](int strength) { return points * strength; }};
}

Ranking eliteRanking(World& world, int warId) {
    return scoresIn(world, warId, 9);
}

Ranking raceRanking(World& world, int warId) {
    return scoresIn(world, warId, 14);
}

// Answers the highest floor that was won, not the number of floors, and 0 without any.
int floorsCleared(const Tables& tables, const Json::Value& country, Player& player) {
    int top = 0;
    for (const Json::Value& war : tables.rows("net_proving_war"))
        if (tables.row("net_proving_list", "id", war["list_id"].asInt())["proving_id"] == country["id"] &&
            player.record<WarProgress>().won.contains(war["warid"].asInt()))
            top = std::max(top, war["floor"].asInt());
    return top;
}

Ranking climbers(World& world, const Json::Value& country) {
    // With 50 floors a strength of 100 makes 49 and one of 50 makes 24. A strength of 2 rounds
    // down to 0 and so gets no place.
    return {world, [&](Player& player) { return floorsCleared(world.tables, country, player); },
            [&](int strength) { return (country["floor"].asInt() - 1) * strength / 100; }};
}

int lordsDress(const Tables& tables, const Player& player) {
    // An item without a row in the table reads as type 0 and is passed over.
    const auto dress = std::ranges::find_if(player.items, [&](const Player::Item& item) {
        return item.heroId == 1 && tables.row("net_hero_dress", "id", item.goodsId)["type"].asInt() != 0;
    });
    return dress == player.items.end() ? 0 : dress->goodsId;
}

Json::Value playerCard(const Player& player) {
    const Json::Value lord = player.heroRecord(1);
    Json::Value card;
    card["name"] = player.name;
    for (const char* key : {"lv", "gender", "quality"}) card[key] = lord[key];
    card["Fashion1"] = lord["fashion1"];
    card["Fashion2"] = lord["fashion2"];
    card["vipLv"] = player.vipLevel();
    card["isVip"] = player.vipLevel() > 0 ? 1 : 0;
    return card;
}

int totalPower(const Player& player) {
    int power = 0;
    for (const auto& [heroId, hero] : player.heroes) power += player.heroRecord(heroId)["cp"].asInt();
    return power;
}
