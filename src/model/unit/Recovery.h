// Units that come back while their battle goes on.
#pragma once

class HistoryActor;

/// `recoverState`, but the unit keeps what this battle has made of it: its granted traits, its elite bonuses,
/// the hero that it stands for, and who controls it.
void recoverInBattle(HistoryActor& unit);

/// Gives a fallen unit its HP back, which a rebuild doesn't.
void riseAgain(HistoryActor& unit);
