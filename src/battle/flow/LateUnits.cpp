/*
 * Gives a unit its cell, state and figure when it joins a battle that is already running. The cell
 * must be set before leaveTakenCell() or bringOntoField(), because both search outward from the
 * one the unit has.
 */
#include "battle/flow/LateUnits.h"

#include <utility>

#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "battle/screen/Pose.h"
#include "model/state/History.h"
#include "model/unit/Recovery.h"

void standReady(HistoryActor& unit, int x, int y, int facing, int hidden) {
    unit.cell_x = static_cast<uint16_t>(x);
    unit.cell_y = static_cast<uint16_t>(y);
    unit.direction = static_cast<int16_t>(facing);
    unit.hidden = static_cast<uint16_t>(hidden);
    unit.withdrawn = 0;
    unit.anim_state = Pose::Standing;
    unit.setActorIdAttribute("ACTION_FINISHED", 0);
    riseAgain(unit);
}

void showLateUnit(HistoryActor& unit) {
    if (BattleScreen* const screen = BattleScreen::current()) screen->controler.addBattleActor(&unit);
}

void leaveTakenCell(HistoryActor& unit) {
    const uint16_t hidden = std::exchange(unit.hidden, 1);  // or it finds itself there, and nobody else
    history->FindNearestBlackPosInit(&unit, unit.cell_x, unit.cell_y);
    unit.hidden = hidden;
}

void placeLateUnit(HistoryActor& unit) {
    showLateUnit(unit);
    // A hidden unit keeps its cell, even a taken one; bringOntoField() looks for a free one when
    // it appears.
    if (unit.hidden == 0 && BattleControler::getBattleActor(unit.actorId)) leaveTakenCell(unit);
}

void bringOntoField(HistoryActor& unit) {
    // Searched before hidden is cleared, so that the unit doesn't find itself on its own cell.
    history->FindNearestBlackPos(&unit, unit.cell_x, unit.cell_y);
    unit.hidden = 0;
    unit.withdrawn = 0;
    unit.anim_state = Pose::Standing;  // or it would go on leaving
    riseAgain(unit);
    CenterActor(&unit);
    unit.updateBuffPosition(true);
}
