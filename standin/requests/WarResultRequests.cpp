// The results of battles.
#include <algorithm>

#include "standin/requests/ClanWars.h"
#include "standin/requests/SeasonRequests.h"
#include "standin/requests/Settlement.h"
#include "standin/requests/WarLimits.h"
#include "standin/world/Arena.h"
#include "standin/world/CityArenas.h"

namespace {

Victory victoryOf(const Call& call, int star, int score) {
    War war = warOf(call);
    // A map sent by the client takes the place of the war's own. Requests without the field, such
    // as that of the clan boss, keep what warOf found.
    if (call.fields.isMember("mapID")) war.mapId = call.number("mapID");
    return {war, star, score, call.fields["heroes"], call.fields["consumes"], call.fields["scriptCode"]};
}

Json::Value warWon(const Call& call) {
    return settle(call, victoryOf(call, call.number("star"), call.number("score")));
}

// These requests carry no field for the outcome; which of the two was sent tells it, hence the
// template parameter. The attack is counted through fought before the win or the defeat is
// settled.
template <bool won>
Json::Value strongholdEnd(const Call& call) {
    const War war = warOf(call);
    WarLimits::of(war).fought(call, war, won);
    return won ? warWon(call) : settleDefeat(call);
}

Json::Value warEnd(const Call& call) {
    const War war = warOf(call);
    const int star = call.number("star");
    // Reported once, ahead of all the branches, so that a mode counts the fight however it is
    // settled below. A chapter win with too few stars is still told as won here, though it is
    // settled as a defeat.
    WarLimits::of(war).fought(call, war, call.number("isTrue") != 0);
    if (call.number("isTrue") == 0) {
        // It counts every fight.
        if (war.mode == BattleModes::EliteArmy)
            call.player().record<WarProgress>().addWin(war, 0, 0, call.world.clock);
        // Losses end here, so the star rules below are for wins alone.
        return settleDefeat(call);
    }
    // The client gives the items of a poor win back.
    if (war.mode == BattleModes::Chapter && star < 3) return settleDefeat(call);
    // A campaign win without stars is still settled as a win, but with null in place of the
    // consumed items, so that settle doesn't learn of them.
    if (war.mode == BattleModes::Campaign && star == 0)
        return settle(call, {war, star, call.number("score"), call.fields["heroes"],
                             Json::Value::nullSingleton(), call.fields["scriptCode"]});
    return warWon(call);
}

// Only echoes the outcome that the client sent; the callers have done the counting by then.
Json::Value duelEnd(const Call& call) {
    return objectWith("isTrue", call.number("isTrue"));
}

Json::Value arenaEnd(const Call& call) {
    // The arena has to accept the fight by its "tid". If it doesn't, the reply says 0 and that the
    // fight wasn't registered, whatever outcome was sent.
    if (Arena::of(call.world).endFight(*call.account, call.text("tid"), call.number("isTrue") != 0))
        return duelEnd(call);
    Json::Value result;
    result["isTrue"] = 0;
    result["message"] = "此战未经登记，不计胜负。";
    return result;
}

Json::Value cityArenaEnd(const Call& call) {
    // Unlike the arena above, this has no answer to check, so the reply is the same in every case.
    CityArenas::of(call.world)
        .endFight(call.world, *call.account, call.number("isTrue") != 0, call.fields["atkLineup"]);
    return duelEnd(call);
}

// Takes the result by value, so a settlement's reply can be handed straight in and comes back with
// the score added.
Json::Value withScore(Json::Value result, int score) {
    result["score"] = score;
    return result;
}

Json::Value clanBossEnd(const Call& call) {
    // A negative figure counts as no damage, so a report of -50 can't give the boss health back.
    const int damage = std::max(call.number("hurt"), 0);
    woundClanBoss(call, warOf(call), damage);
    // The damage serves as the score too, and the star is always 1, since the request sends none.
    return withScore(settle(call, victoryOf(call, 1, damage)), damage);
}

/// Fought with lent goods, and for the score alone.
Json::Value scoreRaceEnd(const Call& call) {
    const int kills = call.number("kill"), roundsLeft = call.number("allRound") - call.number("round");
    // Lost heroes cost points only under the rules up to and including CostlyBlows.
    const int lost = call.world.rules <= Rules::CostlyBlows ? 80 * call.number("ko") : 0;
    // Ten kills with three rounds left and two lost under the costly rules give 1000 + 150 - 160 =
    // 990. A race that wasn't passed scores 0, whatever the other figures.
    const int score = call.number("isPass") != 0 ? 100 * kills + 50 * roundsLeft - lost : 0;
    // Recorded even when the race wasn't passed, then with a score of 0.
    call.player().record<WarProgress>().addWin(victoryOf(call, 0, score).war, 0, score, call.world.clock);
    Json::Value result;
    result["str"] = "击败" + std::to_string(kills) + "，余" + std::to_string(roundsLeft) + "回合";
    return withScore(result, score);
}

Json::Value seasonWarEnd(const Call& call) {
    // Anything but 1 is a defeat, and its reply carries no score.
    if (call.number("win") != 1) return settleDefeat(call);
    constexpr std::pair<const char*, int> kPoints[] = {
        {"iBossNum", 100},   {"iEliteNum", 40},     {"iSoldierNum", 10},         {"iStarNum", 50},
        {"iOwnLiveNum", 10}, {"iSurplusRound", 10}, {"iSurplusDepartureNum", 20}};
    int score = 0;
    // One boss, two elites and five soldiers give 100 + 80 + 50 = 230. A figure that is absent
    // adds nothing.
    for (const auto& [figure, points] : kPoints)
        score += points * call.fields["eliteSeaonScore"][figure].asInt();
    return withScore(settleSeasonWin(call, score), score);
}

/// Every result can be the one at which an account is closed.
Request resultRequest(const char* signedFields, Json::Value (*answer)(const Call&)) {
    // The check comes before the handler runs, so for such an account nothing is counted, settled
    // or granted, and the reply tells only of the closure.
    const auto checked = [answer](const Call& call) {
        if (!call.account->closesAtResult) return answer(call);
        Json::Value result;
        result["isClosure"] = true;
        result["msg"] = "战报有异，此账号已被封停。";
        return result;
    };
    return {signedFields, checked, true};
}

}  // namespace

// Each handler goes through resultRequest. One entered without it would still settle results for
// accounts that are to be closed.
Requests warResultRequests() {
    return {
        {"warEnd",
         resultRequest("gameToken mapID warID star score heroes consumes scriptCode heroesHp isTrue "
                       "roundNum stage_time max_atk max_int max_hurt reason modifyRecord",
                       warEnd)},
        {"cityWarSuccess", resultRequest("gameToken mapID warID star score heroes consumes scriptCode "
                                         "roundNum stage_time max_atk max_int max_hurt reason modifyRecord",
                                         strongholdEnd<true>)},
        {"cityWarFail", resultRequest("warID heroes roundNum "
                                      "stage_time max_atk max_int max_hurt reason modifyRecord gameToken",
                                      strongholdEnd<false>)},
        {"finishPVP", resultRequest("tid isTrue heroes roundNum "
                                    "stage_time max_atk max_int max_hurt reason modifyRecord gameToken",
                                    arenaEnd)},
        {"cityPVPFinish", resultRequest("mapID warID location atkLineup heroes isTrue roundNum "
                                        "stage_time max_atk max_int max_hurt reason modifyRecord gameToken",
                                        cityArenaEnd)},
        {"guildWarEnd", resultRequest("warID hurt myHurt consumes heroes isTrue roundNum "
                                      "stage_time max_atk max_int max_hurt reason modifyRecord gameToken",
                                      clanBossEnd)},
        {"techWarEnd", resultRequest("warID mapID isPass heroes consumes kill ko round allRound "
                                     "stage_time max_atk max_int max_hurt reason modifyRecord gameToken",
                                     scoreRaceEnd)},
        {"seasonWarEnd", resultRequest("gameToken warID win consume special star times round heroes reason "
                                       "modifyRecord max_atk max_int max_hurt quit_hero_list eliteSeaonScore",
                                       seasonWarEnd)},
    };
}
