// One side of a fight in the arena or a city's arena, as formation and bonuses place it.
#pragma once
#include <map>
#include <optional>
#include <vector>

class HistoryActor;

struct ArenaLineUp {
    struct Place {
        HistoryActor* unit;
        int x, y;  // on the player's half, without the border
        int order;
        const std::map<int, int>* bonus;  // in percent; null for a hero that this arena doesn't favour
        std::map<int, int> traits;        // of the formation

        void strengthen(bool withBonus) const;
    };

    std::vector<Place> places;  // in their order; whoever lacks a unit or a cell is left out
    int midIndex = 0;           // the column that the halves mirror at

    /// Nothing in other battles.
    static std::optional<ArenaLineUp> ofPlayer();
    /// Makes the opponent's units first.
    static std::optional<ArenaLineUp> ofOpponent();
};
