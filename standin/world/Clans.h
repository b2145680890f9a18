// Who is in which clan, and what a job there allows. A feature keeps its own records with a clan.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "standin/world/World.h"

struct ClanJobs {
    enum : int { Leader = 1, Deputy, Elder, Member };
};
enum class ClanPower { Admit = 1, EditNotice = 2, GiveJobs = 3, OpenStages = 4, Expel = 6 };

/// The figures and the book-keeping of a clan.
struct ClanLedger : Record {
    struct LogLine {
        std::string content;  // each "Q" stands for the next value
        std::vector<std::string> values;
    };

    std::string notice;
    std::map<int, int> officers;  // mark code → job, of deputies and elders
    std::vector<int> applicants;  // mark codes
    std::vector<LogLine> log;     // the oldest first
    bool takesEverybody = false;
    int64_t recallStart = 0;
    int level = 1, exp = 0, activity = 0, military = 0;
};

/// What a player has done for clans.
struct ClanService : Record {
    Daily<int> activityToday;
    int activity = 0;
};

/// Null for a player without one.
inline Clan* findClan(World& world, int markCode) {
    for (auto& [id, clan] : world.clans)
        for (const int member : clan.members)
            if (member == markCode) return &clan;
    return nullptr;
}
/// Throws a Refusal for a player without one.
inline Clan& clanOf(World& world, const Account& account) {
    if (Clan* clan = findClan(world, account.markCode)) return *clan;
    throw Refusal{0, "你不在任何氏族中"};
}

inline int jobIn(Clan& clan, int markCode) {
    if (clan.members.front() == markCode) return ClanJobs::Leader;
    const auto& officers = clan.record<ClanLedger>().officers;
    return officers.contains(markCode) ? officers.at(markCode) : ClanJobs::Member;
}
inline std::vector<ClanPower> powersOf(int job) {
    using enum ClanPower;
    if (job == ClanJobs::Leader) return {Admit, EditNotice, GiveJobs, OpenStages, Expel};
    if (job == ClanJobs::Deputy) return {Admit, EditNotice, OpenStages, Expel};
    if (job == ClanJobs::Elder) return {Admit};
    return {};
}
/// The player's clan; throws a Refusal when the job there doesn't allow it.
inline Clan& clanAllowing(World& world, const Account& account, ClanPower wanted) {
    Clan& clan = clanOf(world, account);
    for (const ClanPower power : powersOf(jobIn(clan, account.markCode)))
        if (power == wanted) return clan;
    throw Refusal{0, "职位不够，无法操作"};
}

inline void addToLog(Clan& clan, std::string content, std::vector<std::string> values) {
    clan.record<ClanLedger>().log.push_back({std::move(content), std::move(values)});
}
