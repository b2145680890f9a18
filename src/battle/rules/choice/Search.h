// The search of the computer for the action of one unit.
#pragma once
#include "battle/rules/BattleAI.h"
#include "battle/rules/FactCache.h"
#include "battle/rules/choice/WalkDistances.h"

struct RangeRow;

/// Never skips or reorders candidates: ties, and some rules of the ranking, go by their order.
class BattleAI::Search {
public:
    explicit Search(const BattleAI& ai) : ai_(ai) {}

    FactCache cache;

    /// Lists what the acting unit can cast and where it can strike; comes before the questions below.
    void begin();

    // --- From one entry of the move list (SearchCell.cpp). The answers last until the next question.
    /// The best action; without one its move index is kNone, and it tells how good the cell is to stand on.
    ActionGain& bestFrom(int moveIndex);
    ActionGain& bestSelfHealFrom(int moveIndex);
    /// Weighs the plain attacks against `best`; with `excluded` only those on living units with other ids.
    void weighAttacks(ActionGain& best, int moveIndex, const std::set<int>* excluded = nullptr);
    /// Moves a candidate into `best` if it ranks higher.
    void weigh(ActionGain& best, ActionGain& candidate, int moveIndex);
    /// Whether there is such an entry and no other unit stands on its cell.
    bool canStopAt(int moveIndex) const;

    // --- By the unit's mode (SearchModes.cpp)
    void chooseByMode(ActionGain& choice);
    int entryNearestTo(DPoint goal);
    void approachNearestOpponent(ActionGain& choice);

private:
    void weighSkill(SkillAttr& skill, int moveIndex);
    void weighSkillInRange(SkillAttr& skill, const RangeRow& range, int moveIndex);
    void weighCast(int moveIndex);
    void startCell();

    enum class MereMoves { Ignored, Weighed };
    void weighCell(ActionGain& choice, int moveIndex, MereMoves moves);
    void weighEveryCell(ActionGain& choice, MereMoves moves);
    void advance(ActionGain& choice);
    void goFor(ActionGain& choice, const HistoryActor& target, bool weighsOthers);
    void hunt(ActionGain& choice);
    void march(ActionGain& choice);
    void escort(ActionGain& choice);
    void withdraw(ActionGain& choice);
    void chaseProvoker(ActionGain& choice);
    void holdFromNowOn(ActionGain& choice);

    HistoryActor& unit() const { return *ai_.actor; }

    const BattleAI& ai_;
    std::vector<SkillAttr*> castable_;  // by id
    std::vector<DPoint> reachStanding_, reachMoved_;
    bool weighedCast_ = false;  // from the present cell
    // Actions trade their entries with each other, so that none is copied.
    ActionGain cellBest_, candidate_, counter_;
    WalkDistances distances_;
};
