// The elite army, whose wounds stay until it is beaten and the next one marches in.
#include <algorithm>

#include "data/rows/SpecialWarRows.h"
#include "standin/requests/CityWars.h"

namespace {

constexpr int kEliteAttempts = 3;

// One record for the whole world, so every player wounds the same army, while EliteHunter is kept
// for each player and outlasts the army.
struct EliteArmyHealth : Record {
    int fullHp = 0;         // known from the first report on
    std::map<int, int> hp;  // by hero id
};

struct EliteHunter : Record {
    Daily<int> attempts;
    int hurt = 0;
};

Json::Value getEliteWar(const Call& call) {
    const Json::Value& row = call.world.tables.rows("net_elite_war")[0];
    const auto& army = call.world.record<EliteArmyHealth>();
    auto& hunter = call.player().record<EliteHunter>();
    Json::Value result;
    int left = 0;
    for (const auto& [heroId, hp] : army.hp) {
        Json::Value& hero = result["heroes"].append(Json::objectValue);
        hero["hid"] = heroId;
        hero["hp"] = hp;
        left += hp;
    }
    result["status"] = 1;
    result["warID"] = row["warid"];
    result["name"] = row["name"];
    result["allHp"] = std::max(army.fullHp, 1);
    // No entries means no wounds on record, so the army counts as whole. With 3000 and 2000 left
    // to two generals, "hp" is 5000.
    result["hp"] = army.hp.empty() ? result["allHp"].asInt() : left;
    result["myHurt"] = hunter.hurt;
    result["num"] = hunter.attempts.today(call.world.clock);
    result["maxNum"] = kEliteAttempts;
    return result;
}

}  // namespace

int eliteAttemptsLeft(const Call& call, const War&) {
    return kEliteAttempts - call.player().record<EliteHunter>().attempts.today(call.world.clock);
}

void woundEliteArmy(const Call& call, const War& war, bool won) {
    constexpr int kNoneAlive = 0;
    // The hp reported for this general is not recorded below, so it adds nothing to what
    // getEliteWar sums up.
    const int lateComer = call.world.tables.row("net_elite_hero", "warid", war.id)["hid"].asInt();
    auto& army = call.world.record<EliteArmyHealth>();
    auto& hunter = call.player().record<EliteHunter>();
    // Counted whether the fight was won or lost.
    ++hunter.attempts.today(call.world.clock);
    // The "hid" of an entry decides what it means: kAllGenerals carries the totals, 0 says that
    // nobody is left, and other ids give what one general has left.
    for (const Json::Value& general : call.fields["heroesHp"]) {
        const int heroId = general["hid"].asInt();
        if (heroId == kAllGenerals) {
            army.fullHp = general["hp"].asInt();
            hunter.hurt += general["hurt"].asInt();
        } else if (heroId == kNoneAlive) {
            won = true;
        } else if (heroId != lateComer) {
            army.hp[heroId] = general["hp"].asInt();
        }
    }
    // Comes after the loop, which may still set won or write the hp of the beaten army. It drops
    // fullHp along with the wounds.
    if (won) army = {};
    call.player().record<WarProgress>().won[war.id].score = hunter.hurt;  // which the board reads
}

Requests eliteArmyRequests() {
    return {{"getEliteWar", {"gameToken", getEliteWar}}};
}
