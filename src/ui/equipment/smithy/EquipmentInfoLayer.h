// What came of ten attempts in the smithy.
#pragma once
#include <map>

#include "app/nodes/VxLayer.h"
#include "ui/equipment/smithy/SmithyOrder.h"

class EquipmentInfoLayer : public VxLayer {
public:
    /// With these the owner hears onHttpReqSucceed(), after the reply has been applied.
    static constexpr const char *kDrawnAgain = "REQ_RECAST_INIT", *kKept = "REQ_RECAST_SURE";

    /// The report of a ten-fold strengthening.
    static EquipmentInfoLayer* create(const Json::Value& result);
    /// The results of the order of ten recasts: the player keeps one, draws again or leaves them.
    static EquipmentInfoLayer* create(const Json::Value& result, const SmithyOrder& order,
                                      EventDelegate* owner);

private:
    void addFrame(const char* picture, std::function<void()> close);
    void showBatch(const Json::Value& result);
    void updateCheckBox();
    void callBackCheck(int tag);
    void keepChosen();
    void drawAgain();

    SmithyOrder order_{};
    DelegateRef owner_;
    std::map<int, int> results_;  // number of the attempt → effect id
    int chosen_ = 0;              // such a number, 0 none
    engine::Node *panel_ = nullptr, *bill_ = nullptr, *choices_ = nullptr, *again_ = nullptr;
};
