// The screens that sell.
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/payments/GoldExchangeLayer.h"
#include "ui/payments/benefits/BenefitLayer.h"
#include "ui/payments/benefits/FundCardInfoLayer.h"
#include "ui/payments/recharge/BuyJadeLayer.h"
#include "ui/payments/recharge/VipGiftLayer.h"

namespace host {

Doors paymentDoors() {
    return {
        {.name = "recharge",
         .open =
             [](int mode) {
                 BuyJadeLayer::open(nullptr, mode == 0 ? BuyJadeLayer::Recharge : BuyJadeLayer::Vip);
             },
         .numbers = {0, 1}},
        {.name = "benefits", .open = BenefitLayer::open, .numbers = {1, 2, 3, 4, 5}},
        {.name = "limited-packs", .open = [](int) { BeneLimitDaily::getInstance()->init(true); }},
        {.name = "gold", .open = [](int) { GoldExchangeLayer::open(nullptr); }},
        {.name = "fund-rules", .open = [](int) { showScreen(FundCardInfoLayer::create()); }},
        {.name = "vip-time", .open = [](int) { showScreen(VipGiftLayer::create(nullptr)); }},
    };
}

}  // namespace host
