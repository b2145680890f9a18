/*
 * Offers a monthly card, or its renewal when buyStatus isn't 0, above the goods it gives. The
 * result of the payment goes to the owner and not to the dialog, which can therefore close as soon
 * as the order has begun. A touch beside the panel closes it too.
 */
#include "ui/payments/benefits/MonthlyRewardLayer.h"

#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/activities/data/BenefitRecords.h"
#include "ui/payments/Purchase.h"
#include "ui/payments/SellerParts.h"

std::string validityText(const MonthlyCard& card) {
    return formatText(LL("startdaoend"), card.startTime, card.endTime);
}

MonthlyRewardLayer* MonthlyRewardLayer::create(const MonthlyCard& card, EventDelegate* owner) {
    MonthlyRewardLayer* const dialog = engine::makeInit<MonthlyRewardLayer>();
    const bool isBought = card.buyStatus != 0;
    const auto buy = [dialog, purchase = Purchase{card.giftId, card.chargeId}, buyer = DelegateRef(owner)] {
        // If the real-name gate holds the player back, the dialog stays open for another try. The
        // button has its own copy of the ids and doesn't read the card again.
        if (beginPurchase(purchase, buyer)) dialog->removeFromParent();
    };
    engine::Node* const panel = dialog->panel_ = addOfferPanel(
        dialog, "img_ui/activity/yk_bg1.png", card.goods, 75, isBought ? "xufei" : "goumai", buy);
    const auto [width, height] = panel->contentSize();
    panel->addChild(textAt({width / 2, height - 22}, card.title,
                           {.size = 20, .color = Colors::Yellow, .outline = Colors::Black}));
    panel->addChild(textAt({width / 2, height - 65},
                           isBought ? validityText(card) : formatText(LL("mqmyrydgf"), card.title)));
    return dialog;
}

void MonthlyRewardLayer::onTouchEnded(engine::Touch& touch) {
    closeBesidePanel(this, *panel_, touch);
}
