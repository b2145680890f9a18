/*
 * Holds the data of the season that the player has entered and answers questions about its wars. A
 * reply fills the war list, bans, scores and used heroes; the war list and sSeasonId then pick the
 * line-up files to read. Scores and hero sets can be updated afterwards, and the strength of a
 * boss is worked out from those hero sets each time it is asked for.
 */
#include "model/wars/StandDetailsTool.h"

#include <algorithm>

#include "base/ChessFile.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/loaders/TableReader.h"
#include "model/state/ReplyLists.h"

StandDetailsTool* StandDetailsTool::getInstance() {
    static StandDetailsTool instance;
    return &instance;
}

void StandDetailsTool::loadStandDetailsJson(int newSeasonId, int newSSeasonId, const Json::Value& result) {
    clearStandDetails();
    seasonId = newSeasonId;
    sSeasonId = newSSeasonId;
    warList = numbersById(memberOf(result, "warList"));
    eachNumbered(memberOf(result, "warHeroes"), [this](int seasonWarId, const Json::Value& heroIds) {
        warHeroes[seasonWarId] = numbersIn(heroIds);
    });
    warScores = numbersById(memberOf(result, "warListScore"));
    const Json::Value& bans = memberOf(result, "skillList");
    bannedSkills = numbersIn(memberOf(bans, "skillList"));
    bannedSeids = numbersIn(memberOf(bans, "seidList"));
    // Has to come last: the file names are made from warList and sSeasonId, and with an empty
    // warList no file would be read.
    loadMapSeasonEquip();
}

void StandDetailsTool::loadMapJson(const Json::Value& result) {
    firstPasses = numbersIn(memberOf(result, "firstKillArr"));
}

// The first passes and the line-ups stay; loadMapSeasonEquip empties the line-ups itself.
void StandDetailsTool::clearStandDetails() {
    seasonId = sSeasonId = 0;
    seasonName.clear();
    warList.clear();
    bannedSkills.clear();
    bannedSeids.clear();
    warScores.clear();
    warHeroes.clear();
}

void StandDetailsTool::loadMapSeasonEquip() {
    lineups.clear();
    lineupByHero.clear();
    lineupByJob.clear();
    for (const auto& [seasonWarId, warId] : warList) {
        // War 12 in season 3 reads json_war/12_3.json. The results are still filed under the
        // season war, not under 12.
        const std::string file = formatText("json_war/%d_%d.json", warId, sSeasonId);
        Json::Value document;
        readJson(ChessFile::read(file.c_str(), 0, 0), document);
        int entry = 0;
        for (const Json::Value& cells : listOf(document)) {
            auto equipment = readRow<NetExternalEquip>(cells, entry, NetExternalEquip::lineupColumns());
            // An entry with a hero id is indexed by hero only, even if it names a job too. Of two
            // entries for the same hero, the later one wins.
            if (equipment.equipId > 0)
                lineupByHero[seasonWarId][equipment.equipId] = entry;
            else if (equipment.jobId > 0)
                lineupByJob[seasonWarId][equipment.jobId] = entry;
            lineups[seasonWarId][entry++] = std::move(equipment);
        }
    }
}

int StandDetailsTool::getNewWarId(int seasonWarId) const {
    return valueAt(warList, seasonWarId);
}

int StandDetailsTool::getWarIdScore(int seasonWarId) const {
    return valueAt(warScores, seasonWarId);
}

void StandDetailsTool::setWarIdScore(int seasonWarId, int score) {
    // emplace leaves a stored score alone and refers to it either way, so 250 after 300 keeps 300,
    // while a first score is taken as it is.
    int& best = warScores.emplace(seasonWarId, score).first->second;
    best = std::max(best, score);
}

void StandDetailsTool::setWarIdActorList(int seasonWarId, std::set<int> heroIds) {
    warHeroes[seasonWarId] = std::move(heroIds);
}

std::set<int> StandDetailsTool::getMapBossActor(int seasonWarId) const {
    return valueAt(warHeroes, seasonWarId);
}

int StandDetailsTool::countHeroesUsed(const SeasonWarUp& boost) const {
    std::set<int> heroIds;
    for (const auto& [warId, position] : boost.warCondition)
        if (qmData->warMap.row(warId)) heroIds.merge(getMapBossActor(warId));
    return static_cast<int>(heroIds.size());
}

int StandDetailsTool::getBossAddAffectOrder(int seasonWarId) const {
    const auto* steps = qmData->net_seasonnew_war_up.row(seasonWarId);
    if (!steps || steps->empty()) return 0;
    // The type and the wars to count are taken from the first step and stand for all of them.
    const SeasonWarUp& first = steps->begin()->second;
    if (first.type != 1) return 0;
    const int used = countHeroesUsed(first);
    // Both bounds belong to the step: with 3 and 5, a count of 3, 4 or 5 answers its order. Where
    // steps overlap, the earlier one wins.
    for (const auto& [order, step] : *steps)
        if (valueAt(step.condition, 0) <= used && used <= valueAt(step.condition, 1)) return order;
    return 0;
}
