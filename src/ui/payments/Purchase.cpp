/*
 * Lets a purchase begin only behind the real-name gate, and loads anew what a purchase changes.
 * When beginPurchase() returns false, no order was started and the real-name dialog was opened
 * instead, so the caller should keep its own screen. The counts are asked for in the name of
 * VxActivity, so that reloading them needs no open screen.
 */
#include "ui/payments/Purchase.h"

#include "app/SceneHandler.h"
#include "app/nodes/EventDelegate.h"
#include "base/JsonRead.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "net/screens/NetPromptTool.h"
#include "ui/account/AccountServer.h"
#include "ui/account/consent/ReferCardTimeLayer.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/payments/order/PaymentTools.h"

bool passRealNameGate() {
    // Any value but 0 lets the player through.
    if (history->loginInfo->isReferCardID != 0) return true;
    NetPromptTool::getInstance()->StopGetNetPrompt();
    SceneHandler::getInstance()->addFuncLayer(
        ReferCardTimeLayer::create(nullptr, ReferCardTimeLayer::Purchase));
    return false;
}

bool beginPurchase(const Purchase& purchase, EventDelegate* owner) {
    if (!passRealNameGate()) return false;
    PaymentTools::getInstance()->startPayment(purchase, owner);
    return true;
}

void reloadPurchases() {
    VxActivity::getInstance()->reloadLists();
    reloadPurchaseCounts();
}

void reloadPurchaseCounts() {
    Ask(VxActivity::getInstance(), "getInfo", roleRequest()).then([](const Json::Value& result) {
        history->playerInfo->loadPurchases(memberOf(result, "playerInfo"));
    });
}
