// Script values that commands read as switches.
#pragma once

struct ScriptValues {
    enum : int {
        LossesHeal = 4044,     // 1: what a state command would take, it gives
        SceneSeries = 4071,    // kSecondSeries adds 100 to the numbers of scenes and backgrounds
        CountedGoods = 4072,   // a goods id + 10001
        ReadsOwnPlace = 4080,  // 1: the property "own list" reads the hero of a place, not the reverse
        JobRecomputes = 4081,  // a new job brings new abilities
        SkipsDuels = 4087,     // with 1
        GoodsToTake = 5000,    // how many pieces the player loses
        LargeForce = 5004,     // 1 switches the next two on
        ForceSize = 5005,      // more than one page of own units
        OwnPage = 5006,        // of the own list, that placing counts from
        HeroesByValue = 5007,  // 1: entries may name their hero by a script value
    };
    static constexpr int kSecondSeries = 123;
    static constexpr int kOwnPageSize = 16;
    /// The flags that a battle starts without; the others come back from the server.
    static constexpr int kBattleFlags = 256;
};
