// What this floor causes and a higher one does.
#pragma once

class HistoryActor;

/// Plays how a unit's buff begins or ends; nothing while no battle is open.
void showBuffChange(HistoryActor& unit, int buffId);

/// Closes all screens and opens the chosen war's story or the battle itself.
void enterBattle();

/// The hero that an enemy stands for when another player's line-up is fought, whose units borrow the records
/// of others; its own id in other battles.
int opponentHeroIndex(const HistoryActor& enemy);
