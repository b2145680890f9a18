// The table of what strengthening can add to an item.
#pragma once
#include <algorithm>

#include "data/ChessData.h"
#include "model/goods/HistoryGoods.h"

/// A strengthening property is also a trait, whose id is greater by this.
constexpr int kTraitOfProperty = 50000;

/// Null for an unknown id.
inline const StrengthenProperty* strengthenProperty(int id) {
    const auto& table = qmData->dic_strengthen_property;
    const auto row = std::ranges::find(table, id, &StrengthenProperty::id);
    return row == table.end() ? nullptr : &*row;
}

/// What strengthening adds to HP; HistoryGoods::getStrAddAbility has all else.
int getStrAddHp(const HistoryGoods& goods);
