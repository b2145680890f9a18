// How long each pose lasts, how it sounds and which frames of a unit's sheets it shows.
#pragma once
#include <array>

/// One frame of one of a unit's three sheets, as it is to be drawn.
struct SheetFrame {
    enum Sheet { kNothing = -1, kMove, kAttack, kSpecial };

    Sheet sheet = kNothing;
    int index = 0;
    int transform = 0;
    int rowsCut = 0;  // at its foot

    SheetFrame with(int effect) const { return {sheet, index, transform | effect, rowsCut}; }

    // Facings: 0 up, 1 right, 2 down, 3 left
    static SheetFrame step(int facing, bool second);
    static SheetFrame resting(int facing);
    static SheetFrame weak(bool second);
};

struct PoseRule {
    struct Sound {
        int frame = 0, number = 0;
    };
    static constexpr int kOwnSound = -1;  // that of the hero or its job class
    static constexpr int kEndless = 0;

    int wait = 0;        // what callers wait for it, which is often not its length
    int end = kEndless;  // its last frame, counted from 1
    /// Null where more than frame and facing decide, or nothing shows.
    SheetFrame (*shows)(int frame, int facing) = nullptr;
    std::array<Sound, 2> sounds{};
    int framesATurn = 0;  // of a unit that turns round and round
};

/// An unknown pose shows nothing and never ends.
const PoseRule& poseRule(int pose);

/// The transform that leaves so many tenths of the ground showing through, from 1 to 9.
int seeThrough(int tenths);
