// A skill or trait as a hero has it now; an own hero's skill can be raised for gold.
#pragma once
#include "ui/heroes/HeroPageMode.h"
#include "ui/heroes/SkillSheet.h"

class Button;
namespace engine {
class Label;
}

/// The owner hears updateMoneyShow() after an upgrade. For a hero who is only looked at, any touch closes it.
class SkillInfoLayer : public SkillSheet {
public:
    static SkillInfoLayer* create(const SkillInfo& entry, HistoryActor* hero, HeroPageMode mode,
                                  EventDelegate* owner);
    bool init(const SkillInfo& entry, HistoryActor* hero, HeroPageMode mode, EventDelegate* owner);

private:
    using VxLayer::init;
    int level() const;
    int price() const;
    void addUpgradePart();
    void showLevel();
    void ClickLevelUpMenu();

    HistoryActor* hero_ = nullptr;
    DelegateRef owner_;
    // Null without the upgrade part.
    Button* upgradeButton_ = nullptr;
    engine::Label* costLabel_ = nullptr;
};
