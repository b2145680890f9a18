/*
 * Works out which round of a season runs and keeps a player's part in it, from the army that is
 * lent to the result that is paid. A round is known by its table row and its first month, and both
 * are packed into one id. SeasonPart reads the live scores for the joined season and the stored
 * results for those that are over.
 */
#include "standin/world/Seasons.h"

#include <numeric>
#include <sstream>

// Steps back to the month in which the round began: with "starts" 2 and "months" 3, month 27 gives
// 27 - 26 % 3 = 25, and month 28 begins the next round.
Season Season::running(const Json::Value& row, const Clock& clock) {
    const int month = clock.month();
    return {row, month - (month + 1 - row["starts"].asInt()) % row["months"].asInt()};
}

Season Season::withId(const Tables& tables, int id) {
    // Undoes Season::id(): 2503 is row 3 with first month 25, which is why row ids have to stay
    // below 100.
    const Json::Value& row = tables.row("server_season", "id", id % kRows);
    if (row.isNull()) throw Refusal{Errors::NotOpen, "no such season"};
    return {row, id / kRows};
}

std::string Season::inTurn(const char* column) const {
    std::istringstream choices(row[column].asString());
    std::vector<std::string> all;
    for (std::string choice; std::getline(choices, choice, '|');) all.push_back(choice);
    // Counts rounds, not months: first month 25 at a length of 3 is round 8, which takes the third
    // of three choices. The column has to name at least one.
    return all.at(static_cast<size_t>(first_ / length()) % all.size());
}

void SeasonPart::begin(const Player& owner, const Tables& tables) {
    // Needs seasonId to be set. An unknown season throws here, while the old army is still whole.
    const Json::Value& season = Season::withId(tables, seasonId).row;
    const int level = season["level"].asInt();
    army.emplace(tables).create(owner.name, owner.gender, level);
    for (const int heroId : numbersOf(season["heroes"])) army->addHero(heroId, level);
    // Gear comes after the heroes, as it is chosen for each of them; a slot for which nothing fits
    // stays empty.
    for (const auto& [heroId, hero] : army->heroes)
        for (const Player::Slot slot : {Player::Slot::Weapon, Player::Slot::Armour})
            if (const int goodsId = army->fittingItem(heroId, slot, 1)) army->wear(heroId, goodsId);
    army->grant(goodsOf(season["goods"]));
    heroesUsed.clear();
}

int SeasonPart::score() const {
    return std::accumulate(bestScores.begin(), bestScores.end(), 0,
                           [](int sum, const auto& best) { return sum + best.second; });
}

SeasonPart::Result SeasonPart::resultIn(const Season& season) const {
    // A stored result goes first, since release() forgets the live scores but keeps the results.
    if (const auto over = results.find(season.id()); over != results.end()) return over->second;
    if (season.id() != seasonId) return {};
    const auto boss = bestScores.find(season.row["boss"].asInt());
    return {score(), boss == bestScores.end() ? 0 : boss->second};
}

bool SeasonPart::isOwed(const Season& season, const Clock& clock) const {
    const Result result = resultIn(season);
    // It is owed from the first day after the round up to, but not including, paysUntil().
    return result.score > 0 && !result.isPaid && season.ends() <= clock.day() &&
           clock.day() < season.paysUntil();
}

void SeasonPart::release() {
    // Starts from an empty part, so a field that should outlast a season has to be moved over
    // here.
    SeasonPart free;
    free.results = std::move(results);
    free.exchanges = std::move(exchanges);
    *this = std::move(free);
}
