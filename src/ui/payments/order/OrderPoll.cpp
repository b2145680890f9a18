/*
 * Asks for an order's status until it is no longer open or the patience is used up. Each question
 * copies the whole poll into its callbacks, so the caller's OrderPoll may go away meanwhile, and
 * the deadline travels along unchanged.
 */
#include "ui/payments/order/OrderPoll.h"

#include "base/JsonRead.h"

namespace {

constexpr int kOrderOpen = 0, kOrderPaid = 1;

int orderStatusOf(const Json::Value& result) {
    // A reply without a status counts as open and is asked about again.
    int status = kOrderOpen;
    takeMember(status, result, "status");
    return status;
}

}  // namespace

void OrderPoll::ask(bool wasAnswered) const {
    Ask(asker, HttpData::create("getOrderStatus", payId))
        .books()
        .orElse([*this, wasAnswered](const Json::Value& refusal) {
            // Error pages after an answer may be an outage. Asked anew, the question waits for its end.
            if (wasAnswered && Ask::wasErrorPage(refusal)) return ask();
            if (failed) failed(refusal);
        })
        .then([*this](const Json::Value& result) {
            // From here on the server is known to have answered, so a later error page leads to
            // another question and not to failed().
            if (isOpen(result) && !patience.hasPassed()) return ask(true);
            settled(result, isPaid(result));
        });
}

bool isPaid(const Json::Value& result) {
    return orderStatusOf(result) == kOrderPaid;
}

bool isOpen(const Json::Value& result) {
    return orderStatusOf(result) == kOrderOpen;
}
