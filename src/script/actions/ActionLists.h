// Turns a resolved action into the commands that play it. HP and MP change when these run; buffs, counters
// and stocks change at once, while the list is written.
#pragma once
#include "battle/rules/ActionGain.h"
#include "script/actions/CommandWriter.h"

struct PlayedAction {
    CommandWriter& out;
    ActionGain& action;
    HistoryActor& actor;
};

// How each kind of action looks (ActionLists.cpp). They end in the two below.
void GenerateScriptAttack(const PlayedAction& p);
void GenerateScriptSkill(const PlayedAction& p);
void GenerateScriptGood(const PlayedAction& p);
/// What the action does to the units (ActionResults.cpp).
void GenerateScriptState(const PlayedAction& p);
/// The items that hurt units take by themselves (AutomaticItems.cpp).
void GenerateScriptUseGood(const PlayedAction& p);

/// Whether its kills now count toward another action.
bool countsKillsToActAgain(const HistoryActor& unit);

// EntryResults.cpp
/// Everything that an entry brings about besides HP and MP.
void playEntryResults(const PlayedAction& p, ActionSingleGain& entry);
/// Whether it changes a state or buff.
bool hasMarks(const ActionSingleGain& entry);
/// When a change of HP kills an own builder of machines, the machines fall with it.
void dropMachinesOf(CommandWriter& out, const HistoryActor& builder, int hpChange);
