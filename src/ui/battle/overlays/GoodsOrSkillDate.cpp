/*
 * Builds the lists of goods and of skills on offer in a battle, each entry with its id and the
 * number that goes with it. Goods that can't be used are left out, while skills that can't be cast
 * stay in the list, disabled.
 */
#include "ui/battle/overlays/GoodsOrSkillDate.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/SkillAttr.h"
#include "model/wars/BattleGoods.h"
#include "model/wars/CurrentWar.h"

std::vector<GoodsOrSkillDate> GetGoodsDateList() {
    const bool hasOwnStock = currentScoreRace();

    std::vector<GoodsOrSkillDate> list;
    for (const auto& [goodsId, count] : battleGoods())
        if (count > 0 && qmData->dic_item.row(goodsId) && (hasOwnStock || qmData->isConsume(goodsId)))
            list.push_back({goodsId, count});
    return list;
}

std::vector<GoodsOrSkillDate> GetSkillDateList(HistoryActor& unit) {
    std::vector<GoodsOrSkillDate> list;
    const auto add = [&](int skillId, bool isCopy = false, bool isUsedUp = false) {
        // Skill ids count from 1, rows and skillUses from 0, so id 5 reads row 4.
        const SkillAttr* const skill = qmData->dic_skill.row(skillId - 1);
        if (!skill) return;
        // A skill with limited casts gets those that are left: 3 times less 1 use gives 2. Others
        // get their MP cost. A negative number becomes 0 below.
        const int number = skill->times >= 1 ? skill->times - valueAt(unit.skillUses, skillId - 1)
                                             : skill->GetMpConsume(&unit, 0);
        list.push_back(
            {skillId, std::max(number, 0), skill->BeingAbleToCastSpells(&unit) && !isUsedUp, isCopy});
    };

    const ActorAttr* const hero = unit.heroRow();
    if (const NetHeroSkill* const group = hero ? qmData->net_hero_skill.row(hero->skill) : nullptr)
        for (const auto& [skillId, level] : group->unlockLevels)
            if (!unit.CurSkillLevelIsNull(skillId)) add(skillId);
    for (const auto& [skillId, copy] : unit.copiedSkills) add(skillId, true, copy.used);
    for (const int skillId : unit.traitSkills) add(skillId);
    return list;
}
