// Whom a stage sets against the player, and what it can give.
#pragma once
#include <vector>

#include "data/rows/WarRows.h"

namespace engine {
class Node;
}

/// Of a campaign war; 0 before it is won.
int starsEarned(int warId);

/// The heroes from the last to the first, then the goods by the stars that they need.
std::vector<const YLTXReward*> rewardsInOrder(int warId);
bool isObtained(const YLTXReward& reward);

// These place themselves on the panel of a stage.
void addEnemyList(engine::Node& panel, const IntGroups& enemies);
void addWarDropGoodsElem(engine::Node& panel, int warId, bool marksObtained);
