// Goods that the game itself minds.
#pragma once

struct GoodsIds {
    static constexpr int SweepTicket = 2018;
    /// Currencies, as lists of goods and prices name them.
    static constexpr int Jade = 10000, Gold = 10001, ImprovedStone = 10002, JadeSeal = 10003,
                         DragonCoins = 10004, Glory = 10005;
};
