// What one action would do to one unit. A prediction rolls its dice and adds to the action's totals for the
// acting unit; it changes no unit and allocates nothing. The unit acts from where it stands. The caller
// appends the entry.
#pragma once
#include <string>

class ActionGain;
class ActionSingleGain;
class GoodsItem;
class HistoryActor;
class SkillAttr;

/// A plain attack. `opponentsInLine` is 1 for a line that meets a single unit.
ActionSingleGain CalcAttackSingleGain(HistoryActor* attacker, HistoryActor* target, ActionGain* action,
                                      int opponentsInLine = 0);
ActionSingleGain CalcSkillSingleGain(HistoryActor* caster, HistoryActor* target, const SkillAttr* skill,
                                     ActionGain* action);
ActionSingleGain CalcGoodSingleGain(HistoryActor* user, HistoryActor* target, const GoodsItem* item);

/// How strongly a job class, counted from 0, hits another, in percent. With `withAny` the attacker is a
/// skill's element, and the rows for every attacker count as well.
int GetJobPKHartnum(int attackerClass, int defenderClass, bool withAny);
/// Marks one of six ailments with a chance in percent.
void setLossBuff(ActionSingleGain* entry, float chance);
/// Kind 1: the notice that a unit can't be hit by a skill any more. Empty for other kinds.
std::string getGainLimit(int kind);
