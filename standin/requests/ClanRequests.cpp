// Finding, founding and leading a clan.
#include <algorithm>

#include "standin/requests/Requests.h"
#include "standin/world/Clans.h"
#include "standin/world/Ranking.h"

namespace {

constexpr int kClanNumbersFrom = 1000, kFoundingJade = 2000, kFoundingActivity = 600;

const std::string& nameOfCode(const Call& call, int markCode) {
    return call.world.accounts.at(markCode).player.name;
}

// --- Without a clan

Json::Value clanCard(const Call& call, Clan& clan) {
    const ClanLedger& ledger = clan.record<ClanLedger>();
    Json::Value card;
    card["num"] = kClanNumbersFrom + clan.id;
    card["guildName"] = clan.name;
    card["guildLV"] = ledger.level;
    card["patriarch"] = nameOfCode(call, clan.members.front());
    card["peopleNum"] = static_cast<int>(clan.members.size());
    card["maxPeopleNum"] = limitsOf(call.world, clan).members;
    card["introduce"] = ledger.notice;
    return card;
}

Json::Value pageOfClans(const Call& call) {
    const int64_t size = call.number("pageSize"), first = (call.number("curPage") - int64_t{1}) * size;
    Json::Value result;
    result["guildList"] = result["apply"] = Json::arrayValue;
    result["guildCount"] = static_cast<int>(call.world.clans.size());
    int place = 0;
    for (auto& [id, clan] : call.world.clans) {
        if (place >= first && place < first + size) result["guildList"].append(clanCard(call, clan));
        if (std::ranges::count(clan.record<ClanLedger>().applicants, call.account->markCode) > 0)
            result["apply"].append(kClanNumbersFrom + id);
        ++place;
    }
    return result;
}

Clan& clanOfNumber(const Call& call) {
    const auto found = call.world.clans.find(std::max(call.number("num"), 0) - kClanNumbersFrom);
    if (found == call.world.clans.end()) throw Refusal{0, "没有这个编号的公会"};
    return found->second;
}

void refuseSecondClan(const Call& call) {
    if (findClan(call.world, call.account->markCode)) throw Refusal{0, "你已在公会之中"};
}

Json::Value applyToClan(const Call& call) {
    refuseSecondClan(call);
    Clan& clan = clanOfNumber(call);
    ClanLedger& ledger = clan.record<ClanLedger>();
    if (ledger.takesEverybody)
        joinClan(call.world, clan, call.account->markCode);
    else if (std::ranges::count(ledger.applicants, call.account->markCode) == 0)
        ledger.applicants.push_back(call.account->markCode);
    return affirmed();
}

std::vector<int> wanderersWithoutClan(World& world) {
    std::vector<int>& all = world.record<Wanderers>().markCodes;
    if (all.empty())
        for (int place = 0; const char* name : {"温如故", "石敢言", "程雪意", "鲁大川", "乔小乙"}) {
            Account& account = world.addAccount();
            account.player.create(name, place % 2, 60 - 4 * place);
            account.player.paid = place++ % 2 * 60;
            all.push_back(account.markCode);
        }
    std::vector<int> free = all;
    std::erase_if(free, [&world](int markCode) { return findClan(world, markCode) != nullptr; });
    return free;
}

Json::Value foundClan(const Call& call) {
    refuseSecondClan(call);
    World& world = call.world;
    const std::string name = call.text("guildName");
    if (name.size() < 2 || name.size() > 15) throw Refusal{0, "名称长短不合"};
    for (const auto& [id, clan] : world.clans)
        if (clan.name == name) throw Refusal{0, "已有同名的公会"};
    call.player().pay({{kJade, kFoundingJade}});

    constexpr int kFirstFounded = 101;  // whatever clans are there at the beginning
    const int id = std::max(world.clans.empty() ? 0 : world.clans.rbegin()->first + 1, kFirstFounded);
    Clan& clan = world.clans[id] = {{}, id, name, {}};
    joinClan(world, clan, call.account->markCode);
    ClanLedger& ledger = clan.record<ClanLedger>();
    ledger.notice = call.text("introduce");
    ledger.activity = kFoundingActivity;
    ledger.applicants = wanderersWithoutClan(world);

    Json::Value result;
    result["num"] = kClanNumbersFrom + id;
    result["jade"] = call.player().count(kJade);
    return result;
}

// --- Within one

Json::Value ownClan(const Call& call) {
    Clan* const clan = findClan(call.world, call.account->markCode);
    if (!clan) return affirmed(false);
    const ClanLedger& ledger = clan->record<ClanLedger>();
    const ClanLimits limits = limitsOf(call.world, *clan);
    Json::Value result = clanCard(call, *clan);
    result["isTrue"] = 1;
    result["id"] = std::to_string(clan->id);
    result["uid"] = std::to_string(call.account->markCode);
    result["job"] = jobIn(*clan, call.account->markCode);
    result["active"] = ledger.activity;
    result["maxActive"] = limits.activity;
    result["guildExp"] = ledger.exp;
    result["maxGuildExp"] = limits.exp;
    result["military"] = ledger.military;
    for (int job = ClanJobs::Leader; job <= ClanJobs::Member; ++job) {
        Json::Value& rights = result["authority"][std::to_string(job)] = Json::arrayValue;
        for (const ClanPower power : powersOf(job)) rights.append(static_cast<int>(power));
    }
    result["curTime"] = call.world.clock.now();
    if (ledger.recallStart == 0) return result;
    result["recallTime"] = ledger.recallStart;
    result["recallText"] = "强敌压境，请诸位两日之内回会，共商讨伐之事。";
    return result;
}

Json::Value peopleList(const Call& call, Clan& clan, const std::vector<int>& markCodes) {
    Json::Value result;
    result["peopleList"] = Json::arrayValue;
    for (const int markCode : markCodes) {
        Account& account = call.world.accounts.at(markCode);
        ClanService& service = account.player.record<ClanService>();
        Json::Value& row = result["peopleList"].append(playerCard(account.player));
        row["uid"] = std::to_string(markCode);
        row["job"] = jobIn(clan, markCode);
        row["allCP"] = totalPower(account.player);
        row["lastLogin"] = account.token.empty() ? std::to_string(markCode % 9 + 1) + "小时前" : "在线";
        row["todayActive"] = service.activityToday.today(call.world.clock);
        row["allActive"] = service.activity;
    }
    return result;
}

/// The highest jobs first. Empty for a player who has been expelled, whose page then closes.
Json::Value clanMembers(const Call& call) {
    Clan nobody, *const own = findClan(call.world, call.account->markCode);
    Clan& clan = own ? *own : nobody;
    std::vector<int> members = clan.members;
    std::ranges::stable_sort(members, {}, [&clan](int markCode) { return jobIn(clan, markCode); });
    return peopleList(call, clan, members);
}

Json::Value clanApplicants(const Call& call) {
    Clan& clan = clanAllowing(call.world, *call.account, ClanPower::Admit);
    return peopleList(call, clan, clan.record<ClanLedger>().applicants);
}

/// The request's "userID", which must be one of these.
int namedAmong(const Call& call, const std::vector<int>& markCodes) {
    for (const int markCode : markCodes)
        if (std::to_string(markCode) == call.text("userID")) return markCode;
    throw Refusal{0, "此人已不在名单上"};
}

Json::Value answerApplication(const Call& call) {
    Clan& clan = clanAllowing(call.world, *call.account, ClanPower::Admit);
    std::vector<int>& applicants = clan.record<ClanLedger>().applicants;
    const int applicant = namedAmong(call, applicants);
    const bool admits = call.number("status") != 0;
    if (admits) {
        joinClan(call.world, clan, applicant);
    } else {
        std::erase(applicants, applicant);
        addToLog(clan, "Q回绝了Q的申请", {call.player().name, nameOfCode(call, applicant)});
    }
    return affirmed(admits);
}

int namedSubordinate(const Call& call, Clan& clan) {
    const int member = namedAmong(call, clan.members);
    if (jobIn(clan, member) <= jobIn(clan, call.account->markCode))
        throw Refusal{0, "只能安排职位更低的成员"};
    return member;
}

/// A leader who names another becomes a plain member.
Json::Value giveClanJob(const Call& call) {
    constexpr const char* kTitles[] = {"会长", "副会长", "长老", "会众"};
    Clan& clan = clanAllowing(call.world, *call.account, ClanPower::GiveJobs);
    const int member = namedSubordinate(call, clan), job = call.number("job");
    if (job < ClanJobs::Leader || job > ClanJobs::Member) throw Refusal{0, "没有这个职位"};
    auto& officers = clan.record<ClanLedger>().officers;
    officers.erase(member);
    if (job == ClanJobs::Leader)
        std::iter_swap(clan.members.begin(), std::ranges::find(clan.members, member));
    else if (job != ClanJobs::Member)
        officers[member] = job;
    addToLog(clan, "Q任命Q为Q", {call.player().name, nameOfCode(call, member), kTitles[job - 1]});
    return affirmed();
}

Json::Value expelFromClan(const Call& call) {
    Clan& clan = clanAllowing(call.world, *call.account, ClanPower::Expel);
    const int member = namedSubordinate(call, clan);
    dropMember(clan, member);
    addToLog(clan, "Q将Q逐出了公会", {call.player().name, nameOfCode(call, member)});
    return affirmed();
}

Json::Value leaveClan(const Call& call) {
    Clan& clan = clanOf(call.world, *call.account);
    dropMember(clan, call.account->markCode);
    addToLog(clan, "Q退出了公会", {call.player().name});
    return affirmed();
}

Json::Value disbandClan(const Call& call) {
    call.world.clans.erase(int{clanAllowing(call.world, *call.account, ClanPower::Disband).id});
    return affirmed();
}

Json::Value editClanNotice(const Call& call) {
    Clan& clan = clanAllowing(call.world, *call.account, ClanPower::EditNotice);
    clan.record<ClanLedger>().notice = call.text("introduce");
    addToLog(clan, "Q修改了公会宗旨", {call.player().name});
    return affirmed();
}

/// The newest first.
Json::Value clanLog(const Call& call) {
    const auto& log = clanOf(call.world, *call.account).record<ClanLedger>().log;
    Json::Value result;
    result["logArr"] = Json::arrayValue;
    for (auto line = log.rbegin(); line != log.rend(); ++line) {
        Json::Value& entry = result["logArr"].append(Json::objectValue);
        entry["content"] = line->content;
        for (int number = 0; const std::string& value : line->values)
            entry["info"]["Q" + std::to_string(++number)] = value;
    }
    return result;
}

}  // namespace

Requests clanRequests() {
    return {
        {"selectGuildList", {"curPage pageSize gameToken", pageOfClans}},
        {"selectGuildByNum",
         {"num gameToken", [](const Call& call) { return clanCard(call, clanOfNumber(call)); }}},
        {"applyGuild", {"num gameToken", applyToClan}},
        {"createGuild", {"guildName introduce gameToken", foundClan}},
        {"selectGuildByUser", {"gameToken", ownClan}},
        {"selectAllGuildUsers", {"guildID gameToken", clanMembers}},
        {"selectAllGuildApply", {"guildID gameToken", clanApplicants}},
        {"ApprovalInto", {"guildID userID status gameToken", answerApplication}},
        {"setGuildJob", {"guildID userID job gameToken", giveClanJob}},
        {"ZZdeleteUserGuildByUser", {"userID gameToken", expelFromClan}},
        {"deleteUserGuildByUser", {"gameToken", leaveClan}},
        {"deleteGuild", {"guildID gameToken", disbandClan}},
        {"setGuildNotice", {"guildID introduce gameToken", editClanNotice}},
        {"selectGuildLogByGuildLog", {"gameToken", clanLog}},
    };
}
