// The types of the dialogs that show goods.
#include "data/ChessData.h"
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "model/state/History.h"
#include "ui/items/GoodsInfoLayer.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/items/crafting/MergeLayer.h"
#include "ui/shops/GoodsExchLayer.h"

namespace host {

static void showRewards(int count) {
    std::map<int, int> goods;
    for (const auto& [id, row] : qmData->dic_item)
        if (row.isStackable && std::ssize(goods) < count) goods[id] = 1 + id % 7 * 3;
    GoodsShowLayer::open(goods);
}

/// A strengthened suit piece in the hands of the lord.
static void showEquipment(int mode) {
    constexpr int kSword = 4, kGem = 1501;
    HistoryGoods sword(kSword);
    sword.GetOrSetQuality(7, false);
    sword.setStoneID(kGem);
    for (const int property : {2, 6}) sword.AddStrengEffect(property);
    showScreen(
        GoodsInfoLayer::create(sword, *history->heroes.find(0), static_cast<GoodsInfoLayer::Mode>(mode)));
}

Doors itemDoors() {
    return {
        // No account of the sample has the heroes and floors with which their buttons would show these.
        {.name = "tower-crafting", .open = [](int) { MergeLayer::open(CraftKind::Tower); }},
        {.name = "tower-shop", .open = [](int) { GoodsExchLayer::open(ExchangeEntry::Tower); }},
        {.name = "GoodsShowLayer", .open = showRewards, .numbers = {3, 40}},
        {.name = "GoodsInfoLayer", .open = showEquipment, .numbers = {100, 110, 120}},
    };
}

}  // namespace host
