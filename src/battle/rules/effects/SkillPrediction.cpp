/*
 * Predicts what one skill does to one target by running seven stages over a single prediction
 * object. The stages write into a fresh entry for the target and into the action's totals for the
 * caster. Each builds on what the earlier ones left, so their order decides the result.
 */
#include "battle/rules/effects/SkillPrediction.h"

#include "battle/rules/Facts.h"
#include "battle/rules/effects/Predictions.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"

ActionSingleGain CalcSkillSingleGain(HistoryActor* caster, HistoryActor* target, const SkillAttr* skill,
                                     ActionGain* action) {
    ActionSingleGain entry;
    effects::SkillPrediction p(*caster, *target, *skill, *action, entry);
    findSkillAmount(p);
    findSkillCost(p);
    applySkillKind(p);
    scaleSkill(p);
    resistSkill(p);
    findSkillHitChance(p);
    addLateSkillEffects(p);
    // Copied after the last stage, so the preview shows what the late effects left.
    entry.preview = {entry.hpChange, entry.mpChange, entry.hitRate};
    return entry;
}

std::string getGainLimit(int kind) {
    return kind == 1 ? LL("gainlimitskillobj") : "";
}

effects::SkillPrediction::SkillPrediction(HistoryActor& caster, HistoryActor& aimedAt, const SkillAttr& cast,
                                          ActionGain& gain, ActionSingleGain& result)
    : Prediction(caster, aimedAt, gain, result),
      skill(cast),
      targetTerrain(qmData->map_terrain.row(history->terrainAt(target.cell_x, target.cell_y))),
      actorLand(facts::terrainGain(actor)) {}
