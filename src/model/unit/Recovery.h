// Units that come back while their battle goes on.
#pragma once

class HistoryActor;

/// `recoverState`, but the unit keeps what this battle has made of it: its granted traits, its elite bonuses,
/// the hero that it stands for, and who controls it.
void recoverInBattle(HistoryActor& unit);
