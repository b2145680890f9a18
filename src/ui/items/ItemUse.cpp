#include "ui/items/ItemUse.h"

#include <algorithm>

#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "model/state/History.h"

using namespace engine;

Object* itemAsker() {
    return Director::instance().scene();
}

void takeFromStack(int goodsId, int count) {
    int& held = history->consumables[goodsId];
    held = std::max(held, count) - count;
}
