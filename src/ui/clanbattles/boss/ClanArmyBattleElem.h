// One stage of a clan's boss battle.
#pragma once
#include <json/json.h>

#include <vector>

#include "data/rows/RowTables.h"

struct NetWarInfo;

/// Without a war it is the card that ends the list and can't be fought.
struct ClanArmyBattleElem {
    /// All stages of the table, as the list of the open ones tells of them, and the closing card.
    static std::vector<ClanArmyBattleElem> stagesOf(const Json::Value& openStages);

    /// Rounded up, so that 0 means beaten.
    int percentLeft() const;
    const IntMap& shownGoods() const;

    const NetWarInfo* war = nullptr;
    bool EiIsOpen = false;
    int EiBossCurHp = 0, EiBossMaxHp = 0;
    int EiBgImg = 999;
    IntMap goods = {};  // from the server, instead of the table's
};
