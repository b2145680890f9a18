// A skill at its highest level, or a trait.
#pragma once
#include "ui/heroes/SkillSheet.h"

class HeroSeidInfoLayer : public SkillSheet {
public:
    static HeroSeidInfoLayer* create(const SkillInfo& entry, const HistoryActor& hero) {
        return engine::makeInit<HeroSeidInfoLayer>(entry, hero);
    }

    bool init(const SkillInfo& entry, const HistoryActor& hero) {
        if (!initSheet(entry, hero, 250)) return false;
        if (entry.skill) showSkill(highestSkillLevel(*entry.skill), valuesAtHighestLevel(*entry.skill));
        return true;
    }

private:
    using VxLayer::init;
};
