/*
 * Folds a trait that a unit gains again into the parameters it already holds. mergeTrait reads the
 * position, group length and addType from the type's row and picks a helper with the changes to
 * apply. Some rules change single positions, others look for a group with the same subject and
 * append one when there is none. An addType without a case leaves `kept` as it was.
 */
#include "model/Arithmetic.h"
#include "model/unit/TraitTable.h"

namespace {

/// Makes the new value of a position from what was kept and what comes.
using Change = int (*)(int kept, int added);

constexpr Change kSum = wrappingAdd;
constexpr Change kHigher = [](int kept, int added) { return std::max(kept, added); };
constexpr Change kLower = [](int kept, int added) { return std::min(kept, added); };
constexpr Change kLatest = [](int, int added) { return added; };

void change(TraitParams& kept, int position, Change rule, int value) {
    // addPos counts from 1, so an addPos of 0 arrives as -1 and is skipped.
    if (position >= 0) kept.at(position) = rule(kept[position], value);
}

void changeAll(TraitParams& kept, Change rule, const TraitParams& added) {
    for (int i = 0; i < added.size(); ++i) change(kept, i, rule, added[i]);
}

bool sameGroup(const TraitParams& kept, int start, const TraitParams& added, int length) {
    // A parameter beyond the group length is compared as well, so a longer addition must match in
    // full.
    for (int i = 0; i < std::max(length, added.size()); ++i)
        if (kept[start + i] != added[i]) return false;
    return true;
}

/// Changes the values that follow the first in the group with the same first value; a new one is appended.
void changeGroup(TraitParams& kept, int length, const TraitParams& added,
                 std::initializer_list<Change> rules) {
    // Only the first matching group changes. `length` must be above 0 for the loop to advance.
    for (int start = 0; start < kept.size(); start += length) {
        if (kept[start] != added[0]) continue;
        int position = 1;
        // In groups of 3 with {kHigher, kSum}, {4, 3, 3} and an added {4, 6, 1} become {4, 6, 4}.
        for (Change rule : rules) {
            change(kept, start + position, rule, added[position]);
            ++position;
        }
        return;
    }
    kept.append(added);
}

void appendNewGroup(TraitParams& kept, int length, const TraitParams& added) {
    // An identical group is stored once, so gaining the same trait twice has no further effect.
    for (int start = 0; start < kept.size(); start += length)
        if (sameGroup(kept, start, added, length)) return;
    kept.append(added);
}

}  // namespace

void mergeTrait(TraitParams& kept, const TraitParams& added, const SeidType& rule) {
    const int position = rule.addPos - 1, length = rule.groupLength();
    switch (rule.addType) {
        case 1:
            return change(kept, position, kSum, added[position]);
        case 2:
            return change(kept, position, kHigher, added[position]);
        case 3:
            kept = added;
            return;
        case 4:
            return changeGroup(kept, length, added, {kSum});
        case 5:
            return changeGroup(kept, length, added, {kHigher});
        case 6:
            // {10, 3} and {5, 2} become {15, 3}.
            change(kept, 0, kSum, added[0]);
            return change(kept, 1, kHigher, added[1]);
        case 7:
            return appendNewGroup(kept, length, added);
        case 8:
            return changeGroup(kept, length, added, {kHigher, kSum});
        case 9:
            return changeAll(kept, kSum, added);
        case 10: {
            constexpr Change kRules[] = {kLower, kLatest, kSum};
            // {3, 7, 10} and {2, 9, 5} become {2, 9, 15}; parameters after the third keep their
            // old values.
            for (int i = 0; i < std::min(added.size(), 3); ++i) change(kept, i, kRules[i], added[i]);
            return;
        }
        case 11:
            return changeAll(kept, kHigher, added);
        default:
            return;
    }
}
