/*
 * Checks that the shop and the tavern never mix a purchase with a change of their lists. One
 * script runs over both screens, with the pictures, request names and replies of each in a table.
 * The first test holds the purchase's reply back on a semaphore and tries to refresh meanwhile.
 * The second stops the clock just before the refresh hour, changes the server's list behind the
 * open screen and then lets the hour pass.
 */
#include <semaphore>

#include "ui/draws/PubDrinkLayer.h"
#include "ui/items/ItemSession.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/shops/GoodsShopLayer.h"

using namespace engine;

namespace {

class Refresh : public ItemSession {};

}  // namespace

/// The reply to the purchase marks an offer by its place among those that show.
TEST_F(Refresh, WaitsUntilThePurchaseIsAnswered) {
    const struct {
        void (*open)();
        const char *offer, *buy, *purchase, *fields, *refresh, *request;
    } cases[] = {
        {GoodsShopLayer::open, "金创药", "imgtxt5_1.png", "shopBuy", "key gameToken", "imgtxt2_5.png",
         "refreshShopData"},
        {PubDrinkLayer::open, "花辞", "pub_ban2_1.png", "drink", "payType key gameToken", "pub_ban1.png",
         "refreshPubData"},
    };
    // The reply is held back at this point, so frames are counted off instead of settling.
    const auto tapWhileItWaits = [](const char* target) {
        press(target);
        StartedGame::frames(20);
    };
    for (const auto& one : cases) {
        // Starts at zero, so the handler blocks until the test releases it, which works only
        // because the two run on different threads. The handler holds a reference, so release and
        // settle must come before the end of the pass.
        std::binary_semaphore answers(0);
        server.handle(one.purchase, {one.fields, [&answers](const Call&) {
                                         answers.acquire();
                                         return Json::Value(Json::objectValue);
                                     }});
        one.open();
        settle();
        for (const char* const target : {one.offer, one.buy}) tapWhileItWaits(target);
        removeWaitLayer();  // which keeps touches off
        // Closes the offer, asks for a refresh and confirms it; none of this may reach the server
        // before the purchase is answered.
        for (const char* const target : {"close.png", one.refresh, "imgtxt4_1.png"}) tapWhileItWaits(target);
        answers.release();
        settle();
        EXPECT_EQ(server.received(one.purchase), 1);
        EXPECT_EQ(server.received(one.request), 0) << one.request;
        SceneHandler::getInstance()->removeFuncLayer();
    }
}

/// The server's clock may be ahead.
TEST_F(Refresh, AboutItsHourSellsOnlyWhatTheServerStillOffers) {
    // Hour 13 UTC is hour 21 at UTC+8, which matches the nextRefTime of 21 in the replies.
    constexpr int kNineInTheEvening = (24 + 13) * 3600;  // at the server
    const struct {
        void (*open)();
        const char *request, *before, *after, *offer, *buy, *purchase, *refresh, *payment;
    } cases[] = {
        {GoodsShopLayer::open, "getShopData", R"({"goods": {"1": {"id": 1}}, "nextRefTime": 21})",
         R"({"goods": {"1": {"id": 3}}, "nextRefTime": 21})", "金创药", "imgtxt5_1.png", "shopBuy",
         "imgtxt2_5.png", "refreshShopData"},
        {PubDrinkLayer::open, "getPubData", R"({"heros": {"1": {"hid": 8}}, "nextRefTime": 21})",
         R"({"heros": {"1": {"hid": 9}}, "nextRefTime": 21})", "花辞", "pub_ban2_1.png", "drink",
         "pub_ban1.png", "refreshPubData"},
    };
    for (const auto& one : cases) {
        // By the local clock the old list has two minutes left.
        Deadline::stopTime(kNineInTheEvening - 120);
        answer(one.request, "gameToken", one.before);
        one.open();
        settle();
        const auto buy = [&one] {
            for (const char* const target : {one.offer, one.buy}) {
                tap(target);
                StartedGame::frames(20);
            }
            settle();
        };
        // From here on the server has moved to the new list while the screen still shows the old
        // one.
        answer(one.request, "gameToken", one.after);
        buy();
        // Instead of buying, the screen has taken the new list, and the offer is gone along with
        // its dialog.
        EXPECT_EQ(server.received(one.purchase), 0);
        EXPECT_FALSE(shows(one.buy));
        EXPECT_FALSE(shows(one.offer));

        // By now the new list is free.
        tap(one.refresh);
        StartedGame::frames(20);
        // The hour comes while the question about a paid refresh is open, so confirming it must
        // fetch the new list and not pay.
        Deadline::skip(120);
        answer(one.request, "gameToken", one.before);
        tap("imgtxt4_1.png");
        EXPECT_EQ(server.received(one.payment), 0);

        // With the offer back in the current list, the same two taps now do buy it.
        buy();
        EXPECT_EQ(server.received(one.purchase), 1);
        SceneHandler::getInstance()->removeFuncLayer();
    }
}
