/*
 * Checks what a single item tells about itself: its wearer, strength, star values, how many are
 * held, who may equip it and its texts. Items are built from a goods id or a saved record and look
 * up the rest in the fixture's tables and game state. The tests therefore change a table row or
 * the state first and then ask the item.
 */
#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/goods/StrengthenProperties.h"
#include "model/state/ServerRecords.h"
#include "support/BattleFixture.h"

using HistoryGoodsTest = BattleFixture;

TEST_F(HistoryGoodsTest, CopyingPutsAnItemOffTheHeroWhoWearsIt) {
    GoodsElem record;
    record.GoodID = kSword;
    // Records number heroes from one and getWearer from zero, so 3 is read back as 2, and -1 means
    // that nobody wears the item.
    record.HeroID = 3;
    record.StarLV = 4;
    record.propertyMap = {{0, 1}};
    const HistoryGoods worn(record);
    HistoryGoods copy(kRing);
    // Starting as a ring shows that setGoods replaces the kind as well: the power afterwards is
    // the sword's 20.
    copy.setGoods(worn);
    EXPECT_EQ(worn.getWearer(), 2);
    EXPECT_EQ(copy.getWearer(), -1);
    EXPECT_EQ(copy.starLevel(), 4);
    EXPECT_EQ(copy.GetGoodsPower(), 20);
    EXPECT_EQ(copy.GetStrengEffect(), worn.GetStrengEffect());
}

TEST_F(HistoryGoodsTest, StrengtheningAddsHalfOfEachPropertyAndKeepsTenIndexes) {
    addProperty(11, 1001, 7);
    addProperty(12, 1003, -9);
    addProperty(13, 1006, 2);
    addProperty(14, 1000, 5);
    HistoryGoods sword(kSword);
    for (int id : {11, 12, 13, 99}) sword.AddStrengEffect(id);
    // Halves are cut to whole numbers and a minus is dropped, so 7 gives 3 and -9 gives 4. The 2
    // of property 1006 counts in full, and id 99, which wasn't set up, adds nothing.
    EXPECT_EQ(sword.getStrAddAbility(), (HistoryGoods::AbilityAmounts{3, 4, 0, 0, 0, 2}));
    sword.UpdateStrengEffect(3, 14);
    for (int i = 0; i < 8; ++i) sword.AddStrengEffect(11);
    EXPECT_EQ(sword.getStrengEffectIndex(), (HistoryGoods::PropertyIndexes{1, 2, 3, 4, 1, 1, 1, 1, 1, 1}));
    // The amounts go on growing when the list of ten is full: property 11 was added nine times, 9
    // * 3 = 27, though it stands in the list seven times.
    EXPECT_EQ(sword.getStrAddAbility()[StrengthAbility::Power], 27);
    EXPECT_EQ(getStrAddHp(sword), 5);
}

TEST_F(HistoryGoodsTest, StarValuesEndAtTheHighestStar) {
    for (int star = 0; star < 3; ++star) {
        StrengthenConsume row;
        row.money = 100 + star;
        row.atkNum = 10 * star;
        row.defNum = 7 * star;
        tables.dic_strengthen_consume.add(row);
    }
    for (int goods : {kSword, kArmour}) {
        tables.dic_item.row(goods)->typeId = 2;
        tables.dic_item.row(goods)->upVal = 3;
    }
    HistoryGoods sword(kSword);
    // -1 asks for the item's present star, which is 0 until GetOrSetQuality makes it 2.
    EXPECT_EQ(sword.getStarAddVal(-1), 0);
    EXPECT_EQ(sword.getStrengNeedMoney(-1), 100);
    sword.GetOrSetQuality(2, false);
    // At star 2 the table brings 10 and upVal 2 * 3 = 6. Armour takes the table's part from
    // defNum, hence 7 + 6.
    EXPECT_EQ(sword.getStarAddVal(-1), 10 + 6);
    EXPECT_EQ(HistoryGoods(kArmour).getStarAddVal(2), 7 + 6);
    // The highest star comes from typeId, here 2. Star 3 lies beyond it, and at star 2 there is no
    // next step to pay for, so both give 0.
    EXPECT_EQ(sword.getStarAddVal(3), 0);
    EXPECT_EQ(sword.getStrengNeedMoney(2), 0);
}

TEST_F(HistoryGoodsTest, ItemsAreHeldInTheBagOnHeroesAsCountsAndAsFragments) {
    for (int i = 0; i < 2; ++i) state.bag.push_back(std::make_shared<HistoryGoods>(kSword));
    comrade.equipSlots[2].setGoods(kRing);
    foe.equipSlots[1].setGoods(kArmour);  // not in the army
    state.consumables[kHerb] = 7;
    // getStoreNum gives 1 for two swords, so it tells whether the goods are held, and it also sees
    // what army heroes wear. getGoodsCount counts the bag and the consumables, so the worn ring
    // gives 0.
    EXPECT_EQ(HistoryGoods(kSword).getStoreNum(), 1);
    EXPECT_EQ(HistoryGoods(kSword).getGoodsCount(), 2);
    EXPECT_EQ(HistoryGoods(kRing).getStoreNum(), 1);
    EXPECT_EQ(HistoryGoods(kRing).getGoodsCount(), 0);
    EXPECT_EQ(HistoryGoods(kArmour).getStoreNum(), 0);
    EXPECT_EQ(HistoryGoods(kHerb).getGoodsCount(), 7);
    EXPECT_EQ(HistoryGoods(999).getStoreNum(), 0);
}

TEST_F(HistoryGoodsTest, TraitsMayReserveAnItemForHeroesAndJobs) {
    GoodsItem& fan = *tables.dic_item.row(kSpiritFan);
    EXPECT_TRUE(HistoryGoods(kSpiritFan).isEquipEnable(foe.actorId));
    fan.seid = {{0, addTrait(733, {1, 9})}};
    EXPECT_TRUE(HistoryGoods(kSpiritFan).isEquipEnable(hero.actorId));
    EXPECT_FALSE(HistoryGoods(kSpiritFan).isEquipEnable(archer.actorId));
    // One fitting trait is enough: the archer fails trait 733 but passes 734 by job, which the
    // trait numbers one higher than kArcher. The foe meets neither.
    fan.seid[1] = addTrait(734, {kArcher + 1});
    EXPECT_TRUE(HistoryGoods(kSpiritFan).isEquipEnable(archer.actorId));
    EXPECT_FALSE(HistoryGoods(kSpiritFan).isEquipEnable(foe.actorId));
}

TEST_F(HistoryGoodsTest, WhatAnItemIsFollowsFromItsCategory) {
    EXPECT_EQ(tables.dic_item.row(kRing)->goodsType, kGoodsAccessory);
    EXPECT_TRUE(HistoryGoods(kRing).isFmEnable());
    EXPECT_TRUE(HistoryGoods(kRobe).isFashion());
    EXPECT_TRUE(tables.dic_item.row(kHerb)->isStackable);
    EXPECT_FALSE(HistoryGoods().isGoods());
    EXPECT_EQ(HistoryGoods(kSword).GetSpecialEffectInfo(), "---");
    EXPECT_EQ(HistoryGoods(kSword).GetGoodsName(3), "swordx3");
}

TEST_F(HistoryGoodsTest, TheAbilityLineNamesTheFirstAbilityAndTheTextTheLast) {
    EXPECT_EQ(HistoryGoods(kSpiritFan).GetGoodsAbilityInfo(), formatText(LL("gongjilis"), "+16"));
    EXPECT_EQ(HistoryGoods(kSpiritFan).getAttributeText(), LL("jingshen"));
    EXPECT_EQ(HistoryGoods(kArmour).GetGoodsAbilityInfo(), formatText(LL("fangyulis"), "+12"));
    EXPECT_EQ(HistoryGoods(kRing).GetGoodsAbilityInfo(), "");
    EXPECT_EQ(HistoryGoods(kHerb).GetGoodsAbilityInfo(), "");
}
