// The shops, the lucky draw and the tavern.
#include <algorithm>

#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "model/state/History.h"
#include "ui/draws/LuckyInfoLayer.h"
#include "ui/draws/PrizeDrawLayer.h"
#include "ui/draws/PubDrinkLayer.h"
#include "ui/shops/GoodsExchLayer.h"
#include "ui/shops/GoodsShopLayer.h"
#include "ui/shops/GoodsStoreLayer.h"

namespace host {

static void showOdds(int) {
    PrizeDraw draw;
    draw.loadJson(history->drawInfo);
    showScreen(LuckyInfoLayer::create(draw.strInfo));
}

Doors shopDoors() {
    return {
        {.name = "shop", .open = [](int) { GoodsShopLayer::open(); }},
        {.name = "store", .open = [](int) { GoodsStoreLayer::open(); }},
        {.name = "exchange",
         .open = [](int entry) { GoodsExchLayer::open(static_cast<ExchangeEntry>(std::clamp(entry, 0, 3))); },
         .numbers = {0, 1, 2, 3}},
        {.name = "wheel", .open = [](int) { PrizeDrawLayer::open(history->drawInfo); }},
        {.name = "LuckyInfoLayer", .open = showOdds},
        {.name = "tavern", .open = [](int) { PubDrinkLayer::open(); }},
    };
}

}  // namespace host
