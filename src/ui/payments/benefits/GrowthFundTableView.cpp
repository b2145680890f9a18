/*
 * Fills a pane with the head of a fund and a row for each tier of its rewards, and keeps both in
 * step with the fund. The state lives in the shared benefit: a claim or a payment changes it there
 * and then calls updateDisplay(), which also tells the owner. create() sets benefit_ and owner_
 * first, because the head, the rows and the redraw read them.
 */
#include "ui/payments/benefits/GrowthFundTableView.h"

#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/kit/pages/TextPage.h"
#include "ui/payments/Purchase.h"
#include "ui/payments/SellerParts.h"
#include "ui/payments/benefits/BenefitLayer.h"

GrowthFundTableView* GrowthFundTableView::create(ActivityElem& benefit, EventDelegate* owner) {
    GrowthFundTableView* const pane = engine::makeInit<GrowthFundTableView>();
    pane->benefit_ = &benefit;
    pane->owner_ = owner;
    pane->addHead();
    for (const auto& [rewardId, tier] : pane->fund().rewards) pane->addTier(rewardId, tier);
    pane->updateDisplay();
    return pane;
}

void GrowthFundTableView::addHead() {
    engine::Node* const column = page_->column();
    addContent(benefit_->content, 16, 2, 280);
    const auto buy = [this] { beginPurchase({fund().fundId, fund().chargeId}, this); };
    buy_ = addTo(column, sellerButton({330, -32}, priceText(fund().price, "rmb"), buy, 18));
    boughtMark_ = addTo(column, sharedPicture("img_ui/activity/ywc_icon1.png", {330, -40}));
    // Placed 10 below what the page holds so far, so this has to come after addContent().
    column->addChild(
        sharedPicture("img_ui/activity/activity_txt3.png", {0, -page_->depth() - 10}, Anchors::TopLeft));
    page_->addGap(30);
}

void GrowthFundTableView::addTier(int rewardId, const std::shared_ptr<ActGiftElem>& tier) {
    // The typeId is part of the text's key, so each type of fund words its condition in its own
    // way: a typeId of 3 would take "benefitcondition3".
    const char* const condition = LL(formatText("benefitcondition%d", benefit_->typeId).c_str());
    const auto claim = [this, rewardId, tier] {
        receiveBenefits(this, fund().fundId, rewardId, [this, tier](const Json::Value&) {
            // The tier changes only when the reply is there; until then the row keeps its state.
            tier->state = RewardState::Claimed;
            updateDisplay();
        });
    };
    addRow(ActRewardSprite::create(tier,
                                   {.condition = formatText(condition, tier->condition.whole),
                                    .progress = [this] { return static_cast<float>(fund().progress()); },
                                    .outline = {161, 103, 65}},
                                   claim));
}

void GrowthFundTableView::updateDisplay() {
    buy_->setVisible(!fund().isBought());
    boughtMark_->setVisible(fund().isBought());
    ActRowsPane::updateDisplay();
    owner_->updateShow(0, ActivityNews::Claimed);
}

void GrowthFundTableView::paymentResult(bool ok) {
    if (!ok) return;
    // The purchase is booked here without asking the server again. updateFundState() comes after
    // both fields are set, so that it works from the new values, and the redraw comes last.
    fund().buyState = 1;
    fund().completion = 1;  // the day of the purchase counts
    fund().updateFundState();
    updateDisplay();
}
