/*
 * Reads a clan's soldier kinds and its count of upgrades from a reply, and tells which rule, if
 * any, stops a unit from being raised.
 */
#include "ui/clanbattles/military/AramyData.h"

#include "base/JsonRead.h"
#include "data/ChessData.h"

void Military::LoadJson(const Json::Value& result) {
    units.clear();
    for (const Json::Value& record : listOf(memberOf(result, "military"))) {
        const int id = intMember(record, "id");
        AramyData unit{.row = qmData->net_army_list.row(id), .IsLock = memberOf(record, "locked") == true};
        takeMember(unit.mArmyId, record, "armyid");
        takeMember(unit.mLv, record, "lv");
        takeMember(unit.mMaxLv, record, "maxLv");
        takeMember(unit.mTimes, record, "times");
        takeMember(unit.mMaxTimes, record, "maxTimes");
        // MilitaryAramyBg and MilitaryLayer use the row without a check, so no unit may get in
        // without one.
        if (unit.row) units[id] = unit;
    }
    takeMember(upgradesLeft, result, "upMilitaryNum");
    takeMember(upgrades, result, "maxMilitaryNum");
}

const char* Military::refusalFor(const AramyData& unit) const {
    // The clan's limit comes before the unit's own: with no upgrades left, even a locked unit
    // gives this reason.
    if (upgradesLeft == 0) return "jzcsyyw";
    if (unit.mLv == unit.mMaxLv) return "gxbyszddj";
    return unit.IsLock ? "juanzengclosed" : nullptr;
}
