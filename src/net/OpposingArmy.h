// Another player's heroes as the units of a battle.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "model/state/ServerRecords.h"

/// Builds them with what they wear, on the lent hero records, and answers hero id → hero index. Heroes
/// without a row, or beyond the last record, are left out.
std::map<int, int> raiseOpposingArmy(const std::map<int, HeroElem>& heroes,
                                     const std::vector<GoodsElem>& goods, const std::string& playerName);
