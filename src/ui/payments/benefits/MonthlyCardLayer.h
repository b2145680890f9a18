// The pane of the monthly cards, each with the box of today's reward.
#pragma once
#include "ui/activities/centre/ActivityFrame.h"
#include "ui/activities/data/ActivityElem.h"

class MonthlyCardLayer : public ActivityPane {
public:
    /// The owner hears ActivityNews::Claimed after every redraw.
    static MonthlyCardLayer* create(ActivityElem& benefit, EventDelegate* owner);

    using ActivityPane::updateDisplay;
    void updateDisplay() override;
    /// Asks for the cards' new dates.
    void paymentResult(bool ok) override;

private:
    void addCard(const MonthlyCard& card, float x);
    void addStanding(const MonthlyCard& card, engine::Node& face);
    void claim(int giftId);

    engine::Ref<ActivityElem> benefit_;
    DelegateRef owner_;
    engine::Node* cards_ = nullptr;
};
