// Joining, entering and leaving a season; its rankings and their rewards.
#include "standin/requests/SeasonRequests.h"

#include <algorithm>

#include "model/state/WarCodes.h"
#include "standin/requests/Settlement.h"
#include "standin/world/Activities.h"
#include "standin/world/Ranking.h"
#include "standin/world/Seasons.h"

namespace {

// The last two are values of a card's "status": 1 for a season that runs, 9 for one that is over
// but still owes the player something.
constexpr int kSeasonRestarts = 2, kSeasonRuns = 1, kSeasonEnded = 9;

/// The rows of a table that belong to the season's template.
std::vector<const Json::Value*> templateRows(const World& world, const char* table, const Season& season) {
    // The pointers lead into the world's tables and own nothing. The rows keep the order of the
    // table, on which earningsOf and cityRecords depend.
    std::vector<const Json::Value*> rows;
    for (const Json::Value& row : world.tables.rows(table))
        if (row["season"] == season.row["sid"]) rows.push_back(&row);
    return rows;
}

/// Those that opened cities, so that they are closed again.
void forgetCityCodes(const World& world, Player& player, const Season& season) {
    // Undoes what settleSeasonWin copied from the army to the account. Only conditions of type 2
    // that belong to a city of this season count; each code is looked up under the war that
    // warOfCode names for it. Erasing a code that the player doesn't have changes nothing.
    auto& codes = player.record<WarProgress>().codes;
    for (const Json::Value* city : templateRows(world, "net_seasonnew_war", season))
        for (const Json::Value& condition : world.tables.rows("net_seasonnew_condition"))
            if (condition["warid"] == (*city)["warid"] && condition["type"] == 2) {
                const int code = condition["variable"].asInt();
                codes[warOfCode(condition["gk"].asInt(), code)].erase(code);
            }
}

/// Whoever is outside a season that doesn't run is free as soon as nothing of it can be claimed.
SeasonPart& seasonPartOf(const World& world, Player& player) {
    // More than a getter: it brings the player's part up to date, and the requests here go through
    // it before they rely on the part. A seasonId of 0 means that no season is joined.
    SeasonPart& part = player.record<SeasonPart>();
    if (part.seasonId == 0) return part;
    const Season season = Season::withId(world.tables, part.seasonId);
    if (world.rules == Rules::Timeless) {
        // Without dates a season can't be missed, so the part moves on to whichever season of the
        // same row runs now.
        part.seasonId = Season::running(season.row, world.clock).id();
    } else if (!part.inside && !season.isRunning(world.clock) && !part.isOwed(season, world.clock) &&
               world.knowsDate()) {
        // Reached only with a known date, by a player who is outside, when the season is over and
        // owes nothing more. The rest of the fund is mailed before the release. "season" was made
        // beforehand and serves to close the cities even after the part has let go of it.
        mailRestOfFund(world, player);
        part.release();
        forgetCityCodes(world, player, season);
    }
    return part;
}

// Uses the account's player and not call.player(), which would be the army while one is in play;
// the part belongs to the account.
SeasonPart& seasonPartOf(const Call& call) {
    return seasonPartOf(call.world, call.account->player);
}

Season askedSeason(const Call& call) {
    const Tables& tables = call.world.tables;
    // A missing number reads as 0. Under rules other than Timeless the ID names one season
    // exactly.
    const int id = call.number("seasonWarID");
    if (call.world.rules != Rules::Timeless) return Season::withId(tables, id);
    // Then only a row was named, or what had ended before all of them.
    const Json::Value& row = tables.row("server_season", "id", id);
    // A known row stands for its season that runs now, an unknown ID for the one before the
    // running season of the first row. The table must therefore have at least one row.
    return row.isNull() ? Season::running(tables.rows("server_season")[0], call.world.clock).before()
                        : Season::running(row, call.world.clock);
}

// --- In and out

std::string shortDate(int day) {
    // Counts days from 1 January 1970, as sys_days does: 0 becomes "1月1日" and 31 becomes "2月1日".
    const std::chrono::year_month_day date{std::chrono::sys_days{std::chrono::days{day}}};
    return std::to_string(unsigned{date.month()}) + "月" + std::to_string(unsigned{date.day()}) + "日";
}

Json::Value seasonCard(const Season& season, int status) {
    Json::Value card;
    card["id"] = season.id();
    card["sid"] = season.row["sid"];
    card["name"] = season.inTurn("name");
    // The table holds these as text; stoi throws if one doesn't begin with a number.
    for (const char* figure : {"imgID", "joinNum"}) card[figure] = std::stoi(season.inTurn(figure));
    card["status"] = status;
    card["startTime"] = shortDate(season.begins());
    // ends() and paysUntil() are the first days no longer included, while the client shows the
    // last ones that are. If ends() is day 31, the season ends on "1月31日" and the rewards open on
    // "2月1日".
    card["endTime"] = shortDate(season.ends() - 1);
    card["receiveStartTime"] = shortDate(season.ends());
    card["receiveTime"] = shortDate(season.paysUntil() - 1);
    return card;
}

/// Those that run, and behind them those that owe the player something.
Json::Value listSeasons(const Call& call) {
    // Comes first because it may release a season that is over, and the reply must tell the ID
    // that holds afterwards.
    const SeasonPart& part = seasonPartOf(call);
    const Clock& clock = call.world.clock;
    Json::Value result, ended;
    result["curSeasonWarID"] = part.seasonId;
    result["curRegetNum"] = part.restarts;
    result["maxRegetNum"] = kSeasonRestarts;
    for (const Json::Value& row : call.world.tables.rows("server_season")) {
        const Season season = Season::running(row, clock);
        result["seasonWarList"].append(seasonCard(season, kSeasonRuns));
        // before() is the preceding season of the same row. Its card is set aside, so that all
        // running seasons come ahead of the ended ones.
        if (part.isOwed(season.before(), clock)) ended.append(seasonCard(season.before(), kSeasonEnded));
    }
    for (const Json::Value& card : ended) result["seasonWarList"].append(card);
    return result;
}

Json::Value joinSeason(const Call& call) {
    SeasonPart& part = seasonPartOf(call);
    const Season season = askedSeason(call);
    // Whoever holds a season can't join another, but joining the same one again is allowed. The
    // army is then there already and is kept, since begin is called only without one; starting
    // over is left to enterJoinedSeason.
    if (!season.isRunning(call.world.clock) || (part.seasonId != 0 && season.id() != part.seasonId))
        throw Refusal{Errors::NotOpen, "can't be joined"};
    part.seasonId = season.id();
    if (!part.army) part.begin(call.player(), call.world.tables);
    return affirmed();
}

Json::Value enterJoinedSeason(const Call& call) {
    SeasonPart& part = seasonPartOf(call);
    if (!part.army) throw Refusal{Errors::NotOpen, "no season is joined"};
    const Season season = Season::withId(call.world.tables, part.seasonId);
    // Two restarts are allowed: with 0 or 1 used it goes ahead, the third try is refused. The army
    // begins anew, and the codes on the account are forgotten too, or cities opened by the old
    // army would stay open for the new one.
    if (call.number("reGet") != 0) {
        if (part.restarts >= kSeasonRestarts) throw Refusal{Errors::NoTriesLeft, "no restart is left"};
        ++part.restarts;
        part.begin(call.player(), call.world.tables);
        forgetCityCodes(call.world, call.player(), season);
    }
    // From here on withArmyInPlay puts the army in the place of the account's own, and requests
    // wrapped by outsideSeasons are refused, until leaveSeason clears the flag.
    part.inside = true;

    Json::Value result = part.army->info(call.world.clock);
    call.player().tellCurrencies(result);
    // The column has the format of a list of goods, so goodsOf serves to read its pairs, here of
    // city and war.
    for (const auto& [city, war] : goodsOf(season.row["wars"])) result["warList"][std::to_string(city)] = war;
    for (const auto& [city, score] : part.bestScores) result["warListScore"][std::to_string(city)] = score;
    for (const auto& [city, heroes] : part.heroesUsed) {
        result["firstKillArr"].append(city);
        for (const int heroId : heroes) result["warHeroes"][std::to_string(city)].append(heroId);
    }
    // Both lists go into one object named "skillList", so the first of them ends up as "skillList"
    // within "skillList".
    for (const char* bans : {"skillList", "seidList"})
        for (const int id : numbersOf(season.row[bans])) result["skillList"][bans].append(id);
    return result;
}

// Leaves before it tells the player's info, so that info already reflects a release that the
// leaving brings about.
Json::Value goHome(const Call& call) {
    leaveSeason(call.world, call.player());
    return call.player().info(call.world.clock);
}

// --- Rankings

int bestInCity(Player& player, const Season& season, int city) {
    // The best scores belong to the season that the part holds now; asked about any other season,
    // the answer is 0.
    const SeasonPart& part = player.record<SeasonPart>();
    const auto best = part.bestScores.find(city);
    return season.id() == part.seasonId && best != part.bestScores.end() ? best->second : 0;
}

/// Of an invented player, for each point of strength. Claims from before are paid by the place of their time;
/// of the season before the first, a veteran's result is known.
int bossPoints(const Call& call, const Season& season) {
    // A recorded result for the season selects 5 points whatever the rules. At strength 50 an
    // invented player has 350 points with 7 and 250 with 5, so the choice can move the player's
    // place and with it the reward.
    const bool isKnown = call.account->player.record<SeasonPart>().results.contains(season.id());
    return call.world.rules <= Rules::HighBoard && !isKnown ? 7 : 5;
}

Ranking seasonRanking(const Call& call, int SeasonPart::Result::*score) {
    // The pointer to a member picks which of the two scores is ranked; the season's score gives
    // invented players 22 points for each point of strength, so 1100 at 50. The functions capture
    // by value because the ranking outlives this call and its local season.
    const Season season = askedSeason(call);
    const int points = score == &SeasonPart::Result::bossScore ? bossPoints(call, season) : 22;
    return {call.world, [=](Player& player) { return player.record<SeasonPart>().resultIn(season).*score; },
            [points](int strength) { return points * strength; }};
}

int scoreIn(const Ranking& ranking, const Account& account) {
    // Ranks count from 1 and places from 0, so rank 1 reads place 0. Rank 0 means not on the board
    // and scores 0.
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
    const auto tell = [&](int SeasonPart::Result::*score, const char* list, const char* ownRank,
                          const char* ownScore) {
        const Ranking ranking = seasonRanking(call, score);
        // append returns the new entry within the list, so the rank is added to it in place.
        for (int rank = 1; const Ranking::Place& place : ranking.places())
            result[list].append(seasonPlace(place))["rank"] = rank++;
        result[ownRank] = ranking.rankOf(*call.account);
        result[ownScore] = scoreIn(ranking, *call.account);
    };
    tell(&SeasonPart::Result::score, "warRanks", "warMyRank", "warRankScore");
    tell(&SeasonPart::Result::bossScore, "warBossRanks", "warBossMyRank", "warBossScore");
    return result;
}

Json::Value cityRecords(const Call& call) {
    const Season season = askedSeason(call);
    Json::Value result;
    for (int order = 0; const Json::Value* row : templateRows(call.world, "net_seasonnew_war", season)) {
        // The favourite strength falls by 9 from city to city: 100, 91, 82 and so on. An invented
        // player of exactly that strength reaches the city's record, and each point away from it
        // costs one: in the second city strength 95 stays 4 below. So different players lead in
        // different cities.
        const int city = (*row)["warid"].asInt(), favourite = 100 - 9 * order++;
        const Ranking ranking(
            call.world, [&](Player& player) { return bestInCity(player, season, city); },
            [&](int strength) { return (*row)["record"].asInt() - std::abs(strength - favourite); });
        if (!ranking.places().empty())
            result["seasonWarList"][std::to_string(city)] = seasonPlace(ranking.places().front());
    }
    return result;
}

// --- Rewards

struct SeasonEarnings {
    // These become the top level of the reply in showSeasonRewards. That method unpacks the
    // members by position, and the two Goods have the same type, so swapping them would still
    // compile but exchange the rewards.
    Json::Value figures;
    Goods byScore, byRank;
};

SeasonEarnings earningsOf(const Call& call) {
    const Season season = askedSeason(call);
    const Ranking bosses = seasonRanking(call, &SeasonPart::Result::bossScore);
    const int score = seasonPartOf(call).resultIn(season).score, rank = bosses.rankOf(*call.account);
    SeasonEarnings earned;
    int level = 0;
    // The steps must stand in rising order, since the loop ends at the first one not reached. Each
    // step replaces the goods of the one before, so only the highest pays: with steps at 100, 200
    // and 300, a score of 250 gives level 2 and the goods of 200. The first step is told as
    // "minScore" even if it isn't reached.
    for (const Json::Value* step : templateRows(call.world, "net_seasonnew_score_reach", season)) {
        if (level == 0) earned.figures["minScore"] = (*step)["score"];
        if (score < (*step)["score"].asInt()) break;
        ++level;
        earned.byScore = goodsOf((*step)["itemid"]);
    }
    // Here the "score" column holds the last rank of a band. The first band that fits wins, so
    // they too must rise: with bands to 3, 10 and 50, rank 7 gets the goods of the second. Rank 0
    // gets none.
    for (const Json::Value* band : templateRows(call.world, "net_seasonnew_score_ranking", season))
        if (earned.byRank.empty() && rank > 0 && rank <= (*band)["score"].asInt())
            earned.byRank = goodsOf((*band)["itemid"]);
    earned.figures["seasonWarScore"] = score;
    earned.figures["scoreLv"] = level;
    earned.figures["warBossMyRank"] = rank;
    earned.figures["warBossScore"] = scoreIn(bosses, *call.account);
    return earned;
}

bool canClaimSeason(const Call& call) {
    return seasonPartOf(call).isOwed(askedSeason(call), call.world.clock);
}

Json::Value showSeasonRewards(const Call& call) {
    auto [result, byScore, byRank] = earningsOf(call);
    result["scoreReward"] = goodsEntries(byScore);
    result["rankReward"] = goodsEntries(byRank);
    result["receiveStatus"] = canClaimSeason(call) ? 1 : 0;
    return result;
}

Json::Value claimSeasonRewards(const Call& call) {
    const Season season = askedSeason(call);
    SeasonPart& part = seasonPartOf(call);
    // Then everybody was paid for the season before the first.
    if (call.world.rules == Rules::Timeless) part.results.try_emplace(season.id(), kVeteransSeason);
    if (!canClaimSeason(call)) throw Refusal{Errors::NotOpen, "nothing to claim"};
    // Worked out before the season is marked as paid, because earningsOf goes through
    // seasonPartOf, which may release a season that owes nothing more.
    const SeasonEarnings earned = earningsOf(call);
    (part.results[season.id()] = part.resultIn(season)).isPaid = true;
    Json::Value result;
    call.player().grantForShow(earned.byScore, result);
    call.player().grantForShow(earned.byRank, result);
    return result;
}

}  // namespace

// The flag must fall first: seasonPartOf releases only those who are outside, so the other way
// round an ended season would be held until the next request.
void leaveSeason(const World& world, Player& player) {
    player.record<SeasonPart>().inside = false;
    seasonPartOf(world, player);
}

// Changes only a copy; the caller's Call still leads to the account's own player. The pointer goes
// into the part, so the copy must not be used after the army is replaced or released.
Call withArmyInPlay(const Call& call) {
    Call inPlay = call;
    if (SeasonPart& part = seasonPartOf(call); part.inside) inPlay.army = &*part.army;
    return inPlay;
}

Request outsideSeasons(Request request) {
    // The old answer is moved into the closure before the new one takes its place, and the
    // request's other members stay as they were. The check runs at each call, as the player may
    // enter or leave in between.
    request.answer = [answer = std::move(request.answer)](const Call& call) {
        if (seasonPartOf(call).inside) throw Refusal{Errors::NotOpen, "not inside a season"};
        return answer(call);
    };
    return request;
}

// Two players are involved: the battle is settled for the army, while the first reward, the codes
// and the told currencies belong to the account. That is why both Calls are kept side by side.
Json::Value settleSeasonWin(const Call& call, int score) {
    const War city = warOf(call);
    SeasonPart& part = seasonPartOf(call);
    const Season season = Season::withId(call.world.tables, part.seasonId);
    const Call inPlay = withArmyInPlay(call);
    const Json::Value& fields = call.fields;
    Json::Value result =
        settle(inPlay, {city, 0, score, fields["heroes"], fields["consume"], fields["special"]});

    // The client learns of the codes that open cities at the login alone.
    if (inPlay.army)
        for (const auto& [warId, codes] : inPlay.army->record<WarProgress>().codes)
            call.player().record<WarProgress>().codes[warId].insert(codes.begin(), codes.end());
    // The first reward is due as long as the city has no entry. This must be asked before the
    // score is stored below, which makes an entry even for 0 points.
    if (!part.bestScores.contains(city.id))
        call.player().grantForShow(goodsOf(city.row["first_reward"]), result);
    call.player().tellCurrencies(result);  // not those of the army
    // Whoever is still inside when it has ended goes on without points.
    part.bestScores[city.id] =
        std::max(part.bestScores[city.id], season.isRunning(call.world.clock) ? score : 0);
    // Keeps the heroes of the latest win only, even if its score was not the best;
    // enterJoinedSeason tells them as "warHeroes". The score does keep its best: 40 after 60
    // leaves 60.
    std::set<int>& used = part.heroesUsed[city.id] = {};
    for (const Json::Value& heroId : fields["heroes"]) used.insert(heroId.asInt());
    return result;
}

Requests seasonRequests() {
    constexpr const char* kOfSeason = "gameToken seasonWarID";
    return {
        {"getSeasonWarList", {"gameToken", listSeasons}},
        {"joinSeasonWar", {kOfSeason, joinSeason}},
        {"getUserAllScriptData", {"gameToken reGet", enterJoinedSeason}},
        {"getUserInfo", {"gameToken", goHome}},
        {"seasonWarRank", {kOfSeason, seasonRanks}},
        {"getSeasonWarBestRecord", {kOfSeason, cityRecords}},
        {"seasonWarRankReward", {kOfSeason, showSeasonRewards}},
        {"receiveSeasonWarRankReward", {kOfSeason, claimSeasonRewards}},
    };
}
