/*
 * Follows a snapshot from the server's JSON through PlayerInfo into the game state. receive()
 * fills playerInfo alone; initNetDate or updateHeroGoodsConsumeChip then turns it into army,
 * equipment, bag and counters. Hero ids count from 1 and the units from 0, so hero 22 is unit 21.
 * The last test takes its snapshot from the sample server instead of written text.
 */
#include "base/JsonRead.h"
#include "model/state/ChessInitData.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/ActorJoinOwnDate.h"
#include "standin/world/Clock.h"
#include "standin/world/Player.h"
#include "support/BattleFixture.h"
#include "support/StartedGame.h"

class SnapshotTest : public BattleFixture {
protected:
    // The goods ids 50 and 51 in the replies below.
    enum { kSoul = 50, kShard };

    SnapshotTest() {
        // These rows make goods 50 the soul of hero 3 and goods 51 a material of the sword.
        tables.net_hero_list.require(3).goodsId = kSoul;
        tables.net_make_data.require(kSword).materials[kShard] = 5;
    }

    // A parse error ends this helper but not the test, which goes on with the old playerInfo.
    void receive(std::string_view text) {
        Json::Value value;
        ASSERT_TRUE(readJson(text, value));
        state.playerInfo->loadJson(value);
    }
    int level(int heroIndex) { return unit(heroIndex).getActorIdAttributeValue("ACTOR_LEVEL"); }
    int job(int heroIndex) { return unit(heroIndex).getActorIdAttributeValue("ACTOR_JOBID"); }
};

TEST_F(SnapshotTest, TheSnapshotBecomesArmyBagAndProgress) {
    // Hero 22 comes before hero 1 to show the sorting, and 0, 999 and goods 777 are in no table.
    receive(R"({"gold": 5, "jade": 6, "VIP": 1, "vipJson": {"lv": 4}, "scriptCodes": {"41": [5]},
        "hero": [{"heroID": 22}, {"heroID": 1, "lv": 30, "EXP": 700, "jobID": 2, "quality": 3, "enchant": 2,
                  "isSoulBox": true, "practice_wl": 1.5, "goods_add_attr": [{"goodID": 5, "times": 2}]},
                 {"heroID": 0}, {"heroID": 999}],
        "good": [{"id": 1, "goodID": 1, "heroID": 1, "starLV": 2}, {"id": 2, "goodID": 3}, {"goodID": 777},
                 {"id": 3, "goodID": 2, "heroID": 999}, {"id": 4, "goodID": 5, "heroID": 1}],
        "consumes": [{"id": 7, "goodID": 60, "count": 3}], "script": [{"id": 8, "goodID": 60, "count": 4}],
        "heroChip": [{"id": 9, "goodID": 50, "count": 6}], "goodChip": [{"id": 10, "goodID": 51, "count": 7}],
        "mapTreasures": {"4": {"1": 1}}})");
    state.initNetDate();

    EXPECT_EQ(state.gold, 5);
    EXPECT_EQ(state.jade, 6);
    // The level in vipJson goes before the plain VIP value of 1.
    EXPECT_EQ(state.vipLevel, 4);
    EXPECT_EQ(state.army, (std::vector{0, 21})) << "by hero id; unknown heroes are left out";
    EXPECT_EQ(level(0), 30);
    EXPECT_EQ(hero.experience, 700);
    EXPECT_EQ(job(0), kArcher);
    EXPECT_EQ(hero.quality, 3);
    EXPECT_EQ(hero.GetSoulBox(), 1);
    EXPECT_FLOAT_EQ(hero.getPracGrown(Ability::Power), 1.5f);
    EXPECT_EQ(hero.addAbilityGoods, (IntMap{{5, 2}}));
    EXPECT_EQ(level(21), 1) << "at least";
    EXPECT_EQ(job(21), 1) << "of the hero's row";
    EXPECT_EQ(archer.quality, 1);

    EXPECT_EQ(hero.equipSlots[0].starLevel(), 2);
    EXPECT_EQ(hero.getActorIdAttributeValue("GOODS_ADD_POWER"), 20);
    // Goods 777 is dropped, while the ring without a wearer is kept.
    ASSERT_EQ(state.bag.size(), 2u);
    EXPECT_EQ(state.bag[0]->getGoodsId(), kRing);
    // Consumes and script both hold goods 60; the script's record wins with its count and its id.
    EXPECT_EQ(state.consumables, (IntMap{{60, 4}}));
    EXPECT_EQ(state.consumableNetIds, (IntMap{{60, 8}}));
    // The soul is found by the hero it belongs to, the shard by its own id.
    EXPECT_EQ(state.chipSouls->GetActorChipNumByActorId(3), 6);
    EXPECT_EQ(state.chipSouls->getChipSoulMap().at(51)->count, 7);
    EXPECT_EQ(state.mapProgress->mapTreasures, (IntGroups{{4, {{1, 1}}}}));
    EXPECT_EQ(state.warFlags, (IntGroups{{41, {{5, 1}}}}));
}

TEST_F(SnapshotTest, NumbersBeyondReasonDoNoHarm) {
    // The lowest int has no predecessor, so turning such an id into an index would overflow if it
    // weren't checked first. The highest one does the same to sums and products of the goods'
    // bonus.
    receive(R"({"hero": [{"heroID": -2147483648}, {"heroID": 1, "jobID": -2147483648,
                          "goods_add_attr": [{"goodID": 5, "times": 2147483647}]}],
                "good": [{"id": 1, "goodID": 3, "heroID": -2147483648}]})");
    state.initNetDate();
    EXPECT_EQ(state.army, (std::vector{0}));
    // An impossible job falls back to that of the hero's row.
    EXPECT_EQ(job(0), kFighter);
    EXPECT_EQ(state.bag.size(), 1u);
}

TEST_F(SnapshotTest, AFreshHeroListReplacesTheArmyAndWhatItWears) {
    receive(
        R"({"hero": [{"heroID": 1}], "good": [{"id": 1, "goodID": 1, "heroID": 1}, {"id": 2, "goodID": 2}]})");
    state.initNetDate();
    // Hero 8 isn't in the next reply and has to leave the army.
    state.army.push_back(7);
    // The sword is missing here and the armour has a wearer now, so one slot is emptied, another
    // filled and the bag cleared.
    receive(R"({"hero": [{"heroID": 1}], "good": [{"id": 2, "goodID": 2, "heroID": 1}]})");
    state.updateHeroGoodsConsumeChip();
    EXPECT_EQ(state.army, (std::vector{0}));
    EXPECT_FALSE(hero.equipSlots[0].isGoods());
    EXPECT_EQ(hero.equipSlots[1].getGoodsId(), kArmour);
    EXPECT_TRUE(state.bag.empty());
}

TEST_F(SnapshotTest, WhatNobodyCanWearIsInTheBag) {
    receive(R"({"hero": [{"heroID": 1}], "good": [{"id": 1, "goodID": 1, "heroID": 1},
        {"id": 2, "goodID": 1, "heroID": 1}, {"id": 3, "goodID": 2, "heroID": 2}]})");
    state.initNetDate();
    // Both swords name the same slot; the later one stays on and the first goes to the bag.
    EXPECT_EQ(hero.equipSlots[0].getNetID(), 2);
    ASSERT_EQ(state.bag.size(), 2u);
    EXPECT_EQ(state.bag[0]->getNetID(), 1) << "one of two weapons";
    EXPECT_EQ(state.bag[1]->getNetID(), 3) << "of a hero whom the player doesn't have";
    // A wearer left on bagged goods would point to a hero outside the army.
    EXPECT_EQ(state.bag[1]->getWearer(), -1);
    EXPECT_FALSE(comrade.equipSlots[1].isGoods());
}

TEST_F(SnapshotTest, AnotherAccountFindsNothingOfTheFirst) {
    receive(R"({"jade": 6, "hero": [{"heroID": 3, "lv": 30}], "good": [{"id": 1, "goodID": 1, "heroID": 3}],
        "consumes": [{"id": 7, "goodID": 60, "count": 3}], "heroChip": [{"id": 9, "goodID": 50, "count": 6}],
        "scriptCodes": {"41": [5]}, "mapTreasures": {"4": {"1": 1}}})");
    state.initNetDate();
    // The user data is loaded again between the accounts, before the next snapshot is taken over.
    state.loadUserData();
    receive(R"({"hero": [{"heroID": 1}]})");
    state.initNetDate();
    EXPECT_EQ(state.army, (std::vector{0}));
    // Hero 3 had 30 in the first account and isn't in the second.
    EXPECT_EQ(level(2), 10) << "as in the table";
    EXPECT_FALSE(unit(2).equipSlots[0].isGoods());
    EXPECT_EQ(state.jade, 0);
    EXPECT_TRUE(state.consumables.empty() && state.chipSouls->getChipSoulMap().empty());
    EXPECT_TRUE(state.warFlags.empty() && state.mapProgress->mapTreasures.empty());
}

TEST_F(SnapshotTest, ANewHeroHasHisSoulBoxInWhateverFormTheServerSaysSo) {
    // The flag comes as a boolean or as a number.
    for (const char* const flag : {"true", "1"}) {
        Json::Value hero;
        ASSERT_TRUE(readJson(R"({"heroID": 3, "isSoulBox": )" + std::string(flag) + '}', hero));
        EXPECT_EQ(ActorJoinOwnDate::of(hero).SoulBox, 1) << flag;
    }
}

TEST_F(SnapshotTest, AFashionNeedsBothPartsAndFitsTheFigure) {
    // Row 1 is hero 2. This gender goes before the 1 that the record brings, as the third case
    // shows.
    tables.dic_hero.row(1)->gender = 2;
    const struct {
        int heroId, fashion1, fashion2;
        FashionSlots worn;
    } cases[] = {{1, 0, 9, {}},
                 {1, 8, 9, {1, 1, 8, 100, 9}},
                 {2, 8, 9, {1, 2, 8, 100, 9}},
                 {3, 8, 9, {1, 1, 8, 100, 9}}};
    for (const auto& [heroId, fashion1, fashion2, worn] : cases) {
        ActorJoinOwnDate record;
        record.ActorId = heroId;
        record.Gender = 1;
        record.Fashion1 = fashion1;
        record.Fashion2 = fashion2;
        // With false, the record is applied to the unit, which doesn't join the army.
        state.NewActorJoinOwn(record, false);
        EXPECT_EQ(unit(heroId - 1).fashionSlots, worn);
        EXPECT_EQ(unit(heroId - 1).ownFashionSlots, worn);
    }
    EXPECT_EQ(state.army, (std::vector{0, 1})) << "nobody joined";
}

// A plain TEST, since StartedGame brings its own state and the tables are those of the sample
// server.
TEST(SampleSnapshotTest, AnAccountOfTheSampleServerIsReadyToPlay) {
    StartedGame game;
    ASSERT_TRUE(ChessInitData());
    const Tables tables(sampleDirectory());
    Player player(tables);
    // The account begins with hero 1; hero 2 is added at level 5.
    player.create("Mu", 1);
    player.addHero(2, 5);
    player.grant({{2001, 3}});

    History& state = game.state;
    state.playerInfo->loadJson(player.info(Clock()));
    // Same order as for a change of account: user data first, then the snapshot on top of it.
    state.loadUserData();
    state.initNetDate();
    EXPECT_EQ(state.army, (std::vector{0, 1}));
    // Gold is goods 10001 for the sample server but a field of its own in the game.
    EXPECT_EQ(state.gold, player.count(10001));
    EXPECT_EQ(state.getGoodsNum(2001), 3);
    const HistoryActor& second = state.heroes[1];
    EXPECT_EQ(second.getActorIdAttributeValue("ACTOR_LEVEL"), 5);
    // A hero whose hit points weren't filled in would enter the first battle dead.
    EXPECT_GT(second.getActorIdAttributeValue("CUR_HP"), 0);
    EXPECT_TRUE(state.unitImage(state.unitMoveImages, 1, 0));
}
