// Why a blow is struck or a skill is cast: what the controller tells the outcome of an action.
#pragma once

/// BattleAI::actionKind.
struct AttackKinds {
    enum : int {
        Plain = 0,
        Repeat = 1,  // the second half of a split strike; counts as the unit's repeatKind
        Second = 2,  // of a double attack, and the strikes into a zone
        Halved = 4,
        Counter = 8,
        CounterToCounter = 16,
        GuardStrike = 17,  // for a neighbour
        Execution = 18,
        Chain = 19,      // runs on from one target to the next
        Critical = 32,   // a bit beside the kind
        AfterKill = 64,  // at the next opponent in reach
        Sweep = 128,
        DyingStrike = 129  // of a killed unit at its killer
    };
};

/// BattleAI::skillKind. What the skill does is its SkillKinds.
struct CastKinds {
    enum : int { Plain = 0, Repeat = 2, Support = 8, StrikeBack = 16, Chain = 48 };
};
