/*
 * Finds a player's clan, decides what the player may do there and keeps the clan's ledger of
 * level, activity and log. Membership is in each clan's list of members, whose first entry is the
 * leader; the ledger's officers add the deputies and elders. clanAllowing chains findClan, jobIn
 * and powersOf into one check. settleClans builds the starting state through the same joinClan
 * that serves later members.
 */
#include "standin/world/Clans.h"

#include <algorithm>
#include <utility>

Clan* findClan(World& world, int markCode) {
    for (auto& [id, clan] : world.clans)
        if (std::ranges::count(clan.members, markCode) > 0) return &clan;
    return nullptr;
}

Clan& clanOf(World& world, const Account& account) {
    if (Clan* clan = findClan(world, account.markCode)) return *clan;
    throw Refusal{0, "你不在任何公会中"};
}

int jobIn(Clan& clan, int markCode) {
    if (clan.members.front() == markCode) return ClanJobs::Leader;
    const auto& officers = clan.record<ClanLedger>().officers;
    return officers.contains(markCode) ? officers.at(markCode) : ClanJobs::Member;
}

std::vector<ClanPower> powersOf(int job) {
    using enum ClanPower;
    if (job == ClanJobs::Leader) return {Admit, EditNotice, GiveJobs, OpenStages, Disband, Expel};
    if (job == ClanJobs::Deputy) return {Admit, EditNotice, OpenStages, Expel};
    if (job == ClanJobs::Elder) return {Admit};
    return {};
}

Clan& clanAllowing(World& world, const Account& account, ClanPower wanted) {
    Clan& clan = clanOf(world, account);
    if (std::ranges::count(powersOf(jobIn(clan, account.markCode)), wanted) == 0)
        throw Refusal{0, "职位不够，无法操作"};
    return clan;
}

ClanLimits limitsOf(const World& world, Clan& clan) {
    const int level = clan.record<ClanLedger>().level;
    const Json::Value& row = world.tables.row("net_gens_up", "level", level);
    // No row follows the last level, and a null row reads as 0, which ends the loop in addClanExp.
    return {row["member"].asInt(), row["active"].asInt(),
            world.tables.row("net_gens_up", "level", level + 1)["build"].asInt()};
}

void joinClan(World& world, Clan& clan, int markCode) {
    // Comes first, so that a full clan leaves the player's applications elsewhere in place.
    if (std::ssize(clan.members) >= limitsOf(world, clan).members) throw Refusal{0, "公会人数已满"};
    for (auto& [id, any] : world.clans) std::erase(any.record<ClanLedger>().applicants, markCode);
    // Must run before the member is added: the empty list is what marks a founder.
    addToLog(clan, clan.members.empty() ? "Q创建了公会" : "Q加入了公会",
             {world.accounts.at(markCode).player.name});
    clan.members.push_back(markCode);
}

void dropMember(Clan& clan, int markCode) {
    // Erasing the first entry would silently make the next member the leader.
    if (clan.members.front() == markCode) throw Refusal{0, "会长须先让位"};
    std::erase(clan.members, markCode);
    clan.record<ClanLedger>().officers.erase(markCode);
}

void addClanExp(const World& world, Clan& clan, int exp) {
    ClanLedger& ledger = clan.record<ClanLedger>();
    ledger.exp += exp;
    // The limit is read anew for each level: if two levels needed 100 and 200, an exp of 350 would
    // climb both and leave 50. At the last level needed is 0 and must end the loop, or it would
    // never stop.
    for (int needed; (needed = limitsOf(world, clan).exp) > 0 && ledger.exp >= needed;) {
        ledger.exp -= needed;
        addToLog(clan, "公会升到了Q级", {std::to_string(++ledger.level)});
    }
}

void addClanActivity(const World& world, Clan& clan, Player& member, int activity) {
    int& total = clan.record<ClanLedger>().activity;
    // Only the clan's total is capped: at 990 of 1000, an activity of 30 adds 10 here but 30 to
    // the member.
    total = std::min(total + activity, limitsOf(world, clan).activity);
    ClanService& service = member.record<ClanService>();
    service.activity += activity;
    service.activityToday.today(world.clock) += activity;
}

void addToLog(Clan& clan, std::string content, std::vector<std::string> values) {
    clan.record<ClanLedger>().log.push_back({std::move(content), std::move(values)});
}

static void inventPast(World& world, Clan& clan) {
    constexpr const char* kNotices[] = {"同心协力，每日捐献，讨伐不缺席。", "以武会友，来去自由。",
                                        "烽火不熄，此志不改。新人有问必答。"};
    ClanLedger& ledger = clan.record<ClanLedger>();
    ledger.notice = kNotices[(clan.id - 1) % std::ssize(kNotices)];
    // Set before the members join, as the level limits how many fit. Clan 4 gets 5, clan 5 gets 4,
    // and clan 25 would get 0 but is raised to 1.
    ledger.level = clan.id == 1 ? 10 : std::max(1, 5 - clan.id / 5);
    ledger.exp = limitsOf(world, clan).exp / 3;
    ledger.activity = limitsOf(world, clan).activity / 2;
    // Empties the list and lets the members join again, so that the log tells of a founder and
    // then of joiners. The first three become leader, deputy and elder, with an activity of 2400,
    // 1200 and 800.
    for (int place = 0; const int member : std::exchange(clan.members, {})) {
        joinClan(world, clan, member);
        if (place == 1 || place == 2) ledger.officers[member] = ClanJobs::Leader + place;
        world.accounts.at(member).player.record<ClanService>().activity = 2400 / ++place;
    }
}

void settleClans(World& world) {
    constexpr int kOpenClan = 2, kVeteransClan = 3;
    if (world.clans.empty()) return;
    for (auto& [id, clan] : world.clans) inventPast(world, clan);

    ClanLedger& open = world.clans.at(kOpenClan).record<ClanLedger>();
    open.takesEverybody = true;
    open.notice = "来者不拒，递了申请便是自己人。";
    open.recallStart = world.clock.now() - Clock::kHour;

    Clan& clan = world.clans.at(kVeteransClan);
    const int veteran = world.accountNamed("laojiang").markCode;
    // Joins after the past is made, so he comes last and gets no invented activity.
    joinClan(world, clan, veteran);
    clan.record<ClanLedger>().officers[veteran] = ClanJobs::Deputy;
}
