#include "model/unit/RangeEffects.h"

namespace {

// Types with a list for allies and one for foes: the abilities 0 to 5, then the states 931 to 936.
constexpr int kAbilities = 6, kStates = 6, kFirstState = 931;
constexpr int kPaired = 2 * (kAbilities + kStates);
// Types with one list for both: a row of them, and one more.
constexpr int kFirstSingle = 957, kLastSingle = 967, kOtherSingle = 507;
constexpr int kSingles = kLastSingle - kFirstSingle + 2;
constexpr int kAlliesOnly = 963;

}  // namespace

int RangeEffects::indexOf(int type, bool allies) {
    static_assert(kPaired + kSingles == kCount);
    if (type >= 0 && type < kAbilities) return 2 * type + !allies;
    if (type >= kFirstState && type < kFirstState + kStates)
        return 2 * (kAbilities + type - kFirstState) + !allies;
    if (type == kAlliesOnly && !allies) return -1;
    if (type >= kFirstSingle && type <= kLastSingle) return kPaired + type - kFirstSingle;
    return type == kOtherSingle ? kCount - 1 : -1;
}

void RangeEffects::clearRebuilt() {
    constexpr int kKept[] = {961, 962, 507};
    std::array<List, std::size(kKept)> kept;
    for (size_t i = 0; i < kept.size(); ++i) kept[i].swap(*find(kKept[i], true));
    for (List& list : lists_) list.clear();
    for (size_t i = 0; i < kept.size(); ++i) kept[i].swap(*find(kKept[i], true));
}
