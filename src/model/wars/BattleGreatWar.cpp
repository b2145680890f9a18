/*
 * Fills the mode's progress from a reply: whether it is open, the counts and the wars passed.
 */
#include "model/wars/BattleGreatWar.h"

#include "data/ChessData.h"
#include "model/state/ReplyLists.h"

namespace {

/// The war whose stage opens the whole mode, 0 without one.
int openingWar() {
    const auto& maps = qmData->net_zmzy_map;
    return maps.empty() ? 0 : valueAt(maps.begin()->second.warIds, 0);
}

}  // namespace

void BattleGreatWar::LoadJsonValue(const Json::Value& result) {
    const int opening = openingWar();
    for (const Json::Value& stage : listOf(memberOf(result, "arr"))) {
        const int warId = intMember(stage, "warID");
        // Only ever sets the flag, so a later reply can't close the mode. Requiring a positive id
        // keeps 0 from matching when there is no opening war.
        if (warId > 0 && warId == opening && flagMember(stage, "isOpen")) isOpen = true;
    }
    takeMember(passNum, result, "zmzyCount");
    takeMember(maxNum, result, "zmzyMaxCount");
    passedWars = warsIn(memberOf(result, "zmzy"));
}
