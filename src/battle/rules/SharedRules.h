// What the predictions and the outcome of an action rule alike.
#pragma once
#include <optional>
#include <vector>

#include "battle/rules/HpArithmetic.h"

class HistoryActor;
class SkillAttr;

/// The sum of one position over the groups of a trait that are about the subject, or about everything.
int sumOfGroupsAbout(const HistoryActor& unit, int traitType, int subject, int position = 1);
/// The sum of the first parameters of all groups of a trait.
int sumOfGroupHeads(const HistoryActor& unit, int traitType);

/// What a unit's pierce trait takes, in percent, off a bonus or a guard against jobs.
enum class Pierced { JobBonus = 1, JobGuard = 2 };
int piercePercent(const HistoryActor& unit, Pierced what);
/// The percent that a defender's guard against the attacker's job takes off a plain attack, after the
/// attacker has pierced it.
int jobGuardPercent(const HistoryActor& defender, const HistoryActor& attacker);

/// The damage, above 0, of a weapon that always deals the same; none without such a weapon.
std::optional<int> fixedWeaponDamage(const HistoryActor& attacker);
/// The damage of the skill kinds that ignore abilities; none for other kinds.
std::optional<int> fixedSkillDamage(const SkillAttr& skill, const HistoryActor& caster);

/// Whether a unit's immunity keeps a state off it. Some states pass every immunity.
bool isImmuneToState(const HistoryActor& unit, int stateId);
/// Whether its states leave it no way to dodge.
bool cannotDodge(const HistoryActor& unit);

/// Whether a change leaves the unit no HP; also true for one that has none.
bool diesOf(const HistoryActor& unit, int hpChange);
/// Whether a change takes its last HP. Nobody falls twice.
bool fallsBy(const HistoryActor& unit, int hpChange);
/// Whether it is no great hero, and so open to what works on common units only.
bool isCommonUnit(const HistoryActor& unit);
/// The living own units on the field that it has summoned. They share its losses and its regeneration.
std::vector<HistoryActor*> linkedUnitsOf(const HistoryActor& unit);
/// Whether it is one of the summoned animals that strike together, and on the field.
bool isPackMember(const HistoryActor& unit);

/// Whether intelligence is its main ability, rather than power.
bool fightsWithMind(const HistoryActor& unit);
/// The living opponents in its standing reach, laid around the unit whose turn it is.
std::vector<const HistoryActor*> opponentsInReach(HistoryActor& unit);

/// The first value of a buff's record, 0 without one.
float buffValue(const HistoryActor& unit, int buffId);
