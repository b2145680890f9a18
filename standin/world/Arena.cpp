/*
 * Ranks players in one list of mark codes, where index plus one is the rank, and keeps each
 * player's line-up, entries and open fight in that player's ArenaStanding. Arena::of comes first,
 * since it seeds the list and the cast's line-ups. A fight takes two calls: beginFight spends an
 * entry and stores a mark with the opponent, and endFight accepts that mark once and may swap the
 * two in the list.
 */
#include "standin/world/Arena.h"

#include <algorithm>
#include <set>

namespace {

constexpr int kArenaPositions = 6;
constexpr int kSecondTwin = 28;  // shares the position of the hero before

/// The player's first heroes, in the order of their ids.
Json::Value plainDefence(const Player& player, int formation) {
    Json::Value lineUp;
    lineUp["arrayid"] = formation;
    int position = -1;
    for (const auto& [heroId, hero] : player.heroes) {
        // The twin is tested first and leaves the count alone: heroes 1, 27, 28 and 30 get
        // positions 0, 1, 1 and 2. It can still join as a seventh item when the sixth position has
        // just been filled.
        if (heroId != kSecondTwin && ++position == kArenaPositions) break;
        Json::Value& item = lineUp["item"].append(Json::objectValue);
        item["hid"] = heroId;
        item["orderid"] = item["pointid"] = position;
    }
    return lineUp;
}

bool isSoundDefence(const Tables& tables, const Player& player, const Json::Value& lineUp) {
    std::set<int> heroes;
    std::multiset<int> positions, orders;
    for (const Json::Value& item : lineUp["item"]) {
        const int heroId = item["hid"].asInt();
        if (!player.heroes.contains(heroId) || !heroes.insert(heroId).second) return false;
        if (heroId == kSecondTwin) continue;
        positions.insert(item["pointid"].asInt());
        orders.insert(item["orderid"].asInt());
    }
    // Multisets keep duplicates, so seven heroes on 0, 0, 1, 2, 3, 4 and 5 fail, where plain sets
    // would pass them.
    const std::multiset<int> all{0, 1, 2, 3, 4, 5};
    return positions == all && orders == all &&
           !tables.row("net_group", "id", lineUp["arrayid"].asInt()).isNull();
}

}  // namespace

Arena& Arena::of(World& world) {
    Arena& arena = world.record<Arena>();
    if (!arena.ranking_.empty()) return arena;
    arena.ranking_.assign(world.cast.rbegin(), world.cast.rend());
    const int formations = std::max(static_cast<int>(world.tables.rows("net_group").size()), 1);
    for (int strength = 0; const int code : world.cast) {
        Player& player = world.accounts.at(code).player;
        ArenaStanding& standing = player.record<ArenaStanding>();
        standing.defence = plainDefence(player, 1 + strength % formations);
        // Grows with the square of the strength: of 40 people the weakest has 2 wins, the
        // strongest 2 + 1521 / 5 = 306.
        standing.wins = 2 + strength * strength / 5;
        standing.losses = 3 + strength * 7 % 23;
        ++strength;
    }
    return arena;
}

int Arena::rankOf(const Account& account) const {
    const auto found = std::ranges::find(ranking_, account.markCode);
    return found == ranking_.end() ? 0 : static_cast<int>(found - ranking_.begin()) + 1;
}

std::vector<int> Arena::offeredTo(const Account& account) const {
    constexpr size_t kOffered = 3;
    const int own = rankOf(account);
    // Rank 40 is offered 4, 20 and 39. Rank 5 gives 0, 2 and 4; the 0 goes and 1 is filled in.
    std::set<int> ranks{own / 10, own / 2, own - 1};
    ranks.erase(0);
    for (int rank = 1; ranks.size() < kOffered && rank <= std::ssize(ranking_); ++rank)
        if (rank != own) ranks.insert(rank);
    return {ranks.begin(), ranks.end()};
}

void Arena::saveDefence(const Tables& tables, Account& account, const Json::Value& lineUp) {
    if (!isSoundDefence(tables, account.player, lineUp)) throw Refusal{Errors::Failed, "no sound line-up"};
    account.player.record<ArenaStanding>().defence = lineUp;
    if (rankOf(account) == 0) ranking_.push_back(account.markCode);
}

std::string Arena::beginFight(const Clock& clock, Account& account, int rank) {
    ArenaStanding& standing = account.player.record<ArenaStanding>();
    // An unranked player counts as rank 0 here, so any rank is refused. Both checks come before
    // the count, so a refusal costs no entry.
    if (rank < 1 || rank >= rankOf(account)) throw Refusal{Errors::NotOpen, "no better rank"};
    if (standing.entriesLeft(clock) < 1) throw Refusal{Errors::NoTriesLeft, "no entry left"};
    ++standing.day.today(clock).used;
    // Holds the opponent's mark code and not the rank, because the list may change before the
    // result comes. A fight still open is overwritten, and its mark stops working.
    standing.fight = {"fight" + std::to_string(++fights_), ranking_[static_cast<size_t>(rank - 1)]};
    return standing.fight.mark;
}

bool Arena::endFight(Account& account, const std::string& mark, bool won) {
    ArenaStanding& standing = account.player.record<ArenaStanding>();
    // With no open fight the stored mark is empty too, so an empty one must be refused by itself.
    if (mark.empty() || mark != standing.fight.mark) return false;
    const auto own = std::ranges::find(ranking_, account.markCode),
               other = std::ranges::find(ranking_, standing.fight.opponent);
    // Swaps only while the opponent still stands higher; otherwise a win would push the player
    // down.
    if (won && other < own) std::iter_swap(own, other);
    ++(won ? standing.wins : standing.losses);
    standing.fight = {};
    return true;
}

void tellDefence(Json::Value& reply, const Player& player, const Json::Value& lineUp) {
    reply["nickname"] = player.name;
    reply["defLineup"] = lineUp;
    for (const Json::Value& position : lineUp["item"]) {
        const int heroId = position["hid"].asInt();
        reply["heroes"].append(player.heroRecord(heroId));
        for (const Player::Item& item : player.items)
            if (item.heroId == heroId) reply["goods"].append(item.json());
    }
}
