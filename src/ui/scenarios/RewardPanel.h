// Dialogs that show rewards. Rewards: index → {0: goods id, 1: count}.
#pragma once
#include <map>

namespace engine {
class Sprite;
}
using RewardMap = std::map<int, std::map<int, int>>;

/// The goods in a frame, with their number when there are several.
engine::Sprite* rewardBox(int goodsId, int count);

/// Fills the panel of a dialog: the heading at its top and a row of boxes with the first four rewards.
void fillRewardPanel(engine::Sprite* panel, const char* heading, const RewardMap& rewards);

/// Shows what a reply of the wolf city brought, if it brought anything.
void showWolfCityRewards(const RewardMap& rewards);
