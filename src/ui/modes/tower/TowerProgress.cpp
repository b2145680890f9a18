#include "ui/modes/tower/TowerProgress.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/state/History.h"

TowerFloors TowerFloors::reached() {
    TowerFloors floors;
    for (const auto& [warId, row] : qmData->net_tower) {
        const NetWarInfo* const war = qmData->warMap.row(warId);
        if (!war) continue;
        const int index = static_cast<int>(floors.all.size());
        State state = Locked;
        if (floors.highestCleared == index - 1) {
            floors.current = index;
            state = history->mapProgress->isPassed(warId) ? Cleared : Current;
            if (state == Cleared) floors.highestCleared = index;
        }
        floors.all.push_back({war, state});
    }
    return floors;
}

void TowerTokens::parseJson(const Json::Value& result) {
    const auto remaining = [](int allowed, int used) {
        return std::max(std::max(allowed, 0) - std::max(used, 0), 0);
    };
    int used = 0, bought = 0, mostPurchases = 0;
    takeMember(most, result, "maxTowerNum");
    takeMember(used, result, "towerNum");
    takeMember(mostPurchases, result, "maxTowerRefNum");
    takeMember(bought, result, "towerRefNum");
    takeMember(price, result, "price");
    left = remaining(most, used);
    purchasesLeft = remaining(mostPurchases, bought);
}
