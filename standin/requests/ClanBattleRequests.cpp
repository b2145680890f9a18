// A clan's bosses, and the season in which all clans fight for points.
#include <algorithm>

#include "standin/requests/ClanWars.h"
#include "standin/requests/Settlement.h"
#include "standin/requests/Trade.h"
#include "standin/world/Clans.h"
#include "standin/world/Ranking.h"

namespace {

/// Something with its score.
using Scored = std::pair<int, int>;

std::vector<Scored> bestFirst(const std::map<int, int>& scores) {
    std::vector<Scored> places(scores.begin(), scores.end());
    std::ranges::stable_sort(places, std::greater(), &Scored::second);
    return places;
}

// --- Bosses

struct ClanBoss {
    void wound(int markCode, int amount) {
        amount = std::clamp(amount, 0, health);
        health -= amount;
        if (amount > 0) damage[markCode] += amount;
    }

    int health = 0;
    std::map<int, int> damage = {};  // by mark code
};

struct ClanBosses : Record {
    Daily<std::map<int, ClanBoss>> open;  // by war id
};

struct BossRewardsOwed : Record {
    Goods forFights, forRanks;
};

/// Nobody plays the officers of the clan that takes everybody, so there each day begins with the first one
/// open.
std::map<int, ClanBoss>& openBosses(const Call& call, Clan& clan) {
    std::map<int, ClanBoss>& bosses = clan.record<ClanBosses>().open.today(call.world.clock);
    if (bosses.empty() && clan.record<ClanLedger>().takesEverybody) {
        const Json::Value& first = call.world.tables.rows("net_war_ghfb")[0];
        bosses[first["warid"].asInt()] = {first["boss_hp"].asInt()};
    }
    return bosses;
}

/// For the first five, when the boss falls.
Goods bossRankReward(size_t place) {
    constexpr int kPaidPlaces = 5, kFineIron = 2102;
    const int share = kPaidPlaces - static_cast<int>(place);
    return share > 0 ? Goods{{kJade, 20 * share}, {kFineIron, 2 * share}} : Goods{};
}

void addOwed(Goods& owed, const Goods& more) {
    for (const auto& [goodsId, count] : more) owed[goodsId] += count;
}

Json::Value bossStages(const Call& call) {
    Json::Value result;
    result["guildWarArr"] = Json::arrayValue;
    for (const auto& [warId, boss] : openBosses(call, clanOf(call.world, *call.account))) {
        Json::Value& stage = result["guildWarArr"].append(Json::objectValue);
        stage["warID"] = warId;
        stage["boosHP"] = boss.health;
    }
    auto& owed = call.player().record<BossRewardsOwed>();
    if (!owed.forFights.empty()) call.player().grantForShow(std::exchange(owed.forFights, {}), result);
    if (!owed.forRanks.empty())
        call.player().grantForShow(std::exchange(owed.forRanks, {}), result["rankGoods"]);
    return result;
}

Json::Value openBossStage(const Call& call) {
    Clan& clan = clanAllowing(call.world, *call.account, ClanPower::OpenStages);
    const War war = warOf(call);
    if (war.mode != BattleModes::ClanBoss) throw Refusal{Errors::NotOpen, "no boss"};
    if (openBosses(call, clan).contains(war.id)) throw Refusal{0, "此关今日已经开启"};
    int& activity = clan.record<ClanLedger>().activity;
    if (activity < war.row["active"].asInt()) throw Refusal{0, "公会活跃不足"};
    activity -= war.row["active"].asInt();
    openBosses(call, clan)[war.id] = {war.row["boss_hp"].asInt()};
    addToLog(clan, "Q开启了讨伐「Q」", {call.player().name, war.row["name"].asString()});
    return objectWith("active", activity);
}

Json::Value bossRanking(const Call& call) {
    const auto& bosses = openBosses(call, clanOf(call.world, *call.account));
    const auto boss = bosses.find(call.number("warID"));
    if (boss == bosses.end()) throw Refusal{Errors::NotOpen, "the stage is closed"};
    Json::Value result;
    result["allRankInfo"] = Json::arrayValue;
    for (size_t place = 0; const auto& [markCode, damage] : bestFirst(boss->second.damage)) {
        Json::Value& row = result["allRankInfo"].append(playerCard(call.world.accounts.at(markCode).player));
        row["goods"] = goodsEntries(bossRankReward(place));
        row["rank"] = static_cast<int>(++place);
        row["hurt"] = row["score"] = damage;
        if (markCode == call.account->markCode) result["myInfo"]["score"] = damage;
    }
    return result;
}

// --- Seasons: five days of fighting and two for the rewards, from the day on which somebody first asks

constexpr int kClanSeasonDays = 7, kClanFightingDays = 5;

struct ClanSeasonStart : Record {
    std::optional<int> day;
};

struct ClanSeasonPoints : Record {
    std::map<int, int> points;  // by season
    std::set<int> claimed;
};

struct ClanSeason {
    explicit ClanSeason(World& world) {
        std::optional<int>& start = world.record<ClanSeasonStart>().day;
        const int today = world.clock.day();
        if (!start) start = today;
        const int daysSince = today - world.bringBack(*start, today);
        number = daysSince / kClanSeasonDays;
        day = daysSince % kClanSeasonDays;
    }
    std::string id() const { return "season" + std::to_string(number + 1); }
    bool isRunning() const { return day < kClanFightingDays; }

    int number, day;
};

ClanSeason clanSeasonNamed(const Call& call) {
    const ClanSeason season(call.world);
    if (call.text("id") != season.id()) throw Refusal{0, "这个赛季已经结束"};
    return season;
}

int clanSeasonWarId(const Call& call) {
    return call.world.tables.rows("net_season_war")[0]["warid"].asInt();
}

Ranking seasonFighters(const Call& call, const ClanSeason& season) {
    return {call.world,
            [season](Player& player) { return player.record<ClanSeasonPoints>().points[season.number]; },
            [](int strength) { return 12 * strength; }};
}

std::vector<Scored> seasonClans(const Call& call, const ClanSeason& season) {
    const Ranking fighters = seasonFighters(call, season);
    std::map<int, int> points;
    for (const auto& [account, score] : fighters.places())
        if (const Clan* const clan = findClan(call.world, account->markCode)) points[clan->id] += score;
    return bestFirst(points);
}

/// From 1; 0 for a clan without points.
int ownClanRank(const Call& call, const std::vector<Scored>& clans) {
    const auto own = std::ranges::find(clans, clanOf(call.world, *call.account).id, &Scored::first);
    return own == clans.end() ? 0 : static_cast<int>(own - clans.begin()) + 1;
}

Json::Value clanSeasonWar(const Call& call) {
    enum { TooEarly, Claimable, Claimed };
    clanOf(call.world, *call.account);
    const ClanSeason season(call.world);
    const bool claimed = call.player().record<ClanSeasonPoints>().claimed.contains(season.number);
    Json::Value result;
    result["hasSeasonWar"] = 1;
    Json::Value& war = result["seasonWar"];
    war["warID"] = clanSeasonWarId(call);
    war["id"] = season.id();
    war["startDate"] = call.world.clock.dateIn(-season.day);
    // The first claims are open from the moment that the last battles end.
    constexpr const char* kEndOfDay = "%F 24:00";
    war["endDate"] = call.world.clock.dateIn(kClanFightingDays - 1 - season.day, kEndOfDay);
    war["receiveDate"] = call.world.clock.dateIn(kClanSeasonDays - 1 - season.day, kEndOfDay);
    war["isOpen"] = season.isRunning() ? 1 : 0;
    war["status"] = season.isRunning() ? TooEarly : claimed ? Claimed : Claimable;
    return result;
}

Json::Value seasonClanBoard(const Call& call) {
    const std::vector<Scored> clans = seasonClans(call, clanSeasonNamed(call));
    Json::Value result;
    result["myRank"] = ownClanRank(call, clans);
    for (int rank = 0; const auto& [clanId, points] : clans) {
        Json::Value& row = result["ranks"].append(Json::objectValue);
        row["rank"] = ++rank;
        row["guildName"] = call.world.clans.at(clanId).name;
        row["score"] = points;
    }
    return result;
}

Json::Value seasonFighterBoard(const Call& call) {
    const Ranking fighters = seasonFighters(call, clanSeasonNamed(call));
    Json::Value result;
    result["myRank"] = fighters.rankOf(*call.account);
    result["ranks"] = fighters.rows();
    for (int place = 0; const auto& [account, score] : fighters.places()) {
        const Clan* const clan = findClan(call.world, account->markCode);
        result["ranks"][place++]["guildName"] = clan ? clan->name : "无";
    }
    return result;
}

Json::Value claimClanSeason(const Call& call) {
    const ClanSeason season = clanSeasonNamed(call);
    auto& record = call.player().record<ClanSeasonPoints>();
    const int rank = ownClanRank(call, seasonClans(call, season));
    if (season.isRunning()) throw Refusal{Errors::NotOpen, "the season still runs"};
    if (record.points[season.number] == 0) throw Refusal{0, "本赛季未曾得分，没有奖励"};
    if (!record.claimed.insert(season.number).second) throw Refusal{0, "奖励已经领取"};
    Json::Value result;
    for (const Json::Value& tier : call.world.tables.rows("net_season_reward"))
        if (tier["warid"] == clanSeasonWarId(call) && rank <= tier["last"].asInt()) {
            call.player().grantForShow(goodsOf(tier["itemid"]), result);
            break;
        }
    return result;
}

}  // namespace

void woundClanBoss(const Call& call, const War& war, int damage) {
    Clan* const clan = findClan(call.world, call.account->markCode);
    if (!clan || !openBosses(call, *clan).contains(war.id)) return;
    if (call.player().record<WarProgress>().triesLeft(war, call.world.clock) < 1)
        throw Refusal{Errors::NoTriesLeft, "no fights left"};
    addOwed(call.player().record<BossRewardsOwed>().forFights, goodsOf(war.row["itemid"]));
    ClanBoss& boss = openBosses(call, *clan).at(war.id);
    if (boss.health == 0) return;

    boss.wound(call.account->markCode, damage);
    // The invented members go in after every player.
    for (const int member : clan->members)
        if (std::ranges::count(call.world.cast, member) > 0)
            boss.wound(member, 8 * call.world.accounts.at(member).player.heroes.at(1).level);
    if (boss.health > 0) return;

    addToLog(*clan, "讨伐「Q」告捷", {war.row["name"].asString()});
    for (size_t place = 0; const auto& [markCode, dealt] : bestFirst(boss.damage))
        addOwed(call.world.accounts.at(markCode).player.record<BossRewardsOwed>().forRanks,
                bossRankReward(place++));
}

bool isClanSeasonOpen(const Call& call, const War&) {
    return findClan(call.world, call.account->markCode) && ClanSeason(call.world).isRunning();
}

void scoreClanSeason(const Call& call, const War& war, bool won) {
    // Who wins all ten battles of a season has more than the strongest rival.
    const int points = call.world.rules > Rules::HollowGifts ? 125 : 1;
    if (won && isClanSeasonOpen(call, war))
        call.player().record<ClanSeasonPoints>().points[ClanSeason(call.world).number] += points;
}

Requests clanBattleRequests() {
    return {
        {"getGuildDate", {"gameToken", bossStages}},
        {"openGuildWar", {"warID gameToken", openBossStage}},
        {"getGuildWarRank", {"guildID warID gameToken", bossRanking}},
        {"getSeasonWar", {"gameToken", clanSeasonWar}},
        {"getSeasonWarGuildRank", {"id gameToken", seasonClanBoard}},
        {"getSeasonWarRank", {"id gameToken", seasonFighterBoard}},
        {"receiveSeasonWarReward", {"id gameToken", claimClanSeason}},
    };
}
