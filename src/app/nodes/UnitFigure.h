// Heroes as they stand on the map, in what they wear.
#pragma once
#include <map>
#include <string>

#include "engine/scene/Geometry.h"

class HistoryActor;
namespace engine {
class Node;
class Sprite;
}  // namespace engine

/// 0 when the weapon skin lies behind the body in a frame of the action.
int weaponDepth(int weapon, const std::string& action, int frame);

/// Adds body and weapon, one frame of the action "mov", "atk" or "spc", to the parent. `fashions`: 1 the
/// figure, 2 the goods id of the clothes, 4 the weapon's. `position` moves by a frame's width ÷ divX and ÷
/// divY where they aren't 0. The results may be null, as is a layer whose picture is missing.
void BgAddFashionSImg(int heroId, const std::map<int, int>& fashions, engine::Vec2& position, int frame,
                      engine::Node* parent, engine::Sprite** outBody, engine::Sprite** outWeapon,
                      const std::string& action, int divX, int divY);

/// Shows a unit at rest on two sprites, facing 0 to 3. The one in front gets `z` + 1, the other `z`.
void updateFashion(const HistoryActor& unit, engine::Sprite* body, engine::Sprite* weapon, int z, int facing);
