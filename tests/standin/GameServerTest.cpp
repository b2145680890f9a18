#include "standin/GameServer.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/services/Base64.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "standin/world/Purchases.h"
#include "standin/world/Wars.h"
#include "support/Paths.h"
#include "support/TempDirectory.h"

namespace {

class GameServerTest : public testing::Test {
protected:
    /// The "result", or all of a refusal.
    Json::Value ask(const std::string& name, const SignedRequest& request) {
        const auto reply = httplib::Client("127.0.0.1", server->port())
                               .Post('/' + name, {{"X-LC-Id", "sample-1"}, {"X-LC-Key", "sample-1"}},
                                     request.body(), "application/json");
        EXPECT_TRUE(isGenuineReply(reply->body));
        const Json::Value body = readReply(reply->body);
        return body.get("result", body);
    }
    void login(const char* name, const char* request = "loginWA") {
        const std::string word = engine::base64Encode(name);
        SignedRequest fields;
        if (request == std::string("registerWA")) fields.add("registerType", 1);
        token = ask(request, fields.add("username", word).add("password", word))["gameToken"].asString();
    }
    Json::Value info() {
        return ask("getInfo", SignedRequest().add("saveId", 1).add("gameToken", token))["playerInfo"];
    }
    Json::Value isOpen(int warId) {
        return ask("isOpenWar", SignedRequest().add("gameToken", token).add("warID", warId));
    }
    Json::Value sweep(int warId, int type) {
        return ask("warSweep", SignedRequest().add("warID", warId).add("type", type).add("gameToken", token));
    }

    struct Fight {
        int war, star = 3;
        bool won = true;
        std::string heroes = "[1]", consumes = "[]", codes = "[]";
    };
    Json::Value fight(const Fight& fight) {
        SignedRequest request;
        request.add("gameToken", token).add("mapID", 1).add("warID", fight.war).add("star", fight.star);
        request.add("score", 900).addJson("heroes", fight.heroes).addJson("consumes", fight.consumes);
        request.addJson("scriptCode", fight.codes).addJson("heroesHp", "[]").add("isTrue", fight.won);
        for (const char* field : {"roundNum", "stage_time", "max_atk", "max_int", "max_hurt", "reason"})
            request.add(field, 5);
        return ask("warEnd", request.addJson("modifyRecord", "{}"));
    }
    static Json::Value entryOf(const Json::Value& list, const char* key, int value) {
        for (const Json::Value& entry : list)
            if (entry[key] == value) return entry;
        return {};
    }

    std::unique_ptr<GameServer> server = std::make_unique<GameServer>(sampleDirectory());
    std::string token;
};

TEST_F(GameServerTest, ANewPlayerFightsAndKeepsWhatWasWonAndSpent) {
    login("newcomer", "registerWA");
    EXPECT_EQ(ask("initInfo", SignedRequest()
                                  .add("saveId", 1)
                                  .add("name", "\"新\"")
                                  .add("gender", 1)
                                  .add("gameToken", token))["playerInfo"]["name"],
              "\"新\"");
    const Json::Value medicine = entryOf(fight({.war = 500, .heroes = "[1,40]"})["consumes"], "goodID", 2001);
    ASSERT_EQ(medicine["count"], 2 + 3) << "what was won can be used at once";

    const std::string used = "[{\"id\":" + medicine["id"].asString() + ",\"count\":1}]";
    const Json::Value again = fight({.war = 500, .consumes = used, .codes = "[4999,5000]"})["goods"];
    ASSERT_EQ(again.size(), 1u) << "only the souls come each time";
    EXPECT_EQ(again[0]["goodID"], 3002);
    fight({.war = 500, .won = false, .consumes = used});

    const Json::Value player = info();
    EXPECT_EQ(player["gold"], 2400);
    EXPECT_EQ(entryOf(player["consumes"], "goodID", 2001)["count"], 4);
    EXPECT_TRUE(entryOf(player["hero"], "heroID", 40).isNull()) << "naming a hero doesn't win it";
    EXPECT_EQ(entryOf(player["hero"], "heroID", 1)["lv"], 2);
    EXPECT_EQ(entryOf(player["hero"], "heroID", 1)["EXP"], 100 - 50);
    EXPECT_EQ(player["scriptCodes"]["500"][0], 4999);
    EXPECT_EQ(player["scriptCodes"]["99999"][0], 5000);
    EXPECT_EQ(player["warCount"]["500"]["num"], 2);
    EXPECT_EQ(ask("getMapInfo", SignedRequest().add("gameToken", token))["MapInfo"][0]["star"], 3);
}

TEST_F(GameServerTest, RewardRowsPayOnceWhenTheirStarsOrCodeAreReached) {
    login("fengyuan");
    EXPECT_TRUE(entryOf(fight({.war = 505, .star = 2})["goods"], "goodID", 2012).isNull());
    EXPECT_EQ(entryOf(fight({.war = 505})["goods"], "goodID", 2012)["count"], 1);
    EXPECT_TRUE(entryOf(fight({.war = 505, .codes = "[1]"})["goods"], "goodID", 2012).isNull());

    EXPECT_TRUE(entryOf(fight({.war = 504})["hero"], "heroID", 7).isNull());
    const Json::Value joined = fight({.war = 504, .codes = "[300]"});
    EXPECT_FALSE(entryOf(joined["hero"], "heroID", 7).isNull());
    EXPECT_EQ(joined["heroGoods"][0]["heroID"], 7);
    EXPECT_EQ(fight({.war = 503, .codes = "[300]"})["scriptGoods"][0]["goodID"], 3006)
        << "he is there already";

    EXPECT_TRUE(fight({.war = 503})["scriptGoods"].empty());
    EXPECT_EQ(fight({.war = 503, .codes = "[101]"})["scriptGoods"][0]["goodID"], 2022);
    EXPECT_TRUE(fight({.war = 503, .star = 1, .codes = "[101]"})["scriptGoods"].empty());
    EXPECT_EQ(fight({.war = 1101})["openWarID"][0], 1102);
}

TEST_F(GameServerTest, AResendPaysOnceButTheSameResultOfAnotherBattlePaysAgain) {
    login("fengyuan");
    const Json::Value first = fight({500});
    ask("heartbeatWA",
        SignedRequest().add("username", "").add("isFirst", 0).add("gamePackage", "").add("gameToken", token));
    EXPECT_EQ(fight({500}), first);
    isOpen(500);
    EXPECT_EQ(fight({500})["gold"], first["gold"].asInt() + 200);
}

TEST_F(GameServerTest, TriesCountOverAllStagesAndComeBackTheNextDay) {
    login("fengyuan");
    fight({100201});
    EXPECT_EQ(isOpen(1002)["isOpen"], true);
    fight({100202});
    EXPECT_EQ(isOpen(1002)["code"], Errors::NoTriesLeft);
    server->control("clock +86400");
    EXPECT_EQ(isOpen(1002)["isOpen"], true);
    EXPECT_EQ(info()["warCount"]["100202"]["num"], 0);
}

TEST_F(GameServerTest, ASweepCostsTicketsThenJadeAndNothingWhenItIsRefused) {
    login("laojiang");
    EXPECT_EQ(sweep(2001, 1)["code"], Errors::NotOpen);
    const int jade = info()["jade"].asInt();
    EXPECT_EQ(sweep(1629, 2)["jade"], jade);
    EXPECT_EQ(sweep(1630, 1)["jade"], jade - 1);
    server->withWorld([](World& world) {
        for (auto& [code, account] : world.accounts) account.player.currencies[kJade] = 1;
    });
    EXPECT_EQ(sweep(1630, 2)["code"], Errors::TooLittleJade);
    EXPECT_EQ(info()["warCount"]["1630"]["num"], 1);
}

TEST_F(GameServerTest, ExperienceStopsWithAFullBarAtTheCap) {
    server->withWorld([](World& world) {
        Player player(world.tables);
        player.addHero(2, 39);
        player.gainExp(2, 1000000);
        EXPECT_EQ(player.heroes[2].level, 40);
        EXPECT_EQ(world.tables.row("net_hero_exp", "lv", 40)["exp"], player.heroes[2].exp);
    });
}

TEST_F(GameServerTest, FaultsSpoilAsManyAnswersAsAskedAndStrangeRequestsAreNoted) {
    login("fengyuan");
    const Json::Value whole = info();
    server->control("fault getInfo=garble=3 2");
    const Json::Value spoilt = info();
    EXPECT_NE(spoilt, whole);
    EXPECT_EQ(info(), spoilt);
    server->control("fault getInfo=empty");
    EXPECT_TRUE(info().isNull());
    server->control("fault warEnd=refuse=5");
    EXPECT_EQ(fight({500})["code"], 5);
    EXPECT_EQ(info(), whole);

    EXPECT_EQ(server->control("complaints"), "");
    ask("nothing", SignedRequest());
    ask("getInfo", SignedRequest().add("gameToken", token).add("saveId", 1));
    EXPECT_EQ(server->control("complaints"), "nothing: unknown request\ngetInfo: wrong signature\n");
    EXPECT_THROW(server->control("fault getInfo=odd"), std::runtime_error);
}

TEST_F(GameServerTest, MishapsSpoilSomeAnswersUntilTheyAreCalledOff) {
    login("fengyuan");
    const auto answer = [this] {
        const auto reply =
            httplib::Client("127.0.0.1", server->port())
                .Post("/getInfo", {{"X-LC-Id", "sample-1"}, {"X-LC-Key", "sample-1"}},
                      SignedRequest().add("saveId", 1).add("gameToken", token).body(), "text/plain");
        return reply ? readReply(reply->body)["result"]["playerInfo"] : Json::Value();
    };
    const auto spoiltOfTwenty = [&, whole = answer()] {
        int spoilt = 0;
        for (int i = 0; i < 20; ++i) spoilt += answer() != whole;
        return spoilt;
    };
    server->control("mishaps 1 50");
    EXPECT_NEAR(spoiltOfTwenty(), 10, 5);
    server->control("mishaps 1 0");
    EXPECT_EQ(spoiltOfTwenty(), 0);
}

TEST_F(GameServerTest, ARewoundWorldHasWhatWasKeptAndStillPaysItsOpenOrders) {
    login("fengyuan");
    const std::string order = ask("createOrder", SignedRequest()
                                                     .add("id", 1)
                                                     .add("payType", "ALIPAY")
                                                     .add("choiceID", 0)
                                                     .add("fid", 0)
                                                     .add("sid", 0)
                                                     .add("gameToken", token))["payID"]
                                  .asString();
    server->control("keep");
    const int jade = info()["jade"].asInt();
    for (int time = 0; time < 2; ++time) {
        server->withWorld([&](World& world) { takePaymentNotice(world, order, ""); });
        EXPECT_EQ(info()["jade"], jade + 120);
        server->control("rewind");
        EXPECT_EQ(info()["jade"], jade);
    }
}

class JournalTest : public GameServerTest {
protected:
    /// What was there before ends first, as it does with a program.
    void start() {
        server.reset();
        server =
            std::make_unique<GameServer>(sampleDirectory(), 0, Clock(), std::make_unique<Journal>(journal));
    }
    void append(const std::string& text) { std::ofstream(journal, std::ios::app) << text; }

    const TempDirectory directory;
    const std::string journal = directory.path() + "journal";
};

TEST_F(JournalTest, AnotherStartFindsTheWorldAsTheLastOneLeftIt) {
    start();
    login("newcomer", "registerWA");
    ask("initInfo",
        SignedRequest().add("saveId", 1).add("name", "新").add("gender", 1).add("gameToken", token));
    fight({.war = 500, .codes = "[4999]"});
    server->control("clock +86400");
    const Json::Value newcomer = info();
    server->control("veteran 老将");
    login("老将");
    ask("prizeDraw", SignedRequest().add("id", "beacon").add("type", 1).add("gameToken", token));
    const Json::Value veteran = info();
    const auto moment = [this] { return server->withWorld([](World& world) { return world.clock.now(); }); };
    const int64_t time = moment();

    append("[17,3,\"warEnd\",200");  // a kill in the middle of a line
    for (int times = 0; times < 2; ++times) {
        start();
        EXPECT_NEAR(static_cast<double>(moment()), static_cast<double>(time), 60);
        login("newcomer");
        EXPECT_EQ(info(), newcomer);
        login("老将");
        EXPECT_EQ(info(), veteran) << "with what chance gave";
    }
}

TEST_F(JournalTest, RefusedRequestsAreRefusedAgainAndThePlayerHearsOfChangedRules) {
    const auto notice = [this] { return server->withWorld([](World& world) { return world.notice; }); };
    start();
    const std::string usual = notice();
    login("laojiang", "registerWA");  // the name is taken
    start();
    EXPECT_EQ(notice(), usual);
    append("[17,3,\"registerWA\",0,{},false]\n");  // granted by another version
    start();
    EXPECT_NE(notice(), usual);
}

TEST_F(JournalTest, OneServerAtATimeHoldsItAndWhatNobodyKnowsIsPutAside) {
    start();
    EXPECT_THROW(Journal second(journal), std::runtime_error);
    append("[17,3,\"gone\",0,{}]\n");
    EXPECT_THROW(start(), Journal::Outdated);
    const std::string aside = Journal::putAside(journal);
    EXPECT_NE(aside, journal);
    EXPECT_NO_THROW(start());
}

}  // namespace
