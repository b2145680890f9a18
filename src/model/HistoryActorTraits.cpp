// The special traits of a unit.
#include "model/History.h"
#include "model/StandDetailsTool.h"

// Looks up a unit's special traits; in season battles a banned one counts as absent for side 0.
bool HistoryActor::isHadSpecial(int type) const {
    if (!specials.contains(type)) return false;
    const bool banned = side == 0 && history->seasonBattle && history->BattleMode == BattleModes::Season &&
                        StandDetailsTool::getInstance()->bannedSeids.contains(type);
    return !banned;
}

const TraitParams& HistoryActor::getSpecialMap(int type) const {
    // Static, so the reference returned for an absent or banned trait stays valid.
    static const TraitParams kNone;
    return isHadSpecial(type) ? specials.find(type)->second : kNone;
}
