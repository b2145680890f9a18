#include <algorithm>

#include "data/rows/Cell.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "ui/challenges/expedition/BattleLadder.h"

namespace {

/// The name of somebody else than the table's hero; empty when the row has none.
std::string givenName(int heroIndex) {
    if (!history) return {};
    if (history->sceneMode != SceneModes::Story && history->BattleMode == BattleModes::Expedition) {
        const std::string opponent = BattleLadder::getInstance()->GetBattleActorName(heroIndex + 1, 1);
        if (!opponent.empty()) return opponent;
    }
    return heroIndex == 0 && history->playerInfo ? history->playerInfo->Name : std::string();
}

/// Heroes whose names end in a digit that belongs to them.
bool isNumbered(int heroIndex) {
    return heroIndex >= 460 && heroIndex <= 478;
}

}  // namespace

const char* ActorAttr::getActorName() {
    constexpr size_t longest = 23;
    displayName = cutText(givenName(heroId), longest);
    if (displayName.empty()) {
        // Crowds are numbered in the table and share the name that is shown.
        const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
        const auto end = isNumbered(heroId) ? name.end() : std::find_if(name.begin(), name.end(), isDigit);
        displayName.assign(name.begin(), end);
    }
    return displayName.c_str();
}
