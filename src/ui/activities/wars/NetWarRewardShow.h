// Pages through the stages of an activity war and their rewards, and leads into the one that shows.
#pragma once
#include "app/nodes/VxLayer.h"

struct NetWarInfo;

class NetWarRewardShow : public VxLayer {
public:
    /// For a war that has stages. The deployment reports to the owner.
    static NetWarRewardShow* create(const NetWarInfo& war, EventDelegate* owner);
    bool init(const NetWarInfo& war, EventDelegate* owner);

private:
    using VxLayer::init;
    void UpdataStageShow(int stage);
    void addRewardBoxes();

    int warId_ = 0, stages_ = 0, stage_ = 1;
    DelegateRef owner_;
    engine::Node* page_ = nullptr;
};
