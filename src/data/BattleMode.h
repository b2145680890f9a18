// Which mode started a battle; the result request and the way back depend on it.
#pragma once

struct BattleModes {
    enum : int {
        None = 0,
        Campaign = 1,
        Activity = 3,
        Scenario = 4,
        Daily = 5,
        Expedition = 6,
        WolfCity = 7,
        Mirror = 8,
        ClanBoss = 9,
        GreatBattle = 10,
        Arena = 11,
        Chapter = 12,
        TrialTower = 13,
        CityWarPlayer = 14,
        CityWarStronghold = 15,
        EliteArmy = 16,
        RandomWar = 17,
        CountryAutoBattle = 18,  // fights by itself, and returns to the country map
        ClanSeason = 19,
        BattleTower = 22,
        CityConquest = 23,  // and the city arena
        Season = 1000000
    };
};

/// What the canvas runs.
struct SceneModes {
    enum : int { None = -1, Story = 2, Battle = 3, Result = 4 };
};
