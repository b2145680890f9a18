// The season's exchanges, in the frame of the activity centre.
#pragma once
#include <memory>

#include "ui/activities/centre/ActivityFrame.h"

struct ActGiftElem;

class StandActivityLayer : public ActivityFrame {
public:
    /// On what the season's store holds.
    static void open();
    bool init() override;

private:
    engine::Node* makePane(int actId) override;
    void exchange(int actId, const std::shared_ptr<ActGiftElem>& row, int amount);
};
