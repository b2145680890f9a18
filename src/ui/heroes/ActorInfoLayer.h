// The page of one hero.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/heroes/HeroPageMode.h"

class HistoryActor;
class Panes;
class Tabs;
struct SkillInfo;
namespace engine {
class Sprite;
}

/// On closing, the owner hears ChildCloseLayer(0) of an own hero and ResetBattleScreenState() of a unit.
class ActorInfoLayer : public VxLayer {
public:
    /// Null without a hero. The owner may be null.
    static ActorInfoLayer* create(HistoryActor* hero, HeroPageMode mode, EventDelegate* owner);
    bool init(HistoryActor* hero, HeroPageMode mode, EventDelegate* owner);
    /// Shows the page of the player's own hero.
    static void openLord();

    /// The ids of the heroes that the arrows step through.
    void setActorList(std::vector<int> heroIds) { heroIds_ = std::move(heroIds); }

    /// A child has changed the hero.
    void updateShow(int) override;
    /// A child has changed the hero's look; the top bar and the owner hear of it too.
    void updateParentShow() override;
    void updateMoneyShow() override { owner_->updateMoneyShow(); }
    void RemoveAllParentLayer() override;

private:
    using VxLayer::init;

    /// Between the two guided battles, when only equipment can be changed.
    static bool inGuidedStart();

    // --- The page (ActorInfoLayer.cpp)
    void addTabs();
    engine::Node* makeTab(int tab);
    void addArrows();
    void addGuideStrip();
    void UpdateCurrentDate();
    HistoryActor* GetSortActor(bool next) const;
    void AddSkillInfoLayer(const SkillInfo& entry);
    void clickCloseLayer();

    // --- What changes the hero (ActorInfoLayerActions.cpp)
    void addActions();
    void AddGoodsInfoLayer(size_t slot);
    void clickEnchantMenu();
    void clickCultivationMenu();
    void clickEquipmentMenu();
    void clickPromoteMenu();
    void promoted(int heroId);

    HistoryActor* hero_ = nullptr;
    HeroPageMode mode_ = HeroPageMode::Own;
    DelegateRef owner_;
    std::vector<int> heroIds_;
    bool heroChanged_ = false;
    int reminders_ = 0;  // that the lord needs a weapon for the second guided battle

    engine::Node *page_ = nullptr, *card_ = nullptr;
    engine::Sprite* tabTitle_ = nullptr;
    Tabs* tabs_ = nullptr;
    Panes* panes_ = nullptr;
};
