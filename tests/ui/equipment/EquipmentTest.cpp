/*
 * Tests the smithy, the change of equipment and the lists around them. Orders go to the simulated
 * server either directly or through taps on a screen, and the tests then compare the bag, the worn
 * items, the money and the request that was sent. The items belong to the global history, so a
 * reply changes them even if the screen that ordered it is gone. Refused or incomplete replies are
 * tested as closely as good ones, because they must not alter an item.
 */
#include <algorithm>

#include "../items/ItemSession.h"
#include "model/goods/GoodsItem.h"
#include "model/state/History.h"
#include "ui/equipment/EnchantTableView.h"
#include "ui/equipment/EquipFashionLayer.h"
#include "ui/equipment/EquipmentChange.h"
#include "ui/equipment/NetEquipLayer.h"
#include "ui/equipment/smithy/EquipmentUp.h"
#include "ui/kit/pages/TextPage.h"

namespace {

class Equipment : public ItemSession {
protected:
    Equipment() { logIn("laojiang"); }

    static HistoryActor& lord() { return history->heroes[0]; }
    // The search result is dereferenced without a check, so the goods must be in the bag.
    static History::GoodsRef inBag(int goodsId) {
        return *std::ranges::find(history->bag, goodsId, &HistoryGoods::getGoodsId);
    }
    /// Answers whether the server carried it out.
    static bool order(const SmithyOrder& wish, Json::Value* reply = nullptr) {
        bool done = false;
        // The callback writes to local variables by reference, so the reply has to be settled
        // before this function returns. If the order isn't carried out, the callback isn't called
        // and the answer stays false.
        wish.send(engine::Director::instance().scene(), [&](const Json::Value& result) {
            done = true;
            if (reply) *reply = result;
        });
        settle();
        return done;
    }

    static constexpr int kSword = 4, kSpear = 8;  // the sword has six stars and two effects
};

TEST_F(Equipment, TheSmithChecksThePriceOfOneAttempt) {
    const struct {
        const char *tab, *button;
        int History::*money;
        int price;
    } cases[] = {
        {nullptr, "imgtxt2_2_1.png", &History::improvedStone, 5},
        {nullptr, "imgtxt2_2_1.png", &History::gold, 2900},
        {"imgtxt1_3.png", "imgtxt2_3_1.png", &History::jade, 10},
    };
    answer("strengthenTen", "id seid gameToken", "{}");
    answer("reSetStrengthenTen", "id seid gameToken starLV oldPropert", "{}");
    // Each price is tried with one too little and then with the exact amount. The exact amount
    // stays in place, so the stones from the first case are enough when the gold is tested.
    for (const auto& [tab, button, money, price] : cases)
        for (const int held : {price - 1, price}) {
            // Clears the previous request, so that an object found afterwards can only come from
            // this tap.
            asked = {};
            history->*money = held;
            show(EquipmentUp::create(inBag(kSword).get()));
            if (tab) tap(tab);
            tap(button);
            EXPECT_EQ(asked.isObject(), held == price) << button << " with " << held;
        }
}

TEST_F(Equipment, AReplyWithoutAGoodItemOrWithoutSuccessLeavesTheItem) {
    const History::GoodsRef sword = inBag(kSword);
    // The item is missing, a bare number, empty, or complete but marked as unsuccessful. In each
    // case the sword must keep its six stars.
    for (const char* result :
         {R"({"isSuccess":1})", R"({"isSuccess":1,"good":7})", R"({"isSuccess":1,"good":{}})",
          R"({"isSuccess":0,"good":{"goodID":4,"starLV":9},"gold":12})"}) {
        answer("strengthen", "id seid gameToken", result);
        order({SmithyOrder::Strengthen, sword});
        EXPECT_EQ(sword->starLevel(), 6) << result;
    }
    // The last reply had no success, yet its amount of gold is taken over.
    EXPECT_EQ(history->gold, 12);
}

TEST_F(Equipment, ASecondOrderWaitsAndTheFirstCountsAfterItsScreenHasClosed) {
    EquipmentUp* const smithy = EquipmentUp::create(nullptr);
    show(smithy);
    const int power = lord().getActorIdAttributeValue("GOODS_ADD_POWER");
    const SmithyOrder wish{SmithyOrder::Strengthen, history->GetAllTreasure(0).at(0)};
    // Both orders go out before the first is answered, and neither callback may run, because the
    // screen that placed them is removed.
    for (int time = 0; time < 2; ++time) wish.send(smithy, [](const Json::Value&) { ADD_FAILURE(); });
    smithy->removeFromParent();
    settle();
    // One star shows that exactly one of the two orders took effect, and the hero's power has to
    // follow.
    EXPECT_EQ(wornItem(lord(), kGoodsWeapon).starLevel(), 1);
    EXPECT_GT(lord().getActorIdAttributeValue("GOODS_ADD_POWER"), power);
}

TEST_F(Equipment, OnlyOneOfTenRecastsCanBeKeptAndOnlyOnce) {
    const History::GoodsRef sword = inBag(kSword);
    Json::Value batch;
    ASSERT_TRUE(order({SmithyOrder::RecastTen, sword}, &batch));
    // Remembers one trait that was really drawn for the sword, to be kept below.
    const int drawn = batch["tenInfo"]["4"].asInt();
    // Refused are a trait that wasn't drawn and a drawn one asked for in the wrong place. Neither
    // attempt spoils the batch, but a successful one uses it up.
    EXPECT_FALSE(order({SmithyOrder::KeepRecast, sword, 0, 999}));
    EXPECT_FALSE(order({SmithyOrder::KeepRecast, sword, 1, drawn}));
    EXPECT_TRUE(order({SmithyOrder::KeepRecast, sword, 0, drawn}));
    EXPECT_EQ(sword->GetStrengEffect().at(0), drawn);
    EXPECT_FALSE(order({SmithyOrder::KeepRecast, sword, 0, drawn}));
}

TEST_F(Equipment, AReplacedStoneComesBack) {
    // The second order replaces stone 1503 with 1502, and the first stone must return to the
    // stock.
    for (const int stone : {1503, 1502})
        order({.kind = SmithyOrder::Enchant, .item = inBag(kSword), .stone = stone});
    EXPECT_EQ(inBag(kSword)->getStoneID(), 1502);
    EXPECT_EQ(history->consumables[1503], 3);
    EXPECT_EQ(history->consumables[1502], 1);
}

TEST_F(Equipment, ASwapInASeasonMovesBothItems) {
    history->seasonBattle = true;
    answer("seasonWarEquipment", "zid xid hid gameToken", R"({"isTrue":1})");
    // The id has to be read before the swap, since the slot holds another item afterwards.
    const int old = wornItem(lord(), kGoodsWeapon).getNetID();
    const size_t pieces = history->bag.size();
    show(NetEquipLayer::create(&lord(), this, kGoodsWeapon));
    tap("imgtxt2_1.png");
    EXPECT_TRUE(shows(LL("saijinfo13")));
    tap("Items/8.png");
    tap("imgtxt3_9.png");
    EXPECT_EQ(asked["xid"], old);
    EXPECT_EQ(asked["zid"], wornItem(lord(), kGoodsWeapon).getNetID());
    EXPECT_EQ(HistoryGoods(kSpear).getGoodsCount(), 1);
    // One item leaves the bag and one comes in, so its size stays the same, with the old weapon at
    // the end.
    EXPECT_EQ(history->bag.size(), pieces);
    EXPECT_EQ(history->bag.back()->getNetID(), old);
    EXPECT_EQ(heard, std::vector{0});
}

TEST_F(Equipment, AHeroWithoutFashionsHasNoWardrobe) {
    // Creation returns null here, so a caller has to check the result before showing it.
    EXPECT_EQ(EquipFashionLayer::create(&history->heroes[2], this), nullptr);
}

TEST_F(Equipment, TheEnchantListGrowsByARowForEveryTwoTraits) {
    EnchantTableView* const list = EnchantTableView::create(&lord());
    show(list);
    std::vector<float> depths;
    // Traits 200 and 203 share the first row. The unknown 987654 takes up no place, so the depth
    // stays as it was, and 206 is the third known trait and begins a second row.
    for (const int trait : {200, 203, 987654, 206}) {
        lord().enchantSeids[static_cast<int>(depths.size())] = trait;
        list->updateTableView();
        depths.push_back(OnlineStage::shown<TextPage>().front()->depth());
    }
    EXPECT_EQ(depths[2], depths[0]);
    EXPECT_GT(depths[3], depths[2]);
}

}  // namespace
