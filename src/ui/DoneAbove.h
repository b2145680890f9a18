// What this floor causes and a higher one does.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "base/DPoint.h"
#include "engine/scene/Geometry.h"

/// Shows a text in the tip box of the open battle, if there is one. The battle waits for a press.
void tellInBattle(const std::string& text);
/// Whether the open battle waits for a press on what it tells.
bool battleTells();
/// What the open battle leaves to the player: a number that changes when he has chosen, and 0 while it plays
/// on. Empty without a battle.
std::optional<int> choiceInBattle();
/// A cell's place on the screen in the open battle, when the map is scrolled as far as that needs and the
/// menu doesn't take the next tap.
std::optional<engine::Rect> showBattleCell(DPoint cell);
/// Lets a story go on whose camp has sent its army.
void leaveStoryCamp();
/// Where a battle's scene places the own units; empty when it can't be read.
std::vector<DPoint> ownCellsOfScene(const std::string& scene);
