// What a predicted entry will do to units besides its numbers and marks. A prediction only notes it, so that
// previews and rejected candidates leave the battle alone.
#pragma once
#include <optional>

class ActionGain;
class HistoryActor;

struct EffectNotes {
    HistoryActor* source = nullptr;  // who strikes or casts

    bool spendsCharge = false;        // the source's seid857Charge
    bool kindActs = false;            // the skill's kind changes units
    bool mpBarrier = false;           // the change of stance gives the source its MP barrier
    bool skillBoundBuff = false;      // a trait binds a buff to the skill, while it has uses left
    int exposedPercent = 0;           // the target's new state4DamagePercent
    int counterDamage = 0;            // of a sacrifice
    std::optional<int> reactionBuff;  // that the target takes on when it is struck
    std::optional<int> revengeBuff;   // that the target puts on the source
};

/// Carries out the notes of the action's entries, in their order, and clears them.
void carryOutNotes(ActionGain& action);
