#include "ui/payments/Purchase.h"

#include "app/SceneHandler.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/screens/NetPromptTool.h"
#include "ui/account/consent/ReferCardTimeLayer.h"
#include "ui/payments/order/PaymentTools.h"

bool passRealNameGate() {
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
