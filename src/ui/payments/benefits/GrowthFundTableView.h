// The pane of a fund: bought once, it pays tier by tier.
#pragma once
#include "ui/activities/centre/ActRowsPane.h"
#include "ui/activities/data/ActivityElem.h"

class GrowthFundTableView : public ActRowsPane {
public:
    /// The owner hears ActivityNews::Claimed after every redraw.
    static GrowthFundTableView* create(ActivityElem& benefit, EventDelegate* owner);
    GrowthFundTableView() = default;

    using ActRowsPane::updateDisplay;
    void updateDisplay() override;
    void paymentResult(bool ok) override;

private:
    GrowthFund& fund() const { return benefit_->growthFund; }
    void addHead();
    void addTier(int rewardId, const std::shared_ptr<ActGiftElem>& tier);

    engine::Ref<ActivityElem> benefit_;
    DelegateRef owner_;
    engine::Node *buy_ = nullptr, *boughtMark_ = nullptr;
};
