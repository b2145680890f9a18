// The war that the game state has chosen.
#pragma once
#include <map>
#include <string>

struct ActSceneInfo;
struct NetWarInfo;
struct SeasonWarInfo;

/// The row of the chosen war; an empty one when the tables lack it.
const NetWarInfo& currentWar();
/// The gold that a win has paid: what the war's row tells, or by how much it grew when it is among the drops.
int goldOfWin(const NetWarInfo& war, int growth);
/// Whether it is one of the city arena, whatever the mode says.
bool isCityArenaWar();
/// Null unless the chosen war is a score race.
ActSceneInfo* currentScoreRace();
/// The war that is fought for the chosen city of a season; null in other modes.
const SeasonWarInfo* currentSeasonWar();
/// Story and battle of the chosen war, by position.
const std::map<int, std::string>& currentScenes();
/// How many heroes the chosen war takes.
int currentHeroLimit();
