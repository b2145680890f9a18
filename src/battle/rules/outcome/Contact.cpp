// What an action does to any unit that it touches, whether it lands or not.
#include "battle/rules/outcome/Resolution.h"

namespace outcome {
namespace {

void noteTheFallen(Blow& b) {
    b.entry.hitsFallen = currentHp(b.taker()) < 1;
}

void cleanseTarget(Blow& b) {
    if (b.whole.casts(SkillKinds::Cleanse)) b.actor.cleanseCount += b.target.endHarmfulStates();
}

void frostSlowsAttacker(Blow& b) {
    if (b.action.isPlain() && b.target.isBuff(States::FrostArmour) && !b.actor.isBuff(States::SpeedDown))
        b.actor.updateActorBuff(States::SpeedDown, -1, false);
}

}  // namespace

void applyContact(Blow& blow) {
    noteTheFallen(blow);
    cleanseTarget(blow);
    frostSlowsAttacker(blow);
}

}  // namespace outcome
