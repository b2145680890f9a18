/*
 * Checks how SetNetExternalEquip fits out enemy units: from rows chosen by job and level, from a
 * numbered row, or from the lineups of a season war. The constructor fills the rows by job and
 * level, and each test adds what else it needs before it reads the result off the units. Season
 * lineups live in a singleton that outlasts a test, so the destructor resets it.
 */
#include "model/wars/StandDetailsTool.h"
#include "support/BattleFixture.h"

class TableEquipTest : public BattleFixture {
protected:
    TableEquipTest() {
        foe.setActorIdAttribute("ACTOR_LEVEL", 45);
        for (const auto& [high, low, goods] : {std::array{40, 1, +kArmour}, {41, 60, +kSword}}) {
            NetExternalEquip row;
            // The two bounds may come in either order: 40 and 1 hold level 7, 41 and 60 hold level
            // 45.
            row.levelArea = {{0, high}, {1, low}};
            row.weapon = {goods, 3, 11, 0, 12};
            row.weaponStone = 13;
            row.assist = {kRing, 0, 0, 0, 0};
            row.assistStone = 14;
            tables.net_automatic_equip[kFighter + 1].add(row);
        }
    }
    ~TableEquipTest() override { *StandDetailsTool::getInstance() = {}; }
};

TEST_F(TableEquipTest, TheRowForJobAndLevelEquipsTheUnit) {
    state.SetNetExternalEquip(20, 0, 2);
    const HistoryGoods& weapon = foe.equipSlots[0];
    EXPECT_EQ(weapon.getGoodsId(), kSword);
    EXPECT_EQ(weapon.starLevel(), 3);
    // The 0 between 11 and 12 in the row is left out and the rest moves up, so 12 ends at key 1.
    EXPECT_EQ(weapon.GetStrengEffect(), (IntMap{{0, 11}, {1, 12}}));
    EXPECT_EQ(weapon.getStoneID(), 13);
    EXPECT_EQ(foe.equipSlots[2].GetStrengEffect(), (IntMap{{0, 14}}));
    EXPECT_FALSE(foe.equipSlots[1].isGoods());
    EXPECT_EQ(foe.quality, 3) << "by level";

    state.externalEquipLevels[0] = 7;
    state.SetNetExternalEquip(20, 0, 2);
    EXPECT_EQ(foe.equipSlots[0].getGoodsId(), kArmour);
    state.SetNetExternalEquip(21, 0, 2);
    EXPECT_FALSE(archer.equipSlots[0].isGoods()) << "no row for archers";
    for (const int outside : {-1, 999}) state.SetNetExternalEquip(outside, 0, 2);
}

TEST_F(TableEquipTest, TableSkillsReachTheLevelThatTheRowAllows) {
    tables.dic_hero.row(20)->skill = 5;
    tables.net_hero_skill.require(5).unlockLevels = {{1, 1}, {2, 20}, {3, 40}};
    foe.UpdateSkills(0);
    const struct {
        int skillLevel;
        IntMap learned;
    } cases[] = {{0, {}}, {-15, {{1, 30}, {2, 11}}}, {99, {{1, 45}, {2, 26}, {3, 6}}}};
    // From level 45, -15 leaves 30: the skill unlocked at 20 gets 30 - 20 + 1 = 11 and the one
    // unlocked at 40 is missing. 99 stops at the unit's own 45.
    for (const auto& [skillLevel, learned] : cases) {
        tables.net_external_equip.require(8).skillLevel = skillLevel;
        state.SetNetExternalEquip(20, 8, 0);
        EXPECT_EQ(foe.selfSkillLevels, learned);
        EXPECT_EQ(foe.tableSkills, !learned.empty());
    }
}

TEST_F(TableEquipTest, ASeasonWarHasLineupsOfItsOwn) {
    StandDetailsTool& season = *StandDetailsTool::getInstance();
    NetExternalEquip& boss = season.lineups[70][4];
    boss.boss = {{0, 2}, {1, -120}};
    boss.seid = {{0, addTrait(700, {5})}};
    season.lineups[70][5].quality = 2;
    // Heroes and jobs are keyed by id + 1, so 21 means unit 20. The archer is unit 21 and gets its
    // row by job.
    season.lineupByHero[70][21] = 4;
    season.lineupByJob[70][kArcher + 1] = 5;
    state.battleWarId = 70;

    state.SetNetExternalEquip(20, 0, 2);
    EXPECT_TRUE(state.bossUnits.empty()) << "another mode";
    state.BattleMode = BattleModes::Season;
    state.SetNetExternalEquip(20, 0, 2);
    state.SetNetExternalEquip(21, 0, 2);
    EXPECT_EQ(state.bossUnits, (IntMap{{21, 2}}));
    // The second setting has a floor, which turns -120 into -99.
    EXPECT_EQ(foe.eliteSettings, (IntMap{{0, 2}, {1, -99}}));
    EXPECT_EQ(foe.externalSeids, boss.seid);
    EXPECT_EQ(archer.quality, 2);
}
