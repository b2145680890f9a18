// One cast of a skill while its entries are made.
#pragma once
#include "battle/rules/ActionGain.h"

struct Cast {
    ActionGain& action;
    HistoryActor& caster;
    SkillAttr& skill;
    DPoint from, aim;

    /// What the skill does to a unit.
    ActionSingleGain effectOn(HistoryActor& unit) const;
    /// Appends an entry to the totals; the one at the centre of the area gives the main damage.
    void add(ActionSingleGain&& entry, bool centre) const;
    /// Appends the entry of a unit that puts something on a cell.
    void place(HistoryActor& unit, DPoint cell, bool centre) const;
    /// Hits a unit of the area. Away from the centre it may resist.
    void hit(HistoryActor& unit, bool centre) const;
    /// The unit on a cell that the skill is for, by its camp; null when there is none.
    HistoryActor* targetOn(DPoint cell) const;
    /// What every area does with one of its cells: it hits the unit there, or acts on the empty ground.
    void cover(DPoint cell, bool centre) const;
    /// Takes off an entry's damage what its unit resists away from the centre.
    void resistSplash(ActionSingleGain& entry) const;
};

/// Makes the entries of an area that depends on the direction of the aim, or on no cell at all. Answers how
/// many cells it counts as (SkillShapes.cpp).
int coverShape(const Cast& cast, int areaCode);
/// The caster runs toward the aim and pushes the first opponent ahead (SkillCharge.cpp).
void coverCharge(const Cast& cast);
