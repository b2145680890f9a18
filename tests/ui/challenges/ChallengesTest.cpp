/*
 * Checks the rules behind the challenge screens: the expedition ladder, wolf guards, ranking board
 * and trial tower. The tests take two paths. Some hand a JSON reply straight to a model and read
 * back its fields, others open a layer in the sample session, tap pictures and look at what is
 * shown or which requests the server received. The models share long-lived state, such as the
 * ladder singleton, the global history and a static floor list, so a test sets the fields it
 * depends on before it opens a screen.
 */
#include <gtest/gtest.h>

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "support/SampleSession.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/challenges/expedition/LadderLayer.h"
#include "ui/challenges/guards/GuardLayer.h"
#include "ui/challenges/ranking/RankingBoard.h"
#include "ui/challenges/trial/GJSLFloorLayer.h"
#include "ui/challenges/trial/GJSLSprite.h"
#include "ui/modes/BloodyBattleSelectLayer.h"

namespace {

// A text that can't be parsed is recorded as a failure, but the test goes on with whatever value
// was left.
Json::Value replyOf(const std::string& text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value));
    return value;
}

class ChallengesTest : public testing::Test, public SampleSession {
protected:
    BattleLadder& ladder = *BattleLadder::getInstance();
};

TEST_F(ChallengesTest, TheExpeditionFindsAPositionInTheFirstLineUpThatHasIt) {
    // War 8 carries a number where a list of line-ups belongs and is dropped, which leaves one
    // entry, for war 7.
    ladder.LoadBattleLadderData(replyOf(R"({"openWar": [7], "data": {"8": 1, "7": [
        {"hero": [{"heroID": 2, "index": 1}, {"heroID": 3, "index": 1}]},
        {"hero": [{"heroID": 4, "index": 1}, {"heroID": 5, "index": 2}]}]}})"));
    // This reply has no "data", and its list of open wars is not taken over either: war 7 stays
    // the open one.
    ladder.LoadBattleLadderData(replyOf(R"({"openWar": [9]})"));
    EXPECT_EQ(ladder.GetLadderOpenWarData(), std::set{7});
    EXPECT_EQ(ladder.GetLadderHeroData().size(), 1u);

    int lineUp = -1;
    // Heroes 2 and 3 both claim position 1 in the first line-up, and the later entry wins. Hero 4
    // holds that position too, but in the second line-up, which is searched only if the first has
    // no match.
    EXPECT_EQ(ladder.getIndexHeroElem(7, 1, lineUp)->HeroID, 3);
    // Position 2 occurs only in the second line-up, so the out parameter becomes 1, counted from
    // zero.
    EXPECT_EQ(ladder.getIndexHeroElem(7, 2, lineUp)->HeroID, 5);
    EXPECT_EQ(lineUp, 1);
    EXPECT_EQ(ladder.getIndexHeroElem(7, 3, lineUp), nullptr);
}

TEST_F(ChallengesTest, TheLadderOpensOnTheFoughtLevelOrTheLastOpenOneWithinItsPages) {
    ladder.LoadBattleLadderData(replyOf(R"({"openWar": [1201, 1202, 1203, 1204, 1205],
        "data": {"1201": [{}], "1202": [{}], "1203": [{}], "1204": [{}], "1205": [{}]}})"));
    // In expedition mode level 1202 counts as the fought one and leads to day 1. In campaign mode
    // the same number says nothing about the ladder, so the last open level decides and day 2
    // appears.
    for (const auto& [mode, day] :
         {std::pair<int, const char*>{BattleModes::Campaign, "第2天"}, {BattleModes::Expedition, "第1天"}}) {
        history->BattleMode = mode;
        history->battleWarId = 1202;
        LadderLayer::open();
        EXPECT_TRUE(shows(day));
        tap("close.png");
    }
}

TEST_F(ChallengesTest, AnExpeditionLevelThatTheTablesLackCantBeFought) {
    ladder.LoadBattleLadderData(
        replyOf(R"({"openWar": [1201, 9999], "data": {"1201": [{}], "9999": [{}]}})"));
    LadderLayer::open();
    // Level 9999 is open according to the server but has no row in the tables, so tapping it must
    // not make it the current war. Level 1201 then shows that a tap on a known level does.
    tap("stalker_gk2.png");
    EXPECT_NE(history->battleWarId, 9999);
    tap("stalker_gk1.png");
    EXPECT_EQ(history->battleWarId, 1201);
}

TEST_F(ChallengesTest, AWolfStageShowsAllItsGuardsThoughItHasFewerPlacesNow) {
    constexpr int kOnePlace = 1302;
    // The pairs are place and hero id. Two guards are stored for a stage with a single place, and
    // both names must still be drawn.
    history->mapProgress->GetBattleWolfData()->SetWolfGuardData(kOnePlace, {{0, 2}, {1, 3}});
    SceneHandler::getInstance()->addFuncLayer(GuardLayer::create(kOnePlace, nullptr));
    for (const int heroId : {2, 3}) EXPECT_TRUE(shows(qmData->dic_hero.row(heroId - 1)->name)) << heroId;
}

TEST_F(ChallengesTest, TheOwnPowerIsThatOfTheOwnRow) {
    // With rank 2 the own power comes from that row, so 777 is on screen twice: in the list and as
    // the own value. Rank 0 matches no row, so the player's total is used and appears once.
    for (const auto& [myRank, power] : {std::pair{2, 777}, {0, history->playerInfo->TotalCP}}) {
        // The board of the previous round has to go first, or its numbers would be counted too.
        SceneHandler::getInstance()->removeFuncLayer();
        Json::Value board = replyOf(R"({"ranks": [{"rank": 1, "score": 888}, {"rank": 2, "score": 777}]})");
        board["myRank"] = myRank;
        openRankingBoard(board, RankingBoard::World);
        EXPECT_EQ(count(std::to_string(power)), myRank == 2 ? 2 : 1) << myRank;
    }
}

TEST_F(ChallengesTest, ACountryOfTheTrialOpensToWhoHasAllTheHeroesThatItAsksFor) {
    // Heroes 2 and 19 are both required. The second army has 19 but lacks 2 and is turned away;
    // the third has both, in another order.
    const GJSLMap country{.openHero = {{0, 2}, {1, 19}}};
    for (const auto& [heroIds, isOpen] :
         {std::pair{std::vector{1, 2, 3}, false}, {{1, 3, 19, 20}, false}, {{19, 1, 2}, true}}) {
        history->army.clear();
        for (const int heroId : heroIds) history->army.push_back(heroId - 1);
        EXPECT_EQ(GJSLData{.row = &country}.isOpen(), isOpen) << testing::PrintToString(heroIds);
    }
}

TEST_F(ChallengesTest, AGroupOfFloorsIsCurrentFromItsFootToBelowItsTop) {
    using enum FloorData::State;
    // The group under test holds floors 3 and 4. With 1 floor cleared, floor 2 still bars the way;
    // with 2 or 3 the next floor lies inside the group; with 4 the group is done.
    for (const auto& [cleared, state] : {std::pair{1, Locked}, {2, Current}, {3, Current}, {4, Cleared}}) {
        Json::Value result;
        result["floor"] = cleared;
        EXPECT_EQ(FloorData::listOf(2, result).at(1).state(), state) << cleared;  // floors 3 and 4
    }
}

TEST_F(ChallengesTest, OnlyTheFirstKillersChestIsReady) {
    // Three groups have the same box status, so the first killer decides: only the chest whose
    // killer is the player is ready. Group 5 names no killer and counts as opened, the fourth
    // group is absent from the reply and stays closed, and the unknown id 99 is ignored.
    const auto groups = FloorData::listOf(2, replyOf(R"({"listInfo": [
        {"listId": 3, "boxStatus": 1, "hasFirstKill": true, "firstKillMan": {"name": "沈砚"}},
        {"listId": 4, "boxStatus": 1, "hasFirstKill": true, "firstKillMan": {"name": "阿禾"}},
        {"listId": 5, "boxStatus": 1}, {"listId": 99, "boxStatus": 1}]})"));
    EXPECT_EQ(std::tuple(groups[0].box, groups[1].box, groups[2].box, groups[3].box),
              std::tuple(FloorData::Ready, FloorData::Opened, FloorData::Opened, FloorData::Closed));
}

TEST_F(ChallengesTest, AResultWithoutContentLeavesTheChestReady) {
    // The request succeeds but brings a null value. The chest must then keep its ready picture.
    server.handle("openFirstKillBox", {"listId gameToken", [](const Call&) { return Json::Value(); }});
    SceneHandler::getInstance()->addFuncLayer(GJSLFloorLayer::create(2, replyOf(R"({"listInfo": [
        {"listId": 3, "boxStatus": 1, "hasFirstKill": true, "firstKillMan": {"name": "沈砚"}}]})")));
    for (const char* target : {"gj_box2.png", "imgtxt4_5.png"}) {
        game.frames(40);
        tap(target);
    }
    EXPECT_EQ(server.received("openFirstKillBox"), 1);
    EXPECT_TRUE(shows("gj_box2.png"));
}

TEST_F(ChallengesTest, AFailedWayBackDropsTheLineUpAndALoginTheCountry) {
    logIn("laojiang");
    // Whichever of the three requests is refused, the line-up is emptied, and the refused request
    // is not sent a second time.
    for (const std::string request : {"isOpenGroup", "getCountry", "getCountryList"}) {
        GJSLFloorLayer::ms_iFloorList = 1;
        history->dispatchMap = {{0, 1}};
        server.control("fault " + request + "=refuse");
        BloodyBattleSelectLayer::open(BattleModes::TrialTower);
        settle();
        EXPECT_TRUE(history->dispatchMap.empty()) << request;
        EXPECT_EQ(server.received(request), 1);
    }
    logIn("fengyuan");
    // The floor list is static and outlives its layer, so a login has to reset it, or the next
    // player would start in the previous one's country.
    EXPECT_EQ(GJSLFloorLayer::ms_iFloorList, 0);
}

}  // namespace
