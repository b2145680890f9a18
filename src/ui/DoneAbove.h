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
/// A cell's place on the screen in the open battle. In the player's turn the map is scrolled as far as that
/// needs.
std::optional<engine::Rect> showBattleCell(DPoint cell);
/// Lets a story go on whose camp has sent its army.
void leaveStoryCamp();
/// Where a battle's scene places the own units; empty when it can't be read.
std::vector<DPoint> ownCellsOfScene(const std::string& scene);
