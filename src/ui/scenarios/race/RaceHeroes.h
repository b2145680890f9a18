// Who may run in a score race.
#pragma once

struct ActSceneInfo;

struct HeroRules {
    enum : int { Lent = 1, Own };
};

/// Fills its `heroUnits` anew. Lent heroes are built in spare hero records, which a battle's end resets.
void pickRaceHeroes(ActSceneInfo& race);
