/*
 * Gives skills and traits one common form and works out the numbers of a skill. An entry holds a
 * pointer into the data tables, and its methods branch on whether `skill` is set, so exactly one
 * of the two pointers must be. Skill ids are the index plus 1, which is also the key of the
 * upgrade rows and of the teaching levels.
 */
#include "ui/heroes/SkillInfo.h"

#include <algorithm>

#include "base/Format.h"
#include "data/ChessData.h"
#include "model/unit/HistoryActor.h"
#include "ui/heroes/HeroFacts.h"

namespace {

// Without a hero row or a skill set this answers a static empty map, so the reference stays valid
// and loops over it do nothing.
const IntMap& teachingLevelsOf(const HistoryActor& hero) {
    static const IntMap none;
    const NetHeroSkill* const set =
        hero.heroRow() ? qmData->net_hero_skill.row(hero.heroRow()->skill) : nullptr;
    return set ? set->unlockLevels : none;
}

SkillValues gainsPerLevel(const SkillAttr& skill) {
    const NetSkillUpgrade* const row = qmData->net_skill_upgrade.row(skill.skillIndex + 1);
    return row ? SkillValues{row->upHurtNum, row->upPropNum, row->upPropPer} : SkillValues{};
}

}  // namespace

int SkillInfo::id() const {
    return skill ? skill->skillIndex + 1 : trait->id;
}

std::string SkillInfo::icon() const {
    return skill ? formatText("img/Skill/%d.png", skill->imageIndex + 1)
                 : formatText("img/Seid/%d.png", trait->img);
}

const char* SkillInfo::badge() const {
    return skill ? "new_ui/hero/skill_active.png" : "new_ui/hero/skill_special.png";
}

// A trait whose quality value at 0 is below 1 never counts as locked, whatever the hero has
// opened.
bool SkillInfo::isLockedFor(const HistoryActor& hero) const {
    return skill ? hero.CurSkillLevelIsNull(id())
                 : valueAt(trait->quality, 0) >= 1 && !hero.GetSeidIsOpen(id());
}

std::vector<SkillInfo> skillsThenTraits(const HistoryActor& hero, const IntMap& traitIds, size_t most) {
    constexpr int kUnlistedType = 385;
    std::vector<SkillInfo> entries;
    for (const auto& [skillId, level] : teachingLevelsOf(hero))
        if (const SkillAttr* const skill = qmData->dic_skill.row(skillId - 1))
            entries.push_back({.skill = skill});
    for (const auto& [position, traitId] : traitIds)
        if (const Seid* const trait = qmData->dic_seid.row(traitId);
            trait && trait->id != 0 && trait->type != kUnlistedType)
            entries.push_back({.trait = trait});
    // Cuts from the end, so traits go first: 3 skills and 4 traits with a limit of 5 leave 2
    // traits. The minimum keeps the list from growing by empty entries.
    entries.resize(std::min(entries.size(), most));
    return entries;
}

int levelThatTeaches(const HistoryActor& hero, const SkillAttr& skill) {
    return valueAt(teachingLevelsOf(hero), skill.skillIndex + 1);
}

// With gains {0, 5, 2} and values {80, 30, 10} the answer is {30, 10, 0}: the unused places at the
// end stay 0.
SkillValues GetHurtNum(const SkillAttr& skill, const SkillValues& values) {
    const SkillValues gains = gainsPerLevel(skill);
    SkillValues shown{};
    for (size_t kind = 0, next = 0; kind < values.size(); ++kind)
        if (gains[kind] != 0 && values[kind] != 0) shown[next++] = values[kind];
    return shown;
}

// An upLimit of 10 gives 101 - 10 = 91. A skill without a row, or with a limit below 1, stays at
// level 1.
int highestSkillLevel(const SkillAttr& skill) {
    const NetSkillUpgrade* const row = qmData->net_skill_upgrade.row(skill.skillIndex + 1);
    return row && row->upLimit >= 1 ? std::max(kHighestHeroLevel + 1 - row->upLimit, 1) : 1;
}

// Level 1 has the base values, so level 91 adds 90 gains: a base of 50 that rises by 2 becomes
// 230.
SkillValues valuesAtHighestLevel(const SkillAttr& skill) {
    const auto raises = static_cast<float>(highestSkillLevel(skill) - 1);
    const auto [hurt, amount, percent] = gainsPerLevel(skill);
    return {static_cast<float>(skill.hurtNum) + raises * hurt,
            static_cast<float>(skill.propNum) + raises * amount,
            static_cast<float>(skill.propPer) + raises * percent};
}
