// Joining, entering and leaving a season; its rankings and their rewards.
#include "standin/requests/SeasonRequests.h"

#include <algorithm>
#include <chrono>

#include "model/state/WarCodes.h"
#include "standin/requests/Settlement.h"
#include "standin/world/Activities.h"
#include "standin/world/Ranking.h"
#include "standin/world/Seasons.h"

namespace {

constexpr int kSeasonRestarts = 2, kSeasonEnded = 9;

SeasonPart& seasonPartOf(const Call& call) {
    return call.account->player.record<SeasonPart>();
}

const Json::Value& askedSeason(const Call& call) {
    const Json::Value& season = call.world.tables.row("server_season", "id", call.number("seasonWarID"));
    if (season.isNull()) throw Refusal{Errors::NotOpen, "no such season"};
    return season;
}

/// The rows of a table that belong to the season's template.
std::vector<const Json::Value*> templateRows(const Call& call, const char* table, const Json::Value& season) {
    std::vector<const Json::Value*> rows;
    for (const Json::Value& row : call.world.tables.rows(table))
        if (row["season"] == season["sid"]) rows.push_back(&row);
    return rows;
}

// --- In and out

/// The first day of a month, counted from the last odd one, or the day before.
std::string seasonDate(const Clock& clock, int month, bool dayBefore) {
    using namespace std::chrono;
    const year_month_day today{sys_days{days{clock.day()}}};
    const unsigned evenMonth = (static_cast<unsigned>(today.month()) + 1) % 2;
    const year_month_day first =
        (today.year() / today.month() + months{month - static_cast<int>(evenMonth)}) / 1;
    const year_month_day date{sys_days{first} - days{dayBefore}};
    return std::to_string(static_cast<unsigned>(date.month())) + "月" +
           std::to_string(static_cast<unsigned>(date.day())) + "日";
}

Json::Value listSeasons(const Call& call) {
    const Clock& clock = call.world.clock;
    Json::Value result;
    result["curSeasonWarID"] = seasonPartOf(call).seasonId;
    result["curRegetNum"] = seasonPartOf(call).restarts;
    result["maxRegetNum"] = kSeasonRestarts;
    for (const Json::Value& season : call.world.tables.rows("server_season")) {
        Json::Value& card = result["seasonWarList"].append(Json::objectValue);
        for (const char* key : {"id", "sid", "imgID", "joinNum", "name", "status"}) card[key] = season[key];
        card["startTime"] = seasonDate(clock, season["starts"].asInt(), false);
        card["endTime"] = seasonDate(clock, season["ends"].asInt(), true);
        card["receiveStartTime"] = seasonDate(clock, season["ends"].asInt(), false);
        card["receiveTime"] = seasonDate(clock, season["paid"].asInt(), true);
    }
    return result;
}

Json::Value joinSeason(const Call& call) {
    SeasonPart& part = seasonPartOf(call);
    const Json::Value& season = askedSeason(call);
    if (season["status"] == kSeasonEnded || (part.seasonId != 0 && season["id"] != part.seasonId))
        throw Refusal{Errors::NotOpen, "can't be joined"};
    part.seasonId = season["id"].asInt();
    if (!part.army) part.begin(call.player(), call.world.tables);
    return affirmed();
}

/// Those that opened cities, so that a restart closes them again.
void forgetCityCodes(const Call& call, const Json::Value& season) {
    auto& codes = call.player().record<WarProgress>().codes;
    for (const Json::Value* city : templateRows(call, "net_seasonnew_war", season))
        for (const Json::Value& condition : call.world.tables.rows("net_seasonnew_condition"))
            if (condition["warid"] == (*city)["warid"] && condition["type"] == 2) {
                const int code = condition["variable"].asInt();
                codes[warOfCode(condition["gk"].asInt(), code)].erase(code);
            }
}

Json::Value enterJoinedSeason(const Call& call) {
    SeasonPart& part = seasonPartOf(call);
    if (!part.army) throw Refusal{Errors::NotOpen, "no season is joined"};
    const Json::Value& season = call.world.tables.row("server_season", "id", part.seasonId);
    if (call.number("reGet") != 0) {
        if (part.restarts >= kSeasonRestarts) throw Refusal{Errors::NoTriesLeft, "no restart is left"};
        ++part.restarts;
        part.begin(call.player(), call.world.tables);
        forgetCityCodes(call, season);
    }
    part.inside = true;

    Json::Value result = part.army->info(call.world.clock);
    call.player().tellCurrencies(result);
    for (const auto& [city, war] : goodsOf(season["wars"])) result["warList"][std::to_string(city)] = war;
    for (const auto& [city, score] : part.bestScores) result["warListScore"][std::to_string(city)] = score;
    for (const auto& [city, heroes] : part.heroesUsed) {
        result["firstKillArr"].append(city);
        for (const int heroId : heroes) result["warHeroes"][std::to_string(city)].append(heroId);
    }
    for (const char* bans : {"skillList", "seidList"})
        for (const int id : numbersOf(season[bans])) result["skillList"][bans].append(id);
    return result;
}

Json::Value leaveSeasons(const Call& call) {
    seasonPartOf(call).inside = false;
    return call.player().info(call.world.clock);
}

// --- Rankings

int bestInCity(Player& player, const Json::Value& season, int city) {
    const SeasonPart& part = player.record<SeasonPart>();
    const auto best = part.bestScores.find(city);
    return season["id"] == part.seasonId && best != part.bestScores.end() ? best->second : 0;
}

/// Whoever asks after a season that ended before the server started has the scores of its row.
Ranking seasonRanking(const Call& call, bool ofBoss) {
    const Json::Value& season = askedSeason(call);
    const auto earned = [&](Player& player) {
        if (season["status"] == kSeasonEnded)
            return &player == &call.player() ? season[ofBoss ? "bossScore" : "score"].asInt() : 0;
        if (ofBoss) return bestInCity(player, season, season["boss"].asInt());
        return season["id"] == player.record<SeasonPart>().seasonId ? seasonScore(player) : 0;
    };
    return {call.world, earned, [ofBoss](int strength) { return strength * (ofBoss ? 7 : 31); }};
}

int scoreIn(const Ranking& ranking, const Account& account) {
    const int rank = ranking.rankOf(account);
    return rank > 0 ? ranking.places()[static_cast<size_t>(rank - 1)].score : 0;
}

Json::Value seasonPlace(const Ranking::Place& place) {
    Json::Value entry;
    entry["nickname"] = place.account->player.name;
    entry["score"] = place.score;
    return entry;
}

Json::Value seasonRanks(const Call& call) {
    Json::Value result;
    const auto tell = [&](bool ofBoss, const char* list, const char* ownRank, const char* ownScore) {
        const Ranking ranking = seasonRanking(call, ofBoss);
        for (int rank = 1; const Ranking::Place& place : ranking.places())
            result[list].append(seasonPlace(place))["rank"] = rank++;
        result[ownRank] = ranking.rankOf(*call.account);
        result[ownScore] = scoreIn(ranking, *call.account);
    };
    tell(false, "warRanks", "warMyRank", "warRankScore");
    tell(true, "warBossRanks", "warBossMyRank", "warBossScore");
    return result;
}

Json::Value cityRecords(const Call& call) {
    const Json::Value& season = askedSeason(call);
    Json::Value result;
    for (int order = 0; const Json::Value* row : templateRows(call, "net_seasonnew_war", season)) {
        const int city = (*row)["warid"].asInt(), favourite = 100 - 9 * order++;
        const Ranking ranking(
            call.world, [&](Player& player) { return bestInCity(player, season, city); },
            [&](int strength) { return 250 + 60 * order - std::abs(strength - favourite); });
        if (!ranking.places().empty())
            result["seasonWarList"][std::to_string(city)] = seasonPlace(ranking.places().front());
    }
    return result;
}

// --- Rewards

struct SeasonEarnings {
    Json::Value figures;
    Goods byScore, byRank;
};

SeasonEarnings earningsOf(const Call& call) {
    const Json::Value& season = askedSeason(call);
    const Ranking bosses = seasonRanking(call, true);
    const int score = scoreIn(seasonRanking(call, false), *call.account), rank = bosses.rankOf(*call.account);
    SeasonEarnings earned;
    int level = 0;
    for (const Json::Value* step : templateRows(call, "net_seasonnew_score_reach", season)) {
        if (level == 0) earned.figures["minScore"] = (*step)["score"];
        if (score < (*step)["score"].asInt()) break;
        ++level;
        earned.byScore = goodsOf((*step)["itemid"]);
    }
    for (const Json::Value* band : templateRows(call, "net_seasonnew_score_ranking", season))
        if (earned.byRank.empty() && rank > 0 && rank <= (*band)["score"].asInt())
            earned.byRank = goodsOf((*band)["itemid"]);
    earned.figures["seasonWarScore"] = score;
    earned.figures["scoreLv"] = level;
    earned.figures["warBossMyRank"] = rank;
    earned.figures["warBossScore"] = scoreIn(bosses, *call.account);
    return earned;
}

bool canClaimSeason(const Call& call) {
    return askedSeason(call)["status"] == kSeasonEnded &&
           !seasonPartOf(call).rewardsClaimed.contains(call.number("seasonWarID"));
}

Json::Value showSeasonRewards(const Call& call) {
    auto [result, byScore, byRank] = earningsOf(call);
    result["scoreReward"] = goodsEntries(byScore);
    result["rankReward"] = goodsEntries(byRank);
    result["receiveStatus"] = canClaimSeason(call) ? 1 : 0;
    return result;
}

Json::Value claimSeasonRewards(const Call& call) {
    if (!canClaimSeason(call)) throw Refusal{Errors::NotOpen, "nothing to claim"};
    seasonPartOf(call).rewardsClaimed.insert(call.number("seasonWarID"));
    const SeasonEarnings earned = earningsOf(call);
    Json::Value result;
    call.player().grantForShow(earned.byScore, result);
    call.player().grantForShow(earned.byRank, result);
    return result;
}

}  // namespace

Call withArmyInPlay(const Call& call) {
    Call inPlay = call;
    if (SeasonPart& part = seasonPartOf(call); part.inside) inPlay.army = &*part.army;
    return inPlay;
}

Request outsideSeasons(Request request) {
    request.answer = [answer = std::move(request.answer)](const Call& call) {
        if (seasonPartOf(call).inside) throw Refusal{Errors::NotOpen, "not inside a season"};
        return answer(call);
    };
    return request;
}

Json::Value settleSeasonWin(const Call& call, int score) {
    const War city = warOf(call);
    const Call inPlay = withArmyInPlay(call);
    const Json::Value& fields = call.fields;
    Json::Value result =
        settle(inPlay, {city, 0, score, fields["heroes"], fields["consume"], fields["special"]});

    // The client learns of the codes that open cities at the login alone.
    if (inPlay.army)
        for (const auto& [warId, codes] : inPlay.army->record<WarProgress>().codes)
            call.player().record<WarProgress>().codes[warId].insert(codes.begin(), codes.end());
    SeasonPart& part = seasonPartOf(call);
    if (!part.bestScores.contains(city.id))
        call.player().grantForShow(goodsOf(city.row["first_reward"]), result);
    part.bestScores[city.id] = std::max(part.bestScores[city.id], score);
    std::set<int>& used = part.heroesUsed[city.id] = {};
    for (const Json::Value& heroId : fields["heroes"]) used.insert(heroId.asInt());
    return result;
}

int seasonScore(Player& player) {
    int sum = 0;
    for (const auto& [city, score] : player.record<SeasonPart>().bestScores) sum += score;
    return sum;
}

Requests seasonRequests() {
    constexpr const char* kOfSeason = "gameToken seasonWarID";
    return {
        {"getSeasonWarList", {"gameToken", listSeasons}},
        {"joinSeasonWar", {kOfSeason, joinSeason}},
        {"getUserAllScriptData", {"gameToken reGet", enterJoinedSeason}},
        {"getUserInfo", {"gameToken", leaveSeasons}},
        {"seasonWarRank", {kOfSeason, seasonRanks}},
        {"getSeasonWarBestRecord", {kOfSeason, cityRecords}},
        {"seasonWarRankReward", {kOfSeason, showSeasonRewards}},
        {"receiveSeasonWarRankReward", {kOfSeason, claimSeasonRewards}},
    };
}
