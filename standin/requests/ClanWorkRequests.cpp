// What members do for their clan each day: a donation and tasks.
#include <algorithm>
#include <set>

#include "standin/requests/Requests.h"
#include "standin/requests/Trade.h"
#include "standin/world/Clans.h"
#include "standin/world/Wars.h"

namespace {

/// It stays with the player, so that changing clans earns nothing twice.
struct ClanWork : Record {
    struct Day {
        // Zero means none given yet; otherwise it is the id of a row in net_gens_build, which bars
        // a second donation and is told back as contributionType.
        int donation = 0;  // its kind
        // An id enters its set when the reward is handed out, and its presence there is what turns
        // the status in a reply to 2.
        std::set<int> openedChests, claimedTasks;
        std::map<int, int> deeds;  // by the type of task
    };
    Daily<Day> day;
};

// Hands back a reference into the player's own record, so what the handlers change through it is
// kept.
ClanWork::Day& clanWorkOf(const Call& call) {
    return call.player().record<ClanWork>().day.today(call.world.clock);
}

// --- Donations

struct ClanDonations : Record {
    // Holds only what donateToClan adds. The share of the members that nobody plays is worked out
    // anew by donationsTo.
    struct Day {
        int points = 0, count = 0;
    };
    Daily<Day> day;
};

constexpr int kClanToken = 2505, kPointsPerChest = 30;
// The keys also set the price in points: chest n opens at n times kPointsPerChest, so 30, 60, 90
// and 120. A gap or another numbering would move the thresholds.
const std::map<int, Goods> kDonationChests = {{1, {{kGold, 2000}, {kClanToken, 5}}},
                                              {2, {{kStrengtheningStones, 30}, {kClanToken, 10}}},
                                              {3, {{kSweepTicket, 5}, {kClanToken, 15}}},
                                              {4, {{kJade, 50}, {2119, 2}, {kClanToken, 20}}}};

/// The members that nobody plays give the least every day.
ClanDonations::Day donationsTo(World& world, Clan& clan) {
    // A copy, so that the additions below stay out of the record; stored, they would pile up with
    // each call.
    ClanDonations::Day sum = clan.record<ClanDonations>().day.today(world.clock);
    const std::vector<int>& wanderers = world.record<Wanderers>().markCodes;
    for (const int member : clan.members) {
        // A member found in neither list is skipped here, since his own donation is already in the
        // recorded sum.
        if (std::ranges::count(world.cast, member) + std::ranges::count(wanderers, member) == 0) continue;
        sum.points += world.tables.row("net_gens_build", "id", 1)["rate"].asInt();
        ++sum.count;
    }
    return sum;
}

// Serves as the reply to two other requests and as the test in openDonationChest, so a chest's
// status is worked out in one place.
Json::Value donationRecord(const Call& call) {
    Clan& clan = clanOf(call.world, *call.account);
    const ClanWork::Day& work = clanWorkOf(call);
    const auto [points, count] = donationsTo(call.world, clan);
    Json::Value result;
    result["guildRate"] = points;
    result["guildRateTimes"] = count;
    result["maxGuildRateTimes"] = limitsOf(call.world, clan).members;
    result["hasContributed"] = work.donation != 0;
    result["contributionType"] = work.donation;
    for (const auto& [id, reward] : kDonationChests) {
        Json::Value& chest = result["box"].append(Json::objectValue);
        chest["id"] = chest["img"] = id;
        chest["rate"] = id * kPointsPerChest;
        chest["reward"] = goodsEntries(reward);
        // 2 is opened, 1 ready and 0 short of points. With 65 points, chests 1 and 2 are ready
        // while 3 and 4, at 90 and 120, are not.
        result["boxStatus"][std::to_string(id)] =
            work.openedChests.contains(id) ? 2 : int{points >= id * kPointsPerChest};
    }
    return result;
}

Json::Value donateToClan(const Call& call) {
    constexpr int kCostsJade = 2;
    Clan& clan = clanOf(call.world, *call.account);
    const Json::Value& kind = call.world.tables.row("net_gens_build", "id", call.number("type"));
    if (kind.isNull()) throw Refusal{Errors::Failed, "no such donation"};
    ClanWork::Day& work = clanWorkOf(call);
    // The count includes the members that nobody plays, so they use up places under the clan's
    // limit too.
    if (work.donation != 0 || donationsTo(call.world, clan).count >= limitsOf(call.world, clan).members)
        throw Refusal{Errors::NoTriesLeft, "donated"};
    // The misspelt key is the table's own column name. Payment precedes every change below, so a
    // refusal thrown from it would leave the day's donation unused.
    call.player().pay({{kind["cost_tpye"] == kCostsJade ? kJade : kGold, kind["cost"].asInt()}});

    work.donation = call.number("type");
    // Adds to the recorded day and not to the sum from donationsTo, which would store the unplayed
    // members' share as well.
    ClanDonations::Day& given = clan.record<ClanDonations>().day.today(call.world.clock);
    given.points += kind["rate"].asInt();
    ++given.count;
    addClanExp(call.world, clan, kind["build"].asInt());
    addClanActivity(call.world, clan, call.player(), kind["active"].asInt());
    addToLog(clan, "Q捐献，公会建设增加Q", {call.player().name, kind["build"].asString()});

    Json::Value result = donationRecord(call);
    call.player().tellCurrencies(result);
    return result;
}

Json::Value openDonationChest(const Call& call) {
    const int id = call.number("id");
    // Anything but 1 is refused: too few points, a chest already opened, and an unknown id, whose
    // status is null. The lookup in kDonationChests further down relies on this.
    if (donationRecord(call)["boxStatus"][std::to_string(id)] != 1)
        throw Refusal{Errors::NotOpen, "not ready"};
    // Marked before the reply is built, so that the reply already shows the chest as opened.
    clanWorkOf(call).openedChests.insert(id);
    Json::Value result = donationRecord(call);
    call.player().grant(kDonationChests.at(id), result);
    return result;
}

// --- Tasks

constexpr int kWinsAWar = 99, kFreeClanTasks = 3;
constexpr struct {
    const char* request;
    int taskType;
    const char* times = "";  // the member of the reply that tells how often it was done in one go
} kDeeds[] = {{"addEXP", 1, "minus"},
              {"strengthen", 2},
              {"strengthenTen", 2, "chishu"},
              {"reSetStrengthen", 3},
              {"reSetStrengthenTen", 3, "chishu"},
              {"drink", 4},
              {"refreshPubData", 5},
              {"shopBuy", 6},
              {"buyGold", 7},
              {"compose", 8},
              {"useGood", 9},
              {"useGoods", 9},
              {"useOptionalBox", 9}};

int progressOfTask(const Call& call, const Json::Value& task) {
    const int type = task["active_type"].asInt();
    // A type not done yet today is entered with zero by the lookup, so it needs no case of its
    // own.
    if (type != kWinsAWar) return clanWorkOf(call).deeds[type];
    return call.player().record<WarProgress>().winsToday(task["warid"].asInt(), call.world.clock);
}

Json::Value clanTasks(const Call& call) {
    clanOf(call.world, *call.account);
    Json::Value result;
    for (const Json::Value& row : call.world.tables.rows("net_active_task")) {
        // Capped at what is needed, which lets the status below test for equality: 7 deeds out of
        // 5 are told as 5.
        const int needed = row["condition"].asInt(), done = std::min(progressOfTask(call, row), needed);
        Json::Value& task = result["tasks"].append(Json::objectValue);
        for (const char* key : {"id", "warid", "active"}) task[key] = row[key];
        task["type"] = row["active_type"];
        task["finishNum"] = done;
        task["status"] = clanWorkOf(call).claimedTasks.contains(row["id"].asInt()) ? 2 : int{done == needed};
        task["goods"] = goodsEntries(goodsOf(row["itemid"]));
    }
    return result;
}

Json::Value claimClanTask(const Call& call) {
    Clan& clan = clanOf(call.world, *call.account);
    const Tables& tables = call.world.tables;
    const Json::Value& task = tables.row("net_active_task", "id", call.number("taskID"));
    if (task.isNull() || progressOfTask(call, task) < task["condition"].asInt())
        throw Refusal{Errors::NotOpen, "not done"};
    std::set<int>& claimed = clanWorkOf(call).claimedTasks;
    // Three claims a day plus the task_up of the player's VIP level: a task_up of 2 allows five.
    const int allowed =
        kFreeClanTasks + tables.row("net_vip", "viplv", call.player().vipLevel())["task_up"].asInt();
    // The insertion both tests for and records the claim. It runs only while claims are left, so a
    // refusal over the limit marks nothing.
    if (std::ssize(claimed) >= allowed || !claimed.insert(call.number("taskID")).second)
        throw Refusal{Errors::NoTriesLeft, "claimed"};
    addClanActivity(call.world, clan, call.player(), task["active"].asInt());
    Json::Value result;
    call.player().grant(goodsOf(task["itemid"]), result);
    return result;
}

}  // namespace

Requests clanWorkRequests() {
    return {
        {"getGuildBuild", {"gameToken", donationRecord}},
        {"buildGuild", {"type gameToken", donateToClan}},
        {"openGuildBox", {"id gameToken", openDonationChest}},
        {"getGuildActiveTask", {"gameToken", clanTasks}},
        {"getActiveTaskGood", {"taskID gameToken", claimClanTask}},
    };
}

// Needs every request named in kDeeds to be in the map already. A second run would wrap the
// handlers again and count each deed twice.
void countTowardsClanTasks(Requests& requests) {
    for (const auto& deed : kDeeds) {
        auto& answer = requests.at(deed.request).answer;
        // The former handler moves into the new one, which then takes its place under the same
        // name.
        answer = [carryOut = std::move(answer), deed](const Call& call) {
            // The deed is counted after the request is carried out, so one that throws a refusal
            // counts for nothing.
            Json::Value result = carryOut(call);
            // A reply without the named member counts as one deed; a strengthenTen whose chishu is
            // 7 adds 7.
            clanWorkOf(call).deeds[deed.taskType] += result.get(deed.times, 1).asInt();
            return result;
        };
    }
}
