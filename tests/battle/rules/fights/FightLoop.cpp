// The least that a controller does: turns, one counter to each blow, and the results written into the units.
#include <sstream>

#include "SampleField.h"
#include "battle/rules/Aims.h"
#include "battle/rules/AttackKinds.h"
#include "battle/rules/HpArithmetic.h"
#include "model/unit/MoveList.h"
#include "model/unit/Vitals.h"

namespace {

// Visits the marks that aren't 0. The ids are collected once and kept, which spares each entry a
// search through 1535 numbers. Odd ids from 101 to 111 are left out because the even id before
// them carries the mark for the pair, with its sign.
template <class Visit>
void eachMark(const ActionSingleGain& entry, Visit visit) {
    static const std::vector<int> ids = [] {
        std::vector<int> found;
        for (int id = 1; id <= 1535; ++id)
            if (BuffFlags::has(id) && !(id > 100 && id <= 111 && id % 2 == 1)) found.push_back(id);
        return found;
    }();
    for (const int id : ids)
        if (const int mark = entry.marks[id]) visit(id, mark);
}

// The sum is bounded first and then kept from going below 0: 10 HP and a change of -35 end at 0.
void changeVitals(HistoryActor& unit, int hp, int mp) {
    unit.setActorIdAttribute("CUR_HP", std::max(boundedSum(currentHp(unit), hp), 0));
    unit.setActorIdAttribute("CUR_MP", std::max(boundedSum(currentMp(unit), mp), 0));
}

void wearOffBuffs(HistoryActor& unit) {
    // The loop runs over a copy, so updateActorState may change unit.buffs during it. A buff that
    // already stands at 0 rounds is skipped, and one that drops from 1 to 0 is updated.
    for (const auto& [buffId, buff] : std::map(unit.buffs))
        if (buff.roundsLeft > 0 && --unit.buffs[buffId].roundsLeft == 0) unit.updateActorState(buffId);
}

}  // namespace

std::string SampleField::describe(const ActionGain& action) {
    std::ostringstream text;
    text << "move " << action.moveIndex << " to " << action.fromX << "," << action.fromY << " skill "
         << (action.skill ? action.skill->skillIndex : -1) << " at " << action.targetX << ","
         << action.targetY << " own " << action.actorHpChange << "/" << action.actorMpChange;
    for (const ActionSingleGain& entry : action.targets) {
        text << " [" << (entry.actor ? entry.actor->actorId : -1) << ": " << entry.hpChange << "/"
             << entry.mpChange << " " << entry.hitRate << "%";
        eachMark(entry, [&text](int id, int mark) { text << " " << id * mark; });
        text << "]";
    }
    return text.str();
}

// The actor and its side have to be set before moves are generated. The choice ends up in
// ai->mostGain, where act() and apply() read it.
void SampleField::choose(HistoryActor& unit) {
    state.curActor = &unit;
    state.actionSide = unit.side;
    ai->GenerateMoveList(&unit);
    ai->GenerateMostGain();
}

SampleField::Fight SampleField::fight(int rounds) {
    Fight result;
    for (; state.curRound <= rounds; ++state.curRound)
        for (HistoryActor* unit : units()) {
            unit->updateRoundState();
            if (unit->isActive()) act(*unit, result);
            wearOffBuffs(*unit);
            // This is checked after each unit, so a fight can end in the middle of a round.
            result.decided =
                state.getBattleEnemyNum() == 0 || state.getBattleOwnNum() + state.getBattleFriendNum() == 0;
            if (result.decided) return result;
        }
    return result;
}

void SampleField::act(HistoryActor& unit, Fight& fight) {
    choose(unit);
    ActionGain& action = *ai->mostGain;
    if (action.moveIndex == ActionGain::kNone) return;
    // Setting move_index along the way records the chosen path for the rules that look at the
    // steps taken.
    const DPoint cell = MoveList::movePath(MoveList::move_index = action.moveIndex)->end();
    // This has to run before the unit moves, or it would find itself on the cell.
    EXPECT_TRUE(cell == standingCell(unit) || !state.FindActorPosition(cell.x, cell.y)) << describe(action);
    unit.cell_x = static_cast<uint16_t>(cell.x);
    unit.cell_y = static_cast<uint16_t>(cell.y);
    HistoryActor* const target = action.firstUnit();
    if (!target) return;

    if (action.skill) {
        ai->GenerateSkillType(action.skill);
        ai->GenerateSkillType(&action);
    } else {
        ai->GenerateAttackType();
    }
    ai->GenerateRealGain();
    apply(fight);
    // apply() hides whoever has fallen, so the dead neither counter nor get countered. The counter
    // itself isn't answered.
    if (action.canCounter && target->hidden == 0 && unit.hidden == 0) {
        ai->GenerateGain_AttackType(target, cell.x, cell.y, AttackKinds::Counter);
        apply(fight);
    }
    unit.chargeLength = 0;
}

void SampleField::apply(Fight& fight) {
    const ActionGain& action = *ai->mostGain;
    ++fight.actions;
    // The log is written before anything changes, and tests compare it to see whether a fight
    // repeats.
    fight.log += std::to_string(ai->actor->actorId) + ": " + describe(action) + "\n";
    for (const ActionSingleGain& entry : action.targets) {
        if (!entry.actor || entry.blocked) continue;
        // A plain attack that raises an opponent's HP is counted here. The tests expect this to
        // stay 0.
        fight.healingBlows += action.isPlain() && entry.hpChange > 0 && !entry.actor->isSameCamp(ai->actor);
        // HP and MP go to whoever takes the blow, while the marks below go to the unit named in
        // the entry.
        changeVitals(*entry.taker(), entry.hpChange, entry.mpChange);
        eachMark(entry, [&](int id, int mark) {
            entry.actor->updateActorBuff(id, mark, id >= 100 && id <= 110, &action, ai->actor);
        });
    }
    changeVitals(*ai->actor, action.actorHpChange, action.actorMpChange);
    // Units fall after the whole action is settled, including what it cost the actor.
    for (HistoryActor* unit : units())
        if (currentHp(*unit) <= 0) unit->hidden = 1;
}
