/*
 * Holds the table that says, for each type id, where progress comes from, how its rows are judged
 * and when it is refreshed. A lookup scans that table and falls back to an entry that measures
 * nothing, so callers get a valid reference for any id. Types with a count function take their
 * progress from the army in the global history, while those with a request ask the server and
 * carry the tag and reply key along with it.
 */
#include "ui/activities/data/ActivityTypes.h"

#include <algorithm>

#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "net/HttpData.h"
#include "ui/heroes/HeroFacts.h"

namespace {

// The army lists hero indexes, so each one is looked up first, and an index without a hero is
// skipped. The condition is a plain function pointer, so only lambdas without captures fit.
int countOwnHeroes(bool (*counts)(const HistoryActor&)) {
    return static_cast<int>(std::ranges::count_if(history->army, [counts](int heroIndex) {
        const HistoryActor* const hero = history->heroes.find(heroIndex);
        return hero && counts(*hero);
    }));
}

// The ranking request names no reply key, because its reply is a set of standings and not a single
// number.
constexpr ActivityType::Request kAskNumber{[](int id) { return HttpData::create("getActivityNum", id); },
                                           "getActivity%d", "num"},
    kAskMoney{[](int id) { return HttpData::create("getActivityMoney", id); }, "getActivityMoney%d", "money"},
    kAskJade{[](int id) { return HttpData::create("getActivityJade", id); }, "getActivityJade%d", "jade"},
    kAskRanking{[](int id) { return HttpData::create("getMyPayRank", id); }, "getMyPayRank%d"};

}  // namespace

std::span<const ActivityType> ActivityType::all() {
    using enum Measure;
    using enum Opening;
    using enum Wording;
    // Static storage keeps the returned span valid after the call. The order of the entries is the
    // order of the requests, so moving one changes when it is asked for. Ids must stay unique,
    // since a lookup stops at the first match.
    static constexpr ActivityType kTypes[] = {
        {.id = 1003, .measure = Whole, .opening = BeforeBuilding, .count = mainHeroLevel},
        {.id = kExchange, .measure = Materials, .opening = BeforeBuilding},
        {.id = 1009, .measure = Whole, .opening = BeforeBuilding, .count = getTotialSoul},
        {.id = 1010, .measure = Whole, .opening = BeforeBuilding, .count = getTotialGold},
        {.id = 1006, .measure = Whole, .opening = AfterBuilding, .request = kAskJade},
        {.id = 1997, .measure = Whole, .opening = AfterBuilding, .showsNumbers = false},
        {.id = 1011,
         .measure = Listed,
         .opening = AfterBuilding,
         .request = kAskNumber,
         .wording = WarName,
         .showsNumbers = false},
        {.id = 1012,
         .measure = Whole,
         .opening = AfterBuilding,
         .request = kAskNumber,
         .wording = ConditionGrade},
        {.id = 1014,
         .measure = Whole,
         .opening = AfterBuilding,
         .request = kAskNumber,
         .wording = GradeCondition},
        {.id = 1013,
         .measure = Whole,
         .opening = AfterBuilding,
         .request = kAskNumber,
         .wording = GradeCondition},
        {.id = 1002, .measure = Exact, .request = kAskMoney, .wording = Price, .followsPurchases = true},
        {.id = 201, .measure = Exact, .request = kAskMoney, .followsPurchases = true},
        {.id = 202,
         .measure = Ranking,
         .opening = AfterBuilding,
         .request = kAskRanking,
         .followsPurchases = true},
        {.id = 1001, .measure = Whole, .opening = AfterBuilding, .request = kAskNumber},
        {.id = 500, .measure = RowCount},
        {.id = 1998, .measure = RedeemCode},
    };
    return kTypes;
}

const ActivityType& ActivityType::of(int typeId) {
    // Static because a reference to it is returned. Its measure is None, so hasRows() is false for
    // an unlisted id.
    static constexpr ActivityType kUnknown;
    const auto types = all();
    const auto found = std::ranges::find(types, typeId, &ActivityType::id);
    return found == types.end() ? kUnknown : *found;
}

int mainHeroLevel() {
    // The empty check must come before army[0]. A first index that finds no hero also ends as
    // level 0.
    const HistoryActor* const hero = history->army.empty() ? nullptr : history->heroes.find(history->army[0]);
    return hero ? levelOf(*hero) : 0;
}

int getTotialSoul() {
    return countOwnHeroes([](const HistoryActor& hero) { return hero.GetSoulBox() == 1; });
}

int getTotialGold() {
    return countOwnHeroes([](const HistoryActor& hero) { return hero.quality == kGoldenQuality; });
}
