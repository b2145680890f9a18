// The seven-day event as the server last told it.
#pragma once
#include <vector>

#include "app/nodes/EventDelegate.h"
#include "engine/scene/Object.h"
#include "ui/activities/data/SevenDaysRecords.h"

class SevenDaysDaily : public engine::Object {
public:
    static SevenDaysDaily* getInstance();
    /// Forgets all that the last player saw.
    void reset();

    /// Asks for the event and opens its screen, unless it has no days.
    void initOnHttp();
    /// Asks for it again and has the screen redrawn.
    void updateState();
    /// A task leads to a screen that opens above the event's.
    void expectReturn() { awaitsReturn_ = true; }
    /// For those screens as they close, but not for what they have opened: asks for the event again when it
    /// has led there.
    void refreshAfterTask();

    /// Replaces the event.
    void loadJson(const Json::Value& result);
    /// Nothing happens when there is no such task.
    void markTaken(int indexId, int taskId);

    int getCurDay() const { return curDay_; }
    int getRemainTime() const { return remainTime_; }
    const std::string& getMainTitle() const { return title_; }
    /// Those that have activities, in their order.
    std::vector<SevenDaysElem> days() const;
    /// The packs' tab comes first.
    std::vector<SevenDaysType> getSevenDaysType(int day) const;
    // These live until the next load.
    const OneKindDaily* activity(int day, int indexId) const;
    std::vector<const OneKindDaily*> packs(int day) const;
    /// On until the first load, and then while an open day has a task that is met.
    bool getbISRedDotShow() const;

    /// 1 shows the hub's icon.
    int getBtnShow() const { return btnShow_; }
    void setBtnShow(int status) { btnShow_ = status; }
    /// Gets updateState() after a refresh.
    void setlayMainLayer(EventDelegate* screen) { screen_ = screen; }

private:
    SevenDaysDaily() = default;
    std::string packTabName() const;

    std::vector<OneKindDaily> activities_;
    std::string title_;
    int curDay_ = 0, remainTime_ = 0, btnShow_ = 0;
    bool isLoaded_ = false, awaitsReturn_ = false;
    DelegateRef screen_;
};
