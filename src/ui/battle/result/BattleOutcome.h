// What the server made of a battle: applied to the game state, and kept for the panels.
#pragma once
#include <json/json.h>

#include <map>
#include <set>
#include <string>

struct BattleReport;

struct BattleOutcome {
    bool victory = false;  // which panel shows
    int score = 0;
    std::string scoreText;  // the server's explanation of a race's score
    int gold = 0;           // gained
    bool hasExp = false;
    std::set<int> levelUps;      // hero ids
    std::map<int, int> rewards;  // goods id → count
};

/// Applies the "result" with which the server has confirmed a report. Ids without a row are skipped.
BattleOutcome applyResult(const BattleReport& report, const Json::Value& result);
