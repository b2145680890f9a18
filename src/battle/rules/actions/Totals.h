// How entries add up to the totals of an action.
#pragma once
#include "battle/rules/ActionGain.h"
#include "battle/rules/HpArithmetic.h"
#include "model/unit/Vitals.h"

inline void startAction(ActionGain& action, DPoint from, DPoint aim) {
    action.reset();
    action.fromX = from.x;
    action.fromY = from.y;
    action.targetX = aim.x;
    action.targetY = aim.y;
}

// Needs the HP from before the hit. With 30 HP a change of -30 counts as a kill, one of -29
// doesn't.
inline void countKill(ActionGain& action, const ActionSingleGain& entry) {
    action.killCount += currentHp(*entry.taker()) <= -entry.hpChange;
}

// Damage is a negative hpChange, so it raises totalHurt, and healing lowers it.
inline void appendTotalled(ActionGain& action, ActionSingleGain&& entry) {
    action.totalHurt = boundedSum(action.totalHurt, -entry.hpChange);
    action.targets.push_back(std::move(entry));
}
