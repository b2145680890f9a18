// The stages of a skill's prediction. Every step truncates, so their order is part of the rules.
#pragma once
#include "battle/rules/effects/Prediction.h"
#include "model/unit/SkillAttr.h"
#include "model/unit/SkillKinds.h"

struct LandAttr;

namespace effects {

struct SkillPrediction : Prediction {
    SkillPrediction(HistoryActor& caster, HistoryActor& target, const SkillAttr& skill, ActionGain& action,
                    ActionSingleGain& entry);

    static constexpr int kDeadlyPower = 1000;  // kills whatever it hits

    const SkillAttr& skill;
    const LandAttr* targetTerrain;  // null when the tables lack it
    int actorLand;                  // terrain gain in percent
    int64_t attackProduct = 0;      // a hundred times the attack value
    int baseChange = 0;             // at a power of 100, at most −1

    int skillId() const { return skill.skillIndex + 1; }
    bool isMartial() const { return skill.type == SkillTypes::Martial; }
    /// The row's three values at the caster's level of the skill.
    float hurtNum() const { return skill.getTotalSkillHurt(&actor, 1); }
    float propNum() const { return skill.getTotalSkillHurt(&actor, 2); }
    float propPer() const { return skill.getTotalSkillHurt(&actor, 3); }
};

/// Takes the share of the damage that a unit stores up off the entry.
void storeSkillDamage(const SkillPrediction& p, const HistoryActor& keeper);

void findSkillAmount(SkillPrediction& p);
void findSkillCost(SkillPrediction& p);
void applySkillKind(SkillPrediction& p);
void scaleSkill(SkillPrediction& p);
void resistSkill(SkillPrediction& p);
void findSkillHitChance(SkillPrediction& p);
void addLateSkillEffects(SkillPrediction& p);

}  // namespace effects
