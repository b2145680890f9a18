#include "ui/items/ItemUse.h"

#include <algorithm>

#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "model/state/History.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"

using namespace engine;

Object* itemAsker() {
    return Director::instance().scene();
}

void takeFromStack(int goodsId, int count) {
    int& held = history->consumables[goodsId];
    held = std::max(held, count) - count;
}

void closeWithToasts(Node* dialog, const std::vector<std::string>& texts) {
    if (!dialog || !dialog->isRunning()) return playGainToasts(nullptr, texts);
    dialog->setVisible(false);
    playGainToasts(dialog, texts, [dialog] { dialog->removeFromParent(); });
}

bool refusedInSeason() {
    if (history->seasonBattle) refuseWith(LL("saijinfo13"));
    return history->seasonBattle;
}
