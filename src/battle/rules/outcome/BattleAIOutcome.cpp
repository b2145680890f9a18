// From the prediction of an action to what really happens.
#include "battle/rules/effects/EffectNotes.h"
#include "battle/rules/outcome/Resolution.h"
#include "data/ChessData.h"

namespace outcome {
namespace {

constexpr BlowStep kStagesOfABlow[] = {applyStrength,  applyDiversions, applyHitRoll, applyReductions,
                                       applyExchanges, applyEvasions,   applyShields, applyImpact,
                                       applyReactions, applyKills};

/// Neither hurts nor heals, and nobody takes it instead. What the entry does on the field stays.
void spareBody(Blow& b) {
    b.hp = b.mp = 0;
    b.entry.marks = {};
}

/// Entries that a blow appends are walked too.
void walkEntries(Resolution& whole) {
    std::vector<ActionSingleGain>& entries = whole.action.targets;
    whole.plannedEntries = entries.size();
    for (size_t index = 0; index < entries.size(); ++index) {
        if (!entries[index].actor) continue;
        Blow blow(whole, index);
        applyContact(blow);
        if (blow.entry.hitsFallen)
            spareBody(blow);
        else if (blow.entry.isExtraEntry)
            reduceExtraEntry(blow);
        else
            for (const BlowStep stage : kStagesOfABlow) stage(blow);
        entries[index] = std::move(blow.entry);
    }
}

}  // namespace

TraitParams traitRow(int traitId) {
    const Seid* row = qmData->dic_seid.row(traitId);
    return row ? TraitParams({row->params.begin(), row->params.end()}) : TraitParams();
}

}  // namespace outcome

void BattleAI::GenerateRealGain() {
    if (mostGain && actor) {
        outcome::Resolution whole{*this, *mostGain, *actor};
        outcome::drawRandomTarget(whole);  // the notes of the others must not count
        carryOutNotes(*mostGain);
        if (outcome::openAction(whole)) {
            outcome::walkEntries(whole);
            outcome::applyAftermath(whole);
            outcome::closeAction(whole);
        }
    }
    actionKind = AttackKinds::Plain;
    skillKind = CastKinds::Plain;
}
