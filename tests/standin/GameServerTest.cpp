/*
 * Plays whole stories against a running game server: players log in, fight, sweep, trade, join
 * clans and read mail, and the answers are checked. login leaves a token that later requests
 * carry, and ask sends a signed request and gives back the answer as JSON. Where requests would be
 * too slow a way, withWorld reaches into the server's state, and control sends it text commands,
 * for instance to move the clock or spoil answers. State builds up within a test, so the order of
 * the requests matters.
 */
#include "GameServerTest.h"

#include "standin/world/Clans.h"
#include "standin/world/MailBox.h"
#include "standin/world/Purchases.h"
#include "standin/world/Wars.h"

namespace {

TEST_F(GameServerTest, ANewPlayerFightsAndKeepsWhatWasWonAndSpent) {
    login("newcomer", "registerWA");
    // The name is sent with its quotation marks and has to come back with them.
    EXPECT_EQ(ask("initInfo", SignedRequest()
                                  .add("saveId", 1)
                                  .add("name", "\"新\"")
                                  .add("gender", 1)
                                  .add("gameToken", token))["playerInfo"]["name"],
              "\"新\"");
    const Json::Value medicine = entryOf(fight({.war = 500, .heroes = "[1,40]"})["consumes"], "goodID", 2001);
    ASSERT_EQ(medicine["count"], 2 + 3) << "what was won can be used at once";

    // A fight names what it uses by the id of the stack, not by goodID, so the id must come from
    // an earlier answer.
    const std::string used = "[{\"id\":" + medicine["id"].asString() + ",\"count\":1}]";
    const Json::Value again = fight({.war = 500, .consumes = used, .codes = "[4999,5000]"})["goods"];
    ASSERT_EQ(again.size(), 1u) << "only the souls come each time";
    EXPECT_EQ(again[0]["goodID"], 3002);
    fight({.war = 500, .won = false, .consumes = used});

    const Json::Value player = info();
    EXPECT_EQ(player["gold"], 2400);
    // The stack goes from 5 to 4, though two fights named a medicine to be used.
    EXPECT_EQ(entryOf(player["consumes"], "goodID", 2001)["count"], 4);
    EXPECT_TRUE(entryOf(player["hero"], "heroID", 40).isNull()) << "naming a hero doesn't win it";
    EXPECT_EQ(entryOf(player["hero"], "heroID", 1)["lv"], 2);
    // Of the 100 points won, 50 went into the step to level 2 and the rest count towards the next.
    EXPECT_EQ(entryOf(player["hero"], "heroID", 1)["EXP"], 100 - 50);
    EXPECT_EQ(player["scriptCodes"]["500"][0], 0) << "any win's, by which its page marks what came";
    EXPECT_EQ(player["scriptCodes"]["500"][1], 4999);
    // Of the two codes sent in one fight, 4999 is kept under the war and 5000 under 99999.
    EXPECT_EQ(player["scriptCodes"]["99999"][0], 5000);
    // Three fights were sent, but the lost one doesn't count.
    EXPECT_EQ(player["warCount"]["500"]["num"], 2);
    EXPECT_EQ(ask("getMapInfo", SignedRequest().add("gameToken", token))["MapInfo"][0]["star"], 3);
}

TEST_F(GameServerTest, RewardRowsPayOnceWhenTheirStarsOrCodeAreReached) {
    login("fengyuan");
    // Two stars are too few, and such a try doesn't use the row up: the next fight still gets the
    // goods, and the one after it doesn't.
    EXPECT_TRUE(entryOf(fight({.war = 505, .star = 2})["goods"], "goodID", 2012).isNull());
    EXPECT_EQ(entryOf(fight({.war = 505})["goods"], "goodID", 2012)["count"], 1);
    EXPECT_TRUE(entryOf(fight({.war = 505, .codes = "[1]"})["goods"], "goodID", 2012).isNull());

    EXPECT_TRUE(entryOf(fight({.war = 504})["hero"], "heroID", 7).isNull());
    // Only code 300 brings the hero; the win just before, without it, did not.
    const Json::Value joined = fight({.war = 504, .codes = "[300]"});
    EXPECT_FALSE(entryOf(joined["hero"], "heroID", 7).isNull());
    EXPECT_EQ(joined["heroGoods"][0]["heroID"], 7);
    // The same code in another war would bring the same hero again, so goods are paid in his
    // place.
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
    // A heartbeat between the two sendings must not make the second one count as a new battle.
    // Asking whether the war is open does, as the last two lines show.
    ask("heartbeatWA",
        SignedRequest().add("username", "").add("isFirst", 0).add("gamePackage", "").add("gameToken", token));
    EXPECT_EQ(fight({500}), first);
    isOpen(500);
    // gold is the player's total after the fight, so a second payment shows as 200 more than in
    // the first answer.
    EXPECT_EQ(fight({500})["gold"], first["gold"].asInt() + 200);
}

TEST_F(GameServerTest, TriesCountOverAllStagesAndComeBackTheNextDay) {
    login("fengyuan");
    // The stages 100201 and 100202 both draw on the tries of war 1002, so one fight in each uses
    // up its two.
    fight({100201});
    EXPECT_EQ(isOpen(1002)["isOpen"], true);
    fight({100202});
    EXPECT_EQ(isOpen(1002)["code"], Errors::NoTriesLeft);
    // 86400 seconds are one day.
    server->control("clock +86400");
    EXPECT_EQ(isOpen(1002)["isOpen"], true);
    EXPECT_EQ(info()["warCount"]["100202"]["num"], 0);
}

TEST_F(GameServerTest, OtherRandomWarsCostNothingWhenNoTryIsLeft) {
    constexpr int kRandomWar = 1701;
    login("laojiang");
    // The stars differ from fight to fight, so that none is taken for a resend of the one before.
    // Lost fights use up tries too.
    for (int entry = 0; entry < 5; ++entry) fight({.war = kRandomWar, .star = entry, .won = false});
    const int jade = info()["jade"].asInt();
    EXPECT_EQ(ask("refreshRandomWar", SignedRequest().add("gameToken", token))["code"], Errors::NoTriesLeft);
    // A refused refresh must not have taken its price beforehand.
    EXPECT_EQ(info()["jade"], jade);
}

TEST_F(GameServerTest, ASweepCostsTicketsThenJadeAndNothingWhenItIsRefused) {
    login("laojiang");
    EXPECT_EQ(sweep(2001, 1)["code"], Errors::NotOpen);
    const int jade = info()["jade"].asInt();
    // Two sweeps leave the jade untouched because tickets pay for them. The tickets are then used
    // up, and the next sweep costs one jade.
    EXPECT_EQ(sweep(1629, 2)["jade"], jade);
    EXPECT_EQ(sweep(1630, 1)["jade"], jade - 1);
    server->withWorld([](World& world) {
        // With one jade left, two sweeps can't be paid. The request is refused as a whole, not
        // carried out once.
        for (auto& [code, account] : world.accounts) account.player.currencies[kJade] = 1;
    });
    EXPECT_EQ(sweep(1630, 2)["code"], Errors::TooLittleJade);
    // The one is the sweep that was paid above; the refused request adds nothing.
    EXPECT_EQ(info()["warCount"]["1630"]["num"], 1);
}

TEST_F(GameServerTest, ExperienceStopsWithAFullBarAtTheCap) {
    server->withWorld([](World& world) {
        // Built from the tables alone, so no login or request is needed.
        Player player(world.tables);
        player.addHero(2, 39);
        player.gainExp(2, 1000000);
        EXPECT_EQ(player.heroes[2].level, 40);
        // Level 40 is as far as the hero gets here: the bar stands at the full amount of that
        // level's row, and the rest of the million is dropped.
        EXPECT_EQ(world.tables.row("net_hero_exp", "lv", 40)["exp"], player.heroes[2].exp);
    });
}

TEST_F(GameServerTest, FaultsSpoilAsManyAnswersAsAskedAndStrangeRequestsAreNoted) {
    login("fengyuan");
    const Json::Value whole = info();
    // The last number says how many answers are spoilt. The next two calls of info use them up,
    // and both come out alike.
    server->control("fault getInfo=garble=3 2");
    const Json::Value spoilt = info();
    EXPECT_NE(spoilt, whole);
    EXPECT_EQ(info(), spoilt);
    // Without a number only one answer is spoilt, so the info further down is whole again.
    server->control("fault getInfo=empty");
    EXPECT_TRUE(info().isNull());
    server->control("fault warEnd=refuse=5");
    EXPECT_EQ(fight({500})["code"], 5);
    // Equal to the first answer, so the refused fight changed nothing for the player.
    EXPECT_EQ(info(), whole);

    EXPECT_EQ(server->control("complaints"), "");
    ask("nothing", SignedRequest());
    // The signature depends on the order of the fields. Elsewhere saveId comes before gameToken;
    // turned round, the request is noted as wrongly signed.
    ask("getInfo", SignedRequest().add("gameToken", token).add("saveId", 1));
    EXPECT_EQ(server->control("complaints"), "nothing: unknown request\ngetInfo: wrong signature\n");
    EXPECT_THROW(server->control("fault getInfo=odd"), std::runtime_error);
}

TEST_F(GameServerTest, MishapsSpoilSomeAnswersUntilTheyAreCalledOff) {
    login("fengyuan");
    // Posts by itself instead of going through ask, because a mishap may leave no reply at all.
    // That gives a null value here, which counts as spoilt like any other wrong answer.
    const auto answer = [this] {
        const auto reply =
            httplib::Client("127.0.0.1", server->port())
                .Post("/getInfo", {{"X-LC-Id", "sample-1"}, {"X-LC-Key", "sample-1"}},
                      SignedRequest().add("saveId", 1).add("gameToken", token).body(), "text/plain");
        return reply ? readReply(reply->body)["result"]["playerInfo"] : Json::Value();
    };
    // whole is fetched when the lambda is made, while no mishaps are on yet, and serves as the
    // measure for all twenty answers of each run.
    const auto spoiltOfTwenty = [&, whole = answer()] {
        int spoilt = 0;
        for (int i = 0; i < 20; ++i) spoilt += answer() != whole;
        return spoilt;
    };
    server->control("mishaps 1 50");
    // The second number is the chance in percent: 50 of 100 over twenty answers gives about ten,
    // with room for five either way.
    EXPECT_NEAR(spoiltOfTwenty(), 10, 5);
    server->control("mishaps 1 0");
    EXPECT_EQ(spoiltOfTwenty(), 0);
}

TEST_F(GameServerTest, ARewoundWorldHasWhatWasKeptAndStillPaysItsOpenOrders) {
    login("fengyuan");
    // Ordered before the world is kept, so the order is still open in the kept state and can be
    // paid after each rewind.
    const std::string order = orderJade();
    server->control("keep");
    const int jade = info()["jade"].asInt();
    // Two rounds show that rewinding doesn't use up what was kept: the 120 jade come and go both
    // times.
    for (int time = 0; time < 2; ++time) {
        server->withWorld([&](World& world) { takePaymentNotice(world, order, ""); });
        EXPECT_EQ(info()["jade"], jade + 120);
        server->control("rewind");
        EXPECT_EQ(info()["jade"], jade);
    }
}

TEST_F(GameServerTest, AnAccountThatLoggedInElsewhereIsLedToTheStart) {
    login("fengyuan");
    // Keeps the first token and clears the member, so the second login puts a new one there while
    // the old one can still be sent.
    const std::string former = std::exchange(token, "");
    login("fengyuan");
    EXPECT_FALSE(info().isNull());
    // An outdated token gets an error object from getUserInfo, but only a plain text from getInfo
    // below.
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
    // Sends the result of a fight and then fetches the clan's state, which holds both the boss's
    // HP and the goods that are compared below.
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
    // The boss is at 0 HP before this fight begins, and it still has to bring as many kinds of
    // goods as the first.
    EXPECT_EQ(fightBoss()["goods"].size(), felled["goods"].size());
}

TEST_F(GameServerTest, WhatTheDrillPaysCallsAHeroInWeeksAndTheGreatestInASeason) {
    constexpr int kDrill = 2022, kToken = 2502;
    login("fengyuan");
    const auto withPlayer = [this](auto read) {
        return server->withWorld([&](World& world) { return read(world.accountNamed("fengyuan").player); });
    };
    withPlayer([](Player& player) { return player.paid = 6; });  // as the exchange asks for the greatest
    // The drill is won once by fighting before it is swept.
    fight({kDrill});
    // Each tuple is a hero, the exchange row for his souls, the price of one exchange in tokens
    // and the days allowed. The second hero starts with whatever the first one left over.
    for (const auto& [hero, row, price, days] : {std::tuple{11, 4, 45, 21}, {13, 5, 80, 70}}) {
        for (int day = 0; day < days; ++day) {
            // The clock moves before the sweeps, so the first of them don't share a day with the
            // fight above.
            server->control("clock +86400");
            sweep(kDrill, 2);
            // Whole division asks for no more than the tokens can pay; the remainder stays and
            // counts on the following days.
            const int pairs = withPlayer([](Player& player) { return player.count(kToken); }) / price;
            ask("exChangeGoods",
                SignedRequest().add("gameToken", token).add("type", "yxl").add("gid", row).add("num", pairs));
        }
        const int soul = 3000 + hero;
        // Goods 3000 plus the hero's number are his souls, 3011 for hero 11. The request wants the
        // netId of that stack, which is why it is looked up only after the exchanges.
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
    // The floor is won once before it is swept. The stones are then set to 0, so that only the
    // sweeps of the 60 days pay for the sword and neither older stock nor this win helps.
    fight({kFloor});
    withPlayer([&](Player& player) { return player.holdings[kStones].count = 0; });
    for (int day = 0; day < kDays; ++day) {
        sweep(kFloor, 2);
        server->control("clock +86400");
    }
    // The number of pieces is read from the sword's own row, so the test follows the table if the
    // recipe changes.
    const int needed = server->withWorld([&](World& world) {
        return goodsOf(world.tables.row("net_make_data", "good_id", kSword)["itemid"])[kPiece];
    });
    ask("exChangeGoods",
        SignedRequest().add("gameToken", token).add("type", "fhys").add("gid", 2).add("num", needed));
    // Equality also shows that the player had no such pieces before: all of them come from this
    // one exchange.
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
    // Sets the sum paid directly and claims at once. Each call replaces the former sum, so the
    // numbers below are totals and not additions.
    const auto claimWith = [this](int paid) {
        server->withWorld([paid](World& world) { world.accountNamed("laojiang").player.paid = paid; });
        return ask("newReceivePayRank", SignedRequest().add("aid", kRanking).add("gameToken", token));
    };
    // 1 and 60 lie in different bands, so both claims pay. 61 falls into the band of 60, which has
    // been claimed, and fails.
    for (const int paid : {1, 60}) EXPECT_FALSE(claimWith(paid)["goods"].empty()) << paid;
    EXPECT_EQ(claimWith(61)["code"], Errors::Failed) << "it is the same band";
    EXPECT_EQ(claimWith(5000)["goods"].size(), 3u);
    // The band stays claimed when the same sum is sent a second time.
    EXPECT_EQ(claimWith(5000)["code"], Errors::Failed);
}

TEST_F(GameServerTest, AChestBringsNoSecondGarmentOfAKind) {
    constexpr int kMoonRobe = 301;
    // Counts entries in the list and not a stack's count, since each garment has an entry of its
    // own.
    const auto robes = [this] {
        const Json::Value player = info();
        return std::ranges::count_if(player["good"],
                                     [](const Json::Value& item) { return item["goodID"] == kMoonRobe; });
    };
    for (const char* name : {"laojiang", "youxia"}) {
        server->withWorld([name](World& world) {
            // Three stars in each of three wars make the nine that the chest asks for.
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
    // The box is granted before info is called, because its id has to be in the answer that heldAs
    // searches.
    server->withWorld([&](World& world) { world.accountNamed("laojiang").player.grant({{kChoiceBox, 1}}); });
    const Json::Value player = info();
    // Starts a request with the id of the player's own stack or item; the caller adds the
    // remaining fields and the token last.
    const auto heldAs = [&](const char* list, int goodsId) {
        return SignedRequest().add("id", entryOf(player[list], "goodID", goodsId)["id"].asInt());
    };
    // Each of the three requests is sent once, and each has to complete its task alone. The two
    // pieces of fruit go to hero 8 in a single call.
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
        // The first day is the day of the login, so the clock moves only four times for five days.
        if (day > 1) server->control("clock +86400");
        // The stars tell the two fights of a day apart. Without that difference the second would
        // look like the first sent again.
        for (const int star : {1, 2}) fight({.war = kSeasonWar, .star = star, .score = 0});
    }
    const Json::Value board =
        ask("getSeasonWarRank", SignedRequest().add("id", season).add("gameToken", token));
    EXPECT_EQ(board["myRank"], 1);
    // Checked as well as the rank, because first place could also come from a tie.
    EXPECT_GT(board["ranks"][0]["score"].asInt(), board["ranks"][1]["score"].asInt());
}

TEST_F(GameServerTest, AFounderAndThoseWhoApplyFillAllDonationChests) {
    login("youxia");
    ask("createGuild",
        SignedRequest().add("guildName", "燕归来").add("introduce", "").add("gameToken", token));
    server->withWorld([](World& world) {
        Clan& clan = *findClan(world, world.accountNamed("youxia").markCode);
        // A copy, so that the loop doesn't depend on what joinClan does to the clan's own list.
        const std::vector<int> applicants = clan.record<ClanLedger>().applicants;
        for (const int applicant : applicants) joinClan(world, clan, applicant);
    });
    // The applicants have joined by now, so their part is counted when the founder gives.
    const Json::Value given = ask("buildGuild", SignedRequest().add("type", 3).add("gameToken", token));
    EXPECT_EQ(given["boxStatus"]["4"], 1) << given["guildRate"];
}

TEST_F(GameServerTest, PrizesOfAScoreRaceComeByMailOnceAWeek) {
    constexpr int kRace = 1003;
    login("saishou");
    server->withWorld([](World& world) {
        // The 20000 points are entered as a past result, so no fight has to be sent.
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
    // 604800 seconds are seven days. Before that no prize has come, and afterwards there must be
    // exactly one.
    server->control("clock +604800");
    EXPECT_EQ(prizes(), 1);
}

TEST_F(GameServerTest, AReadMailIsListedForAMonthAndTheOthersKeepTheirNumbers) {
    constexpr int kFourthIsRead = 4, kDaysSoFar = 7;
    login("fengyuan");
    ask("setEmailStatu", SignedRequest().add("emailStatuID", "2").add("gameToken", token));
    // Strings together the ids up to 4 in the order of the list, so one comparison shows which
    // mails are left, that they are in order and that they kept their numbers.
    const auto numbers = [this] {
        const Json::Value mails = ask("getAllEmail", SignedRequest().add("gameToken", token))["emails"];
        std::string first;
        for (const Json::Value& mail : mails)
            if (std::stoi(mail["id"].asString()) <= kFourthIsRead) first += mail["id"].asString();
        return first;
    };
    // Seven days have gone by at the start, so 23 more make 30, on which read mails are still
    // listed.
    passDays(30 - kDaysSoFar);
    EXPECT_EQ(numbers(), "1234");
    passDays(1);
    // Mail 2 was read only 24 days ago and goes together with 4, so the month isn't counted from
    // the reading. The unread ones stay, and 3 doesn't move up to 2.
    EXPECT_EQ(numbers(), "13");
}

TEST_F(GameServerTest, TheMirrorWarBeginsAnewEachDayOnceItsChestsAreOpened) {
    constexpr int kFirstOfEasy = 1401, kFirstOfHard = 1404, kSecondOfHard = 1405;
    const auto openChest = [this](int number) {
        ask("openTreasures", SignedRequest().add("mapID", 9100).add("star", number).add("gameToken", token));
    };
    const auto isFree = [this](int warId) { return isOpen(warId)["isOpen"] == true; };
    login("laojiang");
    EXPECT_FALSE(fight({kFirstOfHard})["goods"].empty());
    // The win on the hard side has closed the easy one for this round.
    EXPECT_FALSE(isFree(kFirstOfEasy));
    server->control("clock +86400");
    EXPECT_FALSE(isFree(kFirstOfEasy)) << "it would hide the chest that was earned";
    EXPECT_TRUE(isFree(kSecondOfHard));
    // Opening the chest ends the round, and only then is the easy side free again.
    openChest(4);
    EXPECT_TRUE(isFree(kFirstOfEasy));
    fight({kSecondOfHard});  // begun yesterday
    // The second hard war was played after the chest was opened, so it closes the easy side anew
    // but leaves the first hard one to be played.
    EXPECT_TRUE(isFree(kFirstOfHard));
    EXPECT_FALSE(isFree(kFirstOfEasy));
    server->withWorld([](World& world) { world.rules = Rules::BareMirror; });
    // The same war paid goods at the beginning of the test; only the world's rules have changed.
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
    // The round is tied to the calendar week. Starting on a Monday, six days stay within it and
    // the seventh begins the next.
    passDays(daysToMonday());
    fight({kFirst});
    EXPECT_TRUE(guard());
    EXPECT_TRUE(openChest());
    EXPECT_FALSE(openChest());
    passDays(6);
    // On the last day of the week both guards are still bound and the war that was won is still
    // closed.
    EXPECT_EQ(wolfGuardsOf(kFirst), 2);
    EXPECT_FALSE(isOpen(kFirst)["isOpen"] == true);
    passDays(1);
    EXPECT_EQ(wolfGuardsOf(kFirst), 0);
    // In the new round the war can be swept for goods again, which also earns the chest that is
    // left closed below.
    EXPECT_FALSE(sweep(kFirst, 1)["goods"].empty());
    EXPECT_TRUE(guard());
    const auto jadeByMail = [this] {
        const Json::Value mails = ask("getAllEmail", SignedRequest().add("gameToken", token))["emails"];
        // Without such a mail entryOf gives a null value, and a null count reads as 0, so no
        // separate check is needed.
        return entryOf(entryOf(mails, "title", "高狼城的宝箱")["goods"], "goodID", kJade)["count"].asInt();
    };
    // The chest of the first round was opened by hand, so the change of week sends nothing for it.
    EXPECT_EQ(jadeByMail(), 0);
    passDays(7);
    EXPECT_EQ(jadeByMail(), 10) << "of the chest that nobody opened";
    EXPECT_EQ(wolfGuardsOf(kFirst), 0);
}

TEST_F(GameServerTest, TheInnBringsAnotherHeroInTwoWeeksWithoutJade) {
    login("youxia");
    // A fixed seed makes the draws repeat, so the number of days doesn't change from run to run.
    server->control("seed 1");
    // True as soon as there is a hero whom the player lacks and whose souls in stock reach the
    // number that his quality asks for.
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
    // The check comes before each day's visit. If no hero can be called within the span, the loop
    // ends with days at 15 and the expectation below fails.
    for (; days <= 14 && !server->withWorld(canRecruit); ++days) {
        // The inn's guests are fetched anew each day before any of the six is asked to drink.
        ask("getPubData", SignedRequest().add("gameToken", token));
        for (int guest = 1; guest <= 6; ++guest)
            ask("drink", SignedRequest().add("payType", 1).add("key", guest).add("gameToken", token));
        server->control("clock +86400");
    }
    EXPECT_LE(days, 14);
}

}  // namespace
