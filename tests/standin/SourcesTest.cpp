// What screens offer can be had, and comes from where they say.
#include <gtest/gtest.h>

#include <sstream>

#include "data/rows/WarTables.h"
#include "standin/requests/Requests.h"
#include "standin/requests/WarLimits.h"
#include "standin/world/Wars.h"
#include "support/Paths.h"

namespace {

// Ids between the two are souls: 3025 belongs to hero 25.
constexpr int kSouls = 3000, kPieces = 4000;  // + the hero's or the treasure's id

// Holds what tables and screens claim against what can really be had. The constructor first
// gathers the goods ids each source hands out, one set per source, and the tests then look up in
// these sets what a page, a cover or a shop's price names. The sets keep ids without counts, so
// tests about amounts go back to the tables.
class SourcesTest : public testing::Test {
protected:
    SourcesTest() {
        // A row for which no war is found adds nothing; the others give their spoils to what can
        // be won repeatedly.
        for (const WarTable& table : WarTable::all())
            for (const Json::Value& row : tables.rows(std::string(table.name)))
                if (const auto war = findWar(tables, row["warid"].asInt())) take(paidAgain, war->spoils());
        for (const char* daily : {"net_active_task", "net_autopvp_reward"})
            for (const Json::Value& row : tables.rows(daily)) take(paidAgain, goodsOf(row["itemid"]));
        // Taken from the replies and not from the tables, so the sets hold what a player is
        // offered on the screen.
        const Json::Value wheel = ask("getPrizeDraw"), pointShop = ask("getPrizeShop"),
                          shops = ask("getExChangeGoods");
        for (const Json::Value& entry : wheel["prizeDraw"]["pool"]) take(draw, entry);
        for (const Json::Value& entry : pointShop["pointGoods"]) take(points, entry);
        for (const Json::Value& shop : shops["arr"])
            for (const Json::Value& row : shop["goods"]) {
                // A row's target is what one gets and its original what one pays, so the prices of
                // all shops together make up the tokens.
                take(exchanged[shop["type"].asString()], row["target"][0]);
                take(tokens, row["original"][0]);
            }
        account.player.currencies[kJade] = 100000;
        // One refresh shows just some of the guests. A hundred of them are joined into one set,
        // with jade enough to go on asking.
        for (int round = 0; round < 100; ++round) {
            const Json::Value guests = ask("refreshPubData");
            for (const Json::Value& guest : guests["heros"]) inn.insert(guest["id"].asInt());
        }
    }

    // Sends no fields, so it suits requests that can be answered without them.
    Json::Value ask(const std::string& name) {
        Requests all = shopRequests();
        all.merge(drawRequests());
        const Json::Value fields;
        return all.at(name).answer({fields, "", world, &account});
    }
    static void take(std::set<int>& goods, const Goods& more) {
        // Goods listed with a count of 0 are not handed out and must not pass as a source.
        for (const auto& [goodsId, count] : more)
            if (count > 0) goods.insert(goodsId);
    }
    static void take(std::set<int>& goods, const Json::Value& entry) {
        goods.insert(entry["goodID"].asInt());
    }

    /// Whether the source of souls is true, as "obtain_method" writes it.
    bool brings(const std::string& source, int soul) {
        // The first figure tells the kind of source. The war's id is the third figure for kind 1
        // and the second for kind 2; a figure that is missing throws and so fails the test.
        const std::vector<int> numbers = numbersOf(source);
        switch (numbers.at(0)) {
            case 1:
                return findWar(tables, numbers.at(2))->spoils().contains(soul);
            case 2:
                return findWar(tables, numbers.at(1))->spoils().contains(soul);
            case 3:
                return inn.contains(soul);
            case 4:
                // A shop type that was not offered gets an empty set here and so brings nothing.
                // This lookup may insert, which is why the method is not const.
                return exchanged["yxl"].contains(soul);
            case 5:
                return exchanged["jjl"].contains(soul);
            case 6:
                return exchanged["zh"].contains(soul);
            case 7:
                return draw.contains(soul) || points.contains(soul);
            default:
                // An unknown kind counts as untrue, so a new one in the table fails the test until
                // it is handled here.
                return false;
        }
    }

    // Must be declared before tables and account, which refer into it, and all of them are ready
    // when the constructor's body runs.
    World world{Tables(sampleDirectory())};
    const Tables& tables = world.tables;
    Account& account = world.addAccount();
    std::set<int> paidAgain, tokens, draw, points, inn;
    std::map<std::string, std::set<int>> exchanged;  // by the shop's type
};

TEST_F(SourcesTest, EachTokenOfAnExchangeShopIsWonAgainAndAgain) {
    // Without this count, an empty set would let the loop below pass unseen.
    EXPECT_EQ(tokens.size(), 8u);
    for (const int token : tokens) EXPECT_TRUE(paidAgain.contains(token)) << tables.item(token)["name"];
}

TEST_F(SourcesTest, NoTokenIsWonMoreThanAFewTimesADay) {
    const Json::Value fields;
    const Call call{fields, "", world, &account};
    for (const WarTable& table : WarTable::all())
        for (const Json::Value& row : tables.rows(std::string(table.name))) {
            const War war = *findWar(tables, row["warid"].asInt());
            // The account has fought nothing, so the tries left are the war's whole allowance for
            // a day.
            for (const auto& [goodsId, count] : war.spoils())
                if (tokens.contains(goodsId)) EXPECT_LE(WarLimits::of(war).triesLeft(call, war), 5) << war.id;
        }
}

TEST_F(SourcesTest, TreasuresAndSoulsComeFromWhereTheirPagesSay) {
    std::set<int> tokenShops, box, recipes;
    for (const char* type : {"jjl", "yxl", "gll", "jhl", "flag"})
        tokenShops.insert(exchanged[type].begin(), exchanged[type].end());
    take(box, goodsOf(tables.row("net_select_chest", "good_id", 2014)["itemid"]));
    for (const Json::Value& recipe : tables.rows("net_make_data")) recipes.insert(recipe["good_id"].asInt());
    // Pairs the name of a place, as the pages write it, with the goods found there. Five exchange
    // shops share one name and are therefore joined into one set.
    const std::pair<const char*, std::set<int>> places[] = {
        {"百宝匣", box},    {"工坊", recipes},    {"荣誉商店", exchanged["glory"]}, {"商会兑换", tokenShops},
        {"幸运转盘", draw}, {"积分商店", points}, {"烽火商店", exchanged["fhys"]}};
    for (const Json::Value& row : tables.rows("dic_good_info")) {
        const int treasure = row["good_id"].asInt();
        std::string told;
        // The three columns are read as one text, since a treasure may name several places and
        // each of them has to be true.
        for (const char* column : {"obtain_method1", "obtain_method2", "obtain_method3"})
            told += row[column].asString();
        int named = 0;
        for (const auto& [place, goods] : places) {
            if (told.find(place) == told.npos) continue;
            ++named;
            // A place may give the treasure itself or its pieces, whose id is 4000 plus the
            // treasure's.
            EXPECT_TRUE(goods.contains(treasure) || goods.contains(kPieces + treasure)) << told;
        }
        // Fails for a page that names no place from the list, which the loop above would pass
        // over.
        EXPECT_GT(named, 0) << told;
    }
    for (const Json::Value& hero : tables.rows("net_hero_list")) {
        std::istringstream sources(hero["obtain_method"].asString());
        // Several sources are divided by a bar, and every one of them must bring the hero's souls.
        for (std::string source; std::getline(sources, source, '|');)
            EXPECT_TRUE(brings(source, hero["good_id"].asInt())) << hero["good_id"] << ": " << source;
    }
}

TEST_F(SourcesTest, WhoJoinsHasFurtherSouls) {
    std::set<int> joining;
    const auto note = [&joining](const Json::Value& heroes) {
        for (const int heroId : numbersOf(heroes)) joining.insert(heroId);
    };
    for (const char* table : {"net_nwar_good", "net_story", "net_story_goods"})
        for (const Json::Value& row : tables.rows(table)) note(row["hid"]);
    // A 0 in the column stands for no hero and would be looked up in vain.
    joining.erase(0);
    for (const int heroId : joining)
        EXPECT_FALSE(tables.row("net_hero_list", "hid", heroId).isNull()) << heroId;
}

TEST_F(SourcesTest, NothingThatOneHoldsIsOfNoUse) {
    constexpr int kPiece = 98, kSupplies = 998, kForPractice = 2119;
    // These two count as used from the start, though no recipe needs to ask for them.
    std::set<int> materials{kSweepTicket, kForPractice};
    for (const Json::Value& recipe : tables.rows("net_make_data")) take(materials, goodsOf(recipe["itemid"]));
    for (const Json::Value& item : tables.rows("dic_item")) {
        const int goodsId = item["good_id"].asInt();
        // Supplies are of use when they have an effect of their own, buy something in an exchange
        // shop or go into a recipe. Those without any use must be sellable; pieces must be so in
        // every case.
        const bool isUsed = item["ueid"] != 0 || tokens.contains(goodsId) || materials.contains(goodsId);
        if (item["itid"] == kPiece || (item["itid"] == kSupplies && !isUsed))
            EXPECT_EQ(item["isSell"], 1) << item["name"];
    }
    for (const Json::Value& box : tables.rows("net_select_chest"))
        EXPECT_TRUE(std::ranges::any_of(goodsOf(box["itemid"]), [this](const auto& choice) {
            return tables.item(choice.first)["isOnlyOne"] == 0;
        })) << box["name"];
}

TEST_F(SourcesTest, SoulsThatComeOnceAreEnoughToCallTheirHero) {
    // Goes from the hero to his quality and from there to the souls a call costs, so the price is
    // the same for all heroes of one quality.
    const auto callPrice = [this](int heroId) {
        const int quality = tables.row("dic_hero", "hid", heroId)["quality"].asInt();
        return tables.row("net_hero_quality", "quality", quality)["call_soul"].asInt();
    };
    for (const Json::Value& offer : tables.rows("server_offer"))
        for (const int heroId : numbersOf(offer["heroes"])) EXPECT_GE(offer["souls"], callPrice(heroId));
    for (const Json::Value& row : tables.rows("net_story_goods"))
        for (const auto& [goodsId, count] : goodsOf(row["good_id"]))
            if (goodsId > kSouls && goodsId < kPieces) EXPECT_GE(count, callPrice(goodsId - kSouls));
}

TEST_F(SourcesTest, TheGoodsOnAScenariosCoverComeWithItOrAreWonInIt) {
    for (const Json::Value& cover : tables.rows("net_story")) {
        // The order matters: the first goods shown are those that come with the scenario, and the
        // rest have to be won.
        const std::vector<int> shown = numbersOf(cover["good_id"]);
        std::set<int> won{shown.at(0)};  // comes when it is unlocked
        for (const Json::Value& row : tables.rows("net_story_goods"))
            if (tables.row("net_story_war", "warid", row["warid"].asInt())["mapid"] == cover["mapid"])
                take(won, goodsOf(row["good_id"]));
        for (const int goodsId : shown)
            EXPECT_TRUE(won.contains(goodsId)) << cover["name"] << ": " << tables.item(goodsId)["name"];
    }
}

TEST_F(SourcesTest, EachPieceOfTheWardrobeLiesInAChest) {
    std::set<int> chests;
    for (const Json::Value& chest : tables.rows("net_chest")) take(chests, goodsOf(chest["itemid"]));
    // Slots from 900 on are those of the wardrobe. One chest that holds the piece is enough.
    for (const Json::Value& item : tables.rows("dic_item"))
        if (tables.slotOf(item["good_id"].asInt()) >= 900)
            EXPECT_TRUE(chests.contains(item["good_id"].asInt())) << item["name"];
}

}  // namespace
