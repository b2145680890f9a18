/*
 * Checks which skills a unit has and at what level, starting from the unlock levels of a skill
 * set. The effective level draws on the unit's stored levels, copied skills, trait skills and
 * season bans, so the tests fill these maps directly and then read the result. The unit is level
 * 10, which the expected numbers rely on.
 */
#include "model/wars/StandDetailsTool.h"
#include "support/BattleFixture.h"

class SkillLevelTest : public BattleFixture {
protected:
    static constexpr int kSet = 7;

    SkillLevelTest() {
        for (int i = 0; i < 50; ++i) tables.dic_skill.add({});
        learn({{3, 10}, {4, 11}, {5, 1}});
        for (int heroIndex : {0, 20}) tables.dic_hero.row(heroIndex)->skill = kSet;
    }
    void learn(IntMap unlockLevels) {
        NetHeroSkill row;
        row.unlockLevels = std::move(unlockLevels);
        tables.net_hero_skill.put(kSet, row);
    }
};

TEST_F(SkillLevelTest, LevelsFollowTheSkillSetTheHeroAndTheCap) {
    // Skill 4 unlocks at 11 and stays out whatever the cap. For skill 3, unlocked at 10 and stored
    // at 5, the results fit cap - 10 + 1 as an upper bound: cap 12 gives 3 and cap 9 gives 0. A
    // cap of 0, or one that makes the bound negative as 5 does, leaves the stored 5.
    const struct {
        int cap;
        IntMap levels;
    } cases[] = {{0, {{3, 5}, {5, 1}}}, {12, {{3, 3}, {5, 1}}}, {9, {{3, 0}, {5, 1}}}, {5, {{3, 5}, {5, 1}}}};
    hero.SetSelfSkillLevel(3, 5, 0);
    for (const auto& [cap, levels] : cases) {
        hero.UpdateSkills(cap);
        EXPECT_EQ(hero.curSkillLevels, levels) << cap;
    }
    EXPECT_EQ(hero.GetCurSkillLvList(), (std::set{3, 5}));
}

TEST_F(SkillLevelTest, ANegativeLevelChangesTheStoredOne) {
    for (int expected : {2, 4}) {
        hero.SetSelfSkillLevel(7, -1, 2);
        EXPECT_EQ(hero.GetSelfSkillLevel(7), expected);
    }
    hero.SetSelfSkillLevel(7, 1, 9);
    EXPECT_EQ(hero.GetSelfSkillLevel(7), 1);
    // The change starts from the effective level: the copy's 6 hides the stored 3, so 6 + 1 = 7 is
    // written.
    hero.curSkillLevels[8] = 3;
    hero.copiedSkills[8] = {8, 6};
    hero.SetCurSkillLevel(8, -1, 1);
    EXPECT_EQ(hero.curSkillLevels[8], 7);
}

TEST_F(SkillLevelTest, ACopyCountsUntilItWasUsedAndATraitSkillFollowsTheHero) {
    hero.curSkillLevels[3] = 4;
    hero.copiedSkills[3] = {3, 7};
    hero.copiedSkills[9] = {9, 2};
    hero.traitSkills.insert(6);
    EXPECT_EQ(hero.GetCurSkillLevel(3), 7);
    EXPECT_EQ(hero.GetCurSkillLevel(6), 10);
    hero.updateCopySkill(3);
    hero.updateCopySkill(1000);
    EXPECT_EQ(hero.GetCurSkillLevel(3), 4);
    hero.updateCopySkill(9);
    EXPECT_EQ(hero.GetCurSkillLevel(3), 7) << "with all used, all can be used again";
}

TEST_F(SkillLevelTest, ASeasonWarBansSkillsOfOwnUnitsOnly) {
    hero.curSkillLevels[3] = foe.curSkillLevels[3] = 1;
    StandDetailsTool::getInstance()->bannedSkills = {3};
    state.seasonBattle = true;
    state.BattleMode = BattleModes::Season;
    EXPECT_TRUE(hero.CurSkillLevelIsNull(3));
    EXPECT_FALSE(foe.CurSkillLevelIsNull(3));
    state.sceneMode = SceneModes::Story;
    EXPECT_FALSE(hero.CurSkillLevelIsNull(3));
}

TEST_F(SkillLevelTest, CopiesComeFromTheOtherSideAndFitTheLevel) {
    tables.dic_skill.row(3)->noCopy = 1;
    for (int skillId : {3, 4, 5, 6}) tables.dic_skill.row(skillId - 1)->type = 2;
    tables.dic_skill.row(6)->type = 3;
    // At level 10, skill 3 is copied at 10 - 5 + 1 = 6 and skill 6 at 1. Skill 4 is marked noCopy,
    // skill 5 unlocks too late, and skill 7 has type 3 while the trait asks for 2.
    learn({{3, 5}, {4, 1}, {5, 11}, {6, 10}, {7, 1}});
    give(hero, 730, {2});
    hero.initCopySkill();
    EXPECT_EQ(hero.copiedSkills.size(), 2u);
    EXPECT_EQ(hero.copiedSkills[3].level, 6);
    EXPECT_EQ(hero.copiedSkills[6].level, 1);
    tables.net_seid_add.put(730, {.type = 730, .seidClass = 2});
    hero.initCopySkill();
    EXPECT_TRUE(hero.copiedSkills.contains(7)) << "the class value stands for any type";
}
