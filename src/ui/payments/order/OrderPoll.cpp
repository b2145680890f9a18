#include "ui/payments/order/OrderPoll.h"

#include "base/JsonRead.h"

namespace {

constexpr int kOrderOpen = 0, kOrderPaid = 1;

int orderStatusOf(const Json::Value& result) {
    int status = kOrderOpen;
    takeMember(status, result, "status");
    return status;
}

}  // namespace

void OrderPoll::ask() const {
    Ask(asker, HttpData::create("getOrderStatus", payId))
        .books()
        .orElse(failed)
        .then([*this](const Json::Value& result) {
            if (isOpen(result) && !patience.hasPassed()) return ask();
            settled(result, isPaid(result));
        });
}

bool isPaid(const Json::Value& result) {
    return orderStatusOf(result) == kOrderPaid;
}

bool isOpen(const Json::Value& result) {
    return orderStatusOf(result) == kOrderOpen;
}
