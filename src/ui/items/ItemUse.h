// What the dialogs share that use goods up.
#pragma once
#include <string>
#include <vector>

namespace engine {
class Node;
class Object;
}  // namespace engine

/// The asker of requests that use goods up. It outlives every dialog, so that what the server took is always
/// taken here too, and only one such request of a kind is under way.
engine::Object* itemAsker();

/// Lowers the count of a stack, but not below 0.
void takeFromStack(int goodsId, int count);

/// Hides the dialog, which holds all touches until the toasts are over and then goes. They also play when it
/// is null or closed already.
void closeWithToasts(engine::Node* dialog, const std::vector<std::string>& texts);

/// Tells the player so when items can't be handled because a season is being played.
bool refusedInSeason();
