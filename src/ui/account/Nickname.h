// What players may call themselves.
#pragma once
#include <string>

#include "engine/scene/Geometry.h"

namespace engine {
class EditBox;
class Node;
}  // namespace engine

/// A first and a second part from the tables, each drawn at random.
std::string randomNickname();

/// The text key of what is wrong with a nickname; null for a good one.
const char* nicknameFault(const std::string& name);

/// Adds a bar with a box to type in, and beside it the dice that draws a name.
engine::EditBox* addNicknameBox(engine::Node* parent, engine::Vec2 bar, engine::Vec2 box);
