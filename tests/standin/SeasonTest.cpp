/*
 * Follows players through a season on a whole GameServer: joining, scoring, the reward after the
 * end, and the moment they may join another. Requests are made for whoever logged in last, so
 * tests with two players depend on the order of their logins. Scores are written straight into the
 * world instead of being fought for, and mails are read from there. The clock starts at a fixed
 * moment and is moved by hand, which decides when a season ends.
 */
#include "GameServerTest.h"
#include "standin/world/MailBox.h"
#include "standin/world/Seasons.h"

namespace {

class SeasonTest : public GameServerTest {
protected:
    SeasonTest() { server = std::make_unique<GameServer>(sampleDirectory(), 0, Clock(kJune17)); }

    Json::Value seasons() { return ask("getSeasonWarList", SignedRequest().add("gameToken", token)); }
    // Gives 0 for a player who is free to join; an ended season keeps its id here until he is
    // released from it.
    int joined() { return seasons()["curSeasonWarID"].asInt(); }
    Json::Value ofSeason(const char* request, int season) {
        return ask(request, SignedRequest().add("gameToken", token).add("seasonWarID", season));
    }
    /// Into the season that runs until the end of June, with some points.
    int fightInSeason(const char* name, int score) {
        login(name);
        // The first card is the season now running; once that has ended, another takes its place
        // and it moves down the list.
        const int season = seasons()["seasonWarList"][0]["id"].asInt();
        EXPECT_EQ(ofSeason("joinSeasonWar", season)["isTrue"], 1);
        server->withWorld([&](World& world) {
            // Stored as the best score in city 2701. A score of 0 stands for somebody who joined
            // and made nothing of it.
            world.accountNamed(name).player.record<SeasonPart>().bestScores[2701] = score;
        });
        return season;
    }
    Mail lastMail(const char* name) {
        // The lambda returns a copy, so the mail can be used after withWorld has ended. There must
        // be at least one mail.
        return server->withWorld(
            [&](World& world) { return world.accountNamed(name).player.record<MailBox>().mails.back(); });
    }
    // The command takes seconds after a plus sign, so this moves the clock forward alone.
    void days(int count) { server->control("clock +" + std::to_string(count * Clock::kDay)); }

    // In Unix seconds. Fourteen days after the 17th it is 1 July, which is why days(14) ends the
    // season that runs until the end of June.
    static constexpr int64_t kJune17 = 1781661600;
};

TEST_F(SeasonTest, OnlyWhoFoughtIsPaidAndThenHeIsFree) {
    login("youxia");
    for (const Json::Value& card : seasons()["seasonWarList"])
        EXPECT_NE(card["status"], 9) << "nothing is owed to somebody new";

    const int season = fightInSeason("fengyuan", 700);
    EXPECT_EQ(ofSeason("receiveSeasonWarRankReward", season)["code"], Errors::NotOpen) << "it still runs";
    days(14);
    const Json::Value ended = seasons();
    EXPECT_EQ(ended["curSeasonWarID"], season);
    // Status 9 marks a card with a reward still owed. The ended season now stands at index 2
    // instead of 0.
    EXPECT_EQ(ended["seasonWarList"][2]["id"], season);
    EXPECT_EQ(ended["seasonWarList"][2]["status"], 9);
    EXPECT_EQ(ofSeason("seasonWarRankReward", season)["seasonWarScore"], 700);
    EXPECT_FALSE(ofSeason("receiveSeasonWarRankReward", season)["goods"].empty());
    // The first claim has settled the season, so a second one is refused and the player is free.
    EXPECT_EQ(ofSeason("receiveSeasonWarRankReward", season)["code"], Errors::NotOpen);
    EXPECT_EQ(joined(), 0);
    EXPECT_EQ(lastMail("fengyuan").goods.at(2102), 10) << "what he had reached of the fund";
    EXPECT_EQ(ofSeason("joinSeasonWar", season)["code"], Errors::NotOpen) << "it has ended";
    EXPECT_EQ(ofSeason("joinSeasonWar", seasons()["seasonWarList"][0]["id"].asInt())["isTrue"], 1);
}

TEST_F(SeasonTest, AnotherWinInACityTellsThePlayersOwnPurse) {
    fightInSeason("fengyuan", 700);
    // Sent before the win because this request takes the player into the season.
    ask("getUserAllScriptData", SignedRequest().add("gameToken", token).add("reGet", 0));
    SignedRequest win;
    win.add("gameToken", token).add("warID", 2701).add("win", 1);
    for (const char* list : {"consume", "special", "star"}) win.addJson(list, "[]");
    for (const char* figure : {"times", "round"}) win.add(figure, 5);
    win.addJson("heroes", "[1]").add("reason", 0).addJson("modifyRecord", "{}");
    for (const char* figure : {"max_atk", "max_int", "max_hurt"}) win.add(figure, 5);
    win.addJson("quit_hero_list", "[]").addJson("eliteSeaonScore", "{}");
    const Json::Value told = ask("seasonWarEnd", win);
    // Read after the reply, so both figures contain what this win brought.
    const int gold = server->withWorld(
        [](World& world) { return world.accountNamed("fengyuan").player.count(GoodsIds::Gold); });
    EXPECT_EQ(told["gold"], gold);
}

TEST_F(SeasonTest, WhoMadeNothingOfItOrNeverClaimsIsFreeInTime) {
    fightInSeason("youxia", 0);
    // Logs in second, so joined below speaks of the player with 700 points. His unclaimed reward
    // holds him, while the one with 0 points is released as soon as the season is over.
    const int season = fightInSeason("fengyuan", 700);
    days(14);
    EXPECT_EQ(joined(), season);
    login("youxia");
    EXPECT_EQ(joined(), 0);
    // After 62 more days the unclaimed reward has lapsed: the player is free, and a late claim is
    // refused.
    days(62);
    login("fengyuan");
    EXPECT_EQ(joined(), 0);
    EXPECT_EQ(ofSeason("receiveSeasonWarRankReward", season)["code"], Errors::NotOpen);
}

TEST_F(SeasonTest, WhoIsInsideStaysUntilHeLeaves) {
    const int season = fightInSeason("fengyuan", 0);
    ask("getUserAllScriptData", SignedRequest().add("gameToken", token).add("reGet", 0));
    days(14);
    EXPECT_EQ(joined(), season);
    // Asking for the user's info is what leaves the season; until then it stays the current one
    // although it ended.
    ask("getUserInfo", SignedRequest().add("gameToken", token));
    EXPECT_EQ(joined(), 0);
}

TEST_F(SeasonTest, WhoJoinedOneAheadOfTimeIsFreeWhenTheClockIsRightAgain) {
    days(62);
    fightInSeason("fengyuan", 700);
    // Goes back on the world's clock itself, since days would put a plus sign before the negative
    // number. The season joined then lies in the future and must not hold the player.
    server->withWorld([](World& world) { world.clock.advance(-62 * Clock::kDay); });
    EXPECT_EQ(joined(), 0);
    fightInSeason("fengyuan", 0);
}

/// With the scores that the game's own choice usually makes, in the hands of the best number of heroes.
TEST_F(SeasonTest, ACarefulPlayerLeadsTheBoardAndHoldsAllRecords) {
    const int season = fightInSeason("fengyuan", 0);
    const std::string name = server->withWorld([](World& world) {
        Player& player = world.accountNamed("fengyuan").player;
        // One score for each of the six cities, so the list of records below must have six
        // entries, all under this player's name.
        player.record<SeasonPart>().bestScores = {{2701, 380}, {2702, 230}, {2703, 500},
                                                  {2704, 400}, {2705, 320}, {2706, 430}};
        return player.name;
    });
    EXPECT_EQ(ofSeason("seasonWarRank", season)["warMyRank"], 1);
    const Json::Value records = ofSeason("getSeasonWarBestRecord", season)["seasonWarList"];
    EXPECT_EQ(records.size(), 6u);
    for (const Json::Value& record : records) EXPECT_EQ(record["nickname"], name) << record["score"];
}

TEST_F(SeasonTest, TheBossBoardsFirstPlaceCanBeReached) {
    constexpr int kBossCity = 2703, kMostPoints = 640;
    const int season = fightInSeason("laojiang", 0);
    const auto rankWith = [&](int points) {
        server->withWorld([&](World& world) {
            // Overwrites the score instead of keeping the higher one, so a later call with fewer
            // points lowers the rank: 640 gives first place, 430 the 17th.
            world.accountNamed("laojiang").player.record<SeasonPart>().bestScores[kBossCity] = points;
        });
        return ofSeason("seasonWarRank", season)["warBossMyRank"].asInt();
    };
    EXPECT_EQ(rankWith(kMostPoints), 1);
    // Index 2 holds the season before the running one, which this player took no part in through
    // the test.
    const int before = seasons()["seasonWarList"][2]["id"].asInt();
    for (const Rules rules : {Rules::Newest, Rules::HighBoard}) {
        // The last turn leaves HighBoard in force, so the rank for 430 points below is taken under
        // those rules.
        server->withWorld([rules](World& world) { world.rules = rules; });
        EXPECT_EQ(ofSeason("seasonWarRank", before)["warBossMyRank"], 4)
            << "what the veteran made of the last";
    }
    EXPECT_EQ(rankWith(430), 17) << "by which a kept account was paid";
}

}  // namespace
