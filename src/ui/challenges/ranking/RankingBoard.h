// The rankings that share one board.
#pragma once
#include <json/json.h>

enum class RankingBoard { Expedition, World, EliteWar, Recharge };

/// With the result of the board's request.
void openRankingBoard(const Json::Value& result, RankingBoard board);
