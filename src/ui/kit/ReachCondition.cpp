/*
 * Counts the heroes of the army who have at least the given level and compares them with the
 * wanted number; an index that finds no hero doesn't count.
 */
#include "ui/kit/ReachCondition.h"

#include <algorithm>

#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "ui/kit/Toast.h"

bool isReachCondition(int count, int level, bool warn) {
    const auto reached = std::ranges::count_if(history->army, [&](int heroIndex) {
        const HistoryActor* hero = history->heroes.find(heroIndex);
        return hero && levelOf(*hero) >= level;
    });
    if (reached >= count) return true;
    if (warn) refuseWith(formatText(LL("warnotopennotice"), count, level));
    return false;
}
