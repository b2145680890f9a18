// What this floor causes and a higher one does.
#pragma once
#include <string>
#include <vector>

#include "base/DPoint.h"

/// Shows a text in the tip box of the open battle, if there is one. The battle waits for a press.
void tellInBattle(const std::string& text);
/// Lets a story go on whose camp has sent its army.
void leaveStoryCamp();
/// Where a battle's scene places the own units; empty when it can't be read.
std::vector<DPoint> ownCellsOfScene(const std::string& scene);
