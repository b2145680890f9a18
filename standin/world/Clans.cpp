#include "standin/world/Clans.h"

#include <algorithm>

Clan* findClan(World& world, int markCode) {
    for (auto& [id, clan] : world.clans)
        if (std::ranges::count(clan.members, markCode) > 0) return &clan;
    return nullptr;
}

Clan& clanOf(World& world, const Account& account) {
    if (Clan* clan = findClan(world, account.markCode)) return *clan;
    throw Refusal{0, "你不在任何氏族中"};
}

int jobIn(Clan& clan, int markCode) {
    if (clan.members.front() == markCode) return ClanJobs::Leader;
    const auto& officers = clan.record<ClanLedger>().officers;
    return officers.contains(markCode) ? officers.at(markCode) : ClanJobs::Member;
}

std::vector<ClanPower> powersOf(int job) {
    using enum ClanPower;
    if (job == ClanJobs::Leader) return {Admit, EditNotice, GiveJobs, OpenStages, Expel};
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

void addToLog(Clan& clan, std::string content, std::vector<std::string> values) {
    clan.record<ClanLedger>().log.push_back({std::move(content), std::move(values)});
}

void settleClans(World& world) {
    constexpr int kVeteransClan = 3;
    if (!world.clans.contains(kVeteransClan)) return;
    Clan& clan = world.clans.at(kVeteransClan);
    ClanLedger& ledger = clan.record<ClanLedger>();
    ledger.level = 5;
    ledger.activity = 3000;
    for (const auto& [markCode, account] : world.accounts) {
        if (account.userName != "laojiang") continue;
        clan.members.push_back(markCode);
        ledger.officers[markCode] = ClanJobs::Deputy;
    }
}
