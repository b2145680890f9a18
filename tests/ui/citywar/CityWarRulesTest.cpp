/*
 * Covers the rules of the city war: finding a path between cities, planning a guard, and the
 * screens for strongholds and guards. Most tests work on a guard plan, which starts from the
 * formation stored in the city data, answers each placement with a refusal or none, and writes
 * stock and used heroes back only when it is booked. The screen tests feed the same city data
 * through the simulated server. That data is a singleton, so the fixture fills it beforehand and
 * clears it afterwards.
 */
#include <gmock/gmock.h>

#include <climits>

#include "app/Sound.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "support/OnlineStage.h"
#include "support/SampleSession.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/guard/CityArrayLayer.h"
#include "ui/citywar/guard/GuardPlan.h"
#include "ui/citywar/map/ActorFindPath.h"
#include "ui/citywar/map/CountryMapLayer.h"
#include "ui/citywar/stronghold/CityWarLayer.h"
#include "ui/citywar/stronghold/NPCSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/modes/ModeScreen.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// City 1 reaches 4 in two steps through 2 or 3; 3 is reached later and wins. The path leaves out
// the start.
TEST(ActorFindPath, TakesTheFewestLinksAndOfThoseTheLastReached) {
    CountryMap world;
    // The links include a city 99 that doesn't exist and a link from 3 to itself; neither may
    // upset the search.
    const std::map<int, IntMap> links{
        {1, {{0, 2}, {1, 3}, {2, 99}}}, {2, {{0, 4}}}, {3, {{0, 3}, {1, 4}, {2, 2}}}, {4, {}}};
    for (const auto& [id, link] : links) {
        CityElem city;
        city.link = link;
        world.cities.put(id, city);
    }
    EXPECT_THAT(ActorFindPath::GetTowPointMovePath(world, 1, 4), ElementsAre(3, 4));
    EXPECT_THAT(ActorFindPath::GetTowPointMovePath(world, 1, 2), ElementsAre(2));
    // Links lead one way, so 4 can't get back to 1. A start that equals the goal and an unknown
    // city on either end also give an empty path.
    for (const auto& [start, goal] : {std::pair{4, 1}, {1, 1}, {1, 99}, {99, 1}})
        EXPECT_THAT(ActorFindPath::GetTowPointMovePath(world, start, goal), IsEmpty());
}

class GuardPlanTest : public testing::Test {
protected:
    using Refusal = GuardPlan::Refusal;
    static constexpr int kWar = 2601, kSpears = 1, kBows = 2;

    GuardPlanTest() {
        // Spears have job 4 and no stock, bows job 25 and a stock of 9. The shop is keyed by its
        // own id, while formations hold the job.
        for (const auto& [id, job, stock] : {std::tuple{kSpears, 4, 0}, {kBows, 25, 9}}) {
            cities.armyShop[id].JobId = job;
            cities.armyShop[id].StoreNum = stock;
        }
        Json::Value record;
        // A post has nine cells: the middle one, index 4, holds the hero id and the others hold
        // soldiers' jobs. Post 2 is sent with only five cells and is filled up with zeros; post 77
        // is unknown and doesn't get into the plan.
        readJson(R"({"warID":2601,"formation":{"1":[4,0,0,0,2,0,0,0,0],"2":[0,0,0,0,3],"77":[0,0,0,0,5]}})",
                 record);
        cities.CurWarData.loadJson(record, true);
    }
    ~GuardPlanTest() override { cities.init(); }

    SampleSession session;
    CityData& cities = *CityData::getInstance();
};

TEST_F(GuardPlanTest, CountsSoldiersAgainstStockAndLimitAndBooksOnlyTheChange) {
    GuardPlan plan(kWar);
    // The spear already standing on cell 0 doesn't help: another one would have to come from an
    // empty stock.
    EXPECT_EQ(plan.placeArmy(1, 1, kSpears), Refusal::NoStock);
    EXPECT_EQ(plan.placeArmy(3, 1, kBows), Refusal::NoGeneral);
    // Cell 0 exchanges its spear for a bow and three cells are new, which makes four soldiers. A
    // fifth is over the limit.
    for (const int cell : {0, 1, 2, 3}) EXPECT_EQ(plan.placeArmy(1, cell, kBows), Refusal::None);
    EXPECT_EQ(plan.placeArmy(1, 5, kBows), Refusal::AtLimit);
    EXPECT_EQ(plan.getGuardData(), R"({"1":[25,25,25,25,2,0,0,0,0],"2":[0,0,0,0,3,0,0,0,0]})");
    EXPECT_EQ(cities.armyShop[kSpears].StoreNum, 0);
    // Booking applies the difference to the formation it started from: the spear comes back, 0 + 1
    // = 1, and four bows leave, 9 - 4 = 5. Until then the stock stays untouched.
    plan.book();
    EXPECT_EQ(cities.armyShop[kSpears].StoreNum, 1);
    EXPECT_EQ(cities.armyShop[kBows].StoreNum, 5);
}

TEST_F(GuardPlanTest, AnAbsurdStockHasRoomForSoldiersWhoComeBack) {
    // Exchanging the spear on cell 0 already brings one back to a full stock, which would overflow
    // an int. The count must survive this during planning and end at INT_MAX when booked.
    cities.armyShop[kSpears].StoreNum = INT_MAX;
    GuardPlan plan(kWar);
    EXPECT_EQ(plan.placeArmy(1, 0, kBows), Refusal::None);
    EXPECT_EQ(plan.placeArmy(1, 1, kSpears), Refusal::None);
    EXPECT_EQ(plan.placeArmy(1, 1, kBows), Refusal::None);
    plan.book();
    EXPECT_EQ(cities.armyShop[kSpears].StoreNum, INT_MAX);
}

TEST_F(GuardPlanTest, AForcedHeroMovesButNeverLeaves) {
    cities.usedHeroes[2] = CityData::Forced;
    GuardPlan plan(kWar);
    // Placing a hero on the cell he already holds would take him off, and putting hero 9 there
    // would push him out. Both are refused for a forced hero.
    EXPECT_EQ(plan.placeHero(1, 4, 2), Refusal::HeroMustStay);
    EXPECT_EQ(plan.placeHero(1, 4, 9), Refusal::HeroMustStay);
    // Moving to an occupied post swaps the two: hero 3 takes over post 1 along with its spear.
    plan.placeHero(2, 4, 2);
    EXPECT_EQ(plan.getGuardData(), R"({"1":[4,0,0,0,3,0,0,0,0],"2":[0,0,0,0,2,0,0,0,0]})");
    // Post 3 is empty, so nobody comes back to post 1. Without a general it drops out of the plan,
    // and its spear doesn't follow hero 3.
    plan.placeHero(3, 4, 3);
    EXPECT_EQ(plan.getGuardData(), R"({"2":[0,0,0,0,2,0,0,0,0],"3":[0,0,0,0,3,0,0,0,0]})");
}

TEST_F(GuardPlanTest, AStrongholdThatPassedFromLordToLordShowsTheNewOne) {
    const auto heldBy = [](const std::string& lord) {
        Json::Value record;
        readJson(
            R"({"warID":2601, "isPlayer":1, "status":1, "heroInfo":{"hid":1, "name":")" + lord + R"("}})",
            record);
        return record;
    };
    Json::Value city;
    city["stronghold"].append(heldBy("沈砚"));
    // The city still lists the former lord, while the formation fetched on a tap names his
    // successor. The old name has to disappear once that answer is in.
    session.server.handle("getFormation", {"warID gameToken", [&](const Call&) { return heldBy("阿禾"); }});
    CityWarLayer::open(city);
    NPCSprite* const holder = OnlineStage::shown<NPCSprite>().at(0);
    holder->setSelected(true);
    EXPECT_TRUE(session.shows("沈砚"));
    OnlineStage::tap(holder->nodeToWorld(middleOf(*holder)));
    session.settle();
    EXPECT_FALSE(session.shows("沈砚"));
}

TEST_F(GuardPlanTest, WhoStandsInNoGuardAnyMoreIsFree) {
    cities.usedHeroes = {{2, CityData::Forced}, {3, CityData::Placed}, {4, CityData::Placed}};
    GuardPlan edited(kWar);
    // Hero 3 already stands on this cell, so placing him again takes him off. Booking then frees
    // him but leaves hero 4, who belongs to no post of this plan.
    edited.placeHero(2, 4, 3);
    edited.book();
    EXPECT_EQ(cities.usedHeroes, (std::map<int, int>{{2, CityData::Forced}, {4, CityData::Placed}}));

    // Marks the guard of this war as new, so the plan is filled from the pending heroes. Taking 4
    // off again leaves 5 as the only one booked, and the forced hero 2 keeps his mark.
    cities.NeedGurad = kWar;
    cities.pendingGuards = {4, 5};
    GuardPlan first(kWar);
    first.placeHero(first.posts().begin()->first, 4, 4);
    first.book();
    EXPECT_EQ(cities.usedHeroes, (std::map<int, int>{{2, CityData::Forced}, {5, CityData::Placed}}));
}

TEST_F(GuardPlanTest, WithoutTheListOfSoldiersAGuardThatStandsIsOnlyLookedAt) {
    cities.armyShop.clear();
    VxLayer* const owner = addTo(engine::Director::instance().scene(), VxLayer::create());
    // One refusal for each round of the loop.
    session.server.misbehave("getArmyShop", Fault::Refuse, 2);
    for (const bool viewOnly : {false, true}) {
        CityArrayLayer::open(kWar, owner, viewOnly);
        session.settle();
        // Editing needs the list of soldiers and shows no guard without it; looking at the guard
        // works from the formation alone.
        EXPECT_EQ(session.shows("UnitS/4_3_mov.png"), viewOnly);
    }
}

TEST_F(GuardPlanTest, WhoLeavesANewGuardIsBackInTheCityWithItsMusic) {
    Json::Value position;
    position["cityID"] = 1;
    CountryMapLayer::open(position);
    session.settle();
    EXPECT_EQ(history->curMusic, kMapMusic);
    // With a new guard pending, leaving the guard screen closes the map beneath it as well, so the
    // music has to change back too.
    cities.NeedGurad = kWar;
    CityArrayLayer::open(kWar, OnlineStage::shown<CountryMapLayer>().at(0), false);
    session.settle();
    session.tap("flippage3.png");
    EXPECT_THAT(OnlineStage::shown<CountryMapLayer>(), IsEmpty());
    EXPECT_EQ(history->curMusic, kCityMusic);
}

}  // namespace
