/*
 * Works out chapters, stars and open state from the server's cleared wars and the game tables.
 * Only the cleared ids and the chapter rows are stored; isOpen adds up stagesOf, which in turn
 * counts warsOf, afresh on each call.
 */
#include "ui/modes/chapters/ChapterProgress.h"

#include "base/JsonRead.h"
#include "data/BattleMode.h"
#include "data/ChessData.h"

ChapterProgress::ChapterProgress(const Json::Value& clearedWars) {
    for (const Json::Value& id : listOf(clearedWars))
        if (id.isInt()) cleared_.insert(id.asInt());
    for (const auto& [chapterId, stages] : qmData->bbwyCells)
        if (const NetMapName* const row = qmData->net_map_name.row(chapterId)) chapters_.push_back(row);
}

// If the chapter before has two stages with two cleared wars each, it holds 12 stars, which opens
// a chapter asking for 12 or fewer.
bool ChapterProgress::isOpen(int index) const {
    if (index == 0) return true;
    int total = 0;
    for (const auto& [stageId, stars] : stagesOf(index - 1)) total += stars;
    return total >= chapter(index).star;
}

int ChapterProgress::lastOpen() const {
    int index = 0;
    while (index + 1 < chapters() && isOpen(index + 1)) ++index;
    return index;
}

std::map<int, int> ChapterProgress::stagesOf(int index) const {
    constexpr int kStarsOfClearedWar = 3;
    std::map<int, int> stages;
    for (const auto& [stageId, listed] : valueAt(qmData->bbwyCells, chapter(index).mapId)) {
        // The entry is made before any war is counted, so a stage without wars is still listed,
        // with 0 stars.
        int& stars = stages[stageId];
        for (const auto& [warId, cleared] : warsOf(stageId)) stars += cleared ? kStarsOfClearedWar : 0;
    }
    return stages;
}

std::map<int, bool> ChapterProgress::warsOf(int stageId) const {
    std::map<int, bool> wars;
    for (const auto& [warId, war] : qmData->warMap)
        if (war->battleMode == BattleModes::Chapter && war->mapId == stageId)
            wars[warId] = cleared_.contains(warId);
    return wars;
}
