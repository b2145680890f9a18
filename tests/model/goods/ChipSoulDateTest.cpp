/*
 * Checks the counts of hero souls, which are stored by goods id and can be asked for by hero as
 * well. The fixture ties goods 501 to hero 3, and the tests add, take away and clear through
 * souls, then read the counts back.
 */
#include "support/BattleFixture.h"

class ChipSoulDateTest : public BattleFixture {
protected:
    static constexpr int kSoul = 501;

    ChipSoulDateTest() {
        NetHeroList row;
        row.hid = 3;
        row.goodsId = kSoul;
        tables.net_hero_list.put(3, row);
    }
    ChipSoulDate& souls = *state.chipSouls;
};

TEST_F(ChipSoulDateTest, AHoldingIsFoundByHeroAndByGoods) {
    souls.AddActorSoulNumByGoodsId(kSoul, 5, 77);
    souls.AddActorSoulNumByGoodsId(kSoul, 2, 78);
    EXPECT_EQ(souls.GetActorChipNumByActorId(3), 7);
    EXPECT_EQ(souls.GetActorSoulNumByGoodsId(kSoul), 7);
    // The count adds up, but the net id is that of the latest gain.
    EXPECT_EQ(souls.GetSoulElemByActorId(3)->netId, 78);
    souls.AddActorSoulNumByGoodsId(502, 5, 77);
    EXPECT_EQ(souls.GetActorSoulNumByGoodsId(502), 0) << "no hero's soul";
}

TEST_F(ChipSoulDateTest, AddingStopsAtTheMostAndRemovingMayGoBelowZero) {
    // A gain stops at 99999 but doesn't lower a count already above it, so 120000 + 1 stays
    // 120000. Once 20010 are taken, 99990 + 20 would be 100010 and becomes 99999; taking 100000
    // then leaves -1.
    souls.AddActorSoulNumByGoodsId(kSoul, 120000, 1);
    EXPECT_EQ(souls.GetActorChipNumByActorId(3), 120000) << "a new record isn't cut";
    souls.AddActorSoulNumByGoodsId(kSoul, 1, 1);
    EXPECT_EQ(souls.GetActorChipNumByActorId(3), 120000) << "nor is it by a gain";
    souls.ReduceActorSoulNumByGoodsId(kSoul, 20010);
    souls.AddActorSoulNumByGoodsId(kSoul, 20, 1);
    EXPECT_EQ(souls.GetActorChipNumByActorId(3), 99999);
    souls.ReduceActorSoulNumByGoodsId(kSoul, 100000);
    EXPECT_EQ(souls.GetActorSoulNumByGoodsId(kSoul), -1);
    EXPECT_TRUE(souls.getChipSoulMap().empty());
}

TEST_F(ChipSoulDateTest, WhatAScreenHoldsOutlivesARefill) {
    souls.AddActorSoulNumByGoodsId(kSoul, 4, 1);
    // The map is copied but its records are shared, so clearing the store doesn't free what the
    // copy shows.
    const auto shown = souls.getChipSoulMap();
    souls.ClearChipList();
    EXPECT_EQ(shown.at(kSoul)->count, 4);
    EXPECT_EQ(souls.GetSoulElemByActorId(3), nullptr);
}
