/*
 * Feeds small server replies and table rows to the models of four kinds of special war and
 * compares what they then answer. Three of them take their wars from the tables that LoadedTables
 * fills from JSON text, and their progress from LoadJsonValue or a setter, so each reply changes
 * what the next query finds. The clan boss is reckoned from the health of units in a battle
 * instead, against a war row made in the test.
 */
#include "base/JsonRead.h"
#include "model/state/PlayerInfo.h"
#include "support/BattleFixture.h"
#include "support/LoadedTables.h"

namespace {

Json::Value json(const char* text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value));
    return value;
}

}  // namespace

class SpecialWarsTest : public testing::Test {
protected:
    LoadedTables tables{
        {"net_glc_war", R"([{"mapid":1,"warid":701},{"mapid":1,"warid":702},{"mapid":1,"warid":703},
                            {"mapid":2,"warid":704}])"},
        {"net_xmt_war",
         R"([{"warid":801,"difficulty":1},{"warid":802,"difficulty":1},{"warid":803,"difficulty":1},
                            {"warid":811,"difficulty":2},{"warid":812,"difficulty":2}])"},
        {"net_zmzy_map", R"([{"id":1,"warid":"901,902"},{"id":2,"warid":"903"}])"},
    };
};

TEST_F(SpecialWarsTest, AWolfCityStageOpensWhenTheOneBeforeIsWonAndGuarded) {
    BattleWolfCity city;
    const auto stage = [&](int warId) { return city.WolfIsOpen(warId); };
    EXPECT_EQ(stage(701), (IntMap{{0, 1}, {1, 701}}));
    // The first number is 1 for an open stage, 2 when the war before it isn't won and 3 when that
    // war is won but has no guards. The second is the war before, or the stage itself at the head
    // of its map.
    EXPECT_EQ(stage(702), (IntMap{{0, 2}, {1, 701}}));
    EXPECT_EQ(stage(704), (IntMap{{0, 1}, {1, 704}})) << "the first of its map";
    EXPECT_EQ(stage(801), (IntMap{{0, 0}, {1, 0}}));

    // War 701 is won without guards, 702 with two. The entry for war 0 and the bare 3 are skipped,
    // so hero 9 is missing among the guards below.
    city.LoadJsonValue(json(R"({"gaolang":[{"warID":701,"heroID":[]},{"warID":702,"heroID":[5,6]},
                                           {"warID":0,"heroID":[9]},3],
                                "map9000":{"1":{"2":1},"x":7},
                                "arr":[{"warID":703,"isOpen":true,"vipLv":4,"ticket":"2"}]})"),
                       true);
    EXPECT_EQ(stage(702), (IntMap{{0, 3}, {1, 701}}));
    EXPECT_EQ(stage(703), (IntMap{{0, 1}, {1, 702}}));
    EXPECT_EQ(city.GetWolfTreasures(1), (IntMap{{1, 1}, {2, 2}, {3, 0}}));
    EXPECT_EQ(city.getAllGuardActor(), (IntMap{{5, 1}, {6, 1}}));
    const BattleWolfCity::Stage shown = city.getWolfGLCData().at(703);
    // The ticket came as text, not as a number, and reads as 0.
    EXPECT_TRUE(shown->mIsOpen && shown->mVipLV == 4 && shown->mTicKet == 0);

    city.SetWolfGuardData(702, {{0, 7}});
    EXPECT_EQ(city.GetWolfGuardData(702), (IntMap{{0, 5}, {1, 6}})) << "guards are set once";
    // War 701 was won with an empty guard list, so its guards can still be set, and that opens
    // 702.
    city.SetWolfGuardData(701, {{0, 7}});
    EXPECT_EQ(stage(702), (IntMap{{0, 1}, {1, 701}}));

    city.LoadJsonValue(json("[]"), false);
    EXPECT_EQ(stage(702), (IntMap{{0, 2}, {1, 701}}));
    EXPECT_EQ(city.getWolfGLCData().at(703), shown) << "only a full reply brings the stages anew";
}

TEST_F(SpecialWarsTest, MirrorWarsAreNumberedOverAllStages) {
    BattleImageWar mirror;
    mirror.LoadJsonValue(json(R"({"xinmo":[{"warID":801},{"warID":803},{}],"map9100":{"1":2}})"));
    EXPECT_EQ(mirror.GetStageNum(), 2);
    EXPECT_EQ(mirror.GetCurBattleWar(1), 802);
    mirror.SetBattleData(802);
    EXPECT_EQ(mirror.GetCurBattleWar(1), 0);
    // The numbers run on through the difficulties: three wars of the first, then index 0 of the
    // second, 3 + 0 + 1 = 4.
    EXPECT_EQ(mirror.GetBattleStar(0, 2), 4);
    EXPECT_EQ(mirror.GetBattleStar(0, 3), 1) << "no such stage";
    EXPECT_EQ(mirror.GetXMTWarStar(812, 2), 5);
    EXPECT_EQ(mirror.GetXMTWarStar(812, 3), 0);
    EXPECT_EQ(mirror.GetTreasures(), (IntMap{{1, 2}}));
}

TEST_F(SpecialWarsTest, TheGreatBattleOpensWithItsFirstWar) {
    BattleGreatWar great;
    great.LoadJsonValue(
        json(R"({"arr":[{"warID":903,"isOpen":true}],"zmzyCount":2,"zmzy":[{"warID":901}]})"));
    EXPECT_FALSE(great.GreatBattleIsOpen());
    great.LoadJsonValue(json(R"({"arr":[{"warID":901,"isOpen":true}],"zmzyMaxCount":5})"));
    // A later reply with isOpen false doesn't shut the battle again, and the maximum stays 5
    // though this reply has none.
    great.LoadJsonValue(json(R"({"arr":[{"warID":901,"isOpen":false}]})"));
    EXPECT_TRUE(great.GreatBattleIsOpen());
    EXPECT_EQ(great.getMaxNum(), 5);
    great.SetBattleData(902);
    // The count of 2 from the first reply is still there and grows by the new win, while war 901
    // from that reply's list is gone.
    EXPECT_EQ(great.getBattlePassNum(), 3);
    EXPECT_EQ(great.GetAllBattleData(), (IntMap{{902, 1}}));
}

class ClanBossTest : public BattleFixture {};

TEST_F(ClanBossTest, SoldiersCountByTheirShareAndBossesInFull) {
    NetWarInfo war;
    war.pawnHp = 50;
    war.boss = {{0, foe.actorId + 1}};
    tables.warMap.put(950, &war);
    ArmyFuBenBattle& damage = *(state.armyBossBattle = std::make_shared<ArmyFuBenBattle>());
    foe.setActorIdAttribute("BASE_HP", 300);
    foe.setActorIdAttribute("CUR_HP", 100);
    archer.setActorIdAttribute("BASE_HP", 100);
    archer.setActorIdAttribute("CUR_HP", -1);
    damage.SetEndBossGainHp(950);
    // The archer lost 100 - (-1) = 101, of which 50 percent is 50 in whole numbers. The boss lost
    // 300 - 100 = 200 in full, which makes 250 together.
    EXPECT_EQ(damage.GetBossGainHp(archer.actorId + 1), 50) << "of 101";
    EXPECT_EQ(damage.GetAllEnemyGainHp(), 250);

    foe.setActorIdAttribute("CUR_HP", 400);
    // Multiplied by 50 this loss exceeds a 32-bit int, so the share must be worked out in a wider
    // type.
    archer.setActorIdAttribute("BASE_HP", 100'000'000);
    archer.setActorIdAttribute("CUR_HP", 0);
    damage.SetEndBossGainHp(950);
    EXPECT_EQ(damage.GetAllEnemyGainHp(), 50'000'000) << "a healed boss counts 0";

    war.pawnHp = 0;
    damage.SetEndBossGainHp(950);
    EXPECT_EQ(damage.bossHpLost.size(), 1u);
    // No war row has this number, and the losses of the last reckoning must not stay behind.
    damage.SetEndBossGainHp(951);
    EXPECT_TRUE(damage.bossHpLost.empty());
}
