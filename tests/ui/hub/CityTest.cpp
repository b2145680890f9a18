/*
 * Drives the city screen against a sample server: replies are prepared with answer(), the hub is
 * entered, touches or frames are played, and the screen and the stored history are compared. The
 * order matters, since entering the hub is what sends the requests, so a reply must be in place
 * before enter() is called. enter() also removes the hub that is still open, which lets the tests
 * tell a new login from a return to the city. Several tests remove the hub early to show that
 * replies reach the stored state without it.
 */
#include "app/SceneHandler.h"
#include "base/Deadline.h"
#include "data/FunctionConst.h"
#include "host/TouchBlocks.h"
#include "standin/world/Purchases.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/hub/HubRequests.h"
#include "ui/hub/OpenHub.h"
#include "ui/hub/TitleBarLayer.h"

using namespace engine;

using City = OpenHub;

// Each gate is tried one level below its limit and at it: Daily stays shut at 24 and opens at 25.
// The tavern depends on the army instead, open with four heroes and shut with three.
TEST_F(City, GatesOpenAtTheirLevelAndArmySize) {
    enter();
    for (const auto& [building, level] : {std::pair{Building::Daily, 25},
                                          {Building::Arena, 30},
                                          {Building::Ranking, 50},
                                          {Building::Store, 50}})
        for (const int reached : {level - 1, level}) {
            history->heroes[0].setActorIdAttribute("ACTOR_LEVEL", reached, false);
            EXPECT_EQ(cityBuilding(building).gate(false), reached == level) << reached;
        }
    history->army.resize(4);
    EXPECT_TRUE(cityBuilding(Building::Tavern).gate(false));
    history->army.resize(3);
    // Asking with false only tests the gate, so nothing may appear or block touches up to here.
    // Going through enterBuilding() does explain the refusal to the player.
    EXPECT_EQ(host::touchBlock(), "") << "nothing was to be told";
    EXPECT_FALSE(enterBuilding(Building::Tavern));
    StartedGame::frames(10);
    EXPECT_TRUE(shows(LL("pubdrinkopen")));
}

TEST_F(City, KeepsItsViewUntilTheNextLoginAndNeverShowsItsEdge) {
    enter();
    stroke({{100, 130}, {400, 130}});
    // A drag that would pass the edge is refused as a whole, not shortened: 300 + 100 exceeds the
    // limit of 390, so the offset stays at 300 and doesn't become 390.
    stroke({{100, 130}, {200, 130}});
    EXPECT_EQ(Net_HomePage::ms_fOffsetX, 300) << "only 90 were left";
    // Returning without a new login keeps the offset, so the post house is now found 300 further
    // right. After enter() with its default, it is back at its usual place.
    enter(false);
    stroke({kPostHouse + Vec2{300, 0}});
    EXPECT_TRUE(shows("mail_bg1.png"));

    SceneHandler::getInstance()->removeFuncLayer();
    enter();
    stroke({kPostHouse});
    EXPECT_TRUE(shows("mail_bg1.png"));
}

TEST_F(City, ADraggedOrCancelledPressOpensNothing) {
    enter();
    // The press ends where it began, but it was 11 away in between, and that is enough to make it
    // a drag for good. A distance of 10, as in the last stroke, still counts as a tap.
    stroke({kPostHouse, kPostHouse + Vec2{11, 0}, kPostHouse});
    StartedGame::events().touchBegan(0, kPostHouse);
    StartedGame::events().touchCancelled(0);
    stroke({kSky});
    EXPECT_FALSE(shows("mail_bg1.png"));
    stroke({kPostHouse, kPostHouse + Vec2{10, 0}});
    EXPECT_TRUE(shows("mail_bg1.png"));
}

TEST_F(City, LeavingDuringAPressBounceReleasesTheTouches) {
    enter();
    StartedGame::events().touchBegan(0, kPostHouse);
    StartedGame::events().touchEnded(0, kPostHouse);
    // The tap has been accepted and touches are blocked while the bounce runs. If the hub left now
    // without lifting the block, the next one could not be touched.
    ASSERT_NE(host::touchBlock(), "");
    Net_HomePage& next = enter(false);
    StartedGame::frames(20);
    EXPECT_EQ(host::touchBlock(), "");
    EXPECT_FALSE(shows("mail_bg1.png"));
    // The old hub may be destroyed after the new one has registered itself, and must not clear the
    // new one's entry when that happens.
    EXPECT_EQ(Net_HomePage::current(), &next) << "the old one died after it";
    EXPECT_NE(TitleBarLayer::inSlot(BarSlot::Hub), nullptr);
}

TEST_F(City, RepliesAreStoredWithoutAHubAndReplaceItsIcons) {
    answer("getPrizeDraw", R"({"hasPrizeDraw": true, "prizeDraw": {"point": 7}})");
    // Mixes usable entries with a war of few fields, a bare number and wrong types. Dates are cut
    // to month and day, so 2021-07-15T00:00:00 becomes 07-15. A date that is too short or no
    // string becomes empty, and a type written as a string becomes 0.
    answer("getAllActivityWar", R"({"activityWars": [
        {"warID": 1002, "type": 2, "startDate": "2021-07-15T00:00:00", "endDate": "2021-07-20"},
        {"warID": 77}, 5, {"warID": 1001, "type": "1", "startDate": "202", "endDate": 4}]})");
    // Opening sends the requests; the hub is then removed at once, so the replies come in with no
    // hub to receive them.
    Net_HomePage::open(true)->removeFromParent();
    settle();
    EXPECT_EQ(history->drawPoints, 7);
    const ActSceneInfo &race = *qmData->actSceneMap.row(1002), &hunt = *qmData->actSceneMap.row(1001);
    EXPECT_EQ(std::tie(race.type, race.startDate, race.endDate), std::tuple(2, "07-15", "07-20"));
    EXPECT_EQ(std::tie(hunt.type, hunt.startDate, hunt.endDate), std::tuple(0, "", ""));

    const auto icons = [] {
        return std::array{count("xydb_icon.png"), count("icon_fbs1.png"), count("icon_fbs2.png")};
    };
    const auto askAgain = [] {
        HubRequests::getInstance()->sendStartUpRequests();
        settle();
    };
    enter(false);
    EXPECT_EQ(icons(), (std::array{1, 1, 1}));
    // The same answers a second time must leave one icon of each kind, not two.
    askAgain();
    EXPECT_EQ(icons(), (std::array{1, 1, 1}));
    EXPECT_EQ(history->mailCount, 3);

    // A number where a boolean belongs, or an object where a list belongs, says nothing about the
    // icons, so they stay. Only a real false and a real empty list, answered next, take them away.
    answer("getPrizeDraw", R"({"hasPrizeDraw": 0, "prizeDraw": []})");
    answer("getAllActivityWar", R"({"activityWars": {}})");
    askAgain();
    EXPECT_EQ(icons(), (std::array{1, 1, 1}));
    answer("getPrizeDraw", R"({"hasPrizeDraw": false})");
    answer("getAllActivityWar", R"({"activityWars": []})");
    askAgain();
    EXPECT_EQ(icons(), (std::array{0, 0, 0}));
    // The points outlive the icon, as the last reply named no new number.
    EXPECT_EQ(history->drawPoints, 7);
}

TEST_F(City, AtMidnightItLooksForTheLettersOfTheEvening) {
    answer("getAllEmail", R"({"emails": []})");
    enter();
    ASSERT_EQ(history->mailCount, 0);
    answer("getAllEmail", R"({"emails": [{"id": "a", "statu": 1}]})");
    // Moves the clock on by one day, 24 × 60 × 60 seconds. The 70 frames then give the running hub
    // a little over a second to notice it.
    Deadline::skip(86'400);
    StartedGame::frames(70);
    settle();
    EXPECT_EQ(history->mailCount, 1);
}

TEST_F(City, LostOrdersArriveWithoutAHubAndBeforeTheirNoticeIsRead) {
    answer("getAllStashOrders",
           R"({"hasOrder": 1, "jade": 3600, "goods": [{"id": 9, "goodID": 2001, "count": 2}]})");
    answer("getVipLv", R"({"lv": 4})");
    enter();
    // With the ordinary channel the lost orders are not even asked for.
    EXPECT_EQ(server.received("getAllStashOrders"), 0);

    // The purchase is entered on the server alone, so the player's own record can learn of it only
    // through a reply.
    server.withWorld(
        [](World& world) { world.accountNamed("fengyuan").player.record<Purchases>().jadeBought[6] = 1; });
    // The channel is changed just for the opening, which decides whether to ask, and is put back
    // at once so that later tests see the usual one.
    const std::string channel = std::exchange(funConst->SDKChannelId, "x7sy");
    Net_HomePage::open(true);
    funConst->SDKChannelId = channel;
    SceneHandler::getInstance()->removeFuncLayer();
    settle();
    StartedGame::frames(20);
    EXPECT_TRUE(shows(LL("diaodanbufawuping")));
    EXPECT_EQ(history->jade, 3600);
    // The order brings two pieces on top of the 20 that the sample player has.
    EXPECT_EQ(history->getGoodsNum(2001), 22);
    EXPECT_EQ(history->playerInfo->getBuyJadeState(6), 1) << "the offers know of it";
    EXPECT_EQ(history->vipLevel, 4);
}

// Of the three entries only good 2001 is added. The entry with good 11 must not end up in the bag
// either, and the bare number is passed over.
TEST_F(City, TheVipGiftAddsOnlyCountedGoods) {
    answer("receiveVip",
           R"({"goods": [{"id": 9, "goodID": 2001, "count": 2}, {"id": 10, "goodID": 11, "count": 1}, 3]})");
    enter();
    const size_t items = history->bag.size();
    HubRequests::getInstance()->onHttpRequest(HubRequest::VipGift);
    settle();
    EXPECT_EQ(history->getGoodsNum(2001), 22);
    EXPECT_EQ(history->bag.size(), items);
}

TEST_F(City, OnlyThePaidFirstRechargeHidesItsIcon) {
    enter();
    VxActivity::getInstance()->m_mEjectFirst[1] = {};
    enter(false);
    // The icon is checked before each event, so the second round proves that the first payload
    // left it in place. After the paid one it must be gone.
    for (std::string payload : {"firstRecharge_pay", Net_HomePage::kFirstRechargePaid}) {
        EXPECT_TRUE(shows("icon21.png"));
        StartedGame::events().dispatchCustom(Net_HomePage::kEvent, &payload);
    }
    EXPECT_FALSE(shows("icon21.png"));
}

TEST_F(City, ALimitedPackGoesThoughItsTimeRanOutInABattleOrOnTheWayThere) {
    // The two packs differ in the time left, and 300 frames pass under another layer, five seconds
    // at 60 frames each. Whichever time was given, the icon must be gone after the return.
    for (const char* const left :
         {R"({"benefitsIAP": {"remainTime": 90}})", R"({"benefitsIAP": {"remainTime": 2}})"}) {
        answer("getUserTimeLimitBenefitsList", R"({"benefitsIAPList": [{"id": 7, "maxNum": 1}]})");
        answer("getUserFirstTimeLimitBenefitsList", left);
        enter();
        EXPECT_TRUE(shows("icon20_4.png"));
        SceneHandler::getInstance()->addFuncLayer(VxLayer::create());
        StartedGame::frames(300);
        SceneHandler::getInstance()->removeFuncLayer();
        // From here on the server knows of no pack, so an icon after the next entry could only
        // come from what was stored earlier.
        answer("getUserTimeLimitBenefitsList", "{}");
        answer("getUserFirstTimeLimitBenefitsList", "{}");
        enter(false);
        StartedGame::frames(150);
        settle();
        EXPECT_FALSE(shows("icon20_4.png")) << left;
    }
}

TEST_F(City, StaminaRecoversPointByPoint) {
    // Sixty frames make a second; two more keep the check clear of the exact moment of change.
    const auto seconds = [](int count) { StartedGame::frames(60 * count + 2); };
    TitleBarLayer& bar = *TitleBarLayer::install(Director::instance().scene(), BarSlot::CountryMap);
    EXPECT_EQ(count("0/0"), 1) << "no stamina is known yet";
    // Stamina 3 of 5, two seconds to the next point and three for each point after it. So it reads
    // 0:01 after one second, 4/5 after two and 5/5 after five, when the countdown disappears.
    bar.updateStrengh(3, 5, 2, 3);
    seconds(1);
    EXPECT_TRUE(shows("0:01"));
    bar.updateStrengh(3, 5, 61, 3);  // the same stamina: the countdown goes on
    seconds(1);
    EXPECT_TRUE(shows("4/5"));
    seconds(3);
    EXPECT_TRUE(shows("5/5"));
    EXPECT_FALSE(shows("0:00"));
    // Now the stamina differs from the 5 reached, so the new countdown is taken: 66 seconds less
    // one gives 1:05.
    bar.updateStrengh(4, 5, 66, 3);
    seconds(1);
    EXPECT_TRUE(shows("1:05"));
}
