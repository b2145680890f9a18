/*
 * Decides whether a unit may cast a skill, what that costs, how strong it is and which range rows
 * it uses. BeingAbleToCastSpells joins the small tests above it with the cost from GetMpConsume.
 * What differs between units comes from the caster: its skill level, traits, buffs and counters.
 * Level gains are added first, and percentages from traits apply to the result. Asking isn't free
 * of effects, since a Frenzy skill can be marked as open again on the caster.
 */
#include "model/unit/SkillAttr.h"

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/unit/KnownHeroes.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"

namespace {

constexpr int kScriptSwitch = 5009;  // script variable that takes some skills away

// Skill levels, upgrades and trait parameters count skills from 1, so row 133 is skill 134.
int skillId(const SkillAttr& skill) {
    return skill.skillIndex + 1;
}

int casterLevel(const SkillAttr& skill, const HistoryActor& caster) {
    // A support cast brings its own level, which goes before the learnt one.
    return caster.supportCastLevel > 0 ? caster.supportCastLevel : caster.GetCurSkillLevel(skillId(skill));
}

bool coolingDown(const SkillAttr& skill, const HistoryActor& caster) {
    const int last = valueAt(caster.skillLastRound, skill.skillIndex);
    // A last round of 0 means not cast yet. With skillCd 3 and a cast in round 4, round 6 is
    // refused (2 < 3) and round 7 is allowed.
    return skill.skillCd != 0 && last != 0 && history->GetCurRound() - last < skill.skillCd;
}

bool lacksEnergy(const HistoryActor& caster, int cost) {
    // The MP cost doubles as the energy needed; units with neither energy nor a raised shield
    // pass.
    return (caster.getHadEnergy() || caster.getRaiseShield()) &&
           caster.getActorIdAttributeValue("ACTOR_CUR_ENERGY") < cost;
}

bool needsLowMp(const SkillAttr& skill, const HistoryActor& caster) {
    constexpr int kDesperateSkill = 134;
    // Refused until MP has dropped to propNum or less.
    return skill.skillIndex == kDesperateSkill && !caster.isHadSpecial(Traits::IgnoresMpLimit) &&
           currentMp(caster) > skill.propNum;
}

bool ofOtherStance(const SkillAttr& skill, const HistoryActor& caster) {
    if (caster.actorId != kShapeChanger) return false;
    switch (skill.skillIndex) {
        case 129:
        case 130:
        case 135:
            // These three need the transformed stance, the next two are refused in it.
            return caster.buffFlags[States::Transformed] == 0;
        case 128:
        case 131:
            return caster.buffFlags[States::Transformed] == 1;
        default:
            return false;
    }
}

bool lacksState(const SkillAttr& skill, const HistoryActor& caster) {
    const int buff = skill.propPer;
    if (skill.seid != SkillKinds::GiveBuff || buff == 0) return false;
    // The caster must already carry the buff that propPer names. Numbers outside these two ranges,
    // such as 511, are refused whatever it carries.
    const bool known = buff < States::Frenzy || (buff >= States::Transformed && buff <= States::Banished);
    return !known || caster.buffFlags[buff] == 0;
}

bool lockedByOtherSkill(const SkillAttr& skill, const HistoryActor& caster) {
    if (skill.seid != SkillKinds::Splash && skill.seid != SkillKinds::FlatAilment) return false;
    // Knowing one BorrowedAilment skill is enough to lock these two kinds, at whatever level.
    return std::ranges::any_of(caster.curSkillLevels, [](const auto& known) {
        const SkillAttr* other = qmData->dic_skill.row(known.first - 1);
        return other && other->seid == SkillKinds::BorrowedAilment;
    });
}

bool belowHpShare(const SkillAttr& skill, const HistoryActor& caster) {
    // With 200 maximum HP and propPer 30, 59 HP is too little and 60 is enough.
    return currentHp(caster) < percentOf(totalHp(caster), skill.propPer);
}

bool usedUp(const SkillAttr& skill, const HistoryActor& caster) {
    const auto uses = caster.skillUses.find(skill.skillIndex);
    // Endure without a limit counts as one cast; other kinds with times 0 have no limit.
    return (skill.seid == SkillKinds::Endure || skill.times != 0) && uses != caster.skillUses.end() &&
           uses->second >= std::max(skill.times, 1);
}

bool summonedStands(const SkillAttr& skill) {
    // The hero id in power counts from 1: 901 summons record 900. The great machine is never
    // refused here.
    const int summoned = skill.power - 1;
    if (skill.seid != SkillKinds::Summon || !kMachines.contains(summoned) || summoned == kGreatMachine)
        return false;
    const HistoryActor* unit = history->FindActor(summoned);
    return unit && unit->hidden == 0;
}

}  // namespace

bool SkillAttr::BeingAbleToCastSpells(HistoryActor* caster) const {
    const int cost = GetMpConsume(caster, 0);
    // These two refuse for good, so they return before the Frenzy branch, which can set `able`
    // back to true.
    if (coolingDown(*this, *caster) || lacksEnergy(*caster, cost)) return false;

    bool able = !needsLowMp(*this, *caster) && !ofOtherStance(*this, *caster) &&
                !lacksState(*this, *caster) && !lockedByOtherSkill(*this, *caster);
    if (seid == SkillKinds::Frenzy) {
        // A new round opens it again, whatever refused it so far.
        if (currentHp(*caster) < cost && !caster->buffFlags[States::Frenzy]) {
            able = false;
        } else if (history->GetCurRound() > caster->kind134Casts) {
            // The reason why the caster isn't const. The tests further down can still refuse the
            // cast.
            caster->skillUseStates[skillIndex] = SkillUse::OpenAgain;
            able = true;
        } else if (valueAt(caster->skillUseStates, skillIndex) == SkillUse::Cast) {
            able = false;
        }
    } else if (currentMp(*caster) < cost) {
        able = false;
    }

    if (seid == SkillKinds::Rage && caster->isHadSpecial(Traits::FreeRage) && caster->buffFlags[States::Rage])
        able = false;
    if ((seid == SkillKinds::HpIntoMp || seid == SkillKinds::BloodStrike) && belowHpShare(*this, *caster))
        able = false;
    if (seid == SkillKinds::Revive && !history->FindActor(power - 1)) able = false;
    if (history->scriptVars[kScriptSwitch] == 1 && LimitUseSkill()) able = false;
    return able && !usedUp(*this, *caster) && !summonedStands(*this);
}

bool SkillAttr::isFree(const HistoryActor* caster) const {
    return noCost != 0 || seid == SkillKinds::Frenzy ||
           (seid == SkillKinds::Rage && caster->isHadSpecial(Traits::FreeRage));
}

int SkillAttr::GetMpConsume(const HistoryActor* caster, int nominal) const {
    if (mpConsume >= kAllMp) {
        const bool fighting = history->sceneMode == SceneModes::Battle;
        // In battle the cost is whatever MP is left, so the MP test of BeingAbleToCastSpells
        // passes.
        return nominal != 0 || !fighting ? kAllMp : currentMp(*caster);
    }
    int cost = mpConsume;
    const int level = casterLevel(*this, *caster);
    const NetSkillUpgrade* upgrade = qmData->net_skill_upgrade.row(skillId(*this));
    // For 20 MP, level 3 and upMpConsume 10, 10% of 2 × 20 is added, which makes 24. A CheapSkills
    // value of 25 then leaves 18.
    if (level > 1 && upgrade) cost += percentOf(wrappingMul(level - 1, mpConsume), upgrade->upMpConsume);
    return percentOf(cost, 100 - caster->getSpecialInt(Traits::CheapSkills));
}

bool SkillAttr::LimitUseSkill() const {
    return (seid >= SkillKinds::LowerExplosion && seid <= SkillKinds::LowerDefence) ||
           (seid >= SkillKinds::RaiseExplosion && seid <= SkillKinds::RaiseDefence) ||
           seid == SkillKinds::RaiseMainOfMany;
}

float SkillAttr::GetExtraGainHp(const HistoryActor* caster, int which) const {
    if (caster->supportCastLevel <= 0 && caster->CurSkillLevelIsNull(skillId(*this))) return 0;
    const int level = casterLevel(*this, *caster);
    const NetSkillUpgrade* upgrade = qmData->net_skill_upgrade.row(skillId(*this));
    if (!upgrade || level < 2 || which < 1 || which > 3) return 0;
    const float perLevel[] = {upgrade->upHurtNum, upgrade->upPropNum, upgrade->upPropPer};
    // Level 1 adds nothing: at level 4 with 5 per level the gain is 15.
    return static_cast<float>(level - 1) * perLevel[which - 1];
}

float SkillAttr::getTotalSkillHurt(const HistoryActor* caster, int which) const {
    const int base = which == 1 ? hurtNum : which == 2 ? propNum : which == 3 ? propPer : 0;
    const float value = static_cast<float>(base) + GetExtraGainHp(caster, which);
    // The trait's percentage also covers the level gain: 100 + 20 with 10% gives 132. `which` must
    // be 1 to 3, as it picks the trait's parameter too.
    return value +
           value * static_cast<float>(caster->getSpecialMap(Traits::SkillValueBonus)[which - 1]) / 100.0f;
}

int SkillAttr::GetCasterActorId(const HistoryActor* caster) const {
    return seid == SkillKinds::Link ? caster->actorId + 1 : 0;
}

/// A parameter of the caster's trait that replaces the skill's rows; 0 when it has none for this skill.
int SkillAttr::replacedRow(const HistoryActor* caster, int parameter) const {
    // A tower unit strikes with the traits of the hero it stands for.
    if (caster && caster->towerHeroId > 0) caster = history->heroes.find(caster->towerHeroId - 1);
    if (!caster || !caster->isHadSpecial(Traits::WiderAura)) return 0;
    const TraitParams& replacement = caster->getSpecialMap(Traits::WiderAura);
    // The trait's first parameter is the skill it is for. Its rows count from 1, which leaves 0
    // free for "no replacement".
    return replacement[0] == skillId(*this) ? replacement[parameter] : 0;
}

int SkillAttr::getSkillAtkId(const HistoryActor* caster) const {
    // Parameter 1 replaces the attack range, parameter 2 the effect area. Without a caster the
    // skill's own row stays.
    const int row = replacedRow(caster, 1);
    return row ? row - 1 : skillAtkId_;
}

int SkillAttr::getSkillEffectId(const HistoryActor* caster) const {
    const int row = replacedRow(caster, 2);
    return row ? row - 1 : skillEffectId_;
}
