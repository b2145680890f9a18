#pragma once

/// HistoryActor::aiMode: how the computer leads a unit.
struct AiModes {
    enum : int {
        Wait = 0,      // acts on what it can reach, else stays
        Advance = 1,   // else walks toward the nearest opponent
        Hold = 2,      // never moves
        Hunt = 3,      // goes for the unit `followUnitId`
        March = 4,     // fights its way to its point
        Escort = 5,    // keeps beside the unit `followUnitId`
        Withdraw = 6,  // walks to its point without fighting
        Provoked = 7   // goes for its provoker and nobody else
    };
};
