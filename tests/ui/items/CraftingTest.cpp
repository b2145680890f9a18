/*
 * Checks crafting at three depths: a CraftOrder asked directly, the test server's answer to a
 * "compose" request, and MergeLayer touched as a player touches it. They share the session's
 * `history`, whose bag, gold and jade the orders depend on and the checks compare afterwards. An
 * order has its slots filled first and is then asked for its obstacle, taken off or sent.
 */
#include "ItemSession.h"
#include "net/Ask.h"
#include "ui/items/crafting/MergeLayer.h"

using namespace engine;
using Obstacle = CraftOrder::Obstacle;

namespace {

class Crafting : public ItemSession {
protected:
    static constexpr int kSword = 3, kFamousSword = 4, kSalve = 2001, kTea = 2003;
    static constexpr Vec2 kCraftButton{452, 358};

    /// Plain, with six stars, with a gem.
    const std::vector<HistoryGoods> swords = CraftOrder().freePieces(kSword);
    CraftOrder order = *CraftOrder::of(kFamousSword);
};

}  // namespace

TEST_F(Crafting, EachSlotTakesAPieceOfItsOwnAndTheFirstObstacleIsTold) {
    // Slot 2 refuses a sword that already lies in slot 1, and then the goods at the front of the
    // bag. It stays empty, so 3 - 1 = 2 swords are free, and the missing material is told before
    // the gold, which is short by one.
    order.choose(1, swords[2].getNetID());
    order.choose(2, swords[2].getNetID());
    order.choose(2, history->bag.front()->getNetID());
    EXPECT_EQ(order.freePieces(kSword).size(), 2u);
    history->gold = 4999;
    EXPECT_EQ(order.obstacle(), Obstacle::Materials);

    order.choose(2, swords[1].getNetID());
    EXPECT_EQ(order.obstacle(), Obstacle::Gold);
    history->gold = 5000;
    history->packGoodsAdd(kFamousSword, 999, 1, true);
    EXPECT_EQ(order.obstacle(), Obstacle::OwnedAlready);
    // Undoes the line that added a famous sword, which works because the new goods were put at the
    // end of the bag.
    history->bag.pop_back();
    EXPECT_EQ(order.obstacle(), Obstacle::Gem);
    // Replaces the sword with the gem in slot 1. The one with six stars stays in slot 2.
    order.choose(1, swords[0].getNetID());
    EXPECT_EQ(order.obstacle(), Obstacle::None);
    EXPECT_EQ(order.returnedStones(), 13);
    history->jade = 49;
    EXPECT_EQ(order.obstacle(), Obstacle::Materials);
}

TEST_F(Crafting, JadeLeavesThePurseAndNoItemWithIt) {
    history->packGoodsAdd(1, 0, 1, true);
    // Counted after the extra goods came in, so that a fall by 2 means the two swords and nothing
    // more.
    const size_t items = history->bag.size();
    order.choose(1, swords[0].getNetID());
    order.choose(2, swords[1].getNetID());
    order.takeOff();
    EXPECT_EQ(history->bag.size(), items - 2);
    EXPECT_EQ(history->jade, 2950);
    EXPECT_EQ(history->gold, 45000);
    EXPECT_EQ(HistoryGoods(4004).getStoreNum(), 1);
    EXPECT_EQ(history->consumables[2103], 1);
}

TEST_F(Crafting, TheServerTakesOnlyFreePiecesEachOnce) {
    // Writes the slots directly, past the checks of `choose`, so that the refusal has to come from
    // the server. `settle` must run before the return, since the reply writes to a local variable.
    const auto accepts = [this](const HistoryGoods& first, const HistoryGoods& second) {
        order.materials[1].chosen = first;
        order.materials[2].chosen = second;
        bool accepted = false;
        Ask(Director::instance().scene(), "compose",
            SignedRequest().add("id", kFamousSword).addJson("original", order.getNetIdData()).addToken())
            .then([&accepted](const Json::Value&) { accepted = true; });
        settle();
        return accepted;
    };
    EXPECT_FALSE(accepts(swords[0], swords[0]));
    EXPECT_FALSE(accepts(swords[0], swords[2]));
    EXPECT_FALSE(accepts(swords[0], *history->bag.front()));
    EXPECT_TRUE(accepts(swords[0], swords[1]));
    // `swords` still holds copies of both pieces, but the server gave them up for the order
    // before.
    EXPECT_FALSE(accepts(swords[0], swords[1]));
}

TEST_F(Crafting, ALateReplyTakesWhatWasSentAndNothingElseIsSentMeanwhile) {
    MergeLayer* const screen = MergeLayer::create(CraftKind::Ordinary, true);
    show(screen);
    EXPECT_TRUE(shows("照夜"));
    screen->updateShow(3);
    stroke(kCraftButton);
    ITools::getInstance()->removeWaitLayer();  // which alone would hold the next back
    stroke({137, 125});
    ASSERT_TRUE(shows("参汤"));
    stroke(kCraftButton);
    settle();
    EXPECT_EQ(server.received("compose"), 1);
    // 20 salves less the 3 of the order sent first. The tea stays at 10, although another product
    // was on show when the reply came.
    EXPECT_EQ(history->consumables[kSalve], 17);
    EXPECT_EQ(history->consumables[kTea], 10);
}

TEST_F(Crafting, NothingIsCraftedWithoutProductOrTakenAfterARefusal) {
    MergeLayer* const screen = MergeLayer::create(CraftKind::Tower, true);
    show(screen);
    tap("imgtxt7_3.png");
    stroke({452, 206});
    EXPECT_FALSE(shows("icon_gb.png"));
    EXPECT_EQ(server.received("compose"), 0);

    server.misbehave("compose", Fault::Refuse);
    MergeLayer* const workshop = MergeLayer::create(CraftKind::Ordinary, true);
    show(workshop);
    workshop->updateShow(3);
    tap("imgtxt7_3.png");
    // A refused request counts as received too, so the untouched salves and gold below are due to
    // the refusal and not to a missed button.
    EXPECT_EQ(server.received("compose"), 1);
    EXPECT_EQ(history->consumables[kSalve], 20);
    EXPECT_EQ(history->gold, 50000);
}
