// The random numbers of a battle.
#pragma once
#include <cstdint>
#include <optional>
#include <vector>

/// Apart from std::rand, which screens and libraries draw from too, so that a seed replays a whole fight.
class Dice {
public:
    /// A number from 0 to n − 1. Draws nothing when there is no choice.
    static int below(int n);
    /// Whether a roll from 0 to 99 falls below the percentage. Draws nothing when the answer is certain.
    static bool chance(double percent);

    /// Starts the sequence anew and forgets scripted answers.
    static void seed(uint32_t seed);
    /// The next draws answer these, each taken modulo its n; all later ones answer `then`, if it is given.
    static void script(const std::vector<int>& answers, std::optional<int> then = {});
    /// Scripted answers that weren't drawn yet.
    static int scriptedLeft();
};
