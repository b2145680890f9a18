#pragma once
#include <functional>

namespace engine {
class Node;
}

enum class SoulUse { Recruit, Promote };

/// Spends a hero's souls on it. `show` runs when all is booked, if the screen is still open. Does nothing for
/// a hero of whom no soul was ever held.
void addOrUpHero(engine::Node* screen, int heroId, SoulUse use, std::function<void()> show);
