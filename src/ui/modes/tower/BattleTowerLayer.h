// The battle tower: floor after floor for a token each, or the rewards of the highest one again.
#pragma once
#include "ui/modes/ModeScreen.h"
#include "ui/modes/tower/TowerProgress.h"

class DropRewardTableView;
class TowerTableView;
struct TowerWarInfo;

class BattleTowerLayer : public ModeScreen {
public:
    /// From the result of "getTowerNum".
    static BattleTowerLayer* create(const Json::Value& result);
    bool init(const Json::Value& result);

private:
    using VxLayer::init;
    const NetWarInfo& warOf(int floor) const { return *floors_.all[static_cast<size_t>(floor)].war; }
    void addFloorBox();
    void addFightButtons();
    void addCollectArea(const TowerWarInfo& floor);
    void addTopRow();
    void addWaysOut();
    void showCurrentFloor();
    void updateFloor(int floor);
    void updateToken();

    /// Otherwise it offers to buy some, or says that it can't.
    bool hasToken();
    void offerTokens(const char* soldOutKey);
    void buyTokens();
    void askToCollect(const TowerWarInfo& floor);
    void collect(int warId);
    void closeNotice();

    TowerFloors floors_;
    TowerTokens tokens_;
    TowerTableView* list_ = nullptr;
    DropRewardTableView* drops_ = nullptr;
    engine::Label *floorName_ = nullptr, *tokenCount_ = nullptr;
    Button *fight_ = nullptr, *toCurrent_ = nullptr;
    engine::WeakRef<engine::Node> notice_;
};
