// What a player has reached in the story scenarios, and what that opens.
#pragma once
#include <vector>

struct NetStory;
struct NetStoryCondition;

/// How a scenario is unlocked.
struct UnlockKinds {
    enum : int { Free = 1, Jade, Vip, Heroes, VipLevel };
};

bool isScenarioOpened(int mapId);
/// 0 for a scenario without wars.
int percentWon(int mapId);
/// Map ids: those under way, the least advanced first; then the locked ones; then the finished ones.
std::vector<int> scenarioOrder();
/// False only when it asks for a hero who isn't in the army.
bool hasHeroesToUnlock(const NetStory& scenario);

bool isStoryWarWon(int warId);

enum class Condition { Met, Unmet, Unknown };
Condition judgeCondition(const NetStoryCondition& row);
/// Won, or none of its conditions is unmet.
bool isStoryWarOpen(int warId);
/// The VIP level that its last condition asks for; 0 when that asks for something else.
int vipBadgeOfWar(int warId);
