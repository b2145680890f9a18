// Orders: making one, and asking what became of it. Asking again credits nothing.
#include "standin/requests/Requests.h"
#include "standin/world/Purchases.h"

namespace {

// An unknown ID and the order of another account get the same refusal. The reference leads into
// the order book, so what callers change in the order stays changed.
Order& ownOrder(const Call& call) {
    auto& orders = call.world.record<OrderBook>().orders;
    const auto found = orders.find(call.text("payID"));
    if (found == orders.end() || found->second.markCode != call.account->markCode)
        throw Refusal{Errors::Failed, "no such order"};
    return found->second;
}

Json::Value createOrder(const Call& call) {
    Order order{call.account->markCode, call.text("payType"),
                wareOf(call.world, call.player(),
                       {call.number("id"), call.number("choiceID"), call.number("fid"), call.number("sid")})};
    // Such an order has no payment to wait for and starts as Paid, which is why only a ware
    // without a charge may be ordered this way. The goods come later, through orderStatus or
    // stashedOrders.
    if (order.payType == "Win32PAY") {
        if (order.ware.chargeId != 0) throw Refusal{Errors::Failed, "it has a price"};
        order.state = Order::Paid;
    }
    auto& orders = call.world.record<OrderBook>().orders;
    // Numbers follow the size of the book: with two orders in it the next is "order3". This holds
    // only while no order is ever erased, so cancelled and delivered ones must stay; otherwise a
    // number could return, and emplace would leave the old order in place and drop the new one.
    const std::string payId = "order" + std::to_string(orders.size() + 1);
    Json::Value result;
    result["payID"] = payId;
    if (order.payType == "X7SY") {
        result["data"]["game_sign"] = "secret42-sign";
        result["data"]["game_guid"] = order.markCode;
        result["data"]["notify_id"] = 1;
    }
    // The move comes last because the reply above still reads payType and markCode from the order.
    orders.emplace(payId, std::move(order));
    return result;
}

// Tries the delivery first, so the question itself can bring the goods of an order paid in the
// meantime. Afterwards 0 means still open, 1 delivered and 2 anything else, such as cancelled;
// goods and currencies are told with 1 alone.
Json::Value orderStatus(const Call& call) {
    Order& order = ownOrder(call);
    deliverOrder(call.world, order);
    Json::Value result;
    result["status"] = order.state == Order::Open ? 0 : order.state == Order::Delivered ? 1 : 2;
    if (order.state != Order::Delivered) return result;
    result["goods"] = order.goods;
    call.player().tellCurrencies(result);
    return result;
}

// Only an open order can be cancelled. One that is paid or delivered keeps its state, so a
// cancellation that comes after the payment doesn't cost the player the goods, and the client gets
// the same empty reply.
Json::Value cancelOrder(const Call& call) {
    if (Order& order = ownOrder(call); order.state == Order::Open) order.state = Order::Cancelled;
    return {};
}

/// The proof of a purchase must be what the service's notice named.
Request provenBy(const char* proof, const char* signedFields) {
    // The closure keeps the bare pointer to the field's name, so "proof" must outlive the table of
    // requests, as a string literal does.
    return {signedFields, [proof](const Call& call) {
                const Order& order = ownOrder(call);
                if (!order.token.empty() && order.token != call.text(proof))
                    throw Refusal{Errors::Failed, "wrong proof"};
                Json::Value result;
                // Must be asked before orderStatus, which may deliver the order within this very
                // call: 2 is for an order delivered earlier, while the call that delivers it gets
                // 1 together with the goods.
                if (order.state == Order::Delivered && order.payType == "HUAWEI") {
                    result["isTrue"] = 2;
                    return result;
                }
                result = orderStatus(call);
                result["isTrue"] = int{order.state == Order::Delivered};
                return result;
            }};
}

// Goes through the whole book and delivers each paid order of this account, joining their goods in
// one list. Open orders are passed over, and without a paid one the reply is just hasOrder 0.
Json::Value stashedOrders(const Call& call) {
    Json::Value result;
    result["hasOrder"] = 0;
    for (auto& [payId, order] : call.world.record<OrderBook>().orders) {
        if (order.markCode != call.account->markCode || order.state != Order::Paid) continue;
        deliverOrder(call.world, order);
        result["hasOrder"] = 1;
        for (const Json::Value& entry : order.goods) result["goods"].append(entry);
        call.player().tellCurrencies(result);
    }
    return result;
}

}  // namespace

Requests orderRequests() {
    return {
        {"createOrder", {"id payType choiceID fid sid gameToken", createOrder}},
        {"getOrderStatus", {.signedFields = "payID gameToken", .answer = orderStatus, .isPolled = true}},
        {"setOrderStatus", {"payID gameToken", cancelOrder}},
        {"huaweiPayIsTrue", provenBy("purchaseToken", "payID purchaseToken productId gameToken")},
        {"googlePayIsTrue", provenBy("token", "payID productId token gameToken")},
        {"iosPayIsTrue", provenBy("receipt", "payID receipt tid gameToken")},
        {"getAllStashOrders", {"gameToken", stashedOrders}},
    };
}
