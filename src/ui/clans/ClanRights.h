// The jobs in a clan, and what they allow.
#pragma once
#include <map>

struct ClanJob {
    enum : int { Leader = 1, Deputy, Elder, Member };
};
struct ClanRight {
    enum : int { Admit = 1, EditNotice = 2, GiveJobs = 3, OpenStages = 4, Manage = 6 };
};

/// Right → the player's job, for the rights that this job grants.
using ClanRights = std::map<int, int>;
