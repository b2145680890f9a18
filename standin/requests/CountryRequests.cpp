// The country map and its strongholds.
#include <algorithm>

#include "standin/requests/CityWars.h"
#include "standin/world/CityArenas.h"
#include "standin/world/Clans.h"
#include "standin/world/Ranking.h"
#include "standin/world/Strongholds.h"

namespace {

// The first is how long a new holder has to place his guard, set as the deadline by
// endStrongholdAttack.
constexpr int kGuardSeconds = 300, kGiftsADay = 20;
const Goods kStrongholdTax{{kGold, 3000}, {2001, 2}}, kCityGift{{kGold, 1000}, {kJade, 10}},
    kLogReward{{kGold, 500}};
// These values go to the client as the type of a log entry, so they can't be renumbered freely.
// The former holder gets one of the first two, the winner the third.
enum StrongholdLogType { Repelled = 1, LostToOther, TakenFromOther };

Campaigner& campaignerOf(const Call& call) {
    return call.player().record<Campaigner>();
}

Stronghold& strongholdNamed(const Call& call) {
    // An unknown warID ends in a refusal, so callers can use the returned reference without a test
    // of their own.
    const auto found = Strongholds::of(call.world).find(call.number("warID"));
    if (found == Strongholds::of(call.world).end()) throw Refusal{Errors::NotOpen, "no such stronghold"};
    return found->second;
}

// Moments gone by, and the 0 that stands for no deadline, give 0 and not a negative time. At 1000,
// a deadline of 1300 gives 300.
int secondsUntil(const Call& call, int64_t time) {
    return static_cast<int>(std::max<int64_t>(time - call.world.clock.now(), 0));
}

// --- Travel

Json::Value myPosition(const Call& call) {
    Json::Value result;
    result["cityID"] = campaignerOf(call).city;
    result["incompleteCityWar"] = incompleteCityWar(call.world, *call.account);
    return result;
}

Json::Value moveToNextCity(const Call& call) {
    // A city that isn't in the table reads as 0 here too and is refused like a closed one.
    if (call.world.tables.row("dic_city1", "id", call.number("cityId"))["open"].asInt() == 0)
        throw Refusal{Errors::NotOpen, "closed"};
    campaignerOf(call).city = call.number("cityId");
    return myPosition(call);
}

Json::Value peopleOnTheMap(const Call& call) {
    Json::Value result;
    // Shows every fifth of the cast, beginning with the first: out of 12 these are the ones at 0,
    // 5 and 10.
    for (size_t i = 0; i < call.world.cast.size(); i += 5) {
        const Player& player = call.world.accounts.at(call.world.cast[i]).player;
        Json::Value& card = result["users"].append(playerCard(player));
        if (const int dress = lordsDress(call.world.tables, player)) card["Fashion1"] = dress;
    }
    return result;
}

// --- Strongholds

/// The player may begin it again, as if for the first time: the reply to his entry may have been lost.
bool isOwnAttack(const Call& call, const Stronghold& stronghold) {
    // The attacker's code alone doesn't suffice; the state at this moment must still be that of an
    // attack.
    return stronghold.attacker == call.account->markCode &&
           stronghold.state(call.world.clock) == Stronghold::UnderAttack;
}

Stronghold::State stateFor(const Call& call, const Stronghold& stronghold) {
    // Comes before the state is looked at, since the player's own attack would otherwise show as
    // UnderAttack and shut him out of it.
    if (isOwnAttack(call, stronghold)) return Stronghold::Open;
    const Stronghold::State state = stronghold.state(call.world.clock);
    // Only an open stronghold can turn into an allied one, and only under rules later than
    // AlliesAtWar; all other states pass through unchanged.
    if (state != Stronghold::Open || call.world.rules <= Rules::AlliesAtWar) return state;
    const Clan* const clan = findClan(call.world, call.account->markCode);
    return clan && std::ranges::count(clan->members, stronghold.holder) > 0 ? Stronghold::Allied : state;
}

int attacksLeft(const Call& call) {
    const auto& all = Strongholds::of(call.world);
    const bool attacks =
        std::ranges::any_of(all, [&](const auto& entry) { return isOwnAttack(call, entry.second); });
    // attackStronghold has already counted the attack under way, so it is given back while it
    // lasts. After a first attack is begun the sum is kAttacks - 1 + 1, and the player can enter
    // it again even if it was his last.
    return Campaigner::kAttacks - campaignerOf(call).attacks.today(call.world.clock) + int{attacks};
}

Json::Value strongholdStanding(const Call& call) {
    constexpr int kForced = 1, kPlaced = 2;
    Json::Value result;
    result["num"] = attacksLeft(call);
    result["maxNum"] = Campaigner::kAttacks;
    for (const auto& [warId, stronghold] : Strongholds::of(call.world)) {
        if (stronghold.holder != call.account->markCode) continue;
        // A stronghold just won waits for its guard: its generals are told as forced, and it is
        // also reported in remainWar with the time left. Generals in the player's other
        // strongholds count as placed.
        const bool waits = stronghold.state(call.world.clock) == Stronghold::BeingGuarded;
        for (const int heroId : stronghold.generals()) {
            Json::Value& used = result["usedHero"].append(Json::objectValue);
            used["heroID"] = heroId;
            used["type"] = waits ? kForced : kPlaced;
        }
        if (!waits) continue;
        Json::Value& won = result["remainWar"] = Json::objectValue;
        won["warID"] = warId;
        won["time"] = secondsUntil(call, stronghold.deadline);
        for (const int heroId : stronghold.generals()) won["hero"].append(heroId);
    }
    return result;
}

Json::Value strongholdSummary(const Call& call, int warId, const Stronghold& stronghold) {
    Json::Value record;
    record["warID"] = warId;
    record["isPlayer"] = stronghold.holder != 0 ? 1 : 0;
    record["status"] = static_cast<int>(stateFor(call, stronghold));
    // Without a holder there is no account to look up, so the summary ends with the status.
    if (stronghold.holder == 0) return record;
    const Player& holder = call.world.accounts.at(stronghold.holder).player;
    // A guard without generals is represented by hero 1, the lord, who alone gets the dress below.
    const int heroId = stronghold.generals().empty() ? 1 : stronghold.generals().front();
    Json::Value& figure = record["heroInfo"] = holder.heroRecord(heroId);
    figure["hid"] = heroId;
    if (heroId == 1) figure["fashion3"] = lordsDress(call.world.tables, holder);
    figure["name"] = holder.name;
    if (const Clan* const clan = findClan(call.world, stronghold.holder)) record["guildName"] = clan->name;
    return record;
}

/// That of the holder of the named city's main stronghold; null when there is none.
const Clan* rulingClan(const Call& call) {
    constexpr int kMainType = 3;
    // Takes the city from the request's cityID, so it serves only requests that carry that field.
    // The first main stronghold listed for the city decides.
    for (const Json::Value& row : call.world.tables.rows("dic_stronghold_war"))
        if (row["cityid"] == call.number("cityID") && row["type"] == kMainType)
            return findClan(call.world, Strongholds::of(call.world).at(row["warid"].asInt()).holder);
    return nullptr;
}

bool rulesCity(const Call& call) {
    // The first test matters: with no ruling clan, a player without a clan would compare equal to
    // it, null with null, and pass for a ruler.
    return rulingClan(call) && rulingClan(call) == findClan(call.world, call.account->markCode);
}

Json::Value strongholdsOfCity(const Call& call) {
    const bool taken = campaignerOf(call).gifts.today(call.world.clock).contains(call.number("cityID"));
    Json::Value result;
    for (const auto& [warId, stronghold] : Strongholds::of(call.world)) {
        const Json::Value& row = call.world.tables.row("dic_stronghold_war", "warid", warId);
        if (row["cityid"] == call.number("cityID"))
            result["stronghold"].append(strongholdSummary(call, warId, stronghold));
    }
    Json::Value& gift = result["reward"];
    if (const Clan* const clan = rulingClan(call)) gift["guildName"] = clan->name;
    // 2 is taken today, 1 ready to claim and 0 not for this player. Taken is tested first, so it
    // stays 2 even if the clan loses the city later that day.
    gift["status"] = taken ? 2 : rulesCity(call) ? 1 : 0;
    gift["receiveNum"] = taken ? 1 : 0;
    gift["peopleNum"] = kGiftsADay;
    gift["goods"] = goodsEntries(kCityGift);
    return result;
}

Json::Value strongholdTime(const Call& call) {
    return objectWith("time", secondsUntil(call, strongholdNamed(call).deadline));
}

Json::Value strongholdInFull(const Call& call) {
    const Stronghold& stronghold = strongholdNamed(call);
    Json::Value result = strongholdSummary(call, call.number("warID"), stronghold);
    result["time"] = secondsUntil(call, stronghold.deadline);
    // A stronghold without a holder has no formation or heroes to tell.
    if (stronghold.holder == 0) return result;
    const Player& holder = call.world.accounts.at(stronghold.holder).player;
    result["formation"] = stronghold.formation;
    std::vector<int> heroIds = stronghold.generals();
    // The formation names only the leading twin. The other has the next id and is added if the
    // holder owns that hero, so that both are told with their equipment.
    if (std::ranges::count(heroIds, Stronghold::kLeadingTwin) > 0 &&
        holder.heroes.contains(Stronghold::kLeadingTwin + 1))
        heroIds.push_back(Stronghold::kLeadingTwin + 1);
    for (const int heroId : heroIds) {
        result["heroes"].append(holder.heroRecord(heroId));
        for (const Player::Item& item : holder.items)
            if (item.heroId == heroId) result["goods"].append(item.json());
    }
    for (const Json::Value& row : call.world.tables.rows("net_army_list")) {
        Json::Value& army = result["military"].append(Json::objectValue);
        army["id"] = row["id"];
        // Each army gets the same level, drawn from the holder's lord by whole division: level 19
        // gives 1 and level 45 gives 3.
        army["lv"] = 1 + holder.heroes.at(1).level / 20;
    }
    return result;
}

// --- Guards

void countSoldiers(Campaigner& owner, const Json::Value& formation, int each) {
    // Adds the given number to the stock for each soldier placed: 1 returns them, -1 takes them.
    // The centre cell holds a general and a 0 is an empty cell, so neither is counted. The cell
    // counter starts again for each group.
    for (const Json::Value& cells : formation)
        for (int cell = 0; const Json::Value& job : cells)
            if (cell++ != Stronghold::kCentre && job.asInt() != 0) owner.stockOf(job.asInt()) += each;
}

Json::Value putFormation(const Call& call) {
    Stronghold& stronghold = strongholdNamed(call);
    if (stronghold.holder != call.account->markCode) throw Refusal{Errors::NotOpen, "not the holder"};
    const Json::Value& formation = call.fields["formation"];
    // Every group must have at its centre a hero the player owns; an empty centre reads as 0 and
    // is looked up like any other id.
    for (const Json::Value& cells : formation)
        if (!call.player().heroes.contains(cells[Stronghold::kCentre].asInt()))
            throw Refusal{Errors::Failed, "no general"};
    // The sums are done on a copy, so that a refusal leaves both the player's stock and the old
    // guard as they were.
    Campaigner after = campaignerOf(call);
    // The old guard returns before the new one is taken, so its soldiers can serve again. With 2
    // in stock and 5 on guard, a formation of 6 leaves 1; without the return it would come to -4
    // and be refused.
    countSoldiers(after, stronghold.formation, 1);
    countSoldiers(after, formation, -1);
    // Tested only after both passes, since what counts is the balance and not the figures on the
    // way.
    for (const auto& [job, left] : after.stock)
        if (left < 0) throw Refusal{Errors::TooFewGoods, "too few soldiers"};
    campaignerOf(call).stock = after.stock;
    stronghold.formation = formation;
    // Ends the wait that began with the victory, so the reply below tells a time of 0.
    stronghold.deadline = 0;
    return strongholdTime(call);
}

// --- Rewards

Json::Value strongholdTax(const Call& call) {
    Json::Value result;
    // Open here means that somebody holds the stronghold; in receiveTax it means that the player
    // does.
    result["isOpen"] = strongholdNamed(call).holder != 0;
    result["remainTime"] = secondsUntil(call, strongholdNamed(call).taxDue);
    result["goods"] = goodsEntries(kStrongholdTax);
    return result;
}

Json::Value receiveTax(const Call& call) {
    Stronghold& stronghold = strongholdNamed(call);
    Json::Value result;
    result["isOpen"] = stronghold.holder == call.account->markCode;
    // Someone who isn't the holder gets a plain reply with isOpen false, not a refusal.
    if (!result["isOpen"].asBool()) return result;
    if (secondsUntil(call, stronghold.taxDue) > 0) throw Refusal{Errors::NotOpen, "not due"};
    // The next hour runs from this claim and not from when the tax fell due, so lateness doesn't
    // add up: three hours late still brings one tax.
    stronghold.taxDue = call.world.clock.now() + Clock::kHour;
    call.player().grant(kStrongholdTax, result);
    return result;
}

Json::Value receiveCityGift(const Call& call) {
    // Tested before the gift is marked, so a refusal here doesn't use up the day's gift.
    if (!rulesCity(call)) throw Refusal{Errors::NotOpen, "not of the ruling clan"};
    // One insertion both checks and records the claim, for each city separately.
    if (!campaignerOf(call).gifts.today(call.world.clock).insert(call.number("cityID")).second)
        throw Refusal{Errors::NoTriesLeft, "taken"};
    Json::Value result;
    call.player().grant(kCityGift, result);
    return result;
}

Json::Value strongholdLog(const Call& call) {
    const auto& log = campaignerOf(call).log;
    Json::Value result;
    result["log"] = Json::arrayValue;
    // Newest first. The index is tested before it is lowered, so the unsigned counter stops at
    // zero and an empty log gives an empty list.
    for (size_t i = log.size(); i-- > 0;) {
        Json::Value& entry = result["log"].append(Json::objectValue);
        // The id is the entry's place in the log. New entries are added at the end, so the ids
        // already told stay valid; removing older ones would shift them.
        entry["id"] = std::to_string(i);
        entry["warID"] = log[i].warId;
        entry["type"] = log[i].type;
        entry["otherSideName"] = log[i].other;
        entry["status"] = log[i].isPaid ? 2 : 1;
        entry["goods"] = goodsEntries(kLogReward);
    }
    return result;
}

Json::Value receiveLogReward(const Call& call) {
    auto& log = campaignerOf(call).log;
    for (size_t i = 0; i < log.size(); ++i) {
        // The ids are compared as text, so a malformed one matches nothing. The exchange runs only
        // for the matching entry: it marks that entry paid, and if it was paid before, the loop
        // goes on and ends in the refusal.
        if (std::to_string(i) != call.text("id") || std::exchange(log[i].isPaid, true)) continue;
        Json::Value result;
        call.player().grant(kLogReward, result);
        return result;
    }
    throw Refusal{Errors::NotOpen, "nothing to claim"};
}

}  // namespace

bool isStrongholdOpen(const Call& call, const War&) {
    const Stronghold& stronghold = strongholdNamed(call);
    // The player's own attack still under way counts as open through stateFor, while his own
    // strongholds and allied ones are ruled out.
    return stronghold.holder != call.account->markCode && stateFor(call, stronghold) == Stronghold::Open;
}

int strongholdAttacksLeft(const Call& call, const War&) {
    return attacksLeft(call);
}

void attackStronghold(const Call& call) {
    Stronghold& stronghold = strongholdNamed(call);
    // Must be asked before the lines below name the player as attacker; afterwards every attack
    // would look like one begun earlier and none would be counted.
    if (!isOwnAttack(call, stronghold)) ++campaignerOf(call).attacks.today(call.world.clock);
    stronghold.attacker = call.account->markCode;
    stronghold.passing = Stronghold::UnderAttack;
    // Beginning again also renews the full time.
    stronghold.deadline = call.world.clock.now() + kStrongholdSeconds;
}

void endStrongholdAttack(const Call& call, const War& war, bool won) {
    Stronghold& stronghold = strongholdNamed(call);
    stronghold.attacker = 0;
    stronghold.deadline = 0;
    // The former holder is told here, before the assignment below replaces him. A stronghold that
    // nobody held has no one to tell.
    if (stronghold.holder != 0)
        call.world.accounts.at(stronghold.holder)
            .player.record<Campaigner>()
            .log.push_back({war.id, won ? LostToOther : Repelled, call.player().name});
    if (!won) return;

    // The winners guard it until the player has set the guard, and its coffers are full.
    std::vector<int> winners;
    // The list comes from the request, so heroes the player doesn't own are dropped before the
    // guard is made up.
    for (const Json::Value& heroId : call.fields["heroes"])
        if (call.player().heroes.contains(heroId.asInt())) winners.push_back(heroId.asInt());
    // Replaces the whole record: fields not named here, such as the attacker and taxDue, return to
    // their defaults and keep nothing of the former holder's.
    stronghold = {.holder = call.account->markCode,
                  .passing = Stronghold::BeingGuarded,
                  .deadline = call.world.clock.now() + kGuardSeconds,
                  .formation = guardOf(call.world.tables, war.id, winners)};
    campaignerOf(call).log.push_back({war.id, TakenFromOther, ""});
}

Requests countryRequests() {
    return {
        {"getMyPosition", {"gameToken", myPosition}},
        {"moveToNextCity", {"cityId passNum gameToken", moveToNextCity}},
        {"getSomeUsers", {"gameToken", peopleOnTheMap}},
        {"getAllCityUsers", {"gameToken", peopleOnTheMap}},
        {"getStrongholdParams", {"gameToken", strongholdStanding}},
        {"getStronghold", {"cityID worldID gameToken", strongholdsOfCity}},
        {"getFormation", {"warID gameToken", strongholdInFull}},
        {"getCityWarTime", {"warID gameToken", strongholdTime}},
        {"putFormation", {"warID formation gameToken", putFormation}},
        {"getTaxList", {"warID gameToken", strongholdTax}},
        {"receiveTax", {"warID gameToken", receiveTax}},
        {"receiveCityGuildGift", {"cityID worldID gameToken", receiveCityGift}},
        {"getStrongholdLog", {"gameToken", strongholdLog}},
        {"receiveLogReward", {"id gameToken", receiveLogReward}},
    };
}
