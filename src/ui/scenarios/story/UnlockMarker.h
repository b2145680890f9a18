// What a locked scenario asks for, on the bar of its tile and on the button that unlocks it.
#pragma once

struct NetStory;
namespace engine {
class Node;
}

void addUnlockMarker(engine::Node* bar, const NetStory& scenario);
