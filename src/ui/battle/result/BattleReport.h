// What is known of a battle at its end. The units are restored right afterwards, long before the reply.
#pragma once
#include <map>
#include <vector>

#include "ui/battle/ModeRules.h"

struct BattleReport {
    /// A general of the elite army, or the sum of them.
    struct EliteHealth {
        int heroId, hp;
    };

    /// Judges the battle that has just ended.
    explicit BattleReport(bool isLost);

    ModeRules::Result result() const { return lost ? rules.lost : rules.won; }
    /// A win with so few stars that items and joined heroes are treated as after a defeat.
    bool isPoorWin() const;

    const ModeRules& rules;
    bool lost;
    int warId;
    int stagedWarId;                // of a war in stages, its id × 100 + the stage
    std::map<int, int> conditions;  // row → 1 when reached; only where they count
    int reachedConditions = 0;
    int stars = 1;
    int score = 0;
    std::vector<int> heroes;  // ids of the own units, each followed by its partner's
    int enemies = 0, enemiesAlive = 0;

    // Of the elite army
    std::vector<EliteHealth> generals;
    int generalsHurt = 0, generalsTotalHp = 0;  // of those in the enemy list
    int eliteDamage = 0;                        // to all of them

private:
    void judgeStars();
    void countGenerals();
    float campaignScore() const;
    float expeditionScore() const;
};
