/*
 * Checks what happens when a unit gains a trait: it may be merged with others of its type, written
 * straight to a field or attribute, turned into an aura, or refused. Most tests create trait rows
 * and pass them to AddSpecialEffect through gain, so the order of the calls is the order of
 * merging. Others fill the unit's trait lists and read what getDicHeroSeid or a rebuild with
 * UpdataGoodEffect makes of them. Bans and quality conditions are tested on the same paths.
 */
#include "model/unit/BuildSteps.h"
#include "model/wars/StandDetailsTool.h"
#include "support/BattleFixture.h"

class TraitsTest : public BattleFixture {
protected:
    // Each call makes a new trait row, so two gains of one type meet as separate traits and go
    // through the merge rule.
    void gain(HistoryActor& unit, int type, std::vector<int16_t> params, int level = 1) {
        unit.AddSpecialEffect(addTrait(type, std::move(params)), level, false);
    }
    static std::vector<int> params(const HistoryActor& unit, int type) {
        const TraitParams& values = unit.getSpecialMap(type);
        return {values.begin(), values.end()};
    }
    static int value(const HistoryActor& unit, AttributeKey key) {
        return unit.getActorIdAttributeValue(key);
    }
};

TEST_F(TraitsTest, TraitsOfOneTypeAreMergedByItsRule) {
    using Params = std::vector<int16_t>;
    // The position is one-based and the length splits a trait's values into groups. Rule 1 adds at
    // the position, 10 + 15 = 25, and keeps the first trait's other values. Rule 3 takes the last
    // trait whole. Rule 4 adds up groups with the same key, 10 + 2 = 12 for key 5, while rule 5
    // keeps the larger value. Rule 8 takes the larger second value and adds the third: 12 and 2 +
    // 3 = 5.
    const struct {
        int addType, addPos, groupLength;
        std::vector<Params> traits;
        std::vector<int> merged;
    } cases[] = {
        {1, 2, 2, {{3, 10}, {9, 15}}, {3, 25}},
        {2, 1, 2, {{3, 10}, {9, 15}, {4, 99}}, {9, 10}},
        {3, 1, 2, {{3, 10, 4}, {9}}, {9}},
        {4, 1, 2, {{5, 10}, {6, 1}, {6, 7}, {5, 2}}, {5, 12, 6, 8}},
        {5, 1, 2, {{5, 10}, {6, 1}, {5, 7}, {6, 3}}, {5, 10, 6, 3}},
        {6, 1, 2, {{5, 10}, {6, 7}}, {11, 10}},
        {7, 1, 2, {{5, 10}, {5, 11}, {5, 10}}, {5, 10, 5, 11}},
        {8, 1, 3, {{5, 10, 2}, {5, 12, 3}, {6, 1, 1}}, {5, 12, 5, 6, 1, 1}},
        {9, 1, 3, {{1, 2, 3}, {10, 20}}, {11, 22, 3}},
        {10, 1, 4, {{5, 10, 2, 7}, {6, 3, 3, 9}, {4}}, {4, 3, 5, 7}},
        {11, 1, 3, {{1, 9, 3}, {4, 2, 3}}, {4, 9, 3}},
        {12, 1, 2, {{1, 2}, {3, 4}}, {1, 2}},
        {1, 0, 2, {{1, 2}, {3, 4}}, {1, 2}},
        {4, 1, 0, {{1, 2}, {2, 4}}, {1, 2, 4}},  // a group is at least one value long
    };
    int type = 20000;
    for (const auto& [addType, addPos, groupLength, traits, merged] : cases) {
        // A new type for each case keeps the merged values of earlier cases out.
        addMergeRule(++type, addType, addPos, groupLength);
        for (const Params& trait : traits) gain(hero, type, trait);
        EXPECT_EQ(params(hero, type), merged) << "rule " << addType;
    }
    gain(hero, 19999, {1});
    EXPECT_FALSE(hero.isHadSpecial(19999)) << "a type without a rule";
}

TEST_F(TraitsTest, SomeTypesWriteTheirFieldAtOnce) {
    // The value is not always used as given: type 43 sets 1 whatever it carries, type 180 falls
    // back to 100 without a value, and type 45 stores 300 - 256 = 44. Type 134 adds up, 20 - 5 =
    // 15. None of them may reach the merged store, which is why specials must be empty.
    gain(hero, 43, {7});
    gain(hero, 180, {});
    gain(hero, 45, {300});
    gain(hero, 134, {20});
    gain(hero, 134, {-5});
    gain(hero, 113, {40});
    EXPECT_EQ(hero.mpTakesDamage, 1);
    EXPECT_EQ(hero.classHitGuard, 100);
    EXPECT_EQ(hero.autoItem, 300 - 256);
    EXPECT_EQ(hero.skillDamagePercent, 15);
    EXPECT_EQ(hero.fixedAttackDamage, 40);
    EXPECT_EQ(hero.fixedAttackBonus, 0);
    EXPECT_TRUE(hero.specials.empty());

    // This type records the id of the trait itself, not one of its values.
    const int jobBonus = addTrait(367, {});
    hero.AddSpecialEffect(jobBonus, 1, false);
    EXPECT_EQ(hero.jobBonusSeid, jobBonus);

    gain(hero, 423, {-10});
    gain(hero, 423, {30});
    EXPECT_EQ(hero.damagePercent, -10) << "a weakness stays";
}

TEST_F(TraitsTest, AnAssaultRulesOutDoubleBlows) {
    // The order matters: type 116 comes after two traits that it must cancel, and type 105 comes
    // later to show that the ban lasts.
    gain(hero, 47, {});
    gain(hero, 425, {30});
    gain(hero, 116, {});
    EXPECT_EQ(hero.twiceAttackSure, 0);
    EXPECT_EQ(hero.counterTwiceChance, 0);
    gain(hero, 105, {});
    EXPECT_EQ(hero.twiceAttackSure, 0);
}

TEST_F(TraitsTest, AttributesGrowByAmountsLevelsAndShares) {
    hero.setActorIdAttribute("CUR_POWER", 200);
    hero.setActorIdAttribute("CUR_INTELLEGENCE", 300);
    gain(hero, 1008, {7});
    EXPECT_EQ(value(hero, "GOODS_ADD_INTELLEGENCE"), 7);
    // The level picks one of the three values and is held within them: 0 reads the first and 5 the
    // last.
    for (const auto& [level, added] : {std::pair(0, 10), std::pair(2, 20), std::pair(5, 30)}) {
        hero.clearGoodEffect();
        gain(hero, 365, {10, 20, 30}, level);
        EXPECT_EQ(value(hero, "GOODS_ADD_INTELLEGENCE"), added) << "level " << level;
    }
    // The trait goes into a list of the unit because UpdataGoodEffect builds the bonuses anew from
    // such lists. Its 10 percent is taken from power, 20 of 200, or for a strategist from
    // intelligence, 30 of 300.
    hero.scriptSeids = {{0, addTrait(770, {10})}};
    hero.UpdataGoodEffect();
    EXPECT_EQ(value(hero, "GOODS_ADD_POWER"), 20);
    hero.setActorIdAttribute("ACTOR_JOBID", kStrategist);
    hero.UpdataGoodEffect();
    EXPECT_EQ(value(hero, "GOODS_ADD_INTELLEGENCE"), 30);
}

TEST_F(TraitsTest, AurasReachTheSideThatTheyAreFor) {
    const auto sizes = [this](std::initializer_list<int> types, bool allies) {
        std::vector<size_t> counts;
        for (int type : types) counts.push_back(hero.getRangeEffectListByType(type, allies)->size());
        return counts;
    };
    gain(hero, 352, {953, 12, 4});
    gain(hero, 352, {959, 5, 4});
    gain(hero, 352, {957, 5, 4});
    EXPECT_EQ(sizes({0, 1, 2, 3, 4, 5}, false), (std::vector<size_t>{1, 1, 2, 1, 1, 1}));
    EXPECT_EQ(sizes({0, 1, 2, 3, 4, 5}, true), std::vector<size_t>(6, 0));
    // The first gain of {953, 12, 4} lies at the front: the amount is stored negated, 4 is the
    // range, and a chance of 100 is filled in because the trait gives none.
    const RangeEffect& weakening = hero.getRangeEffectListByType(2, false)->front();
    EXPECT_EQ(weakening.rangeId, 4);
    EXPECT_EQ(weakening.value, -12);
    EXPECT_EQ(weakening.chance, 100);

    gain(hero, 353, {932, 40, 3});
    gain(hero, 353, {939, 40, 3});
    // The counts fit 932 entering its own list and 939 entering each of the six, so 932 holds two.
    EXPECT_EQ(sizes({931, 932, 933, 934, 935, 936}, true), (std::vector<size_t>{1, 2, 1, 1, 1, 1}));
    EXPECT_EQ(hero.getRangeEffectListByType(932, true)->front().chance, 40);

    // With a single value the range falls back to 2; with two values the first one is the range.
    gain(hero, 402, {25});
    gain(hero, 402, {5, 25});
    EXPECT_EQ(hero.getRangeEffectListByType(959, true)->front().rangeId, 2);
    EXPECT_EQ(hero.getRangeEffectListByType(959, true)->back().rangeId, 5);
}

TEST_F(TraitsTest, ATraitWithAConditionNeedsTheUnitsQuality) {
    addMergeRule(7, 1);
    const int id = addTrait(7, {5});
    // Entry 0 is the kind of condition and entry 1 the quality it asks for. Kind 2 is unknown, so
    // the last gain is refused and the value stays 5 instead of growing to 10.
    tables.dic_seid.row(id)->quality = {{0, 1}, {1, 4}};
    hero.quality = 3;
    hero.AddSpecialEffect(id, 1, false);
    EXPECT_FALSE(hero.isHadSpecial(7));
    hero.quality = 4;
    hero.AddSpecialEffect(id, 1, false);
    EXPECT_TRUE(hero.isHadSpecial(7));
    tables.dic_seid.row(id)->quality[0] = 2;
    hero.AddSpecialEffect(id, 1, false);
    EXPECT_EQ(hero.getSpecialInt(7), 5) << "an unknown condition never holds";
}

TEST_F(TraitsTest, StrengtheningActsThroughTheTraitOfItsProperty) {
    addProperty(4, 1007, 4);
    addProperty(9, 1007, 9);
    // With true as the last argument the number is a row of the property table, not a trait id. If
    // row 0 acted too, the power would be 4 + 9 = 13.
    for (int row : {0, 1, 2}) hero.AddSpecialEffect(row, 1, true);
    EXPECT_EQ(value(hero, "GOODS_ADD_POWER"), 9) << "the first row never acts";
}

TEST_F(TraitsTest, ALuckyCasterIsAlsoRecorded) {
    addMergeRule(858, 3);
    gain(hero, 858, {100, 30});
    gain(hero, 858, {0, 30});
    EXPECT_EQ(hero.castPercent, 30);
    EXPECT_EQ(params(hero, 858), (std::vector<int>{0, 30}));
}

TEST_F(TraitsTest, SpeedIsSetAndNotAdded) {
    // The two type 15 traits merge to 2 + 1 = 3, and this total overwrites the 4 from type 216.
    addMergeRule(15, 1);
    gain(hero, 216, {4});
    gain(hero, 15, {2});
    gain(hero, 15, {1});
    EXPECT_EQ(value(hero, "GOODS_ADD_SPEED"), 3);
}

TEST_F(TraitsTest, ASeasonBansTraitsOfOwnUnits) {
    give(hero, 7, {5});
    give(foe, 7, {5});
    // The ban list alone changes nothing; the trait disappears from reads once the season battle
    // and its mode are both set, and then for the own side but not for the foe.
    StandDetailsTool::getInstance()->bannedSeids = {7};
    EXPECT_TRUE(hero.isHadSpecial(7));
    state.seasonBattle = true;
    state.BattleMode = BattleModes::Season;
    EXPECT_EQ(hero.getSpecialInt(7), 0);
    EXPECT_EQ(params(hero, 7), std::vector<int>());
    EXPECT_EQ(foe.getSpecialInt(7), 5);
}

TEST_F(TraitsTest, GemsReplaceAndAddHeroTraits) {
    foe.heroSeids = {{0, 100}, {1, 200}, {2, 300}};
    // A replaced trait points to the key of its replacement: 200 finds 250 under key 0, while 300
    // asks for key 5, which does not exist, and is dropped. Passing true leaves out the exclusive
    // 400. The external and script traits of this foe join in season mode, without the id 0.
    foe.exclusiveGemEffects = {{GemEffect::Replaced, {{200, 0}, {300, 5}}},
                               {GemEffect::Replacements, {{0, 250}}},
                               {GemEffect::Exclusive, {{0, 400}}}};
    foe.externalSeids = {{0, 0}, {1, 500}};
    foe.scriptSeids = {{0, 600}};
    EXPECT_EQ(foe.getDicHeroSeid(true), (IntMap{{0, 100}, {1, 250}}));
    EXPECT_EQ(foe.getDicHeroSeid(false), (IntMap{{0, 100}, {1, 250}, {2, 400}}));
    state.BattleMode = BattleModes::Season;
    EXPECT_EQ(foe.getDicHeroSeid(false), (IntMap{{0, 100}, {1, 250}, {2, 400}, {3, 500}, {4, 600}}));
}

TEST_F(TraitsTest, ExtraGrowthGoesToTheBestOrWorstAbilities) {
    *tables.net_hero_grown.row(1)->row(1) = {.atk = 1, .def = 3, .ints = 2, .burst = 3, .fortune = 1};
    const auto raised = [this](int mode) {
        hero.extraGrowth.clear();
        // The values are how many abilities to raise, by how much, and how to choose them. Mode 2
        // takes the highest growth, defence and burst with 3 each, and mode 1 the lowest, attack
        // and fortune with 1. Mode 0 does not go by rank, as it takes intelligence with its middle
        // value of 2.
        give(hero, 739, {2, 15, mode});
        setSpecialAddAbility(hero);
        return hero.extraGrowth;
    };
    EXPECT_EQ(raised(2), (IntMap{{Ability::Defence, 15}, {Ability::Explosion, 15}}));
    EXPECT_EQ(raised(1), (IntMap{{Ability::Power, 15}, {Ability::Fortune, 15}}));
    EXPECT_EQ(raised(0), (IntMap{{Ability::Power, 15}, {Ability::Intelligence, 15}}));
}

TEST_F(TraitsTest, GrantedSkillsLeaveKnownOnesAlone) {
    addMergeRule(754, 7, 1, 2);
    hero.curSkillLevels[11] = 4;
    // The values are pairs that start with a skill id. Skill 11 is already known at level 4 and
    // must not become a trait skill.
    give(hero, 754, {11, 0, 12, 0});
    GetSeidAddSkill(hero);
    EXPECT_EQ(hero.traitSkills, std::set{12});
    EXPECT_EQ(hero.GetCurSkillLevel(12), 10) << "the hero's level";
}
