// The war that the game state has chosen.
#pragma once

struct ActSceneInfo;
struct NetWarInfo;

/// The row of the chosen war; an empty one when the tables lack it.
const NetWarInfo& currentWar();
/// Null unless the chosen war is a score race.
ActSceneInfo* currentScoreRace();
/// How many heroes the chosen war takes.
int currentHeroLimit();
