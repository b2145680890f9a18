/*
 * Checks how goods come in, are counted and are spent. The category of an item decides where it is
 * kept: as a count in consumables, as a record in chipSouls or as a piece in the bag. Server
 * replies pass through the same stores, while currencies are set as totals. The tests fill the
 * state through packGoodsAdd or a JSON reply and then compare the stores and the gains returned.
 */
#include "base/JsonRead.h"
#include "support/BattleFixture.h"

class GoodsBagTest : public BattleFixture {
protected:
    // The ids run from 50 to 54, and the JSON texts below use 50 and 51 directly.
    enum { kRation = 50, kScroll, kSoul, kShard, kCard };

    GoodsBagTest() {
        constexpr struct {
            int id, category;
        } rows[] = {{kRation, 999}, {kScroll, 997}, {kSoul, 99}, {kShard, 98}, {kCard, 200}};
        for (const auto& [id, category] : rows) {
            GoodsItem item;
            item.goodId = id;
            item.itid = category;
            item.name = "goods";
            item.isStackable = category > 900;
            tables.dic_item.put(id, item);
        }
        // A soul needs a hero it belongs to and a shard a recipe that uses it; the card gets
        // neither.
        tables.net_hero_list.require(3).goodsId = kSoul;
        NetMergeData recipe;
        recipe.goodId = kSword;
        recipe.materials[kShard] = 5;
        tables.net_make_data.put(kSword, recipe);
    }

    static Json::Value json(std::string_view text) {
        Json::Value value;
        EXPECT_TRUE(readJson(text, value)) << text;
        return value;
    }
};

TEST_F(GoodsBagTest, GoodsGoWhereTheirKindIsKept) {
    // The count stops at 99999, although 99995 + 10 would be 100005.
    state.consumables[kRation] = 99995;
    EXPECT_NE(state.packGoodsAdd(kRation, 7, 10, true), "");
    EXPECT_NE(state.packGoodsAdd(kScroll, 8, 2, false), "");
    for (const int goods : {kSoul, kShard, kCard}) EXPECT_NE(state.packGoodsAdd(goods, 9, 3, true), "");
    EXPECT_NE(state.packGoodsAdd(kSword, 10, 3, true), "");
    EXPECT_EQ(state.consumables, (IntMap{{kRation, 99999}, {kScroll, 2}}));
    EXPECT_EQ(state.consumableNetIds, (IntMap{{kRation, 7}, {kScroll, 8}}));
    EXPECT_EQ(state.chipSouls->GetActorChipNumByActorId(3), 3);
    EXPECT_EQ(state.chipSouls->getChipSoulMap().at(kShard)->count, 3);
    ASSERT_EQ(state.bag.size(), 1u) << "one piece, whatever the count";
    EXPECT_EQ(state.bag[0]->getNetID(), 10);

    // A negative amount still gives a text for the player but leaves the count alone; taking away
    // is the task of packGoodsReduce.
    EXPECT_NE(state.packGoodsAdd(kRation, 7, -50000, false), "") << "told, but not added";
    EXPECT_EQ(state.packGoodsAdd(10001, 0, 500, true), "") << "currencies come as totals";
    EXPECT_EQ(state.packGoodsAdd(999999, 11, 1, true), "") << "no such goods";
    EXPECT_EQ(state.consumables[kRation], 99999);
    EXPECT_EQ(state.gold, 0);
    EXPECT_EQ(state.bag.size(), 1u);

    // The limit holds for gains and doesn't cut a count that is already higher.
    state.consumables[kRation] = 150000;
    state.packGoodsAdd(kRation, 7, 1, true);
    EXPECT_EQ(state.consumables[kRation], 150000) << "a gain takes nothing away";
}

TEST_F(GoodsBagTest, GoodsAreTakenFromWhereTheyAreKept) {
    for (const int netId : {10, 11}) state.packGoodsAdd(kSword, netId, 1, true);
    state.packGoodsAdd(kSoul, 9, 3, true);
    state.packGoodsReduce(kSword, 11, 1);
    // Pieces are found by net id. No sword has 12, so the one with 10 must stay.
    state.packGoodsReduce(kSword, 12, 1);
    state.packGoodsReduce(kSoul, 9, 2);
    state.packGoodsReduce(kRation, 7, 4);
    ASSERT_EQ(state.bag.size(), 1u);
    EXPECT_EQ(state.bag[0]->getNetID(), 10);
    EXPECT_EQ(state.chipSouls->GetActorSoulNumByGoodsId(kSoul), 1);
    // Nothing stops a count at zero here: taking 4 of none leaves -4.
    EXPECT_EQ(state.consumables[kRation], -4);
}

TEST_F(GoodsBagTest, APriceIsPaidWholeOrNotAtAll) {
    state.gold = 100;
    state.consumables[kRation] = 5;
    // 10001 is gold. In the second row the gold would do but 6 rations are asked and 5 held, so
    // the gold must stay too. The sword in the last row isn't held and doesn't prevent the
    // payment.
    const struct {
        IntMap price;
        bool paid;
    } cases[] = {{{{10001, 101}}, false},
                 {{{10001, 50}, {kRation, 6}}, false},
                 {{{10001, 50}, {kScroll, 1}}, false},  // never held
                 {{{10001, 50}, {kRation, 5}, {kSword, 1}}, true}};
    for (const auto& [price, paid] : cases) {
        // With true the price is merely checked, so the gold is still 100 afterwards; with false
        // it is paid if everything suffices.
        EXPECT_EQ(state.ReduceNetGoods(price, true), paid);
        EXPECT_EQ(state.gold, 100);
        EXPECT_EQ(state.ReduceNetGoods(price, false), paid);
    }
    EXPECT_EQ(state.gold, 50);
    // The rations stay on record with a count of 0, and asking for scrolls has made no entry for
    // them.
    EXPECT_EQ(state.consumables, (IntMap{{kRation, 0}}));
}

TEST_F(GoodsBagTest, AReplyBringsTotalsOfCurrenciesAndNewGoods) {
    state.gold = 500;
    state.jade = 10;
    // Gold falls from 500 to 300, which is set but is no gain, while jade rises from 10 to 25 and
    // is one. jadeSeal is set without being listed, and long is ignored because its value is a
    // text.
    const auto gains = state.onHttpGoodsAdd(
        json(
            R"({"gold": 300, "jade": 25, "jadeSeal": 4, "long": "9", "goods": [{"goodID": 50, "count": 2}]})"),
        true, false);
    EXPECT_EQ(gains.size(), 2u) << "jade and rations, but no gold";
    EXPECT_EQ(state.gold, 300);
    EXPECT_EQ(state.jade, 25);
    EXPECT_EQ(state.jadeSeal, 4);
    EXPECT_EQ(state.longCoin, 0);

    // With true as the last argument the goods are added but no gains are returned. Nested lists
    // are followed, while the 7 and the entry without a count are passed over, so 2 + 3 = 5.
    EXPECT_TRUE(state
                    .onHttpGoodsAdd(json(R"({"goods": [[{"goodID": 50, "count": 3}], 7, {"goodID": 50}]})"),
                                    true, true)
                    .empty());
    EXPECT_EQ(state.consumables[kRation], 5);
    // Replies of the wrong shape must give no gains and must not throw.
    for (const char* broken : {"[]", "7", R"({"goods": {"goodID": 50}})", R"({"goods": [5, null, "x"]})"})
        EXPECT_TRUE(state.onHttpGoodsAdd(json(broken), true, false).empty()) << broken;
}

TEST_F(GoodsBagTest, ThePlayerIsShownTheSumOfWhatCame) {
    const Json::Value reply = json(R"({"jadeSeal": 4, "glory": 6,
        "goods": [[{"goodID": 50, "count": 2, "id": 9}, {"goodID": 50, "count": 1, "id": 9}], {"goodID": 51}]})");
    // Entries for the same goods are added up, 2 + 1 = 3. Currencies are stored but not listed,
    // and goods 51 has no count and is left out.
    EXPECT_EQ(state.onHttpAddGoods(reply), (IntMap{{kRation, 3}}));
    EXPECT_EQ(state.consumables, (IntMap{{kRation, 3}}));
    EXPECT_EQ(state.glory, 6);
    EXPECT_EQ(state.jadeSeal, 4);
}

TEST_F(GoodsBagTest, PiecesAreCountedInTheBagAndOnTheArmy) {
    for (const int netId : {10, 11}) state.packGoodsAdd(kRing, netId, 1, true);
    comrade.equipSlots[2].setGoods(kRing);
    foe.equipSlots[2].setGoods(kRing);
    // Two in the bag and one on the comrade; the foe's ring doesn't count because the foe isn't in
    // the army.
    EXPECT_EQ(state.getGoodsNum(kRing), 3);
    EXPECT_EQ(state.getGoodsNum(kRation), 0);
    // Asking for a count must not create an entry of 0.
    EXPECT_TRUE(state.consumables.empty());
}

TEST_F(GoodsBagTest, TheSmithyOffersWornItemsFirst) {
    tables.dic_item.row(kSword)->typeId = 2;  // highest star
    for (const int goods : {kRing, kSword, kRobe}) state.packGoodsAdd(goods, goods, 1, true);
    comrade.equipSlots[0].setGoods(kSword);
    // Star 2 is the highest for the sword, so the worn one can't gain another, and the next line
    // gives it a strengthening.
    comrade.equipSlots[0].GetOrSetQuality(2, false);
    comrade.equipSlots[0].AddStrengEffect(1);
    comrade.equipSlots[2].setGoods(kRing);

    // Lists the wearers in the order of the offer, with -1 for an item from the bag.
    const auto wearers = [this](int kind) {
        std::vector<int> heroes;
        for (const auto& [number, item] : state.GetAllTreasure(kind)) heroes.push_back(item->getWearer());
        return heroes;
    };
    EXPECT_EQ(wearers(0), (std::vector{-1})) << "the worn sword has all its stars";
    EXPECT_EQ(wearers(1), (std::vector{1}));
    EXPECT_EQ(wearers(2), (std::vector{1, -1})) << "rings";
    EXPECT_EQ(wearers(3), (std::vector{1, -1}));
    EXPECT_TRUE(wearers(4).empty());

    const auto shown = state.GetAllTreasure(3);
    // The offer shares ownership of its items, so dropping the bag and the heroes leaves them
    // readable.
    state.bag.clear();
    state.heroes.reset(0);
    EXPECT_EQ(shown.at(0)->starLevel(), 2) << "a screen may still show it";
}
