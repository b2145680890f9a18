#pragma once

/// What the hero list and the position tiles tell their editor: `updateShow(index, report)`.
struct LineUpReport {
    enum : int {
        PutOn = 1,    // a hero index
        TakeOff = 2,  // a hero index
        Picked = 3,   // a position
    };
};
