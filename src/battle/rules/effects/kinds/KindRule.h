// What a kind of skill does: the marks that it sets, and a function where marks don't say it all.
#pragma once
#include <span>

#include "battle/rules/effects/SkillPrediction.h"

namespace effects::kinds {

using Cast = const SkillPrediction;
using Kind = SkillKinds;

struct KindRule {
    struct Mark {
        int state = 0, change = 0;
    };
    int kind;
    void (*apply)(Cast&);
    Mark marks[4]{};
};

/// Sorted by kind. A kind stands in one table only.
using KindRules = std::span<const KindRule>;
KindRules damageRules();
KindRules healthRules();
KindRules stateRules();
KindRules fieldRules();

// --- Steps that the tables share

inline float asFloat(int64_t value) {
    return static_cast<float>(value);
}

inline void refuse(Cast& p) {
    p.entry.blocked = true;
    p.hp = 0;
}

/// For kinds that change units when they are really cast.
inline void noteKind(Cast& p) {
    p.entry.notes.kindActs = true;
}

inline void harmless(Cast& p) {
    p.hp = 0;
}

inline void addPercentValue(Cast& p) {
    p.hp = raisedByFloat(p.hp, p.propPer());
}

inline void actAgain(Cast& p) {
    p.entry.refreshAction = true;
}

}  // namespace effects::kinds
