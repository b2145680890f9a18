// The pane of the reward for the first purchase of jade.
#pragma once
#include <array>

#include "ui/activities/centre/ActivityFrame.h"
#include "ui/activities/data/ActivityElem.h"

class PayfirstLayer : public ActivityPane {
public:
    /// The owner hears ActivityNews::Claimed after every redraw.
    static PayfirstLayer* create(ActivityElem& benefit, EventDelegate* owner);

    using ActivityPane::updateDisplay;
    void updateDisplay() override;
    void paymentResult(bool ok) override;

private:
    FirstPayment& reward() const { return benefit_->firstPayment; }
    void initControl();
    void showHero() const;
    void claim();

    engine::Ref<ActivityElem> benefit_;
    DelegateRef owner_;
    std::array<engine::Node*, 3> stateViews_{};  // by RewardState
};
