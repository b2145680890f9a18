// The dialog that shows a monthly card's daily reward, and sells or renews the card.
#pragma once
#include "app/nodes/VxLayer.h"

struct MonthlyCard;

class MonthlyRewardLayer : public VxLayer {
public:
    /// The owner gets the result of the purchase.
    static MonthlyRewardLayer* create(const MonthlyCard& card, EventDelegate* owner);
    void onTouchEnded(engine::Touch& touch) override;

private:
    engine::Node* panel_ = nullptr;
};

/// From when to when a bought card runs.
std::string validityText(const MonthlyCard& card);
