/*
 * Checks what UpdataGoodEffect derives from equipment, strengthening, armies, growth and traits,
 * and how setTYPE850 shares one ability with another. Tests change table rows or a unit, rebuild
 * it and read attributes through value. Several rebuild twice, because a rebuild must start from
 * the unit's own values and not pile bonuses onto its previous result.
 */
#include "model/unit/BuildSteps.h"
#include "support/BattleFixture.h"

class BonusesTest : public BattleFixture {
protected:
    static int value(const HistoryActor& unit, AttributeKey key) {
        return unit.getActorIdAttributeValue(key);
    }
};

TEST_F(BonusesTest, WornFashionsCoverTheHerosOwn) {
    constexpr int kSkin = 7, kFullFashion = 8;
    for (int id : {kSkin, kFullFashion}) tables.dic_item.put(id, *tables.dic_item.row(kRobe)).goodId = id;
    tables.dic_hero.row(0)->gender = 2;
    hero.equipSlots[3].setGoods(kRobe);
    hero.UpdataGoodEffect();
    EXPECT_EQ(hero.fashionSlots, FashionSlots{}) << "this hero has no figure for fashions";
    // Once the hero has fashions of its own, worn items replace single entries and the others show
    // through.
    hero.ownFashionSlots = {1, 0, 50, 100, 60};
    hero.UpdataGoodEffect();
    EXPECT_EQ(hero.fashionSlots, (FashionSlots{1, 2, kRobe, 100, 60}));
    hero.equipSlots[5].setGoods(kFullFashion);
    hero.equipSlots[4].setGoods(kSkin);
    hero.UpdataGoodEffect();
    // The item in slot 5 wins over the robe still worn in slot 3, while slot 4 fills the last
    // entry.
    EXPECT_EQ(hero.fashionSlots, (FashionSlots{1, 2, kFullFashion, 100, kSkin}));
    hero.equipSlots[5].setNull();
    hero.equipSlots[3].setNull();
    hero.UpdataGoodEffect();
    // With slots 3 and 5 empty the own values 0 and 50 return, so the rebuild must not have
    // overwritten ownFashionSlots.
    EXPECT_EQ(hero.fashionSlots, (FashionSlots{1, 0, 50, 100, kSkin}));
}

TEST_F(BonusesTest, StrengtheningRaisesTheBaseOnce) {
    addProperty(10, 1000, 30);
    addProperty(11, 1001, 10);
    addProperty(12, 1006, 2);
    tables.dic_item.row(kSword)->typeId = 3;
    tables.dic_item.row(kSword)->upVal = 4;
    HistoryGoods& sword = hero.equipSlots[0];
    sword.setGoods(kSword);
    // The effects are stored on the sword at once but stay without force until it has a star.
    for (const int property : {10, 11, 12}) sword.AddStrengEffect(property);
    const auto rebuilt = [this] {
        hero.UpdataGoodEffect();
        return std::array{value(hero, "BASE_POWER"), value(hero, "CUR_POWER"), value(hero, "GOODS_ADD_POWER"),
                          value(hero, "GOODS_ADD_SPEED"), value(hero, "CUR_HP")};
    };
    EXPECT_EQ(rebuilt(), (std::array{50, 75, 20, 0, 200})) << "no star yet";
    sword.GetOrSetQuality(1, false);
    // One star brings 5 base power, which CUR_POWER follows, 4 more from upVal, 2 speed and 30 HP.
    EXPECT_EQ(rebuilt(), (std::array{55, 80, 24, 2, 230}));
    // A second rebuild without any change must give the same numbers.
    EXPECT_EQ(rebuilt(), (std::array{55, 80, 24, 2, 230}));
    sword.setNull();
    EXPECT_EQ(rebuilt(), (std::array{50, 75, 0, 0, 200}));
}

TEST_F(BonusesTest, StrengtheningKeepsTheExtraGrowth) {
    addProperty(10, 1000, 0);
    addProperty(11, 1001, 10);
    tables.dic_item.row(kSword)->typeId = 3;
    // This growth is given back late in the rebuild, after the strengthening.
    hero.quality = 2;
    hero.towerHeroId = 1;
    tables.net_hero_grown.require(1).put(2, {.atk = 1.5f});
    HistoryGoods& sword = hero.equipSlots[0];
    sword.setGoods(kSword);
    sword.AddStrengEffect(11);
    hero.UpdataGoodEffect();
    const int grown = value(hero, "CUR_POWER");
    // Guards the test itself: 75 is the power without extra growth, so a growth that had no effect
    // would make the last check meaningless.
    ASSERT_GT(grown, 75);

    sword.GetOrSetQuality(1, false);
    hero.UpdataGoodEffect();
    EXPECT_EQ(value(hero, "CUR_POWER"), grown + 5);
}

TEST_F(BonusesTest, AnArmyRaisesACopyOfItsTrait) {
    addMergeRule(7, 1);
    NetArmyList army;
    army.seid = addTrait(7, {5, 6});
    army.effeUp = {1, 10};
    tables.net_army_list.put(3, army);
    // Position 9 lies beyond the trait's two values, so this army's trait stays unraised.
    army.effeUp = {9, 10};
    tables.net_army_list.put(4, army);
    // Army 5 has no row and must add nothing.
    foe.cityWarArmyLevels = {{3, 2}, {4, 2}, {5, 2}};
    for (int rebuild = 0; rebuild < 2; ++rebuild) {
        foe.UpdataGoodEffect();
        // Army 3 at level 2 raises the first value to 5 + 2 * 10 = 25, army 4 leaves it at 5, and
        // the merge rule sums them.
        EXPECT_EQ(foe.getSpecialInt(7), 25 + 5);
    }
    // The raise must go into a copy, since the row is shared and would otherwise grow with each
    // rebuild.
    EXPECT_EQ(tables.dic_seid.row(army.seid)->params, (std::vector<int16_t>{5, 6}));
}

TEST_F(BonusesTest, ATowerUnitGrowsLikeItsHero) {
    Seid growth;
    growth.id = growth.type = 800;
    growth.params = {GrowthKind::Power, 10};
    tables.dic_seid.put(800, growth);
    tables.dic_item.row(kRobe)->seid = {{0, 800}, {1, 3}};
    hero.equipSlots[3].setGoods(kRobe);
    // The same robe in two slots counts twice, hence 2 * 10 in the power growth.
    hero.equipSlots[5].setGoods(kRobe);
    hero.quality = 2;
    tables.net_hero_grown.require(1).put(2, {.atk = 1.5f, .def = 1, .ints = 1, .burst = 0.29f, .fortune = 1});
    // The number is one above the hero's actor id, which is 0, so that 0 can mean no hero.
    foe.towerHeroId = 1;
    foe.UpdataGoodEffect();
    // Growth is kept in tenths and cut to whole numbers: 1.5 becomes 15 and 0.29 becomes 2.
    EXPECT_EQ(foe.extraGrowth, (IntMap{{Ability::Power, 15 + 20},
                                       {Ability::Intelligence, 10},
                                       {Ability::Defence, 10},
                                       {Ability::Explosion, 2},
                                       {Ability::Fortune, 10}}));
    // Power grows by 2.5 + 3.5 = 6 a level over nine levels, 54; without the tower hero it is
    // 22.5, cut to 22.
    EXPECT_EQ(value(foe, "CUR_POWER"), 50 + 54) << "its abilities follow";
    foe.towerHeroId = 0;
    foe.UpdataGoodEffect();
    EXPECT_EQ(value(foe, "CUR_POWER"), 50 + 22);
}

TEST_F(BonusesTest, Trait850MovesAShareOfOneAbilityToAnother) {
    hero.setActorIdAttribute("CUR_POWER", 200);
    hero.setActorIdAttribute("GOODS_ADD_POWER", 100);
    give(hero, 850, {951, 953, 10});
    setTYPE850(hero);
    // The share is taken from current and goods power together: 10 percent of 200 + 100.
    EXPECT_EQ(value(hero, "GOODS_ADD_DEFENCE"), 30);
    // None of these pairs may move anything: 956 is refused as source and as target, and 959 as
    // target.
    for (const auto& [source, target] : {std::pair(956, 953), std::pair(951, 956), std::pair(951, 959)}) {
        give(hero, 850, {source, target, 10});
        setTYPE850(hero);
    }
    EXPECT_EQ(value(hero, "GOODS_ADD_DEFENCE"), 30);
    EXPECT_EQ(value(hero, "GOODS_ADD_SPEED"), 0);
}

TEST_F(BonusesTest, Trait850TakesItsShareOfWholeHpAndMp) {
    addMergeRule(850, 3);
    for (const auto& [source, left, share] :
         {std::tuple(957, AttributeKey("CUR_HP"), 20), std::tuple(958, AttributeKey("CUR_MP"), 3)}) {
        // Placed in battleSeids, the trait is picked up by the rebuild itself, so setTYPE850 needs
        // no direct call here.
        hero.battleSeids = {{0, addTrait(850, {static_cast<int16_t>(source), 951, 10})}};
        // The share must not depend on the amount left: with 1 or 15 HP it is still 10 percent of
        // the full 200.
        for (const int amount : {1, 15}) {
            hero.setActorIdAttribute(left, amount);
            hero.UpdataGoodEffect();
            EXPECT_EQ(value(hero, "GOODS_ADD_POWER"), share) << source;
        }
    }
}
