// The six values that a hero fights with, as its page tells them.
#pragma once

class HistoryActor;

struct CombatValue {
    int value = 0;
    int change = 0;  // by the states of a battle
};

/// Of an Ability from Power to Speed.
CombatValue combatValueOf(HistoryActor& hero, int ability);
