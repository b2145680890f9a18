// The pane of an activity with rewards, with exchanges or with a field for codes.
#pragma once
#include "ui/activities/centre/ActRowsPane.h"
#include "ui/activities/data/ActivityElem.h"

class ActivityInfoTableView : public ActRowsPane {
public:
    static ActivityInfoTableView* create(ActivityElem* activity, EventDelegate* owner);

private:
    void addReward(const std::shared_ptr<ActGiftElem>& row);
    void addCodeForm();
    void claim(const std::shared_ptr<ActGiftElem>& row);
    void exchange(const std::shared_ptr<ActGiftElem>& row);
    void redeem(const std::string& code);
    void receive(const Json::Value& result);

    engine::Ref<ActivityElem> activity_;
    DelegateRef owner_;
};
