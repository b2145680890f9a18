// What the screens that sell have no button for.
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "ui/payments/benefits/FundCardInfoLayer.h"
#include "ui/payments/recharge/VipGiftLayer.h"

namespace host {

Doors paymentDoors() {
    return {
        {.name = "fund-rules", .open = [](int) { showScreen(FundCardInfoLayer::create()); }},
        {.name = "vip-time", .open = [](int) { showScreen(VipGiftLayer::create(nullptr)); }},
    };
}

}  // namespace host
