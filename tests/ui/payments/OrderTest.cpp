/*
 * Runs purchases from the choice of goods to their delivery, with the test class as both the
 * listener for results and the Java side that starts payments. An order is made at the server,
 * handed to a channel by startPayment and settled by two separate words: the channel's, which
 * arrives through payResult, and the server's, which the app asks for with getOrderStatus. The
 * server's word decides on the goods. Tests alter its books with withWorld and let requests run
 * out with settle. The balance starts at 3000 jade; a first purchase of kJade adds 120, a later
 * one 60.
 */
#include <gtest/gtest.h>

#include "app/SceneHandler.h"
#include "app/phone/JavaSide.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/ModConst.h"
#include "data/TextLookup.h"
#include "engine/services/Files.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "net/DoneAbove.h"
#include "standin/world/Purchases.h"
#include "support/OnlineStage.h"
#include "support/SampleSession.h"
#include "ui/payments/order/AndroidTools.h"
#include "ui/payments/order/OrderPoll.h"
#include "ui/payments/order/PaymentLayer.h"
#include "ui/payments/order/PaymentTools.h"

namespace {

constexpr const char *kWeChat = "pay_wechat.png", *kConfirm = "确定", *kFailed = "购买失败或已取消。",
                     *kLeave = "flippage3.png";
constexpr Purchase kJade{1, 1};

class Orders : public testing::Test, public EventDelegate, public JavaSide {
protected:
    // The session already exists here, as members are built in the order of their declaration, so
    // history can be used. Orders need the real-name mark that is set in the body.
    Orders() : before_(std::exchange(JavaSide::current, this)) { history->loginInfo->isReferCardID = 1; }
    ~Orders() override { JavaSide::current = before_; }

    void paymentResult(bool ok) override { results_.push_back(ok); }
    std::optional<Value> call(const char*, const char* method, const char*,
                              std::span<const Value> arguments) override {
        // An empty result means that the Java side has no such service, which is how hasService_
        // makes a payment fail. Otherwise the request is kept, so that tests can read the order
        // number and the price from it.
        const std::string_view name = method;
        if (name == "toConsumHuaWeiPay") consumed_.push_back(std::get<std::string>(arguments[0]));
        if (name != "startPayment" || !hasService_) return std::nullopt;
        readJson(std::get<std::string>(arguments[0]), request_);
        return 0;
    }
    void order(const Purchase& purchase) {
        beginPurchase(purchase, this);
        session_.settle();
    }
    /// Gives its number.
    std::string orderByWeChat(const Purchase& purchase = kJade) {
        // The number comes from the request that the channel was handed, so this needs
        // hasService_; without it, request_ would still hold an earlier order.
        order(purchase);
        session_.tap(kWeChat);
        return request_["order"].asString();
    }
    std::string orderAndLeave(const Purchase& purchase = kJade) {
        std::string left = orderByWeChat(purchase);
        EXPECT_FALSE(session_.shows(kLeave));
        // The button for leaving appears once the patience is used up, counted here in frames at
        // 60 a second, with two to spare.
        StartedGame::frames(OrderPoll::kPatience * 60 + 2);
        session_.tap(kLeave);
        EXPECT_FALSE(session_.shows(kLeave));
        return left;
    }
    void pay(const std::string& order) {
        // The server must know of the payment before the app hears from the channel, because that
        // report makes the app ask the server.
        session_.server.withWorld([&order](World& world) { takePaymentNotice(world, order, ""); });
        PaymentTools::getInstance()->payResult(PaymentType::WeChat, order, true, 1);
    }

    /// An unfinished purchase of an earlier run.
    void reportFromHuawei(const std::string& order) {
        session_.server.withWorld([&order](World& world) {
            Account& buyer = world.accountNamed("fengyuan");
            const Ware ware = wareOf(world, buyer.player, {1});
            // try_emplace leaves an order that is already in the book as it is, so a repeated
            // report cannot set a settled one back to paid.
            world.record<OrderBook>().orders.try_emplace(order,
                                                         Order{buyer.markCode, "HUAWEI", ware, Order::Paid});
        });
        PaymentTools::getInstance()->onHuaWeiPayResult({order, "token", "goods", order, ""});
    }

    // Declared first, so it is built before JavaSide::current is swapped and destroyed after the
    // destructor has put the old one back.
    SampleSession session_;
    JavaSide* before_;
    bool hasService_ = true;
    Json::Value request_;
    // One entry for each call of paymentResult, so a result given twice would show.
    std::vector<bool> results_;
    std::vector<std::string> consumed_;
};

TEST_F(Orders, NeedARealName) {
    history->loginInfo->isReferCardID = 0;
    order(kJade);
    EXPECT_TRUE(session_.shows("ty_rz1.png"));
    EXPECT_FALSE(session_.shows(kWeChat));
}

TEST_F(Orders, FailWithoutAPriceOrAService) {
    // No price exists for this purchase, so it fails before the server is asked for an order. The
    // next one gets as far as the channel.
    order({999, 999});
    EXPECT_TRUE(session_.shows(kFailed));
    EXPECT_EQ(session_.server.received("createOrder"), 0);
    session_.tap(kConfirm);

    hasService_ = false;
    order(kJade);
    session_.tap(kWeChat);
    EXPECT_TRUE(session_.shows(kFailed));
    // The second false is there although its message has not been confirmed yet.
    EXPECT_EQ(results_, std::vector<bool>({false, false}));
}

TEST_F(Orders, TheChannelsWordAloneGrantsNothing) {
    order(kJade);
    session_.tap(kWeChat);
    EXPECT_EQ(request_["price"], "600");
    PaymentTools::getInstance()->payResult(PaymentType::WeChat, request_["order"].asString(), true, 1);
    // The server is never told of this payment. When the patience ends, the listener gets false
    // and the balance stays, but the message differs from that of a failure.
    Deadline::skip(OrderPoll::kPatience);
    session_.settle();
    EXPECT_FALSE(session_.shows(kFailed)) << "the server may hear of it later";
    session_.tap(kConfirm);
    EXPECT_EQ(results_, std::vector<bool>{false});
    EXPECT_EQ(history->jade, 3000);
}

TEST_F(Orders, AReportOfAnotherOrderLeavesTheOpenOneAlone) {
    const std::string left = orderAndLeave(), open = orderByWeChat();
    const struct {
        std::string order;
        PaymentType type;
        bool ok;
        // The number of cancellations the server has received so far, not those of the one report.
        int code, cancelled;
    } reports[] = {{"paid", PaymentType::WeChat, true, 1, 0},
                   {"paid", PaymentType::WeChat, false, 0, 0},
                   {"failed", PaymentType::WeChat, false, 0, 1},
                   {left, PaymentType::Quick, false, -1, 2}};
    // A paid order whose failure is reported afterwards is not cancelled, so the count stays 0.
    // "failed" was never reported as paid and makes it 1, the order that was left makes it 2. None
    // of them may bring up a message over the open order.
    for (const auto& [order, type, ok, code, cancelled] : reports) {
        PaymentTools::getInstance()->payResult(type, order, ok, code);
        session_.settle();
        EXPECT_EQ(session_.server.received("setOrderStatus"), cancelled) << order;
        EXPECT_FALSE(session_.shows(kConfirm));
    }
    // Marks the order as paid in the book without passing on a notice, so the app learns of it by
    // asking.
    session_.server.withWorld(
        [&open](World& world) { world.record<OrderBook>().orders.at(open).state = Order::Paid; });
    PaymentTools::getInstance()->payResult(PaymentType::WeChat, "", true, 1);
    session_.settle();
    session_.tap(kConfirm);
    EXPECT_EQ(results_, std::vector<bool>{true});
}

TEST_F(Orders, QuickMayNameTheOpenOneByANumberOfItsOwn) {
    const std::string left = orderAndLeave(), open = orderByWeChat();
    session_.server.withWorld([&](World& world) {
        for (const std::string& order : {left, open}) takePaymentNotice(world, order, "");
    });
    // The order that was left has to wait while another is open, hence no question yet. A number
    // nobody knows is taken for the open order and leads to one, even though the channel reports
    // no success.
    for (const auto& [order, asked] : {std::pair(left, 0), {"quick-1", 1}}) {
        PaymentTools::getInstance()->payResult(PaymentType::Quick, order, false, 0);
        session_.settle();
        EXPECT_EQ(session_.server.received("getOrderStatus"), asked) << order;
    }
    // The first box belongs to the open order, the second to the one that was left. The listener
    // hears of the open one alone, while the balance gets both: 3000 + 120 + 60.
    session_.tap(kConfirm);
    session_.tap(kConfirm);
    EXPECT_EQ(results_, std::vector<bool>{true});
    EXPECT_EQ(history->jade, 3180);

    // Numbers that were settled before must not touch a new order, so the count of questions
    // stands still. "cancelled" ends the open order in both rounds, which shows that a cancelled
    // number is not remembered as settled.
    for (int cancelled = 0; cancelled < 2; ++cancelled) {
        orderByWeChat();
        const int asked = session_.server.received("getOrderStatus");
        for (const std::string& order : {open, std::string("quick-1")}) {
            PaymentTools::getInstance()->payResult(PaymentType::Quick, order, true, 1);
            session_.settle();
            ASSERT_EQ(session_.server.received("getOrderStatus"), asked) << "reported again: " << order;
        }
        PaymentTools::getInstance()->payResult(PaymentType::Quick, "cancelled", false, -1);
        session_.settle();
        EXPECT_TRUE(session_.shows(kFailed));
        session_.tap(kConfirm);
    }

    const std::string late = orderAndLeave();
    session_.server.withWorld([&late](World& world) { takePaymentNotice(world, late, ""); });
    for (int report = 0; report < 2; ++report) {
        // With no order open, the unknown number brings in the payment of the one that was left,
        // 3180 + 60. The same number again does nothing.
        PaymentTools::getInstance()->payResult(PaymentType::Quick, "quick-2", true, 1);
        session_.settle();
        EXPECT_EQ(session_.shows(kConfirm), report == 0);
        if (report == 0) session_.tap(kConfirm);
    }
    EXPECT_EQ(history->jade, 3240);
}

TEST_F(Orders, WorkWithAGamesOwnTextsAndSettings) {
    const std::string folder = engine::files().writableDirectory();
    engine::files().createDirectory(folder + "globalres");
    engine::files().write(
        folder + "globalres/strings.xml",
        "<plist><dict><key>paymentnotice3</key><string>nothing came</string></dict></plist>");
    // The folder has to be searched before the texts are loaded anew on the next line, or the
    // message would keep its old wording.
    engine::files().addSearchPath(folder);
    LL("", true);
    const std::string open = orderByWeChat();
    PaymentTools::getInstance()->payResult(PaymentType::WeChat, open, true, 1);
    Deadline::skip(OrderPoll::kPatience);
    session_.settle();
    EXPECT_TRUE(session_.shows("nothing came"));

    // With the settings emptied, the request must still carry a token.
    modConst->gameConfig.clear();
    AndroidTools::getInstance()->startPayment({PaymentType::Google, *qmData->net_jade_charge.row(1), open});
    EXPECT_EQ(request_["token"], "XJBWN4");
}

TEST_F(Orders, ThePlayerGetsOnWithoutTheChannelsAnswerWhichStillPaysLater) {
    // The balance grows by 120 in the first round and by 60 in the second. Loading the player anew
    // must not lose the order that was left, and the second report of a round must add nothing.
    for (const auto& [isLoadedAnew, jade] : {std::pair{false, 3120}, {true, 3180}}) {
        const std::string left = orderAndLeave();
        EXPECT_EQ(session_.server.received("setOrderStatus"), 0) << "it may be paid";
        if (isLoadedAnew) reloadPlayer();
        session_.settle();
        for (int report = 0; report < 2; ++report) {
            pay(left);
            session_.settle();
            EXPECT_EQ(session_.shows(kConfirm), report == 0);
            if (report == 0) session_.tap(kConfirm);
            EXPECT_EQ(history->jade, jade);
        }
    }
}

TEST_F(Orders, GoodsThatAPlayerWasLoadedAnewWithComeNoSecondTime) {
    constexpr Purchase kPack{102, 11};
    constexpr int kTicket = 2018, kTicketsInPack = 20;
    int tickets = history->getGoodsNum(kTicket);
    for (const bool deliversUnasked : {true, false}) {
        const std::string left = orderAndLeave(kPack);
        // Once the server takes the notice itself, once the order is merely marked as paid. Either
        // way the tickets are there after the reload, and the channel's late report must not add
        // another 20.
        session_.server.withWorld([&](World& world) {
            deliversUnasked ? void(takePaymentNotice(world, left, ""))
                            : void(world.record<OrderBook>().orders.at(left).state = Order::Paid);
        });
        reloadPlayer();
        session_.settle();
        tickets += kTicketsInPack;
        EXPECT_EQ(history->getGoodsNum(kTicket), tickets) << deliversUnasked;
        PaymentTools::getInstance()->payResult(PaymentType::WeChat, left, true, 1);
        session_.settle();
        EXPECT_EQ(history->getGoodsNum(kTicket), tickets) << deliversUnasked;
    }
}

TEST_F(Orders, AnOutageWhileTheServerIsAskedAgainEndsNone) {
    constexpr const char* kRetry = "imgtxt4_1.png";
    const std::string open = orderByWeChat();
    PaymentTools::getInstance()->payResult(PaymentType::WeChat, open, true, 1);
    // Stops right after the first question, so that the faults hit the later ones and the payment
    // arrives after an answer that did not yet know of it.
    ASSERT_TRUE(OnlineStage::stepUntil([&] { return session_.server.received("getOrderStatus") == 1; }));
    session_.server.misbehave("getOrderStatus", Fault::BadGateway, 4);
    session_.server.withWorld([&open](World& world) { takePaymentNotice(world, open, ""); });
    session_.settle();
    // Each box offers to ask again after a failed question; the order lives through all of them
    // and still pays 120.
    for (int box = 0; box < 3; ++box) session_.tap(kRetry);
    session_.tap(kConfirm);
    EXPECT_EQ(history->jade, 3120);
}

TEST_F(Orders, OneThatWasLeftAndIsPaidDuringTheNextComesAfterIt) {
    const std::string left = orderAndLeave(), next = orderByWeChat();
    pay(left);
    session_.settle();
    // The payment of the order that was left is held back, so its message does not cover the open
    // purchase.
    EXPECT_FALSE(session_.shows(kConfirm));
    PaymentTools::getInstance()->payResult(PaymentType::WeChat, next, false, 0);
    session_.settle();
    EXPECT_TRUE(session_.shows(kFailed));
    // The first tap closes the failure of the open order, the second the success that waited
    // behind it.
    session_.tap(kConfirm);
    session_.tap(kConfirm);
    EXPECT_EQ(history->jade, 3120);
}

TEST_F(Orders, WhatWasPaidIsThereAlsoWhenABattleClosesTheScreen) {
    // The screen closes once before the server has answered and once with the answer already there
    // but not confirmed. The gain is 120 in the first round and 60 in the second, so only growth
    // is checked.
    for (const bool answered : {false, true}) {
        const int before = history->jade;
        pay(orderByWeChat());
        if (answered) session_.settle();
        SceneHandler::getInstance()->removeFuncLayer();
        session_.settle();
        EXPECT_GT(history->jade, before) << answered;
    }
}

TEST_F(Orders, ResultsAfterTheGamesEndAreDropped) {
    const std::string left = orderAndLeave();
    // From here on no game is running, yet the channels can still call in. Neither these reports
    // nor the one during the next start may be kept and sent to the server later.
    engine::Director::shutDown();
    PaymentTools& tools = *PaymentTools::getInstance();
    tools.payResult(PaymentType::WeChat, left, true, 1);
    tools.onPayResult("a");
    reportFromHuawei("b");
    session_.game.app.emplace().didFinishLaunching();
    reportFromHuawei("c");  // during the splash of the next start
    session_.settle();
    for (const char* const request : {"getOrderStatus", "setOrderStatus", "huaweiPayIsTrue"})
        EXPECT_EQ(session_.server.received(request), 0) << request;
}

TEST_F(Orders, HuaweiIsToldItsKeysByNumber) {
    constexpr const char* kKeys[] = {
        "null",         "100001",          "200001", "sample-pay-key", "secret42-private",
        "000000000000", "sample-game-key", "null"};
    // The place in the table is the number asked for, so inserting a key shifts those behind it. 0
    // and 7 give the text "null".
    for (int number = 0; const char* const key : kKeys)
        EXPECT_EQ(AndroidTools::getInstance()->getHuaweiData(number++), key);
}

TEST_F(Orders, X7syIsHandedTheNumberThatCameWithTheOrder) {
    AndroidTools::getInstance()->startPayment(
        {PaymentType::X7sy, *qmData->net_jade_charge.row(1), "a", objectWith("notify_id", 7)});
    // The number 7 reaches the Java side as text.
    EXPECT_EQ(request_["notify_id"], "7");
}

TEST_F(Orders, HuaweisUnfinishedPurchasesAreVerifiedOneByOne) {
    // Each purchase is reported twice, but four reports must lead to two verifications.
    for (const char* const payId : {"a", "b"})
        for (int report = 0; report < 2; ++report) reportFromHuawei(payId);
    session_.settle();
    // "b" waits until the message for "a" has been confirmed.
    EXPECT_EQ(consumed_, std::vector<std::string>{"a"});
    session_.tap(kConfirm);
    session_.tap(kConfirm);
    EXPECT_EQ(consumed_, std::vector<std::string>({"a", "b"}));
    EXPECT_EQ(session_.server.received("huaweiPayIsTrue"), 2);
    EXPECT_EQ(history->jade, 3180);
    EXPECT_EQ(history->playerInfo->getBuyJadeState(6), 2) << "as the server counts them";
}

TEST_F(Orders, HuaweisNextPurchaseIsVerifiedAlsoWhenABattleClosedTheLast) {
    // The answer for "a" carries 3120 and the one for "b" 3180; if the delayed one were applied
    // last, the balance would fall back.
    session_.server.control("fault huaweiPayIsTrue=late");  // its balance must not come last
    reportFromHuawei("a");
    // Closes the screen while "a" is still being verified, which must not keep "b" waiting for
    // good.
    SceneHandler::getInstance()->removeFuncLayer();
    reportFromHuawei("b");
    session_.settle();
    EXPECT_EQ(consumed_, std::vector<std::string>({"a", "b"}));
    EXPECT_EQ(history->jade, 3180);
}

}  // namespace
