#include "model/unit/SkillAttr.h"

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"

namespace {

constexpr int kAllMp = 9999;
constexpr int kOncePerRound = 134, kRage = 202;
constexpr int kCast = 99, kOpenAgain = 100;
constexpr int kScriptSwitch = 5009;  // script variable that takes some skills away

int skillId(const SkillAttr& skill) {
    return skill.skillIndex + 1;
}

int casterLevel(const SkillAttr& skill, const HistoryActor& caster) {
    return caster.supportCastLevel > 0 ? caster.supportCastLevel : caster.GetCurSkillLevel(skillId(skill));
}

bool coolingDown(const SkillAttr& skill, const HistoryActor& caster) {
    const int last = valueAt(caster.skillLastRound, skill.skillIndex);
    return skill.skillCd != 0 && last != 0 && history->GetCurRound() - last < skill.skillCd;
}

bool lacksEnergy(const HistoryActor& caster, int cost) {
    return (caster.getHadEnergy() || caster.getRaiseShield()) &&
           caster.getActorIdAttributeValue("ACTOR_CUR_ENERGY") < cost;
}

bool needsLowMp(const SkillAttr& skill, const HistoryActor& caster) {
    constexpr int kSkill = 134;
    return skill.skillIndex == kSkill && !caster.isHadSpecial(Traits::IgnoresMpLimit) &&
           caster.getActorIdAttributeValue("CUR_MP") > skill.propNum;
}

/// One hero has two sets of skills and changes between them by a transformation.
bool ofOtherStance(const SkillAttr& skill, const HistoryActor& caster) {
    constexpr int kHero = 17;
    if (caster.actorId != kHero) return false;
    switch (skill.skillIndex) {
        case 129:
        case 130:
        case 135:
            return caster.buffFlags[States::Transformed] == 0;
        case 128:
        case 131:
            return caster.buffFlags[States::Transformed] == 1;
        default:
            return false;
    }
}

bool lacksState(const SkillAttr& skill, const HistoryActor& caster) {
    constexpr int kInState = 179;
    const int buff = skill.propPer;
    if (skill.seid != kInState || buff == 0) return false;
    const bool known = buff < 510 || (buff >= 1518 && buff <= 1533);
    return !known || caster.buffFlags[buff] == 0;
}

bool lockedByOtherSkill(const SkillAttr& skill, const HistoryActor& caster) {
    constexpr int kLock = 156;
    if (skill.seid != 151 && skill.seid != 152) return false;
    return std::ranges::any_of(caster.curSkillLevels, [](const auto& known) {
        const SkillAttr* other = qmData->dic_skill.row(known.first - 1);
        return other && other->seid == kLock;
    });
}

bool belowHpShare(const SkillAttr& skill, const HistoryActor& caster) {
    return caster.getActorIdAttributeValue("CUR_HP") <
           percentOf(caster.getTotalAbility(Ability::Hp), skill.propPer);
}

bool usedUp(const SkillAttr& skill, const HistoryActor& caster) {
    constexpr int kOnce = 124;
    const auto uses = caster.skillUses.find(skill.skillIndex);
    return (skill.seid == kOnce || skill.times != 0) && uses != caster.skillUses.end() &&
           uses->second >= std::max(skill.times, 1);
}

bool summonedStands(const SkillAttr& skill) {
    constexpr int kSummon = 126;
    if (skill.seid != kSummon || skill.power < 901 || skill.power > 903) return false;
    const HistoryActor* unit = history->FindActor(skill.power - 1);
    return unit && unit->hidden == 0;
}

}  // namespace

bool SkillAttr::BeingAbleToCastSpells(HistoryActor* caster) const {
    const int cost = GetMpConsume(caster, 0);
    if (coolingDown(*this, *caster) || lacksEnergy(*caster, cost)) return false;

    bool able = !needsLowMp(*this, *caster) && !ofOtherStance(*this, *caster) &&
                !lacksState(*this, *caster) && !lockedByOtherSkill(*this, *caster);
    if (seid == kOncePerRound) {
        // A new round opens it again, whatever refused it so far.
        if (caster->getActorIdAttributeValue("CUR_HP") < cost && !caster->buffFlags[States::Frenzy]) {
            able = false;
        } else if (history->GetCurRound() > caster->kind134Casts) {
            caster->skillUseStates[skillIndex] = kOpenAgain;
            able = true;
        } else if (valueAt(caster->skillUseStates, skillIndex) == kCast) {
            able = false;
        }
    } else if (caster->getActorIdAttributeValue("CUR_MP") < cost) {
        able = false;
    }

    if (seid == kRage && caster->isHadSpecial(Traits::FreeRage) && caster->buffFlags[States::Rage])
        able = false;
    if ((seid == 24 || seid == 145) && belowHpShare(*this, *caster)) able = false;
    if (seid == 42 && !history->FindActor(power - 1)) able = false;
    if (history->scriptVars[kScriptSwitch] == 1 && LimitUseSkill()) able = false;
    return able && !usedUp(*this, *caster) && !summonedStands(*this);
}

bool SkillAttr::isFree(const HistoryActor* caster) const {
    return noCost != 0 || seid == kOncePerRound || (seid == kRage && caster->isHadSpecial(Traits::FreeRage));
}

int SkillAttr::GetMpConsume(const HistoryActor* caster, int nominal) const {
    if (mpConsume >= kAllMp) {
        const bool fighting = history->sceneMode == SceneModes::Battle;
        return nominal != 0 || !fighting ? kAllMp : caster->getActorIdAttributeValue("CUR_MP");
    }
    int cost = mpConsume;
    const int level = casterLevel(*this, *caster);
    const NetSkillUpgrade* upgrade = qmData->net_skill_upgrade.row(skillId(*this));
    if (level > 1 && upgrade) cost += percentOf(wrappingMul(level - 1, mpConsume), upgrade->upMpConsume);
    return percentOf(cost, 100 - caster->getSpecialInt(Traits::CheapSkills));
}

bool SkillAttr::LimitUseSkill() const {
    return (seid >= 4 && seid <= 7) || (seid >= 17 && seid <= 20) || seid == 23;
}

float SkillAttr::GetExtraGainHp(const HistoryActor* caster, int which) const {
    if (caster->supportCastLevel <= 0 && caster->CurSkillLevelIsNull(skillId(*this))) return 0;
    const int level = casterLevel(*this, *caster);
    const NetSkillUpgrade* upgrade = qmData->net_skill_upgrade.row(skillId(*this));
    if (!upgrade || level < 2 || which < 1 || which > 3) return 0;
    const float perLevel[] = {upgrade->upHurtNum, upgrade->upPropNum, upgrade->upPropPer};
    return static_cast<float>(level - 1) * perLevel[which - 1];
}

float SkillAttr::getTotalSkillHurt(const HistoryActor* caster, int which) const {
    const int base = which == 1 ? hurtNum : which == 2 ? propNum : which == 3 ? propPer : 0;
    const float value = static_cast<float>(base) + GetExtraGainHp(caster, which);
    return value +
           value * static_cast<float>(caster->getSpecialMap(Traits::SkillValueBonus)[which - 1]) / 100.0f;
}

int SkillAttr::GetCasterActorId(const HistoryActor* caster) const {
    constexpr int kRemembersCaster = 118;
    return seid == kRemembersCaster ? caster->actorId + 1 : 0;
}

/// A parameter of the caster's trait that replaces the skill's rows; 0 when it has none for this skill.
int SkillAttr::replacedRow(const HistoryActor* caster, int parameter) const {
    // A tower unit strikes with the traits of the hero it stands for.
    if (caster && caster->towerHeroId > 0) caster = history->heroes.find(caster->towerHeroId - 1);
    if (!caster || !caster->isHadSpecial(Traits::WiderAura)) return 0;
    const TraitParams& replacement = caster->getSpecialMap(Traits::WiderAura);
    return replacement[0] == skillId(*this) ? replacement[parameter] : 0;
}

int SkillAttr::getSkillAtkId(const HistoryActor* caster) const {
    const int row = replacedRow(caster, 1);
    return row ? row - 1 : skillAtkId_;
}

int SkillAttr::getSkillEffectId(const HistoryActor* caster) const {
    const int row = replacedRow(caster, 2);
    return row ? row - 1 : skillEffectId_;
}
