#include "standin/GameServer.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "base/JsonRead.h"
#include "engine/services/Base64.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "standin/world/Clans.h"
#include "standin/world/MailBox.h"
#include "standin/world/Purchases.h"
#include "standin/world/Seasons.h"
#include "standin/world/Wars.h"
#include "support/Paths.h"
#include "support/TempDirectory.h"

namespace {

class GameServerTest : public testing::Test {
protected:
    httplib::Result send(const std::string& name, const SignedRequest& request) {
        return httplib::Client("127.0.0.1", server->port())
            .Post('/' + name, {{"X-LC-Id", "sample-1"}, {"X-LC-Key", "sample-1"}}, request.body(),
                  "application/json");
    }
    /// The "result", or all of a refusal.
    Json::Value ask(const std::string& name, const SignedRequest& request) {
        const auto reply = send(name, request);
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
    std::string orderJade() {
        return ask("createOrder", SignedRequest()
                                      .add("id", 1)
                                      .add("payType", "ALIPAY")
                                      .add("choiceID", 0)
                                      .add("fid", 0)
                                      .add("sid", 0)
                                      .add("gameToken", token))["payID"]
            .asString();
    }
    unsigned wolfGuardsOf(int warId) {
        const Json::Value told =
            ask("isOpenGroup", SignedRequest().add("gameToken", token).addJson("warIDs", "[]"));
        return entryOf(told["gaolang"], "warID", warId)["heroID"].size();
    }
    void passDays(int days) { server->control("clock +" + std::to_string(days * Clock::kDay)); }
    int daysToMonday() {
        return server->withWorld([](World& world) { return 8 - world.clock.weekday(); });
    }
    Json::Value sweep(int warId, int type) {
        return ask("warSweep", SignedRequest().add("warID", warId).add("type", type).add("gameToken", token));
    }

    struct Fight {
        int war, star = 3;
        bool won = true;
        std::string heroes = "[1]", consumes = "[]", codes = "[]";
        int score = 900;
    };
    Json::Value fight(const Fight& fight) {
        SignedRequest request;
        request.add("gameToken", token).add("mapID", 1).add("warID", fight.war).add("star", fight.star);
        request.add("score", fight.score).addJson("heroes", fight.heroes).addJson("consumes", fight.consumes);
        request.addJson("scriptCode", fight.codes).addJson("heroesHp", "[]").add("isTrue", fight.won);
        for (const char* field : {"roundNum", "stage_time", "max_atk", "max_int", "max_hurt", "reason"})
            request.add(field, 5);
        return ask("warEnd", request.addJson("modifyRecord", "{}"));
    }
    static Json::Value entryOf(const Json::Value& list, const char* key, const Json::Value& value) {
        for (const Json::Value& entry : list)
            if (entry[key] == value) return entry;
        return {};
    }

    static constexpr int kBoss = 1501;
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
    EXPECT_EQ(player["scriptCodes"]["500"][0], 0) << "any win's, by which its page marks what came";
    EXPECT_EQ(player["scriptCodes"]["500"][1], 4999);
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

TEST_F(GameServerTest, OtherRandomWarsCostNothingWhenNoTryIsLeft) {
    constexpr int kRandomWar = 1701;
    login("laojiang");
    for (int entry = 0; entry < 5; ++entry) fight({.war = kRandomWar, .star = entry, .won = false});
    const int jade = info()["jade"].asInt();
    EXPECT_EQ(ask("refreshRandomWar", SignedRequest().add("gameToken", token))["code"], Errors::NoTriesLeft);
    EXPECT_EQ(info()["jade"], jade);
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
    const std::string order = orderJade();
    server->control("keep");
    const int jade = info()["jade"].asInt();
    for (int time = 0; time < 2; ++time) {
        server->withWorld([&](World& world) { takePaymentNotice(world, order, ""); });
        EXPECT_EQ(info()["jade"], jade + 120);
        server->control("rewind");
        EXPECT_EQ(info()["jade"], jade);
    }
}

TEST_F(GameServerTest, AnAccountThatLoggedInElsewhereIsLedToTheStart) {
    login("fengyuan");
    const std::string former = std::exchange(token, "");
    login("fengyuan");
    EXPECT_FALSE(info().isNull());
    const Json::Value error = ask("getUserInfo", SignedRequest().add("gameToken", former))["error"];
    EXPECT_EQ(error["isOpen"], 1);
    EXPECT_TRUE(error["error"].isString());
    EXPECT_EQ(ask("getInfo", SignedRequest().add("saveId", 1).add("gameToken", former))["error"],
              "not logged in")
        << "there he is already";
}

TEST_F(GameServerTest, AFightAgainstAFallenClanBossIsPaidLikeOthers) {
    login("laojiang");
    const auto ofWar = [this](const char* request) {
        return ask(request, SignedRequest().add("warID", kBoss).add("gameToken", token));
    };
    const auto fightBoss = [this] {
        SignedRequest request;
        request.add("warID", kBoss).add("hurt", 100000000).add("myHurt", 0);
        request.addJson("consumes", "[]").addJson("heroes", "[1]").add("isTrue", 1);
        for (const char* field : {"roundNum", "stage_time", "max_atk", "max_int", "max_hurt", "reason"})
            request.add(field, 5);
        ask("guildWarEnd", request.addJson("modifyRecord", "{}").add("gameToken", token));
        return ask("getGuildDate", SignedRequest().add("gameToken", token));
    };
    ofWar("openGuildWar");
    const Json::Value felled = fightBoss();
    EXPECT_EQ(felled["guildWarArr"][0]["boosHP"], 0);
    EXPECT_FALSE(felled["goods"].empty());
    EXPECT_EQ(fightBoss()["goods"].size(), felled["goods"].size());
}

TEST_F(GameServerTest, WhatTheDrillPaysCallsAHeroInWeeksAndTheGreatestInASeason) {
    constexpr int kDrill = 2022, kToken = 2502;
    login("fengyuan");
    const auto withPlayer = [this](auto read) {
        return server->withWorld([&](World& world) { return read(world.accountNamed("fengyuan").player); });
    };
    withPlayer([](Player& player) { return player.paid = 6; });  // as the exchange asks for the greatest
    fight({kDrill});
    for (const auto& [hero, row, price, days] : {std::tuple{11, 4, 45, 21}, {13, 5, 80, 70}}) {
        for (int day = 0; day < days; ++day) {
            server->control("clock +86400");
            sweep(kDrill, 2);
            const int pairs = withPlayer([](Player& player) { return player.count(kToken); }) / price;
            ask("exChangeGoods",
                SignedRequest().add("gameToken", token).add("type", "yxl").add("gid", row).add("num", pairs));
        }
        const int soul = 3000 + hero;
        const int stack = withPlayer([soul](Player& player) { return player.holdings[soul].netId; });
        ask("addOrUpHero", SignedRequest().add("id", stack).add("gameToken", token));
        EXPECT_TRUE(withPlayer([hero](Player& player) { return player.heroes.contains(hero); })) << hero;
    }
}

TEST_F(GameServerTest, ThreeFloorsOfTheTowerADayMakeItsSwordInTwoMonths) {
    constexpr int kFloor = 90001, kStones = 11839, kSword = 5, kPiece = 4005, kDays = 60;
    login("laojiang");
    const auto withPlayer = [this](auto use) {
        return server->withWorld([&](World& world) { return use(world.accountNamed("laojiang").player); });
    };
    fight({kFloor});
    withPlayer([&](Player& player) { return player.holdings[kStones].count = 0; });
    for (int day = 0; day < kDays; ++day) {
        sweep(kFloor, 2);
        server->control("clock +86400");
    }
    const int needed = server->withWorld([&](World& world) {
        return goodsOf(world.tables.row("net_make_data", "good_id", kSword)["itemid"])[kPiece];
    });
    ask("exChangeGoods",
        SignedRequest().add("gameToken", token).add("type", "fhys").add("gid", 2).add("num", needed));
    EXPECT_EQ(withPlayer([&](Player& player) { return player.count(kPiece); }), needed);
}

TEST_F(GameServerTest, AVeteransHeroesEarnWhatActivitiesPromiseForThem) {
    login("laojiang");
    for (const int activity : {19, 20, 22, 23})
        EXPECT_FALSE(ask("activitiesItem",
                         SignedRequest().add("aid", activity).add("gid", 1).add("gameToken", token))["goods"]
                         .empty())
            << activity;
}

TEST_F(GameServerTest, WhoRisesInTheRankingByPaymentsIsPaidForTheBetterPlaceToo) {
    constexpr int kRanking = 15;
    login("laojiang");
    const auto claimWith = [this](int paid) {
        server->withWorld([paid](World& world) { world.accountNamed("laojiang").player.paid = paid; });
        return ask("newReceivePayRank", SignedRequest().add("aid", kRanking).add("gameToken", token));
    };
    EXPECT_FALSE(claimWith(60)["goods"].empty());
    EXPECT_EQ(claimWith(61)["code"], Errors::Failed) << "it is the same band";
    EXPECT_EQ(claimWith(5000)["goods"].size(), 3u);
    EXPECT_EQ(claimWith(5000)["code"], Errors::Failed);
}

TEST_F(GameServerTest, AChestBringsNoSecondGarmentOfAKind) {
    constexpr int kMoonRobe = 301;
    const auto robes = [this] {
        const Json::Value player = info();
        return std::ranges::count_if(player["good"],
                                     [](const Json::Value& item) { return item["goodID"] == kMoonRobe; });
    };
    for (const char* name : {"laojiang", "youxia"}) {
        server->withWorld([name](World& world) {
            for (const int war : {506, 507, 508})
                world.accountNamed(name).player.record<WarProgress>().addPastWin(*findWar(world.tables, war),
                                                                                 3, 0);
        });
        login(name);
        ask("openTreasures", SignedRequest().add("mapID", 2).add("star", 9).add("gameToken", token));
        EXPECT_EQ(robes(), 1) << name;
    }
}

TEST_F(GameServerTest, WhatAnAllyHoldsIsSafeFromThePlayer) {
    constexpr int kOfHisLeader = 2604, kOfAStranger = 2602;
    const auto attack = [this](int warId) {
        return ask("isCityWarOpen", SignedRequest().add("gameToken", token).add("warID", warId));
    };
    login("laojiang");
    EXPECT_EQ(attack(kOfHisLeader)["code"], Errors::NotOpen);
    EXPECT_EQ(attack(kOfAStranger)["isOpen"], true);
}

TEST_F(GameServerTest, ForAClansTasksAllCountsThatIsDoneInOneGo) {
    enum { kFruitEaten = 1, kStrengthened = 2, kBoxOpened = 9 };
    constexpr int kFruit = 2011, kChoiceBox = 2031, kPotion = 2001, kSpear = 8;
    login("laojiang");
    server->withWorld([&](World& world) { world.accountNamed("laojiang").player.grant({{kChoiceBox, 1}}); });
    const Json::Value player = info();
    const auto heldAs = [&](const char* list, int goodsId) {
        return SignedRequest().add("id", entryOf(player[list], "goodID", goodsId)["id"].asInt());
    };
    ask("addEXP", heldAs("special", kFruit).addJson("arr", R"([{"hid":8,"num":2}])").add("gameToken", token));
    ask("strengthenTen", heldAs("good", kSpear).add("seid", 0).add("gameToken", token));
    ask("useOptionalBox",
        heldAs("special", kChoiceBox).add("goodID", kPotion).add("num", 1).add("gameToken", token));
    const Json::Value tasks = ask("getGuildActiveTask", SignedRequest().add("gameToken", token))["tasks"];
    for (const int type : {kFruitEaten, kStrengthened, kBoxOpened})
        EXPECT_EQ(entryOf(tasks, "type", type)["status"], 1) << type;
}

TEST_F(GameServerTest, WhoWinsEachBattleOfTheClansSeasonIsItsBestFighter) {
    constexpr int kSeasonWar = 2401;
    login("laojiang");
    const std::string season =
        ask("getSeasonWar", SignedRequest().add("gameToken", token))["seasonWar"]["id"].asString();
    for (int day = 1; day <= 5; ++day) {
        if (day > 1) server->control("clock +86400");
        for (const int star : {1, 2}) fight({.war = kSeasonWar, .star = star, .score = 0});
    }
    const Json::Value board =
        ask("getSeasonWarRank", SignedRequest().add("id", season).add("gameToken", token));
    EXPECT_EQ(board["myRank"], 1);
    EXPECT_GT(board["ranks"][0]["score"].asInt(), board["ranks"][1]["score"].asInt());
}

TEST_F(GameServerTest, AFounderAndThoseWhoApplyFillAllDonationChests) {
    login("youxia");
    ask("createGuild",
        SignedRequest().add("guildName", "燕归来").add("introduce", "").add("gameToken", token));
    server->withWorld([](World& world) {
        Clan& clan = *findClan(world, world.accountNamed("youxia").markCode);
        const std::vector<int> applicants = clan.record<ClanLedger>().applicants;
        for (const int applicant : applicants) joinClan(world, clan, applicant);
    });
    const Json::Value given = ask("buildGuild", SignedRequest().add("type", 3).add("gameToken", token));
    EXPECT_EQ(given["boxStatus"]["4"], 1) << given["guildRate"];
}

TEST_F(GameServerTest, PrizesOfAScoreRaceComeByMailOnceAWeek) {
    constexpr int kRace = 1003;
    login("saishou");
    server->withWorld([](World& world) {
        world.accountNamed("saishou").player.record<WarProgress>().addPastWin(*findWar(world.tables, kRace),
                                                                              0, 20000);
    });
    const auto prizes = [this] {
        const Json::Value mails = ask("getAllEmail", SignedRequest().add("gameToken", token))["emails"];
        return std::ranges::count_if(mails, [](const Json::Value& mail) {
            return mail["title"] == "积分赛名次奖" && entryOf(mail["goods"], "goodID", 2018)["count"] == 10;
        });
    };
    EXPECT_EQ(prizes(), 0);
    server->control("clock +604800");
    EXPECT_EQ(prizes(), 1);
}

TEST_F(GameServerTest, TheMirrorWarBeginsAnewEachDayOnceItsChestsAreOpened) {
    constexpr int kFirstOfEasy = 1401, kFirstOfHard = 1404, kSecondOfHard = 1405;
    const auto openChest = [this](int number) {
        ask("openTreasures", SignedRequest().add("mapID", 9100).add("star", number).add("gameToken", token));
    };
    const auto isFree = [this](int warId) { return isOpen(warId)["isOpen"] == true; };
    login("laojiang");
    EXPECT_FALSE(fight({kFirstOfHard})["goods"].empty());
    EXPECT_FALSE(isFree(kFirstOfEasy));
    server->control("clock +86400");
    EXPECT_FALSE(isFree(kFirstOfEasy)) << "it would hide the chest that was earned";
    EXPECT_TRUE(isFree(kSecondOfHard));
    openChest(4);
    EXPECT_TRUE(isFree(kFirstOfEasy));
    fight({kSecondOfHard});  // begun yesterday
    EXPECT_TRUE(isFree(kFirstOfHard));
    EXPECT_FALSE(isFree(kFirstOfEasy));
    server->withWorld([](World& world) { world.rules = Rules::BareMirror; });
    EXPECT_TRUE(fight({kFirstOfHard})["goods"].empty()) << "when it was played, it paid nothing";
}

TEST_F(GameServerTest, ARoundOfTheWolfCityEndsWithTheWeekAndFreesItsGuards) {
    constexpr int kFirst = 1301, kPage = 9001;
    const auto guard = [this] {
        return ask("setGaoLangHero", SignedRequest()
                                         .add("gameToken", token)
                                         .add("warID", kFirst)
                                         .addJson("heroes", "[2,3]"))["isTrue"] == 1;
    };
    const auto openChest = [this] {
        return ask("openTreasures",
                   SignedRequest().add("mapID", kPage).add("star", 1).add("gameToken", token))
            .isMember("goods");
    };
    login("laojiang");
    passDays(daysToMonday());
    fight({kFirst});
    EXPECT_TRUE(guard());
    EXPECT_TRUE(openChest());
    EXPECT_FALSE(openChest());
    passDays(6);
    EXPECT_EQ(wolfGuardsOf(kFirst), 2);
    EXPECT_FALSE(isOpen(kFirst)["isOpen"] == true);
    passDays(1);
    EXPECT_EQ(wolfGuardsOf(kFirst), 0);
    EXPECT_FALSE(sweep(kFirst, 1)["goods"].empty());
    EXPECT_TRUE(guard());
    const auto jadeByMail = [this] {
        const Json::Value mails = ask("getAllEmail", SignedRequest().add("gameToken", token))["emails"];
        return entryOf(entryOf(mails, "title", "高狼城的宝箱")["goods"], "goodID", kJade)["count"].asInt();
    };
    EXPECT_EQ(jadeByMail(), 0);
    passDays(7);
    EXPECT_EQ(jadeByMail(), 10) << "of the chest that nobody opened";
    EXPECT_EQ(wolfGuardsOf(kFirst), 0);
}

TEST_F(GameServerTest, TheInnBringsAnotherHeroInTwoWeeksWithoutJade) {
    login("youxia");
    server->control("seed 1");
    const auto canRecruit = [](World& world) {
        const Player& player = world.accountNamed("youxia").player;
        const Json::Value& heroes = world.tables.rows("net_hero_list");
        return std::any_of(heroes.begin(), heroes.end(), [&](const Json::Value& row) {
            const int hero = row["hid"].asInt();
            const int quality = world.tables.row("dic_hero", "hid", hero)["quality"].asInt();
            const int souls = world.tables.row("net_hero_quality", "quality", quality)["call_soul"].asInt();
            return !player.heroes.contains(hero) && player.count(row["good_id"].asInt()) >= souls;
        });
    };
    int days = 0;
    for (; days <= 14 && !server->withWorld(canRecruit); ++days) {
        ask("getPubData", SignedRequest().add("gameToken", token));
        for (int guest = 1; guest <= 6; ++guest)
            ask("drink", SignedRequest().add("payType", 1).add("key", guest).add("gameToken", token));
        server->control("clock +86400");
    }
    EXPECT_LE(days, 14);
}

class SeasonTest : public GameServerTest {
protected:
    SeasonTest() { server = std::make_unique<GameServer>(sampleDirectory(), 0, Clock(kJune17)); }

    Json::Value seasons() { return ask("getSeasonWarList", SignedRequest().add("gameToken", token)); }
    int joined() { return seasons()["curSeasonWarID"].asInt(); }
    Json::Value ofSeason(const char* request, int season) {
        return ask(request, SignedRequest().add("gameToken", token).add("seasonWarID", season));
    }
    /// Into the season that runs until the end of June, with some points.
    int fightInSeason(const char* name, int score) {
        login(name);
        const int season = seasons()["seasonWarList"][0]["id"].asInt();
        EXPECT_EQ(ofSeason("joinSeasonWar", season)["isTrue"], 1);
        server->withWorld([&](World& world) {
            world.accountNamed(name).player.record<SeasonPart>().bestScores[2701] = score;
        });
        return season;
    }
    Mail lastMail(const char* name) {
        return server->withWorld(
            [&](World& world) { return world.accountNamed(name).player.record<MailBox>().mails.back(); });
    }
    void days(int count) { server->control("clock +" + std::to_string(count * Clock::kDay)); }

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
    EXPECT_EQ(ended["seasonWarList"][2]["id"], season);
    EXPECT_EQ(ended["seasonWarList"][2]["status"], 9);
    EXPECT_EQ(ofSeason("seasonWarRankReward", season)["seasonWarScore"], 700);
    EXPECT_FALSE(ofSeason("receiveSeasonWarRankReward", season)["goods"].empty());
    EXPECT_EQ(ofSeason("receiveSeasonWarRankReward", season)["code"], Errors::NotOpen);
    EXPECT_EQ(joined(), 0);
    EXPECT_EQ(lastMail("fengyuan").goods.at(2102), 10) << "what he had reached of the fund";
    EXPECT_EQ(ofSeason("joinSeasonWar", season)["code"], Errors::NotOpen) << "it has ended";
    EXPECT_EQ(ofSeason("joinSeasonWar", seasons()["seasonWarList"][0]["id"].asInt())["isTrue"], 1);
}

TEST_F(SeasonTest, AnotherWinInACityTellsThePlayersOwnPurse) {
    fightInSeason("fengyuan", 700);
    ask("getUserAllScriptData", SignedRequest().add("gameToken", token).add("reGet", 0));
    SignedRequest win;
    win.add("gameToken", token).add("warID", 2701).add("win", 1);
    for (const char* list : {"consume", "special", "star"}) win.addJson(list, "[]");
    for (const char* figure : {"times", "round"}) win.add(figure, 5);
    win.addJson("heroes", "[1]").add("reason", 0).addJson("modifyRecord", "{}");
    for (const char* figure : {"max_atk", "max_int", "max_hurt"}) win.add(figure, 5);
    win.addJson("quit_hero_list", "[]").addJson("eliteSeaonScore", "{}");
    const Json::Value told = ask("seasonWarEnd", win);
    const int gold = server->withWorld(
        [](World& world) { return world.accountNamed("fengyuan").player.count(GoodsIds::Gold); });
    EXPECT_EQ(told["gold"], gold);
}

TEST_F(SeasonTest, WhoMadeNothingOfItOrNeverClaimsIsFreeInTime) {
    fightInSeason("youxia", 0);
    const int season = fightInSeason("fengyuan", 700);
    days(14);
    EXPECT_EQ(joined(), season);
    login("youxia");
    EXPECT_EQ(joined(), 0);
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
    ask("getUserInfo", SignedRequest().add("gameToken", token));
    EXPECT_EQ(joined(), 0);
}

TEST_F(SeasonTest, WhoJoinedOneAheadOfTimeIsFreeWhenTheClockIsRightAgain) {
    days(62);
    fightInSeason("fengyuan", 700);
    server->withWorld([](World& world) { world.clock.advance(-62 * Clock::kDay); });
    EXPECT_EQ(joined(), 0);
    fightInSeason("fengyuan", 0);
}

/// With the scores that the game's own choice usually makes, in the hands of the best number of heroes.
TEST_F(SeasonTest, ACarefulPlayerLeadsTheBoardAndHoldsAllRecords) {
    const int season = fightInSeason("fengyuan", 0);
    const std::string name = server->withWorld([](World& world) {
        Player& player = world.accountNamed("fengyuan").player;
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
            world.accountNamed("laojiang").player.record<SeasonPart>().bestScores[kBossCity] = points;
        });
        return ofSeason("seasonWarRank", season)["warBossMyRank"].asInt();
    };
    EXPECT_EQ(rankWith(kMostPoints), 1);
    const int before = seasons()["seasonWarList"][2]["id"].asInt();
    for (const Rules rules : {Rules::Newest, Rules::HighBoard}) {
        server->withWorld([rules](World& world) { world.rules = rules; });
        EXPECT_EQ(ofSeason("seasonWarRank", before)["warBossMyRank"], 4)
            << "what the veteran made of the last";
    }
    EXPECT_EQ(rankWith(430), 17) << "by which a kept account was paid";
}

class JournalTest : public GameServerTest {
protected:
    JournalTest() {
        std::filesystem::create_directories(data + "/game");
        std::filesystem::copy(sampleDirectory() + "/game/json", data + "/game/json");
    }
    /// What was there before ends first, as it does with a program.
    void start() {
        server.reset();
        server = std::make_unique<GameServer>(data, 0, Clock(), std::make_unique<Journal>(journal));
    }
    void append(const std::string& text) { std::ofstream(journal, std::ios::app) << text; }
    std::string notice() {
        return server->withWorld([](World& world) { return world.notice; });
    }
    /// Gives the tables of the next start other rows.
    void change(const std::string& table, const std::function<void(Json::Value& rows)>& edit) {
        Json::Value rows;
        readJson(directory.stored("data/game/json/" + table + ".json"), rows);
        edit(rows);
        directory.put("data/game/json/" + table + ".json", oneLineJson(rows));
    }
    void buyFromShop(int key) { ask("shopBuy", SignedRequest().add("key", key).add("gameToken", token)); }

    const TempDirectory directory;
    const std::string journal = directory.path() + "journal", data = directory.path() + "data";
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
    start();
    const std::string usual = notice();
    login("laojiang", "registerWA");  // the name is taken
    start();
    EXPECT_EQ(notice(), usual);
    append("[17,3,\"registerWA\",0,{},false]\n");  // granted by another version
    start();
    EXPECT_NE(notice(), usual);
}

TEST_F(JournalTest, WhatWasDoneWhenTimeDidNotCountBringsWhatItBroughtThen) {
    const int64_t began = Clock().now() - 100 * Clock::kDay;
    const auto onDay = [&](int day, const std::string& request, const std::string& fields) {
        constexpr const char* kFengyuan = "10001";
        append('[' + std::to_string(began + day * Clock::kDay) + ",1,\"" + request + "\"," + kFengyuan + ',' +
               fields + ",false]\n");
    };
    login("fengyuan");
    const int jade = info()["jade"].asInt();
    onDay(0, "begin", "null");
    onDay(0, "receiveSeasonWarRankReward", R"({"seasonWarID":30})");
    onDay(0, "joinSeasonWar", R"({"seasonWarID":31})");
    onDay(40, "shopBuy", R"({"key":2})");
    onDay(90, "getUserAllScriptData", R"({"reGet":0})");
    start();
    login("fengyuan");
    EXPECT_EQ(info()["jade"], jade + 220 - 8) << "the season's reward less the price of sweep tickets";
    EXPECT_NE(ask("getSeasonWarList", SignedRequest().add("gameToken", token))["curSeasonWarID"], 0);
    const std::string told = notice();
    std::filesystem::remove(journal);
    start();
    EXPECT_EQ(told, notice()) << "nothing ended otherwise";
}

TEST_F(JournalTest, WhoDidWhatWasAllowedThenHearsOfNoChange) {
    start();
    const std::string usual = notice();
    append(R"([17,1,"isCityWarOpen",10003,{"warID":2604},false,3])"
           "\n");
    for (int entry = 0; entry < 5; ++entry)
        append(R"([17,1,"warEnd",10003,{"warID":1701,"isTrue":0,"star":)" + std::to_string(entry) +
               "},false,4]\n");
    append(R"([17,1,"refreshRandomWar",10003,{},false,4]
[17,1,"exChangeGoods",10003,{"type":"fhys","gid":2,"num":5},false,4]
)");
    start();
    EXPECT_EQ(notice(), usual);
    const int stones =
        server->withWorld([](World& world) { return world.accountNamed("laojiang").player.count(11839); });
    EXPECT_EQ(stones, 350 - 5 * 60) << "he paid the price of that time";
}

TEST_F(JournalTest, ARoundOfTheWolfCityThatHadNoEndGoesOnToTheEndOfTheWeek) {
    start();
    const std::string usual = notice();
    append(
        R"([17,1,"warEnd",10003,{"warID":1301,"isTrue":1,"star":0,"heroes":[1],"consumes":[],"scriptCode":[]},false,4]
[17,1,"setGaoLangHero",10003,{"warID":1301,"heroes":[2,3]},false,4]
[1000017,1,"warEnd",10003,{"warID":1302,"isTrue":1,"star":0,"heroes":[1],"consumes":[],"scriptCode":[]},false,4]
)");
    start();
    EXPECT_EQ(notice(), usual);
    login("laojiang");
    EXPECT_EQ(wolfGuardsOf(1301), 2);
    passDays(daysToMonday());
    EXPECT_EQ(wolfGuardsOf(1301), 0);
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

TEST_F(JournalTest, AChangedTableLeavesAloneWhatWasPlayed) {
    const auto held = [this](int goodsId) {
        return server->withWorld(
            [&](World& world) { return world.accountNamed("fengyuan").player.count(goodsId); });
    };
    start();
    login("fengyuan");
    const std::string order = orderJade();
    buyFromShop(1);
    buyFromShop(2);
    const Json::Value played = info();

    change("net_shop_item", [](Json::Value& rows) {
        for (Json::Value& row : rows) row["goodid"] = 2001;
    });
    change("net_jade_charge", [](Json::Value& rows) {
        for (Json::Value& row : rows) row["jade"] = 1;
    });
    for (int times = 0; times < 2; ++times) {
        start();
        login("fengyuan");
        EXPECT_EQ(info(), played);
    }
    const int jade = held(kJade), fruit = held(2001);
    server->withWorld([&](World& world) { takePaymentNotice(world, order, ""); });
    EXPECT_EQ(held(kJade), jade + 120) << "as it was ordered";
    buyFromShop(3);
    EXPECT_EQ(held(2001), fruit + 5) << "by the table of today";
}

TEST_F(JournalTest, AJournalWithoutTablesTakesThoseOfTodayForGood) {
    start();
    login("fengyuan");
    buyFromShop(1);
    server.reset();
    std::istringstream lines(directory.stored("journal"));
    std::string kept;
    for (std::string line; std::getline(lines, line);)
        if (line.find("net_shop_item") == line.npos) kept += line + '\n';
    directory.put("journal", kept);

    const auto setCount = [this](int count) {
        change("net_shop_item", [count](Json::Value& rows) { rows[0]["val"] = count; });
        start();
        login("fengyuan");
        return info();
    };
    const Json::Value first = setCount(70);
    EXPECT_EQ(entryOf(first["consumes"], "goodID", 2001)["count"], 20 + 70);
    EXPECT_EQ(setCount(80), first);
}

TEST_F(JournalTest, AJournalWithoutTablesFindsItemsUnderTheirOldNumbers) {
    constexpr int kSword = 2;
    append(R"([17,1,"begin",0,null,false,3]
[17,1,"warEnd",10005,{"warID":2021,"isTrue":1,"star":3,"heroes":[1],"consumes":[],"scriptCode":[]},false,3]
[17,1,"setEmailStatu",10005,{"emailStatuID":"1"},false,3]
[17,1,"sellGood",10005,{"id":3,"goodType":1,"count":1},false,3]
)");
    start();
    login("youxia");
    const Json::Value rover = info();
    EXPECT_EQ(rover["good"].size(), 2) << "two of the three that came by mail";
    EXPECT_TRUE(entryOf(rover["good"], "goodID", kSword).isNull());
}

TEST_F(JournalTest, RowsComeAndGoAndThePlayerGoesOn) {
    constexpr int kOwned = 2031, kNewCamp = 2699;
    start();
    login("fengyuan");
    const auto strongholds = [this] {
        return ask("getStronghold",
                   SignedRequest().add("cityID", 1).add("worldID", 1).add("gameToken", token))["stronghold"]
            .size();
    };
    const unsigned camps = strongholds();
    change("dic_item", [](Json::Value& rows) {
        Json::Value kept;
        for (const Json::Value& row : rows)
            if (row["good_id"] != kOwned) kept.append(row);
        rows = kept;
    });
    change("dic_stronghold_war", [](Json::Value& rows) { rows.append(rows[1])["warid"] = kNewCamp; });
    start();
    login("fengyuan");
    EXPECT_TRUE(entryOf(info()["consumes"], "goodID", kOwned).isNull());
    EXPECT_EQ(strongholds(), camps + 1);
}

/// Files can't grow any more while it lives.
class FullDisk {
public:
    explicit FullDisk(rlim_t size) {
        getrlimit(RLIMIT_FSIZE, &usual_);
        const rlimit full{size, usual_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() {
        setrlimit(RLIMIT_FSIZE, &usual_);
        signal(SIGXFSZ, usualSignal_);
    }
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    rlimit usual_{};
    sighandler_t usualSignal_ = signal(SIGXFSZ, SIG_IGN);
};

TEST_F(JournalTest, NothingIsAnsweredBeforeItIsOnTheDisk) {
    start();
    login("fengyuan");
    const int jade = info()["jade"].asInt();
    const SignedRequest notice = SignedRequest().add("order", orderJade()).add("token", "");
    const SignedRequest purchase = SignedRequest().add("key", 2).add("gameToken", token);
    {
        const FullDisk disk(std::filesystem::file_size(journal) + 20);  // room for a part of the line
        for (int times = 0; times < 2; ++times) {
            EXPECT_FALSE(send("shopBuy", purchase));
            EXPECT_FALSE(send("payNotice", notice));
        }
    }
    EXPECT_EQ(info()["jade"], jade - 8 + 120) << "bought once each";
    const Json::Value played = info();
    start();
    login("fengyuan");
    EXPECT_EQ(info(), played);
}

}  // namespace
