// What the screen shows: the hub, or a part of the map of a story or a battle.
#pragma once
#include "data/BattleMode.h"
#include "engine/scene/Object.h"

namespace engine {
class Node;
}

struct SceneState {
    engine::WeakRef<engine::Node> homePage;
    int sceneMode = SceneModes::None;
    int curMusic = -1;
    int miniMapShown = 0;  // the last press was beside the minimap
    int battleWindowState = 0;
    int mapIndex = -1;         // picture of the map
    int viewX = 0, viewY = 0;  // map pixel at the screen's top left
    int skillAnimRunning = 0;
};
