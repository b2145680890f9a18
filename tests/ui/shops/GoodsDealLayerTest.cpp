/*
 * Drives the item dialog by taps and compares what it shows, what it asks the server and what the
 * player owns afterwards. Each test scripts the replies, creates the dialog for an item or an
 * offer with itself as the listener, and taps buttons by their picture names. Results are then
 * read from the requests, the stock in history and the indexes the listener heard. Messages and
 * closing take time, so frames have to pass between some steps.
 */
#include "ui/shops/GoodsDealLayer.h"

#include "ui/items/ItemSession.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class ItemActions : public ItemSession {
protected:
    static constexpr int kGift = 2013, kPill = 2015;
    static constexpr const char *kBuy = "imgtxt5_1.png", *kMake = "imgtxt7_5.png", *kSell = "shop_txt3_3.png",
                                *kUse = "shop_txt3_7.png", *kBreak = "shop_txt3_9.png",
                                *kUseTen = "shop_txt3_15.png";

    // The discount is in tenths and the result is cut to whole jade: 15 * 5 / 10 = 7.5 becomes 7,
    // so 6 jade is too little and 7 is just enough.
    SellGoods offer{.index = 3,
                    .keyId = 7,
                    .goodsId = 2002,
                    .count = 5,
                    .price = 15,
                    .discount = 5,
                    .payType = PayType::Jade};
};

}  // namespace

TEST_F(ItemActions, ButtonsFitTheItemAndThePlace) {
    const struct {
        HistoryGoods item;
        DealMode mode;
        std::vector<std::string> buttons;
    } cases[] = {
        {stack(kGift), DealMode::Bag, {kUse, kUseTen}},
        {stack(kPill), DealMode::Bag, {kUse}},
        {stack(2011), DealMode::Bag, {kSell, kUse}},
        {stack(2018), DealMode::Bag, {}},
        {starred(4, 3), DealMode::Bag, {}},
        {starred(3, 3), DealMode::Bag, {kSell, kBreak}},
        {starred(3, 0), DealMode{7}, {kSell}},
        {starred(3, 3), DealMode::Material, {kMake}},
        {stack(1501), DealMode::Stone, {kMake}},
    };
    for (const auto& [item, mode, expected] : cases) {
        show(GoodsDealLayer::create(item, this, mode));
        // Starts from all the buttons and drops those that aren't on screen. The comparison
        // respects order, so the expected lists above must keep to the order used here.
        std::vector<std::string> buttons{kBuy, kMake, kSell, kUse, kBreak, kUseTen};
        std::erase_if(buttons, std::not_fn(shows));
        EXPECT_EQ(buttons, expected) << item.getGoodsId();
        // The warning belongs to making from material only; a stone has the same button without
        // it.
        EXPECT_EQ(shows(LL("makewarning")), mode == DealMode::Material);
    }
}

TEST_F(ItemActions, OffersAreBoughtAtTheirDiscountFromEitherShop) {
    const char* const result = R"({"jade": 0, "goods": [{"id": 90, "goodID": 2002, "count": 5}]})";
    answer("shopBuy", "key gameToken", result);
    answer("buyGoodsManItem", "key type gameToken", result);
    offer.strType = "daily";
    for (const DealMode mode : {DealMode::Shop, DealMode::Store}) {
        offer.dealType = mode;
        // One jade short, so the first tap brings a message and no purchase. The purse is set on
        // each pass because the reply empties it.
        history->jade = 6;
        show(GoodsDealLayer::create(offer, this));
        tap(kBuy);
        EXPECT_TRUE(comesToShow(LL("gouyubuzu")));
        StartedGame::frames(120);
        history->jade = 7;
        tap(kBuy);
        EXPECT_EQ(asked["key"], 7);
        // Only the store's request names its shelf type; the shop's has the key alone.
        EXPECT_EQ(asked.isMember("type"), mode == DealMode::Store);
        EXPECT_TRUE(comesToShow("获得续命膏x5"));
        // The dialog is still open while the gain is told and closes by itself afterwards.
        EXPECT_EQ(open<GoodsDealLayer>(), 1u);
        StartedGame::frames(120);
        EXPECT_EQ(open<GoodsDealLayer>(), 0u);
    }
    // The listener gets the offer's index once for each purchase, and nothing for the two tries
    // without enough jade.
    EXPECT_THAT(heard, ElementsAre(3, 3));
    EXPECT_EQ(history->consumables[2002], 10);
}

TEST_F(ItemActions, TheGemOfWhatIsSoldOrDecomposedComesBack) {
    constexpr int kGem = 1501;
    const char* const result = R"({"goods": [{"id": 90, "goodID": 1501, "count": 1}]})";
    answer("sellGood", "gameToken id goodType count", result);
    answer("decompositionEP", "gameToken id", result);
    // Taken as a starting point, so that gems already in the session don't matter.
    const int before = history->consumables[kGem];
    // Both actions ask for confirmation, so each needs a second tap on its own picture.
    for (const auto& [action, confirm] :
         {std::pair{kSell, "shop_txt3_1.png"}, {kBreak, "shop_txt3_11.png"}}) {
        show(GoodsDealLayer::create(starred(3, 3), this, DealMode::Bag));
        tap(action);
        tap(confirm);
        EXPECT_TRUE(comesToShow("获得赤玉x1"));
    }
    EXPECT_EQ(history->consumables[kGem], before + 2);
}

TEST_F(ItemActions, NothingChangesInASeasonOrAfterARefusal) {
    // The refused request is still counted as received, but it must neither use up a gift nor tell
    // the listener.
    server.misbehave("useGood", Fault::Refuse);
    show(GoodsDealLayer::create(stack(kGift), this, DealMode::Bag));
    tap(kUse);
    StartedGame::frames(120);
    // In a season the dialog stops before the server: a message comes up and useGoods is never
    // sent.
    history->seasonBattle = true;
    tap(kUseTen);
    EXPECT_TRUE(comesToShow(LL("saijinfo13")));
    EXPECT_EQ(server.received("useGood"), 1);
    EXPECT_EQ(server.received("useGoods"), 0);
    EXPECT_EQ(history->consumables[kGift], 11);
    EXPECT_THAT(heard, IsEmpty());
}

TEST_F(ItemActions, TenGiftsAreAskedForOnceAndLeaveNoDebt) {
    // Fewer than ten, so taking a full ten away would leave -6; the stock has to end at 0.
    history->consumables[kGift] = 4;
    show(GoodsDealLayer::create(stack(kGift), this, DealMode::Bag));
    // Two strokes fall on one button and the third on its neighbour, with no settling between
    // them. With the wait layer gone, the dialog itself has to ignore the later two while the
    // first is unanswered.
    for (const float x : {385.f, 385.f, 255.f}) {
        stroke({x, 351});
        ITools::getInstance()->removeWaitLayer();  // which alone would hold the next back
    }
    settle();
    EXPECT_EQ(server.received("useGoods"), 1);
    EXPECT_EQ(server.received("useGood"), 0);
    EXPECT_EQ(history->consumables[kGift], 0);
    EXPECT_TRUE(comesToShow("获得铜钱 5000"));
}

TEST_F(ItemActions, AbilityItemsAddUpAndLastBeyondALogin) {
    // Looks the hero up on every call, so it can be used again after the second login.
    const auto power = [] { return history->heroes[0].getActorIdAttributeValue("GOODS_ADD_POWER"); };
    for (int time = 0; time < 2; ++time) {
        show(GoodsDealLayer::create(stack(kPill), this, DealMode::Bag));
        tap(kUse);
    }
    const int raised = power();
    logIn("fengyuan");
    // Uses are counted per item, and the bonus is worked out again from that count at login: two
    // pills, the same power as before.
    EXPECT_EQ(history->heroes[0].addAbilityGoods, (IntMap{{kPill, 2}}));
    EXPECT_EQ(power(), raised);
    EXPECT_EQ(history->consumables[kPill], 0);
}
