/*
 * Checks which cells a unit reaches with attacks, skills and items, and which units are found in
 * such areas. Cells are offsets from the unit; the hero stands at (2, 5) on a map of 8 by 8. They
 * come from range rows named by the job or by traits, and the first tests compare the cells while
 * the later ones compare the units. Some calls and traits take a row counted from 0, others count
 * from 1 with 0 for no row, so the wrong kind picks a neighbouring row.
 */
#include "support/BattleFixture.h"

namespace {

using Cells = std::set<std::pair<int, int>>;

// The set forgets order and duplicates, so tests that care about either look at the list itself.
Cells setOf(const HistoryActor::Offsets& cells) {
    Cells result;
    for (const DPoint& cell : cells) result.insert({cell.x, cell.y});
    return result;
}

// Keeps the order of the list, so comparisons with Ids also fix the order in which units are
// found.
std::vector<int> idsOf(const HistoryActor::UnitList& units) {
    std::vector<int> ids;
    for (const HistoryActor* unit : units) ids.push_back(unit->actorId);
    return ids;
}

using Ids = std::vector<int>;

}  // namespace

class AreasTest : public BattleFixture {
protected:
    /// Range rows count from 1 in trait parameters.
    enum { kNoRow, kBesideRow, kAroundRow, kTwoAwayRow, kWholeMapRow };

    static Cells rows(std::initializer_list<Range> ranges) {
        Cells cells;
        for (const Range range : ranges)
            for (const auto& [x, y] : qmData->dic_atk_se.row(range)->offsets) cells.insert({x, y});
        return cells;
    }
    // Returns the index of the new row counted from 0. A trait parameter that counts from 1 needs
    // 1 added.
    int addRange(std::vector<RangeRow::Offset> offsets) {
        RangeRow row;
        row.count = static_cast<int>(offsets.size());
        row.offsets = std::move(offsets);
        tables.dic_atk_se.add(row);
        return tables.dic_atk_se.size() - 1;
    }
};

TEST_F(AreasTest, TraitsAddToTheJobsAttackAreaOrReplaceIt) {
    // The third value is a hero id + 1: 2 is the comrade, who is in battle, and 30 is someone who
    // isn't. The fourth is an effect area, also counted from 1, so 3 gives an override of 2.
    const std::vector<int> partnerInBattle{0, 0, 2, 3, kTwoAwayRow},
        partnerElsewhere{0, 0, 30, 3, kTwoAwayRow};
    const struct {
        const char* name;
        std::map<int, std::vector<int>> traits;
        Cells expected;
        int effectArea = 0;
    } cases[] = {
        {"the job's", {}, rows({kBeside})},
        {"25 adds rows", {{25, {kTwoAwayRow, kNoRow}}}, rows({kBeside, kTwoAway})},
        {"824 with its partner", {{824, partnerInBattle}}, rows({kTwoAway}), 2},
        {"824 without", {{824, partnerElsewhere}}, rows({kBeside})},
        {"824 without, and 25", {{824, partnerElsewhere}, {25, {kAroundRow}}}, rows({kAround})},
        {"824 replaces the first row of 25",
         {{824, partnerInBattle}, {25, {kWholeMapRow, kBesideRow}}},
         rows({kBeside, kTwoAway}),
         2},
        {"840 replaces the job's", {{840, {kTwoAwayRow}}}, rows({kTwoAway})},
        {"823 rules out all others",
         {{823, {kTwoAwayRow}}, {824, partnerInBattle}, {25, {kAroundRow}}, {840, {kAroundRow}}},
         rows({kTwoAway})},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(test.name);
        hero.specials.clear();
        // One hero serves all the cases, so an override left by the case before has to go.
        hero.hitAreaOverride = 0;
        for (const auto& [type, params] : test.traits) give(hero, type, params);
        const auto cells = hero.getAttackAreaPoint(0);
        EXPECT_EQ(setOf(cells), test.expected);
        // setOf() hides repeated cells, but the sizes differ if a cell shared by two rows is
        // listed twice.
        EXPECT_EQ(cells.size(), test.expected.size()) << "a cell is listed twice";
        EXPECT_EQ(hero.hitAreaOverride, test.effectArea);
        for (int x = 0; x < 8; ++x)
            for (int y = 0; y < 8; ++y)
                EXPECT_EQ(hero.isAttackArea(x, y, false), test.expected.contains({x - 2, y - 5}));
    }
}

TEST_F(AreasTest, Trait840NeedsAUnitThatHasNotMovedOrBuff518) {
    give(hero, 840, {kTwoAwayRow});
    EXPECT_EQ(setOf(hero.getAttackAreaPoint(3)), rows({kBeside}));
    hero.interceptChecked = true;
    EXPECT_EQ(setOf(hero.getAttackAreaPoint(0)), rows({kBeside}));
    hero.buffFlags.set(518, 1);
    // Buff 518 outweighs both obstacles at once: the distance of 3 and interceptChecked, which is
    // still set.
    EXPECT_EQ(setOf(hero.getAttackAreaPoint(3)), rows({kTwoAway}));
}

TEST_F(AreasTest, AWholeMapRowIsEveryCellButTheUnitsOwn) {
    give(hero, 25, {kWholeMapRow});
    const auto cells = hero.getAttackAreaPoint(0);
    // 8 * 8 cells without the hero's own. The list starts at map cell (0, 0), which is (-2, -5)
    // from the hero.
    EXPECT_EQ(cells.size(), 63u);
    EXPECT_EQ(cells.front(), (DPoint{-2, -5}));
    EXPECT_EQ(cells[1], (DPoint{-2, -4})) << "column by column";
    EXPECT_TRUE(hero.isAttackArea(7, 0, false));
    EXPECT_FALSE(hero.isAttackArea(2, 5, false));
    EXPECT_FALSE(hero.isAttackArea(8, 0, false));
}

TEST_F(AreasTest, TheDuelAreaIsARectangleThatHoldsTheUnit) {
    give(hero, 823, {addRange({{2, 0}}) + 1});
    // The only cell in the row is (4, 5), yet (3, 5) counts too, as the rectangle spans everything
    // from the unit to its area.
    for (int x = 0; x < 8; ++x) EXPECT_EQ(hero.inAttackArea_PK(x, 5), x >= 2 && x <= 4) << x;
    EXPECT_FALSE(hero.inAttackArea_PK(3, 4));
}

TEST_F(AreasTest, OnlyTheSkillsOfTrait736CanBeStruckBack) {
    SeidType type;
    type.seidClass = 900;
    tables.net_seid_add.put(736, type);
    SkillAttr skill;
    skill.type = 901;
    EXPECT_FALSE(hero.isSkillBackEnable(3, 5, &skill));
    // 900 is the class in the row of trait 736, and it lets skill type 901 through. With 902 as
    // the parameter, only that type passes.
    give(hero, 736, {900});
    EXPECT_TRUE(hero.isSkillBackEnable(3, 5, &skill));
    EXPECT_FALSE(hero.isSkillBackEnable(4, 5, &skill));
    EXPECT_FALSE(hero.isSkillBackEnable(3, 5, nullptr));
    // Trait 735 lifts the limit of range, so the cell two columns away is allowed, but the test of
    // the skill type remains.
    give(hero, 735);
    EXPECT_TRUE(hero.isSkillBackEnable(4, 5, &skill));
    give(hero, 736, {902});
    EXPECT_FALSE(hero.isSkillBackEnable(3, 5, &skill));
    skill.type = 902;
    EXPECT_TRUE(hero.isSkillBackEnable(3, 5, &skill));
    skill.object = 1;
    EXPECT_FALSE(hero.isSkillBackEnable(3, 5, &skill));
}

TEST_F(AreasTest, ItemsAreUsedOnTheUnitAndWhereItsTraitsReach) {
    const auto withSelf = [](Cells cells) {
        cells.insert({0, 0});
        return cells;
    };
    EXPECT_EQ(setOf(hero.getGoodsUsedPoint()), withSelf(rows({kAround})));
    // The unit's own cell comes first in the list.
    EXPECT_EQ(hero.getGoodsUsedPoint().front(), DPoint{});
    EXPECT_EQ(setOf(hero.getGoodsEffectPoint()), withSelf({}));
    give(hero, 780, {kTwoAway});  // the row itself
    EXPECT_EQ(setOf(hero.getGoodsUsedPoint()), withSelf(rows({kTwoAway})));
    give(hero, 826, {kWholeMapRow, kAroundRow});
    // The 63 cells of a whole map row and the unit's own. The effect area named by the second
    // parameter doesn't get the own cell added.
    EXPECT_EQ(hero.getGoodsUsedPoint().size(), 64u);
    EXPECT_EQ(setOf(hero.getGoodsEffectPoint()), rows({kAround}));
    // No such rows exist. The use area shrinks to the unit itself and the effect area to nothing,
    // without falling back to trait 780.
    give(hero, 826, {50, 50});
    EXPECT_EQ(setOf(hero.getGoodsUsedPoint()), withSelf({}));
    EXPECT_TRUE(hero.getGoodsEffectPoint().empty());
}

TEST_F(AreasTest, AnAreaLiesAroundTheUnitOrAroundTheOthers) {
    const int right = addRange({{1, 0}});  // comrade is on the hero's right
    EXPECT_EQ(idsOf(hero.getAroundActor(true, right)), Ids{1});
    // Here the row is laid around each other unit, and the hero isn't on the comrade's right. The
    // comrade is on the hero's right, which is why the reverse question finds unit 0.
    EXPECT_EQ(idsOf(hero.getAroundActor2(right, true)), Ids{});
    EXPECT_EQ(idsOf(comrade.getAroundActor(true, right)), Ids{});
    EXPECT_EQ(idsOf(comrade.getAroundActor2(right, true)), Ids{0});
    EXPECT_EQ(idsOf(comrade.getAroundActor(right, true, false)), Ids{0});
    // The type of the first argument picks the overload: with just a row the search is for
    // opponents, with a leading true it is for the unit's own side.
    EXPECT_EQ(idsOf(hero.getAroundActor(right)), Ids{});
    EXPECT_EQ(idsOf(hero.getAroundActor(true, kWholeMap)), (Ids{1, 10}));
    EXPECT_EQ(idsOf(foe.getAroundActor(kWholeMap)), (Ids{0, 1, 10}));
    EXPECT_EQ(idsOf(hero.getAroundActor(true, -1)), Ids{});
    comrade.hidden = 2;
    EXPECT_EQ(idsOf(hero.getAroundActor(true, kWholeMap)), Ids{10});
    // Without arguments the hidden comrade is still found, unlike in the searches by row above.
    EXPECT_EQ(idsOf(hero.getAroundActor()), Ids{1});
}

TEST_F(AreasTest, ARowTakenFromOneUnitStaysForTheNext) {
    give(comrade, 902, {kWholeMapRow});
    // With -1 each unit brings its own row. The ally has none and is tested with the comrade's,
    // which was read just before.
    EXPECT_EQ(idsOf(hero.getAroundActor2(-1, true)), (Ids{1, 10}));
    comrade.specials.clear();
    give(comrade, 605, {0, kWholeMap});  // the row itself
    EXPECT_EQ(idsOf(hero.getAroundActor(-1, true, true)), (Ids{1, 10}));
    EXPECT_EQ(idsOf(hero.getAroundActor(-1, true, false)), Ids{});
    comrade.specials.clear();
    give(ally, 902, {kWholeMapRow});
    // The order matters: the comrade is looked at before the ally's row has been read, so it isn't
    // found.
    EXPECT_EQ(idsOf(hero.getAroundActor2(-1, true)), Ids{10});
}

TEST_F(AreasTest, AUnitStandsApartWithoutComradesAroundIt) {
    EXPECT_FALSE(hero.SeparateState(-1));
    EXPECT_FALSE(hero.SeparateState(kBesideRow));
    EXPECT_TRUE(hero.SeparateState(kTwoAwayRow));
    EXPECT_FALSE(hero.SeparateState(kWholeMapRow));
    // 0 names no row, so nobody can be near.
    EXPECT_TRUE(hero.SeparateState(0));
    enlist(22, 2, 1, 4);
    comrade.hidden = 1;
    EXPECT_TRUE(hero.SeparateState(-1)) << "an enemy is no company";
    // Unit 22 at (1, 4) is diagonal to the hero and is counted here.
    EXPECT_EQ(hero.RangeOfNumbers(), 1);
}

TEST_F(AreasTest, TheWeakestIsTheFirstOfTheLowestHp) {
    enlist(2, 0, 1, 5);
    foe.cell_x = 2, foe.cell_y = 4;
    archer.cell_x = 2, archer.cell_y = 6;
    EXPECT_EQ(hero.getActorByType(721), &unit(2));
    EXPECT_EQ(hero.RangeOfHPMinEnemy(-1), &foe);
    comrade.setActorIdAttribute("CUR_HP", 1);
    archer.setActorIdAttribute("CUR_HP", 1);
    EXPECT_EQ(hero.getActorByType(721), &comrade);
    EXPECT_EQ(hero.getActorByType(720), nullptr);
    comrade.setActorIdAttribute("CUR_HP", 0);
    // A unit with 0 HP is passed over rather than taken as the weakest.
    EXPECT_EQ(hero.getActorByType(721), &unit(2));
    EXPECT_EQ(hero.RangeOfHPMinEnemy(-1), &archer);
    // The argument is the id of an enemy to leave out, and -1 leaves out nobody.
    EXPECT_EQ(hero.RangeOfHPMinEnemy(archer.actorId), &foe);
    foe.setActorIdAttribute("CUR_HP", 0);
    EXPECT_EQ(hero.RangeOfHPMinEnemy(archer.actorId), nullptr);
}

TEST_F(AreasTest, AnEnemyThatCannotStrikeIsPassedOver) {
    give(foe, 25, {kTwoAwayRow});
    foe.cell_x = 2, foe.cell_y = 3;
    // Has to hold first, since otherwise the null results below would prove nothing. Trait 25 lets
    // the foe reach the hero from two cells away.
    ASSERT_EQ(hero.RangeOfEnemy(-1), &foe);
    EXPECT_EQ(hero.RangeOfEnemy(foe.actorId), nullptr);
    for (const AttributeKey key : {AttributeKey("ACTION_FINISHED"), AttributeKey("ACTOR_ONLY_MOVE")}) {
        foe.setActorIdAttribute(key, 1);
        EXPECT_EQ(hero.RangeOfEnemy(-1), nullptr) << key.name();
        // Cleared again so that the next attribute is tested alone.
        foe.setActorIdAttribute(key, 0);
    }
    foe.setActorIdAttribute("ACTOR_JOBID", kArcher);
    EXPECT_EQ(hero.RangeOfEnemy(-1), nullptr);
    foe.setActorIdAttribute("ACTOR_JOBID", kRider);
    EXPECT_EQ(hero.RangeOfEnemy(-1), &foe);
    foe.buffFlags.set(1, 1);
    EXPECT_EQ(hero.RangeOfEnemy(-1), nullptr);
}
