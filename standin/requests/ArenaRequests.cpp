// The arena up to the start of a fight; its result is among those of the other battles.
#include <algorithm>

#include "standin/requests/Requests.h"
#include "standin/world/Arena.h"
#include "standin/world/Ranking.h"

namespace {

// Shows the arena, saves the player's defence, begins fights, sells new entries and lists the
// ranking. The order of the ranks belongs to the Arena of the world, while wins, losses, defence
// and the day's entries stand in a player's ArenaStanding. Ranks count from 1, and 0 means that
// the account has none. arenaFighter() makes the part shared by opponents and ranking rows,
// arenaEntries() the part shared by the home screen and the refill.
constexpr int kArenaMap = 520;

// Rank must lie between 1 and the length of the ranking: the list counts from 0, so rank 1 reads
// index 0, and a rank of 0 would wrap to a huge index.
Player& holderOfRank(World& world, int rank) {
    return world.accounts.at(Arena::of(world).ranking()[static_cast<size_t>(rank - 1)]).player;
}

/// What opponents and rows of the ranking have in common.
Json::Value arenaFighter(Player& player) {
    Json::Value value = playerCard(player);
    value["winNum"] = player.record<ArenaStanding>().wins;
    return value;
}

Json::Value arenaOpponent(World& world, int rank) {
    Player& player = holderOfRank(world, rank);
    const ArenaStanding& standing = player.record<ArenaStanding>();
    Json::Value value = arenaFighter(player);
    value["ranking"] = rank;
    value["loseNum"] = standing.losses;
    value["fashion3"] = lordsDress(world.tables, player);
    tellDefence(value, player, standing.defence);
    return value;
}

Json::Value arenaEntries(const Call& call) {
    const ArenaStanding& standing = call.player().record<ArenaStanding>();
    Json::Value result;
    result["playNum"] = standing.entriesLeft(call.world.clock);
    result["maxPlayNum"] = ArenaStanding::kEntries;
    result["refreshJade"] = standing.refillPrice(call.world.clock);
    return result;
}

Json::Value arenaHome(const Call& call) {
    const Arena& arena = Arena::of(call.world);
    const int rank = arena.rankOf(*call.account);
    Json::Value result = arenaEntries(call);
    result["map"] = kArenaMap;
    result["isTrue"] = rank > 0 ? 1 : 0;
    // Without a rank there is no defence or opponent to show, so the answer ends with isTrue at 0.
    if (rank == 0) return result;
    result["ranking"] = rank;
    result["defLineup"] = call.player().record<ArenaStanding>().defence;
    for (const int offered : arena.offeredTo(*call.account))
        result["arr"].append(arenaOpponent(call.world, offered));
    return result;
}

Json::Value saveArenaDefence(const Call& call) {
    Arena::of(call.world).saveDefence(call.world.tables, *call.account, call.fields["defLineup"]);
    return affirmed();
}

Json::Value beginArenaFight(const Call& call) {
    Json::Value result;
    result["tid"] = Arena::of(call.world).beginFight(call.world.clock, *call.account, call.number("num"));
    result["isOpen"] = true;
    return result;
}

Json::Value refillArenaEntries(const Call& call) {
    const Clock& clock = call.world.clock;
    ArenaStanding& standing = call.player().record<ArenaStanding>();
    if (standing.entriesLeft(clock) > 0) throw Refusal{Errors::Failed, "entries are left"};
    call.player().pay({{kJade, standing.refillPrice(clock)}});
    ArenaStanding::Day& today = standing.day.today(clock);
    // The count of refills goes on while the entries used start over: used 5 and refills 1 become
    // 0 and 2. The right side is read in full before today is overwritten.
    today = {.used = 0, .refills = today.refills + 1};
    // Built after the reset, so it tells the new entries and the next price.
    Json::Value result = arenaEntries(call);
    result["jade"] = call.player().count(kJade);
    return result;
}

Json::Value arenaRanking(const Call& call) {
    constexpr int kListed = 50;
    const Arena& arena = Arena::of(call.world);
    Json::Value result;
    // Ends at the shorter of both limits: with 30 ranked, 30 rows, with 80, 50.
    for (int rank = 1; rank <= kListed && rank <= std::ssize(arena.ranking()); ++rank) {
        Player& player = holderOfRank(call.world, rank);
        Json::Value& row = result["ranks"].append(arenaFighter(player));
        row["rank"] = rank;
        if (const int dress = lordsDress(call.world.tables, player)) row["Fashion1"] = dress;
    }
    result["myRank"] = arena.rankOf(*call.account);
    result["myScore"] = call.player().record<ArenaStanding>().wins;
    return result;
}

}  // namespace

Requests arenaRequests() {
    return {
        {"chooseData", {"gameToken", arenaHome}},
        {"saveDefLineup", {"gameToken", saveArenaDefence}},
        {"validateOnOff", {"num gameToken", beginArenaFight}},
        {"refreshPVPNum", {"gameToken", refillArenaEntries}},
        {"PVPRank", {"gameToken", arenaRanking}},
    };
}
