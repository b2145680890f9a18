// Skills that traits cast by themselves when a turn starts.
#pragma once
#include <map>

class ActionGain;
class BattleAI;
class BattleControler;
class HistoryActor;
class ScriptHandler;
class SkillAttr;

/// Each unit's casts play before those of the next are resolved, since it may have fallen by them.
class TurnStartSkills {
public:
    explicit TurnStartSkills(BattleControler& battle);

    /// Periodic skills and first strikes, each once a round. It stops at the first unit that casts.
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
