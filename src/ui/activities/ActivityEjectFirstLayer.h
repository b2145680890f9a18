// The offer of a first purchase, whose buyer chooses one of up to three heroes.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/activities/data/BenefitRecords.h"

class HistoryActor;

class ActivityEjectFirstLayer : public VxLayer {
public:
    /// Nothing opens for an offer without a known hero.
    static void open(ActivityEjectFirst offer);
    bool init(ActivityEjectFirst offer);

    void paymentResult(bool paid) override;

private:
    struct Card {
        engine::Node *frame, *face;
    };

    using VxLayer::init;
    void addPrice(engine::Node* middle);
    void addCard(engine::Node* middle, int choice, const HistoryActor& hero, int place);
    void updateInfo(int choice);

    ActivityEjectFirst offer_;
    std::map<int, Card> cards_;  // by choice
    int choice_ = 0;
};
