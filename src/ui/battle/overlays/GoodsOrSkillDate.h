// What a unit may choose from in a battle.
#pragma once
#include <vector>

class HistoryActor;

struct GoodsOrSkillDate {
    int id = 0;      // of a skill or of goods
    int number = 0;  // pieces, MP cost, or casts that are left
    bool enabled = true;
    bool isCopy = false;
    bool operator==(const GoodsOrSkillDate&) const = default;
};

/// The player's consumables; in a score race the war's own stock.
std::vector<GoodsOrSkillDate> GetGoodsDateList();
/// Learned skills, then copied ones, then those that traits grant.
std::vector<GoodsOrSkillDate> GetSkillDateList(HistoryActor& unit);
