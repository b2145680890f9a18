/*
 * Empties the aura lists at each rebuild while those of buffs are set aside.
 */
#include "model/unit/RangeEffects.h"

void RangeEffects::clearRebuilt() {
    constexpr int kKept[] = {961, 962, 507};
    std::array<List, std::size(kKept)> kept;
    // Swapping moves the contents out and back without copying them; only lists for allies are
    // held.
    for (size_t i = 0; i < kept.size(); ++i) kept[i].swap(*find(kKept[i], true));
    for (List& list : lists_) list.clear();
    for (size_t i = 0; i < kept.size(); ++i) kept[i].swap(*find(kKept[i], true));
}
