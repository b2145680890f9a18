// Signing in and the seven-day event. Both begin with the account; those of the known ones are under way.
#include <algorithm>

#include "standin/requests/Requests.h"
#include "standin/world/Activities.h"
#include "standin/world/Clans.h"
#include "standin/world/Wars.h"

namespace {

// Handles the daily signing and the seven-day event, which both count days from the first day
// given here: the player's own, held by bringBack against today less pastDays. signBookOf() starts
// a new book when a period begins, so the signing handlers reach the book through it and not
// through the record. Signing and repairing both end in tickNextDay(). For the event, taskStatus()
// decides what the list shows and what a claim accepts, going by SevenDayClaims and the player's
// progress.
int correctedFirstDay(const Call& call) {
    Player& player = call.player();
    return call.world.bringBack(player.firstDay, call.world.clock.day() - player.pastDays);
}

// --- Signing in

constexpr int kRepairPrice = 50;

/// Of one month, from the account's first day on.
struct SignBook : Record {
    // Days are numbers on the clock's count. signedDays is also the index of the next reward, so
    // both have to be reset together.
    int firstDay = 0, signedDays = 0;
    Daily<bool> hasSigned;

    // Today isn't missed yet, so a signing of today is added back. With firstDay 100, day 105 and
    // 3 signed, 2 are missed; signing today makes it 4 signed and leaves 5 - 4 + 1 = 2.
    int missed(const Clock& clock) const {
        return std::max(clock.day() - firstDay - signedDays + (hasSigned.today(clock) ? 1 : 0), 0);
    }
};

SignBook& signBookOf(const Call& call) {
    constexpr int kMissed = 2, kTimelessDays = 30;
    const Clock& clock = call.world.clock;
    const int begun = correctedFirstDay(call);
    SignBook& book = call.player().record<SignBook>();
    // Timeless periods last 30 days from the start: begun on 100, day 165 belongs to the one from
    // 160. Otherwise a period is the calendar month, or what is left of it after the account
    // began.
    const int firstDay = call.world.rules == Rules::Timeless
                             ? clock.day() - (clock.day() - begun) % kTimelessDays
                             : std::max(Clock::firstDayOf(clock.month()), begun);
    // Kept because bringBack may lower the stored day. The test below then catches both that and a
    // new period.
    const int noted = book.firstDay;
    call.world.bringBack(book.firstDay, clock.day());
    if (book.firstDay < std::max(noted, firstDay)) {
        book.firstDay = firstDay;
        // Credits the past days that fall into this period, less 2 left to repair: begun 100,
        // pastDays 10 and firstDay 105 give 3. Once a period starts after the past days, the sum
        // is negative and becomes 0.
        book.signedDays = std::max(begun + call.player().pastDays - firstDay - kMissed, 0);
    }
    return book;
}

/// The rows repeat through the month.
const Json::Value& signReward(const Call& call, int dayIndex) {
    const Json::Value& rows = call.world.tables.rows("server_sign");
    // With 28 rows, index 30 takes row 2. The max keeps an empty table from dividing by zero.
    return rows[static_cast<unsigned>(dayIndex) % std::max(rows.size(), 1u)];
}

Json::Value signStanding(const Call& call) {
    const SignBook& book = signBookOf(call);
    Json::Value result;
    result["count"] = book.signedDays;
    result["isSign"] = book.hasSigned.today(call.world.clock) ? 0 : 1;
    result["repairSignCount"] = book.missed(call.world.clock);
    return result;
}

Json::Value signData(const Call& call) {
    Json::Value result = signStanding(call);
    const int month = call.world.clock.month();
    result["month"] = month % 12 + 1;
    for (int day = 0; day < Clock::firstDayOf(month + 1) - Clock::firstDayOf(month); ++day) {
        Json::Value& reward = result["content"][std::to_string(day + 1)] = signReward(call, day);
        reward["isDouble"] = reward["vipLv"] == 0 ? 0 : 1;
    }
    return result;
}

Json::Value tickNextDay(const Call& call) {
    // The reward follows the number of days signed, not the date: after 4 signed, index 4 is paid,
    // the fifth. The count must rise before signStanding() is read for the answer.
    const Json::Value& reward = signReward(call, signBookOf(call).signedDays++);
    const int doubledFrom = reward["vipLv"].asInt();
    const int times = doubledFrom > 0 && call.player().vipLevel() >= doubledFrom ? 2 : 1;
    Json::Value result = signStanding(call);
    call.player().grant({{reward["goodID"].asInt(), times * reward["count"].asInt()}}, result);
    return result;
}

Json::Value signToday(const Call& call) {
    // Tests and marks in one step, and before tickNextDay(), whose answer reads the mark.
    if (std::exchange(signBookOf(call).hasSigned.today(call.world.clock), true))
        throw Refusal{Errors::NoTriesLeft, "signed already"};
    return tickNextDay(call);
}

Json::Value repairSign(const Call& call) {
    if (signBookOf(call).missed(call.world.clock) <= 0) throw Refusal{Errors::NoTriesLeft, "no day missed"};
    call.player().pay({{kJade, kRepairPrice}});
    return tickNextDay(call);
}

// --- The seven-day event

constexpr int kEventDays = 7;
// Compared with the activityType column, hence the gaps. Unnumbered names follow on: Wars is 2,
// Heroes 3, Stars 6 and PaidPack 999.
struct SevenDayTypes {
    enum : int {
        Levels = 1,
        Wars,
        Heroes,
        Dungeons = 5,
        Stars,
        LordLevel = 8,
        Clan = 16,
        FreePack = 998,
        PaidPack
    };
};

/// From 1.
int eventDay(const Call& call) {
    constexpr int kDaysUnderWay = 2;
    // Accounts with a past are put into the event's third day: pastDays 10 moves the start 8 days
    // on, so 10 days after the account's first day is day 3.
    const int first = correctedFirstDay(call) + std::max(call.player().pastDays - kDaysUnderWay, 0);
    return call.world.clock.day() - first + 1;
}

// Sums up what a task's condition is held against. Wars and both packs give 0, as taskStatus()
// judges them otherwise.
int eventProgress(const Call& call, int type) {
    Player& player = call.player();
    int sum = 0;
    if (type == SevenDayTypes::Levels)
        for (const auto& [id, hero] : player.heroes) sum += hero.level;
    if (type == SevenDayTypes::Stars)
        for (const Player::Item& item : player.items) sum += item.star;
    if (type == SevenDayTypes::Dungeons)
        for (const auto& [warId, standing] : player.record<WarProgress>().won)
            if (const auto war = findWar(call.world.tables, warId)) sum += war->mode == BattleModes::Daily;
    if (type == SevenDayTypes::Heroes) sum = static_cast<int>(player.heroes.size());
    if (type == SevenDayTypes::LordLevel && player.heroes.contains(1)) sum = player.heroes[1].level;
    if (type == SevenDayTypes::Clan) sum = findClan(call.world, call.account->markCode) ? 1 : 0;
    return sum;
}

enum TaskStatus { kTaskOpen, kTaskMet, kTaskTaken };

TaskStatus taskStatus(const Call& call, int type, const Json::Value& task) {
    Player& player = call.player();
    if (player.record<SevenDayClaims>().taken.contains({task["id"].asInt(), task["gid"].asInt()}))
        return kTaskTaken;
    if (type == SevenDayTypes::FreePack || type == SevenDayTypes::PaidPack) return kTaskOpen;
    const int condition = task["condition"].asInt();
    const bool met = type == SevenDayTypes::Wars ? player.record<WarProgress>().won.contains(condition)
                                                 : eventProgress(call, type) >= condition;
    return met ? kTaskMet : kTaskOpen;
}

Json::Value sevenDayStatus(const Call& call) {
    return objectWith("status", eventDay(call) <= kEventDays ? 1 : 0);
}

Json::Value sevenDayEvent(const Call& call) {
    const Clock& clock = call.world.clock;
    const int day = eventDay(call);
    const int64_t ends = clock.now() + clock.secondsLeftToday() + (kEventDays - day) * Clock::kDay;
    Json::Value result;
    result["title"] = "七日庆典";
    result["curDay"] = day;
    result["curTime"] = clock.now();
    result["createdTime"] = ends - kEventDays * Clock::kDay;
    result["endTime"] = ends;
    if (day > kEventDays) return result;
    for (Json::Value activity : call.world.tables.rows("server_seven_day")) {
        const int type = activity["activityType"].asInt();
        activity["cur"] = eventProgress(call, type);
        for (Json::Value task : call.world.tables.rows("server_seven_task")) {
            if (task["id"] != activity["id"]) continue;
            task["status"] = static_cast<int>(taskStatus(call, type, task));
            task["goods"] = goodsEntries(goodsOf(task["goods"]));
            activity["activityJSON"][task["gid"].asString()] = task;
        }
        result["activitList"].append(activity);
    }
    return result;
}

Json::Value claimSevenDayTask(const Call& call) {
    const Tables& tables = call.world.tables;
    const Json::Value& activity = tables.row("server_seven_day", "id", call.number("id"));
    const int type = activity["activityType"].asInt(), day = eventDay(call);
    for (const Json::Value& task : tables.rows("server_seven_task")) {
        if (task["id"] != call.number("id") || task["gid"] != call.number("gid")) continue;
        // A task opens on its activityDay and stays until day 7. Free packs are taken while open,
        // others once met; paid packs are never met, so they end in the refusal.
        if (day < activity["activityDay"].asInt() || day > kEventDays ||
            taskStatus(call, type, task) != (type == SevenDayTypes::FreePack ? kTaskOpen : kTaskMet))
            break;
        Player& player = call.player();
        player.record<SevenDayClaims>().taken.emplace(call.number("id"), call.number("gid"));
        Json::Value result;
        player.grantForShow(goodsOf(task["goods"]), result);
        player.record<LimitedPacks>().push(task["pushes"].asInt(), tables, call.world.clock, result);
        return result;
    }
    throw Refusal{Errors::NotOpen, "nothing to claim"};
}

}  // namespace

Requests calendarRequests() {
    return {
        {"getSignData", {"gameToken", signData}},
        {"sign", {"gameToken", signToday}},
        {"repairSign", {"gameToken", repairSign}},
        {"getIsShowDaySevenDayActivityStatus", {"gameToken", sevenDayStatus}},
        {"getSevenDayActivity", {"gameToken", sevenDayEvent}},
        {"receiveSevenDayActivityReward", {"gameToken id gid", claimSevenDayTask}},
    };
}
