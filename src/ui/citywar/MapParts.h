// What the screens of the city war share: dragged maps and figures.
#pragma once
#include "engine/scene/Geometry.h"

class Figure;
namespace engine {
class Node;
}

/// Puts a map's lower left corner as near to `wanted` as its edges allow. One that is smaller than the screen
/// stays in the middle.
void moveMapTo(engine::Node& map, engine::Vec2 wanted);
engine::Vec2 mapPlaceNear(const engine::Node& map, engine::Vec2 wanted);
void centreMapOn(engine::Node& map, engine::Vec2 point);
/// The picture of a battle map, on a dark ground.
engine::Node* addBattleMap(engine::Node* screen, int mapId);
/// The middle of a cell of such a picture; rows count from the top.
engine::Vec2 cellOnMap(const engine::Node& map, int column, int row);

/// These answer the figure. An unknown hero shows nothing.
Figure* showAsEnemy(Figure* figure, int heroId);
Figure* showSoldier(Figure* figure, int jobId);
