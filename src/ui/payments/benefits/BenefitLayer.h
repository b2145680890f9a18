// The screen of packs, funds, monthly cards and the reward of the first payment.
#pragma once
#include <functional>

#include "ui/activities/centre/ActivityFrame.h"
#include "ui/activities/data/VxActivity.h"

class BenefitLayer : public ActivityFrame {
public:
    /// On the first benefit of one of the BenefitTypes; a new benefit comes before the packs.
    static void open(int type);
    bool init(int type);

private:
    using ActivityFrame::init;
    engine::Node* makePane(int id) override;

    VxActivity::Elems benefits_;
};

/// Claims a reward and takes it into the game. `claimed` gets the result.
void receiveBenefits(engine::Node* pane, int id, int rewardId,
                     std::function<void(const Json::Value&)> claimed);
