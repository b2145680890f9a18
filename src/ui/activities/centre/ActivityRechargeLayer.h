// The pane of the ranking by money paid: its brackets above, the player's own place and reward below.
#pragma once
#include "ui/activities/centre/ActivityFrame.h"
#include "ui/activities/data/ActivityElem.h"

class RewardStateViews;
namespace engine {
class Label;
}

class ActivityRechargeLayer : public ActivityPane {
public:
    static ActivityRechargeLayer* create(ActivityElem* activity, EventDelegate* owner);
    void updateDisplay() override;

private:
    void addBrackets();
    void addOwnPanel();
    void showOwnRank();
    void claim();

    engine::Ref<ActivityElem> activity_;
    DelegateRef owner_;
    engine::Node* ownPanel_ = nullptr;
    RewardStateViews* states_ = nullptr;
    std::map<int, engine::Label*> leaders_;  // by the top rank of their bracket
};
