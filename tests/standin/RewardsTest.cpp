// What is promised, paid for or won comes, and replies tell of it once.
#include <gtest/gtest.h>

#include <algorithm>

#include "base/JsonRead.h"
#include "standin/requests/Requests.h"
#include "standin/world/Clans.h"
#include "standin/world/Purchases.h"
#include "standin/world/Ranking.h"
#include "standin/world/Wars.h"
#include "support/Paths.h"

namespace {

// Calls the request handlers directly, without a server, on a world built from the sample tables.
// Each request is answered for whichever player the account pointer names, so a test changes the
// asker by calling begin or by setting that pointer. Replies are judged mostly by the goods they
// list, added up for one goods id.
class RewardsTest : public testing::Test {
protected:
    RewardsTest() {
        for (Requests more : {activityRequests(), benefitRequests(), calendarRequests(), campaignRequests(),
                              clanBattleRequests(), countryRequests(), scenarioRequests(), shopRequests(),
                              warResultRequests()})
            requests.merge(more);
        begin();
    }
    /// With a player of his own.
    void begin(Rules rules = Rules::Newest) {
        // Adds a further account to the same world instead of resetting it: earlier accounts,
        // changed tables and the clock stay as they were. Loops over rules rely on this for a
        // player without a past.
        account = &world.addAccount();
        world.rules = rules;
        player().create("新", 0, 60);
        player().currencies[kJade] = 1000;
    }
    Player& player() { return account->player; }
    Json::Value ask(const std::string& name, const std::string& fields = "{}") {
        Json::Value read;
        readJson(fields, read);
        return requests.at(name).answer({read, "", world, account});
    }
    /// Of an entry in one of a reply's lists; 0 without one.
    static int told(const Json::Value& list, int goodsId) {
        int count = 0;
        // Entries for the same goods add up, so something told twice shows as a doubled figure:
        // lines of 5 and 40 for goods 3025 would give 45.
        for (const Json::Value& entry : list)
            if (entry["goodID"] == goodsId) count += entry["count"].asInt();
        return count;
    }
    Json::Value win(int warId) {
        return ask("warEnd", R"({"isTrue":1,"star":1,"heroes":[1],"warID":)" + std::to_string(warId) + "}");
    }
    void buyCard(int id) {
        // The second day is tomorrow, so a test can move the clock on by one day and still find a
        // share waiting.
        player().record<Purchases>().cards[id] = {world.clock.day(), world.clock.day() + 1};
    }

    World world{Tables(sampleDirectory())};
    Requests requests;
    Account* account = nullptr;
};

TEST_F(RewardsTest, APromisedHeroWhoIsThereAlreadyComesAsSouls) {
    // Souls have the goods id 3000 plus the hero's, so hero 25 comes as 3025 and hero 11 as 3011.
    // The newest rules give 40 of them for a hero already there; under HollowGifts the reply tells
    // of none.
    for (const auto& [rules, souls] : {std::pair{Rules::Newest, 40}, {Rules::HollowGifts, 0}}) {
        begin(rules);
        for (const int hero : {11, 25}) player().addHero(hero);
        // Gift 401 is the one for a first payment, so a purchase has to be on record before it is
        // claimed.
        player().record<Purchases>().jadeBought[6] = 1;
        EXPECT_EQ(told(ask("receiveBenefits", R"({"id":401,"gid":0})")["goods"], 3025), souls);
        EXPECT_EQ(told(ask("buyPlotScript", R"({"mapID":303})")["addGoods"], 3011), souls);
    }
}

TEST_F(RewardsTest, SoulsInsteadOfAHeroComeBesidesThoseThatAreListed) {
    Json::Value rows = world.tables.rows("server_first_payment");
    rows[0]["goods"] = "3025,5";
    // The rows above are a copy; the edit reaches the world through this call, which takes the
    // whole table as JSON text.
    world.tables.change({{"server_first_payment", oneLineJson(rows)}});
    player().addHero(25);
    player().record<Purchases>().jadeBought[6] = 1;
    // The 5 souls listed in the row and the 40 that replace the hero make 45.
    EXPECT_EQ(told(ask("receiveBenefits", R"({"id":401,"gid":0})")["goods"], 3025), 45);
}

TEST_F(RewardsTest, AGemOutlivesTheItemThatHeldIt) {
    constexpr int kPendant = 101, kGem = 1502;
    for (const char* request : {"sellGood", "decompositionEP"})
        for (const auto& [rules, gems] : {std::pair{Rules::Newest, 1}, {Rules::HollowGifts, 0}}) {
            begin(rules);
            player().wear(0, kPendant);
            // Refers to the item just worn, the last in the list, so that its star and gem can be
            // set directly.
            Player::Item& item = player().items.back();
            item.star = 1;
            item.gem = kGem;
            // Copied out before the request, because the item may leave the list with it and the
            // reference above would then no longer hold.
            const std::string id = std::to_string(item.netId);
            EXPECT_EQ(told(ask(request, R"({"goodType":0,"count":1,"id":)" + id + "}")["goods"], kGem), gems);
            // The reply and the bag are checked apart: a gem could be told of without being kept,
            // or kept without a word.
            EXPECT_EQ(player().count(kGem), gems) << request;
        }
}

TEST_F(RewardsTest, WhatAWindowPresentsIncludesCopperAndJade) {
    Purchases& bought = player().record<Purchases>();
    // Each window below needs its ground laid first: a purchase for gift 401, a fund bought today
    // for 201, a card for 301, a won war for the city gift and a row in the code table for the
    // code.
    bought.jadeBought[6] = 1;
    bought.fundsBoughtOn[201] = world.clock.day();
    buyCard(301);
    win(900);
    world.tables.change({{"server_code", R"([{"code":"GIFT","goods":"10003,9"}])"}});
    const struct {
        const char *request, *fields;
        int goodsId, count;
    } windows[] = {{"receiveBenefits", R"({"id":201,"gid":1})", kJade, 400},
                   {"receiveBenefits", R"({"id":301,"gid":0})", kJade, 60},
                   {"receiveBenefits", R"({"id":401,"gid":0})", kGold, 20000},
                   {"getCityWarGift", "{}", kGold, 1000},
                   {"duihuan", R"({"code":"GIFT"})", GoodsIds::JadeSeal, 9}};
    for (const auto& [request, fields, goodsId, count] : windows)
        EXPECT_EQ(told(ask(request, fields)["goods"], goodsId), count) << request << fields;
}

TEST_F(RewardsTest, TheCityMarksACardWhoseShareWaits) {
    const auto isMarked = [this] {
        // Asks anew at each call, because the mark depends on what was claimed and on the day.
        const Json::Value list = ask("getBenefitsList");
        return std::ranges::any_of(list["benefits"],
                                   [](const Json::Value& benefit) { return benefit["remind"] == true; });
    };
    EXPECT_FALSE(isMarked());
    buyCard(301);
    EXPECT_TRUE(isMarked());
    ask("receiveBenefits", R"({"id":301,"gid":0})");
    EXPECT_FALSE(isMarked());
    // A share claimed today is followed by another tomorrow, which the card still covers.
    world.clock.advance(Clock::kDay);
    EXPECT_TRUE(isMarked());
}

TEST_F(RewardsTest, NothingStaysShutOnceAClockThatWasAheadIsRight) {
    constexpr int kDayFund = 202, kOpenClan = 2;
    constexpr int64_t kAhead = 40 * Clock::kDay;
    const char* const contested = R"({"warID":2603})";
    // What the first player's calendar shows on the right day, kept to be compared once the clock
    // is back.
    const Json::Value calendar = ask("getSignData");
    Account* const elder = account;
    world.clock.advance(kAhead);
    // Signs 40 days ahead, which must leave no trace in the calendar of the right day.
    ask("sign");
    // Points account to a second player, who is created while the clock is ahead; the first stays
    // reachable through elder.
    begin();
    player().record<Purchases>().fundsBoughtOn[kDayFund] = world.clock.day();
    joinClan(world, world.clans.at(kOpenClan), account->markCode);
    ask("getSeasonWar");
    ask("getTaxList", contested);

    // From here on, everything the second player did lies 40 days in the future. Waiting times
    // must still be an hour at most, and his first day must still count as day 1.
    world.clock.advance(-kAhead);
    EXPECT_EQ(ask("getSevenDayActivity")["curDay"], 1);
    EXPECT_EQ(ask("getSeasonWar")["seasonWar"]["startDate"], world.clock.dateIn(0));
    EXPECT_LE(ask("getTaxList", contested)["remainTime"].asInt(), Clock::kHour);
    EXPECT_LE(ask("getCityWarTime", contested)["time"].asInt(), Clock::kHour);
    // Lets the first player ask for a moment and remembers the second, whose fund is claimed last.
    Account* const newcomer = std::exchange(account, elder);
    EXPECT_EQ(ask("getSignData"), calendar);
    account = newcomer;
    EXPECT_EQ(told(ask("receiveBenefits", R"({"id":202,"gid":1})")["goods"], kJade), 300);
}

TEST_F(RewardsTest, AVictoryTellsItsCopperOnce) {
    constexpr int kCity = 900, kTower = 90001, kExpedition = 1201, kEliteArmy = 1801;
    const struct {
        int war, tile;  // where the result has no line for it, or that line tells the war's own alone
    } victories[] = {{kCity, 0}, {kTower, 0}, {kExpedition, 0}, {kEliteArmy, 2000}};
    for (const auto& [war, tile] : victories) {
        const int before = player().count(kGold);
        const Json::Value result = win(war);
        EXPECT_EQ(told(result["goods"], kGold), tile) << war;
        // The reply's gold is compared with the purse before the war, so it is the new total and
        // already contains what was won. A line for copper in the goods as well would tell it
        // twice; war 1801 has one of 2000 for its own part.
        EXPECT_GT(result["gold"].asInt(), before) << war;
    }
}

TEST_F(RewardsTest, WhoFellsAllInTwoRoundsWinsTheScoreRace) {
    for (const auto& [rules, score] : {std::pair{Rules::CostlyBlows, 1100}, {Rules::Newest, 1500}}) {
        // A new player for each set of rules; the first one and his 1100 points stay in the world
        // while the second is ranked.
        begin(rules);
        const char* const result = R"({"warID":1003,"isPass":1,"kill":6,"ko":5,"round":2,"allRound":20})";
        EXPECT_EQ(ask("techWarEnd", result)["score"], score);
        // Checks both ways at once: 1500 points must come first, and 1100 must not.
        EXPECT_EQ(raceRanking(world, 1003).rankOf(*account) == 1, rules == Rules::Newest);
    }
}

TEST_F(RewardsTest, ACityPaysItsOreOnceAndTheTowerNoExperience) {
    // Since equal entries are added up, ore told twice would give 10 here.
    EXPECT_EQ(told(win(900)["goods"], 2101), 5);
    EXPECT_EQ(win(90001)["hasExp"], false);
}

}  // namespace
