// The steps in which HistoryActorBuild.cpp derives the values of a unit. Their order counts.
#pragma once

class HistoryActor;
class HistoryGoods;

/// Adds to the abilities that the item's category raises.
void AddGoodAttr(HistoryActor& unit, const HistoryGoods& goods, int amount);

// HistoryActorBonuses.cpp
void SetFashionData(HistoryActor& unit);
void updateCityWarSeid(HistoryActor& unit);
void setStrAddGoodsEffect(HistoryActor& unit);
void setTowerAddAbility(HistoryActor& unit);
void setTYPE850(HistoryActor& unit);

// HistoryActorSuits.cpp
void updateStoneSuit(HistoryActor& unit);
void GetSuitEffect(HistoryActor& unit);
void updateEnchantAbility(HistoryActor& unit);

// HistoryActorTraits.cpp
void setSpecialAddAbility(HistoryActor& unit);
void GetSeidAddSkill(HistoryActor& unit);

// HistoryActorRounds.cpp
void addMatchedBonus(HistoryActor& unit);

// HistoryActorGrowth.cpp
void growAbilities(HistoryActor& unit);
