// The rules and rewards of the expedition's and of the elite army's ranking.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/challenges/ranking/RankingBoard.h"

class LadderRewardTableView : public VxLayer {
public:
    static LadderRewardTableView* create(RankingBoard board);
    bool init(RankingBoard board);

private:
    using VxLayer::init;
};
