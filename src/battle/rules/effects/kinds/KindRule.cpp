/*
 * Looks a skill's kind up by binary search in four sorted tables, one after another, then sets the
 * marks of the rule it finds and calls the rule's function last, with those marks in place. An
 * unlisted kind changes nothing.
 */
#include "battle/rules/effects/kinds/KindRule.h"

#include <algorithm>

namespace effects {

static const kinds::KindRule* ruleOfKind(int kind) {
    using namespace kinds;
    for (const KindRules rules : {damageRules(), healthRules(), stateRules(), fieldRules()}) {
        const auto rule = std::ranges::lower_bound(rules, kind, {}, &KindRule::kind);
        if (rule != rules.end() && rule->kind == kind) return &*rule;
    }
    return nullptr;
}

void applySkillKind(SkillPrediction& p) {
    const kinds::KindRule* const rule = ruleOfKind(p.skill.seid);
    if (!rule) return;
    for (const auto& [state, change] : rule->marks)
        if (state != 0) p.mark(state, change);
    if (rule->apply) rule->apply(p);
}

}  // namespace effects
