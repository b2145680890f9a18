// The skill levels of a unit.
#include "model/History.h"
#include "model/StandDetailsTool.h"

// Tells whether a unit has a skill and at what level, from its current, copied and trait skills.
// In a season battle a banned skill counts as missing for side 0.
bool HistoryActor::CurSkillLevelIsNull(int skillId) const {
    if (!curSkillLevels.contains(skillId) && !copiedSkills.contains(skillId) &&
        !traitSkills.contains(skillId))
        return true;
    return side == 0 && history->seasonBattle && history->BattleMode == BattleModes::Season &&
           history->sceneMode == SceneModes::Battle &&
           StandDetailsTool::getInstance()->bannedSkills.contains(skillId);
}

// A copy goes before a trait. With a copied level 3 and a current level 5, an unused copy gives 3
// and a used one 5. The ban isn't looked at here.
int HistoryActor::GetCurSkillLevel(int skillId) const {
    const auto current = curSkillLevels.find(skillId);
    const bool known = current != curSkillLevels.end();
    if (const auto copy = copiedSkills.find(skillId); copy != copiedSkills.end())
        return copy->second.used && known ? current->second : copy->second.level;
    if (traitSkills.contains(skillId)) return getActorIdAttributeValue("ACTOR_LEVEL");
    return known ? current->second : 0;
}
