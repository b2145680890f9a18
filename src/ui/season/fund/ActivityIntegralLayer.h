// The season's fund: a row for each card, a column for each level.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/season/fund/IntegralActivity.h"

class ListView;

class ActivityIntegralLayer : public VxLayer {
public:
    /// Asks for the fund first; nothing opens for a season without one.
    static void open(engine::Object* asker, int seasonId);
    bool init(const IntegralActivity& fund);

    void paymentResult(bool paid) override;

private:
    using VxLayer::init;

    /// Answers its height.
    float addCard(int cardId, const IntegralCard& card, engine::Vec2 top);
    void addColumn(engine::Node& tile, int column);
    engine::Node* rewardBox(int cardId, int levelId);
    void tapReward(int cardId, int levelId);
    void showHeldCards();

    IntegralActivity fund_;
    int ordered_ = 0;  // card id
    float height_ = 0;
    ListView* grid_ = nullptr;
    std::vector<engine::Node*> buyButtons_;
};
