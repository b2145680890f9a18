// One stronghold: its holder, its garrison, its tax, and what the player can do about it.
#pragma once
#include "ui/modes/ModeScreen.h"

struct CityWarInfo;

class CityAdminLayer : public ModeScreen {
public:
    /// Shows the stronghold that CityData has in hand.
    static void open(const CityWarInfo& row, EventDelegate* owner);
    bool init(const CityWarInfo& row, EventDelegate* owner);

    /// The stronghold has changed: tells the owner and closes.
    void updateState() override;

private:
    using VxLayer::init;

    void addHolder(engine::Node* panel, const CityWarInfo& row);
    void addGarrison(engine::Node* panel);
    void addAction(engine::Node* panel);
    void attack();
    void askTax();
    /// When a reply tells that the stronghold has changed hands, a notice shows that leads out.
    bool isStillOpen(const Json::Value& tax);
    void addRewardLayer(const Json::Value& tax);

    int warId_ = 0;
    DelegateRef owner_;
};
