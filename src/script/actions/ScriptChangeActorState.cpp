/*
 * Works through its targets one after another to change HP, MP, one ability and states.
 * HandleScript collects the targets on the first step and derives both the unit and its frame from
 * runCount. Frame 0 settles the unit's losses in hp_ and mp_ and shows them, frame 1 applies them
 * along with the ability step, and frames 2 to 6 change states. Frame 1 relies on what frame 0
 * left in hp_ and mp_, so the two can't be swapped.
 */
#include "script/actions/ScriptChangeActorState.h"

#include "battle/panels/ActionGainSprite.h"
#include "battle/rules/HpArithmetic.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "model/unit/States.h"
#include "model/unit/Vitals.h"
#include "model/wars/WinConditionTool.h"
#include "script/ScriptUnits.h"
#include "script/ScriptValues.h"
#include "script/actions/ScriptRunBuffAction.h"

namespace {

constexpr int kFramesAUnit = 7;

/// HP, MP or the energy that some units have instead of MP.
struct Gauge {
    HistoryActor& unit;
    AttributeKey key;
    int most;

    static Gauge ofHp(HistoryActor& unit) { return {unit, "CUR_HP", totalHp(unit)}; }
    static Gauge ofMp(HistoryActor& unit) {
        if (unit.getHadEnergy() || unit.getRaiseShield())
            return {unit, "ACTOR_CUR_ENERGY", unit.getTotalAbility(Ability::BaseMp)};
        return {unit, "CUR_MP", totalMp(unit)};
    }

    /// The part of a loss that leaves the gauge between empty and full.
    int limited(int loss) const {
        // With 30 of 100, a loss of 50 becomes 30, and a gain of 90, passed as -90, becomes -70.
        const int value = unit.getActorIdAttributeValue(key);
        return std::max(std::min(loss, value), bounded(int64_t{value} - most));
    }
    void lose(int loss) const {
        // Without the check for 0, a value above the maximum would be cut down: at 120 of 100,
        // limited(0) gives 20.
        if (loss != 0) unit.setActorIdAttribute(key, -limited(loss), true);
    }
};

}  // namespace

std::unique_ptr<ScriptChangeActorState> ScriptChangeActorState::ofLosses(int unitId, int hpLoss, int mpLoss) {
    auto command = ofStates(unitId, 0);
    command->hpLoss = bounded(hpLoss);
    command->mpLoss = bounded(mpLoss);
    command->clampAndShow = true;
    return command;
}

std::unique_ptr<ScriptChangeActorState> ScriptChangeActorState::ofStates(int unitId, int stateFlags) {
    auto command = std::make_unique<ScriptChangeActorState>();
    command->actorId = unitId;
    // The cast turns -1 into 0xFFFF, which changeState takes as no change at all.
    command->stateFlags = static_cast<uint16_t>(stateFlags);
    return command;
}

void ScriptChangeActorState::initPara(ParamReader& in) {
    targetMode = in.value();
    actorId = in.value();
    ownListIndex = in.wide();
    area = readRect(in);
    areaSide = in.value();
    // Files count defence before intelligence.
    const int ability = in.value();
    abilityIndex = ability == 1 ? Ability::Defence : ability == 2 ? Ability::Intelligence : ability;
    abilityStep = in.value();
    stateFlags = static_cast<uint16_t>(in.value());
    hpLoss = in.low();
    mpLoss = in.low();
}

std::vector<HistoryActor*> ScriptChangeActorState::getActorList() const {
    if (targetMode == kArea) return unitsInRect(area, areaSide);
    HistoryActor* const unit = targetMode == kHero       ? history->heroes.find(actorId)
                               : targetMode == kOwnPlace ? ownUnitAt(ownListIndex)
                                                         : nullptr;
    return unit ? std::vector{unit} : std::vector<HistoryActor*>{};
}

int ScriptChangeActorState::HandleScript() {
    if (isFirstStep()) {
        targets_ = getActorList();
        // Two targets give 13, so runCount 0 to 13 covers them. No target gives -1, and the check
        // below then returns before targets_ is indexed.
        waitUntil = kFramesAUnit * static_cast<int>(targets_.size()) - 1;
    }
    if (runCount > waitUntil) return kDone;

    HistoryActor& unit = *targets_[static_cast<size_t>(runCount / kFramesAUnit)];
    const int frame = runCount % kFramesAUnit;
    if (frame == 0) {
        const bool heals = history->scriptVars[ScriptValues::LossesHeal] == 1;
        const int loss = healsOnlyLiving && currentHp(unit) < 1 ? std::max(hpLoss, 0) : hpLoss;
        // When the script variable is set, 30 and -30 both become -30, a gain.
        hp_ = heals ? -std::abs(loss) : loss;
        mp_ = heals ? -std::abs(mpLoss) : mpLoss;
    }
    // Tested again in each frame. A hidden or withdrawn unit still uses up its seven frames, with
    // nothing done.
    if (unit.hidden == 0 && unit.withdrawn == 0) {
        if (frame == 0)
            showLosses(unit);
        else if (frame == 1)
            applyLosses(unit);
        else
            changeState(unit, frame);
    }
    return framesLeft();
}

void ScriptChangeActorState::showLosses(HistoryActor& unit) {
    BattleScreen* const screen = BattleScreen::current();
    if (!clampAndShow || !screen) return;
    if (hp_ == 0 && mp_ == 0 && unit.barrierChanged == 0) {
        if (BattleActor* const figure = showMiss ? BattleControler::getBattleActor(unit.actorId) : nullptr)
            figure->gain_state_text = true;
        return;
    }
    // Narrowed before use, so that the panel and the win conditions get what is really lost: 40
    // from a unit with 25 HP counts as 25.
    hp_ = Gauge::ofHp(unit).limited(hp_);
    mp_ = Gauge::ofMp(unit).limited(mp_);
    CheckPosActor(&unit);
    screen->gainPanel->updateSprite(&unit, -hp_, -mp_);
    unit.barrierChanged = 0;
    if (unit.side == Sides::Own && hp_ >= 1)
        WinConditionTool::getInstance()->setOwnArmyHurt(unit.actorId, hp_);
}

void ScriptChangeActorState::applyLosses(HistoryActor& unit) const {
    Gauge::ofHp(unit).lose(hp_);
    Gauge::ofMp(unit).lose(mp_);
    // The default index of -1 fails this test. The stored steps 0, 1 and 2 become -1, 0 and 1.
    if (abilityIndex >= Ability::Power && abilityIndex <= Ability::Speed)
        stepAbilityAndShow(unit, abilityState(abilityIndex), abilityStep - 1);
}

/// Each frame changes the first of its states that is asked for.
void ScriptChangeActorState::changeState(HistoryActor& unit, int frame) const {
    static constexpr struct {
        int frame, bit, state;
        bool helps = false;  // and so no cure ends it
    } kStates[] = {{2, kStunned, States::Stunned},     {2, kAsleep, States::Asleep},
                   {2, kConfused, States::Confused},   {2, kWardAura, States::WardAura, true},
                   {2, kThorns, States::Thorns, true}, {2, kHexAura, States::HexAura, true},
                   {3, kPoisoned, States::Poisoned},   {4, kRooted, States::Rooted},
                   {5, kSilenced, States::Silenced},   {6, kExposed, States::Exposed}};
    // Has to come first, because 0xFFFF also contains kRemove and would otherwise end states.
    if (stateFlags == 0xFFFF) return;
    const bool removes = (stateFlags & kRemove) != 0;
    // The return inside ends the search: stunned and asleep share frame 2, so if both are asked
    // for, only stunned begins.
    for (const auto& row : kStates) {
        if (row.frame != frame || (stateFlags & row.bit) == 0) continue;
        // Here -1 begins a state and 1 ends it. Ending a helpful one goes through takeOff instead.
        if (!removes || !row.helps) return changeBuffAndShow(unit, row.state, removes ? 1 : -1);
        unit.takeOff(row.state);
        return showBuffChange(unit, row.state);
    }
}
