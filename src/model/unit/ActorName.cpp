#include "model/unit/ActorName.h"

#include <algorithm>

#include "data/ChessData.h"
#include "data/rows/Cell.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/KnownHeroes.h"

namespace {

/// The name of somebody else than the table's hero; empty when the row has none.
std::string givenName(int heroIndex) {
    if (!history) return {};
    if (history->sceneMode != SceneModes::Story && history->BattleMode == BattleModes::Expedition) {
        const std::string opponent = valueAt(history->opponentNames, heroIndex + 1).unit;
        if (!opponent.empty()) return opponent;
    }
    return heroIndex == 0 && history->playerInfo ? history->playerInfo->Name : std::string();
}

}  // namespace

std::string getActorName(const ActorAttr& row) {
    constexpr size_t kLongest = 23;
    const std::string given{cutText(givenName(row.heroId), kLongest)};
    if (!given.empty()) return given;
    // Crowds are numbered in the table and share the name that is shown. Players may end theirs in a digit.
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    const auto end = kLentRecords.contains(row.heroId)
                         ? row.name.end()
                         : std::find_if(row.name.begin(), row.name.end(), isDigit);
    return {row.name.begin(), end};
}

std::string shownNameOf(int heroIndex) {
    const ActorAttr* const row = qmData->dic_hero.row(heroIndex);
    return row ? getActorName(*row) : "";
}

int heroNamed(std::string_view name) {
    for (const ActorAttr& row : qmData->dic_hero)
        if (row.name == name) return row.heroId;
    return -1;
}
