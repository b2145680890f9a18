// Whole actions as they are expected to come out: whom they touch, in which order and with which share.
// Each function fills an action anew and keeps the room of its entries, so a search can reuse one.
#pragma once
#include "battle/rules/ActionGain.h"

class BattleAI;

struct PlainAttack {
    HistoryActor& attacker;
    DPoint from, aim;
    int moveIndex = ActionGain::kNone;
};
void predictAttack(ActionGain& action, const BattleAI& ai, const PlainAttack& attack);
/// A plain attack on a unit from an entry of the move list, with whether it can be countered.
void predictAttackOn(ActionGain& action, const BattleAI& ai, HistoryActor& target, int moveIndex);

void predictSkill(ActionGain& action, HistoryActor& caster, SkillAttr& skill, DPoint from, DPoint aim);
/// A cast aimed at a unit, with whether it can strike back.
void predictSkillOn(ActionGain& action, HistoryActor& caster, SkillAttr& skill, DPoint from,
                    HistoryActor& target);
/// The one action of a skill whose range is a whole camp. False when it would reach nobody.
bool predictCampSkill(ActionGain& action, HistoryActor& caster, SkillAttr& skill, DPoint from);
