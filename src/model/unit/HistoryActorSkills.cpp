// The skills of a unit: learned, current, copied and granted by traits.
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"
#include "model/wars/StandDetailsTool.h"

namespace {

// Works out which skills a unit has and at what level, from its learned, current, copied and trait
// skills. UpdateSkills rebuilds the current ones from the unlock levels of the hero's skill set,
// and copyOpponentSkills refills the copied ones from the units it faces. When GetCurSkillLevel
// finds a skill in several places, a copy goes before a trait skill and that before the current
// level.
const NetHeroSkill* skillSetOf(const HistoryActor& unit) {
    const ActorAttr* hero = unit.heroRow();
    return hero && hero->skill != 0 ? qmData->net_hero_skill.row(hero->skill) : nullptr;
}

/// The skills that units teach one who copies: skill id → level that learns it; of two the later counts.
IntMap copyableSkills(const History::Units& units, int skillType) {
    const SeidType* anyType = qmData->net_seid_add.row(Traits::CopiesSkills);
    IntMap found;
    for (const HistoryActor* unit : units) {
        const NetHeroSkill* skills = skillSetOf(*unit);
        if (!skills) continue;
        for (const auto& [skillId, level] : skills->unlockLevels) {
            // Rows are numbered one below the skill ids.
            const SkillAttr* skill = qmData->dic_skill.row(skillId - 1);
            if (!skill || skill->noCopy != 0) continue;
            // When the asked type equals the class of the copying trait itself, skills of every
            // type qualify.
            if (skill->type == skillType || (anyType && anyType->seidClass == skillType))
                found[skillId] = level;
        }
    }
    return found;
}

}  // namespace

void HistoryActor::UpdateSkills(int maxLevel) {
    curSkillLevels.clear();
    const NetHeroSkill* skills = skillSetOf(*this);
    if (!skills) return;
    for (const auto& [skillId, unlockLevel] : skills->unlockLevels) {
        if (unlockLevel < 1 || levelOf(*this) < unlockLevel) continue;
        // The current levels were just cleared, so whatever isn't null here is copied or comes
        // from a trait, and it keeps that level.
        if (!CurSkillLevelIsNull(skillId)) continue;
        SetCurSkillLevel(skillId, SelfSkillLevelIsNull(skillId) ? 1 : GetSelfSkillLevel(skillId), 0);
        // A skill learned later gets a lower cap: with maxLevel 20 and an unlock level of 5, level
        // 18 falls to 16. A maxLevel below 1 sets no cap.
        if (maxLevel >= 1 && GetCurSkillLevel(skillId) + unlockLevel - 1 > maxLevel)
            SetCurSkillLevel(skillId, maxLevel - unlockLevel + 1, 0);
    }
}

bool HistoryActor::CurSkillLevelIsNull(int skillId) const {
    if (!curSkillLevels.contains(skillId) && !copiedSkills.contains(skillId) &&
        !traitSkills.contains(skillId))
        return true;
    // In such a battle a banned skill counts as missing even though a map holds it.
    return side == Sides::Own && history->seasonBattle && history->BattleMode == BattleModes::Season &&
           history->sceneMode == SceneModes::Battle &&
           StandDetailsTool::getInstance()->bannedSkills.contains(skillId);
}

int HistoryActor::GetCurSkillLevel(int skillId) const {
    const auto current = curSkillLevels.find(skillId);
    const bool known = current != curSkillLevels.end();
    // A copy shows its own level until it is used; after that a current level goes first, if there
    // is one.
    if (const auto copy = copiedSkills.find(skillId); copy != copiedSkills.end())
        return copy->second.used && known ? current->second : copy->second.level;
    if (traitSkills.contains(skillId)) return levelOf(*this);
    return known ? current->second : 0;
}

void HistoryActor::SetCurSkillLevel(int skillId, int level, int delta) {
    const int before = curSkillLevels.contains(skillId) ? GetCurSkillLevel(skillId) : 0;
    // A level of 0 or more is stored as given and delta is ignored. A negative one asks for a
    // step: from 3 with delta 1 to 4.
    curSkillLevels[skillId] = level >= 0 ? level : before + delta;
}

void HistoryActor::SetSelfSkillLevel(int skillId, int level, int delta) {
    // An unknown skill starts at 0 here, so a level of −1 with delta 2 stores 2.
    int& stored = selfSkillLevels[skillId];
    stored = level >= 0 ? level : stored + delta;
}

std::set<int> HistoryActor::GetCurSkillLvList() const {
    std::set<int> skills;
    for (const auto& [skillId, level] : curSkillLevels) skills.insert(skillId);
    return skills;
}

void HistoryActor::copyOpponentSkills() {
    copiedSkills.clear();
    if (!isHadSpecial(Traits::CopiesSkills)) return;
    History::Units opponents = history->enemyList;
    if (side == Sides::Enemy) {
        opponents = history->ownList;
        opponents.insert(opponents.end(), history->friendList.begin(), history->friendList.end());
    }
    const int ownLevel = levelOf(*this);
    // The copy is as high as if learned at the same unit level: at level 30, a skill taught at 25
    // comes at 6.
    for (const auto& [skillId, level] : copyableSkills(opponents, getSpecialInt(Traits::CopiesSkills)))
        if (ownLevel >= level) copiedSkills[skillId] = {skillId, ownLevel - level + 1};
}

void HistoryActor::updateCopySkill(int skillId) {
    const auto found = copiedSkills.find(skillId);
    if (found == copiedSkills.end()) return;
    found->second.used = true;
    // When the last unused copy is used, all marks fall, its own included, and the cycle starts
    // again.
    if (std::ranges::all_of(copiedSkills, [](const auto& copy) { return copy.second.used; }))
        for (auto& [id, copy] : copiedSkills) copy.used = false;
}

const std::set<int>& HistoryActor::getType860Skill() {
    static const std::set<int> kSkills{13, 19, 23, 41, 70, 78, 92, 94, 104, 111, 154};
    return kSkills;
}
