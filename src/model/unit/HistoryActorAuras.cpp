// What auras give to the units on the cells that they reach.
#include "base/Dice.h"
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/unit/Camps.h"
#include "model/unit/Traits.h"

namespace {

/// Calls `visit` with every unit of a camp that is on the field, or hidden by the script, and what its auras
/// give to `unit`. Stops when it answers true.
template <class Visit>
void eachAura(const HistoryActor& unit, int type, bool sameSide, Visit visit) {
    // `sameSide` chooses whose units are walked, but the list read is the one for allies either
    // way. Each visit may roll dice, so two walks can give different results.
    for (const auto& units : campOf(unit, sameSide))
        for (const HistoryActor* owner : units)
            if (owner->hidden != 1 &&
                visit(*owner, owner->getTotalRangeEffect(type, true, unit.cell_x, unit.cell_y)))
                return;
}

}  // namespace

/// Here, so that the walks over all units needn't call it.
int RangeEffects::indexOf(int type, bool allies) {
    // With a list for allies and one for foes
    constexpr int kAbilityTypes = 6, kFirstState = 931, kStateTypes = 6;
    // Two lists for each of the 12 types, so indexes 0 to 23 are taken.
    constexpr int kPaired = 2 * (kAbilityTypes + kStateTypes);
    // With one for both
    constexpr int kFirstSingle = 957, kLastSingle = 967, kOtherSingle = 507, kAlliesOnly = 963;
    // Single lists follow at 24 to 34 and the last one sits at 35, which makes 36. A changed range
    // breaks the build here instead of letting two types share an index.
    static_assert(kPaired + kLastSingle - kFirstSingle + 2 == kCount);

    // Allies get the even index and foes the odd one: type 2 gives 4 or 5.
    if (type >= 0 && type < kAbilityTypes) return 2 * type + !allies;
    // States continue after the abilities: 933 gives 2 * (6 + 2), so 16 for allies and 17 for
    // foes.
    if (type >= kFirstState && type < kFirstState + kStateTypes)
        return 2 * (kAbilityTypes + type - kFirstState) + !allies;
    // Must come before the next test, whose range includes this type and would give it index 30
    // for foes too.
    if (type == kAlliesOnly && !allies) return -1;
    if (type >= kFirstSingle && type <= kLastSingle) return kPaired + type - kFirstSingle;
    return type == kOtherSingle ? kCount - 1 : -1;
}

int HistoryActor::getTotalRangeEffectByList(const RangeEffects::List& list, int x, int y) const {
    int total = 0;
    // The effects start from this unit's cell; x and y are the receiver's. The chance is rolled
    // only for a cell in range, and again on each call.
    for (const RangeEffect& effect : list)
        if (qmData->canRangeEffect(effect.row(), cell_x, cell_y, x, y) && Dice::chance(effect.chance))
            total += effect.value;
    return total;
}

int HistoryActor::getTotalRangeEffect(int type, bool allies, int x, int y) const {
    // A hidden unit gives nothing, nor does a type without a list, so callers can add the result
    // unchecked.
    const RangeEffects::List* list = hidden == 0 ? rangeEffects.find(type, allies) : nullptr;
    return list ? getTotalRangeEffectByList(*list, x, y) : 0;
}

void HistoryActor::accumulateTotalStateRangeEffects(StateRangeEffects* totals, bool allies, int x,
                                                    int y) const {
    int state = TraitTarget::FirstState;
    // Adds to what is already there, so that several owners can share one array; the caller has to
    // start it at zero. The first element belongs to FirstState, the next to the state after it.
    for (int& total : *totals) total += getTotalRangeEffect(state++, allies, x, y);
}

int HistoryActor::addRealAbility(int type, int value) const {
    // Bounds the sum of all auras, not the single ones: -120 percent in total counts as -90.
    constexpr int kLeast = -90, kMost = 900;
    int percent = 0;
    for (const bool enemies : {true, false}) {
        // True when the walked camp is the unit's own. For a unit on the enemy side that is the
        // round with `enemies` true, for the other sides the round with false.
        const bool allies = (side == Sides::Enemy) == enemies;
        if (!rangeEffects.find(type, allies)) continue;  // nobody can have it
        for (const auto& units : unitsOfCamp(enemies))
            for (const HistoryActor* owner : units)
                percent += owner->getTotalRangeEffect(type, allies, cell_x, cell_y);
    }
    return percentOf(value, std::clamp(percent, kLeast, kMost));
}

int HistoryActor::getEnemyRangeEffect(int type, bool allies) const {
    // Foes' effects don't add up here. Starting from 0 also means that negative ones are ignored.
    int strongest = 0;
    if (history->sceneMode != SceneModes::Battle) return strongest;
    for (const auto& units : campOf(*this, false))
        for (const HistoryActor* owner : units)
            strongest = std::max(strongest, owner->getTotalRangeEffect(type, allies, cell_x, cell_y));
    return strongest;
}

int HistoryActor::GetRangeBuffEffect(int type, bool sameSide, bool sum) const {
    int result = 0;
    eachAura(*this, type, sameSide, [&](const HistoryActor&, int effect) {
        // Without `sum` the larger effect wins, but a result of 0 gives way to whatever comes
        // next. So -5 followed by -2 ends at -2.
        if (sum)
            result += effect;
        else if (effect > result || result == 0)
            result = effect;
        return false;
    });
    return result;
}

int HistoryActor::getRangeBuffActorId(int type, bool sameSide) const {
    int id = -1;
    eachAura(*this, type, sameSide, [&id](const HistoryActor& owner, int effect) {
        // The first owner with an effect other than 0 ends the walk, negative effects included. -1
        // means that there was none.
        if (effect != 0) id = owner.actorId;
        return effect != 0;
    });
    return id;
}

IntMap HistoryActor::getRangeBuffActorAndNum(int type, bool sameSide) const {
    int heroId = 0, given = 0;
    eachAura(*this, type, sameSide, [&](const HistoryActor& owner, int effect) {
        // Set before the test, so if nobody gives a positive effect, key 1 holds that of the last
        // unit visited. Key 0 holds the id plus one: actor 4 giving 10 yields 5 and 10.
        given = effect;
        if (effect > 0) heroId = owner.actorId + 1;
        return effect > 0;
    });
    return {{0, heroId}, {1, given}};
}

int HistoryActor::GetRange965FiveAbilityEffect(int ability, int value) const {
    constexpr int kGroup = 3;  // range, set of abilities, percent
    int percent = 0;
    for (const auto& units : campOf(*this, true))
        for (const HistoryActor* owner : units) {
            if (owner->hidden == 1) continue;
            const TraitParams& params = owner->getSpecialMap(Traits::MachineAura);
            for (int i = 0; i < params.size(); i += kGroup)
                if ((params[i + 1] >> ability & 1) != 0 &&
                    qmData->canRangeEffect(rangeRow(Traits::MachineAura, params[i]), owner->cell_x,
                                           owner->cell_y, cell_x, cell_y))
                    percent += params[i + 2];
        }
    return percentOf(value, percent);
}
