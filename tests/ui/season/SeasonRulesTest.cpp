/*
 * Runs the season's rules on a sample session, from server replies to the heroes, map, shop and
 * fund that depend on them. Most tests enter a season with a small reply, read a hero or a screen,
 * then leave and check that the player's own army is back as it was. The boss tests go further,
 * joining through the server and fighting up to the first round. The exchange and the fund's log
 * are plain data and are tested without a session.
 */
#include <gtest/gtest.h>

#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/KnownHeroes.h"
#include "model/wars/StandDetailsTool.h"
#include "net/Ask.h"
#include "standin/world/Seasons.h"
#include "support/SampleSession.h"
#include "ui/scenarios/race/RaceHeroes.h"
#include "ui/season/SeasonData.h"
#include "ui/season/SeasonEntry.h"
#include "ui/season/SeasonParts.h"
#include "ui/season/StandSeasonLayer.h"
#include "ui/season/exchange/StandVxActivity.h"
#include "ui/season/fund/ActivityIntegralLayer.h"
#include "ui/season/map/SeasonCities.h"
#include "ui/season/map/StandDetailsWarLayer.h"

namespace {

// Text that doesn't parse marks the test as failed, but the test still goes on with whatever value
// is left.
Json::Value seasonJson(const char* text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value));
    return value;
}

class SeasonTest : public testing::Test, public SampleSession {};

class SeasonBoss : public SeasonTest {
protected:
    static constexpr int kFirstCity = 2701, kBossCity = 2703, kBoss = 41;

    // Brings the session into the season that the server's own world is running. The order
    // matters: log in, read the season's id, join, and only then ask for the script data that
    // enterSeason takes.
    SeasonBoss() {
        logIn("laojiang");
        SeasonData season;
        server.withWorld([&season](World& world) {
            season.seasonId = Season::running(world.tables.rows("server_season")[0], world.clock).id();
        });
        season.sSeasonId = 1;
        engine::Object* const asker = engine::Director::instance().scene();
        // Only what joining does at the server is wanted, so the reply is dropped; settle() lets
        // it finish before the next request.
        Ask(asker, "joinSeasonWar", fieldsOfSeason(season.seasonId)).then([](const Json::Value&) {});
        settle();
        // The handler refers to the local season, so its reply has to arrive within the settle()
        // below, before the constructor returns.
        Ask(asker, "getUserAllScriptData", SignedRequest().addToken().add("reGet", 0))
            .then([&](const Json::Value& result) { enterSeason(season, result); });
        settle();
        game.frames(60);
    }

    /// Up to the first round.
    void attack() {
        StandDetailsWarLayer::open(kBossCity, true);
        game.frames(10);
        tap("ks_ban1.png");
        game.frames(30);
        tap("姜伯远");
        tap("battle_zd.png");
        // Taps one spot until the round counter reaches 1. The limit of 200 taps ends the loop if
        // the battle never gets there.
        for (int step = 0; step < 200 && history->GetCurRound() < 1; ++step) {
            game.events().touchBegan(0, {320, 200});
            game.events().touchEnded(0, {320, 200});
            game.frames(15);
        }
        // A fatal failure here leaves only attack(), so a caller that must not go on without a
        // battle wraps the call in ASSERT_NO_FATAL_FAILURE.
        ASSERT_EQ(history->GetCurRound(), 1);
    }

    StandDetailsTool& details = *StandDetailsTool::getInstance();
};

}  // namespace

TEST_F(SeasonTest, CitiesOpenByClearsAndCodesAndShowBesideOpenOnes) {
    StandDetailsTool& season = *StandDetailsTool::getInstance();
    // With no city cleared, 2701 is open, 2702 next to it shows but stays closed, and 2704 is
    // hidden.
    season.loadStandDetailsJson(31, 1, seasonJson(R"({"warList":{"2701":2711}})"));
    season.firstPasses = {};
    SeasonCities cities = citiesOfSeason();
    EXPECT_TRUE(cities[2701].bIsOpen && cities[2702].bIsShow);
    EXPECT_FALSE(cities[2702].bIsOpen || cities[2704].bIsShow || cities[2703].getIsOpenShow());
    // The map may outgrow the view: 650 wide in a view of 480, and 225 high in a view of 100.
    EXPECT_EQ(seasonMapExtent(cities, 480, 400).width, 470 + 180);
    EXPECT_EQ(seasonMapExtent(cities, 480, 100).height, 100 + 250 / 2);
    EXPECT_EQ(focusedCity(cities, 500), &cities[2701]);

    // Two clears and one war flag are enough to take 2704 from hidden to open, and the focus moves
    // from 2701 to 2705.
    season.firstPasses = {2701, 2705};
    history->warFlags[99999][5301] = 1;
    cities = citiesOfSeason();
    EXPECT_TRUE(cities[2704].bIsOpen && cities[2703].getIsOpenShow());
    EXPECT_TRUE(cities[2705].bIsOpen) << "cleared, though its condition is unmet";
    EXPECT_FALSE(cities[2706].bIsOpen) << "one condition of two";
    EXPECT_EQ(focusedCity(cities, 0), &cities[2705]);
}

TEST_F(SeasonTest, IsJoinedInWhateverFormTheServerSaysSo) {
    for (const char* const reply : {R"({"isTrue": true})", R"({"isTrue": 1})"}) {
        // The reply is parsed once and owned by the handler, which is replaced on the second pass
        // with the other form of the answer.
        server.handle("joinSeasonWar", {"gameToken seasonWarID",
                                        [result = seasonJson(reply)](const Call&) { return result; }});
        StandSeasonLayer::open(seasonJson(R"({"maxRegetNum": 2, "seasonWarList": [{"id": 3, "imgID": 1}]})"));
        tap(LL("saijinfo1"));
        tap("imgtxt4_1.png");
        // The total of 2 comes from maxRegetNum; the reply tells of no restart used, so all of
        // them are left.
        EXPECT_TRUE(shows("重新开始 2/2")) << reply;
    }
}

TEST_F(SeasonTest, SkillsAndPracticeStayWithTheirArmy) {
    HistoryActor& lord = history->heroes[0];
    // Gives the baseline: the season's hero at level 60 with no practice and no skill levels of
    // his own.
    enterSeason({}, seasonJson(R"({"hero":[{"heroID":1,"lv":60}]})"));
    const int health = lord.getTotalAbility(Ability::Hp);
    const int skill = qmData->net_hero_skill.row(lord.heroRow()->skill)->unlockLevels.begin()->first,
              level = lord.GetSelfSkillLevel(skill);

    // The player's own army has the same hero at the same level, so practice and the skill raised
    // by 7 are all that sets the two apart.
    Json::Value own = seasonJson(R"({"hero":[{"heroID":1,"lv":60,"practice_hp":2.5}]})");
    own["hero"][0]["skills"][std::to_string(skill)]["lv"] = level + 7;
    leaveSeason(own);
    EXPECT_FALSE(history->seasonBattle);
    // These two must hold first: if the own army didn't differ from the season's, the checks after
    // entering again would pass without proving anything.
    ASSERT_EQ(lord.GetSelfSkillLevel(skill), level + 7);
    ASSERT_GT(lord.getTotalAbility(Ability::Hp), health);

    // The same reply as at the start has to give the same numbers, with neither the practice nor
    // the skill level carried over.
    enterSeason({}, seasonJson(R"({"hero":[{"heroID":1,"lv":60}]})"));
    EXPECT_EQ(lord.GetSelfSkillLevel(skill), level);
    EXPECT_EQ(lord.getTotalAbility(Ability::Hp), health);
}

TEST_F(SeasonTest, ItsBansChangeTheHeroesFromTheFirstPageOnUntilItIsLeft) {
    const HistoryActor& lord = history->heroes[0];
    // Enters the season afresh on each call with the given trait type placed in the ban list; an
    // empty string makes an empty list, which is no ban.
    const auto healthWithBan = [&lord](const std::string& traitType) {
        enterSeason(
            {},
            seasonJson(
                (R"({"hero":[{"heroID":1,"lv":60}],"skillList":{"seidList":[)" + traitType + "]}}").c_str()));
        return lord.getTotalAbility(Ability::Hp);
    };
    constexpr const char* kShareOfHp = "206";
    const int health = healthWithBan("");
    EXPECT_LT(healthWithBan(kShareOfHp), health);
    // The own hero is the same as the season's, so his health must equal the value measured
    // without a ban.
    leaveSeason(seasonJson(R"({"hero":[{"heroID":1,"lv":60}]})"));
    EXPECT_EQ(lord.getTotalAbility(Ability::Hp), health);
}

TEST_F(SeasonTest, ItsGearStaysBehindWhenARaceLendsHeroes) {
    const HistoryActor& lent = history->heroes[kLentRecords.first];
    // Lends the heroes again on each call, since the armour is given at that moment, and then
    // reads the armour slot of the first lent record.
    const auto lentArmour = [&lent] {
        pickRaceHeroes(*qmData->actSceneMap.row(1003));
        return lent.equipSlots[1].getGoodsId();
    };
    const int armour = lentArmour();
    constexpr int kWar = 2714, kSeasonArmour = 57;
    enterSeason({}, seasonJson(R"({"hero":[{"heroID":1,"lv":60}]})"));
    StandDetailsTool& season = *StandDetailsTool::getInstance();
    // The gear is found in two steps: the job's id plus one leads to line-up 1 of this war, and
    // that line-up holds the armour.
    season.lineupByJob[kWar][lent.getActorIdAttributeValue("ACTOR_JOBID") + 1] = 1;
    season.lineups[kWar][1].armour = {kSeasonArmour};
    history->battleWarId = kWar;
    // Shows that the season's armour does reach a lent hero, without which the last check would
    // mean little.
    ASSERT_EQ(lentArmour(), kSeasonArmour);
    // The test resets neither the war id nor the line-up itself, so leaving must be enough to
    // bring the former armour back.
    leaveSeason(seasonJson(R"({"hero":[{"heroID":1,"lv":60}]})"));
    EXPECT_EQ(lentArmour(), armour);
}

TEST_F(SeasonBoss, TheEnemiesGetTheBoostForTheHeroesUsedAndBansBindOnlyThePlayer) {
    // A special is added by its row, 114, but kept and looked up under its type, 112.
    constexpr int kLifeTheftRow = 114, kLifeTheft = 112, kBannedSkill = 40;
    // The enemies' boost depends on the heroes used in the earlier city, so they are recorded
    // before the battle is built.
    details.setWarIdActorList(kFirstCity, {2, 10, 11, 12});
    ASSERT_NO_FATAL_FAILURE(attack());

    // Hero ids count from 1 and the records from 0.
    HistoryActor &boss = history->heroes[kBoss - 1], &lord = history->heroes[0];
    EXPECT_EQ(boss.battleSeids, (IntMap{{0, 132}, {1, 116}, {2, kLifeTheftRow}}));
    // Enemies with equal effects fall together in the set, so the check needs the two kinds of
    // boost and not the number of enemies.
    std::set<IntMap> ofTheOthers;
    for (const HistoryActor* const enemy : history->enemyList)
        if (enemy != &boss) ofTheOthers.insert(enemy->battleSeids);
    EXPECT_EQ(ofTheOthers, (std::set<IntMap>{{{0, 103}, {1, 115}}, {{0, 115}, {1, 116}}}));
    // Adds the start value to the growth for the level, then applies the percentage, multiplying
    // before dividing: 200 with 25 percent gives 200 * 125 / 100 = 250. For health the three parts
    // cancel out, 20 + 10 - 30 = 0, and for power 15 + 10 leaves 25.
    const auto grownTo = [&boss](int ability, int start, int percent) {
        const int level = boss.getActorIdAttributeValue("ACTOR_LEVEL");
        return (boss.GetGrownAbility(level, ability) + start) * (100 + percent) / 100;
    };
    EXPECT_EQ(boss.getActorIdAttributeValue("BASE_HP"),
              grownTo(Ability::Hp, boss.heroRow()->hp, 20 + 10 - 30))
        << "the boost, its rank and the scene's tuning";
    EXPECT_EQ(boss.getActorIdAttributeValue("CUR_POWER"),
              grownTo(Ability::Power, boss.getActorIdAttributeValue("BASE_POWER"), 15 + 10));
    // Health is filled up to the total after the boost, so the boss starts unhurt.
    EXPECT_EQ(boss.getActorIdAttributeValue("CUR_HP"), boss.getTotalAbility(Ability::Hp));

    lord.addSpecialEffect(kLifeTheftRow);
    // The lord really has the special, so the refusal below comes from the ban and not from its
    // absence.
    ASSERT_TRUE(lord.specials.contains(kLifeTheft));
    // Both sides get the same level, which leaves the side as the only reason for the different
    // answers.
    lord.curSkillLevels[kBannedSkill] = boss.curSkillLevels[kBannedSkill] = 1;
    EXPECT_TRUE(boss.isHadSpecial(kLifeTheft));
    EXPECT_FALSE(lord.isHadSpecial(kLifeTheft));
    EXPECT_FALSE(boss.CurSkillLevelIsNull(kBannedSkill));
    EXPECT_TRUE(lord.CurSkillLevelIsNull(kBannedSkill));
}

TEST_F(SeasonBoss, TheBattleStartsWithoutLineUpFiles) {
    details.sSeasonId = 9;
    // The line-ups loaded on entering are dropped before the reload, so none of them can carry the
    // battle.
    details.lineups.clear();
    details.loadMapSeasonEquip();
    attack();
    EXPECT_FALSE(history->enemyList.empty());
}

TEST(SeasonExchange, UsesLeftAndStockLimitTheAmount) {
    StandVxActivity store;
    store.StandloadActivityJson(seasonJson(R"({"activities":[{"aid":7},{"aid":7,"type":2001,"goods":{
        "1":{"max":5,"original":[{"goodID":11,"count":7},{"goodID":12,"count":0}]},
        "2":{"max":5,"condition":1,"original":[{"goodID":11,"count":1}]},
        "3":{"max":5}}}],
        "activitiesStatus":{"7":{"2":3,"3":5}},
        "consumes":[{"goodID":11,"count":99}],"special":[{"goodID":11,"count":20}]})"));
    ASSERT_EQ(store.activities.size(), 1u) << "the later of one id replaces the earlier";
    const GiftRows& rows = store.activities.at(0).rows;
    // The stock of item 11 is 20, from the special list and not the 99 under consumes, so at 7
    // each it allows 20 / 7 = 2. Item 12 is asked for with count 0 and sets no limit, though there
    // is none in stock.
    EXPECT_EQ(store.mostExchanges(*rows.at(1)), 2);
    // At one piece each the stock would allow 20, so here the uses are the limit.
    EXPECT_EQ(store.mostExchanges(*rows.at(2)), 4);
    // All 5 of 5 uses are gone.
    EXPECT_EQ(rows.at(3)->state, RewardState::Claimed);

    // Takes 2 * 7 = 14 from the stock and leaves 6, too few for row 1 but enough for row 2. Both
    // rows change state, because booking one works out the others that share the item.
    store.bookExchange(*rows.at(1), 2);
    EXPECT_EQ(store.getConsumeGoods(11), 6);
    EXPECT_EQ(rows.at(1)->state, RewardState::Unmet);
    EXPECT_EQ(rows.at(2)->state, RewardState::Claimable);
}

TEST_F(SeasonTest, AnOpenFundOutlivesASecondReply) {
    constexpr const char* kClaimable = "season_jg_box2.png";
    // Each call replaces the server's answer and opens one more fund layer.
    const auto openWith = [this](const char* reply) {
        server.handle("getAllSuperFundActivity",
                      {"seasonWarID gameToken", [reply](const Call&) { return seasonJson(reply); }});
        ActivityIntegralLayer::open(engine::Director::instance().scene(), 31);
        settle();
    };
    server.handle("superFundActivityItem", {"aid gid fid seasonWarID gameToken",
                                            [](const Call&) { return seasonJson(R"({"jade":7})"); }});
    openWith(R"({"activities":{"aid":6,"goods":{"2":{"goods":{"1":{"goodID":2002,"count":1}}}}},
        "activitiesLog":{"orderStatus":[2],"superFundActivityLog":{"6":{"2":{"1":1}}}}})");
    // The second reply lists no fund, yet the reward drawn from the first must still be there to
    // claim.
    openWith(R"({"activities":{}})");
    tap(kClaimable);
    // The claim's reply sets the jade, and the claimed box loses its claimable picture.
    EXPECT_EQ(history->jade, 7);
    EXPECT_FALSE(shows(kClaimable));
}

TEST_F(SeasonTest, TheFundTellsThePriceOfTheChannel) {
    // Set before the layer opens, as the price text is made for the channel found then.
    funConst->SDKChannelId = "google";
    ActivityIntegralLayer::open(engine::Director::instance().scene(), 31);
    settle();
    EXPECT_TRUE(shows("$4.99购买"));
}

TEST(SeasonFund, ALogChangesOnlyWhatItListsOfThisFund) {
    IntegralActivity fund;
    fund.loadJson(seasonJson(R"({"activities":{"aid":6,"goods":{
        "2":{"goods":{"1":{"str":"second"},"2":{}}},"10":{"price":30,"goods":{"1":{"str":"first"}}}}},
        "activitiesLog":{"orderStatus":[2],"superFundActivityLog":{"6":{"2":{"1":1,"2":1,"9":1}},"7":{"10":{"1":1}}}}})"));
    // Both levels name reward 1, and the name given by level 10 is the one that stands.
    EXPECT_EQ(fund.levelNameMap.at(1), "first");
    // The log does list level 10, but under fund 7, and this is fund 6.
    EXPECT_EQ(fund.reward(10, 1)->state, RewardState::Unmet);
    // The order for level 2 doesn't count as bought, since that level has no price; adding level
    // 10, priced at 30, turns the answer to true below.
    EXPECT_FALSE(fund.hasBoughtAny());

    fund.activitiesLogJson(seasonJson(
        R"({"activitiesLog":{"orderStatus":[2,10],"superFundActivityLog":{"6":{"2":{"1":"1"}}}}})"));
    // Reward 1 is listed again with a string in place of a number and falls back to unmet, while
    // reward 2 isn't listed and keeps the state from the first log.
    EXPECT_EQ(fund.reward(2, 1)->state, RewardState::Unmet);
    EXPECT_EQ(fund.reward(2, 2)->state, RewardState::Claimable);
    EXPECT_TRUE(fund.hasBoughtAny());
}
