/*
 * Checks how a skill row and its caster together decide cost, damage, permission to cast and
 * displayed rows. The skill holds the fixed data, while levels, use counts, last rounds and traits
 * live on the unit, so one row can serve several casters with different answers. The fixture
 * starts with a skill the hero can cast, at level 1 for 10 MP, and each test bends one side of
 * that pair or the battle state.
 */
#include "support/BattleFixture.h"

class SkillAttrTest : public BattleFixture {
protected:
    SkillAttrTest() {
        skill.mpConsume = 10;
        hero.curSkillLevels[1] = 1;
    }
    bool able() { return skill.BeingAbleToCastSpells(&hero); }

    SkillAttr skill;
};

TEST_F(SkillAttrTest, CostGrowsWithTheLevelAndShrinksWithTrait32) {
    tables.net_skill_upgrade.put(1, {.skid = 1, .upMpConsume = 10, .upHurtNum = 4});
    skill.mpConsume = 20;
    skill.hurtNum = 100;
    hero.curSkillLevels[1] = 3;
    // Level 3 is two steps above the first, each adding 10 percent: 20 + 2 * 2 = 24. Trait 32 with
    // 25 then takes a quarter off, leaving 18, and trait 832 with 50 turns the damage of 108 into
    // 162.
    EXPECT_EQ(skill.GetMpConsume(&hero, 0), 24);
    EXPECT_FLOAT_EQ(skill.getTotalSkillHurt(&hero, 1), 108);
    give(hero, 32, {25});
    EXPECT_EQ(skill.GetMpConsume(&hero, 0), 18);
    give(hero, 832, {50});
    EXPECT_FLOAT_EQ(skill.getTotalSkillHurt(&hero, 1), 162);
    EXPECT_FLOAT_EQ(skill.getTotalSkillHurt(&hero, 4), 0);
    skill.mpConsume = 9999;
    EXPECT_EQ(skill.GetMpConsume(&hero, 0), 30);
    EXPECT_EQ(skill.GetMpConsume(&hero, 1), 9999);
    state.sceneMode = SceneModes::Story;
    EXPECT_EQ(skill.GetMpConsume(&hero, 0), 9999);
}

TEST_F(SkillAttrTest, EachConditionRefusesTheCast) {
    struct Case {
        const char* name;
        std::function<void()> spoil;
    };
    const Case cases[] = {
        {"MP", [&] { hero.setActorIdAttribute("CUR_MP", 9); }},
        {"cooldown", [&] { skill.skillCd = 3, hero.skillLastRound[0] = 1, state.curRound = 3; }},
        {"energy", [&] { hero.setHadEnergy(true); }},
        {"used up", [&] { skill.times = 2, hero.skillUses[0] = 2; }},
        {"only once", [&] { skill.seid = 124, hero.skillUses[0] = 1; }},
        {"state missing", [&] { skill.seid = 179, skill.propPer = 101; }},
        {"state without a flag", [&] { skill.seid = 179, skill.propPer = 520, hero.buffFlags.set(520, 1); }},
        {"weak", [&] { skill.seid = 145, skill.propPer = 60, hero.setActorIdAttribute("CUR_HP", 99); }},
        {"partner missing", [&] { skill.seid = 42, skill.power = 39; }},
        {"switched off", [&] { skill.seid = 18, state.scriptVars.set(5009, 1); }},
    };
    const HistoryActor freshHero = hero;
    const SkillAttr freshSkill = skill;
    // Every case first checks that the cast is allowed, which proves that the cleanup after the
    // previous case worked. Copying back the hero and the skill does not undo changes to the
    // battle state, so a new case that spoils another state field must also reset it here.
    for (const Case& c : cases) {
        EXPECT_TRUE(able()) << c.name;
        c.spoil();
        EXPECT_FALSE(able()) << c.name;
        hero = freshHero;
        skill = freshSkill;
        state.curRound = 1;
        state.scriptVars.clear();
    }
    skill.seid = 179;
    skill.propPer = 101;
    hero.buffFlags.set(100, 1);
    EXPECT_TRUE(able()) << "either buff of a pair counts";
}

TEST_F(SkillAttrTest, AOncePerRoundSkillReopensForItsCasterOnly) {
    skill.seid = 134;
    EXPECT_TRUE(able());
    hero.kind134Casts = 1;
    hero.skillUseStates[0] = 99;
    EXPECT_FALSE(able());
    EXPECT_TRUE(skill.BeingAbleToCastSpells(&comrade));
    // A new round alone reopens the skill; the hero's counter is still 1.
    state.curRound = 2;
    EXPECT_TRUE(able());
    skill.seid = 0;
    EXPECT_FALSE(skill.isFree(&hero)) << "a cast leaves no mark in the shared row";
}

TEST_F(SkillAttrTest, Trait818ReplacesTheRowsOfOneSkill) {
    skill.setSkillAtkId(4);
    skill.setSkillEffectId(5);
    // The values are the one-based skill and its two replacement rows, also one-based: skill 1 is
    // index 0, and 8 and 9 become rows 7 and 8.
    give(hero, 818, {1, 8, 9});
    EXPECT_EQ(skill.getSkillAtkId(), 4);
    EXPECT_EQ(skill.getSkillAtkId(&hero), 7);
    EXPECT_EQ(skill.getSkillEffectId(&hero), 8);
    comrade.towerHeroId = hero.actorId + 1;
    EXPECT_EQ(skill.getSkillAtkId(&comrade), 7);
    skill.skillIndex = 1;
    EXPECT_EQ(skill.getSkillAtkId(&hero), 4);
}
