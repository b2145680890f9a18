// Catches the second of two quick taps, which isn't meant for the screen that the first opens.
#pragma once
#include "engine/scene/Node.h"

class SecondTapBlock : public engine::Node {
public:
    /// For a moment no touch in the node's place reaches the game.
    static void cover(const engine::Node& tapped);

    explicit SecondTapBlock(const engine::Rect& place);
};
