/*
 * Tests that a server started on the journal of an earlier one rebuilds the same world. A test
 * plays through requests or writes journal lines by hand, calls start to end the server and replay
 * the file, and compares what the player sees before and after. Tables are copied to a temporary
 * directory, so that they can change between two starts. In a handwritten line the first value is
 * the time in seconds, the third the request, the fourth the account and the fifth its fields;
 * false after them marks it as granted, and a last number names the rules of its time.
 */
#include <sys/resource.h>

#include <csignal>
#include <filesystem>
#include <fstream>

#include "GameServerTest.h"
#include "base/JsonRead.h"
#include "standin/world/Purchases.h"
#include "support/TempDirectory.h"

namespace {

class JournalTest : public GameServerTest {
protected:
    // Copying makes only the last directory of the path, so its parent has to be there first. The
    // tests edit these copies and leave the sample itself alone.
    JournalTest() {
        std::filesystem::create_directories(data + "/game");
        std::filesystem::copy(sampleDirectory() + "/game/json", data + "/game/json");
    }
    /// What was there before ends first, as it does with a program.
    void start(Clock clock = {}) {
        // The old server must let go of the journal first. Without this line the new Journal would
        // be opened while the old one still holds the file, and that throws.
        server.reset();
        server = std::make_unique<GameServer>(data, 0, clock, std::make_unique<Journal>(journal));
    }
    // The stream is a temporary, so the text is in the file when the statement ends. A running
    // server doesn't take it in; the next start does.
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
    /// With this machine's clock on that day after the next Wednesday.
    void startOn(int day, const char* name) {
        start(Clock(kWednesday + day * Clock::kDay));
        login(name);
    }
    void holdWolfStage() {
        // Hero 1 wins the stage, then heroes 2 and 3 stay behind as its guards. The check makes
        // sure that a later count of 0 means they were lost, not that they never stood there.
        fight({kWolfStage});
        ask("setGaoLangHero",
            SignedRequest().add("gameToken", token).add("warID", kWolfStage).addJson("heroes", "[2,3]"));
        EXPECT_EQ(wolfGuardsOf(kWolfStage), 2);
    }
    Json::Value told(const char* request) { return ask(request, SignedRequest().add("gameToken", token)); }
    void buyFromShop(int key) { ask("shopBuy", SignedRequest().add("key", key).add("gameToken", token)); }

    static constexpr int kWolfStage = 1301;
    // Weekday 3 is Wednesday: on that day (10 - 3) % 7 adds nothing, on a Thursday (10 - 4) % 7
    // adds 6 days. It is worked out once per test, so the days of all its starts count from one
    // moment. Day 1 is in the same week as day 0, and day 5 is the Monday after.
    const int64_t kWednesday = Clock().now() + (10 - Clock().weekday()) % 7 * Clock::kDay;
    const TempDirectory directory;
    const std::string journal = directory.path() + "journal", data = directory.path() + "data";
};

TEST_F(JournalTest, AnotherStartFindsTheWorldAsTheLastOneLeftIt) {
    start();
    login("newcomer", "registerWA");
    ask("initInfo",
        SignedRequest().add("saveId", 1).add("name", "新").add("gender", 1).add("gameToken", token));
    fight({.war = 500, .codes = "[4999]"});
    ask("getCPRank", SignedRequest().add("gameToken", token));
    fight({.war = 500, .codes = "[4999]"});  // another battle, not the same result sent again
    server->control("clock +86400");
    // Taken after the clock has moved and before the next login replaces the token.
    const Json::Value newcomer = info();
    server->control("veteran 老将");
    login("老将");
    // A draw depends on chance, so the replay has to bring the same prize again for the veteran to
    // compare equal.
    ask("prizeDraw", SignedRequest().add("id", "beacon").add("type", 1).add("gameToken", token));
    const Json::Value veteran = info();
    const auto moment = [this] { return server->withWorld([](World& world) { return world.clock.now(); }); };
    const int64_t time = moment();

    append("[17,3,\"warEnd\",200");  // a kill in the middle of a line
    // The first start meets the broken line; the second shows that the journal is still readable
    // after that start and its logins.
    for (int times = 0; times < 2; ++times) {
        start();
        // The clock runs on while servers start, hence the minute of tolerance. The day added by
        // control has to survive.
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
    // The entry is marked as granted, but its fields hold neither name nor password. A replay that
    // comes out differently from the record has to show in the notice.
    append("[17,3,\"registerWA\",0,{},false]\n");  // granted by another version
    start();
    EXPECT_NE(notice(), usual);
}

TEST_F(JournalTest, WhatWasDoneWhenTimeDidNotCountBringsWhatItBroughtThen) {
    // A fixed moment, so that the season doesn't depend on the day on which the test runs.
    const Clock amidASeason(1781661600);  // 2026-06-17
    const int64_t began = amidASeason.now() - 100 * Clock::kDay;
    const auto onDay = [&](int day, const std::string& request, const std::string& fields) {
        constexpr const char* kFengyuan = "10001";
        append('[' + std::to_string(began + day * Clock::kDay) + ",1,\"" + request + "\"," + kFengyuan + ',' +
               fields + ",false]\n");
    };
    // This is still the server of the base class, which doesn't use this journal. It shows the
    // jade the account has at the outset.
    login("fengyuan");
    const int jade = info()["jade"].asInt();
    onDay(0, "begin", "null");
    onDay(0, "receiveSeasonWarRankReward", R"({"seasonWarID":30})");
    onDay(0, "joinSeasonWar", R"({"seasonWarID":31})");
    onDay(40, "shopBuy", R"({"key":2})");
    onDay(90, "getUserAllScriptData", R"({"reGet":0})");
    start(amidASeason);
    login("fengyuan");
    EXPECT_EQ(info()["jade"], jade + 220 - 8) << "the season's reward less the price of sweep tickets";
    EXPECT_NE(ask("getSeasonWarList", SignedRequest().add("gameToken", token))["curSeasonWarID"], 0);
    const std::string told = notice();
    // Without a journal the world starts afresh and gives its plain notice. That the two are equal
    // shows that the replay had nothing to report.
    std::filesystem::remove(journal);
    start(amidASeason);
    EXPECT_EQ(told, notice()) << "nothing ended otherwise";
}

TEST_F(JournalTest, WhoDidWhatWasAllowedThenHearsOfNoChange) {
    start();
    const std::string usual = notice();
    append(R"([17,1,"isCityWarOpen",10003,{"warID":2604},false,3])"
           "\n");
    // Five lost battles at one stage, each with another star, so no two entries are alike.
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
    // Five pieces at 60 stones each take 300 of the 350 and leave 50.
    EXPECT_EQ(stones, 350 - 5 * 60) << "he paid the price of that time";
}

TEST_F(JournalTest, ARoundOfTheWolfCityThatHadNoEndGoesOnToTheEndOfTheWeek) {
    start();
    const std::string usual = notice();
    // The last entry is a million seconds after the others, more than eleven days, so a week has
    // turned in between. The guards must still be there after the replay and go only at the next
    // Monday.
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

TEST_F(JournalTest, ASessionWithAClockThatIsBehindTakesNothing) {
    constexpr int kClanSeasonWar = 2401;
    // Each of these values hangs on the date. Reading them is done by requests too, so calling
    // this while the clock is behind also tests that asking takes nothing away.
    const auto standing = [&] {
        Json::Value all;
        all["eventDay"] = told("getSevenDayActivity")["curDay"];
        all["signedDays"] = told("getSignData")["count"];
        all["season"] = told("getSeasonWarList")["curSeasonWarID"];
        all["clanSeason"] = told("getSeasonWar")["seasonWar"]["id"];
        all["wolfGuards"] = wolfGuardsOf(kWolfStage);
        return all;
    };
    startOn(1, "laojiang");
    told("sign");
    const Json::Value season = told("getSeasonWarList")["seasonWarList"][0]["id"];
    ask("joinSeasonWar", SignedRequest().add("gameToken", token).add("seasonWarID", season.asInt()));
    fight({kClanSeasonWar});
    holdWolfStage();
    const Json::Value played = standing();
    EXPECT_EQ(played["season"], season);

    for (int times = 0; times < 2; ++times) {
        // More than a year before the day of play. It happens twice, so that a start with the
        // wrong clock may follow another one.
        startOn(-399, "laojiang");
        EXPECT_EQ(standing()["eventDay"], 3) << "as when the account was made";
    }
    startOn(1, "laojiang");
    EXPECT_EQ(standing(), played);
}

TEST_F(JournalTest, WhoBeganWhileTheClockWasAheadIsInHisFirstDaysAsSoonAsItIsRight) {
    startOn(41, "laojiang");
    login("newcomer", "registerWA");
    told("sign");
    // Pairs of the day of the start and the event day expected on it: day 1, its repetition and
    // day 2 all count as the first, day 3 as the second. The account itself was made on day 41,
    // later than all of them.
    for (const auto& [day, eventDay] : {std::pair{1, 1}, {1, 1}, {2, 1}, {3, 2}}) {
        startOn(day, "newcomer");
        EXPECT_EQ(told("getSevenDayActivity")["curDay"], eventDay) << day;
        // The sign-in was made on day 41, which now lies in the future; the count of days to make
        // up must not fall below zero for it.
        EXPECT_GE(told("getSignData")["repairSignCount"].asInt(), 0) << day;
        const std::string today = server->withWorld([](World& world) { return world.clock.dateIn(0); });
        // The dates are compared as text. Z sorts after digits and the space, so today's date
        // followed by a time still passes, while a later date doesn't.
        EXPECT_LE(told("getAllEmail")["emails"][0]["sendDate"].asString(), today + 'Z') << day;
    }
}

TEST_F(JournalTest, WhatIsWonOnTheDayOnWhichTheClockIsPutRightStays) {
    startOn(41, "laojiang");
    told("getAllEmail");
    // The clock steps back 41 days here, and the guards are won on that same day. They have to
    // outlast the next start and still go on day 5, a Monday.
    startOn(0, "laojiang");
    holdWolfStage();
    startOn(1, "laojiang");
    EXPECT_EQ(wolfGuardsOf(kWolfStage), 2);
    startOn(5, "laojiang");
    EXPECT_EQ(wolfGuardsOf(kWolfStage), 0) << "a new week";
}

TEST_F(JournalTest, OneServerAtATimeHoldsItAndWhatNobodyKnowsIsPutAside) {
    start();
    // The running server holds the file, so a second Journal on it has to fail.
    EXPECT_THROW(Journal second(journal), std::runtime_error);
    append("[17,3,\"gone\",0,{}]\n");
    // No server is left after this, since start ends the old one before the new one throws. The
    // file is therefore free to be put aside, and the next start begins a new one under the old
    // name.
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
    // Ordered before the tables change and paid only after it, so the order itself has to remember
    // its 120 jade.
    const std::string order = orderJade();
    buyFromShop(1);
    buyFromShop(2);
    const Json::Value played = info();

    change("net_shop_item", [](Json::Value& rows) {
        // With the same goods in every row, a replay by the new table would turn both purchases
        // into item 2001, and the comparison below would fail.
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
    // Item 2001 comes from the changed rows, so a new purchase does follow the new table, unlike
    // the replayed ones.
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
    // The player had 20 and the replayed purchase adds the 70 of the table now in place.
    EXPECT_EQ(entryOf(first["consumes"], "goodID", 2001)["count"], 20 + 70);
    // The start with 70 settled the matter: raising the count to 80 changes nothing any more.
    EXPECT_EQ(setCount(80), first);
}

TEST_F(JournalTest, AJournalWithoutTablesFindsItemsUnderTheirOldNumbers) {
    constexpr int kSword = 2;
    // At first the daily wars brought less, so that the sword got a lower number.
    for (const auto& [rules, number] : {std::pair{Rules::AlliesAtWar, 3}, {Rules::Timeless, 2}}) {
        const auto add = [&](const std::string& entry) {
            append("[17,1," + entry + ",false," + std::to_string(static_cast<int>(rules)) + "]\n");
        };
        add(R"("begin",0,null)");
        add(R"("warEnd",10005,{"warID":2021,"isTrue":1,"star":3,"heroes":[1],"consumes":[],"scriptCode":[]})");
        add(R"("setEmailStatu",10005,{"emailStatuID":"1"})");
        add(R"("sellGood",10005,{"goodType":1,"count":1,"id":)" + std::to_string(number) + '}');
        start();
        login("youxia");
        const Json::Value rover = info();
        EXPECT_EQ(rover["good"].size(), 2) << "two of the three that came by mail";
        EXPECT_TRUE(entryOf(rover["good"], "goodID", kSword).isNull());
        // The file has to be let go before it is removed, so that the next round writes a journal
        // of its own.
        server.reset();
        std::filesystem::remove(journal);
    }
}

TEST_F(JournalTest, TablesCountUnderTheirFormerNameToo) {
    start();
    login("fengyuan");
    buyFromShop(1);
    const Json::Value played = info();
    server.reset();
    std::string entries = directory.stored("journal");
    const std::string now = "\"control\",0,{";
    // Renames only the first such entry. If there were none, replace would throw and the test
    // would fail instead of passing without having tested anything.
    entries.replace(entries.find(now), now.size(), "\"tables\",0,{");
    directory.put("journal", entries);
    change("net_shop_item", [](Json::Value& rows) { rows[0]["val"] = 70; });
    start();
    login("fengyuan");
    EXPECT_EQ(info(), played);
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
    // The copy keeps all of row 1 but its war number, so the city asked about gets exactly one
    // stronghold more.
    change("dic_stronghold_war", [](Json::Value& rows) { rows.append(rows[1])["warid"] = kNewCamp; });
    start();
    login("fengyuan");
    // The player owned this item, and its row is gone: the start has to succeed and the item is no
    // longer listed.
    EXPECT_TRUE(entryOf(info()["consumes"], "goodID", kOwned).isNull());
    EXPECT_EQ(strongholds(), camps + 1);
}

/// Files can't grow any more while it lives.
class FullDisk {
public:
    // The limit holds for the whole process, and so for the server running in it. Only the soft
    // limit is lowered, because an ordinary process couldn't raise the hard one again.
    explicit FullDisk(rlim_t size) {
        getrlimit(RLIMIT_FSIZE, &usual_);
        const rlimit full{size, usual_.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() {
        // The limit goes first and the signal second, so that no write can meet the limit with the
        // signal's usual effect back in force.
        setrlimit(RLIMIT_FSIZE, &usual_);
        signal(SIGXFSZ, usualSignal_);
    }
    FullDisk(const FullDisk&) = delete;
    FullDisk& operator=(const FullDisk&) = delete;

private:
    rlimit usual_{};
    // Going over the limit raises SIGXFSZ, which ends the process by default; ignored, it lets the
    // write fail with an error instead. As a member's initializer this runs before the constructor
    // lowers the limit.
    sighandler_t usualSignal_ = signal(SIGXFSZ, SIG_IGN);
};

TEST_F(JournalTest, NothingIsAnsweredBeforeItIsOnTheDisk) {
    start();
    login("fengyuan");
    const int jade = info()["jade"].asInt();
    // Both requests are made ready while the disk still has room, as the order needs an answer.
    // They are kept so that the very same ones can be sent again.
    const SignedRequest notice = SignedRequest().add("order", orderJade()).add("token", "");
    const SignedRequest purchase = SignedRequest().add("key", 2).add("gameToken", token);
    {
        const FullDisk disk(std::filesystem::file_size(journal) + 20);  // room for a part of the line
        for (int times = 0; times < 2; ++times) {
            // Calls send, because no reply at all is expected and ask needs one.
            EXPECT_FALSE(send("shopBuy", purchase));
            EXPECT_FALSE(send("payNotice", notice));
        }
    }
    // Each request was sent twice without an answer but counts once: 8 jade for the purchase, 120
    // from the order.
    EXPECT_EQ(info()["jade"], jade - 8 + 120) << "bought once each";
    const Json::Value played = info();
    // The journal has to hold both by now, though its first attempts to grow were cut short.
    start();
    login("fengyuan");
    EXPECT_EQ(info(), played);
}

}  // namespace
