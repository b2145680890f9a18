// The month's calendar: sign once a day, and repair missed days for jade.
#pragma once
#include "app/nodes/VxLayer.h"

class DailySignLayer : public VxLayer {
public:
    static void open();
    bool init() override;

private:
    /// Shows the month as the store has it.
    void showMonth();
    void addTitleRow();
    void addDay(int index);
    void callBackSign();
    void callBackResign();
    void repair();
    void tickNextDay(const Json::Value& result);

    engine::Node* month_ = nullptr;
    bool hasSigned_ = false;  // no further day is offered then, whatever the reply said
};
