// Who is in which clan, and what a job there allows. A feature keeps its own records with a clan.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "standin/world/World.h"

struct ClanJobs {
    enum : int { Leader = 1, Deputy, Elder, Member };
};
enum class ClanPower { Admit = 1, EditNotice = 2, GiveJobs = 3, OpenStages = 4, Disband = 5, Expel = 6 };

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

/// Who applies to founded clans. Invented with the first of them, since all the cast have a clan.
struct Wanderers : Record {
    std::vector<int> markCodes;
};

/// Null for a player without one.
Clan* findClan(World& world, int markCode);
/// Throws a Refusal for a player without one.
Clan& clanOf(World& world, const Account& account);

int jobIn(Clan& clan, int markCode);
std::vector<ClanPower> powersOf(int job);
/// The player's clan; throws a Refusal when the job there doesn't allow it.
Clan& clanAllowing(World& world, const Account& account, ClanPower wanted);

/// What its level allows a clan.
struct ClanLimits {
    int members, activity;
    int exp;  // that the next level needs; 0 at the last
};
ClanLimits limitsOf(const World& world, Clan& clan);

/// Withdraws the player's applications everywhere. Throws a Refusal when the clan is full.
void joinClan(World& world, Clan& clan, int markCode);
/// Throws a Refusal for the leader.
void dropMember(Clan& clan, int markCode);

void addClanExp(const World& world, Clan& clan, int exp);
/// Counts for the member too.
void addClanActivity(const World& world, Clan& clan, Player& member, int activity);
void addToLog(Clan& clan, std::string content, std::vector<std::string> values);

/// Gives the cast's clans a past, and the veteran his place in one.
void settleClans(World& world);
