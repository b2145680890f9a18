/*
 * Checks the state a HistoryActor carries by itself: its attribute table, the HP formula, a fresh
 * start through init, copying, summon links, and the flag and aura containers beneath it. The
 * attribute reader does more than look up a number, since it works flags, traits and a partner's
 * HP into BASE_HP. The last two tests need no battle and run on bare containers.
 */
#include "support/BattleFixture.h"

using HistoryActorTest = BattleFixture;

TEST_F(HistoryActorTest, OnlyAddingCreatesAnUnknownAttribute) {
    const AttributeKey key(std::string_view("SCRIPT_VALUE"));
    hero.setActorIdAttribute(key, 5);
    EXPECT_EQ(hero.getActorIdAttributeValue(key), 0);
    // Only the adding form creates the entry. A plain set changes nothing here, neither before the
    // entry exists nor afterwards.
    hero.setActorIdAttribute(key, 5, true);
    hero.setActorIdAttribute(key, 9);
    EXPECT_EQ(hero.getActorIdAttributeValue(key), 5);
}

TEST_F(HistoryActorTest, BaseHpCarriesShareThenAddedThenTraitBonus) {
    hero.setActorIdAttribute("BASE_HP", 1000);
    hero.hpPercent = 150;
    hero.hpAdded = 200;
    hero.bonusHp902 = 30;
    // The three fields do nothing until their flag or trait is there. Then they apply in order:
    // 1000 * 150 percent = 1500, + 200 = 1700, + 30 = 1730. Adding before taking the share would
    // give 1800.
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_HP"), 1000);
    hero.buffFlags.set(509, 1);
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_HP"), 1500);
    hero.buffFlags.set(514, 1);
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_HP"), 1700);
    give(hero, 902);
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_HP"), 1730);
    // A negative bonus is ignored, not subtracted.
    hero.bonusHp902 = -30;
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_HP"), 1700);
}

TEST_F(HistoryActorTest, AMirrorUnitKeepsTheHpThatItsPartnerBrought) {
    HistoryActor &main = unit(26), &mirror = unit(27);
    const int base = mirror.getActorIdAttributeValue("BASE_HP");
    mirror.buffFlags.set(514, 1);
    main.hpAdded = 70;
    // This read also stores the 70 in the mirror unit, so it has to come before the main unit's
    // value is reset.
    EXPECT_EQ(mirror.getActorIdAttributeValue("BASE_HP"), base + 70);
    main.hpAdded = 0;
    EXPECT_EQ(mirror.getActorIdAttributeValue("BASE_HP"), base + 70);
}

TEST_F(HistoryActorTest, InitMakesAHeroFreshButKeepsItsPlace) {
    hero.specials[7] = {};
    hero.buffs[100] = {.buffId = 100, .roundsLeft = 3};
    hero.buffFlags.set(100, 1);
    hero.equipSlots[0].setGoods(kSword);
    hero.addAbilityGoods = {{kHerb, 50}};
    hero.rangeEffects.add(961, true, {1, 5, 100});
    hero.rangeEffects.add(963, true, {1, 5, 100});
    tables.dic_hero.row(0)->power = 155;
    tables.dic_hero.row(0)->hp = 155;
    hero.init(0);
    // Abilities start at half the table value, rounded down from 77.5, while HP is taken whole.
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_POWER"), 77);
    EXPECT_EQ(hero.getActorIdAttributeValue("BASE_HP"), 155);
    EXPECT_EQ(hero.getActorIdAttributeValue("CUR_HP"), 155);
    EXPECT_TRUE(hero.specials.empty() && hero.buffs.empty());
    EXPECT_EQ(hero.buffFlags[100], 0);
    EXPECT_FALSE(hero.equipSlots[0].isGoods());
    EXPECT_TRUE(hero.addAbilityGoods.empty());
    // The aura of type 961 outlives init, the one of type 963 does not.
    EXPECT_EQ(hero.getRangeEffectListByType(961, true)->size(), 1u);
    EXPECT_TRUE(hero.getRangeEffectListByType(963, true)->empty());
    EXPECT_EQ(hero.cell_x, 2);
    // An unknown number must leave the unit as it was.
    hero.init(4000);  // no such row
    EXPECT_EQ(hero.actorId, 0);
}

TEST_F(HistoryActorTest, ACopySharesNothing) {
    hero.buffs[5] = {.buffId = 5, .roundsLeft = 2};
    hero.copiedSkills[3] = {3, 4};
    hero.equipSlots[0].setGoods(kSword);
    hero.equipSlots[0].setWearer(0);
    hero.rangeEffects.add(0, true, {1, 10, 100});
    auto copy = std::make_unique<HistoryActor>(hero);
    EXPECT_EQ(copy->equipSlots[0].getWearer(), 0);
    EXPECT_EQ(copy->getActorIdAttributeValue("BASE_POWER"), 50);
    // The originals are emptied after the copy was made, so any container shared by the two would
    // show up as empty in the copy.
    hero.buffs.clear();
    hero.copiedSkills.clear();
    hero.getRangeEffectListByType(0, true)->clear();
    EXPECT_EQ(copy->buffs[5].roundsLeft, 2);
    EXPECT_EQ(copy->copiedSkills[3].level, 4);
    EXPECT_EQ(copy->getRangeEffectListByType(0, true)->size(), 1u);
    // Destroying the copy must not take the original's equipment along.
    copy.reset();
    EXPECT_TRUE(hero.equipSlots[0].isGoods());
}

TEST_F(HistoryActorTest, OnlyTheSummonerHasSummonedHeroes) {
    const auto summonSkill = [](int heroId) {
        SkillAttr skill;
        skill.seid = 126;
        skill.power = heroId;
        return skill;
    };
    // The power of a summoning skill is the hero's number plus one: 16 means hero 15, and 15 means
    // hero 14. Neither 0 nor 5000 names a hero, and such skills take up no slot, so the slots stay
    // numbered 0 and 1.
    for (int heroId : {16, 0, 15, 5000}) tables.dic_skill.add(summonSkill(heroId));
    NetHeroSkill skills;
    skills.unlockLevels = {{1, 1}, {2, 1}, {3, 1}, {4, 1}, {99, 1}};
    tables.net_hero_skill.put(7, skills);
    // Both heroes get the same skills, so the empty slots of hero 0 are due to the hero and not to
    // the skills.
    for (int index : {0, 14}) tables.dic_hero.row(index)->skill = 7;
    hero.init(0);
    unit(14).init(14);
    EXPECT_TRUE(hero.summonSlots.empty());
    EXPECT_EQ(unit(14).summonSlots, (IntMap{{0, 15}, {1, 14}}));
    EXPECT_EQ(unit(15).summonerId, 14);
    EXPECT_EQ(unit(14).summonerId, -1) << "its growth would come from itself for ever";
}

TEST(BuffFlagsTest, EveryBuffHasAFlagOfItsOwnButPairsShareOne) {
    BuffFlags flags;
    for (int id = -1; id < 2000; ++id) {
        // Even numbers from 100 to 110 share a flag with the odd number that follows. When 101 is
        // reached its flag already reads 1 from 100. Any other number must still read 0, or it
        // would share a flag with an earlier one.
        const bool lowering = id > 100 && id <= 111 && id % 2 == 1;
        if (!BuffFlags::has(id)) {
            // Writing to a number without a flag must be harmless, and reading it gives 0.
            flags.set(id, 1);
            EXPECT_EQ(flags[id], 0) << id;
        } else {
            EXPECT_EQ(flags[id], lowering) << id;
            flags.set(id, lowering ? -1 : 1);
        }
    }
    // 101 wrote -1 last, so 100 now reads it too.
    EXPECT_EQ(flags[100], -1);
    EXPECT_EQ(flags[536], 1);
}

TEST(RangeEffectsTest, TypesHaveTheListsThatAuraRulesExpect) {
    RangeEffects effects;
    EXPECT_NE(effects.find(0, true), effects.find(0, false));
    EXPECT_NE(effects.find(936, false), effects.find(957, false));
    // For some types the second argument picks between two lists, here both lead to the same one,
    // and 963 has a list for true only.
    EXPECT_EQ(effects.find(957, true), effects.find(957, false));
    EXPECT_NE(effects.find(963, true), nullptr);
    for (int type : {6, 930, 937, 968, 508}) EXPECT_EQ(effects.find(type, true), nullptr) << type;
    EXPECT_EQ(effects.find(963, false), nullptr);
}
