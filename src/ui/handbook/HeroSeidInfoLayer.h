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
        // Skills that can't be raised have rows to raise them, too.
        if (const SkillAttr* const skill = entry.skill)
            showSkill(skill->upgradable ? highestSkillLevel(*skill) : 1, valuesAtHighestLevel(*skill));
        return true;
    }

private:
    using VxLayer::init;
};
