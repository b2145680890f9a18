/*
 * Subtracts used goods from the local count: 5 taken from 3 leaves max(3, 5) - 5 = 0.
 */
#include "ui/items/ItemUse.h"

#include <algorithm>

#include "model/state/History.h"

void takeFromStack(int goodsId, int count) {
    int& held = history->consumables[goodsId];
    held = std::max(held, count) - count;
}
