// What each type of trait does the moment a unit gets it, and how traits of one type are merged.
#pragma once
#include "data/rows/TraitRows.h"
#include "model/unit/TraitValues.h"

class HistoryActor;

/// A trait on its way to a unit.
struct GainedTrait {
    const Seid& row;
    int level;  // picks the parameter of the types that grow with a level

    /// A parameter, 0 when the trait has fewer.
    int operator[](size_t position) const { return position < row.params.size() ? row.params[position] : 0; }
};

using TraitAction = void (*)(HistoryActor& unit, const GainedTrait& trait);

/// Null for a type that is only recorded among the unit's `specials`.
TraitAction traitAction(int type);

using TraitTotal = void (*)(HistoryActor& unit, const TraitParams& params);

/// What all traits of a type give together, once every trait of the unit is known; null for most types.
TraitTotal traitTotal(int type);

/// Adds the parameters of one more trait to those that the unit has of the type.
void mergeTrait(TraitParams& kept, const TraitParams& added, const SeidType& rule);
