// The rules of a battle: where a unit can go, what its actions would do, which the computer takes and how
// it comes out.
#pragma once
#include <memory>
#include <optional>
#include <set>
#include <vector>

#include "battle/rules/ActionGain.h"
#include "battle/rules/RollRecord.h"

class FactCache;

/// Listing and choosing change no unit. Only GenerateRealGain and those that end in it do.
class BattleAI : public RollRecord {
public:
    BattleAI();
    ~BattleAI();

    HistoryActor* actor = nullptr;       // the acting unit
    std::optional<ActionGain> mostGain;  // the action being chosen or resolved
    std::vector<ActionGain> gainList;    // what the player chooses from
    int actionKind = 0, skillKind = 0;   // why it strikes or casts; the real outcome resets both

    void ClearGain() { mostGain.reset(); }
    void ClearGainList() { gainList.clear(); }

    // --- Move lists (BattleAIMoves.cpp)
    enum MoveAttr { kCannotEnter, kMustStop, kMayGoOn };
    /// Makes the unit the acting one and puts every cell that it reaches this turn into the shared move list.
    void GenerateMoveList(HistoryActor* unit);
    /// The same for a unit that is being deployed: states, auras and barriers don't count.
    void GenerateDispatchMoveList(HistoryActor* unit);
    /// How the acting unit can enter a cell.
    MoveAttr GetMoveAttr(int x, int y, int jobId) const;
    /// The same for a unit of a side that opponents nearby don't stop.
    static MoveAttr GetShockMoveAttr(int x, int y, int side, int jobId);
    /// Whether the unit that a skill summons can stand on a cell, and its parts lie ready (Summons.cpp).
    static bool GetTowerEnable(int skillIndex, int x, int y, int casterX, int casterY);

    // --- Predicted actions (BattleAIActions.cpp)
    /// A plain attack; without `attacker` the acting unit's. Move index −1 ties it to no path.
    ActionGain GetAttackGain(int fromX, int fromY, int targetX, int targetY, HistoryActor* attacker = nullptr,
                             int moveIndex = ActionGain::kNone) const;
    ActionGain GetSkillGain(SkillAttr* skill, int fromX, int fromY, int targetX, int targetY) const;
    ActionGain GetGoodsGain(const GoodsItem* item, int fromX, int fromY, int targetX, int targetY) const;
    /// These fill `gainList` with one action for each aim from a cell of the move list.
    void GenerateAttackGainList(int moveIndex, bool clear);
    void GenerateSkillGainList(SkillAttr* skill, int moveIndex);
    void GenerateGoodGainList(const GoodsItem* item, int moveIndex);
    /// These predict an action of a unit from where it stands and resolve it into `mostGain` at once.
    void GenerateGain_AttackType(HistoryActor* unit, int targetX, int targetY, int kind);
    void GenerateGain_SkillType(SkillAttr* skill, HistoryActor* unit, int targetX, int targetY, int kind);

    // --- The computer's choice (BattleAIChoice.cpp), from the shared move list
    /// Leaves in `mostGain` what the acting unit does by its mode; move index kNone when it does nothing.
    void GenerateMostGain();
    /// Moves the candidate into `best` if it ranks higher.
    void UpdateMostGain(ActionGain* best, ActionGain* candidate, int moveIndex);
    /// The best action from one cell; move index kNone when there is none.
    ActionGain GeneratePointMostGain(int moveIndex);
    /// The best skill that it can cast on itself there.
    ActionGain GeneratePointMostGainOnlyAddHp(int moveIndex);
    /// The free entry of the move list with the shortest walk to a cell; 0 when none leads there.
    int GenerateMostNearPos(int x, int y);
    /// Makes `mostGain` a move toward the nearest opponent.
    void GenerateMostNearPos();
    /// Makes `mostGain` the best plain attack on a unit whose id isn't excluded.
    void GeneratePoZhenAttackMostGain(const std::set<int>& excluded);
    /// Whether a search remembers what it has looked up. The choice is the same either way.
    bool cachesFacts = true;

    // --- Rolls for the action as a whole (outcome/)
    void GenerateAttackType();
    /// Answers the skill's area row for the acting unit.
    int GenerateSkillType(SkillAttr* skill);
    void GenerateSkillType(ActionGain* action);
    float GetAttackTwiceProbably(HistoryActor* target) const;
    bool IsDeadlyAttack() const;

    // --- The real outcome (outcome/)
    /// Turns the prediction in `mostGain` into what happens, and notes the follow-ups that it calls for.
    void GenerateRealGain();
    /// Moves the states that the entry's unit sends back into a new entry for the attacker.
    static void BounceAbnormalAttack(ActionGain* action, HistoryActor* attacker, ActionSingleGain* entry);
    /// Appends an entry for each unit that puts a state on it.
    static void MatchBuff(ActionGain* action, const std::vector<HistoryActor*>& units, int state);

private:
    class Search;
    FactCache* factCache();

    std::unique_ptr<Search> search_;  // keeps its room from one choice to the next
};

/// Whether a summoning skill is refused on a cell: its terrain allows no more of these units.
bool canZhaohuan(int skillIndex, int x, int y);
