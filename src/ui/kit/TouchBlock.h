// Holding touches back while something moves. Nothing here outlasts its node, so nothing can lock the game.
#pragma once
#include <functional>

namespace engine {
class Node;
}

/// No touch reaches the game until unblockTouches(owner), or until the owner leaves the scene.
void blockTouches(engine::Node* owner);
void unblockTouches(engine::Node* owner);

/// Lets the node shrink and spring back. With a function, touches are blocked until that runs at the end.
/// Does nothing while the node still bounces.
void pressBounce(engine::Node* node, std::function<void()> then = {});
