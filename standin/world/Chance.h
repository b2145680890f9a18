// The server's luck. The same seed gives the same draws with every compiler.
#pragma once
#include <iterator>
#include <random>

class Chance {
public:
    explicit Chance(unsigned seed = std::random_device()()) : engine_(seed) {}

    /// From 0 to count − 1; 0 when there is nothing to choose from.
    int below(int count) {
        return count > 0 ? static_cast<int>(engine_() % static_cast<unsigned>(count)) : 0;
    }
    /// Both ends can come.
    int between(int low, int high) { return low + below(high - low + 1); }
    bool percent(int chance) { return below(100) < chance; }
    /// Of a list that isn't empty.
    template <class List>
    const auto& oneOf(const List& list) {
        return *std::next(std::begin(list), below(static_cast<int>(std::size(list))));
    }

private:
    std::mt19937 engine_;
};
