// Another player's heroes fight on borrowed hero records.
#pragma once

class HistoryActor;

/// The hero that an enemy stands for when another player's line-up is fought; its own id in other battles.
int opponentHeroIndex(const HistoryActor& enemy);
