/*
 * Turns a judged battle into the request that tells the server about it, with one builder for each
 * kind of result. The report's result selects the builder, which adds the fields of its mode and
 * lets shared helpers append the timings, best values and failure reason. Part of the data comes
 * from the report, but much is read straight from the history, the current war and the trackers,
 * so those must still hold the battle when a request is built. What comes back is a name, a tag
 * and the fields; sending them is left to the caller.
 */
#include "ui/battle/result/ResultRequests.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "base/NumberText.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/WinConditionTool.h"
#include "net/ThinkingAnalyTool.h"
#include "net/screens/PVPData.h"
#include "ui/battle/result/BattleReport.h"
#include "ui/cityarena/CityPVPData.h"

namespace {

constexpr const char* kNothingModified = "{}";

// A name given twice keeps its last number. Without any members the result is JSON null, not an
// empty object.
Json::Value numbersNamed(std::initializer_list<std::pair<const char*, int>> members) {
    Json::Value object;
    for (const auto& [name, number] : members) object[name] = number;
    return object;
}

// Entry turns an element into what is sent for it; left out, the elements go in as they are.
template <class Range, class Entry = std::identity>
std::string listText(const Range& range, Entry entry = {}) {
    // Made an array from the start so that an empty range is written as [] and not as null.
    Json::Value list(Json::arrayValue);
    for (const auto& element : range) list.append(entry(element));
    return oneLineJson(list);
}

const WinConditionTool& tracked() {
    return *WinConditionTool::getInstance();
}

// --- Fields that several results share

std::string consumedText() {
    // The tracker counts by goods id, but this field carries the id that consumableNetIds holds
    // for it. The score race sends the goods id itself, so the two lists are not interchangeable.
    return listText(tracked().GetConsumesList(), [](const auto& used) {
        return numbersNamed({{"id", valueAt(history->consumableNetIds, used.first)}, {"count", used.second}});
    });
}

std::string scriptCodesText() {
    return listText(tracked().GetScriptCodeList(), [](const auto& code) { return code.first; });
}

SignedRequest& addBestValues(SignedRequest& request) {
    const ThinkingAnalyTool& figures = *ThinkingAnalyTool::getInstance();
    return request.add("max_atk", figures.getMVPActoAttack().value)
        .add("max_int", figures.getMVPActorSpirit().value)
        .add("max_hurt", figures.getMVPActorHarm().value);
}

// Leaves the round out, because the score race sends it as "round" where most other results use
// "roundNum".
SignedRequest& addFigures(SignedRequest& request) {
    const ThinkingAnalyTool& figures = *ThinkingAnalyTool::getInstance();
    request.add("stage_time", figures.battletime);
    return addBestValues(request).add("reason", figures.failReason).addJson("modifyRecord", kNothingModified);
}

SignedRequest& addRoundAndFigures(SignedRequest& request) {
    return addFigures(request.add("roundNum", history->GetCurRound()));
}

// --- Wars

int sentMapId(const BattleReport& report) {
    // Mirror and activity battles go out under a fixed map id instead of the war's own. The scene
    // list counts from zero, so index 1 is the second scene, whose id is kept as text.
    switch (report.rules.map) {
        case ModeRules::SentMap::Mirror:
            return 9100;
        case ModeRules::SentMap::Activities:
            return 9998;
        case ModeRules::SentMap::SecondScene:
            return StringToInt(valueAt(currentWar().scenes, 1).c_str());
        case ModeRules::SentMap::OfRow:
            break;
    }
    return currentWar().mapId;
}

int sentStar(const BattleReport& report) {
    switch (report.rules.star) {
        case ModeRules::SentStar::One:
            return 1;
        case ModeRules::SentStar::Earned:
            return report.stars;
        case ModeRules::SentStar::MirrorNumber:
            // The sub-stage is passed on its own here, so this takes the bare war id and not
            // stagedWarId.
            return history->mapProgress->GetBattleImageData()->GetBattleStar(report.warId,
                                                                             history->battleSubStage);
        case ModeRules::SentStar::Zero:
            break;
    }
    return 0;
}

std::string generalsText(const BattleReport& report) {
    Json::Value list(Json::arrayValue);
    for (const auto& [heroId, hp] : report.generals) list.append(numbersNamed({{"hid", heroId}, {"hp", hp}}));
    // The sum over all generals goes last, and only after at least one entry. The total is added
    // up with wraparound, so a sum that has overflowed into the negative is held back.
    if (!list.empty() && report.generalsTotalHp >= 0)
        list.append(numbersNamed(
            {{"hid", kAllGenerals}, {"hurt", report.generalsHurt}, {"hp", report.generalsTotalHp}}));
    return oneLineJson(list);
}

// The token is already included, so builders that start from these fields must not add it again. A
// war in stages is named with its stage: war 12 in stage 3 goes out as 1203.
SignedRequest warFields(const BattleReport& report) {
    SignedRequest request;
    request.addToken().add("mapID", sentMapId(report)).add("warID", report.stagedWarId);
    request.add("star", sentStar(report))
        .add("score", report.score)
        .addJson("heroes", listText(report.heroes));
    return request.addJson("consumes", consumedText()).addJson("scriptCode", scriptCodesText());
}

ResultRequest warResult(const BattleReport& report) {
    SignedRequest request = warFields(report);
    request.addJson("heroesHp", generalsText(report)).add("isTrue", !report.lost);
    return {"warEnd", "SendNomalWinDate", addRoundAndFigures(request)};
}

// Has no "isTrue" field, since the request's name already tells the outcome; a defeat goes out
// under another name.
ResultRequest strongholdWon(const BattleReport& report) {
    SignedRequest request = warFields(report);
    return {"cityWarSuccess", "SendNomalWinDate", addRoundAndFigures(request)};
}

// Much shorter than the report of a win: no stars, score, consumables or script codes, and the war
// id goes without its stage.
ResultRequest strongholdLost(const BattleReport& report) {
    SignedRequest request;
    request.add("warID", report.warId).addJson("heroes", listText(report.heroes));
    return {"cityWarFail", "REQ_RESULT_CITYWAR", addRoundAndFigures(request).addToken()};
}

ResultRequest clanBossResult(const BattleReport& report) {
    SignedRequest request;
    request.add("warID", report.warId).add("hurt", history->armyBossBattle->GetAllEnemyGainHp());
    request.add("myHurt", tracked().getTotalOwnHurt()).addJson("consumes", consumedText());
    // Always 1, whether the battle was won or lost; what the players achieved is in the two damage
    // figures.
    request.addJson("heroes", listText(report.heroes)).add("isTrue", 1);
    return {"guildWarEnd", "SendClanFBWinDate", addRoundAndFigures(request).addToken()};
}

// --- Arenas

ResultRequest arenaResult(const BattleReport& report) {
    SignedRequest request;
    // The fight is identified by MarkID and not by a war id, so PVPData must still describe this
    // opponent.
    request.add("tid", PVPData::getInstance()->MarkID).add("isTrue", !report.lost);
    request.addJson("heroes", listText(report.heroes));
    return {"finishPVP", "REQ_RESULT_PVP", addRoundAndFigures(request).addToken()};
}

ResultRequest cityArenaResult(const BattleReport& report) {
    const CityPVPData& arena = *CityPVPData::getInstance();
    // The war comes from the arena's own data, not from the report. If it has no row, map id 0 is
    // sent and the request still goes out.
    const NetWarInfo* const war = qmData->warMap.row(arena.WarId);
    SignedRequest request;
    request.add("mapID", war ? war->mapId : 0)
        .add("warID", arena.WarId)
        .add("location", arena.player.mLocation);
    request.addJson("atkLineup", arena.getArrayData()).addJson("heroes", listText(report.heroes));
    request.add("isTrue", !report.lost);
    return {"cityPVPFinish", "REQ_RESULT_CITYPVPWAR", addRoundAndFigures(request).addToken()};
}

// --- The score race

Json::Value racerEntry(const HistoryActor* unit) {
    // The race maps heroes to unit indexes, so finding the hero of a unit means searching it
    // backwards. A unit that is not in the map is reported as hero 0. The race is dereferenced
    // unchecked and must exist.
    int heroId = 0;
    for (const auto& [played, index] : currentScoreRace()->heroUnits)
        if (index == unit->deployedId()) heroId = played;
    // "hp" is the full health and "rHp" what remains of it, with a negative rest sent as 0.
    // "lastAction" is 1 for a unit that has finished its action and 2 otherwise.
    return numbersNamed({{"hid", heroId},
                         {"hp", totalHp(*unit)},
                         {"rHp", std::max(currentHp(*unit), 0)},
                         {"lastAction", unit->getActorIdAttributeValue("ACTION_FINISHED") != 0 ? 1 : 2}});
}

ResultRequest scoreRaceResult(const BattleReport& report) {
    SignedRequest request;
    request.add("warID", report.stagedWarId).add("mapID", sentMapId(report)).add("isPass", !report.lost);
    request.addJson("heroes", listText(history->ownList, racerEntry));
    request.addJson("consumes", listText(tracked().GetConsumesList(), [](const auto& used) {
                        return numbersNamed({{"goodID", used.first}, {"count", used.second}});
                    }));
    request.add("kill", report.enemies - report.enemiesAlive).add("ko", tracked().getKOActorList().size());
    request.add("round", history->GetCurRound()).add("allRound", history->GetMaxRound());
    return {"techWarEnd", "SendScoreWinDate", addFigures(request).addToken()};
}

// --- The season war

std::vector<int> fallenOf(const History::Units& units) {
    // Own units, friends and enemies are all judged by this one rule: no health left means fallen.
    // Deployed ids count from zero and hero ids from one.
    std::vector<int> heroIds;
    for (const HistoryActor* unit : units)
        if (currentHp(*unit) <= 0) heroIds.push_back(unit->deployedId() + 1);
    return heroIds;
}

Json::Value seasonStatistics(const BattleReport& report) {
    // These match the kinds stored in bossUnits; an enemy without an entry there is looked up as
    // kSoldier.
    enum Kind { kSoldier = -1, kElite = 1, kBoss = 2 };
    IntMap fallen;
    for (const int heroId : fallenOf(history->enemyList))
        ++fallen[valueAt(history->bossUnits, heroId, kSoldier)];
    int itemsUsed = 0;
    for (const auto& [goodsId, count] : tracked().GetConsumesList()) itemsUsed += count;
    const auto own = static_cast<int>(history->ownList.size());
    // The boss, elite and soldier numbers count only fallen enemies, while the total covers the
    // living too. With a limit of 8 heroes, 6 deployed and 2 of them fallen, 4 are sent as alive
    // and 2 as surplus places. Three of the figures are fixed zeros.
    return numbersNamed({{"iTotalEnemyNum", report.enemies},
                         {"iBossNum", fallen[kBoss]},
                         {"iEliteNum", fallen[kElite]},
                         {"iSoldierNum", fallen[kSoldier]},
                         {"iSeckillNum", 0},
                         {"iTotalOwnNum", own},
                         {"iOwnLiveNum", own - static_cast<int>(fallenOf(history->ownList).size())},
                         {"iTotalDepartureNum", currentHeroLimit()},
                         {"iSurplusDepartureNum", currentHeroLimit() - own},
                         {"iTotalRound", history->GetMaxRound()},
                         {"iCurRound", history->GetCurRound()},
                         {"iSurplusRound", history->GetMaxRound() - history->GetCurRound()},
                         {"iStarNum", report.reachedConditions},
                         {"iUseSeepNum", 0},
                         {"iUsePropsNum", itemsUsed},
                         {"iSkillTimes", 0}});
}

ResultRequest seasonResult(const BattleReport& report) {
    const ThinkingAnalyTool& figures = *ThinkingAnalyTool::getInstance();
    std::vector<int> fallen = fallenOf(history->ownList);
    // Fallen friends follow the own ones in the same list, so "quit_hero_list" can name heroes
    // that "heroes" does not.
    std::ranges::copy(fallenOf(history->friendList), std::back_inserter(fallen));
    SignedRequest request;
    request.addToken().add("warID", report.warId).add("win", report.lost ? -1 : 1);
    request.addJson("consume", consumedText()).addJson("special", scriptCodesText());
    // One 1 or 0 for each condition, in ascending order of its row, without the row itself. For
    // this result the report gathers the conditions even after a defeat.
    request.addJson("star",
                    listText(report.conditions, [](const auto& row) { return row.second > 0 ? 1 : 0; }));
    request.add("times", figures.battletime).add("round", history->GetCurRound());
    request.addJson("heroes",
                    listText(history->ownList, [](const auto* unit) { return unit->deployedId() + 1; }));
    request.add("reason", figures.failReason).addJson("modifyRecord", kNothingModified);
    addBestValues(request).addJson("quit_hero_list", listText(fallen));
    request.addJson("eliteSeaonScore", oneLineJson(seasonStatistics(report)));
    return {"seasonWarEnd", "REQ_RESULT_BATTLESEASON", request};
}

}  // namespace

ResultRequest resultRequestOf(const BattleReport& report) {
    using enum ModeRules::Result;
    switch (report.result()) {
        case StrongholdWon:
            return strongholdWon(report);
        case StrongholdLost:
            return strongholdLost(report);
        case ClanBoss:
            return clanBossResult(report);
        case Arena:
            return arenaResult(report);
        case CityArena:
            return cityArenaResult(report);
        case ScoreRace:
            return scoreRaceResult(report);
        case Season:
            return seasonResult(report);
        // Leaves the switch for the ordinary war report, which thereby also serves as the
        // fallback.
        case War:
            break;
    }
    return warResult(report);
}
