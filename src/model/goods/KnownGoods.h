#pragma once
#include "model/goods/HistoryGoods.h"

/// Drops what the tables lack from a list of goods ids and counts, which mostly comes from the server.
template <class Goods>
void eraseUnknownGoods(Goods& goods) {
    std::erase_if(goods, [](const auto& entry) { return !HistoryGoods(entry.first).isGoods(); });
}
