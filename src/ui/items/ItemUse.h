// What the dialogs share that use goods up.
#pragma once

/// Lowers the count of a stack, but not below 0.
void takeFromStack(int goodsId, int count);
