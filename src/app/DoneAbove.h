// What this floor causes and a higher one does.
#pragma once
#include "engine/scene/Object.h"

class ActionLayer;
namespace engine {
class Node;
}

/// Adds the layer of the skill animations, which belongs to the battle.
engine::WeakRef<ActionLayer> addActionLayer(engine::Node& scene);

/// Asks the player whether to quit, or has the channel ask. While the question is open, it does nothing.
void askToQuit();
