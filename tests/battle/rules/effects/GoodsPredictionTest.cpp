/*
 * Checks what an item that the hero uses on the comrade is predicted to do to HP, MP and states.
 * The kind of item selects the effect, and traits of both units scale the amount.
 */
#include "EffectsFixture.h"

class GoodsPredictionTest : public EffectsFixture {
protected:
    ActionSingleGain use(int kind, int power = 40) {
        GoodsItem item;
        item.ueid = kind;
        item.power = power;
        return CalcGoodSingleGain(&hero, &comrade, &item);
    }
};

TEST_F(GoodsPredictionTest, PotionsGrowWithTraitsAndFillAtMostWhatIsMissing) {
    setHp(comrade, 10, 200);
    set(comrade, "CUR_MP", 0);
    give(comrade, Traits::Receptive, {50});
    give(comrade, Traits::ItemAffinity, {10, 50});
    give(hero, Traits::ItemMastery, {50, 0});
    // The traits multiply one after another: 40 becomes 60, then 66, then 99.
    EXPECT_EQ(use(1).hpChange, 99);
    EXPECT_EQ(use(1).preview.hp, 99);
    // The comrade lacks 200 - 10 = 190 HP, which caps the larger potion.
    EXPECT_EQ(use(1, 100).hpChange, 190);
    EXPECT_EQ(use(2, 10).mpChange, 15);
    EXPECT_EQ(use(2).mpChange, 20);
    // The missing 190 raised by half gives 285.
    EXPECT_EQ(use(25).hpChange, 285) << "a full restore isn't capped here";
}

TEST_F(GoodsPredictionTest, CuresAndScrollsAlwaysLand) {
    EXPECT_EQ(marksOf(use(4)), (Marks{{States::Poisoned, 1}}));
    EXPECT_EQ(marksOf(use(46)), (Marks{{States::Defence, 1}}));
    EXPECT_EQ(marksOf(use(7)).size(), 10u);
    // An unknown kind yields an empty entry that still hits.
    const ActionSingleGain unknown = use(13);
    EXPECT_TRUE(marksOf(unknown).empty() && unknown.hpChange == 0 && unknown.sureHit &&
                unknown.hitRate == 100);
}
