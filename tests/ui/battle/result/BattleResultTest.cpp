#include <gmock/gmock.h>

#include "base/JsonRead.h"
#include "battle/rules/ActionGain.h"
#include "data/TextLookup.h"
#include "engine/draw/Skeleton.h"
#include "model/wars/GuideTool.h"
#include "model/wars/StandDetailsTool.h"
#include "model/wars/WinConditionTool.h"
#include "net/Ask.h"
#include "net/screens/PVPData.h"
#include "standin/world/Seasons.h"
#include "support/OnlineStage.h"
#include "support/SampleSession.h"
#include "ui/account/LogoLayer.h"
#include "ui/battle/result/BattleEndLayer.h"
#include "ui/battle/result/BattleOutcome.h"
#include "ui/battle/result/BattleReport.h"
#include "ui/battle/result/ResultRequests.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/EliteArmyData.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr int kMedicine = 2001;
// An index into heroes. The first twin has index 26 and therefore hero id 27, so the same number
// means the second twin as an index and the first as an id.
constexpr int kSecondTwin = 27;  // stands on the field in the enemy's turn

// Heroes are counted in two ways: history->heroes, army and dispatchMap use an index from 0, while
// join(), levelOf() and the server's messages use an id that is one higher. Hero 7 is heroes[6].
class BattleResultTest : public testing::Test, public SampleSession {
protected:
    /// Four own heroes against three enemies, of whom one still stands, in round 5.
    void fight(int warId) {
        history->BattleMode = qmData->warMap.row(warId)->battleMode;
        history->battleWarId = warId;
        // Every arena fight takes the next better rank, beginning with 9, and must be announced
        // before the battle is prepared.
        if (history->BattleMode == BattleModes::Arena) announceArenaFight(--arenaRank);
        history->ownList.clear();
        for (const int hero : {0, 1, 2, 3}) history->ownList.push_back(&history->heroes[hero]);
        // The own line-up has to be in place for this call. The enemies are filled in after it,
        // replacing whatever the list held.
        history->prepareBattle(true);
        history->enemyList.clear();
        for (const int hero : {46, 100, 101}) {
            HistoryActor& enemy = history->heroes[hero];
            enemy.setActorIdAttribute("ACTOR_LEVEL", 14, false);
            // Indexes 46 and 100 have fallen with -4 HP and 101 stands with 30, so reports count
            // two kills.
            enemy.setActorIdAttribute("CUR_HP", hero == 101 ? 30 : -4, false);
            history->enemyList.push_back(&enemy);
        }
        // Round 5 of 15 leaves 10 rounds, which the season's figures below report.
        history->curRound = 5;
        history->maxRound = 15;
        tracked.StartBattleSetCondition();
    }
    /// The server counts only a fight that it knows of.
    static void announceArenaFight(int rank) {
        PVPData& arena = *PVPData::getInstance();
        PVPArrayInfo defence{.IsInit = true, .ArrayID = 1, .items = {}};
        for (int place = 0; place < 6; ++place) defence.items[place] = {place, place, place + 1};
        Ask(&arena, "saveDefLineup", SignedRequest().addUnsignedJson("defLineup", defence.text()).addToken())
            .then({});
        // The defence has to be saved before the fight is asked for, so the first answer is
        // awaited here. The second one brings the id that the arena's result refers to.
        settle();
        Ask(&arena, "validateOnOff", SignedRequest().add("num", rank).addToken())
            .then([&arena](const Json::Value& result) { arena.MarkID = result["tid"].asString(); });
        settle();
    }
    void useMedicine() {
        // Stock and record change together: the stock is what the player sees, the record is what
        // gets reported and what a defeat gives back.
        --history->consumables[kMedicine];
        tracked.AddBattleConsumes(kMedicine, 1);
    }
    void join(int heroId) {
        // The army's size is passed before the hero is pushed, so it is the index at which he will
        // stand.
        tracked.AddScriptActorElem(heroId, static_cast<int>(history->army.size()));
        history->army.push_back(heroId - 1);
        history->ownList.push_back(&history->heroes[heroId - 1]);
    }
    /// As the battle's controller does it.
    void end(bool lost) {
        if (!lost) tracked.BattleEndSetCondition();
        history->battleEndFlag = true;
        BattleEndLayer* const screen = BattleEndLayer::create(lost);
        if (lost)
            Director::instance().scene()->addChild(screen, 98);
        else
            SceneHandler::getInstance()->addFuncLayer(screen);
        for (HistoryActor* const unit : history->enemyList) unit->recoverState();
        history->clearSceneData();
        if (lost) tracked.BattleFailedSetDate();
        settle();
    }
    static bool showsVictory() { return shows("result_bg1.png"); }
    static bool showsDefeat() { return shows("war_sb1.png"); }
    static void goBack() {
        tap("battle_xyb1.png");
        EXPECT_FALSE(history->battleEndFlag);
        EXPECT_EQ(BattleEndLayer::current(), nullptr);
    }
    static Json::Value json(const std::string& text) {
        Json::Value value;
        EXPECT_TRUE(readJson(text, value));
        return value;
    }
    // Body of the request that a report made now would send. The server isn't asked, so it can be
    // called repeatedly while a test changes the battle.
    static Json::Value sent(bool lost) { return json(resultRequestOf(BattleReport(lost)).fields.body()); }
    static int levelOf(int heroId) {
        return history->heroes[heroId - 1].getActorIdAttributeValue("ACTOR_LEVEL");
    }

    int arenaRank = 10;  // of the last opponent
    WinConditionTool& tracked = *WinConditionTool::getInstance();
};

TEST_F(BattleResultTest, AVictoryPaysAndAllOfItIsThereAfterTheNextLogin) {
    fight(504);
    useMedicine();
    join(7);
    tracked.AddScriptCodeElem(300);
    // The two codes lie on either side of a border: 4999 is kept under its own war, 5000 under the
    // common key 99999. One flag each makes the 2 expected below.
    tracked.AddScriptCodeElem(4999);
    tracked.AddScriptCodeElem(5000);
    qmData->warMap.row(504)->starLimit.clear();
    end(false);
    EXPECT_FALSE(shows("st2.png")) << "the stars come one by one";
    game.frames(70);
    EXPECT_EQ(count("st1.png"), 2);
    EXPECT_TRUE(shows("+420"));
    // Five heroes are paid: the four who set out and hero 7, who joined.
    EXPECT_EQ(count("经验+360"), 5);
    EXPECT_EQ(std::ranges::count(OnlineStage::shown<Skeleton>(), "war_tx2", &Skeleton::movement), 5)
        << "all have gained a level";
    goBack();

    // The first pass checks what the client booked by itself. Then logIn() replaces it by the
    // server's state, and the second pass expects the same figures: 50000 + 420 gold, 20 - 1
    // medicines.
    for (const char* when : {"at once", "after the login"}) {
        SCOPED_TRACE(when);
        EXPECT_EQ(history->gold, 50420);
        EXPECT_EQ(history->consumables[kMedicine], 19);
        EXPECT_EQ(levelOf(4), 13);
        EXPECT_EQ(history->heroes[3].experience, 40);
        EXPECT_THAT(history->army, ElementsAre(0, 1, 2, 3, 4, 5, 6));
        EXPECT_TRUE(history->heroes[6].equipSlots[0].isGoods());
        EXPECT_EQ(history->mapProgress->getMapDateElem(504)->STAR, 3);
        EXPECT_EQ(history->warFlags[504][4999] + history->warFlags[99999][5000], 2);
        logIn("fengyuan");
    }
}

TEST_F(BattleResultTest, ADefeatPaysNothingAndCostsNothing) {
    fight(504);
    useMedicine();
    join(7);
    end(true);
    goBack();
    // Again the client is checked first and the server's state after the login. The medicine is
    // back at 20 and hero 7 has left the army.
    for (const char* when : {"at once", "after the login"}) {
        SCOPED_TRACE(when);
        EXPECT_EQ(history->gold, 50000);
        EXPECT_EQ(history->consumables[kMedicine], 20);
        EXPECT_EQ(levelOf(4), 10);
        EXPECT_FALSE(history->inArmy(6));
        EXPECT_FALSE(history->mapProgress->isPassed(504));
        logIn("fengyuan");
    }
}

TEST_F(BattleResultTest, EveryModeSendsItsResultAndShowsItsPanel) {
    qmData->actSceneMap.row(1001)->type = 2;
    // War 901 becomes the city duel by this id and reports with cityPVPFinish, while its neighbour
    // 900 reports with warEnd.
    CityPVPData::getInstance()->WarId = 901;
    // Gives the player on the server the season that is running by the server's own clock, for the
    // season war in the list.
    server.withWorld([](World& world) {
        world.accountNamed("fengyuan").player.record<SeasonPart>().seasonId =
            Season::running(world.tables.rows("server_season")[0], world.clock).id();
    });
    // The request for a defeat defaults to that for a victory, so it is written out just where the
    // two differ. In 1801 and 1701 even a lost fight ends with the victory panel.
    constexpr struct {
        int war;
        const char *won, *lost = won;
        bool victoryWhenLost = false;
    } kCases[] = {{503, "warEnd"},
                  {1001, "techWarEnd"},
                  {1002, "warEnd"},
                  {1101, "warEnd"},
                  {2001, "warEnd"},
                  {1201, "warEnd"},
                  {1301, "warEnd"},
                  {1401, "warEnd"},
                  {1501, "guildWarEnd", "warEnd"},
                  {1601, "warEnd"},
                  {2301, "finishPVP"},
                  {2201, "warEnd"},
                  {1901, "warEnd"},
                  {2501, "warEnd"},
                  {2601, "cityWarSuccess", "cityWarFail"},
                  {1801, "warEnd", "warEnd", true},
                  {1701, "warEnd", "warEnd", true},
                  {2401, "warEnd"},
                  {900, "warEnd"},
                  {901, "cityPVPFinish"},
                  {2701, "seasonWarEnd"}};
    for (const auto& mode : kCases)
        for (const bool lost : {false, true}) {
            SCOPED_TRACE(std::to_string(mode.war) + (lost ? " lost" : " won"));
            const char* const request = lost ? mode.lost : mode.won;
            // Many modes share a request name, so the count is compared with the one before the
            // fight: exactly one more, neither a missing nor a doubled report.
            const int before = server.received(request);
            fight(mode.war);
            end(lost);
            EXPECT_EQ(server.received(request), before + 1);
            EXPECT_EQ(showsVictory(), !lost || mode.victoryWhenLost);
            // Exactly one of the two panels has to be up.
            EXPECT_NE(showsDefeat(), showsVictory());
            EXPECT_FALSE(lost && shows("war_sl1.png"));
            EXPECT_EQ(shows(LL("battletishi06")), showsDefeat() && mode.war != 2701);
            goBack();
        }
    // The server has objected to none of the requests, so their contents fit as well as their
    // names.
    EXPECT_EQ(server.control("complaints"), "");
    EXPECT_TRUE(CityData::getInstance()->IsFail && CityPVPData::getInstance()->mIsFail);
    EXPECT_TRUE(StandDetailsTool::getInstance()->isFirstPass(2701));

    // A copy is needed, since the login replaces the map it is compared with.
    auto counted = history->playerInfo->warCountMap;
    --counted[1701][0];  // the client books a lost random war too; the server knows better
    logIn("fengyuan");
    for (const auto& [warId, counts] : counted)
        EXPECT_EQ(history->playerInfo->warCountMap[warId][0], valueAt(counts, 0)) << "wins of " << warId;
    // The loop's operator[] has added an entry for a war the server didn't list, so what this
    // still finds is a war that just the server counts.
    EXPECT_EQ(history->playerInfo->warCountMap.size(), counted.size());
}

TEST_F(BattleResultTest, ScoresAndStars) {
    fight(501);  // won in time and without losses, but with an item
    ActionGain healing;
    healing.goods = qmData->dic_item.row(kMedicine);
    // Notes the use of an item in the conditions, which costs one of the three stars.
    tracked.BattleSetCondition(&healing, history->ownList[0]);
    tracked.BattleEndSetCondition();
    // 133.3 for the kills, 90 since the lord outranks 42 / 4, 266.7 for speed, 200 for the conditions
    EXPECT_EQ(sent(false)["score"], 690);
    EXPECT_EQ(sent(false)["star"], 2);
    EXPECT_EQ(sent(true)["star"], 1);
    // Round 90 lies far beyond the limit of 15. The score must end at 1 and not fall to 0 or
    // below.
    history->curRound = 90;
    EXPECT_EQ(sent(false)["score"], 1);

    fight(1201);
    EXPECT_EQ(sent(false)["score"], 433);
    // Without enemies and with a round limit of 0 the divisors of the score become 0.
    history->enemyList.clear();
    qmData->warMap.row(1201)->round = 0;
    EXPECT_EQ(sent(false)["score"], 150) << "a quotient by 0 is 0";

    fight(1407);
    history->battleSubStage = 3;
    EXPECT_EQ(sent(false)["star"], 7) << "the first mirror of the third stage";

    qmData->warMap.row(2401)->stage = 3;
    fight(2401);
    history->battleSubStage = 3;
    history->heroes[1].setHeroType(1);
    history->heroes[1].partnerIndex = 27;
    // The stage is appended to the war's number as two digits: 2401 * 100 + 3. The partner at
    // index 27 is sent as hero 28, directly after the hero he belongs to.
    EXPECT_EQ(sent(false)["warID"], 240103);
    EXPECT_EQ(sent(false)["mapID"], 9998);
    EXPECT_EQ(sent(false)["heroes"], json("[1,2,28,3,4]"));
}

TEST_F(BattleResultTest, APoorWinKeepsTheItemsOnBothSides) {
    // War, stars to be won, and whether that is too poor a result to charge the items. The border
    // differs by war: in 503 one star is enough, in 2201 it takes three.
    constexpr struct {
        int war, stars;
        bool isPoor;
    } kWins[] = {{503, 0, true}, {503, 1, false}, {2201, 2, true}, {2201, 3, false}};
    // The stock is carried from case to case, since the server remembers it: 20, 19, 19, 18.
    for (int held = 20; const auto& [war, stars, isPoor] : kWins) {
        SCOPED_TRACE(std::to_string(war) + " with " + std::to_string(stars));
        fight(war);
        // A limit of 0 is met and one of 9 isn't, so the number of zeros is the number of stars.
        for (int star = 0; star < 3; ++star) qmData->warMap.row(war)->starLimit[star] = star < stars ? 0 : 9;
        useMedicine();
        held -= !isPoor;
        end(false);
        EXPECT_TRUE(showsVictory());
        // Checked before and after the login, as client and server decide for themselves whether
        // to charge the medicine.
        EXPECT_EQ(history->consumables[kMedicine], held);
        logIn("fengyuan");
        EXPECT_EQ(history->consumables[kMedicine], held);
    }
}

TEST_F(BattleResultTest, TheEliteArmysDamageOutlastsTheRestoringOfTheUnits) {
    fight(1801);
    EliteArmyData::getInstance()->HasRefresh = true;
    EliteArmyData::getInstance()->Hid = 102;
    history->bossUnits = {{47, 2}, {102, 2}};
    // 200 + 34 is the 234 expected both in the request and on the panel.
    const auto hurt = [] {
        history->heroes[46].enemyDamageTaken = 200, history->heroes[101].enemyDamageTaken = 34;
    };
    hurt();
    const std::string total = std::to_string(history->heroes[46].getTotalAbility(Ability::Hp));
    // Heroes are listed by id, so index 46 is 47. His -4 HP are sent as 0, and the closing entry
    // 99999 carries the summed damage.
    EXPECT_THAT(
        resultRequestOf(BattleReport(true)).fields.body(),
        HasSubstr(R"("heroesHp":[{"hid":47,"hp":0},{"hid":102,"hp":30},{"hid":0,"hp":0},{"hid":99999,"hp":)" +
                  total + R"(,"hurt":234}])"));
    hurt();
    // end() restores the enemies before the answer comes, so the 234 on the panel must have been
    // kept from before that.
    end(true);
    EXPECT_TRUE(shows(LL("dslsx") + std::string("234")));
    *EliteArmyData::getInstance() = {};
}

TEST_F(BattleResultTest, SeasonAndRaceReportTheirFigures) {
    fight(2701);
    StandDetailsTool::getInstance()->warList[2701] = 2711;
    history->bossUnits = {{47, 2}};
    // The third own hero falls too: he is the 3 in quit_hero_list and leaves three of four alive.
    history->heroes[2].setActorIdAttribute("CUR_HP", -9, false);
    useMedicine();
    const Json::Value season = sent(true), &figures = season["eliteSeaonScore"];
    EXPECT_EQ(season["win"], -1);
    EXPECT_EQ(season["quit_hero_list"], json("[3]"));
    // The server knows items by an id of the player's own stock, not by the item number.
    EXPECT_EQ(season["consume"][0]["id"], history->consumableNetIds[kMedicine]);
    // Of the two fallen enemies, 47 is listed in bossUnits and counts as the boss, the other as a
    // soldier.
    for (const auto& [name, value] : {std::pair{"iBossNum", 1},
                                      {"iEliteNum", 0},
                                      {"iSoldierNum", 1},
                                      {"iOwnLiveNum", 3},
                                      {"iSurplusDepartureNum", 4},
                                      {"iSurplusRound", 10},
                                      {"iUsePropsNum", 1}})
        EXPECT_EQ(figures[name], value) << name;
    StandDetailsTool::getInstance()->clearStandDetails();

    ActSceneInfo& race = *qmData->actSceneMap.row(1001);
    race.type = 2;
    // Maps the race's number for a unit to an index in heroes. The hero at index 2 is therefore
    // reported as 40, and one who isn't in the map as 0.
    race.heroUnits = {{40, 2}};
    fight(1001);
    tracked.AddBattleConsumes(kMedicine, 2);
    const Json::Value result = sent(false);
    EXPECT_EQ(result["heroes"][0]["hid"], 0);
    EXPECT_EQ(result["heroes"][2]["hid"], 40);
    EXPECT_EQ(result["heroes"][2]["rHp"], 0);
    EXPECT_EQ(result["kill"], 2);
    end(false);
    EXPECT_TRUE(shows(LL("bencijifen") + std::string("700")));
    EXPECT_EQ(race.items[kMedicine], 2);

    // The map knows the first twin, at index 26, while the second one stands on the field. The
    // report must still find the number 27.
    race.heroUnits = {{kSecondTwin, kSecondTwin - 1}};
    fight(1001);
    history->ownList[1] = &history->heroes[kSecondTwin];
    EXPECT_EQ(sent(false)["heroes"][1]["hid"], kSecondTwin);
}

TEST_F(BattleResultTest, ASeasonWarNotesTheFirstOfTheTwinsWhoeverStandsThere) {
    fight(2701);
    history->ownList[1] = &history->heroes[kSecondTwin];
    EXPECT_EQ(sent(false)["heroes"], json("[1,27,3,4]"));
    // An empty reply will do, as the heroes used are noted from the report itself.
    applyResult(BattleReport(false), {});
    EXPECT_THAT(StandDetailsTool::getInstance()->getMapBossActor(2701), ElementsAre(1, 3, 4, 27));
    StandDetailsTool::getInstance()->clearStandDetails();
}

TEST_F(BattleResultTest, JoinedHeroesStayOnlyWhenTheServerNamesThem) {
    fight(503);
    for (const int heroId : {8, 9, 10, 11}) join(heroId);
    // Hero 11 is under control when the battle ends and has to be found on the enemy's side
    // afterwards.
    history->heroes[10].controlRounds = 2;
    // His old level already equals the 30 in the reply, so hero 2 must not be listed among the
    // level-ups, though he really is at 30 afterwards.
    history->heroes[1].setActorIdAttribute("ACTOR_OLDLEVEL", 30, false);
    history->heroes[1].savedQuality = 4;
    // A reply with gaps and nonsense: gold as text, a hero without a level, and unknown ids for a
    // hero, an item and a war. These are passed over while the usable entries beside them still
    // count. Of the four who joined, just hero 9 is named, so index 8 alone is added to the army.
    const BattleOutcome outcome = applyResult(BattleReport(false), json(R"({"gold": "much",
        "hero": [{"heroID": 9, "lv": 3}, {"heroID": 2, "lv": 30}, {"heroID": 3}, {"heroID": 98765, "lv": 2}],
        "goods": [{"goodID": 98765, "count": 1}, {"goodID": 3007, "count": 2}], "openWarID": [1102, 98765]})"));
    EXPECT_THAT(history->army, ElementsAre(0, 1, 2, 3, 4, 5, 8));
    EXPECT_EQ(history->ownList.size(), 5u);
    EXPECT_EQ(history->enemyList.back(), &history->heroes[10]);
    EXPECT_THAT(outcome.levelUps, ElementsAre(9));
    EXPECT_EQ(history->heroes[1].quality, 4);
    EXPECT_EQ(levelOf(2), 30);
    EXPECT_EQ(levelOf(3), 10);
    EXPECT_EQ(outcome.rewards, (IntMap{{3007, 2}}));
    EXPECT_EQ(history->gold, 50000);
    EXPECT_EQ(history->scenarioProgress[301][1102], 1);
    // The lowest int as a balance must not drag the sum below zero: a reply with 500 leaves
    // exactly 500.
    history->gold = std::numeric_limits<int>::min();
    applyResult(BattleReport(false), json(R"({"gold": 500, "jadeSeal": 7})"));
    EXPECT_EQ(history->gold, 500);
    EXPECT_EQ(history->jadeSeal, 7);
}

TEST_F(BattleResultTest, AnUnreadReplyIsAskedForAgainAndPaysOnce) {
    int gold = history->gold;
    for (const Fault fault :
         {Fault(Fault::CloseConnection), Fault(Fault::BreakJson), Fault(Fault::Refuse, 124)}) {
        // The first two answers are spoilt and the third gets through, which matches the two taps
        // on the button below.
        server.misbehave("warEnd", fault, 2);
        fight(500);
        end(false);
        for (int tries = 0; tries < 2; ++tries) {
            // While the outcome is unknown, neither panel may appear and no gold may be booked.
            EXPECT_FALSE(showsVictory() || showsDefeat());
            EXPECT_EQ(history->gold, gold);
            game.frames(10);
            tap("imgtxt4_1.png");
        }
        EXPECT_TRUE(showsVictory());
        goBack();
        logIn("fengyuan");
        // The sum is read after a login, so it is the server's. It has grown by 200 once, although
        // the same result was sent three times.
        EXPECT_EQ(history->gold, gold += 200);
    }
}

TEST_F(BattleResultTest, NoModeWinsWithoutTheServer) {
    qmData->actSceneMap.row(1001)->type = 2;
    // A refusal with code 5 is final, unlike the 124 above that is asked again. It turns the
    // victory into a defeat even in 1801 and 1701, which otherwise show a victory for lost fights.
    for (const auto& [warId, request] : {std::pair{500, "warEnd"},
                                         {1801, "warEnd"},
                                         {1701, "warEnd"},
                                         {1001, "techWarEnd"},
                                         {2301, "finishPVP"},
                                         {2701, "seasonWarEnd"}}) {
        SCOPED_TRACE(warId);
        server.misbehave(request, {Fault::Refuse, 5});
        fight(warId);
        // War 1001 is a race with its own stock, so the player's medicine isn't touched there.
        if (warId != 1001) useMedicine();
        end(false);
        EXPECT_TRUE(showsDefeat());
        EXPECT_TRUE(shows("服务器正在维护。"));
        // The medicine used has been given back.
        EXPECT_EQ(history->consumables[kMedicine], 20);
        goBack();
    }
}

TEST_F(BattleResultTest, AForgedReplyShowsItsNoticeAboveADefeatToo) {
    for (const bool lost : {false, true}) {
        server.misbehave("warEnd", Fault::SignWrongly);
        fight(500);
        end(lost);
        EXPECT_FALSE(showsVictory());
        // The notice has to be the last of the layers shown, even above a defeat's panel, which
        // end() puts straight into the scene at 98.
        EXPECT_EQ(OnlineStage::shown<VxLayer>().back(), OnlineStage::shown<ShortcutFunctionLayer>().at(0));
        logIn("fengyuan");
        // Logging in must also take down the panel that was left open.
        EXPECT_EQ(BattleEndLayer::current(), nullptr);
    }
}

TEST_F(BattleResultTest, AClosedAccountIsBackAtTheLoginEvenAfterADefeat) {
    logIn("fengjin");
    fight(500);
    end(true);
    // The closed account is thrown back to the logo, so the panel that end() has just created must
    // be gone.
    EXPECT_EQ(BattleEndLayer::current(), nullptr);
    EXPECT_EQ(OnlineStage::shown<LogoLayer>().size(), 1u);
    EXPECT_TRUE(shows("战报有异，此账号已被封停。"));
}

TEST_F(BattleResultTest, GarbledRepliesLeaveAPanel) {
    for (int seed = 1; seed <= 12; ++seed) {
        // The seed picks how the reply is garbled, so a failing case can be repeated by its
        // number. Odd seeds fight 504, even ones 1101.
        server.misbehave("warEnd", {Fault::Garble, seed});
        fight(seed % 2 ? 504 : 1101);
        // An earlier reply may have been readable enough to keep hero 7, and joining again would
        // put him into the army twice.
        if (!history->inArmy(6)) join(7);
        end(false);
        EXPECT_TRUE(showsVictory()) << seed;
        goBack();
    }
}

TEST_F(BattleResultTest, ContinueKeepsTheLineUpAndTheGuideShowsNoTips) {
    fight(1901);
    // Changes the line-up so that it can be told from the usual one. Continuing must keep each
    // place, with one exception: the second twin is noted as the first, index 26.
    std::swap(history->ownList[0], history->ownList[3]);
    history->ownList[1] = &history->heroes[kSecondTwin];
    end(false);
    EXPECT_TRUE(shows(LL("gjslendcurfloor") + std::string("1")));
    tap("battle_xyb2.png");
    EXPECT_FALSE(history->battleEndFlag);
    EXPECT_EQ(history->dispatchMap, (IntMap{{0, 3}, {1, kSecondTwin - 1}, {2, 2}, {3, 0}}));

    GuideTool::getInstance()->setIsOpenGuide(true);
    fight(500);
    end(true);
    // The guide is a singleton and is closed again at once, as it would otherwise stay open for
    // later tests. The panel was built while it was open, which is what counts here.
    GuideTool::getInstance()->setIsOpenGuide(false);
    EXPECT_TRUE(shows("war_sb2.png"));
    EXPECT_FALSE(shows(LL("battletishi01")));
}

}  // namespace
