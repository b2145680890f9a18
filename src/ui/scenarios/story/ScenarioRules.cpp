/*
 * Works out from the tables and the player's history which scenarios and wars are open or won, and
 * in what order scenarios are listed. No result is stored, so an answer follows the history as it
 * stands at the call. Wars are judged through their condition rows, one at a time, by
 * judgeCondition.
 */
#include "ui/scenarios/story/ScenarioRules.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/state/WarCodes.h"
#include "net/VIPData.h"

namespace {

enum ConditionType { kWarWon = 1, kCodeSet = 2, kVipReached = 10 };

struct WonWars {
    int won, all;
    // A scenario without wars has a share of 0, which avoids dividing by zero.
    double share() const { return all == 0 ? 0 : static_cast<double>(won) / all; }
};

WonWars wonWarsOf(int mapId) {
    const IntMap& wars = valueAt(qmData->mapWarIndex, mapId);
    const auto won = std::ranges::count_if(wars, [](const auto& war) { return isStoryWarWon(war.first); });
    return {static_cast<int>(won), static_cast<int>(wars.size())};
}

}  // namespace

bool isScenarioOpened(int mapId) {
    return history->scenarioProgress.contains(mapId);
}

int percentWon(int mapId) {
    const auto [won, all] = wonWarsOf(mapId);
    // Whole division rounds down: 2 of 3 wars give 66, and 100 appears only when all are won.
    return all == 0 ? 0 : won * 100 / all;
}

std::vector<int> scenarioOrder() {
    constexpr double kFinished = 0.99;
    // The sort compares these first, so their order here is the order of the list.
    enum Group { kUnderWay, kLocked, kDone };
    std::vector<int> order;
    for (const auto& [mapId, row] : qmData->net_story) order.push_back(mapId);
    // Within a group the smaller share comes first, and equals keep the table's order. Shares of
    // 0.5 and 0.2, a locked scenario and a finished one come out as 0.2, 0.5, locked, finished.
    std::ranges::stable_sort(order, {}, [](int mapId) -> std::pair<Group, double> {
        if (!isScenarioOpened(mapId)) return {kLocked, 0};
        const double share = wonWarsOf(mapId).share();
        return {share > kFinished ? kDone : kUnderWay, share};
    });
    return order;
}

bool hasHeroesToUnlock(const NetStory& scenario) {
    // Other kinds of unlock pass here without a look at the army.
    return scenario.storyType != UnlockKinds::Heroes ||
           std::ranges::all_of(scenario.condition,
                               [](const auto& hero) { return history->inArmy(hero.second - 1); });
}

bool isStoryWarWon(int warId) {
    return history->mapProgress->getHeroicMapDateElem(warId) != nullptr;
}

Condition judgeCondition(const NetStoryCondition& row) {
    const auto metIf = [](bool holds) { return holds ? Condition::Met : Condition::Unmet; };
    switch (row.type) {
        case kWarWon:
            return metIf(isStoryWarWon(row.gk));
        case kCodeSet:
            return metIf(isCodeRecorded(row.gk, row.variable));
        case kVipReached:
            return metIf(VIPData::getInstance()->mVipLv >= row.variable);
        default:
            return Condition::Unknown;
    }
}

bool isStoryWarOpen(int warId) {
    const auto* const rows = qmData->net_story_condition.row(warId);
    // A won war stays open whatever its conditions say. Otherwise a single unmet row closes it,
    // while rows of unknown type don't.
    return isStoryWarWon(warId) || !rows || std::ranges::none_of(*rows, [](const auto& entry) {
               return judgeCondition(entry.second) == Condition::Unmet;
           });
}

int vipBadgeOfWar(int warId) {
    const auto* const rows = qmData->net_story_condition.row(warId);
    if (!rows || rows->empty()) return 0;
    // Only the last row counts: a VIP condition followed by another kind gives no badge.
    const NetStoryCondition& last = std::prev(rows->end())->second;
    return last.type == kVipReached ? last.variable : 0;
}
