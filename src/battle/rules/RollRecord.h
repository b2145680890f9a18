// What the rolls and the real outcome of an action leave for its follow-ups.
#pragma once
#include <array>
#include <map>
#include <optional>
#include <set>
#include <vector>

#include "base/DPoint.h"

class HistoryActor;

/// A blow that pushes its target back.
struct AssaultRequest {
    static constexpr int kCleared = -1, kByTrait = 1, kPending = 2;
    int kind = 0;
    int attackerId = 0, targetId = 0;
};

/// A unit that rides through the ranks and strikes one unit after another.
struct FormationBreak {
    int unitId = 0;
    int firstTargetId = 0;
    int strikes = 0;
    bool stopped = false;
    std::set<int> struckIds{};  // after the first target
};

/// A skill that is cast again on each unit around the caster.
struct ChainCast {
    int nextCell = 0;  // among the cells around, from 0
    int casts = 0;
    int skippedId = 0;
    int skillIndex = 0;
};

/// Strikes at the units on the side of the first target.
struct SideSweep {
    int strikerId = 0;
    int firstTargetId = 0;
    std::set<int> struckIds{};  // with the first target
};

/// Whoever carries a follow-up out clears its values. Sets and records hold plain unit ids; numbers that need
/// 0 for nobody say "id + 1". The functions of FollowUps tell what each one brings.
struct RollRecord {
    // Plain attacks
    int attackTwice = 0;               // a second blow comes
    int extraAttack = 0;               // strikes again after the counter
    int repeatStrike = 0;              // the second half of a split strike comes
    int seid903Strike = 0;             // the target was quicker and strikes first
    int chance428 = 0, value428 = 0;   // a flurry: percent for one more blow, blows left
    int followUpBonus = 0;             // percent, for the next counter
    int followUpLock = 0;              // no bounce, sweep or formation break begins
    int markedTargetId = 0;            // id + 1 of whom the sweep around it spares
    int markedTargetStep = 0;          // the next cell of that sweep
    int surroundCount = 0;             // blows of comrades around the target; no rule starts them yet
    int sweepHit = 0, sweepCount = 0;  // a sweep goes on, after so many further targets
    std::set<int> sweepTargets;
    int value892 = 0;  // bounces left
    std::set<HistoryActor*> units892;
    std::optional<FormationBreak> record795;
    std::optional<SideSweep> seid785Request;
    int crossStep = 0;                // id + 1 of the unit to jump over
    std::map<int, int> crossedUnits;  // id → id of the jumper

    // Skills
    int proc784 = 0;                    // it is cast once more
    int proc815 = 0, proc815Value = 0;  // the same, and so often
    int skillPercentOnce = 0;           // the caster's skillDamagePercent counts for the next blow
    int copiedSkillId = -1;             // index of the copied skill that is cast
    int actAgainCount = 0;              // the caster may attack as well
    int effectSeventeen = 0;            // bounces left
    std::set<HistoryActor*> bounceUnits;
    int kind158Flag = 0, kind158Value = 0;  // strikes from the shadow: under way, left
    int randomTargetSkill = 0, randomTargetRepeats = 0, randomTargetFirst = 0, randomTargetParam = 0;
    DPoint randomTargetCell;
    std::vector<HistoryActor*> randomTargetList;
    std::optional<ChainCast> chainSkill;
    int recruitTargetId = 0;             // id + 1 of the enemy that the player may move
    std::map<int, int> energyFullSkill;  // unit id → index of the skill that its full bar casts

    // Pushes and pulls, all of the first target
    AssaultRequest assaultRequest;
    int assaultCount = 0;   // cells that it is pushed
    int stepBackState = 0;  // 1: the attacker gives way, and the target follows; −1: it can't
    int firstAssault2 = 0;  // the attacker leaps after it
    int firstAssault3 = 0;  // the attacker takes its place
    int firstDrag = 0;      // it is pulled near

    // Answers of the other side and help of the own
    int counterAgain = 0, counterSeid848 = 0;  // one more counter, by two kinds of traits
    int targetType308 = 0;                     // the target may answer with a skill
    int seid796TargetId = 0;                   // id + 1 of the target that strikes back from anywhere
    int seid851Flag = 0;                       // 1: the target flees from the actor
    HistoryActor *seid851Target = nullptr, *seid851Actor = nullptr;
    int guardStrikeCount = 0;
    std::array<int, 10> guardStrikers{};  // the unit to strike, then the guards
    int supportCastCount = 0;
    std::array<int, 10> supportCasters{};  // the target, then the casters

    // Kills
    int seid108Pending = 0, seid108Count = 0;  // an attack after the kill is due, made so far
    int killFollowUp = 0;                      // an execution is due
    int instantKill = 0;                       // the killer takes its victim's cell
    std::set<int> seid745Marks;                // fallen units that blow up
    std::map<int, int> seid838Marks;           // fallen unit → whom it strikes once more
};
