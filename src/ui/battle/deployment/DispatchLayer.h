// The choice of heroes before a battle, and the one way from there into it.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/battle/deployment/LineUp.h"

class Button;
class ListView;
class RatioActorElem;
namespace engine {
class Label;
}

/// Chooses a war and opens its deployment. An opener hears of a sweep by updateShow(war id), and has to call
/// enterBattle in ChildCloseLayer; without one that is done for it.
void openDeployment(int battleMode, int warId, int subStage = 0, EventDelegate* opener = nullptr);

class DispatchLayer : public VxLayer {
public:
    /// For the war that the game state has chosen. Without an owner, as in a story's camp, it only prepares
    /// the battle and closes.
    static DispatchLayer* create(EventDelegate* owner);
    bool init(EventDelegate* owner);

    /// Tells the own units which hero combinations they complete.
    static void GetFitsEffect();

    /// The hero index in a place of the line-up, −1 for an empty one.
    int GetElemInt(int place) override;
    /// The sweep is confirmed.
    void updateRTDate(int, int) override;
    void SendNetDateResult(bool ok, Json::Value result, int kind) override;
    void updateMoneyShow() override { owner_->updateMoneyShow(); }
    void RemoveAllParentLayer() override { removeFromParent(); }

private:
    using VxLayer::init;

    // Choosing (DispatchLayer.cpp)
    void addHeading();
    void addHeroList();
    void addSortButton();
    void tapHero(int hero);
    void showLineUp();
    void clickCloseLayer();

    // Sweeping (DispatchLayerSweep.cpp)
    void addSweepButton();
    /// Warns when the player can't.
    bool canPaySweep() const;

    // Into the battle (DispatchLayerEntry.cpp)
    void useKeptLineUp();
    void clickDispatchMenu();
    void takeOpenReply(const Json::Value& result);
    void takeEliteReply(const Json::Value& result);
    void dispatchFunction();

    DelegateRef owner_;
    LineUp lineUp_;
    int sweepCost_ = 0;
    engine::Node* panel_ = nullptr;
    ListView* heroList_ = nullptr;
    engine::Label* count_ = nullptr;
    Button* dispatch_ = nullptr;
    RatioActorElem* ratio_ = nullptr;
};
