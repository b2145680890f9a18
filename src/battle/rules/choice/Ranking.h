// Which of two actions the computer prefers.
#pragma once
#include "battle/rules/ActionGain.h"

class BattleAI;

/// Whether a candidate of the acting unit beats the best so far. Caps the candidate's heals at the wounds.
/// `counter` is room for the answers that it weighs.
bool ranksHigher(ActionGain& candidate, const ActionGain& best, const BattleAI& ai, ActionGain& counter);
