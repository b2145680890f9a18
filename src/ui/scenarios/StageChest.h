// The chest that a stage of the wolf city or of the mirror war earns.
#pragma once
#include <functional>

namespace engine {
class Node;
}

/// Shows what it holds. A ready one can be claimed there; `opened` runs when the server has paid it, and only
/// while the screen lives.
void showStageChest(engine::Node* screen, int mapId, int number, bool ready, std::function<void()> opened);

/// Makes a picture of a stage or a chest click and bounce when it is tapped.
void onStageTap(engine::Node* picture, std::function<void()> tapped);
