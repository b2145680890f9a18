// The player's heroes, goods and currencies.
#pragma once
#include <map>
#include <memory>
#include <vector>

#include "model/state/HeroRecords.h"

struct Belongings {
    using GoodsRef = std::shared_ptr<HistoryGoods>;  // stays valid after the bag was rebuilt

    HeroRecords heroes;                   // by hero index
    std::vector<int> army;                // hero indexes in the order of joining
    std::vector<GoodsRef> bag;            // what isn't counted, piece by piece
    std::map<int, int> consumables;       // goods id → count
    std::map<int, int> consumableNetIds;  // goods id → the server's id
    int gold = 0, improvedStone = 0, jade = 0, jadeSeal = 0, longCoin = 0, glory = 0;
};
