// Skills that traits cast by themselves when a turn starts.
#pragma once
#include <map>

class ActionGain;
class BattleAI;
class BattleControler;
class HistoryActor;
class ScriptHandler;
class SkillAttr;

/// Every cast is resolved at once and appended to the list that opens the turn.
class TurnStartSkills {
public:
    explicit TurnStartSkills(BattleControler& battle);

    /// Periodic skills and first strikes, each once a round.
    void TheUpperHandSkill();
    /// A boss marks cells in one round and strikes them in the next.
    void TheUpperHandSkill2();
    /// The weather that an own unit brings, −1 for none.
    static int GetActorChangeWeatherId();

private:
    void TheUpperHandChild(HistoryActor& unit);
    void castOwnSkills(HistoryActor& unit);
    void healWeakestAlly(HistoryActor& unit);
    void autoUseSpecialSkill(SkillAttr* skill, HistoryActor& caster, const HistoryActor& target);
    void strikeWarnedCells(HistoryActor& boss, SkillAttr& skill);
    void resolveAndPlay(ActionGain action);

    BattleAI& ai;
    ScriptHandler& scripts;
};
