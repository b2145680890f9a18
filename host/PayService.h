// Plays a phone's payment service: no money moves, but the stand-in server is told that it did.
#pragma once
#include <json/json.h>

#include <string>

namespace host {

/// Shows what the game's request asks for, and lets the person choose how the payment ends.
void showPaySheet(const Json::Value& request);

// Huawei keeps a purchase, also over a restart, until the game consumes it.
void reportUnconsumedPurchases();
void consumePurchase(const std::string& purchaseData);

}  // namespace host
