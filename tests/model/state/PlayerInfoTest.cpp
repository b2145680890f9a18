/*
 * Checks how a server reply becomes the account data in PlayerInfo. loadJson takes a whole
 * snapshot and replaces what was there, while updateHeroGoodsConsumeChipJson renews heroes and
 * holdings and leaves the rest. Values of a wrong type must not stop the reading: they become a
 * default or are left out, depending on the field.
 */
#include "model/state/PlayerInfo.h"

#include "base/JsonRead.h"
#include "support/BattleFixture.h"

namespace {

Json::Value json(std::string_view text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value)) << text;
    return value;
}

// Sound records are mixed with odd ones on purpose: a hero and a consumable that come twice, text
// in place of a number, and numbers in place of objects or lists.
constexpr std::string_view kAccount =
    R"({"name": "Mu", "gold": 500, "lv": 12, "rmb98": 2, "vipJson": {"lv": 3},
    "lastWar": {"mapID": 4, "warID": 41}, "WXAPI_KEY": "k", "configs": {"gtOpen": 0},
    "hero": [{"heroID": 1, "lv": 20, "cp": 30, "gender": 0, "isSoulBox": true, "practice_hp": 12.5,
              "practice_wl": "7", "skills": {"12": {"lv": 4}, "13": 5},
              "goods_add_attr": [{"goodID": 5, "times": 2}, {"goodID": 6}]},
             {"heroID": 3, "cp": 5, "isSoulBox": 1}, {"heroID": 3, "cp": 7}],
    "good": [{"id": 91, "goodID": 6, "heroID": 1, "properties": [{"propert": 8}, 3]},
             {"id": 92, "goodID": 1, "starLV": 2}],
    "consumes": [{"id": 7, "goodID": 5, "count": 3}, {"id": 8, "goodID": 5, "count": 4}],
    "warCount": {"41": {"num": 2}, "42": 7}, "scriptCodes": {"41": [5, 9], "42": 3},
    "mapTreasures": {"4": {"1": 1}, "5": []}, "mapCity": [2], "payIDs": ["a", 17]})";

}  // namespace

class PlayerInfoTest : public BattleFixture {
protected:
    PlayerInfo player;
};

TEST_F(PlayerInfoTest, ASnapshotIsReadWithAllItsRecords) {
    player.loadJson(json(kAccount));
    EXPECT_EQ(player.Name, "Mu");
    EXPECT_EQ(player.VipLv, 3);
    EXPECT_EQ(player.LastWarID, 41);
    // Goods 6 is worn by hero 1, the lord.
    EXPECT_EQ(player.eLeadFashion, kRobe);
    // 30 + 5 + 7. The map keeps the later record of hero 3, with 7.
    EXPECT_EQ(player.TotalCP, 42) << "both heroes with one id count";
    EXPECT_EQ(player.heroMap.at(3)->HeroCP, 7);
    EXPECT_EQ(player.heroMap.at(3)->eSoulBox, 0);

    const HeroElem& lord = *player.getMainHero();
    // Gender 0 is read as 1.
    EXPECT_EQ(lord.Gender, 1);
    EXPECT_EQ(lord.eSoulBox, 1);
    // Skill 13 has a number where an object belongs and is kept at level 0.
    EXPECT_EQ(lord.skillMap, (IntMap{{12, 4}, {13, 0}}));
    // The other practice value is text and is dropped, not kept as 0.
    EXPECT_EQ(lord.practiceMap, (std::map<int, double>{{Ability::Hp, 12.5}}));
    // Goods 6 came without times and gets 2 as well.
    EXPECT_EQ(lord.goodsAddAttrMap, (IntMap{{5, 2}, {6, 2}}));

    // Goods are keyed by their position in the list, consumables by goodID, where the later record
    // wins.
    EXPECT_EQ(player.goodsMap.at(0)->propertyMap, (IntMap{{0, 8}, {1, 0}}));
    EXPECT_EQ(player.consumeMap.at(5)->Count, 4);
    // Both counters are present even if the reply has one or, as for 42, none.
    EXPECT_EQ(player.warCountMap, (IntGroups{{41, {{0, 2}, {1, 0}}}, {42, {{0, 0}, {1, 0}}}}));
    // Codes become keys with the value 1, so a lookup tells whether one is set; the 3 under 42 is
    // no list and leaves no group.
    EXPECT_EQ(player.scriptCodeMap, (IntGroups{{41, {{5, 1}, {9, 1}}}}));
    EXPECT_EQ(player.mapTreasureMap, (IntGroups{{4, {{1, 1}}}}));
    EXPECT_EQ(player.payIdMap, (TextMap{{0, "a"}, {1, "17"}}));
}

TEST_F(PlayerInfoTest, AnotherAccountKeepsNothingOfTheFirst) {
    player.loadJson(json(kAccount));
    // Whoever still holds a hero of the old account keeps it unchanged, as the reload makes new
    // records instead of refilling old ones.
    const auto shown = player.getMainHero();
    // Each value here has the wrong type, so what it should have replaced has to be empty or 0
    // afterwards.
    player.loadJson(
        json(R"({"hero": {"heroID": 1}, "good": 3, "warCount": [1], "configs": [], "gold": "5"})"));
    EXPECT_EQ(shown->LV, 20);
    EXPECT_EQ(player.getMainHero(), nullptr);
    EXPECT_EQ(player.getPlaysLv(), 1);
    EXPECT_EQ(player.Gold + player.TotalCP + player.eLeadFashion + player.getBuyJadeState(98), 0);
    EXPECT_TRUE(player.goodsMap.empty() && player.warCountMap.empty() && player.payIdMap.empty());
    EXPECT_EQ(player.WXAPIKEY, "");
}

TEST_F(PlayerInfoTest, ALaterReplyRefreshesHeroesAndHoldingsOnly) {
    player.loadJson(json(kAccount));
    player.updateHeroGoodsConsumeChipJson(json(R"({"gold": 1, "hero": [{"heroID": 1, "cp": 9}]})"));
    EXPECT_EQ(player.TotalCP, 9);
    EXPECT_TRUE(player.goodsMap.empty() && player.consumeMap.empty());
    // The reply has gold too, but this call doesn't read it.
    EXPECT_EQ(player.Gold, 500);
    // Stays although the goods it came from are gone.
    EXPECT_EQ(player.eLeadFashion, kRobe);
    EXPECT_EQ(player.warCountMap.size(), 2u);
}

TEST_F(PlayerInfoTest, TheServerClosesFeatures) {
    // At the top level just the value false closes the tower, not 0. Once there are configs, they
    // decide alone, and there 0 closes.
    struct {
        const char* reply;
        bool tower, season, scriptShop;
    } const cases[] = {{"{}", true, true, true},
                       {R"({"gtOpen": false})", false, true, true},
                       {R"({"gtOpen": 0})", true, true, true},
                       {R"({"gtOpen": false, "configs": {"swOpen": 0}})", true, false, true},
                       {R"({"configs": {"gtOpen": 0, "rcdhOpen": 0}})", false, true, false}};
    // One player takes the replies in turn, so a feature closed by one has to open again with the
    // next.
    for (const auto& [reply, tower, season, scriptShop] : cases) {
        player.loadJson(json(reply));
        EXPECT_EQ(player.bIsOpenWar, tower) << reply;
        EXPECT_EQ(player.bIsOpenSeasonEnter, season) << reply;
        EXPECT_EQ(player.bIsOpenScrpitShop, scriptShop) << reply;
    }
}

TEST_F(PlayerInfoTest, PurchasesAreCountedAtTheKnownPrices) {
    player.loadJson(json(kAccount));
    for (const int price : {98, 7}) player.setBuyJadeState(price);
    // The account starts with 2 purchases at 98. The price 7 is unknown, so nothing is counted for
    // it.
    EXPECT_EQ(player.getBuyJadeState(98), 3);
    EXPECT_EQ(player.getBuyJadeState(7), 0);
}
