// What the dialogs share that use goods up.
#pragma once

namespace engine {
class Object;
}

/// The asker of requests that use goods up. It outlives every dialog, so that what the server took is always
/// taken here too, and only one such request of a kind is under way.
engine::Object* itemAsker();

/// Lowers the count of a stack, but not below 0.
void takeFromStack(int goodsId, int count);
