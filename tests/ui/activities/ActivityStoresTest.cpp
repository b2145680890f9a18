/*
 * Feeds JSON replies to the activity stores, or taps through their screens in a started game, and
 * checks the states of the reward rows, the red dots, the goods in the bag and which screen is on
 * top. The stores are singletons, so what one step loads is what the next screen shows. A screen
 * test therefore loads or requests its data first, then opens the screen, taps, and settles where
 * a reply is awaited.
 */
#include <gtest/gtest.h>

#include "app/SceneHandler.h"
#include "data/ChessData.h"
#include "host/play/Sight.h"
#include "model/state/History.h"
#include "model/wars/WarLevels.h"
#include "net/Ask.h"
#include "support/OnlineStage.h"
#include "support/SampleSession.h"
#include "ui/activities/ActivityEjectFirstLayer.h"
#include "ui/activities/DailySignLayer.h"
#include "ui/activities/NoticeActOpenLayer.h"
#include "ui/activities/centre/ActivityLayer.h"
#include "ui/activities/centre/ActivityRankLayer.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/activities/sevendays/SevenDaysMainLayer.h"
#include "ui/activities/wars/ActSceneLayer.h"
#include "ui/items/NGoodsSprite.h"
#include "ui/payments/Purchase.h"

namespace {

// Text that can't be read fails the test but doesn't end it, so the caller goes on with whatever
// value is left.
Json::Value json(const std::string& text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value)) << text;
    return value;
}

// Writes one digit for each row, in the order of the container, so that a whole set of rows
// compares as one string: states 1, 1, 0 and 2 give "1102", and no rows give "".
std::string statesOf(const GiftRows& rows) {
    std::string states;
    for (const auto& [id, row] : rows) states += std::to_string(static_cast<int>(row->state));
    return states;
}

/// Touches the first such picture, and closes every screen before the reply can come.
void tapAndLeave(const std::string& picture) {
    SampleSession::settle();
    const host::Sight sight;
    const auto thing = std::ranges::find_if(
        sight.things(), [&](const host::Sight::Thing& each) { return each.picture.ends_with(picture); });
    // A failed assertion leaves this helper alone; the test that called it runs on.
    ASSERT_NE(thing, sight.things().end()) << picture;
    const engine::Vec2 point = sight.pointOf(*thing).value();
    // The touch goes straight to the event queue of the game, with no settling before the layer is
    // removed. Settling in between would let the reply arrive while the screen is still open.
    StartedGame::events().touchBegan(0, point);
    StartedGame::events().touchEnded(0, point);
    SceneHandler::getInstance()->removeFuncLayer();
    SampleSession::settle();
    SceneHandler::getInstance()->removeFuncLayer();  // the show of the goods
}

// The session is declared first and so is built first: the store is fetched when the game has
// already started.
struct Activities : testing::Test {
    SampleSession session;
    VxActivity& store = *VxActivity::getInstance();
};

TEST_F(Activities, EachTypeJudgesItsRowsByItsOwnProgress) {
    // The conditions of the four rows are 0, 3, 12.5 and 1. Money of 12.5 reaches the third row,
    // but a num of 12.9 doesn't, as it counts as 12. For 1011 the num is a list in which the
    // condition itself must occur: 3 does, 0 doesn't. For 1997 and 500 the num of 50 moves
    // nothing, and progress for activity 6 leaves every row of activity 5 at 0.
    const struct {
        int type;
        const char *progress, *states;
    } cases[] = {
        {1002, R"({"aid":5,"money":12.5})", "1112"}, {1001, R"({"aid":5,"num":12.9})", "1102"},
        {1006, R"({"aid":5,"jade":3})", "1102"},     {1011, R"({"aid":5,"num":[3,99]})", "0102"},
        {1997, R"({"aid":5,"num":50})", "1002"},     {500, R"({"aid":5,"num":50})", "1002"},
        {1001, R"({"aid":6,"num":50})", "0000"},     {1005, R"({"aid":5,"num":50})", ""},
    };
    for (const auto& [type, progress, states] : cases) {
        // Status 1 turns row 4 into a 2 once progress is loaded, while the status 0 of row 2 has
        // no such effect. Status 9 belongs to no goods and must not add a row.
        Json::Value list =
            json(R"({"activitiesStatus":{"5":{"2":0,"4":1,"9":1}},"activities":[{"aid":5,"goods":
            {"1":{"condition":0},"2":{"condition":3},"3":{"condition":12.5},"4":{"condition":1}}}]})");
        list["activities"][0]["type"] = type;
        store.loadActivityJson(list);
        store.m_mActivity.at(5)->loadProgress(json(progress));
        EXPECT_EQ(statesOf(store.m_mActivity.at(5)->rows), states) << type << progress;
        EXPECT_EQ(store.m_vActivityIds, std::vector{5}) << "each list replaces the last";
    }
}

TEST_F(Activities, OnlyABoughtFundPaysAndNoTierTwice) {
    GrowthFund fund;
    fund.loadJson(json(
        R"({"goods":{"1":{"condition":5},"2":{"condition":11},"3":{"condition":12}},"receiveStatus":{"1":1}})"));
    fund.typeId = BenefitTypes::GrowthFund;
    fund.updateFundState();
    EXPECT_EQ(statesOf(fund.rewards), "200");
    fund.buyState = 1;
    // The states are worked out again after the purchase. Tier 1 was already paid and keeps its 2,
    // the tier for level 11 goes from 0 to 1, and the one for level 12 stays 0.
    fund.updateFundState();
    EXPECT_EQ(statesOf(fund.rewards), "210") << "the lord is of level 11";
}

TEST_F(Activities, AnExchangeTakesEveryPieceOfEquipmentThatItCosts) {
    constexpr int kSword = 3;
    ASSERT_EQ(heldInBag(kSword), 3);
    // The server takes its own price for this row; the client goes by the list.
    session.server.withWorld([](World& world) {
        for (auto& [markCode, account] : world.accounts) account.player.grant({{2103, 5}});
    });
    // Two swords buy one piece of goods 1503, at most twice. From three swords one is left, too
    // few for the second exchange, so the row ends at 0 although its limit isn't used up.
    store.loadActivityJson(json(R"({"activities":[{"aid":13,"type":1004,"imgID":1,"goods":
        {"1":{"max":2,"original":[{"goodID":3,"count":2}],"target":[{"goodID":1503,"count":1}]}}}]})"));
    ActivityLayer::open();
    SampleSession::tap("ban2_1.png");
    EXPECT_EQ(heldInBag(kSword), 1);
    EXPECT_EQ(statesOf(store.m_mActivity.at(13)->rows), "0");
}

TEST_F(Activities, AFreePackLightsOnlyItsTabAndItsClaimHidesNoOtherDot) {
    SevenDaysDaily& event = *SevenDaysDaily::getInstance();
    // The task waits with status 1, but the free pack lights its tab with status 0. The first day
    // counts the task alone, hence a redNum of 1 and not 2. The tab takes its title from the paid
    // pack and its dot from the free one.
    event.loadJson(json(R"({"curDay":1,"activitList":[
        {"activityDay":1,"activityType":8,"activityJSON":{"1":{"status":1}}},
        {"activityDay":1,"activityType":998,"activityTypeName":"free","activityJSON":{"1":{"status":0}}},
        {"activityDay":2,"activityType":999,"activityTypeName":"paid","chargeID":1,"activityJSON":{"1":{"status":1}}}]})"));
    EXPECT_EQ(event.getSevenDaysType(1)[0].title, "paid");
    EXPECT_EQ(event.getSevenDaysType(1)[0].redNum, 1);
    EXPECT_EQ(event.days()[0].redNum, 1);
    EXPECT_EQ(event.packs(2)[0]->price.whole, 6);
    // The first argument is the place in activitList, counted from 0, and the second is the key of
    // the row. So (1, 1) takes the free pack, and (0, 1) further down takes the task.
    event.markTaken(1, 1);
    EXPECT_EQ(event.getSevenDaysType(1)[0].redNum, 0);
    EXPECT_TRUE(event.getbISRedDotShow());
    event.markTaken(0, 1);
    EXPECT_FALSE(event.getbISRedDotShow()) << "the second day hasn't come";
}

TEST_F(Activities, GoLeadsAboveTheEventOrAwayFromIt) {
    session.logIn("laojiang");
    // The types whose button closes the event. The others, apart from the unknown one, open their
    // screen above it.
    const std::set<int> leaving{2, 4, 5, 7, 12, 15, 18, 21};
    constexpr int kClan = 16, kUnknown = 22;
    for (int type = 1; type <= kUnknown; ++type) {
        if (type == kClan) continue;  // only its reply opens a screen
        Json::Value event = json(R"({"curDay":1,"activitList":[{"activityDay":1,"activityJSON":{"1":{}}}]})");
        event["activitList"][0]["activityType"] = type;
        SevenDaysDaily::getInstance()->loadJson(event);
        SceneHandler::getInstance()->removeFuncLayer();
        // The reference keeps the screen alive after it has been removed, so that isRunning() can
        // still be asked below.
        const engine::Ref screen = engine::makeInit<SevenDaysMainLayer>();
        SceneHandler::getInstance()->addFuncLayer(screen);
        // The parent is fetched before the tap, because a type that leads away takes the screen
        // out of it.
        const engine::Node& screens = *screen->parent();
        SampleSession::tap("dayhappy005.png");
        EXPECT_EQ(screen->isRunning(), !leaving.contains(type)) << type;
        ASSERT_FALSE(screens.children().empty()) << type;
        // A new screen has to be last among the children, whether the event stayed beneath it or
        // not. For the unknown type nothing was added and the event itself is still last.
        EXPECT_EQ(screens.children().back().get() == screen.get(), type == kUnknown) << type;
    }
}

TEST_F(Activities, TheRewardsOfATaskGetSmallerOnlyUnderItsButton) {
    // Gives the distance from the first tile to the last for a task with that many rewards, or 0
    // if no tile is shown. Tiles of full size lie 56 apart, so three span 112; four would span 168
    // and must be squeezed below that.
    const auto lengthOf = [](int tiles) {
        Json::Value event = json(
            R"({"curDay":1,"activitList":[{"activityDay":1,"activityType":1,"activityJSON":{"1":{}}}]})");
        // Each tile gets goods of its own, numbered upwards from 2001.
        for (int goodsId = 2001; tiles-- > 0; ++goodsId) {
            Json::Value entry;
            entry["goodID"] = goodsId;
            entry["count"] = 5;
            event["activitList"][0]["activityJSON"]["1"]["goods"].append(entry);
        }
        SevenDaysDaily::getInstance()->loadJson(event);
        SceneHandler::getInstance()->removeFuncLayer();
        SceneHandler::getInstance()->addFuncLayer(engine::makeInit<SevenDaysMainLayer>());
        SampleSession::settle();
        const auto shown = OnlineStage::shown<NGoodsSprite>();
        return shown.empty() ? 0 : shown.back()->nodeToWorld({}).x - shown.front()->nodeToWorld({}).x;
    };
    EXPECT_EQ(lengthOf(3), 2 * 56);
    EXPECT_LT(lengthOf(4), 3 * 56);
}

TEST_F(Activities, NothingPassesToTheNextAccount) {
    BeneLimitDaily& packs = *BeneLimitDaily::getInstance();
    // The same pack arrives twice and must still be a single entry. Its buyNum is what remains: 5
    // allowed less 2 bought gives 3.
    for (int twice = 0; twice < 2; ++twice)
        packs.setBeneGift(json(R"({"id":7,"maxNum":5,"num":2,"price":12.5})"));
    ASSERT_EQ(packs.m_mBeneGift.size(), 1u);
    EXPECT_EQ(packs.getBeneGift(7)->buyNum, 3);
    store.loadActivityJson(json(R"({"activities":[{"aid":5,"remind":true}]})"));
    // The count of 9 exceeds the calendar, which has one day, so totalTimes is held at 1.
    store.loadSignJson(json(R"({"count":9,"content":{"1":{}}})"));
    EXPECT_EQ(store.signMonth.totalTimes, 1);
    SevenDaysDaily::getInstance()->loadJson(json(R"({"activitList":[{}]})"));

    // No store is emptied by hand here; the login of another account has to do it.
    session.logIn("laojiang");
    EXPECT_FALSE(packs.isLimitOpen());
    EXPECT_TRUE(store.m_mActivity.empty() && store.m_mNewActivity.empty());
    EXPECT_FALSE(store.isSignInit());
    EXPECT_TRUE(SevenDaysDaily::getInstance()->days().empty());
}

TEST_F(Activities, ALatePaymentLeavesTheCalendarAndTheExchangeShopsAlone) {
    store.loadSignJson(json(R"({"content":{"1":{}}})"));
    // The calendar and one exchange shop are filled before the reload, which must bring in
    // activities and benefits without emptying these two.
    store.m_mExchGoods[ExchangeKinds::Hero][1] = {};
    reloadPurchases();
    SampleSession::settle();
    EXPECT_FALSE(store.m_mActivity.empty() || store.m_mBenefit.empty());
    EXPECT_TRUE(store.isSignInit() && store.isExchInit());
}

TEST_F(Activities, AClaimIsBookedAfterItsScreenHasClosed) {
    store.init();
    SampleSession::settle();
    // The rows are held by reference, so the check after the claim sees the state that the reply
    // has written. The goods and their count are copied before the claim, to compare the bag with
    // afterwards.
    const GiftRows& rows = store.m_mActivity.at(*store.m_mNewActivity.begin())->rows;
    const auto [goodsId, count] = *rows.at(1)->goods.begin();
    const int held = heldInBag(goodsId);
    ActivityLayer::open();
    tapAndLeave("ban2_1.png");
    EXPECT_EQ(rows.at(1)->state, RewardState::Claimed);
    EXPECT_EQ(heldInBag(goodsId), held + count);

    DailySignLayer::open();
    tapAndLeave("selected_box1.png");
    EXPECT_EQ(store.signMonth.totalTimes, 6);
    EXPECT_EQ(store.signMonth.isSign, 0);

    SevenDaysDaily& event = *SevenDaysDaily::getInstance();
    event.initOnHttp();
    SampleSession::settle();
    SampleSession::tap("操练武将");
    // The tab is opened first, then the waiting count is noted, so that the check holds for
    // whatever number the server began with: one claim takes exactly one off the third day.
    const int waiting = event.days()[2].redNum;
    tapAndLeave("dayhappy005.png");
    EXPECT_EQ(event.days()[2].redNum, waiting - 1);
}

TEST_F(Activities, WhatIsUnknownShowsNothing) {
    // Without an army there is no lord whose level the activity of type 1003 could be compared
    // with; its row must still be drawn.
    history->army.clear();
    store.loadActivityJson(json(R"({"activities":[
        {"aid":1,"type":202,"imgID":1,"title":"ranking"},
        {"aid":2,"type":1005,"imgID":1,"title":"unknown","goods":{"1":{}}},
        {"aid":3,"type":1011,"imgID":1,"title":"no war","goods":{"1":{"condition":-7}}},
        {"aid":4,"type":1003,"imgID":1,"title":"no lord","goods":{"1":{"condition":1}}}]})"));
    const engine::Ref centre = engine::makeInit<ActivityLayer>();
    SceneHandler::getInstance()->addFuncLayer(centre);
    // The questions asked when the centre opened are dropped, so that settling doesn't wait for
    // answers about these activities.
    Ask::forgetAll();  // the server has none of these
    SampleSession::settle();
    EXPECT_TRUE(SampleSession::shows("activity_bg11.png"));
    // The activity of an unknown type gets a tab but no rows. The other two keep their one row
    // each, though the war or the lord can't be found. The ranking's background must be gone on
    // each of these tabs.
    for (const auto& [tab, rows] : {std::pair{"unknown", 0}, {"no war", 1}, {"no lord", 1}}) {
        SampleSession::tap(tab);
        EXPECT_EQ(SampleSession::count("ts_txt2.png"), rows) << tab;
        EXPECT_FALSE(SampleSession::shows("activity_bg11.png")) << tab;
    }

    // Empty data, heroes that don't exist and the war -7 must each open nothing, which leaves the
    // centre as the last child.
    ActivityEjectFirstLayer::open({});
    ActivityEjectFirst strangers;
    strangers.heroes = {{1, 0}, {2, 99999}};
    ActivityEjectFirstLayer::open(strangers);
    ActSceneLayer::open(-7);
    EXPECT_EQ(centre->parent()->children().back().get(), centre.get());

    // A rank below zero doesn't keep the list from opening or the name from being shown.
    ActivityRankLayer::open(json(R"({"ranks":[{"rank":-12,"name":"nobody"}]})"));
    SampleSession::settle();
    EXPECT_TRUE(SampleSession::shows("nobody"));
}

TEST_F(Activities, ANoticeInASeasonLeadsNowhere) {
    constexpr int kTavern = 1;
    // The season comes first on purpose: after the second pass homePage is set, and its absence
    // could no longer be checked. In both passes the tap closes the notice.
    for (const bool inSeason : {true, false}) {
        history->seasonBattle = inSeason;
        NoticeActOpenLayer::open({kTavern});
        SampleSession::settle();
        SampleSession::tap("global_hot_bg1.png");
        EXPECT_FALSE(SampleSession::shows("global_hot_bg1.png"));
        EXPECT_EQ(static_cast<bool>(history->homePage), !inSeason);
    }
}

TEST_F(Activities, AStageWithoutRewardsShowsItsOwnLabelsAndNoBoxes) {
    // The row is taken out of the tables before the screen opens. The boxes are counted before the
    // switch to the other stage, where two fewer must be shown while the label is still there.
    session.game.tables.net_war_good.erase(101202);
    ActSceneLayer::open(1012);
    SampleSession::tap("battle_jdsz.png");
    const int boxes = SampleSession::count("item_box_bg2.png");
    SampleSession::tap("switch1.png");
    EXPECT_TRUE(SampleSession::shows("敌军50级"));
    EXPECT_EQ(SampleSession::count("item_box_bg2.png"), boxes - 2);
}

// The share is a part of 100: the second of three stages has its middle at 50, and the fourth of
// four covers 75 to 100, whose middle of 87.5 is given as 88. The table names the stage first, but
// levelOfStage takes the number of stages first.
TEST(ActivityWarStages, EachShowsTheMiddleOfItsShare) {
    for (const auto& [stage, stages, value] : {std::tuple{1, 3, 17}, {2, 3, 50}, {3, 3, 82}, {4, 4, 88}})
        EXPECT_EQ(WarLevels::levelOfStage(stages, stage), value);
}

}  // namespace
