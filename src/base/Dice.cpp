/*
 * Draws rolls from one shared state: scripted answers first, then a fixed answer if one is set,
 * otherwise the seeded generator. Scripted answers don't advance the generator.
 */
#include "base/Dice.h"

#include <random>

namespace {

struct DiceState {
    std::mt19937 generator;
    std::vector<int> scripted;  // the next one last
    std::optional<int> afterScript;
} diceState;

uint32_t nextRoll() {
    if (diceState.scripted.empty())
        return static_cast<uint32_t>(diceState.afterScript ? *diceState.afterScript : diceState.generator());
    const int answer = diceState.scripted.back();
    diceState.scripted.pop_back();
    return static_cast<uint32_t>(answer);
}

}  // namespace

int Dice::below(int n) {
    return n <= 1 ? 0 : static_cast<int>(nextRoll() % static_cast<uint32_t>(n));
}

bool Dice::chance(double percent) {
    // With 12.5 the rolls 0 to 12 succeed, 13 of 100.
    return percent > 0 && (percent >= 100 || below(100) < percent);
}

void Dice::seed(uint32_t seed) {
    diceState.generator.seed(seed);
    // This also drops the fixed answer, so the generator decides again.
    script({});
}

void Dice::script(const std::vector<int>& answers, std::optional<int> then) {
    diceState.scripted.assign(answers.rbegin(), answers.rend());
    diceState.afterScript = then;
}

int Dice::scriptedLeft() {
    return static_cast<int>(diceState.scripted.size());
}
