// The season's fund: a row for each card, a column for each level.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"

class ListView;
struct IntegralCard;

class ActivityIntegralLayer : public VxLayer {
public:
    /// On what the fund's store holds.
    static void open();
    bool init() override;

    void paymentResult(bool paid) override;

private:
    /// Answers its height.
    float addCard(int cardId, const IntegralCard& card, engine::Vec2 top);
    void addColumn(engine::Node& tile, int column);
    engine::Node* rewardBox(int cardId, int levelId);
    void tapReward(int cardId, int levelId);
    void showHeldCards();

    float height_ = 0;
    ListView* grid_ = nullptr;
    std::vector<engine::Node*> buyButtons_;
};
