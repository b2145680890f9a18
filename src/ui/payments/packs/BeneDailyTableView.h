// The pane of daily and weekly packs: for each period a strip with its countdown, then its tiles.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/activities/data/ActivityElem.h"

class BeneGiftLayer;
class ListView;
namespace engine {
class Label;
}

class BeneDailyTableView : public VxLayer {
public:
    /// Asks when the periods end.
    static BeneDailyTableView* create(ActivityElem& benefit);
    BeneDailyTableView() : VxLayer(false) {}

    /// Takes one purchase off the pack that was opened last.
    void paymentResult(bool ok) override;

private:
    BeneDaily& period(int index) const { return benefit_->periods[static_cast<size_t>(index)]; }
    void fillRow(engine::Node& row, int index);
    void openPack(int index, int giftId);
    void takeTimes(const Json::Value& result);
    void updateRetime();
    void showTimes();

    engine::Ref<ActivityElem> benefit_;
    ListView* list_ = nullptr;
    std::map<int, engine::WeakRef<engine::Label>> countdowns_;  // by period
    int openedPeriod_ = 0;
    std::shared_ptr<BeneGift> opened_;
    engine::WeakRef<BeneGiftLayer> dialog_;
};
