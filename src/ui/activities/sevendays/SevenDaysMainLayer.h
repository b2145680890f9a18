// The seven-day event: its days along the top, the day's tabs on the left, tasks or packs on the right.
#pragma once
#include "app/nodes/VxLayer.h"

class ListView;
struct OneKindDaily;
struct OneKindElem;
class SevenDaysStrip;

class SevenDaysMainLayer : public VxLayer {
public:
    static void open();
    bool init() override;

    /// Shows the event as the store has it; what is chosen and scrolled stays.
    void updateState() override;
    void paymentResult(bool paid) override;

private:
    /// Names a task, also after the store was loaded again.
    struct TaskKey {
        int indexId = 0, actId = 0, taskId = 0;
    };

    // The frame (SevenDaysMainLayer.cpp)
    void initBaseShow();
    void chooseDay(int position);
    void chooseTab(int position);
    void listDays();
    void listTabs();
    void updateRightShow();
    void claim(TaskKey task);
    bool dayHasCome() const { return curDayAtOpen_ >= selDay_; }

    // Tasks (SevenDaysTasks.cpp)
    ListView* taskList(const OneKindDaily& activity);
    engine::Node* taskControl(const OneKindDaily& activity, const OneKindElem& task, bool leads,
                              engine::Vec2 right);

    // Packs (SevenDaysPacks.cpp)
    ListView* packList();
    void fillCard(engine::Node& cell, const OneKindDaily& pack);
    void buy(TaskKey task, int chargeId);

    // Where tasks are done (SevenDaysJumps.cpp)
    void callback(int typeId);

    engine::Node* panel_ = nullptr;
    SevenDaysStrip *dayList_ = nullptr, *tabList_ = nullptr;
    ListView* content_ = nullptr;  // null when the chosen activity is gone
    int curDayAtOpen_ = 0, selDay_ = 1, selActIndex_ = -1;
    TaskKey beingBought_;
};
