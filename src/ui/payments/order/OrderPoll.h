// Asking the server whether an order was paid.
#pragma once
#include <string>

#include "base/Deadline.h"
#include "net/Ask.h"

/// Sends "getOrderStatus", again and again while the order is open and there is patience left, since the
/// server hears of a payment later than the game.
struct OrderPoll {
    static constexpr int kPatience = 20;  // seconds

    engine::Object* asker;
    std::string payId;
    Deadline patience;
    /// An order that is still open at the end counts as unpaid.
    std::function<void(const Json::Value& result, bool paid)> settled;
    /// After a refusal or a reply that can't be used.
    Ask::Take failed = {};

    void ask(bool wasAnswered = false) const;
};

/// Whether a result's "status" says that the order was paid.
bool isPaid(const Json::Value& result);
/// Or that the server still waits to hear of it.
bool isOpen(const Json::Value& result);
